/*
 * Distributes the existing tiles below this object again after their state has changed. The
 * holders first give up their tiles, then the locked ones fill them in order, the rest goes to the
 * row, and the dividers are updated last, when each tile has its place.
 */
#include "game/lobby/tiles/LobbyTilePlacer.h"

#include "engine/object/Described.h"
#include "game/lobby/tiles/DividerManager.h"
#include "game/lobby/tiles/LobbyTile.h"
#include "game/lobby/tiles/LockedLobbyTileHolder.h"

namespace Slots {

using Engine::Component;
DESCRIBED(LobbyTilePlacer, Component);

// The tiles are only moved. Clearing the holders, as for a new column, would release their pictures.
void LobbyTilePlacer::OrganizeTiles() {
    const auto tiles = Host().GetAllInChildren<LobbyTile>();
    const auto holders = Host().GetAllInChildren<LockedLobbyTileHolder>();
    for (auto* holder : holders) holder->GiveUpTiles();

    auto holder = holders.begin();
    for (const LobbyTile* tile : tiles) {
        Engine::SceneObject& object = tile->Whole();
        // A locked machine that is open early is treated like an unlocked one and needs no holder.
        const bool isLocked = !tile->TileInformation().Unlocked && !tile->TileInformation().IsOpenEarly();
        if (isLocked && holder != holders.end()) {
            (*holder)->AddTile(object);
            if ((*holder)->IsFull()) ++holder;
        } else if (const auto* former = object.GetInParents<LockedLobbyTileHolder>()) {
            // Reached by open tiles, and by locked ones when the holders are used up: with two
            // holders and five locked tiles, the fifth moves out beside its former holder.
            object.SetParent(former->Host().Parent(), Engine::Reparent::KeepLocalPlace);
        }
    }
    _dividerManager->UpdateDividers();
}

}  // namespace Slots
