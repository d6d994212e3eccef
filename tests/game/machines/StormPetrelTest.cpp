/*
 * Checks how the covering wilds of one machine come and go: they appear before the win reaches the
 * player's coins, stay while the machine rests and are gone when the next spin turns the reels.
 * Further tests feed in an empty list of replacements, take symbols off the reels by hand and
 * sample a particle effect over time.
 */
#include "engine/particles/ParticleSystem.h"
#include "game/features/random_symbols/VezIzevodView.h"
#include "game/free_spins/FreeSpinsEndDialog.h"
#include "game/spin_service/model/FreeSpins.h"
#include "tests/game/machines/WildsTest.h"

namespace Slots {
namespace {

using namespace Engine::Driver;

class StormPetrelTest : public WildsTest {
protected:
    StormPetrelTest() : WildsTest("StormPetrel") {}
};

constexpr const char* kSquallWild = "WILD_Bonus_Wining";

TEST_F(StormPetrelTest, ASquallsWildsStandFromBeforeItsWinUntilTheNextSpin) {
    for (const char* outcome : {"Squall", "GreatSquall"}) {
        Start(outcome);
        WaitUntil([] { return CountShown("WILD_Bonus_NoWin") > 0; }, "the spray");
        // The backend has booked the win by now, but the player's coins must not show it while the
        // spray is still on.
        EXPECT_LT(TheGameState().w->GetCoins(), Backend().CoinsInBook());
        WaitUntilIdle();
        EXPECT_GE(CountShown(kSquallWild), 4);
        ExpectWinsAreSeen(*Machine().CurrentSpinResult());
    }
    Start("Loss");
    WaitUntil([] { return Machine().ReelManager()->Spinning(); }, "the reels");
    EXPECT_EQ(CountShown(kSquallWild), 0);
    WaitUntilIdle();

    int covered = 0;
    Watch(StartFreeSpins("FreeSquall"), FreeSpinStates::Evaluating, [&](const SpinResult& spin) {
        covered += CountShown(kSquallWild);
        ExpectWinsAreSeen(spin);
    });
    EXPECT_GT(covered, 0);
    EXPECT_EQ(CountShown(kSquallWild) + CountShown("WILD_Bonus_NoWin"), 0);
}

TEST_F(StormPetrelTest, AnEmptyListOfReplacementsIsNoSquall) {
    Machine().StateAssigned.Add(&Machine(), [](SlotGame::SlotStates state) {
        // An empty list is present, unlike a missing one, so a check for mere presence would take
        // this reply for a squall.
        if (state == SlotGame::SlotStates::SpinningAfterResult)
            Machine().CurrentSpinResult()->ReelWindowReplacementResults.emplace();
        EXPECT_FALSE(Machine().IsPaused());
    });
    Start("Win");
    WaitUntilIdle();
}

TEST_F(StormPetrelTest, AWildLeftStandingGoesWithItsSymbolOrWhenThatIsCoveredAgain) {
    Start("Squall");
    WaitUntilIdle();
    const int wilds = CountShown(kSquallWild);
    // Covering the reels a second time must replace the old wilds and not add to them, so the
    // count stays equal.
    Engine::TheWorld().FindComponent<VezIzevod::View>()->ShowReelsCovered();
    EXPECT_EQ(CountShown(kSquallWild), wilds);
    for (Symbol* symbol : Machine().ReelManager()->GetVisibleSymbols()) symbol->InvokeOffReel();
    EXPECT_EQ(CountShown(kSquallWild), 0);
}

TEST_F(StormPetrelTest, BreakersComeAtIntervalsWhileTheTotalIsShown) {
    FreeSpinBonus& bonus = StartFreeSpins("FreeSpins");
    WaitUntil([&] { return bonus.EndDialog()->Host().IsActive(); }, "the total", 200);
    const auto& breaker = *bonus.EndDialog()->Host().FindBelow("Breaker")->Get<Engine::ParticleSystem>();
    // The waits add up: no emission after 1 second, emission at 2.7, none at 4.2 and emission
    // again at 5.2.
    for (const auto& [seconds, emits] : {std::pair(1., false), {1.7, true}, {1.5, false}, {1., true}}) {
        Seconds(seconds);
        EXPECT_EQ(breaker.IsEmitting(), emits);
    }
    WaitUntilIdle();
}

}  // namespace
}  // namespace Slots
