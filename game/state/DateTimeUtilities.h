#pragma once

#include <cstdint>
#include <string>

#include "engine/object/Clock.h"

namespace Slots {

namespace DateTimeUtilities {

// `milliseconds` counts from the beginning of 1970.
inline Engine::Instant MillisecondsToDateTime(std::int64_t milliseconds) {
    return Engine::Instant(std::chrono::milliseconds(milliseconds));
}

}  // namespace DateTimeUtilities

// Converts a moment that the backend has written as a text. It reads each text only once, because some
// screens ask in every frame.
class CachedDateTime {
public:
    // For an empty or unreadable text, the backend's time at the moment when this text was first given.
    Engine::Instant GetDateTime(const std::string& latestString);

private:
    Engine::Instant _cachedDateTime;
    std::string _prevDateTimeString;
};

}  // namespace Slots
