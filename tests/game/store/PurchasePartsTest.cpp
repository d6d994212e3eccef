/*
 * Plays the part of the app store in a purchase, so that rare answers can be given at will. The
 * stores send their requests to a NotingBridge, which only writes them down, and the tests then
 * call the store's callbacks with the answer they want. Validators ask over HTTP and get their
 * replies from a ScriptedService. Results arrive as tasks: Wait keeps the pump running until one
 * has ended, and OutcomeOf turns it into the name of its exception class.
 */
#include <gmock/gmock.h>

#include "engine/http/Http.h"
#include "engine/tasks/MainThread.h"
#include "engine/tasks/WorkerPool.h"
#include "game/core/Container.h"
#include "game/core/Errors.h"
#include "game/core/tasks/VexelSafeAsyncManager.h"
#include "game/store/purchase/IAPStoreManager.h"
#include "game/store/purchase/InAppPurchaseInstaller.h"
#include "game/store/purchase/StoreErrors.h"
#include "game/store/purchase/catalog/Catalogs.h"
#include "game/store/purchase/stores/GoogleAndroidIAPStore.h"
#include "game/store/purchase/stores/StoreExternals.h"
#include "game/store/purchase/stores/ZaviruIAPStore.h"
#include "game/store/purchase/validation/BackendValidators.h"
#include "game/store/purchase/validation/LocalValidators.h"
#include "game/store/purchase/validation/ValidationHttpHelpers.h"
#include "services/stores/IapPlugins.h"
#include "tests/support/PlayTest.h"

// Cases that a real app store can cause, but the local one never does.
namespace Slots {
namespace {

using Texts = std::vector<std::string>;

// Takes the place of the platform's side. It never answers, so a request stays open until the test
// calls the matching callback of the store.
struct NotingBridge : IIAPStoreExternals {
    void BridgeRetrieveProducts(const Texts& ids, const std::vector<ProductType>&) override {
        Note("products " + std::to_string(ids.size()));
    }
    void BridgeRetreivePurchases(const std::string& page) override { Note("held " + page); }
    void BridgePurchase(const std::string& id, const std::string&, ProductType) override {
        Note("buy " + id);
    }
    void BridgeConfirmPurchase(const Texts& data) override { Note("consume " + data.front()); }

    void Note(std::string call) {
        // It throws before it notes anything, so calls made while the bridge is broken don't show
        // up in the list.
        if (isBroken) throw std::runtime_error("no bridge");
        calls.push_back(std::move(call));
    }
    Texts calls;
    bool isBroken = false;
};

// Returns the class of the first cause, or "fine" if the task succeeded.
std::string OutcomeOf(const Task<>& task) {
    try {
        task.ThrowFirstCause();
        // No exception can also mean that the task hasn't ended yet, so this has to be asked
        // separately.
        return task.IsCompleted() ? "fine" : "pending";
    } catch (const std::exception& error) {
        const std::string name = Engine::NameOf(typeid(error));
        // The part after the last colon is the bare class name: "std::runtime_error" becomes
        // "runtime_error". Without a colon rfind gives npos, npos + 1 is 0, and the whole name
        // stays.
        return name.substr(name.rfind(':') + 1);
    }
}

class PurchasePartsTest : public Engine::PlayTest {
protected:
    void Wait(const Task<>& task) {
        Engine::Driver::WaitUntil(
            [&] {
                // Completions run only when the pump is called, here from the waiting thread.
                // Without this call a task that depends on one of them would never end.
                pump->CheckForandExecuteTheCompletionInstructionsOfCompletedTasks();
                return task.IsCompleted();
            },
            "the task has ended");
    }

    // The token is put into the text as it is, so it must not contain quotes or backslashes.
    static std::string Receipt(const std::string& token) {
        return R"({"orderId": "order", "productId": "gold", "purchaseTime": 1, "developerPayload": "own", "purchaseToken": ")" +
               token + "\"}";
    }
    // The receipts are JSON texts inside the JSON of the page, hence strings and not objects. A
    // null as the next token marks the last page.
    static std::string Page(const std::string& token, boost::json::value next) {
        return serialize(
            boost::json::object{{"items", boost::json::array{boost::json::string(Receipt(token))}},
                                {"signatures", boost::json::array{"signed"}},
                                {"continuationToken", next}});
    }

