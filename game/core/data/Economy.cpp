/*
 * Applies credits and debits to the unsigned variables of the service's table and answers in JSON.
 * `CoreTransaction` finds the balance and notes the request through `BeginTransaction`, lets
 * `Changed` compute a checked result, stores it, and leaves the callback to a routine that runs
 * later. `Transaction` and `InternalTransaction` only turn its result into text.
 * `TransactionNoResponse` shares the lookup and the check, but neither counts spending nor
 * answers.
 */
#include "game/core/data/Economy.h"

#include <boost/json.hpp>

#include "game/core/data/VariableIds.h"
#include "game/core/numbers/Numbers.h"
#include "game/core/text/Format.h"

namespace Slots {
namespace {

constexpr double kAnswerTime = 0.2;

// `data` is JSON already, but it goes in as a string, so its quotes are escaped and a receiver has
// to parse twice.
std::string Envelope(std::string_view token, const std::string& data) {
    return boost::json::serialize(boost::json::object{{"id", token}, {"data", data}});
}

// Negates after the conversion to unsigned, because the lowest 64-bit value has no positive
// counterpart. For -5 the conversion wraps to 2^64 - 5, and 0 minus that is 5.
std::uint64_t SizeOf(std::int64_t delta) {
    return delta < 0 ? 0 - std::uint64_t(delta) : std::uint64_t(delta);
}

// The new balance; none if it would be below 0 or too large for its type.
std::optional<std::uint64_t> Changed(std::uint64_t balance, std::int64_t delta) {
    const std::uint64_t size = SizeOf(delta);
    std::uint64_t changed = 0;
    // The builtins return true on overflow, hence the negation. A balance of 100 with a delta of
    // -100 gives 0; with -150 the subtraction wraps and there is no result.
    const bool hasRoom = delta < 0 ? !__builtin_sub_overflow(balance, size, &changed)
                                   : !__builtin_add_overflow(balance, size, &changed);
    return hasRoom ? std::optional(changed) : std::nullopt;
}

}  // namespace

std::string Economy::Transaction(std::string_view id, std::int64_t delta, TransactionDelegate funcSuccess,
                                 TransactionDelegate funcFail, bool bIsFree) {
    const auto balances = CoreTransaction(id, delta, std::move(funcSuccess), std::move(funcFail), bIsFree);
    return balances ? Envelope("SUCCESS", balances->Json()) : "";
}

std::string Economy::InternalTransaction(std::string_view id, std::int64_t delta, bool bIsFree) {
    const auto balances = CoreTransaction(id, delta, {}, {}, bIsFree);
    return balances ? balances->Json() : "";
}

std::optional<AccountBalancesResponse> Economy::CoreTransaction(std::string_view id, std::int64_t delta,
                                                                TransactionDelegate funcSuccess,
                                                                TransactionDelegate funcFail, bool bIsFree) {
    DataVar<std::uint64_t>* balance = BeginTransaction(id, delta);
    if (!balance) {
        Answer(std::move(funcFail), "ERROR", [] { return std::string(); });
        return std::nullopt;
    }

    std::optional<std::uint64_t> changed = Changed(balance->Value(), delta);
    // A free debit of 150 from 100 empties the balance and counts as a success. The test for a
    // negative delta keeps an overflowing credit from being turned into 0.
    if (!changed && delta < 0 && bIsFree) changed = 0;
    if (changed) {
        // Counted before the balance is set, so a listener of the balance that reads the tally
        // finds this debit included. Free debits are left out.
        if (delta < 0 && !bIsFree) UpdateRunningCoinTally(id, delta);
        balance->SetValue(*changed);
        // The balances are read when the answer is sent, so they include changes made during the
        // wait.
        Answer(std::move(funcSuccess), "SUCCESS", [this] { return Balances(); });
    } else if (delta < 0) {
        // Built now and captured by value, so the answer reports the balance that led to the
        // refusal, even if it changes during the wait.
        const boost::json::object refusal{{"currencyId", id},
                                          {"adjustmentAdjustment", ToText(delta)},
                                          {"accountBalance", ToText(balance->Value())}};
        Answer(std::move(funcFail), "INSUFFICIENT_FUNDS",
               [refusal] { return boost::json::serialize(refusal); });
    }
    // Success, refusal and overflow all end here. The record only points to the table, so its text
    // shows the balances at the time `Json` is called.
    return AccountBalancesResponse{dt};
}

bool Economy::TransactionNoResponse(std::string_view id, std::int64_t delta) {
    DataVar<std::uint64_t>* balance = BeginTransaction(id, delta);
    // A delta of 0 returns false, though `BeginTransaction` has already noted the request in the
    // table.
    const auto changed = balance && delta != 0 ? Changed(balance->Value(), delta) : std::nullopt;
    if (changed) balance->SetValue(*changed);
    return changed.has_value();
}

bool Economy::GetPlayerBalances(TransactionDelegate func) {
    return Answer(std::move(func), "SUCCESS", [this] { return Balances(); });
}

void Economy::CollectLevelUpBonus(const TransactionDelegate& func) const {
    if (!func) return;
    // Without a bonus the response is an empty text, not an envelope, so callers have to look at
    // the token before parsing.
    if (!levelUpResponse) return func("ERROR", "");
    const boost::json::object bonus{{"economyLevelUp", levelUpResponse->economyLevelUp},
                                    {"economyLevelUpCollect", levelUpResponse->economyLevelUpCollect}};
    func("SUCCESS", Envelope("SUCCESS", boost::json::serialize(bonus)));
}

// Only the size counts: -50 and 50 both raise the tally by 50.
bool Economy::UpdateRunningCoinTally(std::string_view id, std::int64_t adjust) {
    if (id == CURRENCY_COINS) _runningTallyOfSpentCoins += SizeOf(adjust);
    return id == CURRENCY_COINS;
}

// Also notes the latest request in the table.
DataVar<std::uint64_t>* Economy::BeginTransaction(std::string_view id, std::int64_t delta) {
    DataVar<std::uint64_t>* balance = dt->Find<std::uint64_t>(id);
    if (!balance) return nullptr;
    // The currency is written before the value, so a listener of the value finds the matching
    // currency. A table without these two variables still carries out the transaction.
    if (auto* currency = dt->Find<std::string>(EconomyStrings::TRANSACTION_CURRENCY.id, true))
        currency->SetValue(std::string(id));
    if (auto* value = dt->Find<int>(EconomyInts::TRANSACTION_VALUE.id, true))
        value->SetValue(GameUtils::Convert(delta));
    return balance;
}

std::string AccountBalancesResponse::Json() const {
    boost::json::object balances;
    dt->ForEach([&]<class T>(const DataVar<T>& variable) {
        if constexpr (std::is_same_v<T, std::uint64_t>) balances[variable.name] = variable.Value();
    });
    return boost::json::serialize(boost::json::object{{"dt", std::move(balances)}});
}

bool Economy::Answer(TransactionDelegate func, const char* token, std::function<std::string()> data) {
    return StartRoutine(AnswerLater(std::move(func), token, std::move(data)));
}

// The parameters are taken by value because the routine goes on after its caller has returned;
// references could dangle by then.
Engine::Routine Economy::AnswerLater(TransactionDelegate func, std::string token,
                                     std::function<std::string()> data) {
    co_await Engine::Seconds(kAnswerTime);
    if (func) func(token, Envelope(token, data()));
}

}  // namespace Slots
