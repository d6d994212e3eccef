#pragma once

#include <string>
#include <vector>

#include "services/backend/events/Event.h"

// What is bought with real money. A good of store.json names its kind in "tags", and the feature that it
// belongs to says beside its own code what the buyer gets:
//
//     Delivery OpenVault(Act& act, const PaidGood&) { return {act.player.balances.vault, {{"earnedCoins",
//     ...}}}; } const bool vaultGoods = AddGoods("vavur", OpenVault);
namespace Services {

struct PaidGood {
    const boost::json::object& good;  // as store.json has it
    std::string orderId;
    Seconds paidAt;  // may be days ago, if it was restored
};

struct Delivery {
    Coins coins = 0;                // the caller pays them, and names them as "coinsAwarded"
    boost::json::object details{};  // the good's entry in the reply's "supplementalInfo"
};

// Paid is paid: a handler checks nothing, and does not refuse.
using GoodHandler = Delivery (*)(Act& act, const PaidGood& paid);
bool AddGoods(const std::string& kind, GoodHandler handler);

// The one whose member has this text: `FindGood(offers, "shortCode", "coins_1")`. None if there is none.
const boost::json::object* FindGood(const Offers& offers, std::string_view member, std::string_view text);

// What a player has bought, the oldest first.
struct PastPurchase {
    std::string shortCode;
    std::int64_t cents = 0;
    Seconds at = 0;
};
BOOST_DESCRIBE_STRUCT(PastPurchase, (), (shortCode, cents, at))

const std::vector<PastPurchase>& PurchasesOf(const Player& player);

}  // namespace Services
