#pragma once

#include <string_view>
#include "engine/object/Clock.h"
#include "engine/object/Log.h"

namespace Slots {

// A line on the console that a developer has asked for, and so is not dropped like other information.
inline void LogForDeveloper(std::string_view text) {
    constexpr auto kLevel = Engine::LogLevel::Info;
    Engine::WriteToConsole(kLevel, Engine::LogLine(Engine::Now(), kLevel, "Samples", text));
}

}  // namespace Slots
