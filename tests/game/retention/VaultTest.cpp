/*
 * Tests the vault, which fills as the player bets and is bought to be opened. The tests follow its
 * content from the configuration's start value through payment and knocking to the account.
 * Several of them disturb the payment's messages and then expect that the coins are still paid
 * once. The last one drives the vault's loading indicator directly.
 */
#include "game/audio/AudioManager.h"
#include "game/ui/dialogs/Overlays.h"
#include "tests/game/retention/ReturningPlayer.h"
#include "tests/support/CutOffTexts.h"

namespace Slots {
namespace {

class VaultTest : public ReturningPlayer {
protected:
    // The content of a vault that no bet has fed yet; a paid vault returns to it.
    const std::int64_t kEmpty = Offered("/Vavur_Configuration/startValue", "property_sets/Vavur_Config.json");
};

TEST_F(VaultTest, IsFedByBetsAndPaysItsCoinsOnceAfterThreeKnocks) {
    Press("HarbourLights");
    WaitForScene("HarbourLights");
    for (int spin = 0; spin < 2; ++spin) {
        WaitUntilIdle();
        Press("SpinButton");
    }
    WaitUntilIdle();
    // Both are noted before the purchase, since paying resets the vault and raises the account.
    const auto content = Figure("accountVault"), before = Figure("account");
    EXPECT_GT(content, kEmpty);

    Press("VaultButton");
    EXPECT_EQ(AmountOn("ValueText"), content);
    EXPECT_THAT(CutOffTexts(WaitForObject("VavurPrompt")), testing::IsEmpty());
    Buy("BuyButton");
    for (int knock = 0; knock < 3; ++knock) {
        Seconds(1.5);
        // The amount must stay hidden until the third knock, so this is checked before each one.
        EXPECT_FALSE(IsShown("PurchaseValueText"));
        Press("EggButton");
    }
    EXPECT_EQ(AmountOn("PurchaseValueText"), content);
    Press("VavurPrompt/CollectButton");
    WaitUntilIdle();
    Seconds(5);
    ExpectCoins(before + content);
    EXPECT_EQ(AmountOn("Coins/CoinsText"), before + content);
    EXPECT_EQ(AmountOn("WinPanel/Number"), content);
    EXPECT_EQ(Figure("vault"), kEmpty);
    ExpectBalancesAgree();
}

TEST_F(VaultTest, StaysOpenWhileThePurchaseRunsAndNeedsNoRulesAfterIt) {
    Press("VaultButton");
    Press("BuyButton");
    Press("CancelButton");
    // The answer to the payment takes four seconds, so the back key a second later falls into the
    // running purchase and must not close the vault. Refused property sets show that opening needs
    // no new rules.
    Do("service .GooglePlayBuyGoodsRequest late 4");
    Do("service .PropertySetRequest refuse");
    Buy("BuyButton");
    Seconds(1);
    PressKey("back");
    WaitForObject("EggButton");
    Seconds(1);
    PressKey("back");  // leaves without tapping the vault
    Seconds(1);
    EXPECT_FALSE(IsShown("VavurPrompt"));
    // The coins are paid although nobody has knocked.
    ExpectCoins(kOpening + kEmpty);
}

TEST_F(VaultTest, MusicMakesWayOnlyForSoundsThatAreHeard) {
    AudioManager& audio = *AudioManager::Instance();
    for (const bool hasSounds : {true, false}) {
        SCOPED_TRACE(hasSounds);
        audio.SetSFXEnabled(hasSounds);
        Press("VaultButton");
        Buy("BuyButton");
        Seconds(2);
        // With sounds on, the music stops for the opening; with sounds off there is nothing to
        // make way for, and it plays on.
        EXPECT_EQ(audio.IsMusicPlaying(), !hasSounds);
        PressKey("back");
        Seconds(2);
        EXPECT_TRUE(audio.IsMusicPlaying());
    }
}

TEST_F(VaultTest, OpensAlthoughTheAnswerToItsPaymentIsLost) {
    // The faults hit different steps: the shop's own answer, the game's request without an answer,
    // and an unreadable answer to it. In each case 25 seconds must be enough to recover.
    for (const std::string fault :
         {"AppStore silent", ".GooglePlayBuyGoodsRequest silent", ".GooglePlayBuyGoodsRequest broken"}) {
        SCOPED_TRACE(fault);
        const auto before = Figure("account");
        Press("VaultButton");
        Do("service " + fault);
        Buy("BuyButton");
        Seconds(25);
        WaitForObject("EggButton");
        WaitUntilIdle();
        ExpectCoins(before + kEmpty);
        EXPECT_EQ(Figure("held"), 0);
    }
}

TEST_F(VaultTest, TheGameBeginsAnewWhenNobodyAnswers) {
    // One fault is used up by one sending, so four of them silence the first request and its
    // repetitions. The game then gives up with a prompt, and the payment appears after the new
    // start.
    constexpr int kSendings = 4;
    Press("VaultButton");
    for (int i = 0; i < kSendings; ++i) Do("service .GooglePlayBuyGoodsRequest silent");
    Buy("BuyButton");
    Seconds(85);
    EXPECT_EQ(DriverSteps::State().at("dialogs"), boost::json::array{"TimeoutPrompt"});
    Press("TimeoutPrompt/OkayButton");
    WaitForScene("LoadingView");
    Arrive();
    ExpectCoins(kOpening + kEmpty);
    ExpectBalancesAgree();
}

TEST_F(VaultTest, ItsIndicatorWaitsForBothTheGiftAndItsSender) {
    // After 0.1 seconds the indicator is not yet visible, and hiding it is put off; after 3
    // seconds it is visible, and the callback runs at once. Either way it must run exactly once
    // and leave no overlay behind.
    for (const double sending : {0.1, 3.0}) {
        int hidden = 0;
        Overlays::ShowVavurLoadingIndicator(false);
        Seconds(sending);
        EXPECT_EQ(Overlays::ShowingLoadingIndicator(), sending > 2);
        Overlays::HideVavurLoadingIndicator([&] { ++hidden; });
        EXPECT_EQ(hidden, sending > 2);
        Seconds(3);
        EXPECT_EQ(hidden, 1);
        EXPECT_FALSE(OverlayManager::Instance()->TopOverlay());
    }
}

}  // namespace
}  // namespace Slots
