#pragma once

#include <boost/describe/enum_from_string.hpp>

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Clock.h"
#include "engine/render/Color.h"

// Reading what services, saved data and content have written as text: the same on every device. An optional
// answer is none for a text that is something else; blanks around a value do no harm.
namespace Slots {

// A decimal number that fits into its type: "12", "+12", "-12"; a `float` or `double` also "1,234.5", "1e6".
template <class Number>
std::optional<Number> ParseNumber(std::string_view text);

std::optional<bool> ParseBoolean(std::string_view text);  // "1", "0", "true" and "false" in any case

// The pieces between all separators, empty ones too.
std::vector<std::string_view> Split(std::string_view text, std::string_view separators);

namespace GameUtils {

// The moment that a text names, in the forms in which services and devices write one:
//     2026-07-30T14:05:00.25+02:00     07/30/2026 2:05:00 PM     Thu, 30 Jul 2026 14:05:00 GMT
// Without a zone it is universal time, without a time the beginning of the day.
std::optional<Engine::Instant> ParseDateTime(std::string_view text);
Engine::Instant ParseDateTime(std::string_view text, Engine::Instant otherwise);
// None if one of them is none.
std::optional<std::vector<Engine::Instant>> ParseDateTimeList(const std::vector<std::string>& texts);

// "#FF0000", "#F00", each also with an opacity, or a name such as "red". False: `color` is now `otherwise`.
bool ParseColor(std::string_view text, Engine::Color& color, Engine::Color otherwise);

// The member that is called exactly so; else a line in the log, and `otherwise`.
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
