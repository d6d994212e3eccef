/*
 * Attaches to the free spin bonus of a machine and passes its events on to listeners. Follow waits
 * for new bonuses and also tries the active one; Take accepts a bonus, and Leave releases it at
 * Idling, so that the next can be taken. FollowPlain sets its filter before Follow, which may take
 * a bonus at once.
 */
#include "game/free_spins/FreeSpinsInPlay.h"

#include "game/free_spins/FreeSpinBonus.h"
#include "game/slot/BonusController.h"
#include "game/slot/SlotGame.h"

namespace Slots {

// ---- From the first free spin to the last ----

void FreeSpinsInPlay::Follow(SlotGame& machine) {
    _machine = &machine;
    machine.BonusController().StartFreeSpins.Add(this, &FreeSpinsInPlay::Take);
    Take(machine.BonusController().ActiveBonus());
}

void FreeSpinsInPlay::FollowPlain(SlotGame& machine) {
    _onlyPlain = true;
    Follow(machine);
}

void FreeSpinsInPlay::Take(IBonus* started) {
    auto* bonus = dynamic_cast<FreeSpinBonus*>(started);
    // A bonus that is already followed is kept until it ends.
    if (_bonus || !bonus || (_onlyPlain && !Engine::IsExactly<FreeSpinBonus>(*bonus))) return;
    _bonus = bonus;
    bonus->OnStateAssigned.Add(this, [this](FreeSpinStates state) {
        _isNewState = true;
        StateAssigned(state);
        if (state == FreeSpinStates::Idling) Leave();  // before whoever plays them goes on
    });
    bonus->StateChanged.Add(this, [this](FreeSpinStates state) {
        // StateEntered is raised at most once per assigned state; a change without a new
        // assignment is passed over.
        if (std::exchange(_isNewState, false)) StateEntered(state);
    });
    bonus->BaseReelsReturn.Add(this, [this] { BaseReelsReturn(); });
    Started();
}

void FreeSpinsInPlay::Leave() {
    // Cleared before Ended is raised, so its listeners already get the machine from Spinner.
    const auto bonus = std::exchange(_bonus, nullptr);
    bonus->OnStateAssigned.RemoveListenersOf(this);
    bonus->StateChanged.RemoveListenersOf(this);
    bonus->BaseReelsReturn.RemoveListenersOf(this);
    Ended();
}

// ---- A spin ----

const std::shared_ptr<SpinModel::SpinResult>& FreeSpinsInPlay::SpinInPlay() const {
    return _bonus ? _bonus->CurrentSpin() : _machine->CurrentSpinResult();
}

IPausable& FreeSpinsInPlay::Spinner() const {
    if (_bonus) return *_bonus;
    return *_machine;
}

Engine::Routine FreeSpinsInPlay::HoldFor(Engine::Routine show) {
    // Chosen once and held until the routine ends, even if the bonus is released meanwhile.
    const Slots::Hold untilShown(Spinner());
    co_await std::move(show);
}

}  // namespace Slots
