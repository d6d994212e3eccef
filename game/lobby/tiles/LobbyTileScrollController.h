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

// The lobby's strip of machines. Only those that can be seen have a tile, and only these tiles' pictures are
// in memory; so hundreds of machines scroll as lightly as ten.
class LobbyTileScrollController : public Engine::Component, public Engine::IListSource {
public:
    virtual Engine::Routine StartFactory();                // the first tiles
    Engine::Routine ReloadLobbyTiles(bool argReloadData);  // false: the list learns of it later

    // The player goes into this machine: only its title is still needed.
    void ReleaseLoadedAssetBundles(const std::string& argLoadingMachineId);

    // Scrolls there if need be. None: it has no tile here, the strip is hidden, or the tile is still being
    // made.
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
    const LobbyTileColumn* ColumnAt(int dataIndex) const;  // none: the promotion at the beginning
    Engine::Routine SetUp(Engine::Ref<Engine::CellView> cell, int dataIndex, LobbyTileColumn column);

    Engine::Ref<Engine::RecyclingList> _list;
    Engine::Ref<LobbyTileRetrieval> _lobbyTileRetrieval;
    Engine::OptionalRef<Engine::CellView> _emptyLobbyTile;  // a promotion before the machines
    Engine::Ref<LobbyTileSetup> _unlockedTile;
    Engine::OptionalRef<LockedLobbyTileHolder> _lockedTileHolder;
    Engine::OptionalRef<Engine::CellView> _divider;
    int _numOfTilesBetweenDivider = 3;
    Engine::OptionalRef<Engine::SceneObject> _objectToToggleActive;  // as soon as the tiles are there
    bool _enabledAtStart = true;
    AUTHORED(LobbyTileScrollController, _list, _lobbyTileRetrieval, _emptyLobbyTile, _unlockedTile,
             _lockedTileHolder, _divider, _numOfTilesBetweenDivider, _objectToToggleActive, _enabledAtStart,
             ReleaseLoadedAssetBundles)

    TileBundles _loadedAssetBundles;
};

// The strip with the player's favourites.
class LobbyTileFavoritesScrollController : public LobbyTileScrollController {
protected:
    bool HasDividers() const override { return false; }
};

}  // namespace Slots
