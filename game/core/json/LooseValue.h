#pragma once

#include <boost/json/value.hpp>

#include <optional>
#include <string>
#include <string_view>

#include "game/core/text/NumberText.h"
#include "game/core/text/Parse.h"

// Reads JSON values whose type is not known beforehand: JSON without a record, saved values, members of old
// configurations.
namespace Slots {

using Dictionary = boost::json::object;

// Converts a value to T: true is 1, 2.5 is 2 and 3.5 is 4 (halves to even), a text is parsed, and null is 0,
// false or "". Throws `std::invalid_argument` for a list, a dictionary or a text that means something else,
// and `std::out_of_range` for a number that is too large for T.
template <class T>
T ConvertTo(const boost::json::value& value);

namespace GameUtils {

// ---- Without conversion: empty (or null) if the value is of another type, such as 12.5 for an `int` ----

std::optional<bool> ParseBool(const boost::json::value& value);
std::optional<int> ParseInt(const boost::json::value& value);
std::optional<std::int64_t> ParseLong(const boost::json::value& value);
std::optional<float> ParseFloat(const boost::json::value& value);
std::optional<double> ParseDouble(const boost::json::value& value);
std::optional<std::string> ParseString(const boost::json::value& value);
const Dictionary* ParseDictionary(const boost::json::value& value);
const boost::json::array* ParseList(const boost::json::value& value);

// ---- Values in dictionaries ----

// The value under a path such as "a.b.c", or JSON null: `ParseInt(ParseFromDictionary(reply,
// "player.level")).value_or(1)`.
const boost::json::value& ParseFromDictionary(const Dictionary& dictionary, std::string_view keyPath);

// Returns `otherwise` if the member is missing, and throws if it is not a T. For data that can be trusted.
template <class T>
T ParseMember(const Dictionary& args, std::string_view key, T otherwise);

Decimal ParseDecimal(const Dictionary& args, std::string_view key, Decimal otherwise);  // keeps all digits
// These three accept a member that is null. `ParseString` and `ParseType` throw if it is of another type.
std::optional<std::string> ParseString(const Dictionary& args, std::string_view key,
                                       std::optional<std::string> otherwise);
boost::json::value ParseObject(const Dictionary& args, std::string_view key, boost::json::value otherwise);
template <class Construct>
auto ParseType(const Dictionary& args, std::string_view key, Construct construct)
    -> std::optional<decltype(construct(&args))> {
    const boost::json::value* value = args.if_contains(key);
    if (!value) return std::nullopt;
    return construct(value->is_null() ? nullptr : &value->as_object());
}

// A coordinate on a side of length `dim`: "50px", or "0.25" for a quarter of the side.
float ParseCoord(const Dictionary& dict, std::string_view key, float dim);

// ---- Texts for developers: "{a => 1, b => \n[2, null]}" ----

std::string ObjectToString(const boost::json::value& obj);
std::string DictionaryToString(const Dictionary& dictionary);
std::string ListToString(const boost::json::array& list);
std::string ArrayToString(const boost::json::array& data);  // skips lists and dictionaries

}  // namespace GameUtils
}  // namespace Slots
