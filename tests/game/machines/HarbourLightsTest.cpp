/*
 * Steps through single frames of a spin and of a win display, to catch short halts and gaps that a
 * check at the end would miss.
 */
#include "game/slot/paylines/PaylineManager.h"
#include "tests/support/MachineGameTest.h"

// What every player sees in every spin, frame by frame.
namespace Slots {
namespace {

using namespace Engine::Driver;

class HarbourLightsTest : public MachineGameTest {
protected:
    HarbourLightsTest() { Enter("HarbourLights"); }
};

TEST_F(HarbourLightsTest, AReelDrawsBackAndScrollsWithoutAHaltInBetween) {
    Start("Win");
    const IReel& reel = *Machine().ReelManager()->GetReel(4);
    const auto height = [&] { return reel.Symbols().front()->Host().WorldPosition().y; };
    WaitUntil([&] { return reel.CurrentMotionPhase() == ReelStates::Hitching; }, "the reel draws back");
    // Keeps the movement of the last two frames. When the loop ends, way belongs to the frame in
    // which the phase changed and wayBefore to the one before it.
    float before = height(), way = 0, wayBefore = 0;
    while (reel.CurrentMotionPhase() == ReelStates::Hitching) {
        Frames(1);
        wayBefore = std::exchange(way, height() - before);
        before = height();
    }
    // Both movements must be downward and the later one faster, such as -3 and then -5. A halt
    // between the phases would make the last one 0.
    EXPECT_LT(wayBefore, 0);
    EXPECT_LT(way, wayBefore);
}

TEST_F(HarbourLightsTest, TheBoxesRoundAWinStandWithoutAGapUntilTheNextSpin) {
    Start("Win");
    const auto isMarked = [] {
        return std::ranges::any_of(Machine().PaylineManager()->Children(),
                                   [](const auto& box) { return box->Host().IsActive(); });
    };
    WaitUntil(isMarked, "the win is marked");
    // One frame without an active box is enough to fail, and the frame number is reported.
    for (int frame = 0; frame < 400; ++frame) {
        ASSERT_TRUE(isMarked()) << frame;
        Frames(1);
    }
}

}  // namespace
}  // namespace Slots
