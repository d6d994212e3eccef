/*
 * Sends log lines to one of two places: the route if one is set, whatever the level, or else the
 * console, which then gets only warnings and worse. Problems are also remembered before that
 * choice, so a route does not hide them from the list. All state sits in one shared `Logs`; the
 * route is atomic, and a test can switch the console to a kept string.
 */
#include "engine/object/Log.h"

#include <fmt/chrono.h>
#include <spdlog/sinks/stdout_color_sinks.h>
#include <spdlog/spdlog.h>

#include <atomic>
#include <mutex>
#include <optional>

#include "engine/object/LogRoute.h"

namespace Engine {
namespace {

constexpr std::size_t kRememberedProblems =
    1000;  // a fault that repeats every frame must not fill the memory

struct Logs {
    Logs() {
        output.set_pattern("%^%v%$");
        output.set_level(spdlog::level::trace);
        output.flush_on(spdlog::level::warn);
    }

    std::atomic<LogRoute> route = nullptr;
    std::mutex mutex;  // for the problems and the kept lines
    spdlog::logger output{"", std::make_shared<spdlog::sinks::stderr_color_sink_mt>()};
    std::vector<std::string> problems;
    std::optional<std::string> keptLines;  // while a test keeps the lines; else they are written

    // Once the list is full, the oldest problems stay and later ones are dropped from it, though
    // they are still written or routed.
    void Remember(LogLevel level, std::string_view text) {
        const std::lock_guard lock(mutex);
        if (problems.size() >= kRememberedProblems) return;
        problems.push_back((level == LogLevel::Warn ? "warning: " : "error: ") + std::string(text));
    }
};

Logs& TheLogs() {
    static Logs* logs = new Logs;  // lives on: destructors of statics may still log
    return *logs;
}

}  // namespace

std::string LogLine(Instant time, LogLevel level, std::string_view logger, std::string_view text) {
    using namespace std::chrono;
    constexpr const char* kLevels[] = {"TRACE", "DEBUG", "INFO", "WARN", "ERROR", "FATAL"};
    const auto second = floor<seconds>(time);
    // The local offset is added by hand, so `gmtime` prints local time without converting again.
    const std::time_t local = (second + LocalOffset(time)).time_since_epoch().count();
    // The fraction counts tenths of a millisecond: 250 ms / 100 us = 2500. `floor` keeps it from 0
    // to 9999, also before the epoch.
    return fmt::format("{:%F %T}.{:04}|{}|{}|{}", fmt::gmtime(local), (time - second) / microseconds(100),
                       kLevels[int(level)], logger, text);
}

void Log(LogLevel level, std::string_view logger, std::string_view text) {
    const bool isProblem = level >= LogLevel::Warn;
    if (isProblem) TheLogs().Remember(level, text);
    // Read once, so that the route that is tested is the one that is called.
    if (const LogRoute route = TheLogs().route)
        route(level, logger, text);
    else if (isProblem)
        WriteToConsole(level, LogLine(Now(), level, logger, text));
}

void RouteLog(LogRoute route) { TheLogs().route = route; }

void KeepConsoleLines() {
    const std::lock_guard lock(TheLogs().mutex);
    TheLogs().keptLines.emplace();
}

std::string TakeConsoleLines() {
    const std::lock_guard lock(TheLogs().mutex);
    // Taking the text also ends the keeping, under one lock, so no line falls between the two.
    return std::exchange(TheLogs().keptLines, std::nullopt).value_or("");
}

void WriteToConsole(LogLevel level, std::string_view line) {
    // The lock ends with this `if`, before spdlog writes below under its sink's own lock.
    if (const std::lock_guard lock(TheLogs().mutex); TheLogs().keptLines) {
        TheLogs().keptLines->append(line) += '\n';
        return;
    }
    // The cast relies on `LogLevel` having the same order as spdlog's levels, from trace = 0 to
    // off = 6.
    TheLogs().output.log(static_cast<spdlog::level::level_enum>(level), line);
}

void LogWarning(std::string_view text) { Log(LogLevel::Warn, "", text); }
void LogError(std::string_view text) { Log(LogLevel::Error, "", text); }

void LogCurrentException(std::string_view where) {
    try {
        // Throws the exception being handled once more to learn its type. Outside a handler this
        // would terminate the program.
        throw;
    } catch (const std::exception& failure) {
        LogError(std::string(where) + " failed: " + failure.what());
    } catch (...) {
        LogError(std::string(where) + " failed");
    }
}

std::vector<std::string>& LoggedProblems() { return TheLogs().problems; }

}  // namespace Engine
