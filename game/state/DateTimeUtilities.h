#pragma once

#include <cstdint>
#include <string>

#include "engine/object/Clock.h"

namespace Slots {

namespace DateTimeUtilities {

// Since the beginning of 1970.
inline Engine::Instant MillisecondsToDateTime(std::int64_t milliseconds) {
    return Engine::Instant(std::chrono::milliseconds(milliseconds));
}

}  // namespace DateTimeUtilities

// A moment that the backend has written as a text, for those who ask in every frame: each text is read once.
class CachedDateTime {
public:
    // The backend's present time for an empty text, and for one that cannot be read: then as it was at first.
    Engine::Instant GetDateTime(const std::string& latestString);

private:
    Engine::Instant _cachedDateTime;
    std::string _prevDateTimeString;
};

}  // namespace Slots
