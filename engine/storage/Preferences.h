#pragma once

#include <cstdint>
#include <string>
#include <string_view>

// Small values under text keys that stay on the device: settings, counters, times. Changes are held in memory
// until they are flushed. Main thread only.
namespace Engine::Preferences {

// A key without a value, or with one of another kind, gives the default.
std::int64_t GetInteger(std::string_view key, std::int64_t otherwise = 0);
double GetFloat(std::string_view key, double otherwise = 0);
std::string GetText(std::string_view key, std::string_view otherwise = {});

void SetInteger(std::string_view key, std::int64_t value);
void SetFloat(std::string_view key, double value);
void SetText(std::string_view key, std::string_view value);

bool Has(std::string_view key);
void Delete(std::string_view key);
void DeleteAll();

// If anything has changed, a worker saves it. `Files::FinishWriting` waits for that.
void Flush();

// Forgets what is in memory, as at a new start.
void Reload();

}  // namespace Engine::Preferences
