/*
 * Resolves a tile to the object that has to be moved with it: the host of the LobbyTileSetup
 * around it, or else its own.
 */
#include "game/lobby/tiles/LobbyTile.h"

#include "engine/object/Described.h"
#include "game/lobby/tiles/LobbyTileSetup.h"

namespace Slots {

using Engine::Component;
DESCRIBED(LobbyTile, Component);

Engine::SceneObject& LobbyTile::Whole() const {
    const auto* setup = GetInParents<LobbyTileSetup>();
    return setup ? setup->Host() : Host();
}

}  // namespace Slots
