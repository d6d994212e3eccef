#pragma once

#include <string_view>
#include "engine/object/Clock.h"
#include "engine/object/Log.h"

namespace Slots {

// Writes a line to the console that is not filtered out like other information, because a developer has asked
// for it.
inline void LogForDeveloper(std::string_view text) {
    constexpr auto kLevel = Engine::LogLevel::Info;
    Engine::WriteToConsole(kLevel, Engine::LogLine(Engine::Now(), kLevel, "Samples", text));
}

}  // namespace Slots
