/*
 * Holds the published members as JSON texts and turns one into a record on request. `Keep` fills
 * the dictionary; `GetData` goes through `Read` to `GetJSON`, and a missing or unfitting member is
 * logged and ends as null.
 */
#include "game/state/GlobalData.h"

#include <boost/json.hpp>

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "game/core/json/Record.h"

namespace Slots {

using Engine::Component;
using Engine::LogError;

DESCRIBED(GlobalData, Component);

// ---- Fetching ----

std::vector<std::string> GlobalData::PropertySetList() {
    return {std::string(PROPERTY_SET_MACHINES), std::string(PROPERTY_SET_GAME_CONFIG)};
}

void GlobalData::Keep(const Dictionary& members) {
    if (!MasterDictionary) MasterDictionary.emplace();
    // Merges by name: a member that is already there is replaced, and the others stay.
    for (const auto& [name, value] : members)
        MasterDictionary->insert_or_assign(std::string(name), boost::json::serialize(value));
}

// ---- Reading ----

const std::string* GlobalData::GetJSON(std::string_view key) const {
    if (!MasterDictionary) {
        LogError("No dictionary: " + std::string(key));
        return nullptr;
    }
    const auto found = MasterDictionary->find(key);
    if (found == MasterDictionary->end()) {
        LogError("Couldn't find key: " + std::string(key));
        return nullptr;
    }
    return &found->second;
}

// `record` must point to the kind of object that `type` describes, since the pointer carries no
// type. After a failure it may be partly filled, so `GetData` discards it.
bool GlobalData::Read(std::string_view key, void* record, const RecordValue& type) const {
    const std::string* json = GetJSON(key);
    if (!json) return false;
    try {
        ReadJson(record, type, *json, {});
        return true;
    } catch (const JsonError& fault) {
        LogError("Failed to Deserialize: " + std::string(key) + ": " + fault.what());
        return false;
    }
}

}  // namespace Slots
