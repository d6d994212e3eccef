#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Engine {

enum class LogLevel { Trace, Debug, Info, Warn, Error, Fatal, Off };

// Writes a line under a logger's name; lines below that logger's level are dropped.
void Log(LogLevel level, std::string_view logger, std::string_view text);
void LogWarning(std::string_view text);
void LogError(std::string_view text);

// A line that already says who speaks and when. It is written as it stands, whatever its level.
void WriteToConsole(LogLevel level, std::string_view line);

// The error that is being handled, with the place that goes on without it.
void LogCurrentException(std::string_view where);

// The level from which a logger's lines are written; for an empty name, that of all loggers without their
// own.
void SetLogLevel(std::string_view logger, LogLevel level);
bool IsLogged(LogLevel level, std::string_view logger);

// Lines also go to this file, beside the console.
void LogToFile(const std::string& path);

// Warnings and worse since a test last cleared them, each as "warning: ..." or "error: ...".
std::vector<std::string>& LoggedProblems();

}  // namespace Engine
