#pragma once

#include "engine/object/Log.h"

namespace Engine {

// From now on everything that is logged goes to `route`, whatever its level, and no longer to the console.
using LogRoute = void (*)(LogLevel level, std::string_view logger, std::string_view text);
void RouteLog(LogRoute route);

// For tests: the console's lines are kept instead of written, until a test takes them.
void KeepConsoleLines();
std::string TakeConsoleLines();  // later lines are written again

}  // namespace Engine