    // Members are initialised in the order of their declaration, so the bridge has to stand before
    // the store that takes it, and gold before the product.
    const std::shared_ptr<NotingBridge> bridge = std::make_shared<NotingBridge>();
    const std::shared_ptr<GoogleAndroidIAPStore> google = std::make_shared<GoogleAndroidIAPStore>(bridge);
    const std::shared_ptr<ProductDefinition> gold =
        std::make_shared<ProductDefinition>("gold", ProductType::Durable);
    const std::shared_ptr<Product> product = std::make_shared<Product>(nullptr, gold);
    const std::shared_ptr<VexelSafeAsyncManager> pump = std::make_shared<VexelSafeAsyncManager>();
};

TEST_F(PurchasePartsTest, OneRequestOfAKindIsOpenAndABrokenBridgeLeavesNone) {
    // The exception of the bridge ends up in the task instead of leaving Purchase. The open
    // request must be cleared as well, or the purchase "2" below would be refused.
    bridge->isBroken = true;
    EXPECT_EQ(OutcomeOf(google->Purchase(product, "1")), "runtime_error");
    EXPECT_EQ(OutcomeOf(google->RetrieveProductsTask({gold})), "runtime_error");
    bridge->isBroken = false;

    const auto purchase = google->Purchase(product, "2");
    // A second purchase throws at once and gives no task, and the first one stays open. An answer
    // that can't be read then ends it with a StoreError.
    EXPECT_THROW(google->Purchase(product, "3"), PurchaseAlreadyInProgressException);
    google->OnPurchaseSucceeded("garbage");
    EXPECT_EQ(OutcomeOf(purchase), "StoreError");

    // Both definitions have the same id, so the bridge is asked for one product. The second call
    // comes while the first is open: it makes no request of its own and shares the answer.
    const auto first = google->RetrieveProductsTask({gold, std::make_shared<ProductDefinition>("gold")});
    const auto second = google->RetrieveProductsTask({});
    // "lead" was not asked for and is left out of the result. The price may be a number or a text,
    // and 990000 millionths are 0.99.
    google->OnProductsRetrievedSucceeded(R"([{"productId": "lead", "price_amount_micros": 1},
                                             {"productId": "gold", "type": "subs", "price_amount_micros": "990000"}])");
    ASSERT_EQ(second.Result().size(), 1u);
    EXPECT_EQ(first.Result()[0]->Definition, gold);
    EXPECT_EQ(first.Result()[0]->Metadata->LocalizedPrice, 0.99);

    const auto held = google->RestorePurchases();
    // The token "next" makes the store ask for another page, and the task ends only with the page
    // that has none. Its result holds the purchases of both.
    google->OnRestorePurchasesSucceeded(Page("a", "next"));
    google->OnRestorePurchasesSucceeded(Page("b", nullptr));
    ASSERT_EQ(held.Result().size(), 2u);
    EXPECT_EQ(held.Result()[0]->KVNTransactionId, "own");
    // The list also shows what was not passed on: the refused purchase "3" and the second request
    // for products.
    EXPECT_EQ(bridge->calls, (Texts{"buy gold", "products 1", "held ", "held next"}));
}

TEST_F(PurchasePartsTest, EachStoreHasItsOwnWordsForFailures) {
    ZaviruIAPStore zaviru(bridge);
    // For Google the code after the last "Error: " counts, so the first text is read as 1. A
    // missing code, like one without a class of its own, ends as StorePurchaseOtherException.
    const std::tuple<AbstractIAPStore*, const char*, const char*> cases[] = {
        {google.get(), "Error: x, Error: 1", "StorePurchasePaymentCancelledException"},
        {google.get(), "Error: 17", "StorePurchasePaymentInvalidException"},
        {google.get(), "Error: ", "StorePurchaseOtherException"},
        {&zaviru, "Error: ALREADY_PURCHASED", "StorePurchasePaymentNotAllowedException"},
        {&zaviru, "Error: INVALID_SKU", "StorePurchaseProductInvalidException"},
        {&zaviru, "Error: FAILED", "StorePurchaseOtherException"}};
    for (const auto& [store, text, outcome] : cases) {
        // Each failure has to close its purchase, otherwise the next row for the same store would
        // throw here.
        const auto purchase = store->Purchase(product, "1");
        store->OnPurchaseFailed(text);
        EXPECT_EQ(OutcomeOf(purchase), outcome) << text;
    }
    // The currency sign and the comma between the thousands are dropped. A text without a number
    // must throw and not become a price of 0.
    EXPECT_EQ(zaviru.ParseProducts(R"({"products": {"a": {"sku": "a", "price": "$1,299.50"}}})")[0]
                  ->Metadata->LocalizedPrice,
              1299.5);
    EXPECT_ANY_THROW(zaviru.ParseProducts(R"({"products": {"a": {"sku": "a", "price": "free"}}})"));
}

