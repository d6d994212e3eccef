#include "game/core/logging/VexelTarget.h"

#include <algorithm>

namespace Slots {

void VexelTarget::Write(const LogEvent& logEvent) {
    const std::string line =
        Engine::LogLine(logEvent.time, logEvent.level, logEvent.logger, logEvent.message);
    // The console only knows errors, warnings and plain messages.
    Engine::WriteToConsole(std::clamp(logEvent.level, LogLevel::Info, LogLevel::Error), line);
}

}  // namespace Slots
