/*
 * Checks that activating the expanding reels feature throws std::logic_error instead of passing
 * silently.
 */
#include "game/bonuses/expanding_reels/ExpandingReelsFeature.h"

#include <gtest/gtest.h>

namespace Slots {
namespace {

TEST(ExpandingReelsFeature, SaysThatItDoesNothing) {
    EXPECT_THROW(ExpandingReelsFeature().Activate(), std::logic_error);
}

}  // namespace
}  // namespace Slots
