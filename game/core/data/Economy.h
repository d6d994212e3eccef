#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/scene/Component.h"
#include "game/core/data/DataTable.h"

namespace Slots {

// Keeps balances in a table and answers as a service far away would: a little later, with a word and a JSON
// text, {"id": "SUCCESS", "data": "{\"dt\": {\"COINS\": 100}}"}. The player's real balances are the
// backend's.
class Economy : public Engine::Object {
public:
    static constexpr std::string_view CURRENCY_COINS = "COINS";

    // "SUCCESS", "ERROR" or "INSUFFICIENT_FUNDS".
    using TransactionDelegate = std::function<void(const std::string& token, const std::string& response)>;

    // The balances are the table's unsigned numbers. The answers wait on the component; without one there are
    // none.
    Economy(Engine::Component* host, ServerDataTable& table) : _host(host), _table(table) {}

    // Adds to a balance or takes from it. A debit that exceeds the balance is refused, unless it is free:
    // then it takes what is there. The text is the answer to a success, even for a refusal; empty for an
    // unknown currency. A credit for which the balance has no room changes nothing, and nobody hears of it.
    std::string Transaction(std::string_view id, std::int64_t delta, TransactionDelegate funcSuccess,
                            TransactionDelegate funcFail, bool bIsFree = false);
    // Without an answer: whether the balance has changed.
    bool TransactionNoResponse(std::string_view id, std::int64_t delta);
    bool GetPlayerBalances(TransactionDelegate func);  // false: there is nothing to wait on

    std::uint64_t RunningTallyOfSpentCoins() const { return _runningTallyOfSpentCoins; }

private:
    DataVar<std::uint64_t>* BeginTransaction(std::string_view id, std::int64_t delta);
    std::string Balances() const;
    bool Answer(TransactionDelegate func, const char* token, std::function<std::string()> data);
    Engine::Routine AnswerLater(TransactionDelegate func, std::string token,
                                std::function<std::string()> data);

    Engine::Ref<Engine::Component> _host;
    ServerDataTable& _table;
    std::uint64_t _runningTallyOfSpentCoins = 0;
};

}  // namespace Slots
