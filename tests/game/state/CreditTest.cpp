/*
 * Checks that the coins in the wallet, the player state, the bar and the backend's account agree
 * again after credits, costs and answers that come late or broken. Credit changes what the game
 * shows at once, and Settle brings it back in line with the account. Most tests force the two
 * apart, let the game go on and end with ExpectAllAgree.
 */
#include "game/state/player/Credit.h"

#include "game/backend/events/GSStoreUtils.h"
#include "game/core/text/Format.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "tests/game/lobby/LobbyTest.h"

namespace Slots {
namespace {

class CreditTest : public LobbyTest {
protected:
    static void ExpectAllAgree() {
        WaitUntilIdle();
        Engine::Driver::Seconds(6);  // coins fly, and the balance counts up
        const std::int64_t account = Backend().CoinsInBook();
        EXPECT_EQ(TheGameState().w->GetCoins(), account);
        EXPECT_EQ(SlotsGSPlayerState::CurPlayerState->Coins, account);
        EXPECT_EQ(TextOf("CoinsText"), ToText(account, "n0"));
    }
};

TEST_F(CreditTest, TheBarKeepsCoinsBackUntilTheyFly) {
    const std::string before = TextOf("CoinsText");
    const int asked = Backend().TimesAsked(".AccountDetailsRequest");
    GSStoreUtils::CollectStoreBonusCoins({});
    WaitUntilIdle();
    EXPECT_EQ(TheGameState().w->GetCoins(), Backend().CoinsInBook());
    // The wallet has the coins already, but the bar must not show them before they fly.
    EXPECT_EQ(TextOf("CoinsText"), before);
    LetCoinsFly();
    ExpectAllAgree();
    EXPECT_NE(TextOf("CoinsText"), before);
    EXPECT_EQ(Backend().TimesAsked(".AccountDetailsRequest"), asked) << "there was nothing to settle";
}

TEST_F(CreditTest, CostsShowAtOnce) {
    const std::int64_t coins = TheGameState().w->GetCoins();
    Credit({.coins = -1000, .keys = 2, .bucks = 30});
    EXPECT_EQ(TextOf("CoinsText"), ToText(coins - 1000, "n0"));
    EXPECT_EQ(TextOf("KeysText"), "2");
    EXPECT_EQ(TheGameState().w->GetRuror(), 30);
    // The costs above were never booked, so settling has to undo them. Its first answer is broken,
    // so this works only if the game asks again.
    Backend().SetFault(".AccountDetailsRequest", {Fault::kBroken});
    Settle();
    ExpectAllAgree();
    EXPECT_EQ(TextOf("KeysText"), "0");
}

TEST_F(CreditTest, CoinsWithoutAUsableAnswerReachTheWallet) {
    for (const Fault fault : {Fault{Fault::kLate, 40}, Fault{Fault::kBroken}}) {
        const std::int64_t before = Backend().CoinsInBook();
        Backend().SetFault("CollectLobbyCoins", fault);
        Press("CollectButton");
        ExpectAllAgree();
        EXPECT_GT(Backend().CoinsInBook(), before);
        EXPECT_FALSE(IsThere("CollectButton"));
        // Lets the whole interval pass, so that the button is there again for the second fault.
        Do("pause " + std::to_string(Offered("/EconomyLobbyCoins/IntervalInSeconds")));
        ExpectLobby();
    }
}

// The late reply's player state doesn't include the spin, and the spin's state includes the reply's coins
// already.
TEST_F(CreditTest, AReplyThatASpinHasOvertakenPaysOnce) {
    Backend().SetFault("CollectLobbyCoins", {Fault::kLate, 8});
    Press("CollectButton");
    Press("HarbourLights");
    WaitForScene("HarbourLights");
    Press("SpinButton");
    ExpectAllAgree();
    // The spin must be sent once, even though the late answer arrives in the middle of it.
    EXPECT_EQ(Backend().TimesAsked("GetSpin"), 1);
}

TEST_F(CreditTest, SettlingWaitsUntilAWinIsShown) {
    Enter("HarbourLights");
    // The delay lets the account's answer arrive while the winning spin is running.
    Backend().SetFault(".AccountDetailsRequest", {Fault::kLate, 1});
    Settle();
    Engine::Driver::Frames(10);
    Backend().SetOutcome("BigWin");
    Press("SpinButton");
    ExpectAllAgree();
}

// As after a completed challenge, whose coins are only in the account.
TEST_F(CreditTest, AutoSpinMakesRoomForSettling) {
    Enter("HarbourLights");
    Hold("SpinButton", 2);
    Seconds(5);
    ASSERT_TRUE(TheGameState().IsAutoSpinMode);
    // Takes coins from the wallet alone, so the account is 2000 ahead and there is something to
    // settle between two automatic spins.
    TheGameState().w->RemoveCoins(2000);
    Settle();
    WaitUntil([] { return !IsSettling(); }, "the account is settled", 20);
    EXPECT_TRUE(TheGameState().IsAutoSpinMode);
    Press("SpinButton");
    ExpectAllAgree();
}

TEST_F(CreditTest, NobodyIsCalledBrokeWhoseAccountCanPay) {
    Enter("HarbourLights");
    // Only the wallet is poor. The press has to lead to settling first and then to the one spin
    // counted below, without a second press.
    TheGameState().w->SetCoins(10);
    Press("SpinButton");
    Engine::Driver::Seconds(1);
    EXPECT_FALSE(IsThere("InsufficientFundsPrompt"));
    ExpectAllAgree();
    EXPECT_EQ(Backend().TimesAsked("GetSpin"), 1);
}

}  // namespace
}  // namespace Slots
