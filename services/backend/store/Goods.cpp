#include "services/backend/store/Goods.h"

#include "services/stores/LocalAppStore.h"

// The requests that buy something. An order that the app store confirms is booked only once, whoever presents
// it, and in the form of whichever store.
namespace Services {
namespace {

using boost::json::array;
using boost::json::object;

struct BookedReceipt {
    std::string player, store;
};
BOOST_DESCRIBE_STRUCT(BookedReceipt, (), (player, store))
constexpr Shared<BookedReceipt> kReceipts{"receipt"};  // by order id

struct PurchaseHistory {
    std::vector<PastPurchase> purchases;
};
BOOST_DESCRIBE_STRUCT(PurchaseHistory, (), (purchases))
constexpr Mark<PurchaseHistory> kPurchaseHistory{"purchases"};

// Errors. After "3" and "4" the game keeps the purchase and tries again; after the others it consumes the
// purchase.
constexpr const char *kNoSuchGood = "1", *kInvalidReceipt = "2", *kStoreUnreachable = "3",
                     *kWronglySetUp = "4", *kAlreadyBooked = "5";

Refusal Unverified(const char* code) { return {"verificationError", code}; }

// Tells the buyer, and nobody else, what the order has brought: the first answer may never have arrived.
Refusal AlreadyBooked(const Player& player, const std::string& order) {
    object errors = {{"verificationError", kAlreadyBooked}};
    const auto& purchases = PurchasesOf(player);
    if (const auto own = std::ranges::find(purchases, order, &PastPurchase::order); own != purchases.end())
        errors["booked"] = {{"shortCode", own->shortCode}, {"coinsAwarded", own->coins}};
    return Refusal(std::move(errors));
}

std::map<std::string, GoodHandler, std::less<>>& GoodHandlers() {
    static std::map<std::string, GoodHandler, std::less<>> handlers;
    return handlers;
}

Delivery Deliver(Act& act, const PaidGood& paid) {
    const auto handler = GoodHandlers().find(TextIn(paid.good, "tags"));
    if (handler == GoodHandlers().end()) throw Unverified(kWronglySetUp);
    Delivery delivery = handler->second(act, paid);
    Pay(act.player, delivery.coins);
    return delivery;
}

object ReplyTo(const PaidGood& paid, Delivery delivery) {
    const std::string shortCode = TextIn(paid.good, "shortCode");
    delivery.details["shortCode"] = shortCode;
    const auto listOf = [](boost::json::value one) { return array(1, one); };
    return {{"transactionIds", listOf(boost::json::string(paid.orderId))},
            {"boughtItems", listOf(object{{"shortCode", shortCode}, {"quantity", 1}})},
            {"scriptData", object{{"coinsAwarded", delivery.coins},
                                  {"supplementalInfo", listOf(std::move(delivery.details))}}}};
}

// The receipt may be damaged, but the buyer's own record was written with it. Earlier games have not written
// the order's id there; the book's clock may have gone ahead of the device's since.
bool HasBought(const Player& player, const AppStoreOrder& order, const std::string& shortCode,
               Seconds paidAt) {
    return std::ranges::any_of(PurchasesOf(player), [&](const PastPurchase& past) {
        if (!past.order.empty()) return past.order == order.id;
        return past.shortCode == shortCode && (past.at == paidAt || past.at == order.paidAt);
    });
}

object BookOrder(EventCall& call, const std::optional<AppStoreOrder>& order, const std::string& store) {
    if (!order) throw Unverified(kInvalidReceipt);
    if (call.book.Find(kReceipts, order->id)) throw AlreadyBooked(call.player, order->id);
    const object* good = FindGood(call.offers, store + "ProductId", order->product);
    if (!good) throw Unverified(kNoSuchGood);

    // The app store uses the device's clock, which may have been set back, even since the payment.
    const Seconds paidAt = std::min(call.now, order->paidAt + call.now - SecondsNow());
    const std::string shortCode = TextIn(*good, "shortCode");
    if (HasBought(call.player, *order, shortCode, paidAt)) throw AlreadyBooked(call.player, order->id);
    call.book.WaitForDisk();  // once it is booked, the app store consumes the purchase
    call.book.Change(kReceipts, order->id) = {call.player.Id(), store};
    const PaidGood paid{*good, order->id, paidAt};
    Delivery delivery = Deliver(call, paid);
    call.player.Change(kPurchaseHistory)
        .purchases.push_back({shortCode, PriceInCents(*good), paidAt, order->id, delivery.coins});
    return ReplyTo(paid, std::move(delivery));
}

std::shared_ptr<LocalAppStore> TheAppStore() {
    if (!LocalAppStore::IsInstalled()) throw Unverified(kStoreUnreachable);
    return LocalAppStore::OnThisDevice();
}

object BuyFromGooglePlay(EventCall& call) {
    return BookOrder(call, TheAppStore()->FindSigned(call.Text("signedData"), call.Text("signature")),
                     "googlePlay");
}

object BuyFromZaviru(EventCall& call) {
    auto order = TheAppStore()->FindOrder(call.Text("receiptId"));
    if (order && order->payer != call.Text("zaviruUserId")) order.reset();
    return BookOrder(call, order, "zaviruStore");
}

object BuyFromIOS(EventCall& call) {
    return BookOrder(call, TheAppStore()->FindByReceipt(call.Text("receipt")), "iosAppStore");
}

object BuyWithoutReceipt(EventCall& call) {
    if (!call.isTestAccount) throw Refusal("account", "NO_TEST_ACCOUNT");
    const object* good = FindGood(call.offers, "shortCode", call.Text("shortCode"));
    if (!good) throw Refusal("shortCode", "UNKNOWN");
    const PaidGood paid{*good, call.Text("requestId"), call.now};
    return ReplyTo(paid, Deliver(call, paid));
}

[[maybe_unused]] const bool buyRequests = AddEvents({{".GooglePlayBuyGoodsRequest", BuyFromGooglePlay},
                                                     {".ZaviruBuyGoodsRequest", BuyFromZaviru},
                                                     {".IOSBuyGoodsRequest", BuyFromIOS},
                                                     {".BuyVirtualGoodsRequest", BuyWithoutReceipt}});

}  // namespace

bool AddGoods(const std::string& kind, GoodHandler handler) {
    return GoodHandlers().emplace(kind, handler).second;
}

const object* FindGood(const Offers& offers, std::string_view member, std::string_view text) {
    for (const auto& good : offers.Store().at("virtualGoods").as_array())
        if (TextIn(good.as_object(), member) == text) return &good.as_object();
    return nullptr;
}

std::vector<std::string> BookedOrders(PlayerBook& book) { return book.Keys(kReceipts); }

bool HasLostBooking(PlayerBook& book, const AppStoreOrder& order) {
    return book.LatestTime() != 0 && order.paidAt > book.LatestTime() && !book.Find(kReceipts, order.id);
}

const std::vector<PastPurchase>& PurchasesOf(const Player& player) {
    return player.Read(kPurchaseHistory).purchases;
}

}  // namespace Services
