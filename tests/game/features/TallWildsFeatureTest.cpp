/*
 * Checks how a tall wild's name is picked: by index, else the first name, else "WILD" without any.
 */
#include "game/features/expanding_wilds/TallWildsFeature.h"

#include <gtest/gtest.h>

namespace Slots {
namespace {

TEST(TallWildNames, FallBackOnTheFirstAndThenOnTheWildItself) {
    EXPECT_EQ(TallWildNameOf({"Left", "Right"}, 1), "Right");
    EXPECT_EQ(TallWildNameOf({"Left", "Right"}, 4), "Left");
    EXPECT_EQ(TallWildNameOf({}, 0), "WILD");
}

}  // namespace
}  // namespace Slots
