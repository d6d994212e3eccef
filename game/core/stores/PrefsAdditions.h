#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Clock.h"

// More types of values for the device's preferences. They are written to the storage when the preferences are
// flushed. A value that cannot be read counts as missing.
namespace Slots::PrefsAdditions {

inline constexpr char DELIMINATOR = ',';

void SetLong(std::string_view key, std::int64_t value);
std::int64_t GetLong(std::string_view key, std::int64_t defaultValue = 0);

void SetDouble(std::string_view key, double value);
double GetDouble(std::string_view key, double defaultValue = 0);

void SetBool(std::string_view key, bool value);
bool GetBool(std::string_view key, bool defaultValue = false);

void SetDateTime(std::string_view key, Engine::Instant value);
Engine::Instant GetDateTime(std::string_view key, Engine::Instant defaultValue = {});

// An empty list is read back as a missing one.
template <class T>
using List = std::optional<std::vector<T>>;

void SetStringList(std::string_view key, const std::vector<std::string>& stringList);
List<std::string> GetStringList(std::string_view key, List<std::string> defaultValue = {});

void SetLongList(std::string_view key, const std::vector<std::int64_t>& longList);
List<std::int64_t> GetLongList(std::string_view key, List<std::int64_t> defaultValue = {});

void SetDoubleList(std::string_view key, const std::vector<double>& doubleList);
List<double> GetDoubleList(std::string_view key, List<double> defaultValue = {});

void SetDateTimeList(std::string_view key, const std::vector<Engine::Instant>& dateTimeList);
List<Engine::Instant> GetDateTimeList(std::string_view key, List<Engine::Instant> defaultValue = {});

}  // namespace Slots::PrefsAdditions
