#pragma once

#include <cstdint>
#include <string>
#include <string_view>

// Small values that are kept on the device, such as settings and counters. Changes stay in memory until
// `Flush`. For the main thread only.
namespace Engine::Preferences {

// Answers `otherwise` if there is no value, or one of another type.
std::int64_t GetInteger(std::string_view key, std::int64_t otherwise = 0);
double GetFloat(std::string_view key, double otherwise = 0);
std::string GetText(std::string_view key, std::string_view otherwise = {});

void SetInteger(std::string_view key, std::int64_t value);
void SetFloat(std::string_view key, double value);
void SetText(std::string_view key, std::string_view value);

bool Has(std::string_view key);
void Delete(std::string_view key);
void DeleteAll();
void DeleteAllThatEndWith(std::string_view ending);  // of the key

// Lets a worker save all changes. `Files::FinishWriting` waits for it.
void Flush();

// Reads the file again, as at a new start.
void Reload();

}  // namespace Engine::Preferences
