#pragma once

#include "engine/scene/Component.h"

namespace Slots {

// The player's points for real-world rewards, in the top bar.
class RUrorBarController : public Engine::Component {
public:
    void SetRUrorText() {}  // from the wallet
};

}  // namespace Slots
