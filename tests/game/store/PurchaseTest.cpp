/*
 * Buys coins through local app stores and a local backend that are told to fail at chosen points,
 * then compares the store's ledger, the backend's account and the wallet in the game. A fault is
 * ordered with a "service ..." command before the step it should hit, so the order of Do and Press
 * matters. Most tests let a purchase go wrong and then wait, pause or restart the game to see what
 * becomes of the payment. One group kills the process during the payment, and another sends
 * receipts straight to the backend without any window.
 */
#include <algorithm>
#include <csignal>

#include "game/analytics/IAPAction.h"
#include "game/core/logging/Logger.h"
#include "game/core/stores/Secrets.h"
#include "game/state/SlotsGlobals.h"
#include "game/store/purchase/AskAuthorized.h"
#include "game/ui/deep_links/DeepLinkActionManager.h"
#include "services/backend/client/GSRequests.h"
#include "services/storage/ServiceRecord.h"
#include "tests/game/store/StoreFixture.h"

// A purchase that was paid must never be lost, and never be credited twice.
namespace Slots {
namespace {

// Joins the log messages into one string without separators, which is enough because the tests
// merely ask whether some text occurs in it.
struct Transcript : LogTarget {
    // Appends under the lock, so that messages logged from different threads cannot damage the
    // string.
    void Write(const LogEvent& logEvent) override {
        const std::scoped_lock lock(mutex);
        text += logEvent.message;
    }
    std::mutex mutex;
    std::string text;
};

// The parameter is the store's name. It goes on to StoreFixture, which has to know it before the
// game starts.
class EveryStoreTest : public StoreFixture, public testing::WithParamInterface<std::string> {
protected:
    EveryStoreTest() : StoreFixture(GetParam()) {}

    // Goes by the start of the name, so "ios-direct" gives ".IOSBuyGoodsRequest" just as "ios"
    // does. A name that begins with neither google nor ios falls through to the Zaviru request.
    static std::string BuyRequest() {
        return GetParam().starts_with("google") ? ".GooglePlayBuyGoodsRequest"
               : GetParam().starts_with("ios")  ? ".IOSBuyGoodsRequest"
                                                : ".ZaviruBuyGoodsRequest";
    }

    // Sends the levels from Trace to Fatal to the transcript. The ledger test calls it again after
    // its restart, and both runs end up in the same string.
    void Listen() {
        LoggingConfiguration everything;
        everything.AddTarget("transcript", log);
        everything.AddRule(LogLevel::Trace, LogLevel::Fatal, "transcript");
        everything.Install();
    }

