#pragma once

#include "game/slot/post_spin/PostSpinEvent.h"

namespace Slots {

// After a spin without a win, what the last one has won leaves the win panel.
class ResetWinPanelSpinEvent : public PostSpinEvent {
public:
    void StartEvent(std::function<void()> finished) override;
};

}  // namespace Slots
