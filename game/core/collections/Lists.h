#pragma once

#include <algorithm>
#include <functional>
#include <utility>

#include "engine/object/Clock.h"

namespace Slots {

// The list may itself be absent: a null pointer or an empty `std::optional`.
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

// A default value if the list is empty.
template <class List>
typename List::value_type Last(const List& list) {
    return list.empty() ? typename List::value_type() : list.back();
}

// Every order is equally likely, also the present one.
template <class List>
void Shuffle(List& list) {
    using std::swap;
    for (int i = int(list.size()) - 1; i > 0; --i)
        if (const int j = Engine::RandomInteger(0, i + 1); j != i)
            swap(list[std::size_t(i)], list[std::size_t(j)]);
}

// The same seed gives the same order. The game's own random numbers go on as if nothing had been drawn.
template <class List>
void Shuffle(List& list, int seed) {
    const auto state = Engine::Random();
    Engine::SeedRandom(std::uint64_t(seed));
    Shuffle(list);
    Engine::Random() = state;
}

// `comparison` returns a negative number, 0 or a positive one, if its first argument belongs before, beside
// or behind the second. Equal items keep their order.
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
