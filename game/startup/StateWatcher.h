#pragma once

#include <optional>
#include <string>

#include "engine/object/Clock.h"
#include "game/core/objects/VexelSingleton.h"

namespace Slots {

// Looks after the game when the player leaves it for another program, comes back, or quits: what he has
// reached is kept, reminders bring him back, and after a long absence the game loads anew.
class StateWatcher : public VexelSingleton<StateWatcher> {
public:
    void SetUp();  // the configuration has come

    void RefreshNotifications();  // the reminders that bring players back
    static void ScheduleLocalNotification(Engine::Instant dateTime, const std::string& bodyText,
                                          const std::string& actionText);

    bool IsTimeUntilAppReloads() const;  // the player has been away for long enough
    static void GoToLoading(bool reloadApp);

    void OnCreated() override;

private:
    void OnPauseChanged(bool paused);
    void OnPaused();
    void OnQuitting();
    static void OnSessionTerminated();

    bool initialized = false;
    Engine::Instant timeSincePaused = Engine::Now();
    std::optional<float> timeUntilAppReloads;  // seconds; none: never
};

}  // namespace Slots
