/*
 * Drives the store window as a player does and checks what it shows: prices, pictures, free coins,
 * league bonuses, sales and the special offer. Expected texts are computed from the store's
 * content, while the sums are compared with the wallet and the backend's book. Tests about time
 * move the game's clock to shortly before a change and then let it happen, so the seconds in them
 * depend on each other. Where the answer to a purchase matters, the test calls the window's
 * controller itself and records the callback.
 */
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/backend/data_retrieval/StoreData.h"
#include "game/backend/events/GSStoreUtils.h"
#include "game/core/text/Format.h"
#include "game/machine_view/CoinsBarController.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/machine_view/TopBarController.h"
#include "game/platform_services/campaigns/ImageMessageCustomText.h"
#include "game/state/GlobalData.h"
#include "game/state/ServerDateTime.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/state/social/LeagueConfig.h"
#include "game/state/social/LeagueRecords.h"
#include "game/store/window/StoreViewController.h"
#include "game/ui/dialogs/Overlays.h"
#include "tests/game/store/StoreFixture.h"

namespace Slots {
namespace {

using namespace std::chrono_literals;

class StoreWindowTest : public StoreFixture {
protected:
    using StoreFixture::StoreFixture;

    static std::int64_t OfferedByStore(std::string_view pointer) { return Offered(pointer, "store.json"); }

    // Gives the name of the picture in an image found at or below the named object, after waiting
    // for that object.
    static std::string PictureOf(const std::string& name) {
        return WaitForObject(name).GetInChildren<Engine::Image>()->Picture()->Name();
    }

    // Returns to the game so long after Monday's first hour; each test begins on a Monday.
    static void ComeBackAt(std::chrono::seconds afterMonday) {
        // Takes midnight of the present day and adds five hours, so it must be called while it is
        // still Monday. For 5 * 24h - 20s the second visit is then on Saturday at 04:59:40, and
        // the first one hour earlier.
        const auto monday = std::chrono::floor<std::chrono::days>(Engine::Now()) + 5h;
        for (const auto early : {1h, 0h}) {  // the daily wheel appears at the first visit only
            // The pause is computed from the present time in each round, because the visit before
            // it has used up some seconds.
            Engine::TheApplication().Pause(
                std::chrono::duration<double>(monday + afterMonday - early - Engine::Now()).count());
            Seconds(1);
            Arrive();
        }
    }

