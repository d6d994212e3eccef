#pragma once

#include "game/slot/post_spin/PostSpinEvent.h"

// What is still to come after a spin within a bonus. The economy's order of events names these classes.
namespace Slots {

// Its win is booked and shown.
class ReelResultSpinEvent : public PostSpinEvent {
public:
    void StartEvent(std::function<void()> finished) override;
};

// Its cascade goes on to the end.
class CascadingReelEvent : public PostSpinEvent {
public:
    void StartEvent(std::function<void()> finished) override;
};

// The bonus goes on, or the next one begins.
class BonusSpinEvent : public PostSpinEvent {
public:
    void StartEvent(std::function<void()> finished) override;
};

}  // namespace Slots
