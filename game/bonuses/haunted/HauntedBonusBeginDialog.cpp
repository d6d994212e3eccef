/*
 * Lets the player pick one column, then fills every column tick by tick. The first pick deals out
 * `Rewards` so that the picked column gets the winning one, gives each column its sequence of
 * ticks, raises `ChoiceColumnSelected` and starts the routine that plays the ticks, reveals the
 * wild symbols and hides the dialog. `Rewards` must hold an entry for each column before a pick
 * arrives. Later picks are ignored until `CleanUp` forgets the first one.
 */
#include "game/bonuses/haunted/HauntedBonusBeginDialog.h"

#include "engine/object/Described.h"

namespace Slots {

DESCRIBED(HauntedBonusBeginDialog, HauntedDialog);

void HauntedBonusBeginDialog::CheckContent() {
    HauntedDialog::CheckContent();
    // Rewards are dealt by `Index()`, but `AnimateRewards` finds the picked column by its place in
    // the list, so the two must agree.
    for (int index = 0; index < std::ssize(_choiceColumns); ++index)
        if (_choiceColumns[index]->Index() != index)
            throw std::runtime_error("its columns must be listed in the order of their indices");
}

void HauntedBonusBeginDialog::Initialize(SlotGame* slotGame) {
    Host().SetActive(false);
    for (const auto& column : _choiceColumns) {
        column->Initialize(slotGame);
        column->Selected.Add(this, &HauntedBonusBeginDialog::ChoiceColumn_Selected);
    }
}

void HauntedBonusBeginDialog::CleanUp() {
    _selectedChoiceColumn.reset();
    for (const auto& column : _choiceColumns) column->CleanUp();
}

int HauntedBonusBeginDialog::GetMaxAwardedFreeSpins() const {
    return Rewards.empty() ? 0
                           : int(std::ranges::max(Rewards, {}, &RewardData::FreeSpinsCount).FreeSpinsCount);
}

void HauntedBonusBeginDialog::ChoiceColumn_Selected(int index) {
    if (_selectedChoiceColumn) return;
    _selectedChoiceColumn = index;
    const auto sequences =
        HauntedBonusBeginDialogSequencer(_maxSequenceSkips, _sequenceSkipChance, _sequenceSkipIncrement)
            .BuildSequences(Rewards);
    for (const auto& column : _choiceColumns) {  // the picked column and the first one swap their rewards
        // If column 2 of three is picked, it takes reward 0, column 0 takes reward 2, and column 1
        // keeps reward 1.
        const int reward = column->Index() == index ? 0 : column->Index() == 0 ? index : column->Index();
        column->SetRewardData(Rewards[reward]);
        column->AnimationSequence = sequences[reward];
        column->PrepForAnimation();
    }
    ChoiceColumnSelected(index);
    StartRoutine(AnimateRewards());
}

Engine::Routine HauntedBonusBeginDialog::AnimateRewards() {
    co_await Engine::Seconds(_rewardStartDelay);
    std::size_t longest = 0;
    for (const auto& column : _choiceColumns) longest = std::max(longest, column->AnimationSequence.size());
    // Entry 0 is the spin shown from the start, so playing begins at 1. With sequences of 5 and 3
    // entries, ticks 1 to 4 are played, and the shorter column sits out the last two.
    for (std::size_t tick = 1; tick < longest; ++tick) co_await TickColumns(tick);
    co_await _choiceColumns[*_selectedChoiceColumn]->AwardPanel().AnimateWildSymbolReveal();
    co_await Engine::Seconds(_preFreeSpinsDelay);
    Hide();
}

Engine::Routine HauntedBonusBeginDialog::TickColumns(std::size_t tick) {
    using enum HauntedBonusBeginDialogSequencer::SequenceStates;
    for (const auto& column : _choiceColumns) {
        const auto& sequence = column->AnimationSequence;
        if (tick >= sequence.size() || sequence[tick] == Skip) continue;
        // Counted before the call, so the count stays right even if the column reports back at
        // once.
        ++_tickingColumns;
        column->AwardPanel().TickReward(GetMaxAwardedFreeSpins(), sequence[tick] == AwardSpinAndWild,
                                        Tied(this, [this] { --_tickingColumns; }));
    }
    while (_tickingColumns > 0) co_await Engine::NextFrame();
    co_await Engine::Seconds(_postSequenceDelay);
}

}  // namespace Slots
