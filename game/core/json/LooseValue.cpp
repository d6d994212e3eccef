/*
 * Converts JSON values of unknown type by way of their text, which the parser for the wanted type
 * then reads. `ConvertTo` takes a shorter way for flags and numbers, which it rounds and checks
 * for range. The functions with a dictionary look the member up first and differ in what they do
 * with null and with a wrong type. The last functions call each other to write nested values.
 */
#include "game/core/json/LooseValue.h"

#include <boost/json.hpp>

#include <cmath>
#include <limits>

#include "engine/object/Value.h"
#include "game/core/text/Format.h"

namespace Slots {
namespace {

namespace json = boost::json;

// A plain value as text; empty for null, a list or a dictionary.
std::optional<std::string> TextOf(const json::value& value) {
    switch (value.kind()) {
        case json::kind::string: return std::string(value.get_string());
        case json::kind::bool_: return ToText(value.get_bool());
        case json::kind::int64: return ToText(value.get_int64());
        case json::kind::uint64: return ToText(value.get_uint64());
        case json::kind::double_: return ToText(value.get_double());
        default: return std::nullopt;
    }
}

template <class T>
std::optional<T> ParseText(std::string_view text) {
    if constexpr (std::is_same_v<T, bool>)
        return ParseBoolean(text);
    else if constexpr (std::is_same_v<T, std::string>)
        return std::string(text);
    else if constexpr (std::is_same_v<T, Engine::Instant>)
        return GameUtils::ParseDateTime(text);
    else
        return ParseNumber<T>(text);
}

// Numbers take the way through text too, so the text "12" and the number 12 give the same result,
// and 12.5 is refused for an `int` instead of rounded. Null, lists and dictionaries have no text
// and give an empty result.
template <class T>
std::optional<T> Parsed(const json::value& value) {
    const auto text = TextOf(value);
    return text ? ParseText<T>(*text) : std::nullopt;
}

[[noreturn]] void ThrowNoSuchValue(const json::value& value, const std::type_info& type) {
    throw std::invalid_argument(Engine::Shown(value) + " is no " + Engine::NameOf(type));
}

template <class To, class From>
To Fitted(From number) {
    if constexpr (std::is_floating_point_v<To>) {
        return To(number);
    } else {
        bool hasRoom = false;
        if constexpr (std::is_floating_point_v<From>) {
            // Rounding comes before the check, so that the check sees the number that is cast:
            // 2147483647.4 becomes 2147483647 and still fits an `int`.
            number = std::nearbyint(number);
            // The cast of a number without room would be undefined. The upper bound is exclusive
            // because a `double` cannot hold the greatest `std::int64_t`: it becomes 2^63, which
            // must be refused. For an `int` the bound is 2147483648, so 2147483647 passes. NaN
            // fails both comparisons.
            hasRoom = number >= From(std::numeric_limits<To>::min()) &&
                      number < From(std::numeric_limits<To>::max()) + 1;
        } else {
            // `std::in_range` compares by value across signed and unsigned types, so -1 has no
            // room in `std::uint64_t`.
            hasRoom = std::in_range<To>(number);
        }
        if (!hasRoom)
            throw std::out_of_range(ToText(number) + " has no room in " + Engine::NameOf(typeid(To)));
        return To(number);
    }
}

}  // namespace

template <class T>
T ConvertTo(const json::value& value) {
    if (value.is_null()) return T();
    if constexpr (std::is_arithmetic_v<T>) {
        // A flag doesn't go through `Fitted`: rounding would make 0.3 false, whereas here any
        // number but 0 is true.
        const auto converted = [](auto number) {
            if constexpr (std::is_same_v<T, bool>)
                return number != 0;
            else
                return Fitted<T>(number);
        };
        if (value.is_bool()) return T(value.get_bool());
        if (value.is_int64()) return converted(value.get_int64());
        if (value.is_uint64()) return converted(value.get_uint64());
        if (value.is_double()) return converted(value.get_double());
    }
    if (auto parsed = Parsed<T>(value)) return *parsed;
    ThrowNoSuchValue(value, typeid(T));
}
// The template is defined in this source file alone, so another T compiles against the header but
// doesn't link until it is listed here.
template bool ConvertTo(const json::value&);
template int ConvertTo(const json::value&);
template std::int64_t ConvertTo(const json::value&);
template std::uint64_t ConvertTo(const json::value&);
template float ConvertTo(const json::value&);
template double ConvertTo(const json::value&);
template std::string ConvertTo(const json::value&);

namespace GameUtils {

std::optional<bool> ParseBool(const json::value& value) { return Parsed<bool>(value); }
std::optional<int> ParseInt(const json::value& value) { return Parsed<int>(value); }
std::optional<std::int64_t> ParseLong(const json::value& value) { return Parsed<std::int64_t>(value); }
std::optional<float> ParseFloat(const json::value& value) { return Parsed<float>(value); }
std::optional<double> ParseDouble(const json::value& value) { return Parsed<double>(value); }
std::optional<std::string> ParseString(const json::value& value) { return TextOf(value); }
const Dictionary* ParseDictionary(const json::value& value) { return value.if_object(); }
const json::array* ParseList(const json::value& value) { return value.if_array(); }

const json::value& ParseFromDictionary(const Dictionary& dictionary, std::string_view keyPath) {
    static const json::value kNothing;
    const json::value* found = nullptr;
    const Dictionary* in = &dictionary;
    // A value that is no dictionary leaves `in` null, and the next key ends the search: "a.b" in
    // {"a": 5} finds 5, then gives null.
    for (const std::string_view key : Split(keyPath, ".")) {
        found = in ? in->if_contains(key) : nullptr;
        if (!found) return kNothing;
        in = found->if_object();
    }
    return *found;
}

template <class T>
T ParseMember(const Dictionary& args, std::string_view key, T otherwise) {
    const json::value* value = args.if_contains(key);
    if (!value) return otherwise;
    // A member that is null counts as present, so it throws and doesn't give `otherwise`.
    if (auto parsed = Parsed<T>(*value)) return *parsed;
    ThrowNoSuchValue(*value, typeid(T));
}
template bool ParseMember(const Dictionary&, std::string_view, bool);
template int ParseMember(const Dictionary&, std::string_view, int);
template std::int64_t ParseMember(const Dictionary&, std::string_view, std::int64_t);
template std::uint64_t ParseMember(const Dictionary&, std::string_view, std::uint64_t);
template float ParseMember(const Dictionary&, std::string_view, float);
template double ParseMember(const Dictionary&, std::string_view, double);
template std::string ParseMember(const Dictionary&, std::string_view, std::string);
template Engine::Instant ParseMember(const Dictionary&, std::string_view, Engine::Instant);

Decimal ParseDecimal(const Dictionary& args, std::string_view key, Decimal otherwise) {
    if (!args.contains(key)) return otherwise;
    ParseMember(args, key, 0.0);  // throws if it is not a number
    // There is a text, because the call above has thrown for null, lists and dictionaries. The
    // digits come from it and not from the parsed `double`, which would round long ones.
    std::string digits = *TextOf(args.at(key));
    // "+1,234.50" becomes "1234.50". The parameter is an `unsigned char` because `std::isspace` is
    // undefined for most negative values.
    std::erase_if(digits, [](unsigned char c) { return c == ',' || c == '+' || std::isspace(c); });
    return Decimal(digits);
}

std::optional<std::string> ParseString(const Dictionary& args, std::string_view key,
                                       std::optional<std::string> otherwise) {
    const json::value* value = args.if_contains(key);
    if (!value) return otherwise;
    if (!value->is_null() && !value->is_string()) ThrowNoSuchValue(*value, typeid(std::string));
    // Null gives an empty result here, not `otherwise`.
    return TextOf(*value);
}

json::value ParseObject(const Dictionary& args, std::string_view key, json::value otherwise) {
    return args.contains(key) ? args.at(key) : otherwise;
}

// The result is a part of the side: "50px" with a `dim` of 200 gives 0.25, the same as "0.25". A
// missing or empty text gives 0.
float ParseCoord(const Dictionary& dict, std::string_view key, float dim) {
    const auto text = ParseMember<std::string>(dict, key, "");
    if (text.empty()) return 0;
    const bool isInPixels = text.ends_with("px");
    const auto number =
        ParseNumber<float>(std::string_view(text).substr(0, text.size() - (isInPixels ? 2 : 0)));
    if (!number) throw std::invalid_argument("'" + text + "' is no place on a side");
    return isInPixels ? *number / dim : *number;
}

// ---- Texts for developers ----

static std::string Listed(const auto& elements, auto textOf) {
    std::string text;
    for (const char* before = ""; const auto& element : elements)
        text += std::exchange(before, ", ") + textOf(element);
    return text;
}

std::string ObjectToString(const json::value& obj) {
    if (obj.is_object()) return "\n" + DictionaryToString(obj.get_object());
    if (obj.is_array()) return "\n" + ListToString(obj.get_array());
    return TextOf(obj).value_or("null");
}
std::string DictionaryToString(const Dictionary& dictionary) {
    const auto entry = [](const auto& one) {
        return std::string(one.key()) + " => " + ObjectToString(one.value());
    };
    return "{" + Listed(dictionary, entry) + "}";
}
std::string ListToString(const json::array& list) { return "[" + Listed(list, ObjectToString) + "]"; }
// A list, dictionary or null leaves an empty place, but its comma stays: [1, [2], 3] gives "[1, ,
// 3]".
std::string ArrayToString(const json::array& data) {
    return "[" + Listed(data, [](const json::value& element) { return TextOf(element).value_or(""); }) + "]";
}

}  // namespace GameUtils
}  // namespace Slots
