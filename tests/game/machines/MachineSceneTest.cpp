/*
 * Runs whole machines against the local backend and compares the reels with the decided result and
 * the wallet with the backend's book. Enter takes the place of the lobby and brings a machine up
 * step by step, after which Machine gives access to it. One group of tests repeats the same checks
 * for each playable machine. The others disturb a single machine with pauses, auto-spin, hasty
 * presses, refused or late answers and leaving.
 */
#include "engine/object/Log.h"
#include "engine/ui/Canvas.h"
#include "game/backend/events/GSMachineUtils.h"
#include "game/core/content/BundleManager.h"
#include "game/lobby/MathModels.h"
#include "game/machine_view/GameViewBonuses.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/reels/IReelManager.h"
#include "game/reels/RandomStackedSymbolReelBufferGenerator.h"
#include "game/slot/SlotGame.h"
#include "game/slot/SlotGameConfig.h"
#include "game/slot/SlotGod.h"
#include "game/spin_service/model/SymbolReplacements.h"
#include "game/spin_service/model/Wins.h"
#include "game/state/GameState.h"
#include "game/state/machines/MachineProfile.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "tests/support/GameTest.h"

namespace Slots {
namespace {

using namespace Engine::Driver;

// Plays the shipped machines, with their view and the local backend.
class MachineSceneTest : public GameTest {
protected:
    MachineSceneTest() { StartAgainWithOpen("PearlDivers"); }

