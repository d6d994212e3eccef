/*
 * Answers four requests by reading the offers and the calling player. The static initialiser at
 * the end registers each handler under its request name, which is how calls reach it.
 */
#include "services/backend/Accounts.h"
#include "services/backend/events/Choices.h"

// Requests that the backend knows without the game's events. Their answers have the data at the top.
namespace Services {
namespace {

using boost::json::array;
using boost::json::object;

object AccountDetails(EventCall& call) {
    // Settled before the block is built, so that the answer shows the player as settling leaves
    // them.
    SettleOpenChoice(call);
    return PlayerBlock(call);
}

object PropertySet(EventCall& call) {
    const auto& set = call.offers.PropertySet(call.Text("shortCode"));
    if (set.empty()) throw Refusal("shortCode", "UNKNOWN");
    return {{"propertySet", set}};
}

object ListVirtualGoods(EventCall& call) {
    array goods;
    // A player at level 5 gets goods with an unlockLevel of 5, but not of 6.
    for (const auto& good : call.offers.Store().at("virtualGoods").as_array())
        if (NumberIn<int>(good.as_object(), "unlockLevel") <= call.player.balances.level)
            goods.push_back(good);
    object extras;
    // One empty entry under each good's short code; goods that share a code share the entry.
    for (const auto& good : goods) extras[good.at("shortCode").as_string()] = object();
    return {{"virtualGoods", goods}, {"scriptData", {{"supplementalInfo", std::move(extras)}}}};
}

object FacebookConnect(EventCall& call) {
    const Coins award = call.accounts.ConnectFacebook(call.player, call.Text("accessToken"));
    return {{"userId", call.player.Id()}, {"scriptData", {{"coinsAwarded", award}}}};
}

[[maybe_unused]] const bool stockRequests = AddEvents({{".AccountDetailsRequest", AccountDetails},
                                                       {".PropertySetRequest", PropertySet},
                                                       {".ListVirtualGoodsRequest", ListVirtualGoods},
                                                       {".FacebookConnectRequest", FacebookConnect}});

}  // namespace
}  // namespace Services
