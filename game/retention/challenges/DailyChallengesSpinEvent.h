#pragma once

#include "game/slot/post_spin/PostSpinEvent.h"

namespace Slots {

// The spin has been shown: now is the time for the toasts that wait. Nobody waits for them.
class DailyChallengesSpinEvent : public PostSpinEvent {
public:
    void StartEvent(std::function<void()> finished) override;
};

}  // namespace Slots