TEST_F(PurchasePartsTest, ACreditedPurchaseIsDeliveredThoughItCannotBeConsumed) {
    const auto manager =
        std::make_shared<IAPStoreManager>(google, std::make_shared<VexelEditorIAPCatalog>(),
                                          std::make_shared<VexelEditorIAPReceiptValidator>());
    const auto purchase = manager->InitiatePurchase(product);
    // The bridge breaks only after the purchase has been passed on, so it is the consuming that
    // fails. By then the purchase is credited, and a failed task would tell the buyer that it was
    // lost.
    bridge->isBroken = true;
    manager->Internal_OnPurchaseSucceeded(serialize(boost::json::object{{"receipt", Receipt("a")}}));
    Wait(purchase);
    EXPECT_EQ(OutcomeOf(purchase), "fine");
}

TEST_F(PurchasePartsTest, APluginThatFailsIsMadeAgainAndItsFailureEndsTheRequest) {
    using Services::GoogleIapPlugin;
    // The factory is a static that others use too, so the real one is kept and put back below.
    // EXPECT_THROW doesn't leave the test when it fails, so the way back is always reached.
    const auto real = std::exchange(
        GoogleIapPlugin::InstantiateIapPlugin,
        [](const std::string&) -> std::shared_ptr<GoogleIapPlugin> { throw std::runtime_error("not now"); });
    EXPECT_THROW(GoogleAndroidIAPStore("key"), std::runtime_error);
    GoogleIapPlugin::InstantiateIapPlugin = real;

    // The configuration holds a pointer to this object. Being declared first, it is destroyed
    // after the configuration and the container.
    Engine::SceneObject home;
    const auto configuration = std::make_shared<GoogleAndroidInAppPurchaseConfiguration>(
        CatalogType::Custom, ReceiptValidatorType::Custom, "key", &home);
    Container container;
    // The type Custom demands a catalog and a validator of the caller's own. With both set, the
    // same configuration installs.
    EXPECT_THROW(InAppPurchaseInstaller(configuration).InstallBindings(container), ArgumentNullError);
    configuration->InAppPurchaseCatalogOverride = std::make_shared<VexelEditorIAPCatalog>();
    configuration->InAppPurchaseIapReceiptValidatorOverride =
        std::make_shared<VexelEditorIAPReceiptValidator>();
    InAppPurchaseInstaller(configuration).InstallBindings(container);

    // There is no app store on this device.
    const auto products = container.Resolve<IIAPStoreManager>()->FetchProducts();
    Wait(products);
    EXPECT_EQ(OutcomeOf(products), "StoreProductsRetrievalException");
}

// ---- Asking the app store itself ----

struct ScriptedService : Engine::HttpExchange {
    // The n-th request gets the n-th reply. The address is noted first, hence the - 1, and at()
    // throws if a validator asks more often than the case has replies for.
    Engine::HttpReply Send(const Engine::HttpRequest& request) override {
        urls.push_back(request.url);
        return replies.at(urls.size() - 1);
    }
    std::vector<Engine::HttpReply> replies;
    Texts urls;
};

