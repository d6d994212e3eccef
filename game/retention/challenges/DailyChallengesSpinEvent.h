#pragma once

#include "game/slot/post_spin/PostSpinEvent.h"

namespace Slots {

// Starts the waiting toasts when a spin has been shown. The game goes on without waiting for them.
class DailyChallengesSpinEvent : public PostSpinEvent {
public:
    void StartEvent(std::function<void()> finished) override;
};

}  // namespace Slots
