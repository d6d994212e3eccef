#pragma once

#include "game/slot/post_spin/PostSpinEvent.h"

namespace Slots {

// Continues the tutorial after a new level, if it has waited for the machine that this level opens.
class MachineUnlockedSpinEvent : public PostSpinEvent {
public:
    void StartEvent(std::function<void()> finished) override;
};

}  // namespace Slots
