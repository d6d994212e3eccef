/*
 * Builds the award sequence of one reward at a time and checks its length, its wild ticks and both
 * of its ends.
 */
#include "game/bonuses/haunted/HauntedBonusBeginDialogSequencer.h"

#include <gtest/gtest.h>

namespace Slots {
namespace {

TEST(HauntedSequencerTest, EachColumnEndsOnItsAwardAndPausesOnlyInBetween) {
    using enum HauntedBonusBeginDialogSequencer::SequenceStates;
    // In these cases the wild ticks are one less than the smaller of spins and symbols: 5 spins
    // and 2 symbols give 1, and with 2 skips the column has 7 ticks.
    constexpr struct {
        int spins, symbols, wildTicks, skips;
    } kCases[] = {{1, 1, 0, 0}, {5, 2, 1, 2}, {3, 3, 2, 2}, {2, 5, 1, 0}};
    for (const auto [spins, symbols, wildTicks, skips] : kCases) {
        RewardData reward;
        reward.FreeSpinsCount = spins;
        reward.SymbolMap.resize(symbols);
        const auto ticks = HauntedBonusBeginDialogSequencer(2, 1, 0).BuildSequences({reward}).at(0);
        EXPECT_EQ(ticks.size(), spins + skips);
        EXPECT_EQ(std::ranges::count(ticks, AwardSpinAndWild), wildTicks);
        EXPECT_EQ(ticks.front(), AwardSpin);
        EXPECT_NE(ticks.back(), Skip);
    }
}

}  // namespace
}  // namespace Slots
