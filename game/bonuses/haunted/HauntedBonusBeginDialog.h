#pragma once

#include <optional>

#include "game/bonuses/haunted/ChoiceColumn.h"
#include "game/bonuses/haunted/HauntedDialog.h"

namespace Slots {

// The player picks a column, and all of them fill up: that one with the award that was won, the others with
// decoys.
class HauntedBonusBeginDialog : public HauntedDialog {
public:
    void Initialize(SlotGame* slotGame);
    const std::vector<Engine::Ref<ChoiceColumn>>& ChoiceColumns() const { return _choiceColumns; }
    std::vector<RewardData> Rewards;  // one for each column, the winning one first
    Engine::Event<int> ChoiceColumnSelected;
    void CleanUp();

    void CheckContent() override;

private:
    void ChoiceColumn_Selected(int index);
    int GetMaxAwardedFreeSpins() const;
    Engine::Routine AnimateRewards();
    Engine::Routine TickColumns(std::size_t tick);

    std::vector<Engine::Ref<ChoiceColumn>> _choiceColumns;
    float _rewardStartDelay = 0, _postSequenceDelay = 0, _preFreeSpinsDelay = 0;  // seconds
    int _maxSequenceSkips = 0;
    float _sequenceSkipChance = 0, _sequenceSkipIncrement = 0;
    AUTHORED(HauntedBonusBeginDialog, _choiceColumns, _rewardStartDelay, _postSequenceDelay,
             _preFreeSpinsDelay, _maxSequenceSkips, _sequenceSkipChance, _sequenceSkipIncrement)

    std::optional<int> _selectedChoiceColumn;
    int _tickingColumns = 0;
};

}  // namespace Slots
