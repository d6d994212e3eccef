/*
 * Keeps its own copy of a JSON object and converts a member each time it is read. Reads by key
 * look it up through Find, for which having no object is the same as lacking the key. The public
 * number, string and array reads choose GDFeature flags and pass them to the helpers here, which
 * decide between a default, a bound, an assertion and an empty result. Nested dictionaries are
 * copies too, so they stay valid without their parent.
 */
#include "game/core/json/DataDictionary.h"

#include <boost/json.hpp>

#include <algorithm>

#include "game/core/checks/KVNAssert.h"
#include "game/core/json/Record.h"
#include "game/core/text/Parse.h"

namespace Slots {
namespace {

namespace json = boost::json;

// The features are single bits, so one argument can carry several of them.
constexpr bool Has(GDFeature features, GDFeature feature) { return int(features) & int(feature); }

// True for texts, numbers and booleans, the values that can be converted directly.
bool IsPlain(const json::value& value) { return !value.is_null() && !value.is_structured(); }

}  // namespace

// Throws if the text holds something other than an object, because the conversion to an object
// does.
DataDictionary::DataDictionary(std::string_view textJSONData)
    : DataDictionary(FromJson<json::value>(textJSONData)) {}
DataDictionary::DataDictionary(std::string_view textJSONData, std::string_view key)
    : DataDictionary(FromJson<json::value>(textJSONData).as_object(), key) {}

void DataDictionary::Initialize(const Dictionary& sourceDict, std::optional<std::string_view> key) {
    // The old object goes first, so a missing key leaves no object instead of the previous one.
    // For the same reason `sourceDict` must not be part of this dictionary.
    myDictionary.reset();
    if (!key)
        myDictionary = sourceDict;
    else if (const json::value* found = sourceDict.if_contains(*key))
        myDictionary = found->as_object();
}

// The pointer leads into myDictionary and is valid only until the next Initialize.
const json::value* DataDictionary::Find(std::string_view key) const {
    return myDictionary ? myDictionary->if_contains(key) : nullptr;
}

std::optional<std::vector<std::string>> DataDictionary::Keys() const {
    if (!myDictionary) return std::nullopt;
    std::vector<std::string> keys;
    for (const auto& member : *myDictionary) keys.emplace_back(member.key());
    return keys;
}

std::optional<DataDictionary> DataDictionary::GetDictHelper(std::string_view key, bool assertPresent) const {
    // This check is needed because the constructor accepts a missing key and would give a
    // dictionary without an object. A member that is present but no object, null included, throws.
    if (!ContainsKey(key)) {
        if (assertPresent)
            KVNAssert::Fail("assertPresent == true: DataDictionary.GetDict(): no entry for '{0}'");
        return std::nullopt;
    }
    return DataDictionary(*myDictionary, key);
}

// A missing key gives an empty list, but a member that is no list, or an element that is no
// object, throws.
std::vector<DataDictionary> DataDictionary::GetDictArray(std::string_view key) const {
    std::vector<DataDictionary> array;
    if (const json::value* list = Find(key))
        for (const json::value& element : list->as_array()) array.emplace_back(element);
    return array;
}

// ---- Single values ----

std::optional<std::string> DataDictionary::GetString(std::string_view key) const {
    return GetStringHelper(key, {}, GDFeature::AssertPresence);
}
std::string DataDictionary::GetString(std::string_view key, const std::string& defaultValue) const {
    // The default stands in for a missing key only. A member that is null comes back empty from
    // the helper and becomes "" here.
    return GetStringHelper(key, defaultValue, GDFeature::DefaultValueSupported).value_or("");
}

std::optional<std::string> DataDictionary::GetStringHelper(std::string_view key,
                                                           const std::optional<std::string>& defaultValue,
                                                           GDFeature features) const {
    const json::value* value = Find(key);
    if (!value) {
        if (Has(features, GDFeature::AssertPresence))
            KVNAssert::Fail("assertPresent is true: Key '{0}' not found, returning null.");
        return Has(features, GDFeature::DefaultValueSupported) ? defaultValue : std::nullopt;
    }
    if (value->is_null()) return std::nullopt;
    // A list or an object is returned as its JSON text, so [1, 2] is read as "[1,2]".
    return IsPlain(*value) ? ConvertTo<std::string>(*value) : json::serialize(*value);
}

template <class T>
T DataDictionary::GetNumberHelper(std::string_view key, T defaultValue, T minValue, T maxValue,
                                  GDFeature features) const {
    // This value also remains when the member is null, a list or an object. Without default
    // support it is 0.
    T result = Has(features, GDFeature::DefaultValueSupported) ? defaultValue : T(0);
    const json::value* value = Find(key);
    if (!value) {
        if (Has(features, GDFeature::AssertPresence))
            KVNAssert::Fail("assertPresent is true: Key '{0}' not found.");
        // A default for a missing key is returned without a look at the bounds.
        return result;
    }
    if (IsPlain(*value)) result = ConvertTo<T>(*value);

    // Without a bounds flag this changes nothing, which is why the reads that take no bounds can
    // pass 0 for both. For 80 with bounds 1 to 50 and a default of 20, clipping gives 50 and
    // BoundsExceedanceReturnsDefault gives 20; with both flags the default wins, as it is set
    // last.
    const auto keepWithin = [&](bool isOutside, T bound) {
        if (!isOutside) return;
        if (Has(features, GDFeature::AssertValueWithinMinMax))
            KVNAssert::Fail("assertOnBoundsExceedance == true, see above error");
        if (Has(features, GDFeature::BoundsExceedanceReturnsClipped)) result = bound;
        if (Has(features, GDFeature::BoundsExceedanceReturnsDefault)) result = defaultValue;
    };
    keepWithin(result < minValue, minValue);
    keepWithin(result > maxValue, maxValue);
    return result;
}

std::optional<bool> DataDictionary::GetBoolPrivate(std::string_view key) const {
    const json::value* value = Find(key);
    if (!value || !IsPlain(*value)) return std::nullopt;
    std::string text = ConvertTo<std::string>(*value);
    // Makes "YES" and "Yes" equal to "yes". The parameter is unsigned because tolower is undefined
    // for negative characters.
    std::ranges::transform(text, text.begin(), [](unsigned char c) { return char(std::tolower(c)); });
    if (text == "yes" || text == "true" || text == "1") return true;
    if (text == "no" || text == "false" || text == "0") return false;
    return std::nullopt;
}
bool DataDictionary::GetBool(std::string_view key, bool defaultValue) const {
    // Unlike the string read, this uses the default for null and for unknown words such as "maybe"
    // too.
    return GetBoolPrivate(key).value_or(defaultValue);
}
bool DataDictionary::GetBool(std::string_view key) const {
    const auto value = GetBoolPrivate(key);
    if (!value) KVNAssert::Fail("Invalid bool value");
    return value.value_or(false);
}

// ---- Arrays ----

template <class T>
DataDictionary::Array<T> DataDictionary::GetNumberArray(std::string_view key) const {
    const json::value* value = Find(key);
    // Null and an object count as missing, like an absent key.
    if (!value || value->is_null() || value->is_object()) return std::nullopt;

    std::vector<T> array;
    if (const json::array* list = value->if_array()) {
        for (const json::value& element : *list) array.push_back(ConvertTo<T>(element));
    } else if (const json::string* text = value->if_string()) {
        for (const std::string_view piece : Split(*text, ","))
            array.push_back(ConvertTo<T>(json::value(piece)));
    } else {
        try {
            // A single 7 becomes a list of one. If it cannot be converted the result is empty,
            // whereas a bad element in a list or a text throws to the caller.
            array.push_back(ConvertTo<T>(*value));
        } catch (const std::logic_error&) {
            return std::nullopt;
        }
    }
    return array;
}

template <class T>
DataDictionary::Array<T> DataDictionary::GetNumberArray(std::string_view key, int requiredArrayLength,
                                                        GDFeature features) const {
    auto array = GetNumberArray<T>(key);
    if (!array) {
        if (Has(features, GDFeature::AssertPresence))
            KVNAssert::Fail("assertPresent is true: Key '{0}' returned a null.");
        return std::nullopt;
    }
    // The text "1,2,3" has length 3, so a required length of 4 gives an empty result. Without the
    // flag the length is not looked at.
    if (Has(features, GDFeature::AssertCountEqualToExpected) && std::ssize(*array) != requiredArrayLength) {
        KVNAssert::Fail("Wrong length array for '{0}': got {1}, requiring {2}... returning null.");
        return std::nullopt;
    }
    return array;
}

// The templates are defined in this file, so other files can link only to the types listed below.
// A new number type needs its own line. Texts get just the plain array, since GetStringArray takes
// no length.
#define FOR_NUMBERS(T)                                                                        \
    template T DataDictionary::GetNumberHelper(std::string_view, T, T, T, GDFeature) const;   \
    template DataDictionary::Array<T> DataDictionary::GetNumberArray(std::string_view) const; \
    template DataDictionary::Array<T> DataDictionary::GetNumberArray(std::string_view, int, GDFeature) const;
FOR_NUMBERS(int)
FOR_NUMBERS(std::int64_t)
FOR_NUMBERS(float)
FOR_NUMBERS(double)
template DataDictionary::Array<std::string> DataDictionary::GetNumberArray(std::string_view) const;

}  // namespace Slots
