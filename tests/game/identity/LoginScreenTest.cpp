/*
 * Plays the Facebook login through the user interface and judges it by the current player, the
 * coins and what the services have stored. The base fixture brings the game to the lobby and can
 * ask for the login or empty the device as if it were a new one. On top of it, TwoPlayersTest sets
 * up a Facebook account that already belongs to another player, and leaves each test at the prompt
 * where one of them must be chosen. After a login or a restart the tests wait for the lobby before
 * they read the player, because the state is filled in on the way there.
 */
#include "engine/scene/World.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/core/facebook/Facebook.h"
#include "game/identity/LoginListener.h"
#include "game/platform_services/gdpr/GDPRUtil.h"
#include "game/state/GameState.h"
#include "game/state/SlotsGlobals.h"
#include "game/state/player/IAccountManager.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "game/ui/dialogs/Overlays.h"
#include "services/storage/Database.h"
#include "tests/support/GameTest.h"

namespace Slots {
namespace {

using namespace Engine::Driver;

// A player who has a Facebook account.
class LoginScreenTest : public GameTest {
protected:
    // The award is looked up by its path instead of being written as a number, so the expected
    // coins follow the configuration.
    const std::int64_t kReward = Offered("/EconomyConfiguration/FacebookConnectAward");

    LoginScreenTest() { ReachLobby(); }

