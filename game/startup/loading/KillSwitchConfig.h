#pragma once

#include <string>
#include <vector>

#include "game/platform_services/KochavaController.h"

namespace Slots {

// What the maker can switch off in games that are out already. Without it nothing is.
struct KillSwitchConfig {
    std::string minVersion;  // of the game, that may still be played; empty: any
    bool useKochava = false;
    std::vector<ConfigureKochavaEvent> configureKochavaEvents;
};

}  // namespace Slots
