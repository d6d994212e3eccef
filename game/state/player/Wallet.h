#pragma once

#include <cstdint>

namespace Slots {

// The player's balances as the screens show them: coins, and ruror, the currency for real-world rewards. Wins
// and bets change them at once, and the backend's next reply corrects them. A sum never exceeds the range of
// its type, and no balance falls below 0.
class Wallet {
public:
    Wallet() = default;
    Wallet(std::int64_t coins, std::int64_t coinsDelta, std::int64_t ruror, std::int64_t rurorDelta);

    void AddCoins(std::int64_t amount);  // a negative amount takes coins away
    void RemoveCoins(std::int64_t amount);
    bool CheckCoins(std::int64_t amount) const { return coins >= amount; }  // whether this amount can be paid
    std::int64_t GetCoins() const { return coins; }
    void SetCoins(std::int64_t newCoins);
    void SetCoinsDelta(std::int64_t newCoinsDelta) { deltaCoins = newCoinsDelta; }

    void AddRuror(std::int64_t amount);
    void RemoveRuror(std::int64_t amount);
    bool CheckRuror(std::int64_t amount) const { return ruror >= amount; }
    std::int64_t GetRuror() const { return ruror; }
    void SetRuror(std::int64_t newRuror);
    void SetRurorDelta(std::int64_t newRurorDelta) { deltaRuror = newRurorDelta; }

    void VerifyCoins();

    // For each balance also the sum of its changes: since it was last set, and since the wallet was made.
    std::int64_t coins = 0, deltaCoins = 0, sessionCoins = 0;
    std::int64_t ruror = 0, deltaRuror = 0, sessionRuror = 0;
};

}  // namespace Slots
