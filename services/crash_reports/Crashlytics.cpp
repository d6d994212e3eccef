#include "services/crash_reports/Crashlytics.h"

#include "engine/object/Log.h"

namespace Services {

// On this computer there is no such service: the log tells what it would get.
void Crashlytics::RecordCustomException(const std::string& name, const std::string& reason,
                                        const std::string& stackTrace) {
    Engine::Log(Engine::LogLevel::Info, "Crashlytics", name + ": " + reason + "\n" + stackTrace);
}

}  // namespace Services
