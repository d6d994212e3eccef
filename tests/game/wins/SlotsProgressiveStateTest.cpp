/*
 * Checks with amounts above 4'294'967'295, too large for 32 bits, that the displayed value starts
 * at the old amount while currentCoins already holds the new one.
 */
#include "game/wins/jackpots/SlotsProgressiveState.h"

#include <gtest/gtest.h>

namespace Slots {
namespace {

TEST(SlotsProgressiveState, CountsBeyond32Bits) {
    SlotsProgressiveState value;
    value.currentCoins = 5'000'000'000;
    value.AnimateToValue(5'000'000'030, 0.5f);
    EXPECT_EQ(value.ComputeProgressiveValue(), 5'000'000'000);
    EXPECT_EQ(value.currentCoins, 5'000'000'030);
}

}  // namespace
}  // namespace Slots
