#pragma once

#include <memory>

#include "engine/object/Event.h"
#include "engine/object/Routine.h"

namespace Slots {

class FreeSpinBonus;
class IBonus;
class IPausable;
class SlotGame;
enum class FreeSpinStates;
namespace SpinModel {
struct SpinResult;
}

// The free spins that a machine plays, for a feature that takes part in them. It has them as a member, which
// reads like a pointer to their bonus, and as none outside of them:
//
//     _freeSpins.Follow(slotGame);
//     _freeSpins.StateAssigned.Add(this, &PearlFeature::FreeSpinStateAssigned);
//     if (_freeSpins && _freeSpins->RemainingSpins() == 0) ...
//
// They are there from before their first state until they have ended, whatever bonus plays in their middle.
// Those that another bonus plays as its second part belong to that one, and are not followed.
class FreeSpinsInPlay : public Engine::Object {
public:
    void Follow(SlotGame& machine);       // free spins of any kind
    void FollowPlain(SlotGame& machine);  // none of a derived kind

    Engine::Event<> Started;
    // Whoever pauses them on `StateAssigned` holds the work of that state; on `StateEntered`, the next state.
    // Here a state is entered once, also if they are paused and resume in it.
    Engine::Event<FreeSpinStates> StateAssigned, StateEntered;
    Engine::Event<> Ended;

    FreeSpinBonus* Get() const { return _bonus; }
    operator FreeSpinBonus*() const { return _bonus; }
    const Engine::Ref<FreeSpinBonus>& operator->() const { return _bonus; }

    // ---- Outside of free spins these speak of the paid spin, and of the machine that plays it ----

    const std::shared_ptr<SpinModel::SpinResult>& SpinInPlay() const;  // or none
    void Hold();                                                       // it is paused
    void Release();  // it goes on, if it was held from here: nobody else's pause ends
    bool IsHolding() const { return _held; }
    Engine::Routine HoldFor(Engine::Routine show);

private:
    void Take(IBonus* started);
    void Leave();

    Engine::Ref<SlotGame> _machine;
    Engine::Ref<FreeSpinBonus> _bonus;
    Engine::Ref<IPausable> _held;
    bool _onlyPlain = false, _isNewState = false;
};

}  // namespace Slots
