#pragma once

#include <functional>
#include <utility>

#include "engine/object/Event.h"

namespace Slots {

// The states of a machine, a bonus or a cascade. Every change is announced as `assigned`; unless paused, the
// state is then entered: announced as `entered`, and its work begun. Listeners may pause, resume and change
// the state.
//
//     PausableStates<State> _states{this, OnStateChanged, OnStateEntered,
//     &PaylineControllerCascade::EnterState};
template <class State>
class PausableStates {
public:
    template <class Owner>
    PausableStates(Owner* owner, Engine::Event<State>& assigned, Engine::Event<State>& entered,
                   void (Owner::*enter)(State))
        : _assigned(assigned), _entered(entered), _enter([=](State state) { (owner->*enter)(state); }) {}

    State Current() const { return _current; }
    bool IsPaused() const { return _paused; }

    void Change(State next) {
        if (next == _current) return;
        _current = next;
        _held = true;
        const unsigned visit = ++_visit;
        _assigned(next);
        if (visit == _visit && !_paused) Enter();
    }

    // Whoever pauses on `assigned` holds that state's work; on `entered`, it is the next state that waits.
    void Pause() { _paused = true; }
    // Enters the current state, also one that was entered before the pause: its work must be safe to repeat.
    void Resume() {
        if (std::exchange(_paused, false)) Enter();
    }
    // Enters the current state only if the pause has held it.
    void ResumeHeld() {
        if (std::exchange(_paused, false) && _held) Enter();
    }
    void ResumeWithoutStateChange() { _paused = false; }

    // Changes with every assignment and every entry. A routine that belongs to a state compares it after each
    // wait: another value means that the state was left, or entered anew with a routine of its own.
    unsigned Visit() const { return _visit; }

private:
    void Enter() {
        _held = false;
        const unsigned visit = ++_visit;
        _entered(_current);
        if (visit == _visit) _enter(_current);  // else a listener has moved on
    }

    Engine::Event<State>& _assigned;
    Engine::Event<State>& _entered;
    std::function<void(State)> _enter;
    State _current{};
    bool _held = false;
    bool _paused = false;
    unsigned _visit = 0;
};

}  // namespace Slots
