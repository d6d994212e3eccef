#include "services/backend/store/Goods.h"
#include "services/backend/store/LeagueBonus.h"

// The vault. A share of each bet goes into it, and the player pays to open it.
namespace Services {
namespace {

Delivery OpenVault(Act& act, const PaidGood&) {
    Balances& has = act.player.balances;
    const Coins content = std::exchange(has.vault, act.offers.Money().vaultStart);
    ++has.vaultsOpened;
    return {content + LeagueBonus(act, "storeCoinBonus", content),
            {{"prevCoins", has.coins}, {"earnedCoins", content}}};
}

[[maybe_unused]] const bool vaultGoods = AddGoods("vavur", OpenVault);

}  // namespace
}  // namespace Services
