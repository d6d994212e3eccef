/*
 * Turns numbers, times and lists into texts for the device's preferences, and back. Single values
 * pass through `Written` and `Parsed`, which must mirror each other for each type. Typed lists add
 * a second layer: their items become texts first, and the string list functions then escape and
 * join them under one key. Flags are the exception and are kept as integers. Wherever a text is
 * read, an empty one stands for a missing value.
 */
#include "game/core/stores/PrefsAdditions.h"

#include "engine/http/HttpExchange.h"
#include "engine/storage/Preferences.h"
#include "game/core/checks/KVNAssert.h"
#include "game/core/text/Format.h"
#include "game/core/text/Parse.h"

namespace Slots::PrefsAdditions {
namespace {

namespace Preferences = Engine::Preferences;

// These texts are the same on every device, and lose no digit.
std::string Written(std::int64_t value) { return ToText(value); }
std::string Written(double value) { return ToText(value); }
std::string Written(Engine::Instant value) { return ToText(value, "o"); }

template <class T>
std::optional<T> Parsed(const std::string& text) {
    // The choice is made at compile time, so `ParseNumber` is never instantiated for a time.
    if constexpr (std::is_same_v<T, Engine::Instant>)
        return GameUtils::ParseDateTime(text);
    else
        return ParseNumber<T>(text);
}

template <class T>
T Read(std::string_view key, T defaultValue) {
    const std::string text = Preferences::GetText(key);
    if (text.empty()) return defaultValue;
    const auto value = Parsed<T>(text);
    // A text that is there but unreadable is reported by the assertion. If that returns, the
    // caller still gets the default.
    KVNAssert::MustBeTrue(value.has_value(), "the saved value can be read");
    return value.value_or(defaultValue);
}

template <class T>
void WriteList(std::string_view key, const std::vector<T>& list) {
    std::vector<std::string> texts;
    for (const T& item : list) texts.push_back(Written(item));
    SetStringList(key, texts);
}

template <class T>
List<T> ReadList(std::string_view key, List<T> defaultValue) {
    const auto texts = GetStringList(key);
    if (!texts) return defaultValue;
    std::vector<T> list;
    // Unreadable items are left out without an assertion: "1,x,3" gives 1 and 3. If none can be
    // read, the result is an empty list, not the default.
    for (const std::string& text : *texts)
        if (const auto item = Parsed<T>(text)) list.push_back(*item);
    return list;
}

}  // namespace

void SetLong(std::string_view key, std::int64_t value) { Preferences::SetText(key, Written(value)); }
std::int64_t GetLong(std::string_view key, std::int64_t defaultValue) { return Read(key, defaultValue); }

void SetDouble(std::string_view key, double value) { Preferences::SetText(key, Written(value)); }
double GetDouble(std::string_view key, double defaultValue) { return Read(key, defaultValue); }

void SetBool(std::string_view key, bool value) { Preferences::SetInteger(key, value ? 1 : 0); }
bool GetBool(std::string_view key, bool defaultValue) {
    // -1 stands for a missing flag. Like any number but 0 and 1, it gives the default, while a
    // saved 0 is false even if the default is true.
    const std::int64_t saved = Preferences::GetInteger(key, -1);
    return saved == 1 || (saved != 0 && defaultValue);
}

void SetDateTime(std::string_view key, Engine::Instant value) { Preferences::SetText(key, Written(value)); }
Engine::Instant GetDateTime(std::string_view key, Engine::Instant defaultValue) {
    return Read(key, defaultValue);
}

// Items are escaped, so they never contain the delimiter.
void SetStringList(std::string_view key, const std::vector<std::string>& stringList) {
    std::string text;
    for (const std::string& item : stringList) {
        // Compares addresses, not texts, so a later item equal to the first still gets its
        // delimiter.
        if (&item != &stringList.front()) text += DELIMINATOR;
        text += Engine::EscapeUrl(item);
    }
    Preferences::SetText(key, text);
}
List<std::string> GetStringList(std::string_view key, List<std::string> defaultValue) {
    const std::string text = Preferences::GetText(key);
    if (text.empty()) return defaultValue;
    std::vector<std::string> list;
    // Splits before unescaping, because an unescaped item may contain the delimiter: "a,b" is one
    // item, kept as "a%2Cb".
    for (const std::string_view item : Split(text, {&DELIMINATOR, 1}))
        list.push_back(Engine::UnescapeUrl(item));
    return list;
}

void SetLongList(std::string_view key, const std::vector<std::int64_t>& longList) {
    WriteList(key, longList);
}
List<std::int64_t> GetLongList(std::string_view key, List<std::int64_t> defaultValue) {
    return ReadList(key, std::move(defaultValue));
}

void SetDoubleList(std::string_view key, const std::vector<double>& doubleList) {
    WriteList(key, doubleList);
}
List<double> GetDoubleList(std::string_view key, List<double> defaultValue) {
    return ReadList(key, std::move(defaultValue));
}

void SetDateTimeList(std::string_view key, const std::vector<Engine::Instant>& dateTimeList) {
    WriteList(key, dateTimeList);
}
List<Engine::Instant> GetDateTimeList(std::string_view key, List<Engine::Instant> defaultValue) {
    return ReadList(key, std::move(defaultValue));
}

}  // namespace Slots::PrefsAdditions
