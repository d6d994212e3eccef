#pragma once

#include "engine/scene/Component.h"

namespace Slots {

// The bar beneath the reels.
class BottomBarController : public Engine::Component {
public:
    void SendRurorToChest() {}  // what the last spin has paid flies to the chest
};

}  // namespace Slots
