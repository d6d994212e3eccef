/*
 * Plays two bonuses of one machine from replies that are used as they come, altered or made up.
 * The free spins collect marks that raise a tier and turn symbols; the wheel bonus goes on from
 * wheel to wheel until no prize is left. Tests listen to the bonus's events, edit the reply after
 * Spin has returned it, and then call ExpectSettled, which waits for the end of play and accounts
 * for the logged problems.
 */
#include <gmock/gmock.h>

#include "engine/animation/Animator.h"
#include "engine/render/Camera.h"
#include "engine/ui/Label.h"
#include "game/bonuses/wheels/advancing/AdvancingWheelBonus.h"
#include "game/bonuses/wheels/advancing/AdvancingWheelBonusGame.h"
#include "game/bonuses/wheels/advancing/WheelScoreCounter.h"
#include "game/core/text/Format.h"
#include "game/debug/stubs/VuzezezoDaVavStubUtilities.h"
#include "game/features/watermarks/tiers/VuzezezoDaVavFeature.h"
#include "game/reels/ReelStripBufferGenerator.h"
#include "game/spin_service/model/SymbolReplacements.h"
#include "tests/support/MachineGameTest.h"

// Tankards and capstans must show what the reply says, and no reply may keep the player there for ever.
namespace Slots {
namespace {

using namespace Engine::Driver;
using Prize = SpinModel::AdvancingWheelPrizeEntry;

class WhalersTaleTest : public MachineGameTest {
protected:
    WhalersTaleTest() { Enter("WhalersTale"); }

    // Waits first, so that problems logged during play are in the list. Taking the list empties
    // it, which lets each round be judged alone: it must hold the expected number of lines, all
    // about unmatched prizes.
    static void ExpectSettled(int unmatchedPrizes = 0) {
        WaitUntilIdle();
        EXPECT_THAT(std::exchange(Engine::LoggedProblems(), {}),
                    testing::AllOf(testing::SizeIs(unmatchedPrizes),
                                   testing::Each(testing::HasSubstr("Couldn't find matching prize"))));
        Finish();
    }

