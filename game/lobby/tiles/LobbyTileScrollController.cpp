/*
 * Feeds a recycling list with the columns that a LobbyTileRetrieval provides. StartFactory
 * retrieves them, inserts dividers and only then becomes the source of the list, which asks for
 * the number, width and view of its cells. GetCellView returns a cell at once and leaves its
 * content to SetUp at the end of the frame; OnCellViewWillRecycle empties it again. Data indices
 * count the optional first tile and the dividers, so ColumnAt has to translate them.
 */
#include "game/lobby/tiles/LobbyTileScrollController.h"

#include "engine/object/Described.h"
#include "game/lobby/LobbyAsLeft.h"
#include "game/lobby/tiles/LobbyTile.h"
#include "game/lobby/tiles/LobbyTileRetrieval.h"
#include "game/lobby/tiles/LobbyTileSetup.h"
#include "game/lobby/tiles/LockedLobbyTileHolder.h"
#include "game/state/GameState.h"
#include "game/state/machines/MachineProfile.h"
#include "game/ui/dialogs/Overlays.h"

namespace Slots {

using Engine::CellView;
using Engine::Component;
using Engine::RecyclingList;
DESCRIBED(LobbyTileScrollController, Component);
DESCRIBED(LobbyTileFavoritesScrollController, LobbyTileScrollController);

// ---- The machines ----

Engine::Routine LobbyTileScrollController::StartFactory() {
    co_await RetrieveTiles();
    if (_objectToToggleActive) _objectToToggleActive->SetActive(_enabledAtStart);
    _list->CellViewWillRecycle.Add(this, &LobbyTileScrollController::OnCellViewWillRecycle);
    // Continues at the position that ReleaseLoadedAssetBundles has saved. The key is the name of
    // the host, so strips with the same name would share one position.
    _list->SetSource(this, LobbyAsLeft::Instance()->stripPositions[Host().Name()]);
    if (TheGameState().NewMachine) co_await ScrollToNewMachine();
}

// A level has opened it while the player was in another machine. The way there begins when the curtain is
// gone.
Engine::Routine LobbyTileScrollController::ScrollToNewMachine() {
    co_await Engine::NextFrame();
    co_await Engine::While(Overlays::CoverControllerIsShowing);
    // A reference, so that clearing it below clears the game's state. After the waits the machine
    // may be gone already, and the index is then -1.
    auto& machine = TheGameState().NewMachine;
    const int index = machine ? DataIndexOf(machine->name) : -1;
    // The new machine is not cleared here, so that another strip that contains it can still scroll
    // to it.
    if (index < 0) co_return;
    machine = nullptr;
    _list->JumpToDataIndex(index, {.scrollerOffset = 0.5f, .cellOffset = 0.5f, .seconds = 1});
}

// A disabled list reloads its data when it is enabled.
Engine::Routine LobbyTileScrollController::ReloadLobbyTiles(bool argReloadData) {
    // The list must not reload before this has ended, or it would ask for columns that are just
    // being replaced.
    co_await RetrieveTiles();
    if (argReloadData) _list->ReloadData();
}

Engine::Routine LobbyTileScrollController::RetrieveTiles() {
    _lobbyTileRetrieval->RetrieveLobbyTiles();
    if (!_lobbyTileRetrieval->TilesRetrieved())
        co_await Engine::Until([this] { return _lobbyTileRetrieval->TilesRetrieved(); });
    if (HasDividers()) InsertDividersIntoLobbyData();
}

void LobbyTileScrollController::InsertDividersIntoLobbyData() {
    std::vector<LobbyTileColumn> divided;
    int columns = 0;
    for (LobbyTileColumn& column : _lobbyTileRetrieval->RetrievedLobbyTiles()) {
        if (!column) continue;  // skips the dividers of another reload that has run meanwhile
        divided.push_back(std::move(column));
        // With a distance of 3, seven columns get a divider after the third and the sixth, nine
        // entries in all. Six columns end with a divider. The distance must not be 0, because it
        // is a divisor.
        if (++columns % _numOfTilesBetweenDivider == 0) divided.emplace_back();
    }
    _lobbyTileRetrieval->RetrievedLobbyTiles() = std::move(divided);
}

// ---- The tiles ----

int LobbyTileScrollController::GetNumberOfCells(RecyclingList&) {
    return int(_lobbyTileRetrieval->RetrievedLobbyTiles().size()) + (_emptyLobbyTile ? 1 : 0);
}

const LobbyTileColumn* LobbyTileScrollController::ColumnAt(int dataIndex) const {
    // With the empty tile in front, data index 0 becomes -1 and yields null, and index 1 is the
    // first column. Without it, index 0 is the first column.
    const int column = dataIndex - (_emptyLobbyTile ? 1 : 0);
    return column < 0 ? nullptr : &_lobbyTileRetrieval->RetrievedLobbyTiles().at(std::size_t(column));
}

float LobbyTileScrollController::GetCellViewSize(RecyclingList&, int dataIndex) {
    const LobbyTileColumn* column = ColumnAt(dataIndex);
    // Columns of locked machines take the width of the unlocked tile, so both kinds must be
    // equally wide.
    const CellView* like = !column ? _emptyLobbyTile : *column ? _unlockedTile.Get() : _divider;
    return like->Host().place.size.x;
}

CellView* LobbyTileScrollController::GetCellView(RecyclingList& list, int dataIndex, int) {
    const LobbyTileColumn* column = ColumnAt(dataIndex);
    if (!column) return &list.GetCellView(*_emptyLobbyTile);
    if (!*column) return &list.GetCellView(*_divider);
    // Only a single open machine gets the tall tile. A lone locked one, or an open one below a
    // locked one, goes into the holder.
    const bool isUnlocked = (*column)->size() == 1 && (*column)->front().Unlocked;
    CellView& cell = isUnlocked ? list.GetCellView<CellView>(*_unlockedTile)
                                : list.GetCellView<CellView>(*_lockedTileHolder);
    // SetUp takes its column by value, because a reload can replace the retrieved columns before
    // the routine continues.
    StartRoutine(SetUp(&cell, dataIndex, *column));
    return &cell;
}

// Waits for the end of the frame. By then the player may have scrolled so far that the cell belongs to
// another machine.
Engine::Routine LobbyTileScrollController::SetUp(Engine::Ref<CellView> cell, int dataIndex,
                                                 LobbyTileColumn column) {
    co_await Engine::EndOfFrame();
    if (!cell || cell->DataIndex() != dataIndex) co_return;
    if (auto* holder = dynamic_cast<LockedLobbyTileHolder*>(cell.Get())) {
        holder->ClearTiles();
        holder->Initialize(*column, _loadedAssetBundles);
    } else if (auto* tile = dynamic_cast<LobbyTileSetup*>(cell.Get())) {
        const auto bundles = TileBundles::OfTallTile(column->front().MachineId);
        // Noted here so that ReleaseLoadedAssetBundles can release them when the player enters a
        // machine.
        _loadedAssetBundles.Add(bundles);
        tile->Initialize(column->front(), bundles);
    }
}

// Dividers and the empty tile match neither type and need no cleaning.
void LobbyTileScrollController::OnCellViewWillRecycle(CellView& cell) {
    if (auto* tile = dynamic_cast<LobbyTileSetup*>(&cell)) tile->Reset();
    if (auto* holder = dynamic_cast<LockedLobbyTileHolder*>(&cell)) holder->ClearTiles();
}

// ---- Functions for other classes ----

void LobbyTileScrollController::ReleaseLoadedAssetBundles(const std::string& argLoadingMachineId) {
    // Saved for the next StartFactory of a strip with this name.
    LobbyAsLeft::Instance()->stripPositions[Host().Name()] = _list->NormalizedScrollPosition();
    _loadedAssetBundles.ReleaseAllBut(TileBundles::OfTitle(argLoadingMachineId));
}

Engine::SceneObject* LobbyTileScrollController::ShowMachine(const std::string& machineId) {
    if (!_list->IsActiveAndEnabled()) return nullptr;
    const int index = DataIndexOf(machineId);
    if (index < 0) return nullptr;
    // No duration is given, unlike for a new machine, because the cell is needed on the next line.
    _list->JumpToDataIndex(index, {.scrollerOffset = 0.5f, .cellOffset = 0.5f});
    const CellView* cell = _list->GetCellViewAtDataIndex(index);
    if (!cell) return nullptr;
    // A holder can contain two tiles, so the id is compared as well. A cell that the jump has just
    // brought up is set up at the end of the frame, so this call may return null and a later one
    // the tile.
    for (const auto* tile : cell->Host().GetAllInChildren<LobbyTileSetup>())
        if (tile->IsBundleLoaded() && tile->Tile()->TileInformation().MachineId == machineId)
            return &tile->Tile()->Host();
    return nullptr;
}

int LobbyTileScrollController::DataIndexOf(const std::string& machineId) const {
    // Passes over the empty tile, which yields null, and the dividers, which are empty optionals.
    // Both machines of a shared column have the same index.
    for (int i = 0; i < _list->NumberOfCells(); ++i)
        if (const LobbyTileColumn* column = ColumnAt(i);
            column && *column &&
            std::ranges::count(**column, machineId, &LobbyTileInformation::MachineId) > 0)
            return i;
    return -1;
}

}  // namespace Slots
