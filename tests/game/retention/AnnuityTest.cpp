/*
 * Tests a purchase that pays a first sum at once and then a daily sum for a fixed number of days.
 * The sums and the number of days are read from the annuity data, so the expectations follow that
 * configuration. The fixture buys the annuity before each test; the tests then move the time on,
 * collect, and compare the account with what is due.
 */
#include "game/backend/events/GSAnnuityUtils.h"
#include "tests/game/retention/ReturningPlayer.h"
#include "tests/support/CutOffTexts.h"

namespace Slots {
namespace {

class AnnuityTest : public ReturningPlayer {
protected:
    static std::int64_t Term(const std::string& name) {
        return Good("annuity").at_pointer("/propertySet/Annuity_Configuration/" + name).to_number<int>();
    }
    const std::int64_t kFirst = Term("firstCoins"), kDaily = Term("dailyCoins"), kDays = Term("days");

    AnnuityTest() {
        OpenStore();
        Buy("AnnuityBuyButton");
        WaitForDialog("PurchasePrompt");
        Press("CenterButton");
    }
};

TEST_F(AnnuityTest, PaysAtOnceAndThenOnceADay) {
    ExpectCoins(kOpening + kFirst);
    EXPECT_EQ(TextOf("RemainingDaysText"), ToText(kDays) + " DAYS LEFT");
    EXPECT_THAT(TextOf("CollectStatusText"), testing::StartsWith("READY IN: 10:59:"));
    EXPECT_THAT(CutOffTexts(WaitForObject("Annuity")), testing::IsEmpty());

    // The day ends while the store is open.
    StayAway(11 * kHour - 300);
    WaitUntilIdle();
    OpenStore();
    Seconds(1);
    // The absence above ends 300 seconds before the day does, and the next 600 seconds go past its
    // end. Although the answer is late, the open store must ask only once more.
    const int asked = Backend().TimesAsked("GetAnnuityData");
    Do("service GetAnnuityData late 3");
    StayAway(600);
    Seconds(5);
    EXPECT_EQ(Backend().TimesAsked("GetAnnuityData"), asked + 1);

    Do("service CollectAnnuityReward refuse");
    Press("AnnuityCollectButton");
    WaitForDialog("ErrorPrompt");
    Seconds(1);
    PressKey("back");
    Do("service CollectAnnuityReward late 3");
    Press("AnnuityCollectButton");
    // This tap comes while the first answer is still awaited and must not pay again.
    TapAtOnce("AnnuityCollectButton");
    Seconds(5);
    EXPECT_EQ(TextOf("RemainingDaysText"), ToText(kDays - 1) + " DAYS LEFT");
    GSAnnuityUtils::CollectAnnuityReward([](bool isPaid) { EXPECT_FALSE(isPaid); });
    WaitUntilIdle();
    ExpectCoins(kOpening + kFirst + kDaily);
}

TEST_F(AnnuityTest, LosesNoMissedDayAndEndsAfterTheLast) {
    std::int64_t paid = 0;
    // Makes one visit more than there are days: with 3 days the answers would be paid, paid, paid,
    // refused. The three days away before the first visit must not use up payments.
    for (int day = 0; day <= kDays; ++day) {
        ComeBackToWheel(day == 0 ? 3 * kDay : kDay);
        WaitUntilIdle();
        const auto before = Figure("account");
        GSAnnuityUtils::CollectAnnuityReward([&](bool isPaid) { EXPECT_EQ(isPaid, day < kDays); });
        WaitUntilIdle();
        paid += Figure("account") - before;
    }
    EXPECT_EQ(paid, kDays * kDaily);
    OpenStore();
    EXPECT_EQ(TextOf("PurchaseTimeText"), ToText(kDays) + " DAYS OF");
}

}  // namespace
}  // namespace Slots
