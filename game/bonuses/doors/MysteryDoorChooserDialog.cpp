/*
 * Lets the player pick a door although the prize is settled beforehand. Show lays out the
 * outcomes, then the intro plays the award, opens the dialog and lets the wilds fly in; the doors
 * accept a press once showing has finished. PickSelected moves the won outcome to the pressed
 * door, and when that door has opened the others are revealed and the dialog hands over. The list
 * of outcomes and the list of doors share their indexes throughout.
 */
#include "game/bonuses/doors/MysteryDoorChooserDialog.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "game/bonuses/doors/MysteryDoorChooserBonus.h"
#include "game/core/collections/Lists.h"
#include "game/reels/symbols/Symbol.h"
#include "game/spin_service/model/WeightedValues.h"

namespace Slots {

DESCRIBED(MysteryDoorChooserPick, ChooserPick);
DESCRIBED(MysteryDoorChooserDialog, ChooserDialog);

// The label is 0 for picks and 1 for free spins; an unknown outcome leaves the label as it was.
void MysteryDoorChooserPick::SetValue(const std::string& outcome) {
    if (outcome == MysteryDoorChooserBonus::Outcome_Pickem) SetLabelState(0);
    if (outcome == MysteryDoorChooserBonus::Outcome_Freespins) SetLabelState(1);
}

void MysteryDoorChooserDialog::Initialize(SlotGame* slotGame, const MysteryDoorChooserPick& pickPrefab) {
    Initialize(slotGame);
    for (const auto& place : MysteryDoorSelectionPickPlaceholders) {
        auto& door = Engine::Content::Copy(pickPrefab, place);
        door.beginPicking.Add(this, &MysteryDoorChooserDialog::PickSelected);
        door.finishedPicking.Add(this, [this] { StartRoutine(PickSelectionComplete()); });
        // The size before the door is added is its position in the list, which lets PickSelected
        // use the reported index directly.
        door.Initialize(int(pickInstList.size()));
        pickInstList.emplace_back(&door);
    }
    SetInteraction(false);
}

// Spreads the outcomes over the doors in proportion to their weights.
void MysteryDoorChooserDialog::Show(const SpinModel::List<SpinModel::WeightedIdentifier>& selectionPickTypes,
                                    const std::string& won, std::function<void()> completedCallback) {
    std::map<std::int64_t, std::string> byEnd;  // by where each outcome's share of the weights ends
    std::int64_t total = 0;
    if (selectionPickTypes)
        for (const auto& type : *selectionPickTypes)
            byEnd.emplace(total += type->Weight.value_or(0), type->Value.value_or(""));
    _selectionPicks.clear();
    for (int door = 0; door < std::ssize(pickInstList); ++door) {
        // Each door takes the first outcome whose share ends beyond its point. With weights 30 and
        // 70 and three doors, the ends are 30 and 100 and the points 0, 33 and 66, giving the
        // first outcome once and the second twice. An outcome of weight 0 gets no door, and
        // without any weights each door gets the won one.
        const auto share = byEnd.upper_bound(door * (total / std::ssize(pickInstList)));
        _selectionPicks.push_back(share == byEnd.end() ? won : share->second);
    }
    // Rounding or a small weight can leave out the won outcome, so it then replaces the last one.
    // This needs at least one door.
    if (!Contains(_selectionPicks, won)) _selectionPicks.back() = won;
    Shuffle(_selectionPicks);
    _idxSelectedPick = int(std::ranges::find(_selectionPicks, won) - _selectionPicks.begin());

    _finished = std::move(completedCallback);
    animator->Host().SetActive(false);  // hidden until the wilds have played their award
    StartRoutine(AnimateIntroAnimation());
}

Engine::Routine MysteryDoorChooserDialog::AnimateIntroAnimation() {
    co_await AwardSymbols(SymbolEvaluationType::Wild);
    animator->Host().SetActive(true);
    for (const auto& door : pickInstList) door->Close();
    Show();
    co_await AnimateSymbolsToPositions->Animate(AwardedSymbols(SymbolEvaluationType::Wild));
    AnimateSymbolsToPositions->Reset();
}

void MysteryDoorChooserDialog::ShowingFinished() {
    ChooserDialog::ShowingFinished();
    SetInteraction(true);
}

void MysteryDoorChooserDialog::SetInteraction(bool interactable) {
    for (const auto& door : pickInstList) door->SetInteraction(interactable);
}

void MysteryDoorChooserDialog::PickSelected(int door) {
    // Comes first, so that a second press can't move the prize again.
    SetInteraction(false);
    // If the prize lies at door 2 and the player presses door 0, the two outcomes change places.
    // The mix of outcomes stays the same and the pressed door wins.
    std::swap(_selectionPicks[door], _selectionPicks[_idxSelectedPick]);
    _idxSelectedPick = door;
    for (std::size_t i = 0; i < pickInstList.size(); ++i) pickInstList[i]->SetValue(_selectionPicks[i]);
    pickInstList[door]->Select();
}

Engine::Routine MysteryDoorChooserDialog::PickSelectionComplete() {
    for (int door = 0; door < std::ssize(pickInstList); ++door)
        if (door != _idxSelectedPick) pickInstList[door]->Reveal();
    co_await Engine::Seconds(HoldTime);
    HandOver();
}

}  // namespace Slots
