/*
 * Tests the jackpot panel of GoldenGalleon through its buttons and then the counter's value type
 * alone. The machine tests press, let a few frames pass, and read the bet, the lit jackpot and the
 * counter texts. Counters carry over from spin to spin within a test, so the expected amounts
 * depend on the order of the spins.
 */
#include "engine/render/Camera.h"
#include "game/core/text/Format.h"
#include "game/wins/jackpots/ProgressiveJackpotController.h"
#include "tests/game/machines/BonusMachineTest.h"

namespace Slots {
namespace {

using namespace Engine::Driver;

class JackpotsTest : public BonusMachineTest {
protected:
    JackpotsTest() : BonusMachineTest("GoldenGalleon") { Seconds(8); }  // the vault's notice has gone
    static ProgressiveJackpotController& Panel() { return *GameViewUIController::Instance()->JackpotPanel(); }
};

TEST_F(JackpotsTest, ThePanelSteersTheBetAndFollowsIt) {
    struct Step {
        const char* button;
        std::uint64_t bet;
        int highestLit;
        const char* toast;
    };
    // The order is part of the test, for a button's effect depends on the bet before it.
    // MinorButton gives 300 when coming from a lower bet but 500 when the bet is 300 already.
    for (const Step step : {Step{"MinorButton", 300, 2, "You now qualify for Minor jackpots!"},
                            {"MinorButton", 500, 2, "Raise your bet to increase your payout!"},
                            {"MinorButton", 300, 2, nullptr},
                            {"BetDown", 200, -1, "Bet more to qualify for jackpots."},
                            {"GrandButton", 3000, 0, "You now qualify for Grand jackpots!"},
                            {"BetDown", 2000, 1, "You now qualify for Major jackpots!"},
                            {"BetUp", 3000, 0, nullptr},
                            {"BetUp", 5000, 0, nullptr}}) {
        SCOPED_TRACE(step.bet);
        Press(step.button);
        Frames(2);
        EXPECT_EQ(Machine().CurrentBetAmount(), step.bet);
        EXPECT_EQ(Panel().CurrentJackpotIndex(), step.highestLit);
        if (step.toast) EXPECT_EQ(TextOf("JackpotText"), step.toast);
    }
    // The Grand starts at 500 * 5,000 = 2,500,000. The tolerance of 2,000 leaves room for what the
    // counter has gained while the steps ran.
    EXPECT_NEAR(double(Panel().ProgressiveStates()[0].ComputeProgressiveValue()), 500 * 5000, 2000);
}

TEST_F(JackpotsTest, CountersGrowWithSpinsAndPayWhatTheyShow) {
    Press("MajorButton");
    Spin("Loss");
    TapAtOnce("GrandButton");
    WaitUntilIdle();
    EXPECT_EQ(Machine().CurrentBetAmount(), 1000u) << "no bet changes during a spin";
    Press("BetUp");
    Frames(2);
    EXPECT_EQ(TextOf("MajorButton/Counter"), "400,005") << "a new bet takes nothing back";

    Spin("Major");
    Press("SpinHelmButton");
    WaitForObject("JackpotChest");
    // The chest must show the counter including the winning spin's own share: 400,005 from before
    // plus 10.
    EXPECT_EQ(TextOf("JackpotChest/ValueText"), "400,015");
    PressTwice("JackpotChest/CloseButton");
    // The win is collected in a second step after the chest, and only then can the machine come to
    // rest.
    PressTwice("CollectButton");
    WaitUntilIdle();
    EXPECT_EQ(TextOf("MajorButton/Counter"), "400,000");
    EXPECT_EQ(TextOf("MinorButton/Counter"), "100,015");
}

TEST_F(JackpotsTest, IsPaidAlsoIfTheBackendDoesNotRefreshIt) {
    for (const std::string fault : {"refuse", "broken", "silent"}) {
        const auto before = TheGameState().w->GetCoins();
        Do("service GetGlobalMachineStates " + fault);
        Spin("Minor");
        WaitUntilIdle();
        // Checked after each fault separately, so one payment that fails cannot be hidden by the
        // others.
        EXPECT_GE(TheGameState().w->GetCoins(), before + 99'900) << fault;
    }
    Engine::LoggedProblems().clear();
}

TEST_F(JackpotsTest, TheMachineMakesRoomForTheCountersWhileTheyAreSeen) {
    const Engine::Camera& camera = *Engine::Camera::Main();
    const auto height = [&] { return camera.WorldToScreen({}).y; };
    const float sunk = height();
    Press("ShowJackpotButton");
    Seconds(1);
    const float home = height();
    EXPECT_GT(sunk, home);
    Press("ShowJackpotButton");
    Spin("BetPrize");
    WaitForObject("SpinHelmButton");
    // Compared exactly, so the camera must have finished its movement by the time the wheel can be
    // spun.
    EXPECT_EQ(height(), home);
    WaitUntilIdle();
    Seconds(1);
    EXPECT_EQ(height(), sunk);
}

// The amounts lie above 4,294,967,295, the largest unsigned 32-bit number. Directly after the call
// no time has passed, so the computed value is still the old one, while currentCoins already holds
// the target.
TEST(SlotsProgressiveState, CountsBeyond32Bits) {
    SlotsProgressiveState value;
    value.currentCoins = 5'000'000'000;
    value.AnimateToValue(5'000'000'030, 0.5f);
    EXPECT_EQ(value.ComputeProgressiveValue(), 5'000'000'000);
    EXPECT_EQ(value.currentCoins, 5'000'000'030);
}

}  // namespace
}  // namespace Slots
