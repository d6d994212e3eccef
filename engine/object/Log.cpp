#include "engine/object/Log.h"

#include <spdlog/sinks/basic_file_sink.h>
#include <spdlog/sinks/stdout_color_sinks.h>
#include <spdlog/spdlog.h>

#include <mutex>

namespace Engine {
namespace {

constexpr std::size_t kRememberedProblems =
    1000;  // a fault that repeats every frame must not fill the memory

spdlog::level::level_enum LevelOf(LogLevel level) { return static_cast<spdlog::level::level_enum>(level); }

struct Logs {
    std::mutex mutex;
    std::vector<spdlog::sink_ptr> sinks{std::make_shared<spdlog::sinks::stderr_color_sink_mt>()};
    std::map<std::string, std::shared_ptr<spdlog::logger>, std::less<>> loggers;
    std::map<std::string, LogLevel, std::less<>> levels{{"", LogLevel::Warn}};
    std::vector<std::string> problems;

    LogLevel LevelFor(std::string_view logger) const {
        const auto own = levels.find(logger);
        return own != levels.end() ? own->second : levels.find("")->second;
    }

    spdlog::logger& Logger(std::string_view name) {
        const auto known = loggers.find(name);
        if (known != loggers.end()) return *known->second;
        auto made = std::make_shared<spdlog::logger>(std::string(name), sinks.begin(), sinks.end());
        made->set_pattern(name.empty() ? "[%T.%e] %^%l%$: %v" : "[%T.%e] %^%l%$ %n: %v");
        made->set_level(LevelOf(LevelFor(name)));
        made->flush_on(spdlog::level::warn);
        return *loggers.emplace(name, std::move(made)).first->second;
    }
};

Logs& TheLogs() {
    static Logs* logs = new Logs;  // lives on: destructors of statics may still log
    return *logs;
}

}  // namespace

void Log(LogLevel level, std::string_view logger, std::string_view text) {
    Logs& logs = TheLogs();
    const std::lock_guard lock(logs.mutex);
    logs.Logger(logger).log(LevelOf(level), text);
    if (level < LogLevel::Warn || logs.problems.size() >= kRememberedProblems) return;
    logs.problems.push_back((level == LogLevel::Warn ? "warning: " : "error: ") + std::string(text));
}

void LogWarning(std::string_view text) { Log(LogLevel::Warn, "", text); }
void LogError(std::string_view text) { Log(LogLevel::Error, "", text); }

void LogCurrentException(std::string_view where) {
    try {
        throw;
    } catch (const std::exception& failure) {
        LogError(std::string(where) + " failed: " + failure.what());
    } catch (...) {
        LogError(std::string(where) + " failed");
    }
}

void SetLogLevel(std::string_view logger, LogLevel level) {
    Logs& logs = TheLogs();
    const std::lock_guard lock(logs.mutex);
    logs.levels.insert_or_assign(std::string(logger), level);
    for (const auto& [name, made] : logs.loggers) made->set_level(LevelOf(logs.LevelFor(name)));
}

bool IsLogged(LogLevel level, std::string_view logger) {
    Logs& logs = TheLogs();
    const std::lock_guard lock(logs.mutex);
    return level >= logs.LevelFor(logger);
}

void LogToFile(const std::string& path) {
    Logs& logs = TheLogs();
    const std::lock_guard lock(logs.mutex);
    logs.sinks.push_back(std::make_shared<spdlog::sinks::basic_file_sink_mt>(path, true));
    logs.loggers.clear();
}

std::vector<std::string>& LoggedProblems() { return TheLogs().problems; }

}  // namespace Engine
