#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace Slots {

// Finds the tile that a machine brings as a template of its own, for rows that stand in a scene.
class LobbyTileObjectRetrieval : public Engine::Component {
public:
    // Out of its bundle, which has to be loaded, or of the game's own content. None: it has no such tile.
    const Engine::SceneObject* GetMachineTile(const std::string& machineId, bool unlocked) const;
};

}  // namespace Slots
