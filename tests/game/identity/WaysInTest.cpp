/*
 * Plays the ways in which a player enters the game: the tutorial, which ends with the first spin,
 * and the Facebook login with its reward, its merge of two accounts and its refusals. The tests
 * press buttons and then compare the client's coins with the backend's book. The Facebook tests
 * run twice, once from the lobby and once from inside a machine, and simulate another device by
 * deleting the local files while the services keep theirs. The last test presses for a login while
 * a spin is still unanswered.
 */
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/core/text/Format.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/state/BasicGameInfo.h"
#include "game/state/GameState.h"
#include "game/state/SlotsGlobals.h"
#include "game/state/UIAction.h"
#include "game/state/player/FTUEManager.h"
#include "game/state/player/IAccountManager.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/ui/dialogs/Overlays.h"
#include "tests/support/GameTest.h"

// Tests the tutorial and the Facebook login by pressing buttons in the complete game.
namespace Slots {
namespace {

using namespace Engine::Driver;

class NewPlayerTest : public GameTest {
protected:
    // Without a value the game begins in the tutorial, so the test below waits for HarbourLights
    // first and not for the lobby.
    NewPlayerTest() : GameTest(std::nullopt) {}
};

TEST_F(NewPlayerTest, IsLedToTheFirstSpinAndThenLeftInPeace) {
    // No spin is made between the two rounds, so the second restart must lead into the tutorial
    // again.
    for (const char* start : {"the first", "one who has not spun is led there again"}) {
        SCOPED_TRACE(start);
        StartAgain();
        WaitForScene("HarbourLights");
        WaitForObject("FirstSpin");
        Seconds(2);
        // While the tutorial points at the spin, the player can neither change the bet nor leave.
        for (const char* button : {"MaxBet", "BetUp", "SettingsButton", "BackButton"})
            EXPECT_FALSE(CanBePressed(WaitForObject(button))) << button;
    }
    Press("SpinButton");
    WaitUntilIdle();
    EXPECT_FALSE(FTUEManager::Instance().Enabled);
    EXPECT_EQ(TheGameState().w->GetCoins(), Backend().CoinsInBook());
    Press("BackButton");
    WaitForScene("Lobby HUD");
    WaitUntilIdle();
    EXPECT_EQ(DriverSteps::State().at("machines"), boost::json::array{"HarbourLights"});

    // The finished spin outlasts a restart: the game now opens in the lobby.
    StartAgain();
    WaitForScene("Lobby HUD");
}

class FacebookLoginTest : public GameTest, public testing::WithParamInterface<bool> {
protected:
    static bool PlaysAMachine() { return GetParam(); }

