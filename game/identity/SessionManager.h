/*
 * Holds a session id and the start of the current pause behind one lock, with a component that
 * feeds in the application's pauses.
 */
#pragma once

#include <memory>
#include <mutex>

#include "engine/scene/Component.h"
#include "game/identity/ISessionManager.h"

namespace Slots {

class SessionManager : public ISessionManager {
public:
    static constexpr std::chrono::seconds MAX_PAUSE_SECONDS{300};

    std::optional<Engine::Instant> PausedAt() const override;
    void SetPausedAt(std::optional<Engine::Instant> moment) override;
    Guid GetSession(bool forceRegenerateSession) override;

private:
    // Guards both fields below. It is not recursive, so a method holding it must not call another
    // locking method of this class.
    mutable std::mutex _mutex;
    std::optional<Guid> _session;
    std::optional<Engine::Instant> _pausedAt;
};

// Tells the session manager when the player switches to another program, and returns.
class SessionBehavior : public Engine::Component {
public:
    // Needed before the first pause event, which uses the pointer unchecked.
    void SetSessionManager(std::shared_ptr<ISessionManager> manager) { _sessionManager = std::move(manager); }
    void OnCreated() override;

private:
    void OnApplicationPause(bool isPaused);

    std::shared_ptr<ISessionManager> _sessionManager;
};

}  // namespace Slots
