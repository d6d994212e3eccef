/*
 * Remembers the last text together with its converted time. A different text replaces both, while
 * an empty one leaves them as they are for the next call.
 */
#include "game/state/DateTimeUtilities.h"

#include "game/core/text/Parse.h"
#include "game/state/ServerDateTime.h"

namespace Slots {

Engine::Instant CachedDateTime::GetDateTime(const std::string& latestString) {
    const Engine::Instant now = ServerDateTime::Instance().Now();
    if (latestString.empty()) return now;
    if (latestString != _prevDateTimeString) {
        _prevDateTimeString = latestString;
        _cachedDateTime = GameUtils::ParseDateTime(latestString, now);
    }
    return _cachedDateTime;
}

}  // namespace Slots
