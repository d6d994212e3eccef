#pragma once

#include <boost/describe/enum_from_string.hpp>

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Clock.h"
#include "engine/render/Color.h"

// Reads values that services, saved data and content have written as text. The result is the same on every
// device. Optional results are empty if the text means something else; blanks around a value are ignored.
namespace Slots {

// Reads a decimal number that fits into its type: "12", "+12", "-12". For `float` and `double` also "1,234.5"
// and "1e6".
template <class Number>
std::optional<Number> ParseNumber(std::string_view text);

std::optional<bool> ParseBoolean(std::string_view text);  // "1", "0", "true" and "false" in any case

// The pieces between all separators, including empty ones.
std::vector<std::string_view> Split(std::string_view text, std::string_view separators);

namespace GameUtils {

// Reads a moment in the forms that services and devices write:
//     2026-07-30T14:05:00.25+02:00     07/30/2026 2:05:00 PM     Thu, 30 Jul 2026 14:05:00 GMT
// Without a zone the time is universal time; without a time it is the start of the day.
std::optional<Engine::Instant> ParseDateTime(std::string_view text);
Engine::Instant ParseDateTime(std::string_view text, Engine::Instant otherwise);
// Empty if one of the texts cannot be read.
std::optional<std::vector<Engine::Instant>> ParseDateTimeList(const std::vector<std::string>& texts);

// Reads "#FF0000", "#F00", either of them also with an opacity, or a name such as "red". If it returns false,
// `color` is set to `otherwise`.
bool ParseColor(std::string_view text, Engine::Color& color, Engine::Color otherwise);

// Finds the enumerator with exactly this name. If there is none, it returns `otherwise` and writes a line to
// the log.
template <class Enumeration>
Enumeration ParseEnum(const std::string& text, Enumeration otherwise);

}  // namespace GameUtils

// ---- Behind the templates ----

void LogInvalidType(std::string_view text);

template <class Enumeration>
Enumeration GameUtils::ParseEnum(const std::string& text, Enumeration otherwise) {
    Enumeration value;
    if (boost::describe::enum_from_string(text.c_str(), value)) return value;
    LogInvalidType(text);
    return otherwise;
}

}  // namespace Slots
