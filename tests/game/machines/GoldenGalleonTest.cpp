/*
 * Plays the GoldenGalleon machine through its buttons and compares what the player sees with the
 * spin result, the wallet and the counters. Spin orders a named outcome, the test then reads scene
 * objects, and WaitUntilIdle lets the round end before the next step. The first tests follow the
 * prize wheel and its free spins, one checks the picture shown while the machine loads, and the
 * last ones cover the jackpot panel. Rounds within a test share one machine, so a bet or counter
 * left by one round is the starting point of the next.
 */
#include <gmock/gmock.h>

#include "engine/input/Pointers.h"
#include "engine/render/Camera.h"
#include "game/audio/AudioManager.h"
#include "game/bonuses/wheels/WheelSpinBonusWheelOverlay.h"
#include "game/features/large_symbols/LargeSymbolSubstitutionBufferGenerator.h"
#include "game/lobby/preview/PreviewWindowController.h"
#include "game/machine_view/GameViewJackpots.h"
#include "game/spin_service/model/FreeSpins.h"
#include "game/spin_service/model/Multipliers.h"
#include "game/wins/jackpots/ProgressiveJackpotController.h"
#include "game/wins/paytable/BasePaytablePage.h"
#include "tests/game/machines/SettledMachineTest.h"

namespace Slots {
namespace {

using namespace Engine::Driver;

class HelmTest : public SettledMachineTest {
protected:
    HelmTest() : SettledMachineTest("GoldenGalleon") {}
};

// Runs four outcomes on both faces of the wheel and checks that the wedge at the top holds the
// prize named in the spin result. The button pressed first sets the bet, and the bet decides which
// face is shown.
TEST_F(HelmTest, StopsOnThePrizeThatIsPaidAndIsGildedForHigherBets) {
    using enum WheelSpinBonusPrizeMinorMajor::PrizeType;
    // Translates the multiplier in a result into the wedge's enumerator. Both tables are read with
    // at(), so a multiplier or spin count without a wedge ends the test with an exception instead
    // of passing unnoticed.
    const std::map<int, WheelSpinBonusPrizeMinorMajor::PrizeType> bets = {
        {5, Bet_5x}, {20, Bet_20x}, {50, Bet_50x}, {100, Bet_100x}};
    const std::map<int, WheelSpinBonusPrizeMinorMajor::PrizeType> spins = {
        {8, Spins8}, {10, Spins10}, {12, Spins12}, {15, Spins15}, {25, Spins25}, {100, Spin100}};
    for (const std::string face : {"Helm", "GildedHelm"}) {
        Press(face == "Helm" ? "MinorButton" : "MajorButton");
        for (const std::string outcome : {"BetPrize", "Grand", "FreeSpins", "BetPrizeWithWin"}) {
            SCOPED_TRACE(face + " " + outcome);
            Spin(outcome);
            const auto& result = Result();
            // The order matters: a jackpot is looked for first and stands as NONE on the wheel,
            // then a multiplied bet, and whatever remains must be free spins. The last branch
            // dereferences its result unchecked, so an outcome used here has to bring one of the
            // three.
            const auto paid = result.JackpotResult ? NONE
                              : result.MultipliedBetResult
                                  ? bets.at(*result.MultipliedBetResult->Multiplier)
                                  : spins.at(*result.FreeSpinBonusResult->SpinsAwarded);
            Press("SpinHelmButton");
            const auto& helm = WaitForObject("BonusWheel");
            const auto& wheel = *helm.FindBelow("Wheel");
            // The wheel is read only after it has closed, when its turn is final. The references
            // taken above stay in use, so the overlay may be deactivated at its end but not
            // destroyed.
            WaitUntil([&] { return !helm.IsActive(); }, "the wheel's end");
            EXPECT_EQ(wheel.FindBelow("Helm")->IsActive(), face == "Helm");
            // The twelve wedges are 30 degrees apart and the wheel turns in the negative
            // direction. A turn of -750 gives 750 / 30 = 25, and 25 % 12 = 1, so the second wedge
            // is on top. The turn must not be positive, since a negative count cast to size_t
            // would pick a wrong wedge.
            auto* const wedge =
                wheel.FindBelow(face)->GetAllInChildren<WheelSpinBonusPrizeMinorMajor>(true).at(
                    std::size_t(std::lround(-wheel.place.turn / 30)) % 12);
            EXPECT_EQ(wedge->prizeType, paid);
            // The wedge must stand upright, not just be the nearest one. With the wheel at -750
            // and the wedge at 30 the sum is -720, whose remainder by 360 is 0. The remainder lies
            // between -180 and 180, so a sum of 359.95 also counts as nearly upright.
            EXPECT_NEAR(std::remainder(wheel.place.turn + wedge->Host().place.turn, 360.f), 0, 0.1);
            WaitUntilIdle();
        }
    }
}

// Goes from a bet too low for a jackpot to one that qualifies and back again, so the wheel has to
// change its wedges in both directions.
TEST_F(HelmTest, PromisesAJackpotOnlyForABetThatCanWinOne) {
    for (const bool canWin : {false, true, false}) {
        Spin("BetPrize");
        const auto wedges = WaitForObject("BonusWheel").GetAllInChildren<WheelSpinBonusPrizeMinorMajor>();
        EXPECT_EQ(wedges.size(), 12u);
        // NONE marks the jackpot wedge. The bool on the other side counts as 0 or 1, so exactly
        // one such wedge is expected when the bet qualifies and none otherwise.
        EXPECT_EQ(std::ranges::count(wedges, WheelSpinBonusPrizeMinorMajor::PrizeType::NONE,
                                     &WheelSpinBonusPrizeMinorMajor::prizeType),
                  canWin);
        WaitUntilIdle();
        // Sets the bet for the next round: MinorButton raises it to one that can win, and BetDown
        // takes it below that limit again.
        Press(canWin ? "BetDown" : "MinorButton");
    }
}

// Plays the free spins three times: plainly, with an impatient player, and with a retrigger. Each
// time the middle reels must stop on whole large symbols, and the normal window must come back
// afterwards.
TEST_F(HelmTest, FreeSpinsLandOnWholeLargeSymbolsAndLeaveTheReelsAsTheyWere) {
    for (int time = 0; time < 3; ++time) {
        Spin(time == 2 ? "Retrigger" : "MegaSymbolWin");
        Press("SpinHelmButton");
        // Taken before the free spins start, because they put other symbols on the same reels.
        const ReelWindow before = Machine().ReelManager()->GetVisibleReelWindow();
        const auto view = GameViewUIController::Instance();
        WaitUntil([&] { return view->BonusSpins()->FreeSpinBonus() != nullptr; }, "the free spins");

        int spins = 0;
        // The subscription is tied to this object. The lambda refers to the local counter of this
        // round, so the object is destroyed below before that counter goes out of scope.
        auto& watcher = Machine().Host().AddChild("Watcher");
        view->BonusSpins()->FreeSpinBonus()->OnStateAssigned.Add(&watcher, [&](FreeSpinStates state) {
            if (state != FreeSpinStates::SpinningFinished) return;
            const IReel& reel = *Machine().ReelManager()->GetReel(2);
            // The cast is unchecked and relies on reel 2 using this generator during the free
            // spins. Its map leads from each hidden small symbol to the large one drawn over it.
            const auto covers = static_cast<LargeSymbolSubstitutionBufferGenerator&>(*reel.BufferGenerator())
                                    .HiddenSymbolsToLargeSymbols();
            const auto shown = reel.VisibleSymbols();
            // If the top and bottom rows share one large symbol, it was not cut off at the edge of
            // the window. A failed assertion leaves only this lambda, before the counter goes up,
            // so the number of spins checked later is then wrong too.
            ASSERT_TRUE(covers.contains(shown[0]) && covers.contains(shown[2])) << "in spin " << spins;
            EXPECT_EQ(covers.at(shown[0]), covers.at(shown[2]));
            EXPECT_EQ(covers.at(shown[0])->ReelStripName(), shown[0]->ReelStripName() + "_Large");
            ++spins;
        });
        // The second time, the player skips what can be skipped.
        if (time == 1) Press("FreeSpinsBegin/CloseButton");
        while (time == 1 && spins < 7) Frames(9), TapAtOnce("SpinButton");
        WaitUntilIdle();
        Engine::TheWorld().DestroyNow(watcher);

        // The retrigger adds five spins to the usual eight, 8 + 5 = 13. Skipping in the second
        // round must not lose a spin, so it also expects 8.
        EXPECT_EQ(spins, time == 2 ? 13 : 8);
        EXPECT_EQ(Machine().ReelManager()->GetVisibleReelWindow(), before);
        // A symbol wider than one reel would be a large one left behind by the free spins.
        for (const Symbol* symbol : Machine().Host().GetAllInChildren<Symbol>())
            EXPECT_EQ(symbol->RepresentedSymbolsWide(), 1) << symbol->ReelStripName();
    }
}

// Removes the payout from a result that has already arrived. The machine must still come to rest
// and report exactly one problem.
TEST_F(HelmTest, EndsAlsoIfItsResultIsNotWhole) {
    Spin("BetPrize");
    // The exchange empties the field in the machine's own result and hands back the old amount,
    // which is needed at the end to put the wallet right.
    const std::int64_t payout = *std::exchange(Result().MultipliedBetResult->TotalPayout, std::nullopt);
    WaitUntilIdle();
    EXPECT_EQ(std::exchange(Engine::LoggedProblems(), {}).size(), 1u);
    TheGameState().w->AddCoins(payout);  // the reply did not contain this win
}

// ---- The way in ----

class LoadingPictureTest : public MachineGameTest {};

TEST_F(LoadingPictureTest, CoversTheMachineUntilItIsGone) {
    WaitForScene("Lobby HUD");
    WaitUntilIdle();
    Press("GoldenGalleon");
    WaitForScene("GoldenGalleon");
    // Asks which object a touch in the middle of the spin button would reach, so a picture that is
    // visible but lets touches through would fail the test.
    const auto touched = [] { return Engine::TouchedAt(MiddleOf(WaitForObject("SpinButton"))); };
    const auto welcomes = [] {
        return AudioManager::Instance()->IsMusicPlaying("intro_GoldenGalleon_event");
    };
    EXPECT_TRUE(touched()->GetInParents<PreviewWindowController>());
    // Checks frame by frame, since the welcome music must not start even briefly while the picture
    // is still there.
    while (Engine::TheWorld().FindComponent<PreviewWindowController>()) {
        EXPECT_FALSE(welcomes());
        Frames(1);
    }
    Frames(2);
    EXPECT_TRUE(welcomes());
    WaitUntilIdle();
    Seconds(1);
    EXPECT_FALSE(touched()->GetInParents<PreviewWindowController>());
}

// ---- Jackpots ----

class JackpotsTest : public SettledMachineTest {
protected:
    // By then the vault's notice has disappeared.
    JackpotsTest() : SettledMachineTest("GoldenGalleon") { Seconds(8); }
    // Dereferences without a check, so it may only be called while jackpots are enabled. With them
    // switched off the view returns no panel.
    static ProgressiveJackpotController& Panel() {
        return *GameViewUIController::Instance()->Jackpots()->JackpotPanel();
    }
};

// The steps form one sequence, each starting from the bet that the step before has left.
TEST_F(JackpotsTest, ThePanelSteersTheBetAndFollowsIt) {
    struct Step {
        const char* button;
        std::uint64_t bet;
        // Index 0 is the Grand, 1 the Major and 2 the Minor, so a smaller number is a higher
        // jackpot. With -1 the bet qualifies for none.
        int highestLit;
        const char* toast;
    };
    // A jackpot button first jumps to the lowest bet that qualifies, 300 for the Minor. Pressed
    // again it moves on to 500, and a third press returns to 300. A null toast means that the text
    // is not checked in that step.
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
}

TEST_F(JackpotsTest, CountersGrowWithSpinsAndPayWhatTheyShow) {
    Press("MajorButton");
    Spin("Loss");
    // Tapped while the reels still turn, so the tap must have no effect on the bet.
    TapAtOnce("GrandButton");
    WaitUntilIdle();
    EXPECT_EQ(Machine().CurrentBetAmount(), 1000u) << "no bet changes during a spin";
    Press("BetUp");
    Frames(2);
    EXPECT_EQ(TextOf("MajorButton/Counter"), "400,005") << "a new bet takes nothing back";

    Spin("Major");
    Press("SpinHelmButton");
    WaitForObject("JackpotChest");
    // The spin at 1,000 added 5 and the one after BetUp adds 10 before the prize is paid: 400,000
    // + 5 + 10 = 400,015.
    EXPECT_EQ(TextOf("JackpotChest/ValueText"), "400,015");
    const auto before = TheGameState().w->GetCoins();
    PressTwice("JackpotChest/CloseButton");
    Seconds(1);
    EXPECT_EQ(TheGameState().w->GetCoins(), before + 400'015) << "the chest is its only celebration";
    WaitUntilIdle();
    // The jackpot that was won starts again at 400,000, while the Minor keeps the 15 that the same
    // two spins added to it.
    EXPECT_EQ(TextOf("MajorButton/Counter"), "400,000");
    EXPECT_EQ(TextOf("MinorButton/Counter"), "100,015");
}

// Lets another player win the Grand while this one does nothing. The counter must drop and a
// notice must appear without a spin on this machine.
TEST_F(JackpotsTest, TheGrandFallsWhileThePlayerLooksOn) {
    const auto grand = [] { return Panel().ProgressiveStates()[0].ComputeProgressiveValue(); };
    Seconds(100);
    const auto before = grand();
    EXPECT_GE(before, 2'501'000);
    Backend().AskAs("wanda", "GetSpin",
                    R"({"MachineName": "GoldenGalleon", "BetIndex": 0, "WinsJackpot": "Grand"})");
    Seconds(6);
    // The margin of 900 makes sure that a real drop is seen and not a small wobble. From
    // 2,501,000, for example, the counter has to come below 2,500,100 even if it has grown again
    // since the win.
    EXPECT_LT(grand(), before - 900);
    WaitForObject("ShowToast");
    EXPECT_THAT(TextOf("ShowToast/DescriptionText"),
                testing::StartsWith("Wanda Tide's crew won the Grand jackpot\non Golden Galleon: 3,8"));
}

// Wins the Minor under three kinds of fault in the service that delivers the machine states. The
// payment must not depend on that answer.
TEST_F(JackpotsTest, IsPaidAlsoIfTheBackendDoesNotRefreshIt) {
    for (const std::string fault : {"refuse", "broken", "silent"}) {
        const auto before = TheGameState().w->GetCoins();
        Do("service GetGlobalMachineStates " + fault);
        Spin("Minor");
        WaitUntilIdle();
        // The limit lies 100 below a Minor of 100,000, and whatever the counter has gained on top
        // also passes.
        EXPECT_GE(TheGameState().w->GetCoins(), before + 99'900) << fault;
    }
    Engine::LoggedProblems().clear();
}

TEST_F(JackpotsTest, TheMachineMakesRoomForTheCountersWhileTheyAreSeen) {
    const Engine::Camera& camera = *Engine::Camera::Main();
    // Follows the world's origin on the screen, which shows how far the camera has shifted the
    // machine.
    const auto height = [&] { return camera.WorldToScreen({}).y; };
    const float sunk = height();
    Press("ShowJackpotButton");
    Seconds(1);
    const float home = height();
    EXPECT_GT(sunk, home);
    Press("ShowJackpotButton");
    // The counters have just been opened again, yet the machine must be back at its usual height
    // while the wheel is up. Once the round is over it has to return to exactly the lowered
    // position.
    Spin("BetPrize");
    WaitForObject("SpinHelmButton");
    EXPECT_EQ(height(), home);
    WaitUntilIdle();
    Seconds(1);
    EXPECT_EQ(height(), sunk);
}

using SwitchedOffTest = MachineGameTest;

TEST_F(SwitchedOffTest, NothingSpeaksOfJackpotsWithoutThem) {
    // The setting has to be changed by a restart before the machine is entered, because the checks
    // below look at the view as it was built on entering.
    StartAgainWith({{"property_sets/MachinesConfig.json",
                     [](auto& config) { config["JackpotConfig"].as_object()["enabled"] = false; }}});
    Enter("GoldenGalleon");
    EXPECT_FALSE(GameViewUIController::Instance()->Jackpots()->JackpotPanel());
    Press("PaytableButton");
    Seconds(1);
    std::set<std::string> titles;
    for (const auto* page : Engine::TheWorld().FindComponents<BasePaytablePage>(true))
        titles.insert(page->Title());
    // Shows that pages were found at all, as the next check would also pass on an empty set.
    EXPECT_TRUE(titles.contains("Bonus Wheel"));
    EXPECT_FALSE(titles.contains("Jackpots"));
    WaitUntilIdle();

    Spin("BetPrize");
    const auto& helm = WaitForObject("BonusWheel");
    int wedges = 0;
    for (const auto* wedge : helm.GetAllInChildren<WheelSpinBonusPrizeMinorMajor>())
        wedges += wedge->prizeType != WheelSpinBonusPrizeMinorMajor::PrizeType::NONE;
    // Without jackpots no wedge may be left as NONE, so all twelve carry a bet or free spins.
    EXPECT_EQ(wedges, 12);
    WaitUntilIdle();
}

}  // namespace
}  // namespace Slots