TEST_F(PurchasePartsTest, TheVerdictOfAnAppStoreDecidesWhetherAPurchaseIsKept) {
    const auto status = [](int number) { return Engine::HttpReply{.status = number}; };
    const auto says = [](std::string body) {
        return Engine::HttpReply{.status = 200, .body = std::move(body)};
    };
    const auto iosStatus = [&](int number) { return says(R"({"status": )" + std::to_string(number) + "}"); };
    const auto zaviruAgrees = says(R"({"receiptId": "order", "sku": "gold"})");
    const auto iosAgrees = says(
        R"({"status": 0, "receipt": {"in_app": [{"transaction_id": "order", "product_id": "gold", "quantity": 1}]}})");
    // A case lists the replies in order, the outcome and a part of the last address asked. After a
    // 499 the token is renewed and the question repeated with the new one, so three replies are
    // used up. After a 21007 the sandbox is asked, but only once: a second 21007 is a failure. An
    // empty lastUrl fits each address, so such a case checks the outcome alone.
    const struct {
        bool isIOS;
        std::vector<Engine::HttpReply> replies;
        const char *outcome, *lastUrl;
    } cases[] = {
        {false, {zaviruAgrees}, "fine", "/verify/developer/se%2Fcret/user/..%2Fuser/purchaseToken/to%3Fken"},
        {false,
         {status(499), says(R"({"purchaseToken": "new"})"), zaviruAgrees},
         "fine",
         "/purchaseToken/new"},
        {false, {status(499), status(404)}, "InvalidCredentialsException", "/renew/"},
        {false, {status(400)}, "InvalidReceiptException", ""},
        {false, {status(496)}, "InvalidCredentialsException", ""},
        {false, {status(503)}, "BaseReceiptValidationException", ""},
        {false, {says("{}")}, "BaseReceiptValidationException", ""},
        {true, {iosStatus(21007), iosAgrees}, "fine", "sandbox"},
        {true, {iosStatus(21007), iosStatus(21007)}, "BaseReceiptValidationException", "sandbox"},
        {true, {iosStatus(21003)}, "InvalidReceiptException", "receipts"},
        {true, {iosStatus(21004)}, "InvalidCredentialsException", ""},
        {true, {status(503)}, "ReceiptValidatorStoreConnectionException", ""},
    };

    auto transaction = std::make_shared<ZaviruStoreTransaction>();
    // The "?" here and the "/" in the user and the key would change the meaning of an address.
    // They have to arrive escaped, "to?ken" as "to%3Fken", as the first case checks.
    transaction->Receipt = transaction->PurchaseToken = "to?ken";
    transaction->UserData = {"../user", "US"};
    const ReceiptValidatorOptions options("se/cret");
    const auto zaviru = std::make_shared<ZaviruLocalIAPReceiptValidator>(false, options, pump);
    const auto ios = std::make_shared<IOSLocalIAPReceiptValidator>(false, options, pump);
    const auto service = std::make_shared<ScriptedService>();
    const auto validate = [&](bool isIOS, std::vector<Engine::HttpReply> replies) {
        service->replies = std::move(replies);
        // The number of addresses selects the reply, so it has to start at zero for each
        // validation.
        service->urls.clear();
        const auto task =
            isIOS ? ios->ValidateReceiptTask(transaction) : zaviru->ValidateReceiptTask(transaction);
        Wait(task);
        // The error's text must show neither the key nor the token, whether plain or escaped. The
        // pattern covers both forms, such as "se/cret" and "se%2Fcret".
        EXPECT_THAT(task.Error().what(), testing::Not(testing::ContainsRegex("se(/|%2F)cret|to(.|%3F)ken")));
        return OutcomeOf(task);
    };
    Engine::Http::Serve("https://", service);

    // The store agrees, but with no listener nobody would credit the purchase, so the validation
    // has to fail.
    EXPECT_EQ(validate(false, {zaviruAgrees}), "NoCreditingListenersRegisteredException");
    CreditingEvent &ofZaviru = zaviru->EventCreditPurchase, &ofIOS = ios->EventCreditPurchase;
    // This listener stays registered while the cases run. Their "fine" shows that its refusal
    // doesn't outweigh a later listener that accepts.
    const int refusing = ofZaviru.Add([](const auto&) { return false; });
    EXPECT_EQ(validate(false, {zaviruAgrees}), "CreditingListenerFailedException");

    const auto isGold = [](const PurchaseReceipt& receipt) {
        return receipt.PurchasedItems.at(0).ShortCode == "gold";
    };
    const int last = ofZaviru.Add(isGold), only = ofIOS.Add(isGold);
    for (const auto& [isIOS, replies, outcome, lastUrl] : cases) {
        // The lambda takes the replies by value and moves only its own copy, so they are still
        // there for the message.
        EXPECT_EQ(validate(isIOS, replies), outcome) << replies.front().status << replies.front().body;
        EXPECT_THAT(service->urls.back(), testing::HasSubstr(lastUrl));
    }
    for (const int listener : {refusing, last}) ofZaviru.Remove(listener);
    ofIOS.Remove(only);
    Engine::Http::Serve("https://", nullptr);
}

}  // namespace
}  // namespace Slots