    // Expects the error prompt instead of the window, and nothing left open behind it once the
    // back key has closed it.
    static void ExpectUnavailable() {
        Press("StoreButton");
        WaitForDialog("ErrorPrompt");
        EXPECT_EQ(TextOf("ErrorPrompt/TitleText"), "Store Unavailable");
        PressKey("back");
        Seconds(1);
        EXPECT_FALSE(OverlayManager::Instance()->ShowingOverlay());
    }
};

TEST_F(StoreWindowTest, SellsAPackAndGivesItsFreeCoinsOnce) {
    EXPECT_TRUE(IsShown("StoreButton/Pip"));
    EXPECT_FALSE(IsShown("SaleBanner"));
    OpenStore();
    // Barrel is the pack's amount; withBonus is the wallet after the free coins, before anything
    // is bought.
    const std::int64_t barrel = CoinsIn("coins_3"),
                       withBonus = kOpening + OfferedByStore("/bonusCollect/coins");
    EXPECT_EQ(TextOf("coins_3/CoinValueParent"), ToText(barrel, "n0"));
    EXPECT_EQ(TextOf("coins_3/PriceParent"), PriceOf("coins_3"));

    // Delays the answer so that the second press falls into the time when the first is still under
    // way. The backend may be asked just once.
    Do("service CollectStoreBonusCoins late 1");
    Press("CollectButton");
    Press("CollectButton");
    Seconds(2);
    EXPECT_EQ(Backend().TimesAsked("CollectStoreBonusCoins"), 1);
    // The button now counts down to the next free coins. The tolerance covers the seconds that
    // have passed since.
    EXPECT_NEAR(SecondsIn(TextOf("BottomParent/CollectButton")),
                OfferedByStore("/bonusCollect/rechargeSeconds"), 10);
    EXPECT_FALSE(IsShown("StoreButton/Pip"));

    Press("coins_2");
    WaitForObject("PayButton");
    // While the payment sheet is open the game does not count as idle, so waiting for it must
    // fail.
    EXPECT_THROW(WaitUntilIdle(), std::runtime_error);
    PressKey("back");
    WaitForDialog("StoreViewController");
    // Leaving the sheet by the back key is no purchase.
    EXPECT_TRUE(AppStore().Ledger().empty());

    // Presses the price button inside the cell, where the purchase above pressed the cell itself.
    Press("coins_3/Price_Button");
    Press("PayButton");
    WaitForDialog("PurchasePrompt");
    EXPECT_EQ(TextOf("PurchasePrompt/CoinsText"), ToText(barrel, "n0") + "\u00a0");
    EXPECT_EQ(PictureOf("PurchasePrompt/Icon"), "pack-barrel");
    Seconds(2);
    EXPECT_EQ(TextOf("Coins/CoinsText"), ToText(withBonus, "n0")) << "the coins wait for their flight";
    PressKey("back");
    WaitForDialog("StoreViewController");
    Seconds(1);
    PressKey("back");
    // The coins start to fly only after the purchase prompt, the store and this prompt have been
    // closed, so the counter is read after that.
    WaitForDialog("FacebookIncentivePrompt");
    Press("NotNowButton");
    Seconds(4);
    EXPECT_FALSE(OverlayManager::Instance()->ShowingOverlay());
    EXPECT_EQ(TextOf("Coins/CoinsText"), ToText(withBonus + barrel, "n0"));
    ExpectCoins(withBonus + barrel);

    // Opened without a cell, directly after the barrel was bought, to see that the prompt does not
    // keep the barrel's picture.
    Overlays::ShowPurchasePrompt(StoreData::Instance().GetVideoStoreItems());
    EXPECT_EQ(TextOf("EarnedText"), "You have earned:");
    EXPECT_EQ(PictureOf("PurchasePrompt/Icon"), "pack-handful") << "not the last cell's";
}

TEST_F(StoreWindowTest, AFailedPurchaseEndsAlsoWhenItsPromptIsLeftByTheBackKey) {
    OpenStore();
    Do("service AppStore refuse");
    std::vector<bool> answers;
    // Called directly with the cell, so that the answer can be recorded. Leaving the error prompt
    // by the back key must still give one answer and let go of the cell's sprite.
    Engine::TheWorld().FindComponent<StoreViewController>()->ProcessPurchase(
        "coins_6", &WaitForObject("coins_6"), [&](bool success) { answers.push_back(success); });
    Press("PayButton");
    WaitForDialog("ErrorPrompt");
    PressKey("back");
    Seconds(1);
    WaitForDialog("StoreViewController");
    EXPECT_EQ(answers, std::vector{false});
    EXPECT_EQ(StoreData::Instance().CurrentSprite, nullptr);
}

// Each failure must end in the same error prompt and leave the store able to open later, which the
// last part proves with a slow but successful answer.
TEST_F(StoreWindowTest, SaysWhenItCannotOpenAndOpensTheNextTime) {
    for (const char* fault : {"refuse", "broken"}) {
        Do(std::string("service GetStoreLayout ") + fault);
        ExpectUnavailable();
    }
    for (const char* fault : {".ListVirtualGoodsRequest refuse", "AppStoreProducts refuse"}) {
        StoreData::Instance() = StoreData();  // as if no products had arrived at start-up
        Do(std::string("service ") + fault);
        ExpectUnavailable();
    }
    // The products are refused at once while the layout is still on its way. When the layout
    // arrives after the player has left, it must not leave a loading indicator behind.
    StoreData::Instance() = StoreData();
    Do("service AppStoreProducts refuse");
    Do("service GetStoreLayout late 5");  // comes when the player has left
    ExpectUnavailable();
    Seconds(5);
    EXPECT_FALSE(Overlays::ShowingLoadingIndicator());

    Do("service AppStoreProducts late 3");
    Press("StoreButton");
    Seconds(2);
    EXPECT_TRUE(Overlays::ShowingLoadingIndicator());
    int answers = 0;
    // A second request while the first is still running must be answered too. The sum counts
    // successes, so 1 means one call with true.
    StoreData::Instance().UpdateStore([&](bool success) { answers += success; });
    WaitForDialog("StoreViewController");
    EXPECT_EQ(answers, 1);
    EXPECT_EQ(TextOf("coins_1/PriceParent"), PriceOf("coins_1"));
}

TEST_F(StoreWindowTest, APurchaseThatCannotBeginIsAnsweredAndAnUnknownProductIsSoldOut) {
    // Changes the first product in the store's content: its code is unknown and its bundle, cell
    // and picture cannot be found. The window must still open, with a standard picture in the cell
    // and "Sold Out" as the price.
    StartAgainWith({{"store.json", [](boost::json::object& store) {
                         auto& product = store["layout"].at("Products").as_array().front().as_object();
                         product["shortCode"] = "unknown";
                         product["CustomizeProduct"] = {{"assetBundle", "../missing"},
                                                        {"cell", "../../Missing"},
                                                        {"bundleImage", "Missing"}};
                     }}});
    Arrive();
    OpenStore();
    EXPECT_EQ(PictureOf("unknown/BundleImageParent"), "pack-handful");
    EXPECT_EQ(TextOf("unknown/PriceParent"), "Sold Out");
    Press("unknown");
    WaitForDialog("ErrorPrompt");
    Engine::Driver::Seconds(1);
    PressKey("back");
    Engine::Driver::Seconds(1);

    std::vector<bool> answers;
    // The account cannot be read, so the purchase ends before any payment. The caller must hear
    // false once, although it passed no cell.
    Do("service .AccountDetailsRequest refuse");
    Engine::TheWorld().FindComponent<StoreViewController>()->ProcessPurchase(
        "coins_1", nullptr, [&](bool success) { answers.push_back(success); });
    WaitForDialog("ErrorPrompt");
    WaitUntilIdle();
    EXPECT_EQ(answers, std::vector{false});
}

// The backend has removed the player from the league.
TEST_F(StoreWindowTest, ALeagueBonusThatHasChangedStopsThePurchase) {
    (*GlobalData::Instance()->MasterDictionary)["LeaguesSettings"] = R"({"enabled": true})";
    // Puts the league in the player's state in the game only, so that it differs from what the
    // backend knows.
    auto& player = *SlotsGSPlayerState::CurPlayerState;
    player.Level = 5;
    player.LeagueData = std::make_shared<LeagueData>();
    // The tier is an index, so the highest league is the number of leagues minus one.
    player.LeagueData->LeagueTier = int(LeagueConfig::Instance()->Leagues.size()) - 1;
    player.LeagueData->LeagueStars = 1;
    OpenStore();
    EXPECT_THAT(TextOf("League/Bonus"), HasSubstr("(+25%)"));

    std::vector<bool> answers;
    Engine::TheWorld().FindComponent<StoreViewController>()->ProcessPurchase(
        "coins_1", nullptr, [&](bool success) { answers.push_back(success); });
    WaitForDialog("ErrorPrompt");
    // Neither may be there: the purchase stops before the payment sheet, and the window no longer
    // promises the bonus.
    EXPECT_FALSE(IsShown("PayButton") || IsShown("League/Bonus"));
    EXPECT_EQ(answers, std::vector{false});
}

// A bonus that came with the last star of a lower league has no shield of its own.
TEST_F(StoreWindowTest, ADealHasTheShieldOfThePlayersLeague) {
    auto& player = *SlotsGSPlayerState::CurPlayerState;
    player.Level = 5;
    const int gold = LeagueConfig::Instance()->GetTierIndexByName("Gold");
    // The stars change but the tier does not, so both rounds must show the same shield.
    for (const int stars : {2, 5}) {
        player.LeagueData = std::make_shared<LeagueData>(LeagueData{gold, stars, 1, 0, "Gold"});
        Engine::SceneObject& line = Engine::Content::Place("IAM/gp_iamText_League");
        Frames(2);
        EXPECT_EQ(PictureOf("Shield"), "league-shield-gold") << stars;
        // Removes the line and lets two frames pass, so that the next round cannot find the old
        // shield.
        Engine::Destroy(&line);
        Frames(2);
    }
}

TEST_F(StoreWindowTest, TheSaleBeginsByItselfAlsoInTheOpenWindow) {
    // Twenty seconds before the sale begins, which leaves time to open the window and see it
    // without a sale first.
    ComeBackAt(5 * 24h - 20s);
    EXPECT_FALSE(IsShown("SaleBanner"));
    OpenStore();
    Seconds(2);
    EXPECT_FALSE(IsShown("BannerPercent"));
    // Nothing is pressed from here on: the banner and the timer must appear in the window that is
    // already open.
    WaitForObject("SaleBanner");
    Seconds(3);
    EXPECT_TRUE(IsShown("BannerPercent") && IsShown("SaleTimerText"));
}

TEST_F(StoreWindowTest, TheSaleEndsInTheOpenWindowButNotForThoseWhoArePaying) {
    // Twenty-five seconds before the sale ends.
    ComeBackAt(7 * 24h - 25s);
    // Read after the visits rather than taken as kOpening, since the daily wheel has been passed
    // on the way.
    const std::int64_t before = Backend().CoinsInBook();
    EXPECT_TRUE(IsShown("SaleBanner"));
    OpenStore();
    // The sale adds a percentage in whole coins: a pack of 1000 at 50 percent would give 1000 +
    // 500 = 1500. The division drops any fraction.
    const std::int64_t percent = OfferedByStore("/sale/percent"), more = kHandful + kHandful * percent / 100;
    EXPECT_EQ(TextOf("coins_1/CoinValueParent"), ToText(kHandful, "n0"));
    // The cell first shows the plain amount and a moment later the raised one, with the plain
    // amount struck through.
    Seconds(2);
    EXPECT_EQ(TextOf("coins_1/CoinValueParent"), ToText(more, "n0"));
    EXPECT_EQ(TextOf("coins_1/Store_Item_Price_Strikethrough"), ToText(kHandful, "n0"));
    EXPECT_EQ(TextOf("coins_1/BannerPercent"), ToText(percent) + "%");
    EXPECT_THAT(TextOf("SaleTimerText"), HasSubstr("0 days : 0 hours : 0 mins"));

    Press("coins_1");
    // Lets the sale run out while the payment sheet is open. The window returns to plain amounts,
    // but the purchase that began in the sale still brings the raised amount.
    Seconds(25);
    EXPECT_FALSE(IsShown("SaleTimerText") || IsShown("BannerPercent") || IsShown("SaleBanner"));
    EXPECT_EQ(TextOf("coins_1/CoinValueParent"), ToText(kHandful, "n0"));
    Press("PayButton");
    WaitForDialog("PurchasePrompt");
    EXPECT_EQ(TextOf("PurchasePrompt/CoinsText"), ToText(more, "n0") + "\u00a0");
    Press("CenterButton");

    // One second more than the grace period, so the next purchase brings the plain handful. The
    // total below is therefore one raised and one plain pack.
    Engine::TheApplication().Pause(1 + OfferedByStore("/sale/graceSeconds"));
    Press("coins_1");
    Press("PayButton");
    WaitUntilIdle();
    ExpectCoins(before + more + kHandful);
}

TEST_F(StoreWindowTest, APurchaseInAMachineLeavesAWinOnItsWayAlone) {
    Press("HarbourLights");
    WaitUntil([] { return GameViewUIController::Instance() != nullptr; }, "the machine is there");
    WaitUntilIdle();
    Do("outcome BigWin");
    // Holds back the result of the spin, so that the win is already in the backend's book while
    // the game has yet to show it.
    Do("service GetSpin late 3");
    Press("SpinButton");
    Seconds(0.5);
    EXPECT_FALSE(WaitForObject("StoreButton").Get<Engine::Button>()->IsInteractable());

    // A link can still open the store.
    const std::int64_t withWin = Backend().CoinsInBook();
    // Without a win in the book the comparisons below would prove nothing.
    ASSERT_GT(withWin, kOpening);
    GameViewUIController::Instance()->TopBarController()->BuyButtonPressed();
    Press("coins_1");
    Press("PayButton");
    WaitForDialog("PurchasePrompt");
    // The purchase may add its own coins but not take over the backend's balance, or the win would
    // appear before the reels have shown it.
    EXPECT_LT(TheGameState().w->GetCoins(), withWin + kHandful);
    WaitUntilIdle();
    Seconds(5);
    ExpectCoins(withWin + kHandful);
    EXPECT_EQ(TextOf("Coins/CoinsText"), ToText(withWin + kHandful, "n0"));

    Press("BackButton");
    Arrive();
    ExpectCoins(withWin + kHandful);
}

// ---- The special offer ----

struct DryPurse {
    // Static, so it has to be reset afterwards or later tests would start with 50 coins as well.
    DryPurse() { LocalServices::FirstCoins = 50; }
    ~DryPurse() { LocalServices::FirstCoins.reset(); }
};

// DryPurse comes first so that the 50 coins are set before the fixture starts the game. The player
// starts at level 6.
struct SpecialOfferTest : DryPurse, StoreWindowTest {
    SpecialOfferTest() : StoreWindowTest("google", 6) {}
};

TEST_F(SpecialOfferTest, ComesAfterRunningDryAndLastsUntilTheDayEnds) {
    EXPECT_FALSE(IsShown("DealButton"));
    Press("HarbourLights");
    WaitUntil([] { return GameViewUIController::Instance() != nullptr; }, "the machine is there");
    WaitUntilIdle();
    // Running out of coins is what brings the offer; the way through BuyButton leads to the store.
    Overlays::ShowInsufficientFundsPrompt();
    Press("BuyButton");
    WaitForDialog("StoreViewController");
    WaitUntilIdle();
    EXPECT_THAT(TextOf("DealTimerText"), testing::StartsWith("10:59:"));
    EXPECT_EQ(Backend().TimesAsked("SetCurrentSpecialOffer"), 1);

    Engine::SetZone("America/New_York");  // a flight doesn't move the end
    Press("DealButton");
    const std::int64_t deal = CoinsIn("offer_1");
    EXPECT_EQ(TextOf("gp_iamText_Amount"), ToText(deal, "n0"));
    EXPECT_EQ(TextOf("Picture/Button"), PriceOf("offer_1"));
    std::vector<std::string> texts;
    for (const auto* label : WaitForObject("HarbourDeal").GetAllInChildren<Engine::Label>())
        texts.push_back(label->Text());
    EXPECT_THAT(texts, testing::IsSupersetOf({HasSubstr("Not " + ToText(deal / 2, "n0")), HasSubstr("100%"),
                                              HasSubstr("Ends in 10:59:")}));
    Engine::SetZone("");
    WaitUntilIdle();
    EXPECT_FALSE(IsShown("HarbourDeal"));

    Press("DealButton");
    Press("Picture/Button");
    Press("PayButton");
    WaitForDialog("PurchasePrompt");
    WaitUntilIdle();
    ExpectCoins(50 + deal);

    // Returns 20 seconds before the end of the offer. The backend's clock is then moved a minute
    // ahead, past the end, and both the open offer and its button must go within two frames.
    ComeBackAt(24h - 20s);
    Press("DealButton");
    WaitForObject("HarbourDeal");
    ServerDateTime::Instance().SetOffset(Engine::Now() + 1min);
    Frames(2);
    EXPECT_FALSE(IsShown("HarbourDeal"));
    EXPECT_FALSE(IsShown("DealButton"));
}

TEST_F(SpecialOfferTest, IsMadeNeitherTooEarlyNorToThoseWhoHaveCoins) {
    // Each limit only just rules the player out: level 6 is one short of 7, and 50 coins are not
    // below 50.
    for (const auto& [rule, limit] : {std::pair("unlockLevel", 7), {"belowCoins", 50}}) {
        // Clears the changed content first, so that the rule altered in the first round is not
        // still in force in the second.
        std::filesystem::remove_all(settings.data / "content");
        StartAgainWith({{"property_sets/GameConfig.json", [&](boost::json::object& config) {
                             config["SpecialOfferConfig"].as_object()[rule] = limit;
                         }}});
        Arrive();
        GSStoreUtils::CheckForSpecialOffers("outOfCoins", {});
        WaitUntilIdle();
        EXPECT_FALSE(IsShown("DealButton")) << rule;
        StartAgain();
    }
}

TEST_F(StoreWindowTest, AMessageCountsDownByTheBackendsClock) {
    // Sets the backend's clock to midnight, so the remaining times below do not depend on the day
    // of the test.
    ServerDateTime::Instance().SetOffset(std::chrono::sys_days(2030y / 1 / 1));
    // The first end is 76 hours away and is given in whole days. At 29 hours the clock form is
    // used, with hours beyond 24, and an end in the past stays at zero instead of going negative.
    const std::pair<const char*, const char*> cases[] = {{"2030-01-04T04:00:00Z", "3 Days Left"},
                                                         {"2030-01-02T05:00:00Z", "29:00:00"},
                                                         {"2030-01-01T20:05:07Z", "20:05:07"},
                                                         {"2029-12-31T00:00:00Z", "0:00:00"}};
    for (const auto& [end, shown] : cases) {
        Engine::SceneObject& text = Engine::Content::Place("gp_iamText_Text");
        text.Get<ImageMessageCustomText>()->Init(
            std::string(R"({"text": "[TIMER]", "timer": ")") + end + "\"}", &text);
        EXPECT_EQ(text.Get<ImageMessageCustomText>()->TimeRemainingText(), shown);
    }
}

}  // namespace
}  // namespace Slots
