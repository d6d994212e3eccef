#include "services/stores/IapPlugins.h"

#include <atomic>

#include <fmt/format.h>
#include <boost/algorithm/string/classification.hpp>
#include <boost/algorithm/string/split.hpp>
#include <boost/json.hpp>

#include "engine/tasks/MainThread.h"
#include "services/backend/client/GSData.h"
#include "services/stores/LocalAppStore.h"

// Both plugins use the one app store of this machine. Each answers in the form of its own store.
namespace Services {

void PluginMessages::Send(std::string method, std::string text) {
    Engine::MainThread::Post([method = std::move(method), text = std::move(text)] {
        if (Receiver) Receiver(method, text);
    });
}

namespace {

using boost::json::array;
using boost::json::object;
using boost::json::serialize;
using Trouble = LocalAppStore::Trouble;

// Reports a failed request to the game. `wordFor` names the failure as the store does.
LocalAppStore::Failed Reporting(const char* method, const char* (*wordFor)(Trouble)) {
    return [=](Trouble trouble) { PluginMessages::Send(method, std::string("Error: ") + wordFor(trouble)); };
}

std::vector<std::string> Separated(const std::string& joined) {
    std::vector<std::string> ids;
    return boost::algorithm::split(ids, joined, boost::algorithm::is_any_of(","));
}

class LocalGooglePlugin : public GoogleIapPlugin {
public:
    void retrieveProducts(const std::string& ids, const std::string&) override {
        const auto found = [](const std::vector<AppStoreProduct>& products) {
            array skus;
            for (const AppStoreProduct& product : products)
                skus.push_back(object{{"productId", product.id},
                                      {"type", "inapp"},
                                      {"price", product.Price()},
                                      {"price_currency_code", "USD"},
                                      {"price_amount_micros", product.cents * 10'000},
                                      {"title", product.title},
                                      {"description", product.description}});
            PluginMessages::Send("OnProductsRetrievedSucceeded", serialize(skus));
        };
        LocalAppStore::OnThisDevice()->FindProducts(Separated(ids), found,
                                                    Reporting("OnProductsRetrievedFailed", ResponseCode));
    }

    void getPurchases(const std::string&, const std::string& continuation) override {
        const auto page =
            LocalAppStore::OnThisDevice()->HeldAfter(continuation.empty() ? 0 : std::stoll(continuation));
        array items, signatures;
        object customData;
        for (const AppStoreOrder& order : page.orders) {
            items.emplace_back(order.receipt);
            signatures.emplace_back(order.signature);
            customData[order.payload] = order.customData;
        }
        object answer{{"items", items}, {"signatures", signatures}, {"customData", customData}};
        if (page.hasMore) answer["continuationToken"] = std::to_string(page.orders.back().number);
        PluginMessages::Send("OnRestorePurchasesSucceeded", items.empty() ? "" : serialize(answer));
    }

    void purchase(const std::string& id, const std::string& customData, const std::string&) override {
        const auto paid = [](const AppStoreOrder& order) {
            PluginMessages::Send("OnPurchaseSucceeded",
                                 serialize(object{{"receipt", order.receipt},
                                                  {"customData", order.customData},
                                                  {"dataSignature", order.signature}}));
        };
        LocalAppStore::OnThisDevice()->Sell(id, customData, paid,
                                            Reporting("OnPurchaseFailed", ResponseCode));
    }

    void consumePurchase(const std::string& purchaseToken) override {
        LocalAppStore::OnThisDevice()->Consume(purchaseToken);
    }

private:
    static const char* ResponseCode(Trouble trouble) {
        switch (trouble) {
            case Trouble::kCancelled: return "1";
            case Trouble::kUnreachable: return "2";
            case Trouble::kUnknownProduct: return "4";
            default: return "6";
        }
    }
};

class LocalZaviruPlugin : public ZaviruIapPlugin {
public:
    void retrieveProducts(const std::string& ids) override {
        const auto found = [](const std::vector<AppStoreProduct>& products) {
            object byId;
            for (const AppStoreProduct& product : products)
                byId[product.id] = {{"sku", product.id},
                                    {"productType", "CONSUMABLE"},
                                    {"description", product.description},
                                    {"price", product.Price()},
                                    {"title", product.title}};
            PluginMessages::Send("OnProductsRetrievedSucceeded",
                                 serialize(object{{"userData", UserData()}, {"products", byId}}));
        };
        LocalAppStore::OnThisDevice()->FindProducts(Separated(ids), found,
                                                    Reporting("OnProductsRetrievedFailed", StatusName));
    }

    void getPurchases(bool reset) override {
        const auto page = LocalAppStore::OnThisDevice()->HeldAfter(reset ? 0 : _lastListed.load());
        array receipts;
        object customData;
        for (const AppStoreOrder& order : page.orders) {
            receipts.push_back(ReceiptOf(order));
            customData[order.id] = order.customData;
            _lastListed = order.number;
        }
        const object answer{{"receipts", receipts},
                            {"userData", UserData()},
                            {"customData", customData},
                            {"hasMore", page.hasMore}};
        PluginMessages::Send("OnRestorePurchasesSucceeded", receipts.empty() ? "" : serialize(answer));
    }

    void purchase(const std::string& id, const std::string& customData) override {
        const auto paid = [](const AppStoreOrder& order) {
            object answer = ReceiptOf(order);
            answer["requestId"] = order.payload;
            answer["userData"] = UserData();
            answer["customData"] = order.customData;
            PluginMessages::Send("OnPurchaseSucceeded", serialize(answer));
        };
        LocalAppStore::OnThisDevice()->Sell(id, customData, paid, Reporting("OnPurchaseFailed", StatusName));
    }

    void consumePurchase(const std::string& receiptId) override {
        const auto store = LocalAppStore::OnThisDevice();
        if (const auto order = store->FindOrder(receiptId)) store->Consume(order->token);
    }

private:
    static object UserData() {
        return {{"userId", LocalAppStore::OnThisDevice()->Payer()}, {"marketplace", "US"}};
    }

    static object ReceiptOf(const AppStoreOrder& order) {
        return {{"receiptId", order.id},
                {"sku", order.product},
                {"productType", "CONSUMABLE"},
                {"purchaseDate", std::to_string(order.paidAt * 1000)},
                {"purchaseToken", order.token}};
    }

    // This store has no status for a cancelled purchase.
    static const char* StatusName(Trouble trouble) {
        return trouble == Trouble::kUnknownProduct ? "INVALID_SKU" : "FAILED";
    }

    std::atomic<std::int64_t> _lastListed = 0;
};

}  // namespace

decltype(GoogleIapPlugin::InstantiateIapPlugin) GoogleIapPlugin::InstantiateIapPlugin =
    [](const std::string&) { return std::make_shared<LocalGooglePlugin>(); };

decltype(ZaviruIapPlugin::InstantiateIapPlugin) ZaviruIapPlugin::InstantiateIapPlugin = [] {
    return std::make_shared<LocalZaviruPlugin>();
};

}  // namespace Services
