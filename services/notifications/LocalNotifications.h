#pragma once

#include <string>
#include <vector>

#include "engine/object/Clock.h"

namespace Services {

// A reminder that the device shows while the player looks at another program.
struct LocalNotification {
    int id = 0;
    Engine::Instant time;
    std::string title, message, ticker;
    bool sound = false, vibration = false, light = false;
    std::string largeIcon;
};

// The reminders of the device. A desktop shows only their messages, under the name of the game, and only
// while the game runs.
namespace LocalNotifications {

bool AreShown();  // known soon after the first question

void Schedule(const LocalNotification& notification);
void CancelAll();

// Shows each whose time has come, once. Whoever knows that the player looks elsewhere has to call it.
void ShowDue();

const std::vector<LocalNotification>& Scheduled();  // in the order of scheduling

}  // namespace LocalNotifications
}  // namespace Services
