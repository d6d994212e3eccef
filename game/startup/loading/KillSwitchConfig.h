#pragma once

#include <string>
#include <vector>

#include "game/platform_services/KochavaController.h"

namespace Slots {

// Lets this company switch features off in published versions of the game. Without this configuration no
// version is blocked.
struct KillSwitchConfig {
    std::string minVersion;  // the oldest version that may still be played; empty for any
    bool useKochava = false;
    std::vector<ConfigureKochavaEvent> configureKochavaEvents;
};

}  // namespace Slots
