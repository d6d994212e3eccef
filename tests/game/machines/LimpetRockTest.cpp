/*
 * Follows the wilds that stay on the reels of LimpetRock during free spins. Most tests start a
 * bonus with a chosen outcome and use Watch to look at the reels whenever a spin reaches its
 * evaluation. They compare successive spins of one bonus, and then what is left for the next.
 */
#include "engine/animation/Animator.h"
#include "game/audio/AudioManager.h"
#include "game/spin_service/model/FreeSpins.h"
#include "game/spin_service/model/SymbolReplacements.h"
#include "tests/game/machines/WildsTest.h"

namespace Slots {
namespace {

using namespace Engine::Driver;

class LimpetRockTest : public WildsTest {
protected:
    LimpetRockTest() : WildsTest("LimpetRock") {}
};

TEST_F(LimpetRockTest, LimpetsStayToTheEndOfTheirOwnFreeSpins) {
    // The second value is the least number of limpets that must be on the reels at the last
    // evaluation.
    for (const auto& [outcome, fewest] : {std::pair("SixLimpets", 6), {"Limpets", 5}, {"NoLimpet", 0}}) {
        int locked = 0;
        Watch(StartFreeSpins(outcome), FreeSpinStates::Evaluating, [&](const SpinResult& spin) {
            // The number may grow or stay from spin to spin but must not fall, because a limpet is
            // locked until the bonus ends.
            EXPECT_GE(CountShown("WILD_Bonus"), locked);
            locked = CountShown("WILD_Bonus");
            EXPECT_EQ(locked, std::ssize(Machine().ReelManager()->GetVisibleSymbols("WILD")));
            for (const Symbol* symbol : Machine().Host().GetAllInChildren<Symbol>())
                if (symbol->PoolName() == "WILD_Bonus")
                    EXPECT_EQ(symbol->Get<Engine::Animator>()->StateName(), "Idle") << "the spin has waited";
            ExpectWinsAreSeen(spin);
        });
        EXPECT_GE(locked, fewest);
        EXPECT_EQ(CountShown("WILD_Bonus"), 0);
        // Symbols that were hidden beneath a limpet must be visible again afterwards.
        for (const Symbol* symbol : Machine().ReelManager()->GetVisibleSymbols())
            EXPECT_TRUE(symbol->Host().IsActive());
    }
}

// Writes replacements into the results by hand. Rows 0 and 2 from two successive spins must both
// show after the second one, while the next bonus with row 1 must show only that row.
TEST_F(LimpetRockTest, ReplacementsWithoutALockAddUpInTheirRowsWithinOneBonus) {
    // The first reel has no wilds of its own.
    const auto replace = [](SpinResult& spin, int row) {
        RecordMap<SpinModel::Text> rows;
        rows[std::to_string(row)] = "WILD_Bonus";
        spin.ReelWindowReplacementResults = {{std::make_shared<SpinModel::ReelWindowReplacementResult>()}};
        spin.ReelWindowReplacementResults->front()->Replacements = SpinModel::Replacements{rows};
    };
    for (const std::vector<int>& rows : {std::vector{0, 2}, {1}}) {
        FreeSpinBonus& bonus = StartFreeSpins("NoLimpet");
        // Done before the first spin is evaluated, since the bonus reads these results as it
        // plays.
        for (std::size_t i = 0; i < rows.size(); ++i) replace(*(*bonus.Message()->SpinResults)[i], rows[i]);
        std::vector<int> shown;
        Watch(bonus, FreeSpinStates::Evaluating, [&](const SpinResult&) {
            // Looks only at the last of the changed spins, when the rows should have added up.
            if (bonus.SpinsPlayed() == rows.size())
                shown = Machine().ReelManager()->GetReel(0)->GetAllVisibleSymbolIndices("WILD");
        });
        EXPECT_EQ(shown, rows);
    }
}

// Runs twice because the second bonus must wait for the gull as well, even though it has been seen
// before.
TEST_F(LimpetRockTest, TheFirstSpinOfEachBonusWaitsForTheGullAndItsSign) {
    for (int time = 0; time < 2; ++time) {
        FreeSpinBonus& bonus = StartFreeSpins("NoLimpet");
        EXPECT_EQ(bonus.Message()->Multiplier, 2) << "it is painted on the sign";
        WaitUntil([] { return IsThere("Carrier"); }, "the gull", 30);
        Seconds(2);
        // Two seconds after the gull has appeared the reels must still stand, or the spin would
        // run beneath it.
        EXPECT_FALSE(Machine().ReelManager()->Spinning());
        Watch(bonus, FreeSpinStates::Evaluating, [](const SpinResult&) { EXPECT_TRUE(IsThere("Load")); });
        Seconds(1);
        EXPECT_FALSE(IsThere("Load"));
    }
}

TEST_F(LimpetRockTest, OnlyTheLinesOfAFreeSpinHaveTheirOwnSound) {
    const auto isHeard = [] { return AudioManager::Instance()->IsOneShotPlaying("limpet_lines_event"); };
    Start("Win");
    // The order of the loop gives one check before each of the 300 frames, so a sound that plays
    // only briefly during a normal win is noticed too.
    for (int frame = 0; frame < 300; ++frame, Frames(1)) ASSERT_FALSE(isHeard());
    WaitUntilIdle();
    StartFreeSpins("Limpets");
    WaitUntil(isHeard, "the lines", 100);
    WaitUntilIdle();
}

}  // namespace
}  // namespace Slots
