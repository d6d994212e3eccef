#pragma once

#include <chrono>
#include <concepts>
#include <initializer_list>
#include <string>
#include <string_view>
#include <variant>

#include "engine/object/Clock.h"

// Texts of numbers, moments and time spans. They are the same on every device, whatever its language: 1,234.5
// and True and 07/30/2026 14:05:00.
//
//     Format("{0:n0} of {1:n0}", coins, goal)        "1,500 of 20,000"
//     ToText(ratio, "0.##")                          "1.78"
//     ToText(ToLocal(expiry), "yyyy-MM-dd")          "2026-07-30"
namespace Slots {

// A moment in the player's time zone. An `Instant` is shown in universal time.
using LocalTime = std::chrono::local_time<Engine::TimeSpan>;
LocalTime ToLocal(Engine::Instant moment);

// A value that can be formatted.
class TextValue {
public:
    using Held = std::variant<std::string_view, bool, std::int64_t, std::uint64_t, float, double,
                              Engine::Instant, LocalTime, Engine::TimeSpan>;

    template <class T>
        requires std::convertible_to<T, std::string_view>
    TextValue(const T& text) : _held(std::string_view(text)) {}
    TextValue(bool value) : _held(value) {}
    template <std::signed_integral T>
    TextValue(T value) : _held(std::int64_t(value)) {}
    template <std::unsigned_integral T>
    TextValue(T value) : _held(std::uint64_t(value)) {}
    TextValue(float value) : _held(value) {}
    TextValue(double value) : _held(value) {}
    TextValue(Engine::Instant moment) : _held(moment) {}
    TextValue(LocalTime moment) : _held(moment) {}
    template <class Count, class Period>
    TextValue(std::chrono::duration<Count, Period> span)
        : _held(std::chrono::duration_cast<Engine::TimeSpan>(span)) {}

    const Held& Get() const { return _held; }

private:
    Held _held;
};

// Without a format, the value's plain text. The formats are
//   for numbers  "n2" 1,234.50   "f1" 1234.5   "d3" 007   "g4" four digits that count   "p0" 12%
//                or a picture: "00", "0.##", "#,##0", "+0;-0;none" for more than, less than and exactly 0
//   for moments  "d" 07/30/2026   "t" 14:05   "T" 14:05:00   "o" all of it, for services
//                or a picture: "ddd d MMM yyyy", "HH:mm:ss", "h:mm tt"
//   for spans    a picture: "d", "hh:mm:ss"
// An unknown one throws.
std::string ToText(const TextValue& value, std::string_view format = {});

// Replaces each {0} or {0:format} by the value with that index; {{ and }} become plain braces. If there is no
// such value, the placeholder stays in the text, so that the mistake is visible.
std::string FormatAll(std::string_view text, std::initializer_list<TextValue> values);
template <class... Values>
std::string Format(std::string_view text, const Values&... values) {
    return FormatAll(text, {TextValue(values)...});
}

}  // namespace Slots
