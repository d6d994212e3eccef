#pragma once

#include <set>
#include <string>
#include <vector>

#include "engine/ui/CellView.h"
#include "game/lobby/tiles/LobbyTileInformation.h"

namespace Slots {

class LobbyTileSetup;

// A column with room for two locked machines, one above the other.
class LockedLobbyTileHolder : public Engine::CellView {
public:
    // Adds the bundles that it asks for to the strip's own list.
    void Initialize(const std::vector<LobbyTileInformation>& allLobbyTileData,
                    std::set<std::string>& argLoadedAssetBundleNames);
    void AddTile(Engine::SceneObject& tile);
    void ClearTiles();  // they are kept for the next column

    bool IsFull() const { return _loadedTiles.size() == 2; }
    bool IsEmpty() const { return _loadedTiles.empty(); }

private:
    Engine::Ref<LobbyTileSetup> _lockedTile;
    Engine::Ref<Engine::SceneObject> _topHolder, _bottomHolder;
    AUTHORED(LockedLobbyTileHolder, _lockedTile, _topHolder, _bottomHolder)

    std::vector<Engine::Ref<LobbyTileSetup>> _loadedTiles, _pooledTiles;
};

}  // namespace Slots