    const std::shared_ptr<Transcript> log = std::make_shared<Transcript>();
};

// Plays the cases one after another in the same running game, so the expected sums add up: an
// extra or lost credit from one case also upsets the checks of the cases after it.
TEST_P(EveryStoreTest, LedgerAccountAndWalletAgreeWhateverFails) {
    // kNotPaid leaves no order and no coins. kBought shows the purchase prompt at once.
    // kBookedLater has been paid too, but the caller hears false and the player first sees an
    // error prompt that says the payment was received.
    enum Fate { kNotPaid, kBought, kBookedLater };
    const std::string backend = BuyRequest();
    // Each text names a service and its fault; the empty one is a purchase without a fault. A
    // refusal by the app store comes before the payment, a refusal by the backend after it, which
    // is why the first is kNotPaid and the second kBookedLater.
    std::vector<std::pair<std::string, Fate>> cases = {{"", kBought},
                                                       {"AppStore refuse", kNotPaid},
                                                       {"AppStore broken", kNotPaid},
                                                       {"AppStore late 2", kBought},
                                                       {"AppStore late 22", kBought},
                                                       {"AppStore silent", kBought},
                                                       {"AppStoreConsuming refuse", kBought},
                                                       {backend + " refuse", kBookedLater},
                                                       {backend + " late 2", kBought},

                                                       {backend + " broken", kBought},
                                                       {backend + " silent", kBought}};
    // These two stores run 15 cases, the other four 11.
    if (GetParam() == "zaviru-direct" || GetParam() == "ios-direct")
        cases.insert(cases.end(), {{"Verification refuse", kBookedLater},
                                   {"Verification broken", kBookedLater},
                                   {"Verification late 2", kBought},
                                   {"Verification silent", kBookedLater}});
    Listen();
    // Counts the paid purchases over all cases. With 11 cases two are not paid, so the ledger ends
    // with 9 orders and the wallet with nine handfuls above the opening sum.
    std::size_t paid = 0;
    for (const auto& [fault, fate] : cases) {
        SCOPED_TRACE(fault);
        if (!fault.empty()) Do("service " + fault);
        // Collects each call of the callback, so the comparison with a vector of one element
        // notices a missing answer as well as a second one.
        std::vector<bool> answers;
        DeepLinkActionManager::MakePurchase("coins_1", IAPEntryPoint::IAM,
                                            [&](bool success) { answers.push_back(success); });
        Press("PayButton");
        WaitForDialog(fate == kBought ? "PurchasePrompt" : "ErrorPrompt");
        // Compared in both directions: the title must appear for kBookedLater and must not appear
        // for a purchase that was not paid. The text is read only if the prompt is there.
        EXPECT_EQ(IsShown("ErrorPrompt") && TextOf("ErrorPrompt/TitleText") == "Payment Received",
                  fate == kBookedLater);
        // Closing the error prompt leads to the purchase prompt within the same case, so the coins
        // are already due in the checks below.
        if (fate == kBookedLater) {
            Press("ErrorPrompt/OkayButton");
            WaitForDialog("PurchasePrompt");
        }
        WaitUntilIdle();
        paid += fate != kNotPaid;
        EXPECT_EQ(answers, std::vector{fate == kBought});
        EXPECT_EQ(AppStore().Ledger().size(), paid);
        ExpectCoins(kOpening + kHandful * std::int64_t(paid));
    }

    // After a restart the sum must be the same and nothing may be held, or a purchase would be
    // credited a second time or still be open.
    StartAgain();
    Listen();
    Arrive();
    ExpectCoins(kOpening + kHandful * std::int64_t(paid));
    EXPECT_EQ(DriverSteps::State().at("held"), 0);

    // Adds the recorded analytics events to the transcript, so that the searches below cover both.
    for (const auto& event : Services::ServiceRecord("analytics/events.jsonl").Read())
        log->text += boost::json::serialize(event);
    // Shows that receipts are reported at all. Without this and the order id below, the search for
    // secrets would also succeed on an empty transcript.
    EXPECT_THAT(log->text, HasSubstr("transactionReceipt"));
    const auto orders = AppStore().Ledger();
    EXPECT_TRUE(log->text.find(orders.front().id) != std::string::npos);
    // The order's id may be written down, but its token, signature and payer and the store's
    // shared secret may not.
    for (const auto& order : orders)
        for (const std::string& secret :
             {order.token, order.signature, order.payer, TheSecrets().storeSharedSecret})
            EXPECT_TRUE(log->text.find(secret) == std::string::npos) << secret;
}

// Both answers to the buy request are unreadable, yet the player must see the purchase prompt, get
// the coins once and leave nothing held in the store.
TEST_P(EveryStoreTest, ABookedPurchaseIsNotCalledFailedThoughNoAnswerCanBeRead) {
    for (int i = 0; i < 2; ++i) Do("service " + BuyRequest() + " broken");
    DeepLinkActionManager::MakePurchase("coins_1", IAPEntryPoint::IAM, {});
    Press("PayButton");
    WaitForDialog("PurchasePrompt");
    WaitUntilIdle();
    ExpectCoins(kOpening + kHandful);
    EXPECT_EQ(AppStore().Held(), 0u);

    // A purchase that was still open would be taken up at this start, so an unchanged sum shows
    // that it was closed.
    StartAgain();
    Arrive();
    ExpectCoins(kOpening + kHandful);
}

// The payment succeeds but the backend refuses it twice, so it stays with the store. It must then
// arrive by itself, in the first round after a pause and in the second after a restart.
TEST_P(EveryStoreTest, WhatWasPaidInVainComesWhenTheGameLoadsAgain) {
    for (const std::string& fault : {std::string("AppStore silent"), std::string("AppStore late 2")}) {
        // Read anew in each round, because the first one leaves a handful more in the wallet.
        const std::int64_t before = TheGameState().w->GetCoins();
        Do("service " + fault);
        for (int i = 0; i < 2; ++i) Do("service " + BuyRequest() + " refuse");  // also when it is asked again
        DeepLinkActionManager::MakePurchase("coins_1", IAPEntryPoint::IAM, {});
        Press("PayButton");
        WaitForDialog("ErrorPrompt");
        WaitUntilIdle();
        ExpectCoins(before);

        if (fault == "AppStore silent")
            Do("pause 1900");
        else
            StartAgain();
        WaitForDialog("PurchasePrompt");
        // The prompt puts a no-break space after the amount, so the expected text needs one too.
        EXPECT_EQ(TextOf("PurchasePrompt/CoinsText"), ToText(kHandful, "n0") + "\u00a0");
        Arrive();
        ExpectCoins(before + kHandful);
        EXPECT_EQ(AppStore().Held(), 0u) << fault;
    }
}

// The refused coins_1 is still held when the answer for coins_3 gets lost. The prompt must show
// the amount of coins_3, so picking just any held purchase would not do.
TEST_P(EveryStoreTest, ALostAnswerIsFoundAmongSeveralHeldPurchases) {
    for (int i = 0; i < 2; ++i) Do("service " + BuyRequest() + " refuse");
    DeepLinkActionManager::MakePurchase("coins_1", IAPEntryPoint::IAM, {});
    Press("PayButton");
    WaitForDialog("ErrorPrompt");
    WaitUntilIdle();

    Do("service AppStore silent");
    DeepLinkActionManager::MakePurchase("coins_3", IAPEntryPoint::IAM, {});
    Press("PayButton");
    WaitForDialog("PurchasePrompt");
    EXPECT_EQ(TextOf("PurchasePrompt/CoinsText"), ToText(CoinsIn("coins_3"), "n0") + "\u00a0");
}

// "editor" is not in this list: its purchases open no payment sheet and leave the ledger empty,
// while these tests press PayButton.
INSTANTIATE_TEST_SUITE_P(Stores, EveryStoreTest,
                         testing::Values("google", "zaviru", "ios", "google-direct", "zaviru-direct",
                                         "ios-direct"));

// ---- The process is killed during a purchase ----

struct Moment {
    const char* fault;
    // If true, the purchase prompt was on the screen before the kill, and the next start must not
    // show it again.
    bool isTold;  // before the end
};

// Uses the fixture's default store, "google", which is why the moments below name the Google
// request.
class KilledPurchaseDeathTest : public StoreFixture, public testing::WithParamInterface<Moment> {};

TEST_P(KilledPurchaseDeathTest, TheCoinsAreThereAtTheNextStartAndToldOnce) {
    // In this style the child process runs the test anew from its beginning instead of going on
    // from a fork, which would copy only the calling thread of a game that may have several.
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    // Closes the game before the child pays and dies; the parent opens it again with StartAgain
    // below.
    Engine::TheApplication().Close();
    // Runs in the child process and ends in its death. The fault is ordered after the sheet has
    // opened, right before the payment.
    const auto payAndDie = [this] {
        StartAgain();
        Arrive();
        OpenStore();
        Press("coins_1");
        WaitForObject("PayButton");
        Do(std::string("service ") + GetParam().fault);
        Press("PayButton");
        Seconds(3);
        // Kills the process only if the screen is as the moment demands. If the prompt is there
        // too early or is missing, the child survives and EXPECT_EXIT fails.
        if (IsShown("PurchasePrompt") == GetParam().isTold) std::raise(SIGKILL);
    };
    EXPECT_EXIT(payAndDie(), testing::KilledBySignal(SIGKILL), "");

    // Two starts follow. If the player was not told, the first must show the prompt and the second
    // must stay quiet; if he was told, both must stay quiet.
    for (bool isTold : {GetParam().isTold, true}) {
        StartAgain();
        if (!isTold) {
            WaitForDialog("PurchasePrompt");
            EXPECT_EQ(TextOf("PurchasePrompt/CoinsText"), ToText(kHandful, "n0") + "\u00a0");
            Arrive();
        }
        WaitForScene("Lobby HUD");
        // Gives a prompt that should not come the time to appear.
        Seconds(4);
        EXPECT_FALSE(OverlayManager::Instance()->ShowingOverlay());
        ExpectCoins(kOpening + kHandful);
        EXPECT_EQ(AppStore().Held(), 0u);
    }
}

// The game is killed after the payment, after a booking that it has not heard of, when the purchase is
// consumed but not told yet, and when it is told but not consumed.
INSTANTIATE_TEST_SUITE_P(Moments, KilledPurchaseDeathTest,
                         testing::Values(Moment{"AppStore silent", false},
                                         Moment{".GooglePlayBuyGoodsRequest silent", false},
                                         Moment{".ListVirtualGoodsRequest late 8", false},
                                         Moment{"AppStoreConsuming refuse", true}));

// ---- Which receipts the backend accepts ----

using ReceiptTest = StoreFixture;

TEST_F(ReceiptTest, OnlyAnOrderOfThisStoreIsBookedAndOnlyOnce) {
    using Order = Services::AppStoreOrder;
    // Returns the backend's error code as text, or "booked" if the reply has no such code.
    const auto ask = [](const Services::GSRequest& request) {
        const auto reply = AskAuthorized(*SlotsGlobals::AuthorizationManagerInstance, request);
        WaitUntil([&] { return reply.IsCompleted(); }, "the backend has answered");
        return reply.Result().GetGSData("error").GetString("verificationError").value_or("booked");
    };
    // The three helpers offer the same order in different forms: receipt and signature, order id
    // and payer, or the receipt alone.
    const auto google = [&](const Order& order) {
        return ask(
            Services::GooglePlayBuyGoodsRequest().SetSignedData(order.receipt).SetSignature(order.signature));
    };
    const auto zaviru = [&](const Order& order) {
        return ask(Services::ZaviruBuyGoodsRequest().SetReceiptId(order.id).SetZaviruUserId(order.payer));
    };
    const auto ios = [&](const Order& order) {
        return ask(Services::IOSBuyGoodsRequest().SetReceipt(order.receipt));
    };

    const Order order = AppStore().Pay(kHandfulId);
    // The receipt names another pack while the signature stays as it was. The payer is changed as
    // well, because the Zaviru request sends the order id and the payer but not the receipt.
    Order forged = order;
    forged.receipt.replace(forged.receipt.find("coins.1"), 7, "coins.6");
    forged.payer = "somebody else";
    Order unsignedOrder = order;
    unsignedOrder.signature = "!";
    // A real payment, but made in a second store with its own database and name.
    const Order foreign =
        Services::LocalAppStore(settings.data / "other.db",
                                Engine::TheApplication().ContentFolder() / "backend/store.json", "other")
            .Pay(kHandfulId);

    EXPECT_EQ(google(unsignedOrder), "2");
    // Each of the three requests must answer "2", which makes "222" when they are joined.
    for (const Order& bad : {forged, foreign}) EXPECT_EQ(google(bad) + zaviru(bad) + ios(bad), "222");
    EXPECT_EQ(google(AppStore().Pay("lanternquay.unknown")), "1");
    // Tries to get a pack without any receipt. The reply is ignored; the account below shows
    // whether coins came of it.
    ask(Services::BuyVirtualGoodsRequest().SetShortCode("coins_6").SetCurrencyType(1).SetQuantity(1));
    EXPECT_EQ(Backend().CoinsInBook(), kOpening);

    EXPECT_EQ(google(order), "booked");
    // An order that is booked once counts as used in all three forms, so each answers "5".
    EXPECT_EQ(google(order) + zaviru(order) + ios(order), "555");
    const auto answerTo = [&](const char* person) {
        return boost::json::serialize(
            Backend().AskAs(person, ".IOSBuyGoodsRequest",
                            boost::json::serialize(boost::json::object{{"receipt", order.receipt}})));
    };
    // Compares the whole reply, so any further detail about the order that is sent to another
    // person fails the test.
    EXPECT_EQ(answerTo("jonas"), R"({"error":{"verificationError":"5"}})")
        << "only the buyer hears what it was";
    EXPECT_EQ(Backend().CoinsInBook(), kOpening + kHandful);
}

// The order is paid before the clock moves back by 432000 seconds, which is five days. The account
// must gain one plain handful, without a sale's extra coins.
TEST_F(ReceiptTest, AClockThatIsSetBackMovesNoPaymentIntoASale) {
    const auto order = AppStore().Pay(kHandfulId);  // paid on a Monday, when there is no sale
    Do("pause -432000");
    Arrive();
    const auto reply = AskAuthorized(*SlotsGlobals::AuthorizationManagerInstance,
                                     Services::IOSBuyGoodsRequest().SetReceipt(order.receipt));
    WaitUntil([&] { return reply.IsCompleted(); }, "the backend has answered");
    EXPECT_EQ(Backend().CoinsInBook(), kOpening + kHandful);
}

struct EditorStoreTest : StoreFixture {
    // This name also makes the player a test account, see ChosenStore.
    EditorStoreTest() : StoreFixture("editor") {}
};

// No PayButton is pressed: the prompt follows the choice of the pack directly. The coins are
// credited although the ledger stays empty.
TEST_F(EditorStoreTest, ATestAccountBuysWithoutASheet) {
    OpenStore();
    EXPECT_EQ(TextOf("coins_1/PriceParent"), "$0.00");
    Press("coins_1");
    WaitForDialog("PurchasePrompt");
    WaitUntilIdle();
    ExpectCoins(kOpening + kHandful);
    EXPECT_TRUE(AppStore().Ledger().empty());
}

}  // namespace
}  // namespace Slots
