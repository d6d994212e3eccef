/*
 * Plays the machine CoralCrown, where a bloom covers symbols on the reels, and checks that its win
 * is shown, booked and cleared at the right time. Most tests play a named outcome to its end and
 * compare the reels and the win panel with the result. Others listen to the states of the machine
 * or of the free spins, to catch what is visible only in between.
 */
#include <gmock/gmock.h>

#include "engine/ui/Label.h"
#include "game/machine_view/BottomBarController.h"
#include "game/machine_view/LastWinController.h"
#include "game/slot/paylines/PaylineManager.h"
#include "game/spin_service/model/ExpandingSymbols.h"
#include "game/spin_service/model/FreeSpins.h"
#include "tests/support/MachineGameTest.h"

namespace Slots {
namespace {

using namespace Engine::Driver;
using SlotStates = SlotGame::SlotStates;

class CoralCrownTest : public MachineGameTest {
protected:
    CoralCrownTest() { Enter("CoralCrown"); }

    // Waits for the number to settle and takes out the commas, so that 1,250 can be compared with
    // 1250.
    static std::string WinPanel() {
        Seconds(5);
        std::string text = Engine::TheWorld()
                               .Root()
                               .FindBelow("WinPanel")
                               ->FindBelow("Number")
                               ->Get<Engine::Label>()
                               ->Text();
        std::erase(text, ',');
        return text;
    }
};

TEST_F(CoralCrownTest, ABloomIsBookedOnceAndStaysOnThePanelWhateverItsSize) {
    for (const char* outcome : {"Bloom", "BloomAfterWin", "BloomBigWin", "BloomAfterAll"}) {
        Play(outcome);
        ExpectOnReels(Result().ExpandingSymbolResult->PaylineResult);
        // Nine symbols must be covered whatever the bloom pays, and the panel must show the total
        // of the spin, not the bloom added a second time.
        EXPECT_EQ(HiddenSymbols(), 9) << outcome;
        EXPECT_EQ(WinPanel(), std::to_string(*Result().TotalPayout)) << outcome;
    }
}

TEST_F(CoralCrownTest, TheScattersOfABloomAreLeftToTheirFreeSpins) {
    const auto& panel = *View().BottomBarController()->LastWinController;
    const std::int64_t bloom = *Spin("BloomWithFreeSpins").ExpandingSymbolResult->Payout;
    // The first amount on the panel must be the bloom's alone. The rest of the total may appear
    // only after the free spins.
    WaitUntil([&] { return panel.ShownWin() > 0; }, "the bloom's win", 30);
    EXPECT_EQ(panel.ShownWin(), bloom);
    EXPECT_EQ(TextOf("ResultsText"), "+" + std::to_string(bloom));
    Finish();
    EXPECT_EQ(panel.ShownWin(), *Result().TotalPayout);
}

TEST_F(CoralCrownTest, OnlyTheLinesOfTheBloomTakeTurnsOverIt) {
    Play("BloomAfterAll");
    int shown = 0;
    // The listener refers to a local count while the machine lives on, so it is removed at the
    // end.
    Machine().PaylineManager()->SinglePaylineCycled.Add(&Machine(), [&](const auto&) { ++shown; });
    Seconds(5);
    EXPECT_EQ(shown, 0);
    Play("BloomAfterWin");
    Seconds(5);
    EXPECT_GT(shown, 0);
    Machine().PaylineManager()->SinglePaylineCycled.RemoveListenersOf(&Machine());
}

TEST_F(CoralCrownTest, TheNextSpinRestoresWhatABloomHasCoveredAndNothingElse) {
    ReelWindow landed;
    // Keeps the window as the reels landed, before the bloom covers it, and compares it when the
    // next spin sets off. The first spin has nothing to compare with.
    Machine().StateAssigned.Add(&Machine(), [&](SlotStates state) {
        if (state == SlotStates::Spinning && !landed.empty())
            EXPECT_EQ(Machine().ReelManager()->GetVisibleReelWindow(), landed);
        if (state == SlotStates::SpinningFinished) landed = Machine().ReelManager()->GetVisibleReelWindow();
    });
    Play("Bloom");
    Play("Loss");
    EXPECT_EQ(HiddenSymbols(), 0);

    // A result that names no reel cannot be shown, but is paid all the same.
    Start("BloomAfterWin");
    // Only now is there a result to change, and the reels have not been evaluated yet.
    WaitUntil([] { return Machine().CurrentState() == SlotStates::SpinningAfterResult; }, "the result");
    Result().ReelWindowReplacementResults.reset();
    WaitUntilIdle();
    // Takes the expected problem out of the log, so that it is not held against the test later.
    EXPECT_THAT(std::exchange(Engine::LoggedProblems(), {}),
                testing::ElementsAre(testing::HasSubstr("covers no reel")));
    Play("Loss");
    Machine().StateAssigned.RemoveListenersOf(&Machine());
}

TEST_F(CoralCrownTest, EachFreeSpinBloomsBeforeTheNextOne) {
    int blooms = 0;
    // Checked once a free spin has been evaluated, when its bloom must still be in place. Each one
    // that covers nine symbols adds 1, and the sum must equal the spins awarded.
    InEachBonus(FreeSpinStates::EvaluatingFinished, [&](FreeSpinBonus& bonus) {
        ExpectOnReels(bonus.CurrentSpin()->ExpandingSymbolResult->PaylineResult);
        blooms += HiddenSymbols() == 9;
    });
    Play("FreeSpinsWithWin");
    EXPECT_EQ(blooms, Result().FreeSpinBonusResult->SpinsAwarded);
    EXPECT_EQ(HiddenSymbols(), 0);
}

}  // namespace
}  // namespace Slots
