#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Clock.h"

namespace Engine {

enum class LogLevel { Trace, Debug, Info, Warn, Error, Fatal, Off };

// Writes a line under a logger's name; what is less than a warning is dropped.
void Log(LogLevel level, std::string_view logger, std::string_view text);
void LogWarning(std::string_view text);
void LogError(std::string_view text);

// How every line looks, by the game's clock: "2026-07-30 14:05:00.2500|ERROR|StoreWindow|the message".
std::string LogLine(Instant time, LogLevel level, std::string_view logger, std::string_view text);
// Writes a line whatever its level, for callers with their own rules about what is logged.
void WriteToConsole(LogLevel level, std::string_view line);

// For a `catch` block: logs the exception, and `where`, the name of the place that goes on without it.
void LogCurrentException(std::string_view where);

// Warnings and worse since a test last cleared them, each as "warning: ..." or "error: ...".
std::vector<std::string>& LoggedProblems();

}  // namespace Engine
