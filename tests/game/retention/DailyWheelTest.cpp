/*
 * Tests the daily wheel from spin to payment: the wedge at the pointer, the amounts on the bar and
 * the account must agree, with one free spin a day and a sum that depends on the run of days. The
 * usual path is to come back on a later day, spin, collect, and then ask for another spin, which
 * must be refused. Other tests disturb this path with failed answers, a clock set back, unfinished
 * purchases or a game that ends in mid-spin. The win is in the account before the collect button
 * is pressed, and several checks rely on that.
 */
#include "game/backend/events/GSDailySpinUtils.h"
#include "game/retention/daily_wheel/DailySpinData.h"
#include "tests/game/retention/ReturningPlayer.h"
#include "tests/support/CutOffTexts.h"

namespace Slots {
namespace {

class DailyWheelTest : public ReturningPlayer {
protected:
    using ReturningPlayer::ReturningPlayer;

    // Expects that the rewards bar, the wedge under the pointer and the account all agree.
    static void SpinAndCheck(const char* wedgeLine) {
        Press("SpinButton");
        WaitForObject("CollectButton");
        Seconds(1.5);
        const float turn = WaitForObject("SpinningContainer").place.turn + WaitForObject("Ramp").place.turn;
        // There are 12 wedges of 30 degrees. The turn may be negative, and % then gives a negative
        // rest: -40 rounds to -1, and -1 + 12 gives wedge 11.
        const long atTop = (std::lround(turn / 30) % 12 + 12) % 12;
        const std::string wedge = "Wedge" + std::to_string(atTop) + "/Value";
        // A wedge may shorten its amount: 5K must match 5000 on the bar.
        EXPECT_EQ(AmountOn(wedge) * (TextOf(wedge).ends_with("K") ? 1000 : 1), AmountOn(wedgeLine));
        EXPECT_THAT(CutOffTexts(WaitForObject("Quay")), testing::IsEmpty());
        ExpectBalancesAgree();
    }

    static std::int64_t ForDay(int daysBefore) {  // the sum for a run of days
        return Offered("/DailySpinConfiguration/consecutiveDayValues/" + std::to_string(daysBefore));
    }

