/*
 * Works out a pack's coins from its base, the sale and the league bonus, with one sum for both
 * paying and showing. Paying goes by the moment of payment, while the layout and the lobby banner
 * go by the current time. The free coins depend on a moment stored with the player, which the
 * layout shows and collecting moves on.
 */
#include "services/backend/events/Features.h"
#include "services/backend/offers/Occasion.h"
#include "services/backend/store/Goods.h"
#include "services/backend/store/LeagueBonus.h"

// The coin store: the packs on offer, paying them out, the weekly sale, and the free coins.
namespace Services {
namespace {

using boost::json::array;
using boost::json::object;

// The sale that runs at a moment, or the next one.
struct WeeklySale : Occasion {
    WeeklySale(const Offers& offers, Seconds at) : WeeklySale(offers.Store().at("sale").as_object(), at) {}
    WeeklySale(const object& sale, Seconds at)
        : Occasion(sale, at), rules(sale), isEnabled(IsSwitchedOn(sale)) {
        // The dates alone don't make a sale run; it also has to be switched on.
        isRunning = isRunning && isEnabled;
    }

    int Percent() const { return NumberIn<int>(rules, "percent"); }

    // Refers to the sale's rules without copying them, so a sale must not outlive the offers it
    // was made from.
    const object& rules;
    const bool isEnabled;
};

// The league bonus is reckoned on the base and the sale together: with a base of 1000 and a sale
// of 50 percent, it is based on 1500.
struct PackCoins {
    PackCoins(const Act& act, const object& good, int salePercent)
        : base(NumberIn<Coins>(good, "currency1Cost")),
          sale(base * salePercent / 100),
          league(LeagueBonus(act, "storeCoinBonus", base + sale)) {}

    Coins Total() const { return base + sale + league; }

    // The order matters, because members are set as they are declared here, and each one is
    // computed from those before it.
    const Coins base, sale, league;
};

// ---- What is paid ----

// A pack that was chosen in the last minutes of the sale is still paid at the sale's value.
Delivery DeliverPack(Act& act, const PaidGood& paid) {
    const WeeklySale sale(act.offers, paid.paidAt);
    // Either moment is enough. With a grace of 300 seconds, a pack paid 200 seconds after the end
    // is also tested at 100 seconds before it, and gets the sale.
    const Seconds chosenAt = paid.paidAt - NumberIn<Seconds>(sale.rules, "graceSeconds");
    const bool isInSale = sale.isRunning || WeeklySale(act.offers, chosenAt).isRunning;
    return {PackCoins(act, paid.good, isInSale ? sale.Percent() : 0).Total()};
}

// Offers never take part in the sale, but they still earn the league bonus.
Delivery DeliverOffer(Act& act, const PaidGood& paid) { return {PackCoins(act, paid.good, 0).Total()}; }

// ---- What is shown ----

void WriteCoins(const Act& act, object& product, int salePercent) {
    const object* good = FindGood(act.offers, "shortCode", TextIn(product, "shortCode"));
    // A product without a matching good is left in the layout as it is.
    if (!good) return;
    const PackCoins coins(act, *good, TextIn(*good, "tags") == "coins" ? salePercent : 0);
    array bonuses;
    if (coins.sale > 0) {
        bonuses.push_back(
            object{{"name", "Banner Coin Bonus"}, {"percent", salePercent}, {"amount", coins.sale}});
        product["strikethrough"] = coins.base;
    }
    if (coins.league > 0)
        bonuses.push_back(object{{"name", "League Bonus"},
                                 {"percent", LeagueBenefit(act, "storeCoinBonus") * 100},
                                 {"amount", coins.league}});
    product["baseCoinAmount"] = coins.base;
    product["bonuses"] = std::move(bonuses);
    product["totalCoinAmount"] = coins.Total();
}

// Also names the next sale, so that a running game knows when it begins.
object GetStoreLayout(EventCall& call) {
    // This is a copy, so the changes below stay in this reply and don't reach the offers.
    object layout = call.offers.Store().at("layout").as_object();
    object& config = layout["StoreConfig"].as_object();
    const WeeklySale sale(call.offers, call.now);
    if (sale.isEnabled)
        config["SaleTimer"] = {{"startTime", MomentText(sale.begin)}, {"endTime", MomentText(sale.end)}};
    // The timer above is sent for a coming sale too, but the sale's own settings replace those of
    // the store only while it runs.
    if (sale.isRunning)
        for (const auto& [name, value] : sale.rules.at("StoreConfig").as_object()) config[name] = value;

    const auto& bonus = call.offers.Store().at("bonusCollect").as_object();
    // A stored moment of 0 is sent as 1.
    config["StoreBonusCollect"] = {
        {"enabled", true},
        {"NextBonusCollectTime", MomentText(std::max<Seconds>(call.player.Details().nextStoreBonus, 1))},
        {"NextBonusCollectCoins", bonus.at("coins")},
        {"CustomizeProduct", bonus.at("CustomizeProduct")}};

    for (auto& product : layout["Products"].as_array())
        WriteCoins(call, product.as_object(), sale.isRunning ? sale.Percent() : 0);
    return {{"StoreLayout", std::move(layout)}};
}

void TellOfSale(EventCall& call, object& reply) {
    reply["displaySaleBanner"] = WeeklySale(call.offers, call.now).isRunning;
}

// ---- Free coins ----

object CollectStoreBonusCoins(EventCall& call) {
    if (call.now < call.player.Details().nextStoreBonus) throw Refusal("storeBonus", "NOT_READY");

    const auto& bonus = call.offers.Store().at("bonusCollect").as_object();
    auto& next = call.player.ChangeDetails().nextStoreBonus;
    // Counted from now, not from the earlier moment, so waiting longer doesn't save up several
    // bonuses.
    next = call.now + NumberIn<Seconds>(bonus, "rechargeSeconds");
    return {{"coinsAwarded", Pay(call.player, NumberIn<Coins>(bonus, "coins"))},
            {"result", MomentText(next)}};
}

// The variable exists for the calls that set it. They run from left to right and stop at the first
// that returns false.
[[maybe_unused]] const bool coinStore =
    AddGoods("coins", DeliverPack) && AddGoods("offer", DeliverOffer) &&
    AddFeature("sale", {.enterLobby = TellOfSale}) &&
    AddEvents({{"GetStoreLayout", GetStoreLayout}, {"CollectStoreBonusCoins", CollectStoreBonusCoins}});

}  // namespace
}  // namespace Services
