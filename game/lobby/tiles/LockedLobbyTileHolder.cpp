/*
 * Fills a column with up to two locked tiles, taking them from its own pool before it copies the
 * template. Initialize passes each tile through AddTile, which picks the half by how many tiles
 * are loaded. ClearTiles moves the loaded tiles back to the pool for the next Initialize.
 */
#include "game/lobby/tiles/LockedLobbyTileHolder.h"

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/scene/Content.h"
#include "game/lobby/tiles/LobbyTileSetup.h"
#include "game/lobby/tiles/TileBundles.h"

namespace Slots {

using Engine::CellView;
DESCRIBED(LockedLobbyTileHolder, CellView);

void LockedLobbyTileHolder::Initialize(const std::vector<LobbyTileInformation>& allLobbyTileData,
                                       TileBundles& argLoadedAssetBundleNames) {
    for (const LobbyTileInformation& information : allLobbyTileData) {
        // Entries after the second loaded tile are ignored, and their bundles are not requested.
        if (IsFull()) return;
        LobbyTileSetup* tile = nullptr;
        if (_pooledTiles.empty()) {
            tile = &Engine::Content::Copy(*_lockedTile, &Host());
        } else {
            tile = _pooledTiles.front();
            _pooledTiles.erase(_pooledTiles.begin());
        }
        const auto bundles = TileBundles::OfShortTile(information.MachineId);
        argLoadedAssetBundleNames.Add(bundles);
        AddTile(tile->Host());
        tile->Host().SetActive(true);
        tile->Initialize(information, bundles);
    }
}

void LockedLobbyTileHolder::AddTile(Engine::SceneObject& tile) {
    if (IsFull())
        return Engine::LogError(
            "Attempting to add more than 2 locked tiles to the same locked lobby tile holder! This is not "
            "possible!");
    // This has to run before the tile is stored below: the first tile finds the holder empty and
    // goes to the top, the second to the bottom.
    tile.SetParent(IsEmpty() ? _topHolder : _bottomHolder, Engine::Reparent::KeepLocalPlace);
    tile.SetPosition({});
    _loadedTiles.emplace_back(tile.Get<LobbyTileSetup>());
}

void LockedLobbyTileHolder::ClearTiles() {
    for (LobbyTileSetup* tile : GiveUpTiles()) {
        // An object without a LobbyTileSetup takes up a place in AddTile but leaves a null entry,
        // which can't be pooled.
        if (!tile) continue;
        tile->Reset();
        tile->Host().SetActive(false);
        _pooledTiles.emplace_back(tile);
    }
}

}  // namespace Slots
