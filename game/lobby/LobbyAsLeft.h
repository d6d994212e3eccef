#pragma once

#include <map>
#include <string>

#include "game/core/objects/VexelSingleton.h"

namespace Slots {

// Stores the state of the lobby when the player enters a machine, so that it looks the same on the way back.
class LobbyAsLeft : public VexelSingleton<LobbyAsLeft> {
public:
    std::string selectedTab;  // the name of the tab's object; empty for the first tab
    // The scroll position of each strip, from 0 to 1, by the name of the strip's object.
    std::map<std::string, float> stripPositions;
};

}  // namespace Slots
