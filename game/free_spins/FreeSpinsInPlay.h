#pragma once

#include <memory>

#include "engine/object/Event.h"
#include "engine/object/Routine.h"
#include "game/slot/Hold.h"

namespace Slots {

class FreeSpinBonus;
class IBonus;
class SlotGame;
enum class FreeSpinStates;
namespace SpinModel {
struct SpinResult;
}

// Lets a feature take part in the free spins of a machine. The feature has this object as a member, and uses
// it like a pointer to the bonus that plays them. Outside of free spins it is null:
//
//     _freeSpins.Follow(slotGame);
//     _freeSpins.StateAssigned.Add(this, &PearlFeature::FreeSpinStateAssigned);
//     if (_freeSpins && _freeSpins->RemainingSpins() == 0) ...
//
// The pointer is set from before the first state until the free spins have ended, even while another bonus
// interrupts them. It does not matter whether another bonus, such as a pick, plays them as its second part.
class FreeSpinsInPlay : public Engine::Object {
public:
    void Follow(SlotGame& machine);       // follows free spins of any kind
    void FollowPlain(SlotGame& machine);  // ignores free spins of a derived class

    Engine::Event<> Started;
    // To delay the work of a state, pause the free spins in `StateAssigned`. To delay the next state, pause
    // them in `StateEntered`. Unlike the bonus's own event, that is not raised again when they resume.
    Engine::Event<FreeSpinStates> StateAssigned, StateEntered;
    Engine::Event<> BaseReelsReturn;  // see there
    Engine::Event<> Ended;

    FreeSpinBonus* Get() const { return _bonus; }
    operator FreeSpinBonus*() const { return _bonus; }
    const Engine::Ref<FreeSpinBonus>& operator->() const { return _bonus; }

    // ---- Outside of free spins, these refer to the paid spin and to the machine ----

    const std::shared_ptr<SpinModel::SpinResult>& SpinInPlay() const;  // may be null
    void Hold() { _hold.Take(Spinner()); }                             // pauses it
    void Release() { _hold.Release(); }  // resumes it, unless another feature still holds it
    bool IsHolding() const { return bool(_hold); }
    Engine::Routine HoldFor(Engine::Routine show);

private:
    void Take(IBonus* started);
    void Leave();
    IPausable& Spinner() const;

    Engine::Ref<SlotGame> _machine;
    Engine::Ref<FreeSpinBonus> _bonus;
    Slots::Hold _hold;
    bool _onlyPlain = false, _isNewState = false;
};

}  // namespace Slots
