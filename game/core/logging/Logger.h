#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Clock.h"
#include "engine/object/Log.h"

namespace Slots {

using Engine::LogLevel;

// Writes the log messages of one class, under its name: `const Logger storeLogger("StoreWindow");`. Any
// thread may use it.
class Logger {
public:
    explicit Logger(std::string name) : _name(std::move(name)) {}

    void Trace(std::string_view message) const { Write(LogLevel::Trace, message); }
    void Debug(std::string_view message) const { Write(LogLevel::Debug, message); }
    void Info(std::string_view message) const { Write(LogLevel::Info, message); }
    void Warn(std::string_view message) const { Write(LogLevel::Warn, message); }
    void Error(std::string_view message) const { Write(LogLevel::Error, message); }
    void Fatal(std::string_view message) const { Write(LogLevel::Fatal, message); }

    bool IsEnabled(LogLevel level) const;  // worth asking before a long message is put together

private:
    void Write(LogLevel level, std::string_view message) const;

    std::string _name;
};

struct LogEvent {
    Engine::Instant time;
    LogLevel level;
    std::string_view logger, message;
};

// A place where messages are written, such as a file.
class LogTarget {
public:
    virtual ~LogTarget() = default;
    virtual void Write(const LogEvent& logEvent) = 0;  // called on any thread
};

// Says which messages go to which targets. Until a configuration is installed, warnings and errors go to the
// console.
class LoggingConfiguration {
public:
    void AddTarget(std::string name, std::shared_ptr<LogTarget> target);

    // `loggers` is a name, or the beginning of names followed by "*".
    void AddRule(LogLevel lowest, LogLevel highest, std::string_view target, std::string loggers = "*");

    void Install() const;

private:
    friend Logger;
    struct Rule {
        LogLevel lowest, highest;
        std::string loggers;
        std::shared_ptr<LogTarget> target;

        bool Takes(LogLevel level, std::string_view logger) const;
    };

    std::vector<std::pair<std::string, std::shared_ptr<LogTarget>>> _targets;
    std::vector<Rule> _rules;
};

}  // namespace Slots
