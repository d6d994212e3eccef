#pragma once

#include <concepts>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "game/core/json/LooseValue.h"

namespace Slots {

// How a read treats a value that is missing or out of bounds.
enum class GDFeature {
    None = 0,
    DefaultValueSupported = 1,
    BoundsExceedanceReturnsClipped = 2,
    BoundsExceedanceReturnsDefault = 4,  // instead of the nearest bound
    AssertValueWithinMinMax = 8,
    AssertPresence = 16,
    AssertCountEqualToExpected = 32  // an array of another length counts as missing
};
constexpr GDFeature operator|(GDFeature a, GDFeature b) { return GDFeature(int(a) | int(b)); }

// A JSON object whose members are read by type.
//
//     const int lines = settings.GetInt("lines", 20, 1, 50);  // 20 if it is missing, never more than 50
//
// A member that is not a number, or too large for its type, throws. A missing member does not.
class DataDictionary {
public:
    explicit DataDictionary(const Dictionary& sourceDict) { Initialize(sourceDict); }
    DataDictionary(const Dictionary& sourceDict, std::string_view key) { Initialize(sourceDict, key); }
    explicit DataDictionary(std::string_view textJSONData);
    DataDictionary(std::string_view textJSONData, std::string_view key);
    template <std::same_as<boost::json::value> Value>
    explicit DataDictionary(const Value& blob) : DataDictionary(blob.as_object()) {}

    void Initialize(const Dictionary& sourceDict, std::optional<std::string_view> key = {});

    std::optional<std::vector<std::string>> Keys() const;  // empty if there is no object
    bool ContainsKey(std::string_view key) const { return Find(key); }

    std::optional<DataDictionary> GetDict(std::string_view key) const { return GetDictHelper(key, true); }
    std::optional<DataDictionary> GetDictOptional(std::string_view key) const {
        return GetDictHelper(key, false);
    }
    std::vector<DataDictionary> GetDictArray(std::string_view key) const;

    // The arguments after the key are optional: a default, and then bounds to which the value is limited.
    int GetInt(std::string_view key, auto... rest) const { return GetNumber<int>(key, rest...); }
    std::int64_t GetLong(std::string_view key, auto... rest) const {
        return GetNumber<std::int64_t>(key, rest...);
    }
    float GetFloat(std::string_view key, auto... rest) const { return GetNumber<float>(key, rest...); }
    double GetDouble(std::string_view key, auto... rest) const { return GetNumber<double>(key, rest...); }

    std::optional<std::string> GetString(std::string_view key) const;
    std::string GetString(std::string_view key, const std::string& defaultValue) const;
    bool GetBool(std::string_view key) const;  // also reads "yes", "no", 1 and 0
    bool GetBool(std::string_view key, bool defaultValue) const;

    // Read a list, a text such as "1,2,3" or a single value. With `count`, only an array of that length.
    template <class T>
    using Array = std::optional<std::vector<T>>;
    Array<int> GetIntArray(std::string_view key, auto... count) const { return GetArray<int>(key, count...); }
    Array<std::int64_t> GetLongArray(std::string_view key, auto... count) const {
        return GetArray<std::int64_t>(key, count...);
    }
    Array<float> GetFloatArray(std::string_view key, auto... count) const {
        return GetArray<float>(key, count...);
    }
    Array<double> GetDoubleArray(std::string_view key, auto... count) const {
        return GetArray<double>(key, count...);
    }
    Array<std::string> GetStringArray(std::string_view key) const { return GetNumberArray<std::string>(key); }

    // ---- Behind these operations ----

    template <class T>
    T GetNumberHelper(std::string_view key, T defaultValue, T minValue, T maxValue, GDFeature features) const;
    template <class T>
    Array<T> GetNumberArray(std::string_view key) const;
    template <class T>
    Array<T> GetNumberArray(std::string_view key, int requiredArrayLength, GDFeature features) const;
    std::optional<std::string> GetStringHelper(std::string_view key,
                                               const std::optional<std::string>& defaultValue,
                                               GDFeature features) const;
    std::optional<DataDictionary> GetDictHelper(std::string_view key, bool assertPresent) const;
    std::optional<bool> GetBoolPrivate(std::string_view key) const;

private:
    const boost::json::value* Find(std::string_view key) const;

    template <class T>
    T GetNumber(std::string_view key) const {
        return GetNumberHelper<T>(key, 0, 0, 0, GDFeature::AssertPresence);
    }
    template <class T>
    T GetNumber(std::string_view key, std::type_identity_t<T> defaultValue) const {
        return GetNumberHelper<T>(key, defaultValue, 0, 0, GDFeature::DefaultValueSupported);
    }
    template <class T>
    T GetNumber(std::string_view key, std::type_identity_t<T> defaultValue, std::type_identity_t<T> minValue,
                std::type_identity_t<T> maxValue) const {
        return GetNumberHelper<T>(
            key, defaultValue, minValue, maxValue,
            GDFeature::DefaultValueSupported | GDFeature::BoundsExceedanceReturnsClipped);
    }
    template <class T>
    Array<T> GetArray(std::string_view key) const {
        return GetNumberArray<T>(key);
    }
    template <class T>
    Array<T> GetArray(std::string_view key, int count) const {
        return GetNumberArray<T>(key, count,
                                 GDFeature::AssertPresence | GDFeature::AssertCountEqualToExpected);
    }

    std::optional<Dictionary> myDictionary;
};

}  // namespace Slots
