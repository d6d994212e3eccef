#pragma once

#include "engine/object/Log.h"

namespace Engine {

// From now on all that is logged, by whomever and of whatever level, goes there and no longer to the console.
using LogRoute = void (*)(LogLevel level, std::string_view logger, std::string_view text);
void RouteLog(LogRoute route);

// For tests: the console's lines are kept, by whatever route they come, until they are taken or dropped.
void KeepConsoleLines();
std::string TakeConsoleLines();  // what comes after them is written again

}  // namespace Engine
