/*
 * Keeps one session id across short pauses of the application and replaces it after a long one.
 * The component records when a pause begins, and on return lets the manager judge its length.
 */
#include "game/identity/SessionManager.h"

#include "engine/app/Application.h"
#include "engine/object/Described.h"

namespace Slots {

using Engine::Component;
DESCRIBED(SessionBehavior, Component);

std::optional<Engine::Instant> SessionManager::PausedAt() const {
    const std::lock_guard lock(_mutex);
    return _pausedAt;
}

void SessionManager::SetPausedAt(std::optional<Engine::Instant> moment) {
    const std::lock_guard lock(_mutex);
    _pausedAt = moment;
}

Guid SessionManager::GetSession(bool forceRegenerateSession) {
    const std::lock_guard lock(_mutex);
    // With the limit of 300 seconds, a return after exactly 300 keeps the id, and one after 301
    // replaces it.
    const bool isOver = _pausedAt && Engine::Now() > *_pausedAt + MAX_PAUSE_SECONDS;
    if (forceRegenerateSession || !_session || isOver) {
        _session = Guid::NewGuid();
        _pausedAt.reset();
    }
    return *_session;
}

void SessionBehavior::OnCreated() {
    Engine::TheApplication().PauseChanged.Add(this, &SessionBehavior::OnApplicationPause);
}

void SessionBehavior::OnApplicationPause(bool isPaused) {
    if (isPaused) return _sessionManager->SetPausedAt(Engine::Now());
    // Must come before the pause is cleared, or its length could not be judged.
    _sessionManager->GetSession();
    _sessionManager->SetPausedAt(std::nullopt);
}

}  // namespace Slots
