#include "engine/object/Log.h"

#include <fmt/chrono.h>
#include <spdlog/sinks/basic_file_sink.h>
#include <spdlog/sinks/stdout_color_sinks.h>
#include <spdlog/spdlog.h>

#include <mutex>

namespace Engine {
namespace {

constexpr std::size_t kRememberedProblems =
    1000;  // a fault that repeats every frame must not fill the memory
constexpr const char* kLevelNames[] = {"trace", "debug", "info", "warning", "error", "fatal"};

struct Logs {
    Logs() {
        output.set_pattern("%^%v%$");
        output.set_level(spdlog::level::trace);
        output.flush_on(spdlog::level::warn);
    }

    std::mutex mutex;
    spdlog::logger output{"", std::make_shared<spdlog::sinks::stderr_color_sink_mt>()};
    std::map<std::string, LogLevel, std::less<>> levels{{"", LogLevel::Warn}};
    std::vector<std::string> problems;

    LogLevel LevelFor(std::string_view logger) const {
        const auto own = levels.find(logger);
        return own != levels.end() ? own->second : levels.find("")->second;
    }

    void Write(LogLevel level, std::string_view line) {
        output.log(static_cast<spdlog::level::level_enum>(level), line);
    }

    void Remember(LogLevel level, std::string_view text) {
        if (level < LogLevel::Warn || problems.size() >= kRememberedProblems) return;
        problems.push_back((level == LogLevel::Warn ? "warning: " : "error: ") + std::string(text));
    }
};

Logs& TheLogs() {
    static Logs* logs = new Logs;  // lives on: destructors of statics may still log
    return *logs;
}

// "[14:05:00.250] error StoreWindow: the text"
std::string LineOf(LogLevel level, std::string_view logger, std::string_view text) {
    using namespace std::chrono;
    const auto now = floor<milliseconds>(system_clock::now());
    return fmt::format("[{:%T}.{:03}] {}{}{}: {}", fmt::localtime(system_clock::to_time_t(now)),
                       now.time_since_epoch().count() % 1000, kLevelNames[int(level)],
                       logger.empty() ? "" : " ", logger, text);
}

}  // namespace

void Log(LogLevel level, std::string_view logger, std::string_view text) {
    Logs& logs = TheLogs();
    const std::lock_guard lock(logs.mutex);
    if (level >= logs.LevelFor(logger)) logs.Write(level, LineOf(level, logger, text));
    logs.Remember(level, text);
}

void WriteToConsole(LogLevel level, std::string_view line) {
    Logs& logs = TheLogs();
    const std::lock_guard lock(logs.mutex);
    logs.Write(level, line);
    logs.Remember(level, line);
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
}

bool IsLogged(LogLevel level, std::string_view logger) {
    Logs& logs = TheLogs();
    const std::lock_guard lock(logs.mutex);
    return level >= logs.LevelFor(logger);
}

void LogToFile(const std::string& path) {
    Logs& logs = TheLogs();
    const std::lock_guard lock(logs.mutex);
    auto file = std::make_shared<spdlog::sinks::basic_file_sink_mt>(path, true);
    file->set_pattern("%v");
    logs.output.sinks().push_back(std::move(file));
}

std::vector<std::string>& LoggedProblems() { return TheLogs().problems; }

}  // namespace Engine
