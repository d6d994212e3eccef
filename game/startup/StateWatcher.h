#pragma once

#include <optional>
#include <string>

#include "engine/object/Clock.h"
#include "game/core/objects/VexelSingleton.h"

namespace Slots {

// Handles the player's switching to another program, the return, and the end of the game: saves the progress,
// schedules reminders, and reloads the game after a long absence.
class StateWatcher : public VexelSingleton<StateWatcher> {
public:
    void SetUp();  // call this when the configuration has arrived

    void RefreshNotifications();  // schedules the reminders that bring players back
    static void ScheduleLocalNotification(Engine::Instant dateTime, const std::string& bodyText,
                                          const std::string& actionText);

    bool IsTimeUntilAppReloads() const;  // true if the player has been away long enough
    // Begins the game anew, like a start of the program. If `reloadApp` is false, it only loads the player's
    // data again, and goes on remembering this run.
    static void GoToLoading(bool reloadApp);

    void OnCreated() override;

private:
    void OnPauseChanged(bool paused);
    void OnPaused();
    void OnQuitting();
    static void OnSessionTerminated();

    bool initialized = false;
    Engine::Instant timeSincePaused = Engine::Now();
    std::optional<float> timeUntilAppReloads;  // in seconds; empty if the game never reloads
};

}  // namespace Slots
