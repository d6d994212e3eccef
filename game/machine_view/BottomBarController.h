#pragma once

#include "engine/scene/Component.h"
#include "game/machine_view/SpinButtonState.h"

namespace Slots {

// The bar beneath the reels.
class BottomBarController : public Engine::Component {
public:
    void SetSpinButtonState(SpinButtonState /*state*/) {}
    void SetSpinButtonEnabled(bool /*enabled*/) {}

    void SendRurorToChest() {}  // what the last spin has paid flies to the chest
};

}  // namespace Slots
