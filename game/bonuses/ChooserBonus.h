#pragma once

#include <functional>
#include <limits>

#include "game/bonuses/SimpleBonus.h"
#include "game/slot/PausableStates.h"

namespace Slots {

// The base of choosers, in which the player finds out which of several bonuses was won. A chooser plays
// before that bonus, and pays nothing itself.
class ChooserBonus : public SimpleBonus {
public:
    enum class States { None, Idle, Intro, Outro, Reset };

    std::int32_t Priority() const final { return std::numeric_limits<std::int32_t>::max(); }
    void BonusStart() final;
    void BonusEnd() final { Finish(0); }
    Engine::Event<> Started;
    Engine::Event<States> StateChanged;
    States CurrentState() const { return _states.Current(); }

    void Pause() final { _states.Pause(); }
    void Resume() final { _states.ResumeHeld(); }  // an open dialog is not shown again
    bool IsPaused() const final { return _states.IsPaused(); }

protected:
    virtual void ShowChoices(std::function<void()> chosen) = 0;

private:
    void EnterState(States state);

    Engine::Event<States> _stateAssigned;
    PausableStates<States> _states{this, _stateAssigned, StateChanged, &ChooserBonus::EnterState};
};

}  // namespace Slots
