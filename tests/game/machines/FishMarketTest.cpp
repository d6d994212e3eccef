/*
 * Follows the cascades of one machine, where a single spin result holds a list of steps and the
 * reels must show the window of each step in turn. The fixture enters the machine and makes a
 * watcher that owns the tests' handlers. Most checks hang on state changes of the cascade
 * controller: at the end of a shift, the step at the current index is compared with the symbols on
 * the reels. Other tests disturb the run by a pause, a reset, a lost symbol or a missing dialog,
 * and look at whether it still ends as it should.
 */
#include <gmock/gmock.h>

#include "game/features/cascades/CascadeFeature.h"
#include "game/features/cascades/CascadingFreeGamesCounterController.h"
#include "game/features/cascades/CascadingFreeSpinBonus.h"
#include "game/free_spins/FreeSpinsEndDialog.h"
#include "game/free_spins/FreeSpinsRetriggerDialog.h"
#include "game/machine_view/GameViewBonusSpins.h"
#include "game/machine_view/GameViewWins.h"
#include "game/machine_view/big_win/BigWinController.h"
#include "game/reels/cascading/CascadingReel.h"
#include "game/reels/cascading/CascadingReelManager.h"
#include "game/reels/cascading/CascadingReelSymbolPlaceholder.h"
#include "game/spin_service/model/FreeSpins.h"
#include "tests/support/MachineGameTest.h"

namespace Slots {
namespace {

using namespace Engine::Driver;
using Step = PaylineControllerCascade::State;

class FishMarketTest : public MachineGameTest {
protected:
    FishMarketTest() {
        Enter("FishMarket");
        watcher = &Machine().Host().AddChild("Watcher");
    }

    static PaylineControllerCascade& Cascades() { return CascadesOf(Machine()); }
    // During free spins the steps belong to the spin of the bonus; without a bonus, to the paid
    // spin.
    static const SpinModel::SpinResult& SpinInPlay() {
        const auto bonus = View().BonusSpins()->SpinsBonus();
        return bonus ? *bonus->SpinInPlay() : *Machine().CurrentSpinResult();
    }

    // Expects the reels to show exactly the symbols that the result has after this step.
    static void ExpectWindowAfter(const SpinModel::CascadingPaylineResult& step) {
        // A set, because a tall symbol may stand in several rows and must still count as one.
        std::set<const Symbol*> inRows;
        for (const auto& reel : Machine().ReelManager()->Children())
            for (std::size_t row = 0; row < 3; ++row) {
                const Symbol* symbol = reel->Symbols()[row];
                ASSERT_TRUE(symbol);
                inRows.insert(symbol);
                // Wilds are compared by their type, since their strip name need not be the plain
                // WILD of the result.
                EXPECT_EQ(symbol->Type() == SymbolEvaluationType::Wild ? "WILD" : symbol->ReelStripName(),
                          (*step.SubsequentReelWindow)[reel->Index()][row]);
            }
        // Finds symbols anywhere below the manager, so one left over outside the three rows makes
        // the sets differ.
        const auto seen = Machine().ReelManager()->Host().GetAllInChildren<Symbol>();
        EXPECT_EQ(std::set<const Symbol*>(seen.begin(), seen.end()), inRows);
    }

