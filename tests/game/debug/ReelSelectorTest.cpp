/*
 * Chooses reel stops, outcomes, jackpots and a bonus through the debug menu and checks that the
 * next spins show them while the wallet still agrees with the account. The fixture enters a
 * machine on construction; derived fixtures merely pick another machine and level. OpenSelector
 * and TypeStops set up a choice, InSelector reads it as a ReelWindow, and Spin plays it, so that
 * it can be compared with the window the reels then show. The last suite repeats the main steps in
 * each playable machine.
 */
#include "game/machine_view/GameViewBonuses.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/reels/IReelManager.h"
#include "game/reels/symbols/Symbol.h"
#include "game/slot/SlotGame.h"
#include "game/slot/SlotsEngine.h"
#include "tests/game/debug/DevelopmentFixture.h"
#include "tests/support/PlayableMachines.h"

namespace Slots {
namespace {

class ReelSelectorTest : public DevelopmentFixture {
protected:
    explicit ReelSelectorTest(const std::string& machine = "HarbourLights", int level = 9)
        : DevelopmentFixture(level) {
        EnterMachine(machine);
    }

    // A row for the selector has two buttons: the first opens it for the base game, the second for
    // the free spins.
    static void OpenSelector(const std::string& row, bool isOfBaseGame) {
        OpenMenu("Reels");
        Press(row + (isOfBaseGame ? "/Button1Handler" : "/Button2Handler"));
        WaitForDialog("ReelsSelectorDebugView");
    }

    static void TypeStops(const std::vector<int>& stops) {
        // Stops are typed from the first column on: {3, 7} puts 3 into Column0 and 7 into Column1.
        // Reply closes each input window before the next column is pressed.
        for (int reel = 0; const int stop : stops) {
            Press("Column" + std::to_string(reel++) + "/InputButton");
            Reply(std::to_string(stop));
        }
    }

    // Reads one column for each child of the selector's reel parent, as the strip names of its
    // symbols. This is the form that GetVisibleReelWindow() returns, so the two can be compared
    // directly.
    static ReelWindow InSelector() {
        Frames(2);
        ReelWindow window;
        for (const auto& anchor : WaitForObject("DebugReelsParent").Children()) {
            auto& column = window.emplace_back();
            for (const Symbol* symbol : anchor->GetAllInChildren<Symbol>())
                column.push_back(symbol->ReelStripName());
        }
        return window;
    }
    static IReelManager& Reels() { return *SlotsEngineGetCurrentGame()->ReelManager(); }

