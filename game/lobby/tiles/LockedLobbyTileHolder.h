#pragma once

#include <utility>
#include <vector>

#include "engine/ui/CellView.h"
#include "game/lobby/tiles/LobbyTileInformation.h"

namespace Slots {

class LobbyTileSetup;
class TileBundles;

// A column with room for two locked machines, one above the other.
class LockedLobbyTileHolder : public Engine::CellView {
public:
    // Also adds the requested bundles to those of the strip.
    void Initialize(const std::vector<LobbyTileInformation>& allLobbyTileData,
                    TileBundles& argLoadedAssetBundleNames);
    void AddTile(Engine::SceneObject& tile);
    void ClearTiles();  // the tiles are kept for reuse
    // Returns the tiles unchanged, so that the caller can place them elsewhere.
    std::vector<Engine::Ref<LobbyTileSetup>> GiveUpTiles() { return std::exchange(_loadedTiles, {}); }

    bool IsFull() const { return _loadedTiles.size() == 2; }
    bool IsEmpty() const { return _loadedTiles.empty(); }

private:
    Engine::Ref<LobbyTileSetup> _lockedTile;
    Engine::Ref<Engine::SceneObject> _topHolder, _bottomHolder;
    AUTHORED(LockedLobbyTileHolder, _lockedTile, _topHolder, _bottomHolder)

    std::vector<Engine::Ref<LobbyTileSetup>> _loadedTiles, _pooledTiles;
};

}  // namespace Slots
