/*
 * Checks that a player in a league gets the league's bonus on top of the coins of a wheel spin, a
 * bought spin and a video. A test notes the account first, and ExpectPaid then compares its growth
 * with the plain amount passed through WithLeagueBonus.
 */
#include "game/backend/events/GSLeagueUtils.h"
#include "game/state/social/LeagueConfig.h"
#include "tests/game/retention/ReturningPlayer.h"

namespace Slots {
namespace {

class LeagueBonusTest : public ReturningPlayer {
protected:
    LeagueBonusTest() {
        LocalServices::IsTestAccount = true;  // a test account may choose its league
        StartAgainWith({});
        Arrive();
    }

    // Expects that the wallet has grown by `coins` plus the league's bonus since `before`.
    static void ExpectPaid(std::int64_t before, std::int64_t coins, LeagueBenefitType benefit) {
        const std::int64_t withBonus = WithLeagueBonus(coins, benefit);
        // Without this a benefit of zero would pass the comparison below unnoticed.
        EXPECT_GT(withBonus, coins);
        EXPECT_EQ(Figure("account"), before + withBonus);
        ExpectBalancesAgree();
    }

    // The amount comes as a function because the labels it reads are right only after the spin,
    // not when the call is made.
    static void SpinAndExpect(LeagueBenefitType benefit, std::int64_t before, std::int64_t (*coins)()) {
        Press("SpinButton");
        WaitForObject("CollectButton");
        Seconds(6);
        ExpectPaid(before, coins(), benefit);
        EXPECT_EQ(AmountOn("Total"), Figure("account") - before) << "the board shows what was paid";
        Press("CollectButton");
    }
};

TEST_F(LeagueBonusTest, IsPaidOnAVideoAndOnBothWheels) {
    using enum LeagueBenefitType;
    GSLeagueUtils::DebugSetPlayerLeague("Ruby.3", {});
    WaitUntilIdle();
    ComeBackToWheel();
    SpinAndExpect(DAILY_WHEEL_BONUS, Figure("account"),
                  [] { return AmountOn("First/Amount") + AmountOn("Second/Amount"); });

    // Noted before the purchase, so the growth covers all that is paid from there to the board.
    auto before = Figure("account");
    Buy("BuyButton");
    SpinAndExpect(STORE_BONUS, before, [] { return 2 * AmountOn("First/Amount"); });

    Arrive();
    before = Figure("account");
    Press("VideoButton");
    WaitUntilIdle();
    ExpectPaid(before, Offered("/Store_NewData_V4VC/Value"), VIDEO_AD_BONUS);
}

}  // namespace
}  // namespace Slots