    // Spins, and returns the change of the account, with which the wallet must agree.
    static std::int64_t Spin(const std::function<void()>& start = [] { Press("SpinButton"); }) {
        // Taken before the spin starts, so stake and win are both in the result: from 1000 to 980
        // coins gives -20. The start can be replaced by a caller whose spin begins in another way
        // or who must see something while it runs.
        const std::int64_t before = Backend().CoinsInBook();
        start();
        Seconds(1);
        WaitUntilIdle();
        ExpectCoins(Backend().CoinsInBook());
        return Backend().CoinsInBook() - before;
    }
};

TEST_F(ReelSelectorTest, ChosenStopsLandOnceAndAreBookedLikeAnySpin) {
    Do("outcome Win");
    const std::int64_t usual = Spin();
    // Takes the stops of the win just played, types the last one lower by one and turns it up
    // again with the button. A last stop of 7 is typed as 6 and ends at 7. The choice therefore
    // equals the earlier win and must pay the same, and both ways of setting a stop are used. A
    // last stop of 0 would not do, because -1 can't be entered.
    std::vector<int> stops;
    for (const auto& stop : SlotsEngineGetCurrentGame()->CurrentSpinResult()->InitialReelStops.value())
        stops.push_back(stop.value());
    ASSERT_GT(stops.back(), 0) << "the last reel is turned up by one";
    --stops.back();

    OpenSelector("Choose the next stops", true);
    TypeStops(stops);
    Press("Column4/UpButton");
    const ReelWindow chosen = InSelector();
    Look("Selector");
    Press("ReelsSelectorDebugView/BackButton");
    EXPECT_EQ(Spin(), usual);
    EXPECT_EQ(Reels().GetVisibleReelWindow(), chosen);
    // A choice holds for a single spin, so this one must land elsewhere.
    Spin();
    EXPECT_NE(Reels().GetVisibleReelWindow(), chosen);

    // The selector opens with the last choice, and shows the name of its reel set.
    OpenSelector("Choose the next stops", true);
    EXPECT_EQ(InSelector(), chosen);
    Press("NextReelsetButton");
    const ReelWindow ofAnotherSet = InSelector();
    Press("ReelsSelectorDebugView/BackButton");
    Spin();
    EXPECT_EQ(Reels().GetVisibleReelWindow(), ofAnotherSet);
    EXPECT_THAT(Engine::LoggedProblems(), testing::IsEmpty());
}

TEST_F(ReelSelectorTest, StopsGoRoundAndWhatIsTypedStaysOnTheStrip) {
    OpenSelector("Look at the strips", true);
    // From stop 0, down goes round to the last stop of the strip. Its number is kept as the upper
    // bound for the typed values below, and up leads back to 0.
    Press("Column0/DownButton");
    const std::string last = TextOf("Column0/StopText");
    Press("Column0/UpButton");
    EXPECT_EQ(TextOf("Column0/StopText"), "0");
    // Too high a number ends on the last stop and a negative one on 0. Spaces around a number are
    // ignored, but a letter after it makes the input count as the last stop, not as 7.
    for (const auto& [typed, stop] :
         {std::pair<std::string, std::string>{"9999", last}, {"7x", last}, {"-3", "0"}, {" 7 ", "7"}}) {
        Press("Column0/InputButton");
        Reply(typed);
        EXPECT_EQ(TextOf("Column0/StopText"), stop) << typed;
    }
    Look("Strips");
    // Leaving after merely looking at the strips must not set stops for the next spin, although
    // several were turned up here.
    PressKey("back");
    WaitForObject("DebugMenuButton");
    EXPECT_FALSE(TheGameState().DebugState.CustomStops);
}

TEST_F(ReelSelectorTest, FreeSpinsLandOnWhatWasChosenOnTheirOwnStrips) {
    OpenSelector("Choose the next stops", false);
    EXPECT_EQ(TextOf("ReelSetName"), "Night");
    const ReelWindow first = InSelector();
    // Going past the last chosen spin adds another. Only the second is changed, so going back must
    // show the first as it was. The text counts spins from 1.
    Press("NextSpinButton");
    Press("Column2/UpButton");
    const ReelWindow second = InSelector();
    Press("PrevSpinButton");
    EXPECT_EQ(InSelector(), first);
    EXPECT_EQ(TextOf("CurrentSpinText"), "Current Spin Index: 1\nNumber of Custom Spins: 2");
    EXPECT_EQ(TextOf("CustomSpinAddedText"), "Spin #2 Added!");
    Look("FreeSpins");
    Press("ReelsSelectorDebugView/BackButton");

    std::vector<ReelWindow> landed;
    // Records the window each time the reels stop. Entry 0 is the spin that sets off the free
    // spins, so the two chosen ones are entries 1 and 2. More than three entries show that the
    // free spins went on after the choices were used up.
    Reels().ReelsStopped.Add(&Reels(),
                             [&](const ReelWindow&) { landed.push_back(Reels().GetVisibleReelWindow()); });
    Spin();
    ASSERT_GT(landed.size(), 3u);
    EXPECT_EQ(landed[1], first);
    EXPECT_EQ(landed[2], second);
}

TEST_F(ReelSelectorTest, ThreePressesPlayANamedOutcome) {
    // The outcome is chosen in the step that starts the spin, so Spin reads the account before it.
    // The debug button has to be hidden once the free spins begin, which can be seen only while
    // they run.
    EXPECT_GT(Spin([] {
                  Press("DebugMenuButton");
                  Press("Outcomes");
                  Look("Outcomes");
                  Press("Retrigger");
                  WaitForObject("FreeSpinsBegin");
                  EXPECT_FALSE(IsShown("DebugMenuButton"));
              }),
              0);
}

class JackpotRowsTest : public ReelSelectorTest {
protected:
    JackpotRowsTest() : ReelSelectorTest("BottlePost", kAllMachinesOpen) {}
};

TEST_F(JackpotRowsTest, LetTheNextSpinWinTheirTier) {
    for (const std::string tier : {"Minor", "Major", "Grand"}) {
        OpenMenu("Reels");
        PressRow("Win the " + tier + " jackpot");
        Seconds(1);
        Look("Reels");
        EXPECT_EQ(TextOf("Status"), "Done.");
        WaitUntilIdle();
        // The overlay is awaited within the start step, because Spin then waits until the game is
        // idle, and by that time it may be gone.
        Spin([] {
            Press("SpinButton");
            WaitForObject("JackpotAnimationOverlay");
        });
    }
}

class MadeUpBonusTest : public ReelSelectorTest {
protected:
    MadeUpBonusTest() : ReelSelectorTest("WinterFleet", kAllMachinesOpen) {}
};

TEST_F(MadeUpBonusTest, PlaysAndLeavesNoCoinInTheWallet) {
    // The bonus is played through Spin to compare the account before and after: a made-up result
    // is not booked, so the change must be 0 and the wallet must agree. The bonus has to be still
    // running after 20 seconds, and an ordinary spin afterwards shows that the game goes on.
    EXPECT_EQ(Spin([] {
                  OpenMenu("Game");
                  Press("Play the bonus with a made-up result");
                  Seconds(20);
                  Look("Made up");
                  EXPECT_TRUE(GameViewUIController::Instance()->Bonuses()->HasBonus());
              }),
              0);
    Spin();
    EXPECT_THAT(Engine::LoggedProblems(), testing::IsEmpty());
}

class ToolsInEachMachineTest : public ReelSelectorTest, public testing::WithParamInterface<std::string> {
protected:
    // GoogleTest sets the parameter before it builds the fixture, so GetParam() can already be
    // used here.
    ToolsInEachMachineTest() : ReelSelectorTest(GetParam(), kAllMachinesOpen) {}
};

TEST_P(ToolsInEachMachineTest, PlayChosenStopsAndTheLastOutcomeOfTheList) {
    OpenSelector("Choose the next stops", false);
    Look(GetParam() + " free");
    // The name of the reel set must occur in quotes in the machine's own model of its free spins.
    // A machine without such a file skips this check.
    if (const auto model = Engine::ReadFile("content/machines/" + GetParam() + "/models/free_spins.json"))
        EXPECT_THAT(*model, HasSubstr('"' + TextOf("ReelSetName") + '"'));
    Press("ReelsSelectorDebugView/BackButton");
    Spin();
    EXPECT_THAT(Engine::LoggedProblems(), testing::IsEmpty());

    OpenSelector("Choose the next stops", true);
    Press("Column0/UpButton");
    EXPECT_EQ(InSelector().size(), Reels().Children().size());
    Look(GetParam() + " base");
    Press("ReelsSelectorDebugView/BackButton");
    // Copied before the spin, since a choice lasts for one spin only. value() throws if leaving
    // the selector stored nothing.
    const auto chosen = TheGameState().DebugState.CustomStops.value();
    std::vector<int> answered;
    Reels().ReelsAllowedToStop.Add(SlotsEngineGetCurrentGame().Get(), [&] {
        // The chosen stops may lead to free spins with results of their own, so only the first
        // signal is recorded.
        if (!answered.empty()) return;
        for (const auto& stop : *SlotsEngineGetCurrentGame()->CurrentSpinResult()->InitialReelStops)
            answered.push_back(*stop);
    });
    Spin();
    EXPECT_EQ(answered, chosen);

    const auto before = SlotsEngineGetCurrentGame()->CurrentSpinResult();
    Spin([] {
        Press("DebugMenuButton");
        Press("Outcomes");
        Look(GetParam() + " outcomes");
        // The path names the list as well, so that a button of the same label elsewhere isn't
        // pressed.
        Press("Outcomes/" + NamedOutcomes(GetParam()).back());
    });
    EXPECT_NE(SlotsEngineGetCurrentGame()->CurrentSpinResult(), before);
    EXPECT_THAT(Engine::LoggedProblems(), testing::IsEmpty());
}
// Names each test after its machine. GoogleTest wants such names to be unique and made of letters,
// digits and underscores.
INSTANTIATE_TEST_SUITE_P(Machines, ToolsInEachMachineTest, testing::ValuesIn(PlayableMachines()),
                         [](const auto& machine) { return machine.param; });

}  // namespace
}  // namespace Slots
