#include "game/startup/lifecycle/StateWatcher.h"

namespace Slots {

void StateWatcher::RefreshNotifications() {}

}  // namespace Slots
