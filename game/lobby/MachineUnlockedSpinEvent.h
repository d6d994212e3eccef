#pragma once

#include "game/slot/post_spin/PostSpinEvent.h"

namespace Slots {

// After a new level: the tutorial goes on, if it has waited for the machine that came with it.
class MachineUnlockedSpinEvent : public PostSpinEvent {
public:
    void StartEvent(std::function<void()> finished) override;
};

}  // namespace Slots
