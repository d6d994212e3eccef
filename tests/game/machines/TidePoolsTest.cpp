/*
 * Plays the bonuses of one machine and checks that the reels agree with the reply while lines are
 * paid, that two bonuses from one spin keep their totals apart, and that hasty taps start no extra
 * spin. The first two tests collect one entry per callback and compare the whole list after play.
 */
#include <gmock/gmock.h>

#include "game/spin_service/model/FreeSpins.h"
#include "game/spin_service/model/WalkingWilds.h"
#include "tests/support/MachineGameTest.h"

namespace Slots {
namespace {

using namespace Engine::Driver;
using testing::ElementsAre;

class TidePoolsTest : public MachineGameTest {
protected:
    TidePoolsTest() { Enter("TidePools"); }
};

TEST_F(TidePoolsTest, ColumnsAndStonesAreOnTheReelsWhenTheirLinesArePaid) {
    std::vector<std::string> walked;  // for each spin, the reels that are completely wild
    InEachBonus(FreeSpinStates::EvaluatingFinished, [&](FreeSpinBonus& bonus) {
        ExpectOnReels(bonus.CurrentSpin()->PaylineResults);
        EXPECT_EQ(HiddenSymbols(), 0);
        EXPECT_TRUE(Machine().ReelManager()->GetVisibleSymbols("MYSTERY").empty());
        std::string& columns = walked.emplace_back();
        // Three wilds in a reel's window make a W, so a full column on the fourth of five reels
        // gives "---W-".
        for (const auto& reel : Machine().ReelManager()->GetVisibleReelWindow())
            columns += std::ranges::count(reel, "WILD") == 3 ? 'W' : '-';
    });
    Play("Walk");
    // The exchange leaves the list empty, so the 20 entries counted below belong to the second
    // play alone.
    EXPECT_THAT(std::exchange(walked, {}), ElementsAre("---W-", "--W--", "-W---", "W----"));
    Play("MostSpins");
    EXPECT_EQ(walked.size(), 20u);
    EXPECT_EQ(walked.at(0), "----W");
}

TEST_F(TidePoolsTest, OfTwoBonusesOnlyTheFirstHasTheWinOfTheirSpin) {
    std::vector<std::int64_t> totals;
    InEachBonus(FreeSpinStates::Outro, [&](FreeSpinBonus& bonus) {
        totals.push_back(std::int64_t(bonus.GetFreeSpinBonusState().TotalReward));
    });
    Play("WalkAndFreeSpins");
    const auto& walks = *Result().WalkingWildResult;
    // The walk's bonus comes second. With 900 paid in all and 300 of it for the walk, the totals
    // must be 600 and 300.
    EXPECT_THAT(totals, ElementsAre(*Result().TotalPayout - *walks.FreeSpinPayout, *walks.FreeSpinPayout));
}

// A press that stops the reels turns the stop button into the spin button at once.
TEST_F(TidePoolsTest, APressWhileTheStonesTurnStartsNoSpin) {
    Start("Stones");
    while (!Machine().IsPaused()) {
        Tap(WaitForObject("SpinButton"));
        Frames(5);
    }
    // The loop has ended with the machine paused, so this tap falls into the pause and must not
    // start a spin.
    Tap(WaitForObject("SpinButton"));
    Frames(5);
    EXPECT_FALSE(Machine().IsSpinning());
    WaitUntilIdle();
    ExpectWalletIsAccount();
}

}  // namespace
}  // namespace Slots
