/*
 * Keeps the balances of coins and `ruror`, each with a session total and a delta. Adding and
 * removing change all three sums, while setting replaces the balance alone. Each change ends in
 * `VerifyCoins`, which keeps both balances from going below 0.
 */
#include "game/state/player/Wallet.h"

#include <algorithm>
#include <limits>

#include "game/core/numbers/Numbers.h"

namespace Slots {
namespace {

std::int64_t Negative(std::int64_t amount) {
    constexpr auto most = std::numeric_limits<std::int64_t>::max();
    return -std::max(amount, -most);  // the lowest number has no positive counterpart
}

}  // namespace

Wallet::Wallet(std::int64_t coinBalance, std::int64_t coinsDelta, std::int64_t rurorBalance,
               std::int64_t rurorDelta)
    : coins(coinBalance), deltaCoins(coinsDelta), ruror(rurorBalance), deltaRuror(rurorDelta) {
    VerifyCoins();
}

void Wallet::AddCoins(std::int64_t amount) {
    // The sums can drift apart: removing 100 from a balance of 30 leaves 0, but lowers the session
    // total and the delta by 100.
    for (std::int64_t* sum : {&sessionCoins, &coins, &deltaCoins}) *sum = GameUtils::AddValue(*sum, amount);
    VerifyCoins();
}
void Wallet::RemoveCoins(std::int64_t amount) { AddCoins(Negative(amount)); }

void Wallet::SetCoins(std::int64_t newCoins) {
    coins = newCoins;
    VerifyCoins();
}

void Wallet::AddRuror(std::int64_t amount) {
    for (std::int64_t* sum : {&sessionRuror, &ruror, &deltaRuror}) *sum = GameUtils::AddValue(*sum, amount);
    VerifyCoins();
}
void Wallet::RemoveRuror(std::int64_t amount) { AddRuror(Negative(amount)); }

void Wallet::SetRuror(std::int64_t newRuror) {
    ruror = newRuror;
    VerifyCoins();
}

// Session totals and deltas are left out, since they may be negative.
void Wallet::VerifyCoins() {
    coins = std::max<std::int64_t>(coins, 0);
    ruror = std::max<std::int64_t>(ruror, 0);
}

}  // namespace Slots
