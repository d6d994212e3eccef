/*
 * Turns each reward into a shuffled list of ticks, one for each spin, and then mixes pauses into
 * it. The lists come back in the order of the rewards, so an index fits both.
 */
#include "game/bonuses/haunted/HauntedBonusBeginDialogSequencer.h"

#include "game/core/collections/Lists.h"

namespace Slots {

std::vector<HauntedBonusBeginDialogSequencer::Sequence> HauntedBonusBeginDialogSequencer::BuildSequences(
    const std::vector<RewardData>& rewards) const {
    std::vector<Sequence> sequences;
    for (const RewardData& reward : rewards) {
        Sequence ticks;
        // With 8 spins and 3 symbols this makes 7 ticks, 2 of them with a wild; the entry put in
        // front after the shuffle brings the list to 8.
        for (std::size_t tick = 1; tick < reward.FreeSpinsCount; ++tick)
            ticks.push_back(tick < reward.SymbolMap.size() ? SequenceStates::AwardSpinAndWild
                                                           : SequenceStates::AwardSpin);
        Shuffle(ticks);
        ticks.insert(ticks.begin(), SequenceStates::AwardSpin);
        InsertSkips(ticks);
        sequences.push_back(std::move(ticks));
    }
    return sequences;
}

// Inserts ticks in which a column pauses, but never as the first or the last one. A pause becomes likelier
// with each tick without one.
void HauntedBonusBeginDialogSequencer::InsertSkips(Sequence& sequence) const {
    constexpr int kFineness = 1 << 24;
    float extra = 0;
    // Each pause lengthens the list, so with a chance of 1 or more only the limit on pauses ends
    // the loop.
    for (int position = 1, inserted = 0;
         position < std::ssize(sequence) - 1 && inserted < _possibleSequenceSkips; ++position) {
        // With a chance of 0.2 and an increment of 0.1, the chance of a pause goes 0.2, 0.3, 0.4
        // until one is inserted.
        if (extra + _sequenceSkipChance < float(Engine::RandomInteger(0, kFineness)) / kFineness) {
            extra += _sequenceSkipIncrement;
            continue;
        }
        sequence.insert(sequence.begin() + position, SequenceStates::Skip);
        ++inserted;
        extra = 0;
    }
}

}  // namespace Slots
