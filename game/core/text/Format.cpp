/*
 * Turns a value of any type that TextValue holds into text, and puts such texts into a longer one.
 * FormatAll goes through its text once and hands what stands between two braces to Filled, which
 * picks the value by index and calls ToText. ToText chooses by the held type: numbers are written
 * out by to_chars and shaped by Decimal, while moments and spans go to ShowMoment and ShowSpan.
 */
#include "game/core/text/Format.h"

#include <charconv>
#include <cmath>

#include "game/core/text/NumberText.h"
#include "game/core/text/Parse.h"
#include "game/core/text/TimeText.h"

namespace Slots {
namespace {

// Changes only the type and keeps the count since the epoch, so no offset is applied here. ToLocal
// adds the offset first; ToText passes an Instant unchanged and marks it with "Z".
LocalTime WithoutZone(Engine::Instant moment) { return LocalTime(moment.time_since_epoch()); }

template <class Number>
std::string ShowNumber(Number number, std::string_view format) {
    // Needs no check for overflow: the longest results are about 24 characters for a double and 20
    // for a 64-bit integer.
    char written[32];
    std::to_chars_result end{};
    if constexpr (std::is_floating_point_v<Number>) {
        // NaN and the infinities have no digits for Decimal to hold, so they are answered first
        // and ignore the format.
        if (std::isnan(number)) return "NaN";
        if (std::isinf(number)) return number < 0 ? "-Infinity" : "Infinity";
        // Gives the fewest digits that read back as the same Number. A float must therefore stay a
        // float: 0.1f widened to double would show 0.10000000149011612.
        end = std::to_chars(written, std::end(written), number, std::chars_format::scientific);
    } else {
        end = std::to_chars(written, std::end(written), number);
        if (format.empty()) return {written, end.ptr};  // whole numbers never get an exponent
    }
    return Decimal({written, end.ptr}).ToText(format);
}

// The text for a placeholder such as "1:n0", without its braces.
std::optional<std::string> Filled(std::string_view placeholder, std::initializer_list<TextValue> values) {
    // Without a colon this is the whole length, so everything is the index and the format is
    // empty. "1:n0" gives index 1 and format "n0".
    const std::size_t colon = std::min(placeholder.find(':'), placeholder.size());
    const auto index = ParseNumber<unsigned>(placeholder.substr(0, colon));
    if (!index || *index >= values.size()) return std::nullopt;
    return ToText(values.begin()[*index], placeholder.substr(std::min(colon + 1, placeholder.size())));
}

}  // namespace

LocalTime ToLocal(Engine::Instant moment) { return WithoutZone(moment + Engine::LocalOffset(moment)); }

std::string ToText(const TextValue& value, std::string_view format) {
    return std::visit(
        [format]<class T>(const T& held) -> std::string {
            if constexpr (std::is_same_v<T, std::string_view>)
                return std::string(held);
            else if constexpr (std::is_same_v<T, bool>)
                return held ? "True" : "False";
            else if constexpr (std::is_same_v<T, Engine::Instant>)
                return ShowMoment(WithoutZone(held), "Z", format);
            else if constexpr (std::is_same_v<T, LocalTime>)
                return ShowMoment(held, "", format);
            else if constexpr (std::is_same_v<T, Engine::TimeSpan>)
                return ShowSpan(held, format);
            else
                return ShowNumber(held, format);
        },
        value.Get());
}

std::string FormatAll(std::string_view text, std::initializer_list<TextValue> values) {
    std::string result;
    for (std::size_t i = 0; i < text.size(); ++i) {
        const std::string_view rest = text.substr(i);
        if (rest.starts_with("{{") || rest.starts_with("}}")) {
            // The increment here and the one of the loop together step over both braces, so
            // "{{0}}" becomes "{0}".
            result += text[i++];
            continue;
        }
        const std::size_t end = rest[0] == '{' ? rest.find('}') : rest.npos;
        // For "{0:n0} left", end is 5 and Filled gets "0:n0".
        const auto filled = end != rest.npos ? Filled(rest.substr(1, end - 1), values) : std::nullopt;
        // If nothing was filled in, only this one character is copied and the scan goes on behind
        // it. Inserted values are not scanned again, so braces inside them stay as they are.
        result += filled ? *filled : std::string(1, text[i]);
        if (filled) i += end;
    }
    return result;
}

}  // namespace Slots
