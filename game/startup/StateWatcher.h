#pragma once

#include <optional>
#include <string>

#include "engine/object/Clock.h"
#include "game/core/objects/VexelSingleton.h"

namespace Slots {

// Handles the player's switching to another program, the return, and the end of the game: saves the progress,
// schedules reminders, and reloads the game after a long absence. Who sleeps, or leaves the window open and
// turns to others, is absent, too.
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
    void OnFrame() override;

private:
    bool IsPlayerThere();
    void OnPauseChanged(bool paused);
    void OnPaused();
    void OnQuitting();
    static void OnSessionTerminated();

    bool initialized = false;
    static inline bool hasFocus = true;  // like the window, it outlives the run
    double lastPress = Engine::Time().real;
    Engine::TimeSpan timeSincePaused = Engine::Uptime();  // when the player was last there
    std::optional<float> timeUntilAppReloads;             // in seconds; empty if the game never reloads
};

}  // namespace Slots
