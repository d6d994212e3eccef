/*
 * Defines `RefreshNotifications` with an empty body, so calling it schedules no reminders.
 */
#include "game/startup/lifecycle/StateWatcher.h"

#include "engine/object/Described.h"

namespace Slots {

using Engine::Component;
DESCRIBED(StateWatcher, Component);

void StateWatcher::RefreshNotifications() {}

}  // namespace Slots
