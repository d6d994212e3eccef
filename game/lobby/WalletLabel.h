#pragma once

#include "engine/scene/Component.h"

namespace Slots {

// Shows the player's coins.
class WalletLabel : public Engine::Component {
public:
    void OnFrame() override;

private:
    std::int64_t _shown = -1;
};

}  // namespace Slots
