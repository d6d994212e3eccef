/*
 * Tests the rewards store, where bucks from playing are exchanged for coins, keys and keepsakes,
 * together with the meter that earns them. Some tests go through the dialogs as a player would,
 * from the location permission to the checkout; others post requests straight to the service to
 * see what it refuses. Both compare the outcome with the account's book, which ChangeAccount can
 * alter behind the game's back. Prices and amounts are read from rewards.json, so the tests hold
 * when those figures change.
 */
#include <boost/json.hpp>

#include "engine/http/Http.h"
#include "game/core/text/Format.h"
#include "game/retention/rewards/RewardRequests.h"
#include "game/retention/rewards/dialogs/EmailPattern.h"
#include "game/state/player/Credit.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/ui/deep_links/DeepLinkActionManager.h"
#include "services/identity/Guid.h"
#include "services/identity/IdentityService.h"
#include "services/location/LocalLocation.h"
#include "tests/game/store/StoreFixture.h"
#include "tests/support/CutOffTexts.h"

namespace Slots {
namespace {

using boost::json::object;
using Services::LocalLocation;

constexpr const char* kCheckout = "RealWorldRewardsCollectUserInfoController";

TEST(EmailPatternTest, TakesAddressesAndNothingElse) {
    // A trailing dot after the domain is accepted, and quotes allow spaces, an escaped quote, an @
    // and even a line break if a space follows it.
    for (const char* address : {"a@b.c", "first.last+tag@mail.quay-side.example.", "søren@havn.dk", "a@1.b",
                                R"("a b\"@"@quay.example)", "\"a\r\n b\"@quay.example", R"(""@a.b)"})
        EXPECT_TRUE(IsEmailAddress(address)) << address;
    // The domain needs a dot and a last part without digits at its end, and no part of it may
    // begin or end with a hyphen.
    for (const char* other : {"", "a@quay", "a@quay.", "@a.b", "a..b@a.b", ".a@a.b", "a b@a.b", "a@a.b1",
                              "a@-a.b", "a@a-.b", "a@b@c.d", R"("a\"@a.b)", "\"a\r\nb\"@a.b", "a@a.b\n"})
        EXPECT_FALSE(IsEmailAddress(other)) << other;
}

// Level 8 is the first with the store: RewardMeterTest starts one level lower and finds no tab.
class RewardsTest : public StoreFixture {
protected:
    explicit RewardsTest(int level = 8) : StoreFixture("google", level) {}

    static std::string Me() { return SlotsGSPlayerState::CurPlayerState->userId; }

    // Alters the account in the backend without telling the game. The errand holds `change` by
    // reference, so it has to run before this returns, which is what the frame at the end is for.
    static void ChangeAccount(const std::function<void(Services::Balances&)>& change) {
        Backend().Errands()("", [&, me = Me()](Services::Errand& errand) {
            change(errand.book.Open(me).balances);
            return object();
        });
        Frames(1);
    }

    // Sets the bucks to this amount instead of adding to them, then waits until the game has come
    // to rest.
    static void GiveBucks(std::int64_t bucks) {
        ChangeAccount([&](auto& has) { has.rewardPoints = bucks; });
        Settle();
        WaitUntilIdle();
    }

    // The button is looked up inside the named dialog, since names such as OkayButton and
    // CloseButton occur in several.
    static void Answer(const std::string& dialog, const std::string& button) {
        WaitForDialog(dialog);
        Look(dialog);
        Press(dialog + "/" + button);
    }

    // Saves a screenshot if PICTURES is set to a folder.
    static void Look(const std::string& name) {
        // Cut-off texts in the top overlay fail the test whether or not a picture is saved, so
        // each call is a check as well.
        if (const auto top = OverlayManager::Instance()->TopOverlay())
            EXPECT_THAT(CutOffTexts(top->Host()), testing::IsEmpty()) << name;
        if (const char* folder = std::getenv("PICTURES"))
            SavePicture(std::filesystem::path(folder) / (name + ".png"));
    }

    // Permission is asked for twice, first by the game's own prompt and then by the permission
    // sheet. A test that has already allowed it must not call this again, as it would wait for a
    // prompt that stays away.
    static void AllowLocation() {
        Press("RewardsTab");
        Answer("GeoLocationRequestPrompt", "AllowButton");
        Seconds(1);
        Look("PermissionSheet");
        Press("PermissionSheet/AllowButton");
    }

