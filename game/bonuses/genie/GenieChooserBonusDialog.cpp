/*
 * Plays the choice from the scatters to the opened lamps. Show stores the award and starts the
 * intro; ShowingFinished then starts the routine that waits for the lamp button, calls the genie
 * and finally allows picking. A pick runs through PickSelected, which fills the lamps, and
 * CompleteSelection, which opens them and hands over. The award is known before the pick, so the
 * lamps are filled to suit the lamp that was chosen.
 */
#include "game/bonuses/genie/GenieChooserBonusDialog.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "engine/ui/Button.h"
#include "game/audio/AudioManager.h"
#include "game/bonuses/genie/GenieCharacterFeature.h"
#include "game/bonuses/genie/GenieChooserBonusPick.h"
#include "game/core/collections/Lists.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/reels/symbols/Symbol.h"
#include "game/slot/SlotGame.h"
#include "game/spin_service/model/FreeSpins.h"
#include "game/spin_service/model/GenieGateway.h"
#include "game/spin_service/model/Multipliers.h"

namespace Slots {

DESCRIBED(GenieChooserBonusDialog, ChooserDialog);

static constexpr const char* kOffersLamps = "Idle_02";

// Compares by the kind of award that is set. With a multiplier of 10, only an entry with a payout
// of 10 matches; an entry that lacks the payout or the number of spins does not match on it, and a
// missing pickem flag counts as false.
bool GenieAward::Is(const SpinModel::GenieGatewayBonus& entry) const {
    if (MultipliedBetResult) return entry.Payout && entry.Payout == MultipliedBetResult->Multiplier;
    if (GeniePickemResult) return entry.PickemBonus == true;
    return FreeSpinBonusResult && entry.FreeSpins && entry.FreeSpins == FreeSpinBonusResult->SpinsAwarded;
}

void GenieChooserBonusDialog::CheckContent() {
    // Show switches off the animator's object while the scatters play. If that were the dialog's
    // own object, the dialog would be switched off with it.
    if (!animator->HasState(kOffersLamps) || &animator->Host() == &Host())
        throw std::runtime_error("it needs an animator below it, with the state Idle_02");
}

void GenieChooserBonusDialog::Initialize(SlotGame* slotGame, const GenieChooserBonusPick& pickPrefab,
                                         std::shared_ptr<SpinModel::GenieGatewayEvaluation> evaluation) {
    Initialize(slotGame);
    _evaluation = std::move(evaluation);
    // The sizes must be equal because PickSelected uses one index for both the awards and the
    // lamps.
    if (!_evaluation || !_evaluation->BonusPool || _evaluation->BonusPool->size() != PickPlaceholders.size())
        throw std::runtime_error("its math model does not have an award for each of the genie's lamps");
    for (const auto& place : PickPlaceholders) {
        auto& lamp = Engine::Content::Copy(pickPrefab, place);
        lamp.beginPicking.Add(this, &GenieChooserBonusDialog::PickSelected);
        lamp.finishedPicking.Add(this, [this] { StartRoutine(CompleteSelection()); });
        // The size before the lamp is added is its index in the list, so the first lamp gets 0.
        lamp.Initialize(int(_pickInstList.size()));
        _pickInstList.emplace_back(&lamp);
    }
    LampButton->OnClick().Add(this, [this] { lampButtonPressed = true; });
    SetInteraction(false);
}

// ---- The scatters ----

void GenieChooserBonusDialog::Show(GenieAward award, std::function<void()> completedCallback) {
    _award = std::move(award);
    _finished = std::move(completedCallback);
    LampButton->Host().SetActive(false);
    animator->Host().SetActive(false);  // hidden until the scatters have played their award
    StartRoutine(AnimateIntroAnimation());
}

Engine::Routine GenieChooserBonusDialog::AnimateIntroAnimation() {
    co_await AwardSymbols(SymbolEvaluationType::Scatter);
    animator->Host().SetActive(true);
    for (const auto& lamp : _pickInstList) lamp->Close();
    Show();
    co_await AnimateSymbolsToPositions->Animate(AwardedSymbols(SymbolEvaluationType::Scatter));
}

// ---- The lamp, and the genie ----

void GenieChooserBonusDialog::ShowingFinished() {
    BaseDialog::ShowingFinished();
    StartRoutine(SeqShowingFinished());
}

Engine::Routine GenieChooserBonusDialog::SeqShowingFinished() {
    AnimateSymbolsToPositions->Reset();  // the lamp has taken the scatters' place
    // Cleared for each showing, otherwise a press or signal left from the last one would end the
    // waits below at once.
    lampButtonPressed = showPicks = false;
    LampButton->Host().SetActive(true);
    while (!lampButtonPressed) co_await Engine::NextFrame();

    LampButton->Host().SetActive(false);
    animator->SetTrigger("trg_LampOUT");
    const auto genie = GenieCharacterFeature::GenieCharacter();
    // The wait for the signal also ends when the genie stops playing or is gone, so a signal that
    // never comes cannot hold up the dialog.
    genie->PlayChooserIntro(Tied(this, [this] { showPicks = true; }));
    while (!showPicks && genie && genie->IsPlaying()) co_await Engine::NextFrame();

    animator->SetTrigger("trg_Idle02");
    while ((genie && genie->IsPlaying()) || !animator->CurrentState().IsName(kOffersLamps))
        co_await Engine::NextFrame();
    // Picking opens only after the genie has finished and the animator has reached the state in
    // which the lamps are offered.
    SetInteraction(true);
}

void GenieChooserBonusDialog::SetInteraction(bool isInteractable) {
    _isPicking = isInteractable;
    for (const auto& lamp : _pickInstList) lamp->SetInteraction(isInteractable);
}

// ---- The pick ----

void GenieChooserBonusDialog::PickSelected(int idxPickSelected) {
    // The first pick clears the flag, so a second press during the reveal changes nothing.
    if (!_isPicking) return;
    SetInteraction(false);
    // Works on a copy of the list, so the pool of the math model keeps its order.
    auto awards = *_evaluation->BonusPool;
    Shuffle(awards);
    const auto won = std::ranges::find_if(awards, [this](const auto& entry) { return _award.Is(*entry); });
    // Puts the won award under the chosen lamp. If the player picks lamp 2 and the award was
    // shuffled to place 0, places 0 and 2 change over, and the other lamps show what else was in
    // the pool. Without a matching entry the shuffled order stands.
    if (won != awards.end()) std::iter_swap(won, awards.begin() + idxPickSelected);
    for (std::size_t place = 0; place < awards.size(); ++place)
        _pickInstList[place]->SetValue(*awards[place]);
    _pickInstList[idxPickSelected]->Select();
}

Engine::Routine GenieChooserBonusDialog::CompleteSelection() {
    for (const auto& lamp : _pickInstList) lamp->Reveal();
    AudioManager::Instance()->TriggerThemedOneShot("pick_em", _slotGame->MachineName(), "door_reveal");
    co_await Engine::Seconds(HoldTime);
    if (!GameViewUIController::Instance()) co_return;  // the player is leaving

    // Only free spins send the genie away here; after the other awards this dialog leaves him as
    // he is.
    if (_award.FreeSpinBonusResult) GenieCharacterFeature::GenieCharacter()->Hide();
    HandOver();
}

}  // namespace Slots
