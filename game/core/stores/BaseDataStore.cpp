/*
 * Holds values in one JSON object in memory and, for file stores, mirrors that object to disk. The
 * typed getters share `Get`, which looks up the key and converts. A change in a file store goes to
 * memory first, then `SaveData` encodes the whole object and hands it over for writing. Loading
 * goes the other way through `Understand`, which takes over new values only if they can be
 * decoded, parsed and pass the check.
 */
#include "game/core/stores/BaseDataStore.h"

#include <boost/json.hpp>

#include <cmath>

#include "engine/storage/Files.h"
#include "game/core/Errors.h"
#include "game/core/json/LooseValue.h"
#include "game/core/json/Record.h"
#include "game/core/logging/Logger.h"
#include "game/core/text/Format.h"

namespace Slots {
namespace {

const Logger baseStoreLogger("BaseDataStore");

constexpr const char* ValueForKeyIsDifferentThenExpected = "Requested return type is invalid for key";
constexpr const char* KeyDoesNotExist = "Provided key has not been stored";

// Throws if the text is not JSON or its outermost value is not an object.
boost::json::object ReadObject(const std::string& text) {
    boost::json::parse_options options;
    // A text that was cut off within a letter must not make all others unreadable.
    options.allow_invalid_utf8 = true;
    return std::move(boost::json::parse(text, {}, options).as_object());
}

}  // namespace

StoredValue::StoredValue(double number) : _json(number) {
    // JSON has no notation for infinity or NaN.
    if (!std::isfinite(number)) throw ArgumentError("only a finite number can be stored");
}
// Converts over the decimal digits, so that 0.1 stays 0.1.
StoredValue::StoredValue(float number) : StoredValue(ParseNumber<double>(ToText(number)).value_or(number)) {}

// ---- In memory ----

template <class T>
T BaseDataStore::Get(const std::string& key) const {
    const boost::json::value* const value = MemoryDataStore.if_contains(key);
    if (!value) throw KeyNotFoundError(KeyDoesNotExist);
    // A value of the wrong type gets its own error, so callers can tell it from a missing key.
    try {
        return ConvertTo<T>(*value);
    } catch (const std::invalid_argument&) {
        throw InvalidCastError(ValueForKeyIsDifferentThenExpected);
    }
}

bool BaseDataStore::GetBool(const std::string& key) const { return Get<bool>(key); }
double BaseDataStore::GetDouble(const std::string& key) const { return Get<double>(key); }
float BaseDataStore::GetFloat(const std::string& key) const { return Get<float>(key); }
std::int32_t BaseDataStore::GetInt(const std::string& key) const { return Get<std::int32_t>(key); }
std::int64_t BaseDataStore::GetLong(const std::string& key) const { return Get<std::int64_t>(key); }

std::string BaseDataStore::GetString(const std::string& key) const {
    // Read before logging, so a missing key or a wrong type throws without a log entry.
    auto text = Get<std::string>(key);
    baseStoreLogger.Debug("Get- Key: " + key);  // never log the value: it may give access to an account
    return text;
}

void BaseDataStore::Set(const std::string& key, const StoredValue& value) {
    if (value.Json().is_string()) baseStoreLogger.Debug("Set- Key: " + key);
    // Adds the key or overwrites its value, which may change its type.
    MemoryDataStore[key] = value.Json();
}
void BaseDataStore::Remove(const std::string& key) { MemoryDataStore.erase(key); }
bool BaseDataStore::Contains(const std::string& key) const { return MemoryDataStore.contains(key); }

// ---- In a file ----

void BaseFileDataStore::Set(const std::string& key, const StoredValue& value) {
    // Memory must change first, because `SaveData` writes what it finds there.
    BaseDataStore::Set(key, value);
    SaveData();
}
void BaseFileDataStore::Remove(const std::string& key) {
    BaseDataStore::Remove(key);
    SaveData();
}

void BaseFileDataStore::SaveData() {
    // Encoded once for both files. An encoding may draw random bytes, and a second call would then
    // give a copy that no longer matches its file.
    const std::string bytes = Encode(JsonText(MemoryDataStore, true));
    Engine::ReplaceFileLater(_filePath, bytes);
    if (_isKeptTwice) Engine::ReplaceFileLater(Engine::CopyOf(_filePath), bytes);
    baseStoreLogger.Debug("Data saved to " + _filePath.string());
}

void BaseFileDataStore::LoadData(const StoreCheck& check) {
    using Engine::KeptFile;
    // Judges the bytes and takes over their values in one step; a throw means that they were
    // rejected.
    const auto understand = [&](const std::string& bytes) { Understand(bytes, check); };
    bool isWhole = true;
    const KeptFile file = _isKeptTwice ? Engine::ReadKeptTwice(_filePath, understand, isWhole)
                                       : Engine::ReadKeptFile(_filePath, understand);
    _wasDamaged = file == KeptFile::kDamaged;
    // `isWhole` can only turn false for a store that is kept twice. Saving then writes the file
    // and its copy anew from the values just read.
    if (file == KeptFile::kRead && !isWhole) SaveData();
}

void BaseFileDataStore::Understand(const std::string& bytes, const StoreCheck& check) {
    const std::string text = Decode(bytes);
    // Decoding and parsing finish before the exchange, so if they throw, the old values are
    // untouched. An empty text counts as a store without values, since the parser would reject it.
    auto before = std::exchange(MemoryDataStore, text.empty() ? boost::json::object() : ReadObject(text));
    try {
        // The check reads through the store itself, so the new values must already be in place. If
        // it throws, the old ones come back.
        if (check) check(*this);
    } catch (...) {
        MemoryDataStore = std::move(before);
        throw;
    }
}

}  // namespace Slots
