#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "game/core/data/BaseService.h"
#include "game/core/data/DataTable.h"

namespace Slots {

struct AccountBalancesResponse {
    std::string Json() const;  // {"dt": {"COINS": 100}}, with the current balances

    const ServerDataTable* dt = nullptr;
};

struct LevelUpResponse {
    std::string economyLevelUp, economyLevelUpCollect;
};

// Keeps balances on the device: the unsigned numbers of its table. It answers with a word and a JSON text:
// {"id": "SUCCESS", "data": "{\"dt\": {\"COINS\": 100}}"}. The player's real balances are kept by the
// backend.
class Economy : public BaseService {
public:
    static constexpr std::string_view CURRENCY_COINS = "COINS";

    // `token` is "SUCCESS", "ERROR" or "INSUFFICIENT_FUNDS".
    using TransactionDelegate = std::function<void(const std::string& token, const std::string& response)>;

    // Adds `delta` to a balance. A debit that exceeds the balance is refused; if `bIsFree`, it takes what is
    // left instead. The returned text always has the form of a success, even for a refusal, and is empty for
    // an unknown currency. A credit that would overflow the balance changes nothing and calls neither
    // callback.
    std::string Transaction(std::string_view id, std::int64_t delta, TransactionDelegate funcSuccess,
                            TransactionDelegate funcFail, bool bIsFree = false);
    // Like `Transaction`, but these return only the balances, as a record and as its text.
    std::optional<AccountBalancesResponse> CoreTransaction(std::string_view id, std::int64_t delta,
                                                           TransactionDelegate funcSuccess,
                                                           TransactionDelegate funcFail,
                                                           bool bIsFree = false);
    std::string InternalTransaction(std::string_view id, std::int64_t delta, bool bIsFree = false);
    // Calls no callback. Returns whether the balance has changed.
    bool TransactionNoResponse(std::string_view id, std::int64_t delta);
    bool GetPlayerBalances(TransactionDelegate func);  // false if no answer will come

    void CollectLevelUpBonus(const TransactionDelegate& func) const;  // answers before it returns
    std::optional<LevelUpResponse> levelUpResponse;                   // empty if there is no bonus to collect

    // False if `id` is not the currency that is counted.
    bool UpdateRunningCoinTally(std::string_view id, std::int64_t adjust);
    std::uint64_t RunningTallyOfSpentCoins() const { return _runningTallyOfSpentCoins; }

private:
    DataVar<std::uint64_t>* BeginTransaction(std::string_view id, std::int64_t delta);
    std::string Balances() const { return AccountBalancesResponse{dt}.Json(); }
    bool Answer(TransactionDelegate func, const char* token, std::function<std::string()> data);
    Engine::Routine AnswerLater(TransactionDelegate func, std::string token,
                                std::function<std::string()> data);

    std::uint64_t _runningTallyOfSpentCoins = 0;
};

}  // namespace Slots
