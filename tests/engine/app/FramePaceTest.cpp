/*
 * Hands made-up times in seconds to FramePace and checks the times it returns: lateness must not
 * pile up, and each frame must stay for equally many refreshes even if the display's real rate
 * differs from the one told.
 */
#include "engine/app/FramePace.h"

#include <gtest/gtest.h>

namespace Engine {
namespace {

TEST(FramePace, LateWakingDoesNotAddUpAndAStallIsNotCaughtUp) {
    FramePace pace;
    double now = pace.NextFrame(100);
    // Were the 2 ms kept each time, 600 frames would end 1.2 s late, at 111.2 instead of 110.
    for (int frame = 0; frame < 600; ++frame) now = pace.NextFrame(now) + 0.002;
    EXPECT_NEAR(now, 110, 0.01);
    EXPECT_EQ(pace.NextFrame(115), 115);
    EXPECT_NEAR(pace.NextFrame(115), 115 + 1 / 60., 1e-6);
}

TEST(FramePace, EveryFrameStaysForTheSameNumberOfRefreshes) {
    const struct {
        int told;
        double real;
        int refreshes;
    } displays[] = {{60, 59.94, 1},  {60, 60.05, 1},  {75, 75, 1},
                    {120, 120.1, 2}, {144, 143.9, 2}, {30, 30, 1}};
    for (const auto& display : displays) {
        FramePace pace;
        pace.SetDisplayRate(display.told);
        long shown = 1000;  // the number of the display's refresh
        for (int frame = 0; frame < 5000; ++frame) {
            const double drawn = pace.NextFrame(double(shown) / display.real) + 0.001;
            // Rounding up gives the first refresh after the drawing is done.
            const long before = std::exchange(shown, std::lround(std::ceil(drawn * display.real)));
            if (frame > 0) ASSERT_EQ(shown - before, display.refreshes) << display.real << " Hz, " << frame;
        }
    }
}

}  // namespace
}  // namespace Engine