    static void ReachLobby() {
        WaitUntilIdle();
        WaitForScene("Lobby HUD");
    }
    // Starts the Facebook login as the settings do.
    static void AskForFacebook() {
        // The state is set before the scene is loaded, so that the loading view finds it when it
        // begins.
        TheGameState().LoginState = LoginState::LoginToFacebook;
        Engine::TheScenes().Load("LoadingView");
        Press("FacebookSheet/AllowButton");
    }
    // Continues on another device, whose guest is a different player.
    void TakeNewDevice() {
        // The game is closed before its files are removed, so that it cannot write them again
        // afterwards. The list leaves out the identity database, in which the first player and the
        // Facebook link must live on; remove_all accepts a path that does not exist.
        Engine::TheApplication().Close();
        for (const char* own :
             {"files/data", "files/device-id", "files/preferences.json", "files/services/facebook.json"})
            std::filesystem::remove_all(settings.data / own);
        StartAgain();
        ReachLobby();
    }
    static std::string Player() { return SlotsGSPlayerState::CurPlayerState->userId; }
    static std::int64_t Coins() { return TheGameState().w->GetCoins(); }
    static bool IsLinked() { return SlotsGlobals::AccountManagerInstance->HasLinkedWithFacebook(); }
};

TEST_F(LoginScreenTest, LinksAFacebookAccountAndRewardsItOnce) {
    const std::string guest = Player();
    EXPECT_FALSE(IsLinked());
    AskForFacebook();
    ReachLobby();
    EXPECT_TRUE(IsLinked());
    // Linking a free Facebook account keeps the guest's id. The player stays the same and merely
    // gains the award.
    EXPECT_EQ(Player(), guest);
    EXPECT_EQ(Coins(), kOpening + kReward);
    EXPECT_EQ(Backend().CoinsInBook(), Coins());

    StartAgain();  // after a restart it is the same player, and nothing is asked
    ReachLobby();
    EXPECT_TRUE(Facebook::Instance().UserLoggedIn());
    EXPECT_EQ(Player(), guest);
    EXPECT_EQ(Coins(), kOpening + kReward);
}

TEST_F(LoginScreenTest, WhoIsForgottenStaysUnlinkedAndGetsNoSecondAward) {
    // Opens the database anew for each count, and gives -1 if there is no row, which matches
    // neither of the expected values 1 and 0.
    const auto links = [&] {
        Services::Database identities(settings.data / "files/services/identity.db");
        auto count = identities.Prepare("SELECT count(*) FROM credential WHERE name LIKE 'facebook%'");
        return count.Next() ? count.Number(0) : -1;
    };
    // In the first round the deletion reaches the backend, in the second it is refused and has to
    // be made up for after the restart. The outcome must be the same.
    for (const bool isDeletionLost : {false, true}) {
        AskForFacebook();
        ReachLobby();
        EXPECT_EQ(links(), 1);
        EXPECT_EQ(Coins(), kOpening + kReward);
        // The award is part of the session's coins just once. In the second round the balance
        // already contains it from the first, so the total is unchanged while the session shows 0.
        EXPECT_EQ(TheGameState().w->sessionCoins, isDeletionLost ? 0 : kReward) << "what was shown";
        const std::string friendCode = ExternalDataRepository::Instance().PlayerFriendCode;

        if (isDeletionLost) Backend().SetFault("GDPRRequestDelete", {Services::Fault::kRefuse});
        bool isAnswered = false;
        // The callback ignores whether the deletion succeeded, since the second round expects a
        // refusal. It is enough that an answer has come before the restart.
        OverlayManager::Instance()->StartRoutine(
            SlotsGlobals::GDPRUtil->SendRTBF([&](bool, const std::string&) { isAnswered = true; }));
        WaitUntil([&] { return isAnswered; }, "the deletion");
        StartAgain();
        // The preference marks a deletion that is still to be done. Its disappearance after the
        // restart shows that the game has taken the matter up again by itself.
        WaitUntil([] { return !Engine::Preferences::Has("GDPRDeletePending"); }, "it is done all the same");
        Frames(3);  // the game begins anew
        ReachLobby();
        EXPECT_FALSE(IsLinked());
        EXPECT_FALSE(Facebook::Instance().UserLoggedIn());
        EXPECT_FALSE(SlotsGSPlayerState::CurPlayerState->facebookAuthenticated);
        EXPECT_EQ(links(), 0);
        EXPECT_EQ(Backend().CoinsInBook(), kOpening + kReward);
        // The code must be a new one of the same length, which shows that a different player has
        // been set up.
        EXPECT_EQ(ExternalDataRepository::Instance().PlayerFriendCode.size(), friendCode.size());
        EXPECT_NE(ExternalDataRepository::Instance().PlayerFriendCode, friendCode);
    }
}

// Here the player connects from the lobby without leaving it.
TEST_F(LoginScreenTest, AScreenHearsOfANewPlayerOnceTheDataAreLoaded) {
    struct Listener : LoginListener {
        void OnPlayerDataUpdated() override { ++told; }
        int told = 0;
    };
    auto& listener = Engine::TheWorld().Root().AddChild("Listener").Add<Listener>();
    // The missing state and the single coin are deliberately stale. Once the listener is told, the
    // coins must be the opening ones again, so the data were loaded before the call.
    SlotsGSPlayerState::CurPlayerState = nullptr;
    TheGameState().w->SetCoins(1);
    listener.OnSuccessfulLogin(true);
    EXPECT_TRUE(Overlays::ShowingLoadingIndicator());
    WaitUntil([&] { return listener.told == 1; }, "it is told");
    EXPECT_EQ(Coins(), kOpening);

    // With false the loading indicator goes away as well, but the count stays at 1 because the
    // listener is not told again.
    listener.OnSuccessfulLogin(false);
    WaitUntil([] { return !Overlays::ShowingLoadingIndicator(); }, "the indicator has gone");
    EXPECT_EQ(listener.told, 1);
}

// Here the Facebook account belongs to another player: that of the first device.
class TwoPlayersTest : public LoginScreenTest {
protected:
    // The base constructor has already reached the lobby as a guest. That guest takes the Facebook
    // account, then an emptied device yields a second guest who asks for the same account. Waiting
    // for the button lets a test press it at once.
    TwoPlayersTest() {
        AskForFacebook();
        ReachLobby();
        first = Player();
        TakeNewDevice();
        second = Player();
        EXPECT_NE(second, first);
        AskForFacebook();
        WaitForObject("ConflictResolutionPrompt/GuestButton");
    }
    std::string first, second;
};

TEST_F(TwoPlayersTest, TheFacebookAccountsProgressMayStay) {
    Press("ConflictResolutionPrompt/FacebookButton");
    Press("ConflictConfirmationPrompt/OkayButton");
    ReachLobby();
    EXPECT_EQ(Player(), first);
    EXPECT_EQ(Coins(), kOpening + kReward);
}

TEST_F(TwoPlayersTest, ThisDevicesProgressMayStay) {
    Press("ConflictResolutionPrompt/GuestButton");
    Press("ConflictConfirmationPrompt/CloseButton");  // the player has second thoughts
    Press("ConflictResolutionPrompt/GuestButton");
    Press("ConflictConfirmationPrompt/OkayButton");
    ReachLobby();
    // The second guest never got the award, so the opening coins alone show whose progress was
    // kept.
    EXPECT_EQ(Coins(), kOpening);
}

TEST_F(TwoPlayersTest, WhoDoesNotDecideIsAskedAgain) {
    Engine::Driver::Seconds(1);
    // Leaving the prompt undecided must not settle the conflict: the login buttons are there
    // again, and the next attempt leads to the same prompt.
    PressKey("back");
    Engine::Driver::Seconds(1);
    Press("LoginCanvasGroup/FacebookButton");
    Press("ConflictResolutionPrompt/FacebookButton");
    Press("ConflictConfirmationPrompt/OkayButton");
    ReachLobby();
    EXPECT_EQ(Player(), first);
}

}  // namespace
}  // namespace Slots
