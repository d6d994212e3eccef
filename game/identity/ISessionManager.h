#pragma once

#include <optional>

#include "engine/object/Clock.h"
#include "game/core/text/Guid.h"

namespace Slots {

// Provides the id of the current session: one sitting of the player. Can be called on any thread.
class ISessionManager {
public:
    static constexpr const char* DEFAULT_SESSION_KEY = "SessionId";

    virtual ~ISessionManager() = default;

    virtual std::optional<Engine::Instant> PausedAt() const = 0;
    virtual void SetPausedAt(std::optional<Engine::Instant> moment) = 0;  // empty while the game is running

    // Returns a new id after a pause of more than five minutes.
    virtual Guid GetSession(bool forceRegenerateSession = false) = 0;
};

}  // namespace Slots
