#include "game/core/logging/VexelTarget.h"

#include "game/core/text/Format.h"

namespace Slots {

void VexelTarget::Write(const LogEvent& logEvent) {
    constexpr std::string_view kLevels[] = {"TRACE", "DEBUG", "INFO", "WARN", "ERROR", "FATAL"};
    const std::string line = Format("{0:yyyy-MM-dd HH:mm:ss.ffff}|{1}|{2}|{3}", ToLocal(logEvent.time),
                                    kLevels[int(logEvent.level)], logEvent.logger, logEvent.message);
    // The console knows errors, warnings and plain messages.
    Engine::WriteToConsole(std::clamp(logEvent.level, LogLevel::Info, LogLevel::Error), line);
}

}  // namespace Slots