    Engine::SceneObject* watcher = nullptr;
};

TEST_F(FishMarketTest, AfterEachStepTheReelsShowWhatTheBackendPaysNext) {
    int steps = 0;
    Cascades().OnStateChanged.Add(watcher, [&](Step state) {
        // The reels match a step's window only when its shift is done; in earlier states symbols
        // are still leaving or falling.
        if (state != Step::CascadeShiftDone) return;
        ++steps;
        ExpectWindowAfter(
            *SpinInPlay().CascadingPaylineResults->at(std::size_t(Cascades().CurrentCascadeIdx)));
        // The counter stops at 5: index 3 shows 3, and index 7 still shows 5.
        EXPECT_EQ(The<CascadingFreeGamesCounterController>().CascadeCounter(),
                  std::min(Cascades().CurrentCascadeIdx, 5));
    });
    for (const char* outcome :
         {"Cascades", "ReelWild", "WideWild", "WidestWild", "WildWinsLater", "Retrigger"}) {
        SCOPED_TRACE(outcome);
        Play(outcome);
        // Sets the count back to 0 as it is read, so each outcome must bring steps of its own.
        EXPECT_GT(std::exchange(steps, 0), 0);
    }
}

TEST_F(FishMarketTest, AWildThatStoodBeforeTheFreeSpinsStandsOnceAfterThem) {
    Play("WildStandsAtBonus");
    // The last step of the paid spin is what must stand on the reels again once the free spins are
    // over.
    ExpectWindowAfter(*Machine().CurrentSpinResult()->CascadingPaylineResults->back());
    EXPECT_TRUE(std::ranges::any_of(Machine().ReelManager()->GetVisibleSymbols(), [](const Symbol* symbol) {
        return symbol->RepresentedSymbolsTall() == 3;
    }));
    // A further spin shows that the tall wild leaves nothing behind.
    Play("Cascades");
    ExpectWindowAfter(*Machine().CurrentSpinResult()->CascadingPaylineResults->back());
}

TEST_F(FishMarketTest, TheSumOfABigRunIsCelebratedAndTheNextSpinEnds) {
    Start("BigWin");
    WaitUntil([] { return Engine::TheWorld().FindComponent<BigWinController>() != nullptr; },
              "the celebration");
    // The sum of the whole run is compared, not the win of its last step.
    EXPECT_EQ(View().Wins()->PreviousReelsWin(), Machine().CurrentSpinResult()->TotalPayout);
    Finish();
    Play("Loss");
}

TEST_F(FishMarketTest, APauseAfterAStateWasEnteredDoesNotPayItTwice) {
    int payouts = 0;
    // Pauses and resumes from within the payout itself. If resuming entered the state again, the
    // payout would be raised once more and the count would pass 3.
    Machine().PaylineManager()->CascadePayout.Add(watcher, [&] {
        ++payouts;
        Cascades().Pause();
        Cascades().Resume();
    });
    Play("Cascades");
    EXPECT_EQ(payouts, 3);
}

TEST_F(FishMarketTest, AResetEndsTheStepThatWaits) {
    Start("Cascades");
    WaitUntil([] { return Cascades().CurrentState() == Step::CascadeDestroy; }, "the first sale");
    Cascades().Reset();
    // Added after the reset, so a state change made by the reset itself does not count, but any in
    // the next two seconds fails the test.
    Cascades().OnStateChanged.Add(watcher,
                                  [](Step state) { ADD_FAILURE() << "it went on to " << int(state); });
    Seconds(2);
}

TEST_F(FishMarketTest, ACellThatLosesItsSymbolInAMotionIsNotWaitedFor) {
    auto& reels = The<CascadingReelManager>();
    auto& cell = *The<CascadingReel>().Children().front();
    cell.DestroySymbol();
    ASSERT_TRUE(reels.IsChildrenAnimationInProgess());
    // Takes the symbol out of the cell while the cell still counts as moving, and gives it back to
    // the manager. The drop that follows finds the cell empty and must end the motion.
    reels.ReleaseSymbolInstance(cell.DetachSymbol());
    cell.DropSymbol();
    EXPECT_FALSE(reels.IsChildrenAnimationInProgess());
}

TEST_F(FishMarketTest, FreeSpinsGoOnWithoutALitStepAndWithoutTheirRetriggerDialog) {
    auto& bonus = *Machine().BonusFactory().GetAnyBonusAs<CascadingFreeSpinBonus>();
    // Clears the counter at the end of each run of cascades, so the next free spin starts with no
    // step lit.
    Cascades().OnStateChanged.Add(watcher, [](Step state) {
        if (state == Step::Done) The<CascadingFreeGamesCounterController>().ResetCascadeCount();
    });
    std::size_t spins = 0;
    // Adds 1 each time the bonus enters Spinning, and 0 for other states.
    bonus.StateChanged.Add(watcher, [&](auto state) { spins += state == CascadingFreeSpinStates::Spinning; });
    // The dialog is destroyed before the spin that would open it. The bonus must still play as
    // many spins as the result holds, including the added ones.
    Engine::Destroy(&The<FreeSpinsRetriggerDialog>().Host());
    Play("Retrigger");
    EXPECT_EQ(spins, Machine().CurrentSpinResult()->FreeSpinBonusResult->SpinResults->size());
}

TEST_F(FishMarketTest, AddedFreeSpinsAreCountedAtOnceAndTheCratesChangeBehindTheTotal) {
    const auto reelSet = [] { return Machine().ReelManager()->CurrentReelSet(); };
    Start("Retrigger");
    WaitForObject("FreeSpinsBegin");
    // Read while the opening dialog of the free spins is there, before the reels change.
    const auto ofPaidSpins = reelSet();
    WaitUntil([] { return Engine::TheWorld().FindComponent<FreeSpinsRetriggerDialog>() != nullptr; },
              "more free spins", 120);
    Frames(2);
    // Checks just the total after the slash, while the dialog is still open.
    EXPECT_THAT(TextOf("SpinsLeft/Number"), testing::EndsWith("/12"));

    Press("FreeSpinsRetrigger/CloseButton");
    WaitUntil([] { return Engine::TheWorld().FindComponent<FreeSpinsEndDialog>() != nullptr; }, "the total",
              120);
    // The reels still have the other set when the end dialog appears; the set of the paid spins is
    // back by the time the game is idle.
    EXPECT_NE(reelSet(), ofPaidSpins);
    WaitUntilIdle();
    EXPECT_EQ(reelSet(), ofPaidSpins);
}

}  // namespace
}  // namespace Slots
