#pragma once

#include <boost/json/value.hpp>

#include <optional>
#include <string>
#include <string_view>

#include "game/core/text/NumberText.h"
#include "game/core/text/Parse.h"

// Values whose type only the data knows: JSON that is read without a record, saved values, members of old
// configurations.
namespace Slots {

using Dictionary = boost::json::object;

// What the value means as a T: true is 1, 2.5 is 2 and 3.5 is 4 (halves to even), a text is read, and nothing
// is 0, false or "". A text that says something else, a list or a dictionary throws `std::invalid_argument`;
// a number for which T has no room `std::out_of_range`.
template <class T>
T ConvertTo(const boost::json::value& value);

namespace GameUtils {

// ---- What a value says, taken at its word: none for 12.5 as an `int`, or for a list ----

std::optional<bool> ParseBool(const boost::json::value& value);
std::optional<int> ParseInt(const boost::json::value& value);
std::optional<std::int64_t> ParseLong(const boost::json::value& value);
std::optional<float> ParseFloat(const boost::json::value& value);
std::optional<double> ParseDouble(const boost::json::value& value);
std::optional<std::string> ParseString(const boost::json::value& value);
const Dictionary* ParseDictionary(const boost::json::value& value);
const boost::json::array* ParseList(const boost::json::value& value);

// ---- Values in dictionaries ----

// What lies under "a.b.c", or null: `ParseInt(ParseFromDictionary(reply, "player.level")).value_or(1)`.
const boost::json::value& ParseFromDictionary(const Dictionary& dictionary, std::string_view keyPath);

// A member of data that can be trusted: `otherwise` if it is missing, an error if it is no T.
template <class T>
T ParseMember(const Dictionary& args, std::string_view key, T otherwise);

Decimal ParseDecimal(const Dictionary& args, std::string_view key, Decimal otherwise);  // with all its digits
// These three take null as it is; the first and the last throw for a value of another kind.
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

// A place on a side that is `dim` long: "50px", or "0.25" for a quarter of it.
float ParseCoord(const Dictionary& dict, std::string_view key, float dim);

// ---- For a developer's eyes: "{a => 1, b => \n[2, null]}" ----

std::string ObjectToString(const boost::json::value& obj);
std::string DictionaryToString(const Dictionary& dictionary);
std::string ListToString(const boost::json::array& list);
std::string ArrayToString(const boost::json::array& data);  // only its plain values

}  // namespace GameUtils
}  // namespace Slots
