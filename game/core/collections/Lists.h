#pragma once

#include <algorithm>
#include <functional>
#include <utility>

#include "engine/object/Clock.h"

namespace Slots {

// A list may itself be absent: a pointer or an optional one.
template <class List>
bool IsNullOrEmpty(const List& list) {
    if constexpr (requires { list.empty(); })
        return list.empty();
    else
        return !list || list->empty();
}

template <class List, class Item>
bool Contains(const List& list, const Item& item) {
    return std::ranges::find(list, item) != std::ranges::end(list);
}

// The default of its type if there is none.
template <class List>
typename List::value_type Last(const List& list) {
    return list.empty() ? typename List::value_type() : list.back();
}

// Every order is equally likely, the present one too.
template <class List>
void Shuffle(List& list) {
    using std::swap;
    for (int i = int(list.size()) - 1; i > 0; --i)
        if (const int j = Engine::RandomInteger(0, i + 1); j != i)
            swap(list[std::size_t(i)], list[std::size_t(j)]);
}

// The same order for the same seed. What the game draws afterwards does not depend on it.
template <class List>
void Shuffle(List& list, int seed) {
    const auto state = Engine::Random();
    Engine::SeedRandom(std::uint64_t(seed));
    Shuffle(list);
    Engine::Random() = state;
}

// `comparison` is negative, 0 or positive, as the first of its two belongs before, beside or behind the
// other. Equal ones keep their order.
template <class List, class Comparison>
void StableSort(List& list, Comparison comparison) {
    std::stable_sort(list.begin(), list.end(),
                     [&](const auto& a, const auto& b) { return comparison(a, b) < 0; });
}

// Calls a callback that may be absent. An `Event` needs no such help.
template <class... Expected, class... Arguments>
void SafeInvoke(const std::function<void(Expected...)>& callback, Arguments&&... arguments) {
    if (callback) callback(std::forward<Arguments>(arguments)...);
}

}  // namespace Slots
