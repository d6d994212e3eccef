#pragma once

#include <algorithm>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace Slots {

// A map that keeps the order of its JSON, because some screens show it. It searches one by one, so it is
// meant for a few dozen names.
template <class T>
class RecordMap {
public:
    using Entry = std::pair<std::string, T>;

    RecordMap() = default;
    RecordMap(std::initializer_list<Entry> entries) : _entries(entries) {}

    const T* Find(std::string_view name) const { return const_cast<RecordMap*>(this)->Find(name); }
    T* Find(std::string_view name) {  // null if there is no such name
        const auto found = std::ranges::find(_entries, name, &Entry::first);
        return found == _entries.end() ? nullptr : &found->second;
    }
    T& operator[](std::string_view name) {  // appends a new name at the end
        if (T* value = Find(name)) return *value;
        return _entries.emplace_back(name, T()).second;
    }

    std::size_t size() const { return _entries.size(); }
    bool empty() const { return _entries.empty(); }
    auto begin() const { return _entries.begin(); }
    auto end() const { return _entries.end(); }
    auto begin() { return _entries.begin(); }
    auto end() { return _entries.end(); }

    const std::vector<Entry>& Entries() const { return _entries; }
    std::vector<Entry>& Entries() { return _entries; }

private:
    std::vector<Entry> _entries;
};

}  // namespace Slots
