#pragma once

#include <string>

#include "engine/object/Routine.h"
#include "engine/ui/RecyclingList.h"
#include "game/lobby/tiles/LobbyTileInformation.h"
#include "game/lobby/tiles/TileBundles.h"

namespace Slots {

class LobbyTileRetrieval;
class LobbyTileSetup;
class LockedLobbyTileHolder;

// The lobby's strip of machines. Only visible machines have a tile, and only the pictures of these tiles are
// in memory. So hundreds of machines scroll as smoothly as ten.
class LobbyTileScrollController : public Engine::Component, public Engine::IListSource {
public:
    virtual Engine::Routine StartFactory();                // loads the first tiles
    Engine::Routine ReloadLobbyTiles(bool argReloadData);  // if false, the list is not informed yet

    // Releases the content of all machines except the title of the one that the player enters.
    void ReleaseLoadedAssetBundles(const std::string& argLoadingMachineId);

    // Scrolls to the machine if necessary, and returns its tile. Null if the strip has no tile for it, if the
    // strip is hidden, or if the tile is not ready yet.
    Engine::SceneObject* ShowMachine(const std::string& machineId);

    int GetNumberOfCells(Engine::RecyclingList& list) override;
    float GetCellViewSize(Engine::RecyclingList& list, int dataIndex) override;
    Engine::CellView* GetCellView(Engine::RecyclingList& list, int dataIndex, int cellIndex) override;
    void OnCellViewWillRecycle(Engine::CellView& cell);

    void OnCreated() override { StartRoutine(StartFactory()); }

protected:
    virtual bool HasDividers() const { return true; }

private:
    Engine::Routine RetrieveTiles();
    void InsertDividersIntoLobbyData();
    Engine::Routine ScrollToNewMachine();
    int DataIndexOf(const std::string& machineId) const;  // -1 if the strip has no tile for it
    // Null for the tile at the beginning that shows no machine.
    const LobbyTileColumn* ColumnAt(int dataIndex) const;
    Engine::Routine SetUp(Engine::Ref<Engine::CellView> cell, int dataIndex, LobbyTileColumn column);

    Engine::Ref<Engine::RecyclingList> _list;
    Engine::Ref<LobbyTileRetrieval> _lobbyTileRetrieval;
    Engine::OptionalRef<Engine::CellView> _emptyLobbyTile;  // a tile before the first machine
    Engine::Ref<LobbyTileSetup> _unlockedTile;
    Engine::OptionalRef<LockedLobbyTileHolder> _lockedTileHolder;
    Engine::OptionalRef<Engine::CellView> _divider;
    int _numOfTilesBetweenDivider = 3;
    Engine::OptionalRef<Engine::SceneObject> _objectToToggleActive;  // activated when the tiles are ready
    bool _enabledAtStart = true;
    AUTHORED(LobbyTileScrollController, _list, _lobbyTileRetrieval, _emptyLobbyTile, _unlockedTile,
             _lockedTileHolder, _divider, _numOfTilesBetweenDivider, _objectToToggleActive, _enabledAtStart,
             ReleaseLoadedAssetBundles)

    TileBundles _loadedAssetBundles;
};

// The strip of the player's favourites.
class LobbyTileFavoritesScrollController : public LobbyTileScrollController {
protected:
    bool HasDividers() const override { return false; }
};

}  // namespace Slots