    static int MarksOnShow() {
        return int(std::ranges::count_if(
            Machine().ReelManager()->GetVisibleSymbols(),
            [](const Symbol* symbol) { return symbol->GetInChildren<ZandrelSymbolWatermark>() != nullptr; }));
    }
    static bool HasGrown(const Symbol& symbol) { return symbol.Get<Engine::Animator>()->LayerWeight(1) > 0; }
    static AdvancingWheelBonusGame& Capstans() {  // the game in play, not its template
        return *Engine::TheWorld().FindComponent<AdvancingWheelBonusGame>();
    }
    // The cast to a reference throws if the reel has another kind of generator, so the test cannot
    // go on with a wrong one.
    static ReelStripBufferGenerator& FirstGenerator() {
        return dynamic_cast<ReelStripBufferGenerator&>(
            *Machine().ReelManager()->GetReel(0)->BufferGenerator());
    }
};

// ---- Tankards ----

TEST_F(WhalersTaleTest, EachMarkIsSeenAndEachTierTurnsItsFishUntilTheBonusEnds) {
    // The test's own map must outlast the bonus: after each round exactly one map may be left in
    // this generator.
    FirstGenerator().OverideSymbolMap({{"MINNOW", "J"}});
    auto& bonus = The<FreeSpinBonus>();
    const auto& tracker = The<VuzezezoDaVavWatermarkTracker>();
    const auto& camera = *WaitForObject("TallyCamera").Get<Engine::Camera>();
    int marks = 0;
    bonus.OnStateAssigned.Add(&bonus, [&](FreeSpinStates state) {
        // Marks are counted when a spin stops, before they are collected; by EvaluatingFinished
        // none may be left on the reels.
        if (state == FreeSpinStates::SpinningFinished) marks += MarksOnShow();
        if (state != FreeSpinStates::EvaluatingFinished) return;
        EXPECT_EQ(marks, bonus.CurrentSpin()->VuzezezoDaVavResult->TotalWatermarkCount);
        EXPECT_EQ(MarksOnShow(), 0);
        // Three marks make a tier, up to the third: 8 marks give 2, while 12 would give 4 and are
        // held to 3.
        EXPECT_EQ(tracker.CurrentWatermarkTier(), std::min(marks / 3, 3));
        EXPECT_NE(camera.Followed(), nullptr);
    });
    bonus.StartedSpin.Add(&bonus, [&](int) {
        // Without a current spin or a substitution in it, turned is null and no symbol may have
        // grown.
        const auto turned = bonus.CurrentSpin() ? bonus.CurrentSpin()->WeightedSubstitutionResult : nullptr;
        for (const Symbol* symbol : Machine().ReelManager()->GetVisibleSymbols())
            EXPECT_EQ(HasGrown(*symbol),
                      turned && turned->SymbolReplacementMap->Find(symbol->ReelStripName()));
    });
    ReelWindow baseWindow;
    bonus.Started.Add(&bonus, [&] { baseWindow = Machine().ReelManager()->GetVisibleReelWindow(); });

    // The loop header sets marks back to 0, so the second round starts its own count and shows
    // whether anything is left over from the first.
    for (int round = 0; round < 2; ++round, marks = 0) {
        Spin("AllTiers");
        ExpectSettled();
        EXPECT_GE(marks, 12);
        EXPECT_EQ(Machine().ReelManager()->GetVisibleReelWindow(), baseWindow);
        for (const Symbol* symbol : Machine().ReelManager()->GetVisibleSymbols())
            EXPECT_FALSE(HasGrown(*symbol));
        EXPECT_EQ(FirstGenerator().SymbolMaps().size(), 1u) << "its own";
        EXPECT_EQ(camera.Followed(), nullptr);
    }
}

TEST_F(WhalersTaleTest, MoreMarksThanCellsFillTheWindowAndAllAreCollected) {
    auto& bonus = The<FreeSpinBonus>();
    // Far more than the 15 cells of the window. The edit must come before ExpectSettled, which
    // lets the spins run to their end.
    for (const auto& spin : *Spin("FreeSpins").FreeSpinBonusResult->SpinResults)
        spin->VuzezezoDaVavResult->WatermarkCount = 40;
    bonus.OnStateAssigned.Add(&bonus, [](FreeSpinStates state) {
        if (state == FreeSpinStates::SpinningFinished) EXPECT_EQ(MarksOnShow(), 15);
        if (state == FreeSpinStates::Evaluating) EXPECT_EQ(MarksOnShow(), 0);
    });
    ExpectSettled();
    EXPECT_EQ(Engine::TheWorld().FindComponent<ZandrelCollectionLine>(), nullptr);
}

TEST_F(WhalersTaleTest, MadeUpMarksWithoutATotalOrATrackerHoldNothingUp) {
    for (int round = 0; round < 2; ++round) {
        for (const auto& spin : *Spin("FreeSpins").FreeSpinBonusResult->SpinResults)
            spin->VuzezezoDaVavResult =
                VuzezezoDaVavStubUtilities::BuildRandomSpinResult()->VuzezezoDaVavResult;
        // Left to the last round, so that the first plays the made-up marks with the tracker still
        // in place.
        if (round == 1) Engine::Destroy(&The<VuzezezoDaVavWatermarkTracker>().Host());
        ExpectSettled();
    }
}

// ---- Capstans ----

TEST_F(WhalersTaleTest, EachCapstanTurnsOnFromWhereItStoodAndStopsOnThePrizeThatIsPaid) {
    auto& bonus = The<AdvancingWheelBonus>();
    int ends = 0;
    bonus.Ended.Add(&bonus, [&](std::uint64_t) { ++ends; });
    for (int round = 1; round <= 2; ++round) {
        const auto result = Spin("LastWheel").AdvancingWheelBonusResult;
        WaitForObject("CapstansBegin");
        Press("CloseButton");
        while (const Prize* prize = bonus.GetCurrentPrize()) {
            const AdvancingWheelWheel& wheel = *Capstans().Wheels[bonus.CurrentTier];
            const float from = wheel.Rotation();
            Press("HubButton");
            WaitUntil([&] { return wheel.Rotation() != from; }, "the wheel to turn");
            // The first movement seen must be small. A wheel that rested at 90 and began again
            // from 0 would be about 90 off and fail.
            EXPECT_NEAR(wheel.Rotation(), from, 5);
            // Both calls come after the wheel has begun to turn, and must not keep it from
            // stopping on the prize noted above.
            Capstans().SpinCurrentWheel();
            Capstans().OutroFinished();
            WaitUntil([&] { return bonus.GetCurrentPrize() != prize; }, "the prize");

            // A point at (0, 100) in each slot's area is carried into world coordinates; the slot
            // whose point lies highest is the one at the top.
            const auto& top = **std::ranges::max_element(wheel.Prizes, {}, [](const auto& slot) {
                return slot->Host().Area().toWorld({0, 100}).y;
            });
            EXPECT_TRUE(top.IsNamedBy(*prize) || (prize->PrizeName == "COLLECT" && top.Collected()));
            if (prize->PrizeType == "payout") EXPECT_EQ(top.Value(), prize->Value);
        }
        WaitForObject("ValueText");
        // The first round waits, the second closes at once, and both must read the full amount.
        round == 1 ? Seconds(4.5) : Press("CloseButton");  // who collects early sees the total, too
        EXPECT_EQ(WaitForObject("ValueText").Get<Engine::Label>()->Text(),
                  ToText(*result->TotalPayout, "n0"));
        ExpectSettled();
        EXPECT_EQ(ends, round);
    }
}

TEST_F(WhalersTaleTest, PrizesThatFitNoSlotOrNoWheelAreWonAllTheSame) {
    const auto big = std::make_shared<Prize>("BIG", "payout", 700),
               odd = std::make_shared<Prize>("ODD", "payout", 5);
    const struct {
        std::vector<std::vector<std::shared_ptr<Prize>>> prizes;
        int score, unmatched;
    } cases[] = {{{}, 0, 0},
                 {{{}, {big}}, 0, 0},
                 {{{big, big, big, odd}}, 2105, 2},
                 {{{big}, {big}, {big}, {big}}, 2800, 0}};
    // In the third case, 3 times 700 plus 5 gives 2105 although two prizes are logged as
    // unmatched; in the fourth, four wheels with 700 each give 2800. An empty first wheel scores
    // 0, even when the second has a prize.
    for (const auto& [prizes, score, unmatched] : cases) {
        const auto result = Spin("WheelsWithWin").AdvancingWheelBonusResult;
        result->AwardedPrizes = prizes;
        The<AdvancingWheelBonus>().SetResult(result);
        ExpectSettled(unmatched);
        EXPECT_EQ(The<AdvancingWheelBonus>().WheelScoreCounter()->CurrentScore(), score);
    }
}

}  // namespace
}  // namespace Slots
