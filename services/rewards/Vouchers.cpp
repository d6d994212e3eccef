// Vouchers: coins for following a link, once for each player.
#include "services/backend/events/Event.h"

namespace Services {
namespace {

struct RedeemedVouchers {
    std::vector<std::string> ids;
};
BOOST_DESCRIBE_STRUCT(RedeemedVouchers, (), (ids))
constexpr Mark<RedeemedVouchers> kRedeemedVouchers{"vouchers"};

boost::json::object RedeemVoucher(EventCall& call) {
    const std::string id = call.Text("RewardId");
    const auto coins = GSData(call.offers.Document("rewards")).GetGSData("vouchers").GetLong(id);
    if (!coins) throw Refusal("RewardId", "UNKNOWN");
    auto& redeemed = call.player.Change(kRedeemedVouchers).ids;
    if (std::ranges::count(redeemed, id) > 0) throw Refusal("RewardId", "ALREADY_REDEEMED");
    redeemed.push_back(id);
    return {{"coinsAwarded", Pay(call.player, *coins)}, {"player", PlayerBlock(call)}};
}

[[maybe_unused]] const bool vouchers = AddEvents({{"RedeemReward", RedeemVoucher}});

}  // namespace
}  // namespace Services
