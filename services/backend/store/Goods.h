#pragma once

#include <string>
#include <vector>

#include "services/backend/events/Event.h"

// Goods that are bought with real money. A good of store.json names its kind in "tags". The feature that it
// belongs to says beside its own code what the buyer gets:
//
//     Delivery OpenVault(Act& act, const PaidGood&) { return {act.player.balances.vault}; }
//     const bool vaultGoods = AddGoods("vavur", OpenVault);
namespace Services {

struct AppStoreOrder;

struct PaidGood {
    const boost::json::object& good;  // the entry in store.json
    std::string orderId;
    Seconds paidAt;  // may be days ago, if the purchase was restored
};

struct Delivery {
    Coins coins = 0;                // are added by the caller, and named as "coinsAwarded"
    boost::json::object details{};  // the good's entry in the reply's "supplementalInfo"
};

// Has to deliver in any case, because the good is already paid.
using GoodHandler = Delivery (*)(Act& act, const PaidGood& paid);
bool AddGoods(const std::string& kind, GoodHandler handler);

// Finds a good by the value of a member: `FindGood(offers, "shortCode", "coins_1")`. Null if there is none.
const boost::json::object* FindGood(const Offers& offers, std::string_view member, std::string_view text);

// What a player has bought, the oldest first.
struct PastPurchase {
    std::string shortCode;
    std::int64_t cents = 0;
    Seconds at = 0;
    // Earlier games have not written these.
    std::string order;  // the app store's id
    Coins coins = 0;    // that the player got
};
BOOST_DESCRIBE_STRUCT(PastPurchase, (), (shortCode, cents, at, order, coins))

const std::vector<PastPurchase>& PurchasesOf(const Player& player);

std::vector<std::string> BookedOrders(PlayerBook& book);  // the ids of all
// True if the end of the book is lost, and with it the booking of this order. The game may have had it
// consumed.
bool HasLostBooking(PlayerBook& book, const AppStoreOrder& order);

}  // namespace Services