    // The steps depend on each other: the profile names the bundles, the scene needs the bundles
    // and math models, and the machine exists only once its scene has started.
    void Enter(const std::string& name) {
        WaitForScene("Lobby HUD");
        WaitUntilIdle();
        GameState& state = TheGameState();
        state.SwitchTheme(name);
        GSMachineUtils::GetMachineProfile(name, [&](auto profile) { state.CurrentMachineProfile = profile; });
        WaitUntil([&] { return state.CurrentMachineProfile != nullptr; }, "the machine's profile");
        state.ReloadAllMachineStates();
        auto bundles = state.CurrentMachineProfile->assetBundles;
        // This is a copy of the profile's list, so the two extra bundles are not added to the
        // profile itself.
        bundles.insert(bundles.end(), {"audio-machine", name + "-scene"});
        BundleManager::Instance()->LoadTheseSpecificBundles(bundles);
        float progress = 0;
        WaitUntil([&] { return BundleManager::Instance()->AreBundlesLoadedRightNow(bundles, progress); },
                  "the machine's bundles");
        // Only a successful answer is counted. If either request fails, the sum stays below 2 and
        // the wait reports it.
        int answers = 0;
        LoadMathModels(state.CurrentMachineProfile->MathModels, [&](bool come) { answers += come; });
        GSMachineUtils::EnterMachine(name, [&](bool entered) { answers += entered; });
        WaitUntil([&] { return answers == 2; }, "the machine's math models");
        Engine::TheScenes().Load(name);
        WaitForScene(name);
        // HasInitialized is asked first, so Instance is not used before there is one.
        WaitUntil([] { return SlotGod::HasInitialized() && SlotGod::Instance()->CurrentSlotGame(); },
                  "a machine");
    }
    static SlotGame& Machine() { return *SlotGod::Instance()->CurrentSlotGame(); }
};

class EachMachineTest : public MachineSceneTest, public testing::WithParamInterface<std::string> {
protected:
    // Restarts the game a second time, after the base class has opened only PearlDivers.
    EachMachineTest() { StartAgainWithAllMachinesOpen(); }
};
INSTANTIATE_TEST_SUITE_P(Machines, EachMachineTest, testing::ValuesIn(PlayableMachines()),
                         [](const auto& info) { return info.param; });

// True if the reels already stop with the replaced symbols. On other machines, a feature replaces them
// afterwards.
bool DoReelsLandReplaced() {
    const SlotGame& machine = *SlotGod::Instance()->CurrentSlotGame();
    return dynamic_cast<RandomStackedSymbolReelBufferGenerator*>(
        machine.ReelManager()->GetReel(0)->BufferGenerator().get());
}

// Compares the reels with the result of the backend, and the wallet with the account.
TEST_P(EachMachineTest, ShowsAndPaysWhatTheBackendHasDecided) {
    Enter(GetParam());
    // Stores the distance between wallet and book instead of demanding that they are equal, so a
    // difference that existed earlier is not blamed on each later spin.
    std::int64_t before = TheGameState().w->GetCoins() - Backend().CoinsInBook();
    // Shared with the handlers, which may still be called when this function has already returned.
    const auto landed = std::make_shared<ReelWindow>();  // saved before a feature changes the reels
    // Overwritten at each stop, so the last reel leaves the complete window. Stops outside a
    // normal spin are ignored, because a feature may move the reels again.
    Machine().ReelManager()->ReelStopped.Add(&Machine(), [landed](IReel*) {
        if (Machine().IsSpinning()) *landed = Machine().ReelManager()->GetVisibleReelWindow();
    });
    // Falling reels only report when all of them have landed.
    if (Machine().Config()->CascadingReelWindowConfig())
        Machine().ReelManager()->ReelsStopped.Add(&Machine().Host().AddChild("Watcher"),
                                                  [landed](const ReelWindow& window) {
                                                      if (Machine().IsSpinning()) *landed = window;
                                                  });
    for (int spin = 0; spin < 40; ++spin) {
        SCOPED_TRACE(spin);
        WaitUntilIdle();
        Press("SpinButton");
        WaitUntil([] { return !Machine().IsSpinning(); }, "the reels to stop");
        const auto& result = *Machine().CurrentSpinResult();
        ReelWindow decided;
        for (const auto& reel : *result.ReelWindow)
            for (auto& symbols = decided.emplace_back(); const auto& symbol : reel)
                symbols.push_back(*symbol);
        // Puts the replacements over the decided window, with the row given as text. An entry of
        // "2" with WILD, for example, sets row 2 of that reel to WILD. Reels without an entry keep
        // their symbols.
        if (result.ReelWindowReplacementResults && DoReelsLandReplaced())
            for (std::size_t reel = 0; reel < decided.size(); ++reel)
                if (const auto& rows = result.ReelWindowReplacementResults->at(0)->Replacements->at(reel))
                    for (const auto& [row, symbol] : *rows) decided[reel].at(std::stoul(row)) = *symbol;
        EXPECT_EQ(*landed, decided);

        WaitUntilIdle();
        const std::int64_t after = TheGameState().w->GetCoins() - Backend().CoinsInBook();
        const bool playsBonuses = !Machine().Config()->BonusConfigs().empty();
        // A machine without bonus configurations does not play the free spins in its result, so
        // the distance may change in that spin. The new distance is then the basis for the next
        // one.
        if (playsBonuses || !result.FreeSpinBonusResult) EXPECT_EQ(after, before);
        before = after;
    }
}

// If a feature used the canvas of the dialogs instead, its objects would cover them, and stay after the
// player has left.
TEST_P(EachMachineTest, HasAGameCanvasThatLeavesWithIt) {
    Enter(GetParam());
    // The reference does not keep the canvas alive. It turns false once the canvas is destroyed,
    // which is what the last check relies on.
    const Engine::Ref<Engine::Canvas> canvas = Machine().GameCanvas();
    ASSERT_TRUE(canvas);
    GameViewUIController::Instance()->LeaveView(true);
    WaitForScene("Lobby HUD");
    EXPECT_FALSE(canvas);
}

// Features, dialogs and the view can pause the machine in any state.
TEST_F(MachineSceneTest, HoldingTheMachineChangesNothingThatIsPaid) {
    Enter("HarbourLights");
    for (const char* outcome : {"Loss", "Win", "BigWin", "FreeSpinsWithWin", "Win", "Retrigger", "Loss"}) {
        SCOPED_TRACE(outcome);
        Do(std::string("outcome ") + outcome);
        Press("SpinButton");
        // Of each three frames two pass paused and one runs: the pause begins before frame 0 and
        // ends after frame 1. Over 600 frames that leaves 200 running ones, with pauses falling
        // into many different states.
        for (int frame = 0; frame < 600; ++frame) {
            if (frame % 3 == 0) Machine().Pause();
            Frames(1);
            if (frame % 3 == 1) Machine().Resume();
        }
        Machine().Resume();
        WaitUntilIdle();
        EXPECT_EQ(TheGameState().w->GetCoins(), Backend().CoinsInBook());
    }
}

// The next spin must wait until the last one has been shown completely.
TEST_F(MachineSceneTest, AutoSpinTakesItsTimeForWinsBonusesAndNewLevels) {
    Enter("HarbourLights");
    auto& view = *GameViewUIController::Instance();
    int spins = 0;
    // Checks at the very moment a spin begins, when no dialog may be open and no bonus may be
    // running.
    Machine().StateAssigned.Add(&Machine(), [&](SlotGame::SlotStates state) {
        if (state != SlotGame::SlotStates::Spinning) return;
        ++spins;
        EXPECT_FALSE(OverlayManager::Instance()->ShowingOverlay() || view.Bonuses()->CurrentlyInBonus());
    });
    while (spins < 40) {
        view.SetAutoSpin(true);
        view.StartSpin();
        // Also ends when a dialog opens, as auto-spin waits behind it. The loop then clears it
        // with WaitUntilIdle and starts auto-spin anew until forty spins are reached.
        WaitUntil([&] { return spins >= 40 || OverlayManager::Instance()->ShowingOverlay(); }, "forty spins",
                  300);
        view.SetAutoSpin(false);
        WaitUntilIdle();
        EXPECT_EQ(TheGameState().w->GetCoins(), Backend().CoinsInBook());
    }
}

// This player presses whenever possible, stops the reels, and skips the display of wins.
TEST_F(MachineSceneTest, AnImpatientPlayerLosesNothing) {
    Enter("HarbourLights");
    const int before = TheGameState().SessionNormalSpinNumber;
    int spins = 0;
    // Counts real spins and not taps, because many taps only stop the reels or skip a display.
    Machine().StateAssigned.Add(
        &Machine(), [&](SlotGame::SlotStates state) { spins += state == SlotGame::SlotStates::Spinning; });
    while (spins < 60) {
        // A dialog would cover the button, so it is dealt with before the next tap.
        if (OverlayManager::Instance()->ShowingOverlay()) WaitUntilIdle();
        Tap(WaitForObject("SpinButton"));
        Frames(9);
    }
    WaitUntilIdle();
    Engine::Driver::Seconds(3);
    EXPECT_EQ(TheGameState().w->GetCoins(), Backend().CoinsInBook());
    // A spin that is stopped or skipped must still be counted exactly once.
    EXPECT_EQ(TheGameState().SessionNormalSpinNumber - before, spins)
        << "each spin is told to the statistics once";
}

TEST_F(MachineSceneTest, RefusedSpinLeadsBackToAnAccountThatIsRight) {
    Enter("HarbourLights");
    WaitUntilIdle();
    Backend().SetFault("GetSpin", {Services::Fault::kRefuse});
    Press("SpinButton");
    // The prompt and the stopped reels are awaited separately, as a refused spin must end both
    // ways before the player confirms and returns to the lobby.
    WaitUntil([] { return OverlayManager::Instance()->ShowingOverlay(); }, "a prompt");
    WaitUntil([] { return !Machine().ReelManager()->Spinning(); }, "the reels to stand");
    Press("OkayButton");
    WaitForScene("Lobby HUD");
    WaitUntilIdle();
    EXPECT_EQ(TheGameState().w->GetCoins(), Backend().CoinsInBook());
}

TEST_F(MachineSceneTest, LeavingWithASpinOnItsWayBreaksNothing) {
    Enter("HarbourLights");
    // The answer is delayed by 3 and the test later waits 5 seconds, so it arrives when the
    // machine has already gone.
    Backend().SetFault("GetSpin", {Services::Fault::kLate, 3});
    Press("SpinButton");
    Engine::LoggedProblems().clear();
    GameViewUIController::Instance()->LeaveView(true);
    WaitForScene("Lobby HUD");
    Engine::Driver::Seconds(5);
    EXPECT_TRUE(SlotGod::IsNull());
    // Other messages are allowed here, and only those that begin with "error" count as a failure.
    for (const std::string& problem : Engine::LoggedProblems())
        EXPECT_FALSE(problem.starts_with("error")) << problem;
    // Enters another machine to show that the late answer has left nothing behind that disturbs
    // the next spin or the wallet.
    Enter("PearlDivers");
    Press("SpinButton");
    WaitUntilIdle();
    EXPECT_EQ(TheGameState().w->GetCoins(), Backend().CoinsInBook());
}

}  // namespace
}  // namespace Slots
