/*
 * Tests the videos that are watched for coins. They can be asked for from the lobby's button or,
 * through Watch, from other places in the game, and all of these share one limit and one source
 * for the amount. The tests count what reaches the account when the video or its booking fails,
 * and check that the muted sound comes back. The last one plays with too few coins to see when a
 * video is offered.
 */
#include "engine/audio/SoundOutput.h"
#include "game/audio/AudioManager.h"
#include "game/backend/data_retrieval/IVideoForVirtualCurrencyInformation.h"
#include "game/backend/data_retrieval/StoreData.h"
#include "game/platform_services/ads/AdControl.h"
#include "game/platform_services/ads/V4VCController.h"
#include "game/platform_services/ads/V4VCDataManager.h"
#include "tests/game/retention/ReturningPlayer.h"

namespace Slots {
namespace {

class VideoTest : public ReturningPlayer {
protected:
    // The amount and the waiting time come from the store's data, so the expected sums follow it.
    const std::int64_t kFilm = Offered("/Store_NewData_V4VC/Value");
    const int kWait = Offered<int>("/Store_NewData_V4VC/RechargeSeconds");

    static void Watch(V4VCSource source, std::function<void()> finished = {}) {
        // The promised 999,999 is far from the real amount, so a payment that trusted the caller
        // would be noticed.
        V4VCController::HandleV4VC(999'999, StoreData::Instance().GetVideoStoreItems(), source, finished);
    }
    // A video mutes the output, so full volume means that it is over and has tidied up.
    static bool IsHeard() { return Engine::TheSoundOutput().Volume() == 1; }
    static void PressVideoButton() {
        Press("VideoButton");
        WaitUntilIdle();
        Seconds(1.5);
    }
};

TEST_F(VideoTest, AllPlacesShareThreeAnHour) {
    Watch(V4VCSource::IAM);
    EXPECT_FALSE(IsHeard());
    // The muting is not stored, so the next start of the game has its sounds.
    EXPECT_TRUE(AudioManager::Instance()->PrefsSFXEnabled());
    WaitForDialog("PurchasePrompt");
    EXPECT_EQ(AmountOn("PurchasePrompt/CoinsText"), kFilm) << "whatever was promised";
    WaitUntilIdle();
    // Together with the one from Watch these make three, which uses up the hour across both
    // places.
    for (int film = 0; film < 2; ++film) PressVideoButton();
    ExpectCoins(kOpening + 3 * kFilm);
    EXPECT_TRUE(IsHeard());

    EXPECT_NEAR(SecondsIn(TextOf("VideoButton/Caption")), kWait, 60);
    // A tap on the waiting button must not start a fourth video.
    TapAtOnce("VideoButton");
    Seconds(1);
    EXPECT_FALSE(IsShown("RewardedVideo"));
    for (int wait = 0; wait < 3; ++wait) StayAway(kWait / 3);
    PressVideoButton();
    ExpectCoins(kOpening + 4 * kFilm);
}

TEST_F(VideoTest, PaysOnlyWhatWasSeenAndBooked) {
    std::int64_t coins = kOpening;
    // What decides is whether the video was seen and the service booked it. A video that fails or
    // a refused booking pays nothing; a late or unreadable answer follows a booking that was made,
    // so it pays.
    for (const auto& [fault, pays] : {std::pair("Video refuse", false),
                                      {"Video broken", false},
                                      {"CollectV4VC refuse", false},
                                      {"CollectV4VC late 5", true},
                                      {"CollectV4VC broken", true}}) {
        SCOPED_TRACE(fault);
        Do(std::string("service ") + fault);
        PressVideoButton();
        // The sum is carried along, so a wrong payment in one round also upsets the rounds after
        // it.
        ExpectCoins(coins += pays ? kFilm : 0);
        EXPECT_TRUE(IsHeard());
    }
}

TEST_F(VideoTest, TheBackKeyOnAFailureBringsBackTheSoundAndTheButton) {
    Do("service Video broken");
    Press("VideoButton");
    WaitForDialog("ErrorPrompt");
    Seconds(1);
    PressKey("back");
    Seconds(1);
    EXPECT_TRUE(IsHeard());
    // Not a single film was paid before this, so one film's coins show that the button works
    // again.
    PressVideoButton();
    ExpectCoins(kOpening + kFilm);
}

TEST_F(VideoTest, ASecondRequestLeavesTheFirstItsCoins) {
    int finished = 0;
    // The second request arrives while the first is under way. Both callbacks have to run, or one
    // of the callers would wait forever, but one video pays once.
    for (int request = 0; request < 2; ++request) Watch(V4VCSource::Promo, [&] { ++finished; });
    WaitUntilIdle();
    EXPECT_EQ(finished, 2);
    ExpectCoins(kOpening + kFilm);
    EXPECT_TRUE(IsHeard());
}

TEST_F(VideoTest, OnlyTheFirstOutcomeOfAVideoCounts) {
    V4VCDataManager& videos = V4VCDataManager::Instance();
    AdControl& library = AdControlController::Instance().AdControl;
    std::string outcomes;
    // The outcomes are strung together, so a second report would lengthen the text and fail the
    // comparison.
    videos.HandleV4VC(true, [&](bool isSeen, const std::string& why) { outcomes += isSeen ? "seen" : why; });
    // The timeout comes first and the reward after it, so the reward must be ignored even though
    // the video plays on.
    videos.AdDisplayedTimedOut(library);
    videos.AdWasRewarded(library);
    WaitUntilIdle();  // the video plays to its end
    EXPECT_FALSE(library.isAdDisplaying());
    EXPECT_EQ(outcomes, "AdControlTimedOut");
}

TEST_F(VideoTest, DoublesTheHourlyCoinsOnce) {
    Press("CoinCollect/CollectButton");
    WaitUntilIdle();
    // What the collection has just paid. The first video pays the same again and the second
    // nothing, hence twice this amount at the end.
    const auto hourly = Figure("account") - kOpening;
    for (int film = 0; film < 2; ++film) {
        Watch(V4VCSource::HourlyBonus);
        WaitUntilIdle();
    }
    ExpectCoins(kOpening + 2 * hourly);
}

// The smallest bet is 100 coins.
TEST_F(VideoTest, IsOfferedWhenNoBetIsSmallEnough) {
    const auto isOffered = [] {
        Seconds(4);
        return IsShown("Picture/Button");
    };
    const auto enter = [] {
        Arrive();
        Press("HarbourLights");
        WaitForScene("HarbourLights");
        WaitUntilIdle();
    };
    // The loss is forced, so the coins fall by exactly the bet.
    const auto lose = [&] {
        Do("outcome Loss");
        Press("SpinButton");
        return isOffered();
    };
    // A new account is needed for FirstCoins to take effect, so the game is closed before its data
    // is removed, and the amount is set before the start. It is reset afterwards so that later
    // accounts do not get it.
    Engine::TheApplication().Close();
    std::filesystem::remove_all(settings.data);
    LocalServices::FirstCoins = 350;
    StartAgain();
    LocalServices::FirstCoins.reset();
    enter();
    // The bet goes up to 200 and leaves 350 - 200 = 150, enough for a bet of 100. The next loss at
    // 100 leaves 50, which is enough for none.
    Press("BetUp");
    EXPECT_FALSE(lose()) << "150 coins are left for a smaller bet";
    Press("BetDown");
    EXPECT_TRUE(lose());

    StartAgain();
    enter();
    // Merely entering with 50 coins offers nothing; it takes a spin that cannot be paid and the
    // closing of its prompt.
    EXPECT_FALSE(isOffered());
    for (int attempt = 0; attempt < 2; ++attempt) {
        Press("SpinButton");
        WaitForDialog("InsufficientFundsPrompt");
        Press("Panel/CloseButton");
        EXPECT_TRUE(isOffered());
        // The offer is turned down the first time, so the second attempt also proves that it
        // returns.
        attempt == 0 ? Press("Picture/CloseButton") : Press("Picture/Button");
    }
    WaitForDialog("PurchasePrompt");
    // The failed spins cost nothing, so the 50 coins are still there. This place pays the first of
    // the LinkValues and not the amount of the lobby's button.
    ExpectCoins(50 + Offered("/Store_NewData_V4VC/LinkValues/0"));
}

}  // namespace
}  // namespace Slots
