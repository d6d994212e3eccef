/*
 * Runs the cycle of wild multipliers from one free spin to the next. The start and end of the free
 * spins switch the feature, and when the reels stop, the current spin goes to HandleReelsStopped,
 * where a derived class can call Multiply. Multiply collects the wilds and the highest multiplier,
 * until ResetSymbols clears both when the reels start again or the feature is deactivated.
 */
#include "game/features/multipliers/WildMultiplierFeature.h"

#include "engine/object/Described.h"
#include "game/features/multipliers/PaylineSymbolMultiplierPresentation.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/reels/IReelManager.h"
#include "game/reels/symbols/Symbol.h"
#include "game/slot/SlotGame.h"

namespace Slots {

DESCRIBED(WildMultiplierFeature, Engine::Component);

void WildMultiplierFeature::Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel>,
                                       std::shared_ptr<BaseMachineConfig>) {
    _slotGame = &slotGame;
    _freeSpins.Follow(slotGame);
    _freeSpins.Started.Add(this, &WildMultiplierFeature::Activate);
    _freeSpins.Ended.Add(this, &WildMultiplierFeature::Deactivate);
    slotGame.ReelManager()->ReelsStarted.Add(this, &WildMultiplierFeature::ResetSymbols);
    slotGame.ReelManager()->ReelsStopped.Add(this, [this](const auto&) {
        if (_isActive && _freeSpins && _freeSpins->CurrentSpin())
            HandleReelsStopped(*_freeSpins->CurrentSpin());
    });
}

void WildMultiplierFeature::Activate() {
    Activated();
    _isActive = true;
}
void WildMultiplierFeature::Deactivate() {
    Deactivated();
    _isActive = false;
    ResetSymbols();
}

// ---- A spin ----

Symbol* WildMultiplierFeature::SymbolAt(std::int32_t reel, std::int32_t row) const {
    const IReel* found = _slotGame->ReelManager()->GetReelByIndex(std::uint32_t(reel));
    // A negative row fails this test too, since the cast turns -1 into 4294967295.
    const bool isThere = found && std::uint32_t(row) < found->SymbolHeight();
    return isThere ? found->VisibleSymbols()[std::size_t(row)] : nullptr;
}

void WildMultiplierFeature::Multiply(Symbol* wild, std::int32_t multiplier) {
    auto* presentation = wild ? wild->Get<PaylineSymbolMultiplierPresentation>() : nullptr;
    if (!presentation) return;
    presentation->TriggerMultipliedAnimation(multiplier);
    presentation->FirstTimeAwardingActive.Add(this, &WildMultiplierFeature::OnFirstTimeAwardingActive);
    _multipliedSymbols.emplace_back(presentation);
    // Multiply has to run for the wilds of a spin before the first of them wins, because the sound
    // is chosen by the highest value so far.
    _highest = std::max(_highest, multiplier);
}

void WildMultiplierFeature::OnFirstTimeAwardingActive() {
    // With wilds of 2 and 5, the first one that wins plays the sound for 5, and the other finds
    // the flag set and stays silent.
    if (!std::exchange(_hasTriggeredBonusSound, true)) PlayWildMultiplierSound(*_slotGame, _highest);
}

void WildMultiplierFeature::ResetSymbols() {
    for (const auto& wild : std::exchange(_multipliedSymbols, {})) {
        if (!wild) continue;
        // Without this, a wild that is multiplied again in a later spin would have a second
        // listener here.
        wild->FirstTimeAwardingActive.RemoveListenersOf(this);
        wild->Reset();
    }
    _hasTriggeredBonusSound = false;
    _highest = 1;
}

}  // namespace Slots
