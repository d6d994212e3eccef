#pragma once

#include <boost/json/value.hpp>

#include <concepts>
#include <cstdint>
#include <string>
#include <string_view>

namespace Slots {

// What a data store keeps under a key: a text, a flag or a number.
class StoredValue {
public:
    template <class Text>
        requires std::convertible_to<Text, std::string_view>
    StoredValue(const Text& text) : _json(boost::json::string(std::string_view(text))) {}
    StoredValue(std::nullptr_t) {}  // stands for a missing text
    StoredValue(bool flag) : _json(flag) {}
    StoredValue(std::int32_t number) : _json(number) {}
    StoredValue(std::int64_t number) : _json(number) {}
    StoredValue(float number);
    StoredValue(double number);

    const boost::json::value& Json() const { return _json; }

private:
    boost::json::value _json;
};

// Stores small values under text keys, for accounts and identities. Calls from several threads must not
// overlap.
class IDataStore {
public:
    virtual ~IDataStore() = default;

    virtual void Set(const std::string& key, const StoredValue& value) = 0;

    // Values of another type are converted: 2.5 becomes the integer 2, and the text " true " becomes true.
    // The getters throw `KeyNotFoundError` for a missing key, `InvalidCastError` for a text that means
    // something else, and `std::out_of_range` for a number that is too large.
    virtual bool GetBool(const std::string& key) const = 0;
    virtual double GetDouble(const std::string& key) const = 0;
    virtual float GetFloat(const std::string& key) const = 0;
    virtual std::string GetString(const std::string& key) const = 0;
    virtual std::int32_t GetInt(const std::string& key) const = 0;
    virtual std::int64_t GetLong(const std::string& key) const = 0;

    virtual void Remove(const std::string& key) = 0;
    virtual bool Contains(const std::string& key) const = 0;
};

// One interface for each purpose of a store. The installers bind a store to each.
class IApplicationDataStore : public virtual IDataStore {};        // private to this game
class ISharedDataStore : public virtual IDataStore {};             // shared by all games of the maker
class ILegacyApplicationDataStore : public virtual IDataStore {};  // to import accounts of earlier games
class ILegacySharedDataStore : public virtual IDataStore {};

}  // namespace Slots
