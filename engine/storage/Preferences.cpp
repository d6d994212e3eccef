/*
 * Keeps a map of typed values in memory and saves it as one JSON file. The first lookup or change
 * loads the file; after that the getters and setters work on the map alone. A flag remembers
 * whether the map has changed since the last save, so that Flush writes the whole map or nothing.
 * Map and flag have no lock, which is why the calls must stay on one thread.
 */
#include "engine/storage/Preferences.h"

#include <boost/json.hpp>

#include <map>
#include <optional>
#include <variant>

#include "engine/object/Log.h"
#include "engine/storage/Files.h"

namespace Engine::Preferences {
namespace {

constexpr std::string_view kFile = "preferences.json";

using Value = std::variant<std::int64_t, double, std::string>;
using Values = std::map<std::string, Value, std::less<>>;

std::optional<Values> loaded;
bool isChanged = false;

Values Load() {
    Values values;
    ReadKeptFile(Files::Persistent().PathOf(kFile), [&](const std::string& text) {
        boost::json::parse_options options;
        options.allow_invalid_utf8 = true;  // a single damaged letter must not cost all other values
        const boost::json::value json = boost::json::parse(text, {}, options);
        for (const auto& [key, value] : json.as_object()) {
            // The spelling of a number decides its type: 5 is loaded as an integer, 5.0 as a
            // double. Other kinds, such as true or null, are skipped, so the next save drops them
            // from the file.
            if (value.is_int64()) values.emplace(key, value.as_int64());
            if (value.is_double()) values.emplace(key, value.as_double());
            if (value.is_string()) values.emplace(key, std::string(value.as_string()));
        }
    });
    return values;
}

// The reference is good until Reload, which destroys the map.
Values& All() {
    if (!loaded) loaded = Load();
    return *loaded;
}

template <class T, class Default>
T Get(std::string_view key, const Default& otherwise) {
    const auto found = All().find(key);
    // Types are not converted: GetFloat on a stored integer 5 answers `otherwise`.
    const T* value = found == All().end() ? nullptr : std::get_if<T>(&found->second);
    return value ? *value : T(otherwise);
}

void Set(std::string_view key, Value value) {
    const auto known = All().find(key);
    // Setting an equal value causes no save. The type counts too: integer 1 replaces double 1.0.
    if (known != All().end() && known->second == value) return;
    All().insert_or_assign(std::string(key), std::move(value));
    isChanged = true;
}

}  // namespace

std::int64_t GetInteger(std::string_view key, std::int64_t otherwise) {
    return Get<std::int64_t>(key, otherwise);
}
double GetFloat(std::string_view key, double otherwise) { return Get<double>(key, otherwise); }
std::string GetText(std::string_view key, std::string_view otherwise) {
    return Get<std::string>(key, otherwise);
}

void SetInteger(std::string_view key, std::int64_t value) { Set(key, value); }
void SetFloat(std::string_view key, double value) { Set(key, value); }
void SetText(std::string_view key, std::string_view value) { Set(key, std::string(value)); }

bool Has(std::string_view key) { return All().contains(key); }

void Delete(std::string_view key) {
    const auto found = All().find(key);
    if (found == All().end()) return;
    All().erase(found);
    isChanged = true;
}

void DeleteAll() {
    All().clear();
    isChanged = true;
}

void DeleteAllThatEndWith(std::string_view ending) {
    // With |= an earlier change stays marked even if nothing is erased here.
    isChanged |= std::erase_if(All(), [&](const auto& each) { return each.first.ends_with(ending); }) > 0;
}

void Flush() {
    // Reads and clears the flag in one step, so a second Flush without a new change does nothing.
    if (!std::exchange(isChanged, false)) return;
    boost::json::object json;
    for (const auto& [key, value] : All())
        std::visit([&, &name = key](const auto& plain) { json[name] = plain; }, value);
    Files::Persistent().WriteLater(kFile, boost::json::serialize(json));
}

void Reload() {
    // Changes that were not flushed are lost here.
    loaded.reset();
    isChanged = false;
}

}  // namespace Engine::Preferences
