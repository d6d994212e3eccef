#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "game/core/json/Record.h"

// The records that the game shares with the spin service: the results of spins, and the definitions of
// machines. The service decides every result; the game only shows it. Some members are never shown. They
// exist so that a record keeps all its data when it is read and written again.
//
// Reels are counted from 0 at the left, rows from 0 at the top of the visible window. Payouts are coins.
namespace Slots::SpinModel {

using ModelOperations::operator==;
using ModelOperations::GetHashCode;
using ModelOperations::ToString;

// Any value may be absent, which is different from 0 and from an empty value.
using Flag = std::optional<bool>;
using Int32 = std::optional<std::int32_t>;
using Int64 = std::optional<std::int64_t>;
using Float = std::optional<float>;
using Text = std::optional<std::string>;

template <class Value>
using Values = std::optional<std::vector<Value>>;
template <class Value>
using Map = std::optional<RecordMap<Value>>;  // in the order in which the service sends it

// Records are shared, not copied, because the game changes some of them in place.
template <class Record>
using List = std::optional<std::vector<std::shared_ptr<Record>>>;

template <class Value>
bool HasAny(const std::optional<std::vector<Value>>& list) {
    return list && !list->empty();
}

// Returns the sum of an amount over all wins of a list. Absent lists and amounts count as 0.
template <class Win>
std::int64_t Total(const std::optional<std::vector<std::shared_ptr<Win>>>& wins, Int64 Win::* amount) {
    std::int64_t total = 0;
    if (wins)
        for (const auto& win : *wins) total += ((*win).*amount).value_or(0);
    return total;
}

// A rule or feature that the service applies to each spin of a math model. The game finds the definition of a
// feature by its class.
struct Evaluation {
    virtual ~Evaluation() = default;
};

// An entry of a table from which the service draws at random. Its probability is its weight divided by the
// sum of all weights.
struct IWeighted {
    virtual ~IWeighted() = default;

    Int32 Weight;
};

}  // namespace Slots::SpinModel
