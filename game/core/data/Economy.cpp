#include "game/core/data/Economy.h"

#include <boost/json.hpp>

#include "game/core/data/VariableIds.h"
#include "game/core/numbers/Numbers.h"
#include "game/core/text/Format.h"

namespace Slots {
namespace {

constexpr double kAnswerTime = 0.2;

std::string Envelope(std::string_view token, const std::string& data) {
    return boost::json::serialize(boost::json::object{{"id", token}, {"data", data}});
}

std::uint64_t SizeOf(std::int64_t delta) {
    return delta < 0 ? 0 - std::uint64_t(delta) : std::uint64_t(delta);
}

// What a balance becomes; none if it has no room for that.
std::optional<std::uint64_t> Changed(std::uint64_t balance, std::int64_t delta) {
    const std::uint64_t size = SizeOf(delta);
    std::uint64_t changed = 0;
    const bool hasRoom = delta < 0 ? !__builtin_sub_overflow(balance, size, &changed)
                                   : !__builtin_add_overflow(balance, size, &changed);
    return hasRoom ? std::optional(changed) : std::nullopt;
}

}  // namespace

std::string Economy::Transaction(std::string_view id, std::int64_t delta, TransactionDelegate funcSuccess,
                                 TransactionDelegate funcFail, bool bIsFree) {
    DataVar<std::uint64_t>* balance = BeginTransaction(id, delta);
    if (!balance) {
        Answer(std::move(funcFail), "ERROR", [] { return std::string(); });
        return "";
    }

    std::optional<std::uint64_t> changed = Changed(balance->Value(), delta);
    if (!changed && delta < 0 && bIsFree) changed = 0;
    if (changed) {
        if (delta < 0 && !bIsFree && id == CURRENCY_COINS) _runningTallyOfSpentCoins += SizeOf(delta);
        balance->SetValue(*changed);
        Answer(std::move(funcSuccess), "SUCCESS", [this] { return Balances(); });
    } else if (delta < 0) {
        const boost::json::object refusal{{"currencyId", id},
                                          {"adjustmentAdjustment", ToText(delta)},
                                          {"accountBalance", ToText(balance->Value())}};
        Answer(std::move(funcFail), "INSUFFICIENT_FUNDS",
               [refusal] { return boost::json::serialize(refusal); });
    }
    return Envelope("SUCCESS", Balances());
}

bool Economy::TransactionNoResponse(std::string_view id, std::int64_t delta) {
    DataVar<std::uint64_t>* balance = BeginTransaction(id, delta);
    const auto changed = balance && delta != 0 ? Changed(balance->Value(), delta) : std::nullopt;
    if (changed) balance->SetValue(*changed);
    return changed.has_value();
}

bool Economy::GetPlayerBalances(TransactionDelegate func) {
    return Answer(std::move(func), "SUCCESS", [this] { return Balances(); });
}

// The table notes what was asked for last.
DataVar<std::uint64_t>* Economy::BeginTransaction(std::string_view id, std::int64_t delta) {
    DataVar<std::uint64_t>* balance = _table.Find<std::uint64_t>(id);
    if (!balance) return nullptr;
    if (auto* currency = _table.Find<std::string>(EconomyStrings::TRANSACTION_CURRENCY.id))
        currency->SetValue(std::string(id));
    if (auto* value = _table.Find<int>(EconomyInts::TRANSACTION_VALUE.id))
        value->SetValue(GameUtils::Convert(delta));
    return balance;
}

std::string Economy::Balances() const {
    boost::json::object balances;
    _table.ForEach([&]<class T>(const DataVar<T>& variable) {
        if constexpr (std::is_same_v<T, std::uint64_t>) balances[variable.name] = variable.Value();
    });
    return boost::json::serialize(boost::json::object{{"dt", std::move(balances)}});
}

bool Economy::Answer(TransactionDelegate func, const char* token, std::function<std::string()> data) {
    if (!_host) return false;
    _host->StartRoutine(AnswerLater(std::move(func), token, std::move(data)));
    return true;
}

Engine::Routine Economy::AnswerLater(TransactionDelegate func, std::string token,
                                     std::function<std::string()> data) {
    co_await Engine::Seconds(kAnswerTime);
    if (func) func(token, Envelope(token, data()));
}

}  // namespace Slots
