#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/scene/World.h"
#include "game/core/text/Format.h"
#include "game/machine_view/BottomBarController.h"
#include "game/machine_view/GameViewBonuses.h"
#include "game/machine_view/GameViewJackpots.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/machine_view/LastWinController.h"
#include "game/reels/IReelManager.h"
#include "game/slot/SlotGame.h"
#include "game/slot/SlotsEngine.h"
#include "game/spin_service/model/Wins.h"
#include "game/state/GameState.h"
#include "game/state/machines/ProgressiveRecords.h"
#include "tests/support/GameTest.h"

// Plays each named outcome of every machine in all the ways in which players play.
namespace Slots {
namespace {

using namespace Engine::Driver;

struct RichPlayer {
    RichPlayer() { LocalServices::FirstCoins = 100'000'000; }
    ~RichPlayer() { LocalServices::FirstCoins.reset(); }
};

// The win panel adds up whatever a spin wins, so its amount never falls.
class PanelWatcher : public Engine::Component {
public:
    void OnFrame() override {
        const std::int64_t shown = BottomBarController::Instance()->LastWinController->ShownWin();
        EXPECT_GE(shown, _most);
        _most = std::max(_most, shown);
    }

private:
    std::int64_t _most = 0;
};
DESCRIBED(PanelWatcher, Engine::Component);

class NamedOutcomesTest : RichPlayer, public GameTest, public testing::WithParamInterface<std::string> {
protected:
    NamedOutcomesTest() : GameTest(kAllMachinesOpen) {}

    static void Enter() {
        WaitForScene("Lobby HUD");
        WaitUntilIdle();
        Press(GetParam());
        WaitForScene(GetParam());
        WaitUntilIdle();
        Machine().StateAssigned.Add(&Machine(), [](SlotGame::SlotStates state) {
            if (state == SlotGame::SlotStates::RewardingPaylines) ExpectWinsOnReels();
        });
    }
    static SlotGame& Machine() { return *SlotsEngineGetCurrentGame(); }
    static GameViewUIController& View() { return *GameViewUIController::Instance(); }

    // ---- Ways to play ----

    static void PlayByHand() {
        Press("SpinButton");
        Seconds(0.5);  // by then the last win has left the panel
        auto& watcher = Machine().Host().AddChild("Panel watcher");
        watcher.Add<PanelWatcher>();
        WaitUntilIdle();
        Engine::TheWorld().DestroyNow(watcher);
    }

    // Keeps pressing the spin button, until it leads no further because the player has to pick something.
    static void PlayInAHurry(double usualSeconds) {
        Press("SpinButton");
        for (const double end = Engine::Time().real + usualSeconds; Engine::Time().real < end; Frames(7)) {
            if (!Machine().IsSpinning() && !View().Bonuses()->HasBonus() &&
                Engine::Time().real > end - usualSeconds / 2)
                break;
            Tap(WaitForObject("SpinButton"));
        }
        WaitUntilIdle();
    }

    static void PlayInAutoSpin() {
        auto& counter = Machine().Host().AddChild("Spin counter");
        Machine().StateAssigned.Add(&counter, [spins = 0](SlotGame::SlotStates state) mutable {
            // A jackpot dialog that is still closing receives the first tap.
            if (state == SlotGame::SlotStates::Spinning && ++spins >= 2) Tap(WaitForObject("SpinButton"));
        });
        Engine::Driver::Hold("SpinButton", 1.5);
        WaitUntilIdle();
        Engine::TheWorld().DestroyNow(counter);
    }

    static void LeaveAfter(double seconds) {
        Press("SpinButton");
        Seconds(seconds);
        View().LeaveView(true);
        Enter();
    }

    // ---- Checks ----

    // Wilds are left out, because they may cover a symbol that keeps its name. The features' own tests check
    // them.
    static void ExpectWinsOnReels() {
        const auto& spin = *Machine().CurrentSpinResult();
        if (!spin.PaylineResults) return;
        const ReelWindow window = Machine().ReelManager()->GetVisibleReelWindow();
        for (const auto& win : *spin.PaylineResults)
            for (int place = 0; place < *win->SymbolCount; ++place) {
                const int reel = win->Direction == "RightToLeft" ? int(window.size()) - 1 - place : place;
                const std::string& paid = *(*win->PaylineSymbols)[place];
                if (!paid.starts_with("WILD")) EXPECT_EQ(window[reel][*(*win->Payline)[reel]], paid);
            }
    }

    // After the last spin, the panel must show everything that it has won, and not only the last part.
    static void ExpectWinOnPanel() {
        const auto& jackpot = View().Jackpots()->ProgressiveJackpot();
        const std::int64_t won =
            *Machine().CurrentSpinResult()->TotalPayout + std::int64_t(jackpot ? jackpot->Reward : 0);
        const auto& panel = *View().BottomBarController()->LastWinController;
        WaitUntil([&] { return !panel.IsCounting(); }, "the win is counted");
        Seconds(0.5);  // the amount must not disappear
        EXPECT_EQ(TextOf("WinPanel/Number"), won > 0 ? ToText(won, "n0") : "");
    }

    static void ExpectAllIsWell(const char* way) {
        EXPECT_EQ(TheGameState().w->GetCoins(), Backend().CoinsInBook()) << way;
        EXPECT_EQ(std::exchange(Engine::LoggedProblems(), {}), std::vector<std::string>()) << way;
    }
};

INSTANTIATE_TEST_SUITE_P(Machines, NamedOutcomesTest, testing::ValuesIn(PlayableMachines()),
                         [](const auto& test) { return test.param; });

// Set OUTCOME=NAME in the environment to play only that outcome.
TEST_P(NamedOutcomesTest, PayWhatTheReelsShowHoweverTheyArePlayed) {
    Engine::LoggedProblems().clear();
    Enter();
    const char* const only = std::getenv("OUTCOME");
    for (const std::string& outcome : NamedOutcomes(GetParam())) {
        if (only && outcome != only) continue;
        SCOPED_TRACE(outcome);
        const double start = Engine::Time().real;
        Backend().SetOutcome(outcome);
        PlayByHand();
        const double seconds = Engine::Time().real - start;
        ExpectWinOnPanel();
        ExpectAllIsWell("by hand");

        Backend().SetOutcome(outcome);
        PlayInAHurry(seconds);
        ExpectAllIsWell("in a hurry");

        Backend().SetOutcome(outcome);
        PlayInAutoSpin();
        ExpectAllIsWell("in auto-spin");

        Backend().SetOutcome(outcome);
        LeaveAfter(seconds / 2);
        ExpectAllIsWell("left in the middle");
    }
}

}  // namespace
}  // namespace Slots