    static void Arrive() {
        WaitForScene("Lobby HUD");
        WaitUntilIdle();
        if (!PlaysAMachine()) return;
        Press("HarbourLights");
        WaitForScene("HarbourLights");
        WaitUntilIdle();
    }
    // Returns right after the consent, so that a test can choose what to wait for, or can break
    // off the login at that point.
    static void LogIn() {
        Press("SettingsButton");
        Press("LoginButton");
        Press("FacebookSheet/AllowButton");
    }
    // The services keep their data, but the device is new.
    void MoveToAnotherDevice() {
        // The path is taken before the application closes, and the files go only after that.
        // Within the services' folder the Facebook file is the one thing deleted, so the new
        // device has to ask for consent again.
        const auto device = Engine::Files::Persistent().Path();
        Engine::TheApplication().Close();
        for (const auto& entry : std::filesystem::directory_iterator(device))
            if (entry.path().filename() != "services") std::filesystem::remove_all(entry);
        std::filesystem::remove(device / "services/facebook.json");
        StartAgain();
    }
    static void ExpectCoins(std::int64_t coins) {
        WaitUntilIdle();
        // The bar may lag behind the state, so it gets some time; the player state and the
        // backend's book must then agree with it.
        WaitUntil([&] { return TextOf("CoinsText") == ToText(coins, "n0"); }, "the bar shows them", 6);
        EXPECT_EQ(TheGameState().w->GetCoins(), coins);
        EXPECT_EQ(Backend().CoinsInBook(), coins);
    }
    static std::string TheFriendCode() { return ExternalDataRepository::Instance().PlayerFriendCode; }
    static void ExpectConnected() {
        Press("SettingsButton");
        WaitForObject("LoggedInPanel");
        // Becoming idle also closes the settings, so the caller can go on pressing buttons behind
        // them.
        WaitUntilIdle();
    }
};

TEST_P(FacebookLoginTest, LinksPaysOnceAndMergesOnAnotherDevice) {
    Arrive();
    const std::int64_t opening = Backend().CoinsInBook(),
                       linked = opening + TheGameInfo().facebookLoginIncentive;
    LogIn();
    Press("FacebookSuccessPrompt/OkayButton");
    Press("CollectButon");
    Seconds(2);
    EXPECT_EQ(DriverSteps::State().at("dialogs"), boost::json::array()) << "the settings close by themselves";
    // The login leaves the player where it was begun: the view of a machine exists exactly if the
    // test started in one.
    EXPECT_EQ(bool(GameViewUIController::Instance()), PlaysAMachine());
    ExpectCoins(linked);
    ExpectConnected();

    // The round that keeps the guest comes last, because it leaves the player with the opening
    // coins. That sum also shows that the merge does not pay the incentive a second time.
    for (const bool keepsGuest : {false, true}) {
        SCOPED_TRACE(keepsGuest ? "the guest's progress stays" : "the other device's stays");
        MoveToAnotherDevice();
        Arrive();
        ExpectCoins(opening);
        LogIn();
        Press(keepsGuest ? "ConflictResolutionPrompt/GuestButton"
                         : "ConflictResolutionPrompt/FacebookButton");
        Press("ConflictConfirmationPrompt/OkayButton");
        // In the lobby variant the scene is already loaded, so waiting for it alone could succeed
        // before the reload has begun.
        WaitUntil(Overlays::CoverControllerIsShowing, "the lobby opens anew");
        WaitForScene("Lobby HUD");
        ExpectCoins(keepsGuest ? opening : linked);
        ExpectConnected();
    }
}

// Interrupts the merge at three moments: the game ends after the Facebook id was saved, the answer to the
// merge is lost, and the new account cannot be read.
TEST_P(FacebookLoginTest, AMergeThatBreaksOffGoesOn) {
    Arrive();
    const std::int64_t opening = Backend().CoinsInBook(),
                       linked = opening + TheGameInfo().facebookLoginIncentive;
    LogIn();
    WaitUntilIdle();
    const std::string person = OwnPlayerId(), friendCode = TheFriendCode();

    MoveToAnotherDevice();
    Arrive();
    EXPECT_NE(TheFriendCode(), friendCode);
    LogIn();
    // This is the first moment: the link is stored but the conflict not yet answered. After the
    // restart the question must come by itself, without another login.
    WaitUntil([] { return SlotsGlobals::AccountManagerInstance->HasLinkedWithFacebook(); },
              "the player is linked");
    StartAgain();
    WaitForObject("ConflictResolutionPrompt");
    Do("service MergeAccountData silent");
    Press("ConflictResolutionPrompt/FacebookButton");
    Press("ConflictConfirmationPrompt/OkayButton");
    // Time for the game to give up on the silent request. The coins and the player id then show
    // that the player has the linked account all the same.
    Seconds(35);
    WaitForScene("Lobby HUD");
    ExpectCoins(linked);
    EXPECT_EQ(OwnPlayerId(), person);

    MoveToAnotherDevice();
    Arrive();
    LogIn();
    Press("ConflictResolutionPrompt/FacebookButton");
    // Set after the choice and just before the confirmation, so that the refusal meets the reading
    // of the new account and not an earlier request.
    Do("service .AccountDetailsRequest refuse");
    Press("ConflictConfirmationPrompt/OkayButton");
    WaitUntil(Overlays::CoverControllerIsShowing, "the lobby opens anew");
    WaitForScene("Lobby HUD");
    ExpectCoins(linked);
    EXPECT_EQ(OwnPlayerId(), person);
    EXPECT_EQ(TheFriendCode(), friendCode);
}

// The device has lost the player's identity, but Facebook still knows who it was.
TEST_P(FacebookLoginTest, BringsTheAccountBackWhenTheDevicesKeysAreDamaged) {
    Arrive();
    LogIn();
    WaitUntilIdle();
    const std::int64_t linked = Backend().CoinsInBook();
    const Engine::Folder device = Engine::Files::Persistent();
    Engine::TheApplication().Close();
    // The copy is damaged along with the original, so it cannot stand in for it. The services'
    // files stay whole, unlike in MoveToAnotherDevice, and no new login is needed below.
    for (const char* file : {"secrets.json", "secrets.json.copy", "device-id"})
        device.Write(file, "{ damaged");
    StartAgain();
    Seconds(3);
    EXPECT_EQ(DriverSteps::State().at("dialogs"), boost::json::array({"ErrorPrompt"}));
    Press("ErrorPrompt/OkayButton");
    Press("ConflictResolutionPrompt/FacebookButton");
    Press("ConflictConfirmationPrompt/OkayButton");
    WaitForScene("Lobby HUD");
    ExpectCoins(linked);
}

// The question, too, closes by the back key without the settings behind it.
TEST_P(FacebookLoginTest, WhoDeclinesStaysAGuestAndIsAskedAgainAtTheNextPress) {
    Arrive();
    const std::int64_t opening = Backend().CoinsInBook();
    Press("SettingsButton");
    Press("LoginButton");
    Press("FacebookSheet/DenyButton");
    Press("FacebookCanceledPrompt/OkayButton");
    Press("LoginCanvasGroup/FacebookButton");
    WaitForObject("FacebookSheet");
    // The sheet must outlast a minute without an answer; the back key then counts as a refusal,
    // just like the deny button.
    Seconds(60);
    PressKey("back");
    Press("FacebookCanceledPrompt/OkayButton");
    Press("GuestButton");
    ExpectCoins(opening);
    EXPECT_FALSE(SlotsGlobals::AccountManagerInstance->HasLinkedWithFacebook());
    LogIn();
    WaitUntilIdle();
    EXPECT_TRUE(SlotsGlobals::AccountManagerInstance->HasLinkedWithFacebook());
}

TEST_P(FacebookLoginTest, TheOfferConnects) {
    Arrive();
    const std::int64_t linked = Backend().CoinsInBook() + TheGameInfo().facebookLoginIncentive;
    // The settings have a login screen of their own, which must not disturb the others.
    Press("SettingsButton");
    WaitUntilIdle();
    Overlays::ShowFacebookIncentivePrompt();
    Press("ConnectButon");
    WaitForScene("LoadingView");
    Press("FacebookSheet/AllowButton");
    Press("FacebookSuccessPrompt/OkayButton");
    // Long enough to show that the reward's window does not close by itself.
    Seconds(5);
    EXPECT_EQ(DriverSteps::State().at("dialogs"), boost::json::array{"FacebookIncentiveRecievePrompt"})
        << "it stands until the coins are collected";
    WaitUntilIdle();
    ExpectCoins(linked);
    ExpectConnected();
    // Even a player who is no longer linked must not be offered the incentive again.
    SlotsGlobals::AccountManagerInstance->ForgetFacebook();
    EXPECT_FALSE(TheGameState().ShouldShowFacebookIncentive()) << "it is paid once";
}

INSTANTIATE_TEST_SUITE_P(, FacebookLoginTest, testing::Bool(),
                         [](const auto& test) { return test.param ? "InAMachine" : "InTheLobby"; });

class BusyMachineTest : public GameTest {};

TEST_F(BusyMachineTest, NobodyLogsInBeforeTheWinIsBooked) {
    Press("HarbourLights");
    WaitForScene("HarbourLights");
    WaitUntilIdle();
    // The late answer keeps the spin open while the settings appear, so the login button has to be
    // blocked one second later.
    Backend().SetFault("GetSpin", {Services::Fault::kLate, 4});
    Press("SpinButton");
    Overlays::ShowSettingsView(GameLocation::SettingsOptions, UIAction::Button);
    Seconds(1);
    EXPECT_FALSE(CanBePressed(WaitForObject("LoginButton")));
    WaitUntilIdle();  // closes the settings, for which the win has waited
    Press("SettingsButton");
    Press("LoginButton");
    EXPECT_EQ(TheGameState().w->GetCoins(), Backend().CoinsInBook());
}

}  // namespace
}  // namespace Slots
