#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "game/core/json/Record.h"

// The records that the game shares with the spin service: what a spin brought, and how a machine plays. The
// service decides every outcome; the game shows it. What no screen needs is only carried, so that a record
// that is read and written stays whole.
//
// Reels are counted from 0 at the left, rows from 0 at the top of the visible window. Payouts are coins.
namespace Slots::SpinModel {

using ModelOperations::operator==;
using ModelOperations::GetHashCode;
using ModelOperations::ToString;

// Any value may be absent, which is neither 0 nor empty.
using Flag = std::optional<bool>;
using Int32 = std::optional<std::int32_t>;
using Int64 = std::optional<std::int64_t>;
using Float = std::optional<float>;
using Text = std::optional<std::string>;

template <class Value>
using Values = std::optional<std::vector<Value>>;
template <class Value>
using Map = std::optional<RecordMap<Value>>;  // in the order in which the service sends it

// Records are shared by all who hold them: the game edits some in place.
template <class Record>
using List = std::optional<std::vector<std::shared_ptr<Record>>>;

template <class Value>
bool HasAny(const std::optional<std::vector<Value>>& list) {
    return list && !list->empty();
}

// The coins of all wins of a list. An absent list and an absent amount count 0.
template <class Win>
std::int64_t Total(const std::optional<std::vector<std::shared_ptr<Win>>>& wins, Int64 Win::* amount) {
    std::int64_t total = 0;
    if (wins)
        for (const auto& win : *wins) total += ((*win).*amount).value_or(0);
    return total;
}

// A rule or feature that the service applies to each spin of a math model. The game looks one up by its
// class.
struct Evaluation {
    virtual ~Evaluation() = default;
};

// An entry of a table that the service draws from; its chance is its part of the table's whole weight.
struct IWeighted {
    virtual ~IWeighted() = default;

    Int32 Weight;
};

}  // namespace Slots::SpinModel
