#include "game/core/logging/Logger.h"

#include <algorithm>
#include <atomic>
#include <mutex>

#include "game/core/Errors.h"
#include "game/core/logging/VexelTarget.h"

namespace Slots {
namespace {

std::atomic<LogLevel> lowestOfAll = LogLevel::Warn;  // spares most messages the look at the rules

struct Installed {
    Installed() {
        LoggingConfiguration initial;
        initial.AddTarget("VexelTarget", std::make_shared<VexelTarget>());
        initial.AddRule(LogLevel::Warn, LogLevel::Fatal, "VexelTarget");
        configuration = std::make_shared<const LoggingConfiguration>(std::move(initial));
    }
    std::mutex mutex;
    std::shared_ptr<const LoggingConfiguration> configuration;
};
Installed& TheInstalled() {
    static auto* const installed = new Installed;  // lives on, for what is logged at the very end
    return *installed;
}
std::shared_ptr<const LoggingConfiguration> TheConfiguration() {
    const std::lock_guard lock(TheInstalled().mutex);
    return TheInstalled().configuration;
}

}  // namespace

bool Logger::IsEnabled(LogLevel level) const {
    return level >= lowestOfAll && std::ranges::any_of(TheConfiguration()->_rules, [&](const auto& rule) {
               return rule.Takes(level, _name);
           });
}

void Logger::Write(LogLevel level, std::string_view message) const {
    if (level < lowestOfAll) return;
    const LogEvent logEvent{Engine::Now(), level, _name, message};
    const auto configuration = TheConfiguration();
    for (const auto& rule : configuration->_rules)
        if (rule.Takes(level, _name)) rule.target->Write(logEvent);
}

void LoggingConfiguration::AddTarget(std::string name, std::shared_ptr<LogTarget> target) {
    _targets.emplace_back(std::move(name), std::move(target));
}

void LoggingConfiguration::AddRule(LogLevel lowest, LogLevel highest, std::string_view target,
                                   std::string loggers) {
    const auto named = std::ranges::find(_targets, target, &decltype(_targets)::value_type::first);
    if (named == _targets.end()) throw ArgumentError("there is no log target " + std::string(target));
    _rules.push_back({lowest, highest, std::move(loggers), named->second});
}

void LoggingConfiguration::Install() const {
    const std::lock_guard lock(TheInstalled().mutex);
    TheInstalled().configuration = std::make_shared<const LoggingConfiguration>(*this);
    LogLevel lowest = LogLevel::Off;
    for (const Rule& rule : _rules) lowest = std::min(lowest, rule.lowest);
    lowestOfAll = lowest;
}

bool LoggingConfiguration::Rule::Takes(LogLevel level, std::string_view logger) const {
    if (level < lowest || level > highest) return false;
    if (!loggers.ends_with('*')) return loggers == logger;
    return logger.starts_with(std::string_view(loggers).substr(0, loggers.size() - 1));
}

}  // namespace Slots
