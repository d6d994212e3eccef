#pragma once

#include "game/bonuses/haunted/RewardData.h"

namespace Slots {

// Plans tick by tick how each column fills, so that the columns do not move in step.
class HauntedBonusBeginDialogSequencer {
public:
    enum class SequenceStates { None, AwardSpin, AwardSpinAndWild, Skip };
    // The first entry is the one spin that every column shows from the start.
    using Sequence = std::vector<SequenceStates>;

    HauntedBonusBeginDialogSequencer(int possibleSequenceSkips, float skipChance, float skipIncrement)
        : _possibleSequenceSkips(possibleSequenceSkips),
          _sequenceSkipChance(skipChance),
          _sequenceSkipIncrement(skipIncrement) {}

    std::vector<Sequence> BuildSequences(const std::vector<RewardData>& rewards) const;

private:
    void InsertSkips(Sequence& sequence) const;

    int _possibleSequenceSkips;
    float _sequenceSkipChance, _sequenceSkipIncrement;
};

}  // namespace Slots
