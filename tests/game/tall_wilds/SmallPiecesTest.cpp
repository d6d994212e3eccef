/*
 * Pins down two small rules: tall wilds fall back from the indexed name to the first and then to
 * "WILD", and activating the expanding reels throws.
 */
#include <gtest/gtest.h>

#include "game/bonuses/expanding_reels/ExpandingReelsFeature.h"
#include "game/features/expanding_wilds/TallWildsFeature.h"

namespace Slots {
namespace {

TEST(TallWildNames, FallBackOnTheFirstAndThenOnTheWildItself) {
    EXPECT_EQ(TallWildNameOf({"Left", "Right"}, 1), "Right");
    EXPECT_EQ(TallWildNameOf({"Left", "Right"}, 4), "Left");
    EXPECT_EQ(TallWildNameOf({}, 0), "WILD");
}

TEST(ExpandingReelsFeature, SaysThatItDoesNothing) {
    EXPECT_THROW(ExpandingReelsFeature().Activate(), std::logic_error);
}

}  // namespace
}  // namespace Slots
