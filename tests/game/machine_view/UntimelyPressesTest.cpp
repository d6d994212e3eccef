/*
 * Plays the game against the local backend and disturbs it at awkward moments: with taps, the back
 * key, long pauses, scene changes and faulty replies. A test usually goes through Enter, sets an
 * outcome or a fault on the backend, presses something and interrupts it. Most end in
 * ExpectAllIsWell, which compares the wallet with the backend's book and searches the logged
 * problems. Enter clears that log, so only problems from inside the machine count.
 * WrongMachineTest spoils a machine's content as it loads and checks that the rest of the game
 * stays playable.
 */
#include <gmock/gmock.h>

#include "engine/object/Log.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"
#include "engine/storage/Resources.h"
#include "engine/ui/Canvas.h"
#include "game/audio/AudioManager.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/machine_view/CoinsBarController.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/machine_view/GameViewWins.h"
#include "game/reels/IReelManager.h"
#include "game/reels/MathModelExtensions.h"
#include "game/reels/MathModelRepository.h"
#include "game/slot/BonusController.h"
#include "game/slot/BonusFactory.h"
#include "game/slot/SlotGameConfig.h"
#include "game/slot/SlotsEngine.h"
#include "game/slot/SpinController.h"
#include "game/slot/dialogs/BaseDialog.h"
#include "game/spin_service/model/FreeSpins.h"
#include "game/state/GameState.h"
#include "game/ui/deep_links/DeepLinkListener.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "game/ui/dialogs/Overlays.h"
#include "tests/support/GameTest.h"

namespace Slots {
namespace {

using namespace Engine::Driver;
using Services::Fault;

// Presses, pauses and replies that come at the worst moment.
class UntimelyPressesTest : public GameTest {
protected:
    // A second machine is open as well, so a test can go on to it after the first one was left or
    // failed.
    UntimelyPressesTest() { StartAgainWithOpen("PearlDivers"); }

