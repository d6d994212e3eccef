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
    // Adds the bundles that it asks for to the strip's own list.
    void Initialize(const std::vector<LobbyTileInformation>& allLobbyTileData,
                    TileBundles& argLoadedAssetBundleNames);
    void AddTile(Engine::SceneObject& tile);
    void ClearTiles();  // they are kept for the next column
    // They stay as they are, for whoever gives them another place.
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