    static void ExpectNoSpinToday() {
        // Stays empty until the answer comes, so a missing answer fails too and is not taken for a
        // refusal. The callback writes to this local, so the answer must arrive before the method
        // returns.
        std::optional<bool> isGranted;
        GSDailySpinUtils::CollectDailySpin([&](auto reply) { isGranted = reply != nullptr; });
        WaitUntilIdle();
        EXPECT_EQ(isGranted, false);
    }
};

TEST_F(DailyWheelTest, PaysWhatItShowsOnceADayAndMoreForARun) {
    ExpectNoSpinToday();
    // Each pair holds the time away and the days already in the run: visits a day apart give 0, 1
    // and 2, and a gap of two days starts again at 0.
    for (const auto [away, daysBefore] : {std::pair(kDay, 0), {kDay, 1}, {kDay, 2}, {2 * kDay, 0}}) {
        const auto before = Figure("account");
        ComeBackToWheel(away);
        SpinAndCheck("Second/Amount");
        EXPECT_EQ(AmountOn("First/Amount"), ForDay(daysBefore));
        const auto total = AmountOn("Total");
        TapAtOnce("CollectButton");
        Frames(3);
        TapAtOnce("CollectButton");
        Arrive();
        ExpectCoins(before + total);
    }
    ExpectNoSpinToday();
    // Neither a clock set back by two days nor a restart may open another spin.
    StayAway(-2 * kDay);
    ExpectNoSpinToday();
    StartAgain();
    Arrive();
    ExpectNoSpinToday();
}

TEST_F(DailyWheelTest, PaysWhatItHasShownAlsoWhenTheNextDayBeginsBeforeTheSpin) {
    ComeBackToWheel();
    WaitUntilIdle();
    const auto before = Figure("account");
    // Arrives 300 seconds before the day changes; the next 600 seconds carry the open wheel past
    // that point. It still pays the sum it was opened with.
    ComeBackToWheel(kDay + 11 * kHour - 300);
    StayAway(600);
    SpinAndCheck("Second/Amount");
    EXPECT_EQ(AmountOn("First/Amount"), ForDay(1));
    ExpectCoins(before + AmountOn("Total"));
    WaitUntilIdle();
    ComeBackToWheel(2 * kHour);  // the new day has a wheel of its own
    SpinAndCheck("Second/Amount");
    EXPECT_EQ(AmountOn("First/Amount"), ForDay(2));
    Press("CollectButton");
    Arrive();
    ExpectNoSpinToday();
}

TEST_F(DailyWheelTest, PaysOnceWhateverBecomesOfTheAnswer) {
    for (const std::string fault : {"refuse", "late 8", "silent", "broken"}) {
        SCOPED_TRACE(fault);
        const auto before = Figure("account");
        ComeBackToWheel();
        Do("service GetDailySpin " + fault);
        Press("SpinButton");
        // Leaves time for the fault to play out. Without a further press the game must reach the
        // lobby with the win paid.
        Seconds(20);
        WaitUntilIdle();
        WaitForScene("Lobby HUD");
        EXPECT_GT(Figure("account"), before);
        ExpectBalancesAgree();
        ExpectNoSpinToday();
    }
}

TEST_F(DailyWheelTest, ComesAnewWhenItsFailureIsAnsweredWithTheBackKey) {
    ComeBackToWheel();
    Do("service GetDailySpin refuse");
    Press("SpinButton");
    WaitForDialog("ErrorPrompt");
    Seconds(1);
    PressKey("back");
    // The wheel already stands in DailySpin, so waiting for LoadingView first shows that the scene
    // is loaded anew.
    WaitForScene("LoadingView");
    WaitForScene("DailySpin");
    SpinAndCheck("Second/Amount");
}

TEST_F(DailyWheelTest, SellsOnePremiumSpinAfterACancelledAndADeclinedPayment) {
    ComeBackToWheel();
    Press("SpinButton");
    Press("CollectButton");
    // Read after the free win, so the two failed purchases must leave it unchanged and the premium
    // spin must add exactly its total.
    const auto before = Figure("account");
    Press("BuyButton");
    EXPECT_EQ(TextOf("PremiumPrompt/Text"),
              "Spin the Premium Wheel with a guaranteed 2x multiplier for " + PriceOf("premium_wheel") + "!");
    Press("CancelButton");
    Do("service AppStore refuse");
    Buy("BuyButton");
    WaitForDialog("ErrorPrompt");
    Seconds(1);
    PressKey("back");
    ExpectCoins(before);

    Buy("BuyButton");
    WaitForObject("PremiumSpinHint");
    // The premium wedge shows the sum before doubling, so it is compared with the first line: a
    // wedge of 500 must give a total of 1000.
    SpinAndCheck("First/Amount");
    EXPECT_EQ(AmountOn("Total"), 2 * AmountOn("First/Amount"));
    ExpectCoins(before + AmountOn("Total"));
    EXPECT_FALSE(IsShown("BuyButton"));
    Press("CollectButton");
    Arrive();
    ExpectBalancesAgree();
}

TEST_F(DailyWheelTest, TheBackKeyDeclinesThePremiumSpin) {
    ComeBackToWheel();
    Press("SpinButton");
    Press("CollectButton");
    WaitForObject("PremiumPrompt");
    Seconds(1);
    PressKey("back");
    WaitForScene("Lobby HUD");
}

TEST_F(DailyWheelTest, IsToldInTheLobbyIfTheGameEndsWhileAWheelTurns) {
    const auto endWhileItTurns = [this] {
        const auto before = Figure("account");
        Press("SpinButton");
        Seconds(2);
        // Read two seconds into the turn: the account must already hold the win, even when the
        // answer is still held back.
        const auto won = Figure("account") - before;
        StartAgain();
        return won;
    };
    for (const bool isAnswered : {true, false}) {
        ComeBackToWheel();
        if (!isAnswered) Do("service GetDailySpin late 9");
        const auto won = endWhileItTurns();
        EXPECT_GT(won, 0);
        PlayUntilDialog("UnfinishedWinPrompt");
        EXPECT_EQ(AmountOn("UnfinishedWinPrompt/ValueText"), won);
        Arrive();
    }

    ComeBackToWheel();
    Press("SpinButton");
    Press("CollectButton");
    // Taken before the purchase, so the prompt is compared with all that is credited from then on.
    // The lambda starts counting only at the spin, so its result is not used here.
    const auto before = Figure("account");
    Buy("BuyButton");
    endWhileItTurns();
    PlayUntilDialog("PurchasePrompt");
    EXPECT_EQ(AmountOn("PurchasePrompt/CoinsText"), Figure("account") - before);
    Arrive();
    ExpectBalancesAgree();
}

class NewcomersWheelTest : public DailyWheelTest {
protected:
    // Differs from the other wheel tests only by this argument; collecting then leads to the lobby
    // without an offer to buy.
    NewcomersWheelTest() : DailyWheelTest(4) {}
};

TEST_F(NewcomersWheelTest, SellsNothing) {
    ComeBackToWheel();
    Press("SpinButton");
    Press("CollectButton");
    WaitForScene("Lobby HUD");
}

TEST(DailySpinData, NeverPicksAWedgeWithoutWeight) {
    NormalDailySpinData wheel;
    // Without wedges there is nothing to pick, and the result is null.
    EXPECT_EQ(wheel.GetRandomWedge(), nullptr);
    wheel.wedges = {{"coins", 100, 1}, {"coins", 200, 0}, {"coins", 300, 3}};
    wheel.Setup();
    std::set<int> picked;
    // The fixed seed makes the 30 picks repeatable. With weights 1, 0 and 3, wedges 0 and 2 must
    // both turn up and wedge 1 must not.
    Engine::SeedRandom(1);
    for (int pick = 0; pick < 30; ++pick) picked.insert(wheel.GetRandomWedge()->Index);
    EXPECT_EQ(picked, (std::set{0, 2}));
}

}  // namespace
}  // namespace Slots