    static void Enter(const std::string& machine = "HarbourLights") {
        WaitForScene("Lobby HUD");
        WaitUntilIdle();
        Press(machine);
        WaitForScene(machine);
        WaitUntilIdle();
        Engine::LoggedProblems().clear();
    }
    static void Spin(const std::string& outcome) {
        Backend().SetOutcome(outcome);
        Press("SpinButton");
    }
    // Waits first, because the wallet may lag behind the book while a win is still being paid. An
    // empty log passes too.
    static void ExpectAllIsWell() {
        WaitUntilIdle();
        EXPECT_EQ(TheGameState().w->GetCoins(), Backend().CoinsInBook());
        EXPECT_THAT(Engine::LoggedProblems(), testing::Each(testing::Not(testing::HasSubstr("a missing"))));
    }
    static void WaitForFreeSpinsDialog() {
        WaitUntil([] { return Engine::TheWorld().FindComponent<BaseDialog>(); }, "a dialog of the machine");
        Seconds(1);
    }
};

TEST_F(UntimelyPressesTest, ASceneThatIsLeavingTakesNone) {
    Enter();
    Seconds(1);  // a key that comes sooner was meant for the lobby
    PressKey("back");
    Do("tap SpinButton");
    WaitForScene("Lobby HUD");
    ExpectAllIsWell();
    // The tap came after the back key, so the backend must not have been asked for a spin.
    EXPECT_EQ(Backend().TimesAsked("GetSpin"), 0);
}

TEST_F(UntimelyPressesTest, ATapAtAnyMomentEndsAutoSpin) {
    Enter();
    for (const char* outcome : {"Loss", "Win"})
        for (int frames = 0; frames < 200; frames += 33) {
            SCOPED_TRACE(outcome + std::to_string(frames));
            Backend().SetOutcome(outcome);
            Engine::Driver::Hold("SpinButton", 1);
            ASSERT_TRUE(TheGameState().IsAutoSpinMode);
            // Only the first spin has the outcome under test; those that auto spin adds afterwards
            // lose.
            Backend().SetOutcome("Loss");
            Frames(frames);
            if (OverlayManager::Instance()->ShowingOverlay())
                Press("CloseButton"), Seconds(1);  // closes the prompt for a new level
            Do("tap SpinButton");
            ASSERT_FALSE(TheGameState().IsAutoSpinMode);
            ExpectAllIsWell();
        }
}

TEST_F(UntimelyPressesTest, AutoSpinEndsWithAReload) {
    Enter();
    Engine::Driver::Hold("SpinButton", 1);
    // After a pause of this length the game begins anew and comes back in the lobby.
    Do("pause 1900");
    WaitForScene("Lobby HUD");
    EXPECT_FALSE(TheGameState().IsAutoSpinMode);
}

TEST_F(UntimelyPressesTest, AReloadMayInterruptAReload) {
    // This test does not go through Enter, so it has to clear the log itself.
    Engine::LoggedProblems().clear();
    for (int frames = 1; frames < 12; ++frames) {
        WaitForScene("Lobby HUD");
        Do("pause 1900");
        // From 1 to 11 frames pass before the second pause, so it meets the first reload at a
        // different point each time.
        Frames(frames);
        Do("pause 1900");
        ExpectAllIsWell();
    }
}

TEST_F(UntimelyPressesTest, StoppingTheReelsNeedsNoCoins) {
    Enter();
    Spin("Loss");
    // The purse is emptied while the reels turn. Another spin could not be paid for and would
    // bring up an overlay, which the last check would see.
    TheGameState().w->SetCoins(0);
    Seconds(0.3);
    GameViewUIController::Instance()->StartSpin();  // as the button does after it has stopped the reels
    Frames(5);
    EXPECT_FALSE(OverlayManager::Instance()->ShowingOverlay());
}

TEST_F(UntimelyPressesTest, CountingFallsSilentWithItsMachine) {
    Enter();
    Spin("Win");
    // Makes sure that a loop is really playing before the machine is left; otherwise the silence
    // at the end would prove nothing.
    WaitUntil([] { return !AudioManager::Instance()->PlayingLoops().empty(); }, "the win is counted");
    PressKey("back");
    WaitForScene("Lobby HUD");
    EXPECT_THAT(AudioManager::Instance()->PlayingLoops(), testing::IsEmpty());
}

// Before a bonus starts, the payout waits for its coins to arrive. The bar also completes their flight when
// its scene is unloaded.
TEST_F(UntimelyPressesTest, APayoutDoesNotGoOnOnceItsMachineHasGone) {
    Enter();
    Spin("Win");
    ExpectAllIsWell();
    const auto view = GameViewUIController::Instance();
    const auto machine = SlotsEngineGetCurrentGame();
    // The coins of the first win must have landed, or the wait for flying coins further down would
    // be met by the old flight.
    WaitUntil([&] { return !view->GetCoinsBarController()->AnimatingCoins(); }, "the coins have landed");
    // With a bonus waiting, the payout has to wait for its coins before it goes on, which is the
    // state to be interrupted.
    machine->BonusController().AddBonus(machine->BonusFactory().GetAvailableBonus<FreeSpinBonus>());
    bool hasGoneOn = false;
    view->Wins()->HandlePayout([&] { hasGoneOn = true; });
    WaitUntil([&] { return view->GetCoinsBarController()->AnimatingCoins(); }, "the coins fly");
    // Unloads the scene in mid-flight. The bar then completes the flight, and the payout must not
    // take that for a reason to continue.
    Engine::TheScenes().Load("LoadingView");
    WaitForScene("Lobby HUD");
    EXPECT_FALSE(hasGoneOn);
}

TEST_F(UntimelyPressesTest, AReloadTakesAMachinesDialogsAlong) {
    Enter();
    Spin("FreeSpins");
    WaitForFreeSpinsDialog();
    Do("pause 1900");
    WaitForScene("Lobby HUD");
    EXPECT_EQ(OverlayManager::Instance()->OverlayCanvas()->Host().Children().size(), 1u)
        << "only the stack's place";
    // The other machine must open and settle as usual, with nothing of the first one in its way.
    Enter("PearlDivers");
    ExpectAllIsWell();
}

TEST_F(UntimelyPressesTest, ClosingOneDialogHidesNoOther) {
    Enter();
    Spin("FreeSpins");
    WaitForFreeSpinsDialog();
    // Takes the whole screen as the bytes of a picture file, so any visible change to the
    // machine's dialog counts.
    const auto picture = [&] {
        SavePicture(settings.data / "screen.bmp");
        return Engine::ReadFile(settings.data / "screen.bmp").value();
    };
    const std::string before = picture();
    Overlays::ShowServerDownPrompt();
    Overlays::RemoveAllOverlays();
    // Destroys the newest view at once, so the second picture does not catch it on its way out.
    Engine::TheWorld().DestroyNow(*OverlayManager::Instance()->Views()->Children().back());
    // Compared inside EXPECT_TRUE, since EXPECT_EQ would print both pictures when they differ.
    EXPECT_TRUE(picture() == before);
}

TEST_F(UntimelyPressesTest, TheRetryPromptGoesWithARefusal) {
    Enter();
    Backend().SetFault("GetSpin", {Fault::kSilent});
    // Faults for the same request queue up: the first attempt gets no answer and the second is
    // refused.
    Backend().SetFault("GetSpin", {Fault::kRefuse});
    Press("SpinButton");
    WaitUntil([] { return Backend().TimesAsked("GetSpin") == 2; }, "the second attempt", 100);
    Seconds(3);
    // The list must hold the error alone, so the prompt that belonged to the silent first attempt
    // has gone.
    EXPECT_EQ(DriverSteps::State().at("dialogs"), boost::json::array({"ErrorPrompt"}));
}

TEST_F(UntimelyPressesTest, ALinkWhoseAnswerIsLostStillReachesTheWallet) {
    Enter();
    const std::int64_t before = Backend().CoinsInBook();
    Press("SettingsButton");
    Seconds(1);
    // Applies to whichever request comes next, which is the one that the login sends.
    Backend().SetFault(Services::LocalBackend::kAnyRequest, {Fault::kLate, 36});
    Press("LoginButton");
    Press("FacebookSheet/AllowButton");
    ExpectAllIsWell();
    // The link itself adds coins to the book. As the wallet has just been found equal to the book,
    // those coins have reached it as well.
    EXPECT_GT(Backend().CoinsInBook(), before);
}

TEST_F(UntimelyPressesTest, AStateThatCannotBeReadAfterALinkIsAskedForAgain) {
    Enter();
    Press("SettingsButton");
    Press("LoginButton");
    Press("FacebookSheet/AllowButton");
    WaitForObject("FacebookSuccessPrompt");
    const int asked = Backend().TimesAsked(".AccountDetailsRequest");
    Backend().SetFault(".AccountDetailsRequest", {Fault::kBroken});
    ExpectAllIsWell();
    // Two more requests: the one whose reply is broken and the one that repeats it.
    EXPECT_EQ(Backend().TimesAsked(".AccountDetailsRequest"), asked + 2);
}

TEST_F(UntimelyPressesTest, TheBackKeyDoesNotGetPastAnotherDevicesLogin) {
    Enter();
    Backend().Push({{"@class", ".SessionTerminatedMessage"}});
    Seconds(1);
    // The game quits during the key press, so the press cannot be completed and throws.
    EXPECT_THROW(PressKey("back"), std::runtime_error) << "the game ends under the finger";
    EXPECT_TRUE(Engine::TheApplication().IsQuitting());
}

TEST_F(UntimelyPressesTest, ALaunchLinkChangesTheSceneThoughTheLobbyOpensTheCurtain) {
    // Has to be set before the restart, which is when the link is taken up. It is static, so the
    // test clears it at the end.
    DeepLinkListener::LaunchedURL = "lqs://navigate/facebookLogin";
    StartAgain();
    WaitForScene("Lobby HUD");
    WaitForScene("LoadingView");
    DeepLinkListener::LaunchedURL.clear();
}

// The game begins anew while the lobby's transition closes, so the login that it leads to is forgotten.
TEST_F(UntimelyPressesTest, AReloadWhileTheCurtainClosesLeavesNoPromptBehindIt) {
    WaitForScene("Lobby HUD");
    WaitUntilIdle();
    Press("GiftsButton");
    Press("LoginPage/LoginButton");
    // Follows the press without any wait, so that the pause falls into the transition.
    Engine::TheApplication().Pause(4000);
    ExpectAllIsWell();
    EXPECT_FALSE(OverlayManager::Instance()->ShowingOverlay());
}

// Also an Engine::Object, so that it can be the owner of the listener it adds to the scenes'
// Loaded event.
class WrongMachineTest : public UntimelyPressesTest, public Engine::Object {
protected:
    // The repository outlives the test, and one test changes a model inside it.
    ~WrongMachineTest() override { MathModelRepository::Reset(); }

