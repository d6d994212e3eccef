#pragma once

#include "game/bonuses/haunted/RewardData.h"

namespace Slots {

// Plans tick by tick how each column fills, so that they don't move in step.
class HauntedBonusBeginDialogSequencer {
public:
    enum class SequenceStates { None, AwardSpin, AwardSpinAndWild, Skip };
    using Sequence = std::vector<SequenceStates>;  // its first entry is how a column begins: one of each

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
