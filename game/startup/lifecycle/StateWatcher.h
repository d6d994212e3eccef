#pragma once

#include "game/core/objects/VexelSingleton.h"

namespace Slots {

// Looks after the game when the player leaves it for another program, comes back, or quits.
class StateWatcher : public VexelSingleton<StateWatcher> {
public:
    void RefreshNotifications();  // the reminders that bring players back
};

}  // namespace Slots
