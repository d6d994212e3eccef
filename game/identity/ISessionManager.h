#pragma once

#include <optional>

#include "engine/object/Clock.h"
#include "game/core/text/Guid.h"

namespace Slots {

// The id under which the services see one sitting of the player. May be asked by any thread.
class ISessionManager {
public:
    static constexpr const char* DEFAULT_SESSION_KEY = "SessionId";

    virtual ~ISessionManager() = default;

    virtual std::optional<Engine::Instant> PausedAt() const = 0;
    virtual void SetPausedAt(std::optional<Engine::Instant> moment) = 0;  // none: the game runs

    // A new one after a pause of more than five minutes.
    virtual Guid GetSession(bool forceRegenerateSession = false) = 0;
};

}  // namespace Slots