    static void OpenOffer(const std::string& category, int offer) {
        Press("Category " + category);
        Seconds(1);
        Look(category);
        Press("Offer " + std::to_string(offer));
        Answer("RWR_OfferDetailView", "BuyButton");
    }

    // Goes to the checkout as a player who is asked on the way to connect with Facebook.
    static void GoToCheckout(const std::string& category, int offer) {
        AllowLocation();
        // Passing here does not settle the matter: the same prompt returns when an offer is
        // bought, and there it is accepted.
        Answer("FacebookLoginPromptRealWorldRewards", "PassButton");
        Seconds(1);
        Look("Categories");
        OpenOffer(category, offer);
        Answer("FacebookLoginPromptRealWorldRewards", "ConnectButon");
        Press("FacebookSheet/AllowButton");
        Answer("FacebookSuccessPrompt", "OkayButton");
        Press("CollectButon");
        WaitForDialog(kCheckout);
        // Leaves the checkout open with the terms toggled, so that callers can go on to the form
        // or the ConfirmButton.
        Press("TermsOfServiceToggle");
    }

    // Compares the game's figure, the account's and the text on the screen, so it has to be called
    // where BucksText is shown.
    static void ExpectBucks(std::int64_t bucks) {
        WaitUntilIdle();
        Seconds(4);
        EXPECT_EQ(DriverSteps::State().at("bucks"), bucks);
        EXPECT_EQ(DriverSteps::State().at("accountBucks"), bucks);
        EXPECT_EQ(TextOf("BucksText"), ToText(bucks, "n0"));
    }

    // Offer 21 is the first one of the second category.
    static std::int64_t Of(int offer, const std::string& member) {
        // The tens digit gives the category and the ones digit the place in it, both counted from
        // one: for 21 this reads 21 / 10 - 1 = 1 and 21 % 10 - 1 = 0, thus
        // "/categories/1/offers/0/".
        return Offered("/categories/" + std::to_string(offer / 10 - 1) + "/offers/" +
                           std::to_string(offer % 10 - 1) + "/" + member,
                       "rewards.json");
    }
    static std::int64_t CoinsOf(int offer) { return Of(offer, "coins"); }
    static std::int64_t CostOf(int offer) { return Of(offer, "cost"); }

    // Expects that the store has closed and that the search for a location has ended with it.
    static void ExpectMachines() {
        WaitUntilIdle();
        Seconds(1);
        EXPECT_FALSE(IsShown("RewardsStore"));
        EXPECT_FALSE(IsShown("BackButton"));
        EXPECT_EQ(LocalLocation::OnThisDevice().CurrentStatus(), LocalLocation::Status::Stopped);
    }

    // ---- Requests that do not come from the game ----

    static std::string TokenOf(const std::string& person) {
        // Issues a token for whichever person is named, valid for an hour, so that a test can also
        // speak as a stranger.
        return LocalServices::Instance().Identity().Mint()->Issue(Services::TokenMint::kPerson, person,
                                                                  Engine::Now() + std::chrono::hours(1));
    }

    static Engine::HttpReply Post(const char* kind, const object& request) {
        // The request is wrapped in an object whose one member is named after its kind. The reply
        // is waited for with WaitUntil, so the game goes on running meanwhile.
        const auto reply = Engine::Http::Start({.method = "POST",
                                                .url = RealWorldRewardUtils::GetURL(),
                                                .body = serialize(object{{kind, request}})});
        WaitUntil([&] { return reply.IsCompleted(); }, "the service has answered");
        return reply.Result();
    }