    // `spoil` is called when the machine's content has been loaded, but before anything is built from it.
    void ExpectOutOfOrder(const std::function<void()>& spoil, const std::string& fault) {
        WaitForScene("Lobby HUD");
        WaitUntilIdle();
        // Added before the press, so that it is there when the scene arrives. The check of the
        // name leaves PearlDivers unspoiled later on.
        Engine::TheScenes().Loaded.Add(this, [&](const std::string& scene) {
            if (scene == "HarbourLights") spoil();
        });
        Press("HarbourLights");
        EXPECT_EQ(TextOf("ErrorPrompt/TitleText"), "Out of Order");
        EXPECT_THAT(Engine::LoggedProblems(), testing::Contains(testing::HasSubstr(fault)));
        Seconds(1);
        PressKey("back");
        // Enter also clears the log with the expected fault in it, so the final check judges only
        // what happens in the second machine.
        Enter("PearlDivers");
        Spin("Win");
        ExpectAllIsWell();
    }
};

TEST_F(WrongMachineTest, AConfigurationWithoutItsKeys) {
    const auto empty = std::make_shared<SlotGameConfig>();
    // Swaps in a configuration in which nothing has been set.
    ExpectOutOfOrder([&] { Engine::Resources::Find("data", "SlotGameConfig")->asset = empty; },
                     "how its reels");
}

TEST_F(WrongMachineTest, StepsAfterASpinThatCannotBeRead) {
    const auto noSteps = std::make_shared<SlotGameConfig>();
    // A reference to the entry itself, so both changes reach the content: it holds an object of
    // another type while the scene loads, and nothing once the scene has loaded.
    auto& steps = Engine::Resources::Find("data", "AfterSpin")->asset;
    steps = noSteps;
    ExpectOutOfOrder([&] { steps.reset(); }, "postSpinTriggers");
}

TEST_F(WrongMachineTest, FreeSpinsOfAnUnknownModel) {
    ExpectOutOfOrder(
        [] {
            const auto model = MathModelRepository::GetBaseGameMathModel("HarbourLights");
            // Changes the repository's own model in place, so that its free spins ask for a model
            // that does not exist.
            MathModelExtensions::GetEvaluation<SpinModel::FreeSpinsEvaluation>(*model)->MathModelIdToSpin =
                "Nobody";
        },
        "unknown math model");
}

// On this machine, a win starts on the left reel and can go through any row.
TEST_F(UntimelyPressesTest, ReelsWithoutAResultShowNoWin) {
    StartAgainWithAllMachinesOpen();
    Enter("KrakensVault");
    const auto machine = SlotsEngineGetCurrentGame();
    for (int spin = 0; spin < 10; ++spin) {  // the first check is before any spin
        const auto window = machine->ReelManager()->GetVisibleReelWindow();
        // No symbol of the second reel may be WILD or occur on the first reel, so no win can get
        // beyond the left reel. SCATTER is ruled out in the whole window.
        EXPECT_THAT(window[1],
                    testing::Each(testing::Not(testing::AnyOf("WILD", testing::AnyOfArray(window[0])))));
        EXPECT_THAT(window, testing::Each(testing::Each(testing::Ne("SCATTER"))));
        // Turns the reels directly, without asking the backend, and abandons the spin after 30
        // frames. The reels thus have to stop without a result, and the next round checks what
        // they show.
        machine->SpinController().SpinReels();
        Frames(30);
        machine->AbandonSpin();
        WaitUntil([&] { return !machine->IsSpinning(); }, "the reels stand");
    }
}

}  // namespace
}  // namespace Slots
