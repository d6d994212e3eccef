#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "game/core/data/BaseService.h"
#include "game/core/data/DataTable.h"

namespace Slots {

struct AccountBalancesResponse {
    std::string Json() const;  // {"dt": {"COINS": 100}}, as they are now

    const ServerDataTable* dt = nullptr;
};

struct LevelUpResponse {
    std::string economyLevelUp, economyLevelUpCollect;
};

// Keeps balances, the unsigned numbers of its table, and answers with a word and a JSON text:
// {"id": "SUCCESS", "data": "{\"dt\": {\"COINS\": 100}}"}. The player's real balances are the backend's.
class Economy : public BaseService {
public:
    static constexpr std::string_view CURRENCY_COINS = "COINS";

    // "SUCCESS", "ERROR" or "INSUFFICIENT_FUNDS".
    using TransactionDelegate = std::function<void(const std::string& token, const std::string& response)>;

    // Adds to a balance or takes from it. A debit that exceeds the balance is refused, unless it is free:
    // then it takes what is there. The text is the answer to a success, even for a refusal; empty for an
    // unknown currency. A credit for which the balance has no room changes nothing, and nobody hears of it.
    std::string Transaction(std::string_view id, std::int64_t delta, TransactionDelegate funcSuccess,
                            TransactionDelegate funcFail, bool bIsFree = false);
    // The same with the balances alone for a result, as a record and as its text.
    std::optional<AccountBalancesResponse> CoreTransaction(std::string_view id, std::int64_t delta,
                                                           TransactionDelegate funcSuccess,
                                                           TransactionDelegate funcFail,
                                                           bool bIsFree = false);
    std::string InternalTransaction(std::string_view id, std::int64_t delta, bool bIsFree = false);
    // Without an answer: whether the balance has changed.
    bool TransactionNoResponse(std::string_view id, std::int64_t delta);
    bool GetPlayerBalances(TransactionDelegate func);  // false: there is nothing to wait on

    void CollectLevelUpBonus(const TransactionDelegate& func) const;  // answers at once
    std::optional<LevelUpResponse> levelUpResponse;                   // none: there is nothing to collect

    bool UpdateRunningCoinTally(std::string_view id, std::int64_t adjust);  // false: it is another currency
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
