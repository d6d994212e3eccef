#pragma once

#include "game/slot/post_spin/PostSpinEvent.h"

// The events after a spin within a bonus. The economy's order of events contains the names of these classes.
namespace Slots {

// Books and shows the win of the spin.
class ReelResultSpinEvent : public PostSpinEvent {
public:
    void StartEvent(std::function<void()> finished) override;
};

// Shows the spin's cascade to its end.
class CascadingReelEvent : public PostSpinEvent {
public:
    explicit CascadingReelEvent(bool hasWon) : _hasWon(hasWon) {}
    void StartEvent(std::function<void()> finished) override;

private:
    const bool _hasWon;
};

// Continues the bonus, or starts the next one.
class BonusSpinEvent : public PostSpinEvent {
public:
    void StartEvent(std::function<void()> finished) override;
};

}  // namespace Slots
