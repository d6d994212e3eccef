/*
 * Plays the BeaconRock machine and checks the multiplier of its free spins, the tall wilds on its
 * reels and the bonus with the pots. Outcomes are chosen by name, and the pot tests overwrite the
 * payouts in the spin result before the bonus pays them, so that unusual amounts run through the
 * real scene. Some checks hang on events of the bonuses, others read texts and objects from the
 * scene after a spin.
 */
#include <gmock/gmock.h>

#include "game/bonuses/pickem/BankerPickemBonus.h"
#include "game/bonuses/pickem/filmed/PickemMasterController.h"
#include "game/bonuses/pickem/filmed/SceneValues.h"
#include "game/core/text/Format.h"
#include "game/spin_service/model/FreeSpins.h"
#include "game/spin_service/model/Multipliers.h"
#include "tests/support/MachineGameTest.h"

namespace Slots {
namespace {

using namespace Engine::Driver;
using testing::ElementsAre;
using Amounts = std::vector<SpinModel::Int64>;

class BeaconRockTest : public MachineGameTest {
protected:
    BeaconRockTest() { Enter("BeaconRock"); }

    // The spin that leads to the pots must have been started before. Waits for the bonus object
    // and then one more second before the caller may tap.
    static const PickemMasterController& GoToThePots() {
        const auto& scene = *WaitForObject("_Bonus").Get<PickemMasterController>();
        Seconds(1);
        return scene;
    }
};

TEST_F(BeaconRockTest, TheLensShowsTheMultiplierOfTheSpinInPlayAndBeginsAnewEachTime) {
    auto& bonus = The<FreeSpinBonus>();
    const auto lens = [] { return TextOf("FreeSpinsMultiplier/MultiplierText"); };
    int highest = 0;
    // The handler serves both outcomes below. The x1 at PostIntro shows that the second round does
    // not begin with the multiplier at which the first one ended.
    bonus.OnStateAssigned.Add(&bonus, [&](FreeSpinStates state) {
        if (state == FreeSpinStates::PostIntro) EXPECT_EQ(lens(), "x1");
        if (state != FreeSpinStates::SpinningFinished) return;
        const int multiplier = *bonus.CurrentSpin()->MultiplierResult->Multiplier;
        EXPECT_EQ(lens(), "x" + std::to_string(multiplier));
        highest = std::max(highest, multiplier);
    });
    for (const char* outcome : {"LastStep", "Retrigger"}) {
        Spin(outcome);
        Finish();
    }
    EXPECT_EQ(highest, 10);
}

TEST_F(BeaconRockTest, ALensLightsUpItsReelOnlyForAWin) {
    // The two numbers bound how many tall wilds may be lit. With two lenses either one or both may
    // belong to a win, hence the range from 1 to 2.
    for (const auto& [outcome, fewest, most] :
         {std::tuple("Lens", 1u, 1u), {"IdleLens", 0u, 0u}, {"TwoLenses", 1u, 2u}, {"Loss", 0u, 0u}}) {
        Play(outcome);
        const auto lit = OnShow("Symbol_WILD_TALL").size();
        EXPECT_TRUE(lit >= fewest && lit <= most) << outcome << ": " << lit;
    }
    Play("FreeLens");
    EXPECT_TRUE(OnShow("Symbol_WILD_TALL").empty());
}

TEST_F(BeaconRockTest, ALensShinesInFreeSpinsTooAndAgainAfterThem) {
    std::vector<std::size_t> lit;
    Start("LastStep");
    Watch(The<FreeSpinBonus>(), FreeSpinStates::EvaluatingFinished,
          [&](const SpinModel::SpinResult&) { lit.push_back(OnShow("Symbol_WILD_TALL").size()); });
    // One entry for each of the ten free spins, taken when its evaluation has finished: the third,
    // fourth and fifth light one reel each.
    EXPECT_THAT(lit, ElementsAre(0, 0, 1, 1, 1, 0, 0, 0, 0, 0));

    Play("LensWithFreeSpins");
    EXPECT_EQ(OnShow("Symbol_WILD_TALL").size(), 1u) << "for the line of the paid spin";
    Play("Loss");
    EXPECT_TRUE(OnShow("Symbol_WILD_TALL").empty());
}

// ---- Pots ----

TEST_F(BeaconRockTest, PotsGetThePrizesInTheOrderOfHaulingAndCountThemExactly) {
    const auto result = Spin("PickemWithWin").PaylineToWeightedPayoutResult;
    // 16,777,217 is 2 to the power of 24 plus 1, the first whole number that a float cannot hold,
    // so a total kept in a float would come out wrong. The true payouts are kept for later.
    const auto paid = std::exchange(result->Payouts, Amounts{16'777'217, 200, 1'999'999'999});
    result->NonPayingAmounts = Amounts{4, 5, 6, 7, 8};
    const auto& scene = GoToThePots();
    // The second tap on Pot7 and the tap on the boat must not use up a pick. Pot7 and Pot2 take
    // two of the three, which leaves one, also after the pause.
    for (const char* touched : {"Pot7", "Pot7", "Boat", "Pot2"}) TapAtOnce(touched);
    The<BankerPickemBonus>().Pause();
    The<BankerPickemBonus>().Resume();
    EXPECT_EQ(scene.TotalPicksRemaining(), 1);
    EXPECT_EQ(TextOf("Prompt"), "One More!");
    // Pot4 takes the last pick, so the tap on Pot1 comes too late and that pot shows the first of
    // the amounts that do not pay.
    for (const char* touched : {"Pot4", "Pot1"}) TapAtOnce(touched);

    EXPECT_EQ(TextOf("BankerOutroDialog/ValueText"), "2,016,777,416");
    std::vector<std::string> shown;
    for (int pot = 1; pot <= 8; ++pot) shown.push_back(TextOf("Pot" + std::to_string(pot) + "/Amount"));
    // The pots touched in the order 7, 2, 4 hold the three payouts in that order; the other five
    // get 4 to 8 from the lowest pot up.
    EXPECT_THAT(shown, ElementsAre("4", "200", "5", "1,999,999,999", "6", "7", "16,777,217", "8"));

    // TotalPayout in the result was left alone, so the true payouts go back before the dialog
    // closes and the win panel is compared with it.
    result->Payouts = paid;
    Press("CloseButton");
    TapAtOnce("CloseButton");
    Finish();
    Seconds(5);
    EXPECT_EQ(TextOf("WinPanel/Number"), ToText(*Result().TotalPayout, "n0"));
}

TEST_F(BeaconRockTest, TooFewPayoutsAreSummedAsTheyAre) {
    auto& bonus = The<BankerPickemBonus>();
    std::vector<std::uint64_t> totals;
    bonus.Ended.Add(&bonus, [&](std::uint64_t total) {
        totals.push_back(total);
        EXPECT_EQ(SceneValues::Get(SceneValues::kTotal), total) << "what was shown";
        // Whoever listens to Ended must find the bonus already idle.
        EXPECT_EQ(bonus.CurrentState(), PickemStates::Idling);
    });
    // Two payouts add up to 700 however many picks the player has, and a result without a list
    // gives 0.
    for (const auto& payouts : {std::optional(Amounts{300, 400}), std::optional<Amounts>()}) {
        Spin("Pickem").PaylineToWeightedPayoutResult->Payouts = payouts;
        WaitUntilIdle();
    }
    EXPECT_THAT(totals, ElementsAre(700, 0));
}

}  // namespace
}  // namespace Slots
