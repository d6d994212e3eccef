#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace Slots {

// Finds a tile template that a machine provides itself, for rows of tiles in a scene.
class LobbyTileObjectRetrieval : public Engine::Component {
public:
    // Takes the tile from the machine's bundle, which has to be loaded, or from the game's own content. Null
    // if the machine provides none.
    const Engine::SceneObject* GetMachineTile(const std::string& machineId, bool unlocked) const;
};

}  // namespace Slots
