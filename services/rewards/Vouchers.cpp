#include "services/backend/events/Features.h"
#include "services/backend/offers/Occasion.h"

// Vouchers: coins for following a link. A player gets each of them once; one with its days, once each time.
namespace Services {
namespace {

using boost::json::object;

struct RedeemedVouchers {
    std::vector<std::string> ids;
    std::map<std::string, Seconds> dated;  // the date on which each was redeemed, as a moment
};
BOOST_DESCRIBE_STRUCT(RedeemedVouchers, (), (ids, dated))
constexpr Mark<RedeemedVouchers> kRedeemedVouchers{"vouchers"};

const object& Vouchers(const Act& act) { return act.offers.Document("rewards").at("vouchers").as_object(); }

// Goes by the date, which begins once more for who travels west.
bool WasRedeemed(const Act& act, const std::string& id, const Occasion& days) {
    const auto& dated = act.player.Read(kRedeemedVouchers).dated;
    const auto last = dated.find(id);
    return last != dated.end() && last->second / kDay >= DateOf(days.begin);
}

object RedeemVoucher(EventCall& call) {
    const std::string id = call.Text("RewardId");
    const auto* written = Vouchers(call).if_contains(id);
    if (!written) throw Refusal("RewardId", "UNKNOWN");
    const object& voucher = written->as_object();
    if (const auto* when = voucher.if_contains("when")) {
        const Occasion days(when->as_object(), call.now);
        if (!days.isRunning) throw Refusal("RewardId", "OUT_OF_ITS_DAYS");
        if (WasRedeemed(call, id, days)) throw Refusal("RewardId", "ALREADY_REDEEMED");
        call.player.Change(kRedeemedVouchers).dated[id] = DateOf(call.now) * kDay;
    } else {
        auto& redeemed = call.player.Change(kRedeemedVouchers).ids;
        if (std::ranges::count(redeemed, id) > 0) throw Refusal("RewardId", "ALREADY_REDEEMED");
        redeemed.push_back(id);
    }
    const Coins hourly = call.offers.Money().LobbyCoinsAt(call.player.balances.level);
    const Coins coins = NumberIn<Coins>(voucher, "coins") + NumberIn<Coins>(voucher, "hourlyCoins") * hourly;
    return {{"coinsAwarded", Pay(call.player, coins)}, {"player", PlayerBlock(call)}};
}

// Names the voucher whose days these are, as long as the player has not redeemed it. A new player's first day
// has none.
void DescribeVoucher(const Act& act, object& block) {
    auto& name = block["scriptData"].as_object()["voucher"] = "";
    if (act.player.Details().created >= act.Today().begins) return;
    for (const auto& [id, written] : Vouchers(act))
        if (const auto* when = written.as_object().if_contains("when"))
            if (const Occasion days(when->as_object(), act.now);
                days.isRunning && !WasRedeemed(act, id, days))
                name = id;
}

[[maybe_unused]] const bool vouchers = AddEvents({{"RedeemReward", RedeemVoucher}}) &&
                                       AddFeature("vouchers", {.describePlayer = DescribeVoucher});

}  // namespace
}  // namespace Services
