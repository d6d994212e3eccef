#pragma once

#include <functional>
#include <utility>

#include "engine/object/Event.h"
#include "game/ui/dialogs/OverlayManager.h"

namespace Slots {

// The states of a machine, a bonus or a cascade. A change has two steps: the new state is assigned, which
// raises the event `assigned`; then it is entered, which raises `entered` and begins the state's work. While
// paused, or behind an open dialog, a state is only assigned. Listeners may pause, resume and change the
// state. States before `firstToWait` are entered behind a dialog, too: reels that turn come to rest there.
//
//     PausableStates<State> _states{this, OnStateChanged, OnStateEntered,
//     &PaylineControllerCascade::EnterState};
template <class State>
class PausableStates {
public:
    template <class Owner>
    PausableStates(Owner* owner, Engine::Event<State>& assigned, Engine::Event<State>& entered,
                   void (Owner::*enter)(State), State firstToWait = {})
        : _firstToWait(firstToWait),
          _owner(*owner),
          _assigned(assigned),
          _entered(entered),
          _enter([=](State state) { (owner->*enter)(state); }) {}

    State Current() const { return _current; }
    bool IsPaused() const { return _paused; }

    void Change(State next) {
        if (next == _current) return;
        _current = next;
        _held = true;
        const unsigned visit = ++_visit;
        _assigned(next);
        if (visit == _visit && !_paused) EnterInView();
    }

    // A pause during `assigned` holds back the work of that state; a pause during `entered` holds back the
    // next state.
    void Pause() { _paused = true; }
    // Enters the current state, even if that was entered before the pause: its work must be safe to repeat.
    void Resume() {
        if (std::exchange(_paused, false)) EnterInView();
    }
    // Enters the current state only if the pause has held it back.
    void ResumeHeld() {
        if (std::exchange(_paused, false) && _held) EnterInView();
    }
    void ResumeWithoutStateChange() { _paused = false; }

    // A number that changes with every assignment and every entry. A routine that belongs to a state compares
    // it after each wait: another value means that the state was left, or that it was entered again and has a
    // new routine.
    unsigned Visit() const { return _visit; }

private:
    // What begins here neither covers a window that the player has opened, nor is missed behind it.
    void EnterInView() {
        if (_current < _firstToWait) return Enter();
        OverlayManager::Instance()->GoOnInView(_owner, [this, visit = _visit] {
            if (visit == _visit && !_paused) Enter();
        });
    }
    void Enter() {
        _held = false;
        const unsigned visit = ++_visit;
        _entered(_current);
        if (visit == _visit) _enter(_current);  // otherwise a listener has changed the state
    }

    const State _firstToWait;
    Engine::Component& _owner;
    Engine::Event<State>& _assigned;
    Engine::Event<State>& _entered;
    std::function<void(State)> _enter;
    State _current{};
    bool _held = false;
    bool _paused = false;
    unsigned _visit = 0;
};

}  // namespace Slots
