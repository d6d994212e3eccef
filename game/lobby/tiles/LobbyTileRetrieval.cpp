/*
 * Turns the list of machines into the columns of a strip. RetrieveLobbyTiles clears the finished
 * flag through Begin, and Finish stores the columns and sets it again; the scroll controller polls
 * this flag. The backend variants share one routine that waits for the machines and differ only in
 * Arrange. When machines change, Reload asks the controller to start over, which calls
 * RetrieveLobbyTiles again.
 */
#include "game/lobby/tiles/LobbyTileRetrieval.h"

#include "engine/object/Described.h"
#include "game/backend/ServerErrors.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/ILobbyInformation.h"
#include "game/backend/data_retrieval/IMachineInformation.h"
#include "game/lobby/LobbyScreen.h"
#include "game/lobby/tiles/LobbyTileScrollController.h"
#include "game/state/MasterSceneNames.h"
#include "game/ui/SlotsUtils.h"
#include "game/ui/dialogs/Overlays.h"
#include "game/ui/widgets/MachineList.h"

namespace Slots {

using Engine::Component;
DESCRIBED(LobbyTileRetrieval, Component);
DESCRIBED(BackendLobbyTileRetrieval, LobbyTileRetrieval);
DESCRIBED(GameSparksLobbyTileRetrieval, BackendLobbyTileRetrieval);
DESCRIBED(GameSparksFavoritesLobbyTileRetrieval, BackendLobbyTileRetrieval);
DESCRIBED(AllLobbyTileRetrievalNoGameSparks, LobbyTileRetrieval);

namespace {

constexpr std::size_t lockedMachineMax = 2;  // per column

ILobbyInformation& Lobby() { return ExternalDataRepository::Instance().LobbyInformation(); }

// An unlocked machine completes its column, even if a locked machine has started it.
void Place(LobbyTileInformation tile, std::vector<LobbyTileColumn>& columns) {
    const auto isFull = [](const std::vector<LobbyTileInformation>& column) {
        return column.back().Unlocked || column.size() == lockedMachineMax;
    };
    // Locked A and B, open C, locked D and open E become the columns AB, C and DE. std::in_place
    // is necessary, because an emplace_back without it would add an empty optional, which is a
    // divider. The new column is filled on the next line, so isFull never meets an empty one.
    if (columns.empty() || isFull(*columns.back())) columns.emplace_back(std::in_place);
    columns.back()->push_back(std::move(tile));
}

}  // namespace

void LobbyTileRetrieval::Finish(std::vector<LobbyTileColumn> columns) {
    _retrievedLobbyTiles = std::move(columns);
    _tilesRetrieved = true;
}

void LobbyTileRetrieval::OnCreated() { LobbyScreen::MachinesChanged.Add(this, &LobbyTileRetrieval::Reload); }

void LobbyTileRetrieval::Reload() {
    // The routine belongs to the controller, not to this component. A strip without a controller
    // ignores the change.
    if (_lobbyTileScrollController)
        _lobbyTileScrollController->StartRoutine(_lobbyTileScrollController->ReloadLobbyTiles(true));
}

void LobbyTileRetrieval::ReloadAfterUpdate() {
    Lobby().UpdateLobbyInformation(Engine::Tied(this, [this] { Reload(); }));
}

// The game requests the machines while it loads. If that has failed, the first strip repeats the request for
// all strips. If it fails again, the player is told, and the game is loaded again.
Engine::Routine BackendLobbyTileRetrieval::HandleRetrieval() {
    // Has to come before the first wait. The controller tests the flag directly after it has
    // called RetrieveLobbyTiles, and would take the old columns if it were still set.
    Begin();
    // Kept in a variable, because it also decides who reports a failure. A strip that starts while
    // the repeated request is running finds Updating() true, so it only waits and shows no second
    // prompt.
    const bool isMissing = !Lobby().Updating() && Lobby().AllMachineCount() == 0;
    if (isMissing) Lobby().UpdateLobbyInformation();
    // Also waits for a request that something else has started.
    if (Lobby().Updating()) co_await Engine::While([] { return Lobby().Updating(); });
    if (isMissing && Lobby().AllMachineCount() == 0)
        Overlays::ShowLoadingFailedPrompt(ServerErrors::GSGetPlayer, true, {}, [] {
            SlotsUtils::LoadScene(std::string(MasterSceneNames::s_LoadingView));
        });
    // Runs even if no machine has arrived. The strip is then empty, but the controller does not
    // wait forever.
    Finish(Arrange(Lobby().AllMachines()));
}

std::vector<LobbyTileColumn> GameSparksLobbyTileRetrieval::Arrange(const Machines& machines) const {
    std::vector<LobbyTileColumn> columns;
    // The backend's order is kept, and it determines which locked machines share a column.
    for (const auto& machine : machines) Place(LobbyTileInformation::Of(*machine), columns);
    return columns;
}

// Locked machines are left out, because they have no tall tile.
std::vector<LobbyTileColumn> GameSparksFavoritesLobbyTileRetrieval::Arrange(const Machines& machines) const {
    std::vector<LobbyTileColumn> columns;
    // Place is not used here, so two favourites never end up in the same column.
    for (const auto& machine : machines)
        if (machine->Favorite() && machine->Unlocked())
            columns.push_back({{LobbyTileInformation::Of(*machine)}});
    return columns;
}

// Begins and finishes within one call, so the controller continues without waiting. All machines
// get the same authored lock state: if it is open, each has its own column, otherwise they stand
// in pairs.
void AllLobbyTileRetrievalNoGameSparks::RetrieveLobbyTiles() {
    Begin();
    std::vector<LobbyTileColumn> columns;
    for (const std::string& id : _machineList->AllMachineIds())
        if (!id.empty())
            Place({.MachineId = id,
                   .Unlocked = _unlocked,
                   .LastPlayed = id == _lastPlayedMachine ? Engine::Now() : Engine::Instant::min(),
                   .Favorite = _favorite,
                   .FavoriteTime = _favorite ? Engine::Now() : Engine::Instant::min(),
                   .MachinePopulation =
                       TestData.at(std::size_t(Engine::RandomInteger(0, int(TestData.size()))))},
                  columns);
    Finish(std::move(columns));
}

}  // namespace Slots
