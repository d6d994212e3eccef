#pragma once

#include "game/slot/post_spin/PostSpinEvent.h"

namespace Slots {

// Clears the win panel after a spin without a win.
class ResetWinPanelSpinEvent : public PostSpinEvent {
public:
    void StartEvent(std::function<void()> finished) override;
};

}  // namespace Slots
