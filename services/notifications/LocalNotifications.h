#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/object/Clock.h"

namespace Services {

// A reminder that the device shows while the game is closed.
struct LocalNotification {
    int id = 0;
    Engine::Instant time;
    std::string title, message, ticker;
    bool sound = false, vibration = false, light = false;
    std::string largeIcon;
};

// The reminders of the device. This computer does not show them. They are written to "notifications.json"
// among the game's files, for developers and tests.
namespace LocalNotifications {

void Schedule(const LocalNotification& notification);
void CancelAll();

std::vector<LocalNotification> Scheduled();  // in the order of scheduling

}  // namespace LocalNotifications
}  // namespace Services
