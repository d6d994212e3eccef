/*
 * Passes each logger's messages to the engine's log and hands what arrives at the engine's route
 * to the targets chosen by the installed rules. Install publishes a copy of the configuration
 * together with the lowest level that its rules accept, then registers the route. IsEnabled and
 * the route both compare with that level first, without a lock, and only then fetch the shared
 * configuration and ask its rules.
 */
#include "game/core/logging/Logger.h"

#include <algorithm>
#include <atomic>
#include <mutex>

#include "engine/object/LogRoute.h"
#include "game/core/Errors.h"

namespace Slots {
namespace {

std::atomic<LogLevel> lowestOfAll = LogLevel::Warn;  // messages below it need no look at the rules

struct Installed {
    std::mutex mutex;
    std::shared_ptr<const LoggingConfiguration> configuration;
};
Installed& TheInstalled() {
    // Never destroyed, because messages may come at the very end.
    static auto* const installed = new Installed;
    return *installed;
}
// The lock covers only the copying of the pointer. A reader keeps its configuration alive even if
// Install replaces it meanwhile.
std::shared_ptr<const LoggingConfiguration> TheConfiguration() {
    const std::lock_guard lock(TheInstalled().mutex);
    return TheInstalled().configuration;
}

}  // namespace

bool Logger::IsEnabled(LogLevel level) const {
    if (level < lowestOfAll) return false;
    const auto configuration = TheConfiguration();
    // Before the first Install there are no rules to ask, so every level from Warn up counts as
    // enabled.
    return !configuration || std::ranges::any_of(configuration->_rules,
                                                 [&](const auto& rule) { return rule.Takes(level, _name); });
}

void Logger::Write(LogLevel level, std::string_view message) const { Engine::Log(level, _name, message); }

void LoggingConfiguration::AddTarget(std::string name, std::shared_ptr<LogTarget> target) {
    _targets.emplace_back(std::move(name), std::move(target));
}

void LoggingConfiguration::AddRule(LogLevel lowest, LogLevel highest, std::string_view target,
                                   std::string loggers) {
    // A target has to be added before the rules that name it. If two share a name, the first one
    // is found.
    const auto named = std::ranges::find(_targets, target, &decltype(_targets)::value_type::first);
    if (named == _targets.end()) throw ArgumentError("there is no log target " + std::string(target));
    _rules.push_back({lowest, highest, std::move(loggers), named->second});
}

void LoggingConfiguration::Install() const {
    const std::lock_guard lock(TheInstalled().mutex);
    // Installs a copy, so rules added later have no effect until the next Install. The targets
    // themselves are shared with the copy.
    TheInstalled().configuration = std::make_shared<const LoggingConfiguration>(*this);
    LogLevel lowest = LogLevel::Off;
    for (const Rule& rule : _rules) lowest = std::min(lowest, rule.lowest);
    lowestOfAll = lowest;
    Engine::RouteLog([](LogLevel level, std::string_view logger, std::string_view message) {
        if (level < lowestOfAll) return;
        const LogEvent logEvent{Engine::Now(), level, logger, message};
        const auto configuration = TheConfiguration();
        for (const Rule& rule : configuration->_rules)
            if (rule.Takes(level, logger)) rule.target->Write(logEvent);
    });
}

bool LoggingConfiguration::Rule::Takes(LogLevel level, std::string_view logger) const {
    if (level < lowest || level > highest) return false;
    if (!loggers.ends_with('*')) return loggers == logger;
    // "Store*" takes "StoreWindow". A lone "*" leaves an empty prefix, with which every name
    // begins.
    return logger.starts_with(std::string_view(loggers).substr(0, loggers.size() - 1));
}

}  // namespace Slots
