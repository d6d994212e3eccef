/*
 * Stores values by name in three separate lists, for texts, ints and longs. The setters only
 * overwrite entries and notify nobody; `GameObjectConfigHandler` and `GameObjectGroup` read the
 * lists in each frame and find changes by themselves.
 */
#include "game/effects/object_config/GameObjectDataConfig.h"

#include "engine/object/Described.h"

namespace Slots {

using Engine::Component;
DESCRIBED(GameObjectDataConfig, Component);

// `Entry` is deduced from the list alone, and the value is converted to the type of its entries.
template <class Entry>
static void WriteAll(std::vector<Entry>& entries, std::string_view name,
                     const decltype(Entry::value)& value) {
    for (Entry& entry : entries)
        if (entry.name == name) entry.value = value;
}

template <class Entry>
static std::optional<decltype(Entry::value)> ReadFirst(const std::vector<Entry>& entries,
                                                       std::string_view name) {
    const auto found = std::ranges::find(entries, name, &Entry::name);
    return found == entries.end() ? std::nullopt : std::optional(found->value);
}

void GameObjectDataConfig::SetString(std::string_view name, const std::string& value) {
    WriteAll(DataStrings, name, value);
}
void GameObjectDataConfig::SetInt(std::string_view name, std::int32_t value) {
    WriteAll(DataInts, name, value);
}
void GameObjectDataConfig::SetLong(std::string_view name, std::int64_t value) {
    WriteAll(DataLongs, name, value);
}

std::optional<std::string> GameObjectDataConfig::GetString(std::string_view name) const {
    return ReadFirst(DataStrings, name);
}
// Looks at the ints only, so a name that exists just among the longs gives -1. A stored -1 cannot
// be told from a missing entry.
std::int32_t GameObjectDataConfig::GetInt(std::string_view name) const {
    return ReadFirst(DataInts, name).value_or(-1);
}
std::int64_t GameObjectDataConfig::GetLong(std::string_view name) const {
    return ReadFirst(DataLongs, name).value_or(-1);
}

}  // namespace Slots
