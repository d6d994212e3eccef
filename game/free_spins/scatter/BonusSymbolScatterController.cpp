/*
 * Counts the landings of one kind of symbol during a spin and turns them into landing events that
 * carry the count, with an alarm at the end if there are enough. Controllers of the same class on
 * one machine share a record in ScatterLandings, so the count belongs to the spin and not to a
 * symbol. The start of the reels resets that record, each landing that counts updates it, and the
 * stop of the last reel decides about the alarm. The first landing with an anticipation fixes the
 * threshold for the rest of the spin.
 */
#include "game/free_spins/scatter/BonusSymbolScatterController.h"

#include <algorithm>

#include "engine/object/Described.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/reels/IReelManager.h"
#include "game/reels/MathModelRepository.h"
#include "game/reels/symbols/Symbol.h"
#include "game/slot/BonusController.h"
#include "game/slot/SlotGame.h"
#include "game/slot/anticipation/AnticipationController.h"
#include "game/spin_service/model/MathModel.h"

namespace Slots {

using enum SlotGameEventType;
DESCRIBED(BonusSymbolScatterController, BaseScatterController);

// ---- The counts of the current spin ----

ScatterLandings::Spin& BonusSymbolScatterController::Spin() const {
    // Because typeid looks at the object itself, a subclass gets a record apart from that of this
    // class.
    return ScatterLandings::Of(*_slotGame, typeid(*this));
}

std::uint32_t BonusSymbolScatterController::CountFreeSpinPickScatter() const {
    return Spin().SymbolLandingCounts[ScatterSymbolName];
}

void BonusSymbolScatterController::SetCountFreeSpinPickScatter(std::uint32_t count) {
    Spin().SymbolLandingCounts[ScatterSymbolName] = count;
}

bool BonusSymbolScatterController::IsFreeSpinning() const {
    return dynamic_cast<FreeSpinBonus*>(_slotGame->BonusController().ActiveBonus().Get());
}

std::string BonusSymbolScatterController::MathModelId() const {
    const auto freeSpins = IsFreeSpinning() ? MathModelRepository::GetMathModelByIdSubstring(
                                                  _slotGame->MachineName(), "FreeSpins")
                                            : nullptr;
    return (freeSpins ? freeSpins : _slotGame->MathModel())->Id.value_or("");
}

bool BonusSymbolScatterController::IsEnough() const {
    const AnticipationController* anticipation = Spin().triggeredAnticipation;
    // The comparison is strict: with a threshold of 2, the third symbol is the first that is
    // enough. Without an anticipation the answer is false, whatever the count.
    return anticipation && CountFreeSpinPickScatter() > anticipation->ConfigData()->SymbolThreshold();
}

void BonusSymbolScatterController::OnReelsStarted() {
    if (!IsIgnoringSpin()) ReelManager_ReelsStarted();
}
void BonusSymbolScatterController::ReelManager_ReelsStarted() { Spin().Reset(ScatterSymbolName); }

// ---- A symbol lands ----

void BonusSymbolScatterController::SymbolOnLanding(Slots::Symbol* argSymbol) {
    if (IsIgnoringSpin()) return;
    AnticipationController* anticipation = FindAnticipation(MathModelId());
    if (!Counts(*argSymbol, anticipation)) return;
    ScatterLandings::Spin& spin = Spin();
    // Has to be set before OnSymbolLanded, which ignores the symbol without it. Later symbols of
    // the spin do not replace it.
    if (!spin.triggeredAnticipation) spin.triggeredAnticipation = anticipation;
    IReel& reel = *argSymbol->ParentReel();
    spin.reels[reel.Index()].didScatterLand = true;
    spin.reels[reel.Index()].didFastStop = reel.IsFastStopped();
    OnSymbolLanded(&reel);
}

void BonusSymbolScatterController::OnSymbolLanded(IReel* reelObj) {
    const AnticipationController* anticipation = Spin().triggeredAnticipation;
    if (!anticipation) return;
    const std::uint32_t count = ++Spin().SymbolLandingCounts[ScatterSymbolName];
    const std::uint32_t needed = anticipation->ConfigData()->SymbolThreshold() + 1;
    if (!CanTriggerSymbolLand(*reelObj, ScatterSymbolName, needed, count)) return;

    if (!_playAudioOnReelLandOnly) return Announce(ScatterSymbolLand, count);
    // With a buffer of 1 and a height of 3, the last row is 3, and only the controller of the
    // symbol there announces. If that symbol is the last of its reel to land, counts of 3 and 6
    // are announced as 1 and 2.
    const std::uint32_t lastRow = reelObj->SymbolBuffer() + reelObj->SymbolHeight() - 1;
    if (_symbol->ReelWindowIndex() == lastRow) Announce(ScatterSymbolLand, count / reelObj->SymbolHeight());
}

// ---- A reel stops ----

// Called for every scatter on the reels, but only the first call has an effect.
void BonusSymbolScatterController::OnReelStopped(IReel* argReel) {
    if (IsIgnoringSpin()) return;
    ScatterLandings::Spin& spin = Spin();
    ScatterLandings::Reel& reel = spin.reels[argReel->Index()];
    // Only the reel with the highest index goes on from here: of five reels, the one with index 4.
    if (std::exchange(reel.didReelStop, true) || argReel->Index() + 1 != spin.reels.size()) return;

    // If the player has stopped a reel early, its symbols land too fast for separate sounds.
    if (std::ranges::any_of(spin.reels, &ScatterLandings::Reel::didFastStop)) {
        // Either limit is enough for the alarm. With a trigger count of 3 and two symbols landed
        // below the threshold, a single landing event with the count 2 ends the spin's sounds.
        if (!IsEnough() && CountFreeSpinPickScatter() < SymbolTriggerCount)
            return Announce(ScatterSymbolLand, CountFreeSpinPickScatter());
        if (reel.didScatterLand) Announce(ScatterSymbolLand, CountFreeSpinPickScatter());
        return AnnounceBonus(_slotGame, reel.didScatterLand);
    }
    if (!IsEnough()) return;
    // The lookup uses the machine's current model even during free spins, unlike MathModelId. Its
    // configuration can leave out the alarm.
    const auto* anticipation = FindAnticipation(_slotGame->MathModel()->Id.value_or(""));
    if (anticipation && anticipation->ConfigData()->SkipScatterTriggerWinSfx()) return;
    AnnounceBonus(_slotGame, reel.didScatterLand);
}

void BonusSymbolScatterController::Announce(SlotGameEventType type, SlotGameEvent::Parameters count) const {
    _slotGame->TriggeredEvent(SlotGameEvent(type, std::move(count)));
}

}  // namespace Slots