    // Builds a request that is right in all its members and then overwrites those in `changes`. A
    // new RequestId for each call makes two calls two purchases, not one that is repeated. A reply
    // without a result gives an empty string.
    static std::string Buy(int offer, const object& changes = {}) {
        object request{{"PlayerId", Me()},
                       {"PersonToken", TokenOf(Me())},
                       {"ItemId", offer},
                       {"RequestId", Services::NewGuid()},
                       {"Coordinates", {{"Latitude", 50}, {"Longitude", -5}}}};
        for (const auto& [name, value] : changes) request[name] = value;
        const auto reply = Services::GSData::Parse(Post("PurchaseRequest", request).body);
        return reply.GetGSData("PurchaseResponse").GetString("Result").value_or("");
    }
};

TEST_F(RewardsTest, APurchaseWhoseReplyWasLostIsPaidAndDeliveredOnce) {
    // This is exactly the price of both offers, so charging offer 12 twice would show in the
    // balance below.
    GiveBucks(CostOf(12) + CostOf(11));
    GoToCheckout("Coins", 12);
    const std::int64_t coins = Backend().CoinsInBook();
    // The service takes the request but its answer does not arrive, which looks to the player like
    // a lost connection.
    Do("service Rewards silent");
    Answer(kCheckout, "ConfirmButton");
    WaitForDialog("RealWorldRewardPurchaseFailedPrompt");
    EXPECT_TRUE(IsShown("ConnectionErrorText"));
    Answer("RealWorldRewardPurchaseFailedPrompt", "OkayButton");
    // The checkout is still open, and confirming again reports success. The figures below show one
    // charge and one delivery for the two confirmations.
    Answer(kCheckout, "ConfirmButton");
    Answer("RealWorldRewardRedeemedPrompt", "ReturnButton");
    ExpectBucks(CostOf(11));
    ExpectCoins(coins + CoinsOf(12));

    Press("Offer 11");
    Answer("RWR_OfferDetailView", "BuyButton");
    // The toggle pressed in GoToCheckout served the first purchase; this checkout asks anew.
    Answer(kCheckout, "TermsOfServiceToggle");
    Press("ConfirmButton");
    Answer("RealWorldRewardRedeemedPrompt", "ReturnButton");
    ExpectBucks(0);
    ExpectCoins(coins + CoinsOf(12) + CoinsOf(11));

    Press("HistoryButton");
    WaitForDialog("RWR_PurchaseHistoryPrompt");
    EXPECT_EQ(TextOf("RewardText"), ToText(CoinsOf(12), "n0") + " Coins") << "the last row has the earliest";
    Answer("RWR_PurchaseHistoryPrompt", "CloseButton");
    Press("BackButton");
    WaitForObject("Category Keys");
    Press("BackButton");
    ExpectMachines();
}

TEST_F(RewardsTest, AKeepsakeGoesToAConfirmedAddressAloneAndThenIsSoldOut) {
    GiveBucks(CostOf(34));
    GoToCheckout("Keepsakes", 34);
    const auto write = [](const char* field, const char* text) {
        Press(field);
        Type(text);
    };
    write("FirstName", "Ada");
    // The tab key leads from the first name through the last name to the two address fields, so
    // the order of these texts is that of the form.
    for (const char* text : {"Reed", "ada@quay.example", "ada@quay.example"}) {
        PressKey("tab");
        Type(text);
    }
    // One more letter in the first address alone makes the two differ; the same letter in the
    // second one further down makes them equal again.
    write("EmailAddress", "s");
    Press("ConfirmButton");
    Seconds(1);
    Look("Form");
    EXPECT_EQ(TextOf("SecondEmailAddress/ErrorText"), "Email address must match");
    // The form was held back before anything was charged.
    EXPECT_EQ(Backend().BalancesInBook().rewardPoints, CostOf(34));

    write("SecondEmailAddress", "s");
    Press("ConfirmButton");
    Answer("RealWorldRewardRedeemedPrompt", "ReturnButton");
    ExpectBucks(0);
    Look("SoldOut");
    EXPECT_EQ(TextOf("Offer 34/StockText"), "SOLD OUT!");
}

TEST_F(RewardsTest, StaysShutWithoutThePermissionOrAPositionAndOutsideEveryRegion) {
    Press("RewardsTab");
    Answer("GeoLocationRequestPrompt", "AllowButton");
    WaitForObject("PermissionSheet");
    PressKey("back");  // denies, and leaves the store open
    Seconds(1);
    EXPECT_TRUE(IsShown("RewardsStore"));
    Answer("GeoLocationUnavilablePrompt", "CloseButton");
    ExpectMachines();

    Do("location off");
    // The permission is given this time, but there is no position, and the prompt has to name that
    // cause.
    AllowLocation();
    WaitForDialog("GeoLocationUnavilablePrompt");
    EXPECT_THAT(TextOf("DescriptionText"), HasSubstr("GPS"));
    Do("location 0 0");
    // Now there is a position, and each fault spoils the retry that follows it. After both, the
    // next retry gets a real answer: 0, 0 lies in no permitted region.
    for (const char* fault : {"refuse", "silent"}) {
        Do(std::string("service Location ") + fault);
        Press("RetryButton");
        Seconds(1);
        WaitForDialog("GeoLocationUnavilablePrompt");
        EXPECT_EQ(LocalLocation::OnThisDevice().CurrentStatus(), LocalLocation::Status::Stopped) << fault;
    }
    Press("RetryButton");
    WaitForDialog("ErrorPrompt");
    EXPECT_THAT(TextOf("DescriptionText"), HasSubstr("not allowed in your geographic location"));
    EXPECT_FALSE(IsShown("Category Coins"));
    Answer("ErrorPrompt", "OkayButton");
    Press("SupportDesk/BackButton");
    ExpectMachines();

    // The permission is still valid after a restart, and leaving the store stops the search for a location.
    StartAgain();
    Arrive();
    Do("service Location silent");
    Press("RewardsTab");
    Seconds(2);
    // Shows that the search is still running here; otherwise the Stopped in ExpectMachines would
    // prove nothing about leaving.
    EXPECT_EQ(LocalLocation::OnThisDevice().CurrentStatus(), LocalLocation::Status::Initializing);
    Press("AllTab");
    ExpectMachines();

    Do("service Rewards broken");
    Press("RewardsTab");
    WaitForDialog("ErrorPrompt");
    EXPECT_EQ(TextOf("DescriptionText"), "Unable to fetch store rewards");
    ExpectMachines();
}

TEST_F(RewardsTest, TheServiceSellsAndTellsOnlyWhatItMay) {
    // Enough for the three purchases that succeed and one more of offer 11, so that its second
    // refusal cannot be for want of bucks.
    GiveBucks(CostOf(34) + CostOf(21) + 2 * CostOf(11));
    const std::string stranger = TokenOf(Services::NewGuid());
    // Each entry spoils one member of a good request: a made-up token, another person's token, an
    // empty request id, an unknown offer and a place outside the regions.
    for (const object& wrong :
         {object{{"PersonToken", "forged"}}, object{{"PersonToken", stranger}}, object{{"RequestId", ""}},
          object{{"ItemId", 99}}, object{{"Coordinates", {{"Latitude", 0}, {"Longitude", 0}}}}})
        EXPECT_EQ(Buy(11, wrong), "Refused") << wrong;

    const std::int64_t keys = Backend().BalancesInBook().keys;
    EXPECT_EQ(Buy(34), "Success");
    EXPECT_EQ(Buy(33), "Refused") << "too dear";
    EXPECT_EQ(Buy(21), "Success");
    EXPECT_EQ(Buy(11), "Success");
    EXPECT_EQ(Buy(11), "PurchaseLimit");
    // Of the whole sum just the price of one offer 11 is left, so none of the refusals took
    // anything.
    EXPECT_EQ(Backend().BalancesInBook().rewardPoints, CostOf(11));
    EXPECT_EQ(Backend().BalancesInBook().keys, keys + 1);

    // A day later offer 11 can be bought again, while the keepsake stays sold out. The 30,000
    // bucks rule out that its price is the reason.
    Do("pause 86400");
    Arrive();
    GiveBucks(30'000);
    EXPECT_EQ(Buy(34), "Refused") << "sold out";
    EXPECT_EQ(Buy(11), "Success");

    // The history is as private as the purchase: a missing token and one of another person both
    // get 401.
    EXPECT_EQ(Post("PurchaseHistoryRequest", {{"PlayerId", Me()}}).status, 401);
    EXPECT_EQ(Post("PurchaseHistoryRequest", {{"PlayerId", Me()}, {"PersonToken", stranger}}).status, 401);
}

TEST_F(RewardsTest, NoKeyIsSoldThatWouldOpenNothing) {
    StartAgainWithAllMachinesOpen();
    Arrive();
    // The bucks would suffice, so the refusal comes from there being no machine left to unlock,
    // and the balance must stay whole.
    GiveBucks(CostOf(21));
    EXPECT_EQ(Buy(21), "Refused");
    EXPECT_EQ(Backend().BalancesInBook().rewardPoints, CostOf(21));

    AllowLocation();
    Answer("FacebookLoginPromptRealWorldRewards", "PassButton");
    Press("Category Keys");
    Seconds(1);
    Look("NoLockLeft");
    EXPECT_EQ(TextOf("Offer 21/StockText"), "SOLD OUT!");
}

TEST_F(RewardsTest, AVoucherPaysOnce) {
    const std::int64_t coins = Backend().CoinsInBook();
    // An unknown voucher pays nothing and the second "welcome" pays nothing either, which leaves
    // one payment in the sum.
    for (const char* voucher : {"nothing", "welcome", "welcome"}) {
        DeepLinkActionManager::RewardPlayerWithCoins(voucher);
        WaitUntilIdle();
    }
    ExpectCoins(coins + Offered("/vouchers/welcome/coins", "rewards.json"));
}

class RewardMeterTest : public RewardsTest {
protected:
    RewardMeterTest() : RewardsTest(7) {}
};

TEST_F(RewardMeterTest, OpensWithItsLevelPaysWhenFullAndLeadsToTheStore) {
    EXPECT_FALSE(IsShown("RewardsTab"));
    EXPECT_FALSE(IsShown("BucksButton"));
    // The level is raised in the account, and the restart that follows lets the game take it up.
    // With firstSpins at 3 the loop below fills the meter exactly.
    ChangeAccount([](auto& has) { has.level = 8; });
    StartAgainWith({{"property_sets/GameConfig.json",
                     [](auto& config) { config["RewardsConfig"].as_object()["firstSpins"] = 3; }}});
    Arrive();
    Press("HarbourLights");
    WaitForObject("RewardMeter");
    for (int spin = 0; spin < 3; ++spin) {
        WaitUntilIdle();
        Press("BetUp");
        Look("Meter");
        Press("SpinButton");
    }
    Seconds(1.2);
    Look("Burst");
    Answer("RWR_FTUE_InfoPrompt", "NextButton");
    // Read before the lesson ends, because accepting the terms adds another 250, as the balance
    // after it shows.
    const std::int64_t paid = Backend().BalancesInBook().rewardPoints;
    EXPECT_GT(paid, 100);
    Press("NextButton");
    Look("LastLesson");
    Press("DoneButton");
    Answer("RWR_FTUE_TermsPrompt", "AcceptButton");
    ExpectBucks(paid + 250);

    // The meter has begun again: this spin pays nothing and counts as the first of the next round.
    Press("SpinButton");
    ExpectBucks(paid + 250);
    EXPECT_EQ(RealWorldRewardUtils::CurrentProgress->spins, 1);

    Press("BucksButton");
    Answer("InGameAboutRealWorldRewardsPrompt", "RewardStoreButton");
    WaitForDialog("LeaveGamePrompt");
    PressKey("back");  // stays
    WaitUntilIdle();
    Press("BucksButton");
    Answer("InGameAboutRealWorldRewardsPrompt", "RewardStoreButton");
    Answer("LeaveGamePrompt", "ContinueButton");
    WaitForDialog("GeoLocationRequestPrompt");
    EXPECT_TRUE(IsShown("RewardsStore"));
}

TEST_F(RewardMeterTest, IsFilledByTheSpinsSinceItsLevelBeforeTheBarsShowIt) {
    const auto spin = [] {
        Press("SpinButton");
        WaitUntilIdle();
    };
    // One spin before the level and three after it would make the four needed if the early one
    // counted. The reward is still 0 after them, and the progress read in the lobby is 3.
    StartAgainWith({{"property_sets/GameConfig.json",
                     [](auto& config) { config["RewardsConfig"].as_object()["firstSpins"] = 4; }}});
    Arrive();
    Press("HarbourLights");
    WaitForScene("HarbourLights");
    WaitUntilIdle();
    spin();
    ChangeAccount([](auto& has) { has.level = 8; });
    for (int i = 0; i < 3; ++i) spin();
    EXPECT_EQ(Backend().BalancesInBook().rewardPoints, 0);
    // The game learns of the new level on its way back to the lobby, so the meter appears at the
    // next entry.
    Press("BackButton");
    WaitForScene("Lobby HUD");
    WaitUntilIdle();
    EXPECT_EQ(RealWorldRewardUtils::CurrentProgress->spins, 3);
    Press("HarbourLights");
    WaitForObject("RewardMeter");
    WaitUntilIdle();
    // The fourth spin since the level fills the meter, although the game showed no meter during
    // the first three.
    spin();
    EXPECT_GT(Backend().BalancesInBook().rewardPoints, 100);
}

}  // namespace
}  // namespace Slots
