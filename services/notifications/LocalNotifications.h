#pragma once

#include <string>
#include <vector>

#include "engine/object/Clock.h"

namespace Services {

// A reminder that the device shows while the player looks at another program.
struct LocalNotification {
    Engine::Instant time;
    std::string message;
};

// The reminders of the device. A desktop shows them under the name of the game, and only while the game runs.
namespace LocalNotifications {

bool AreShown();  // known soon after the first question

void Schedule(const LocalNotification& notification);
void CancelAll();

// Shows those whose time has come, once. Whoever knows that the player looks elsewhere has to call it. Nothing
// rings before nine in the morning, and what has gathered by then, or while the computer slept, rings as one:
// the first that was scheduled.
void ShowDue();

const std::vector<LocalNotification>& Scheduled();  // in the order of scheduling

}  // namespace LocalNotifications
}  // namespace Services
