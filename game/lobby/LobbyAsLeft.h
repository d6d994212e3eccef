#pragma once

#include <map>
#include <string>

#include "game/core/objects/VexelSingleton.h"

namespace Slots {

// How the lobby stood when the player went into a machine: so he finds it when he comes back.
class LobbyAsLeft : public VexelSingleton<LobbyAsLeft> {
public:
    std::string selectedTab;                      // by the name of its object; empty: the first one
    std::map<std::string, float> stripPositions;  // by the names of theirs; from 0 to 1
};

}  // namespace Slots
