/*
 * Adds a tile for a machine in a routine that first waits for the machine's bundles. It then looks
 * up the machine and its tile, copies the tile into the row, fills it with the machine's data and
 * finally announces it through an event.
 */
#include "game/lobby/tiles/UnlockedMachineHandler.h"

#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/ILobbyInformation.h"
#include "game/core/content/BundlesReady.h"
#include "game/lobby/tiles/LobbyTile.h"
#include "game/lobby/tiles/LobbyTileObjectRetrieval.h"
#include "game/lobby/tiles/LobbyTileSetup.h"
#include "game/lobby/tiles/TileBundles.h"

namespace Slots {

using Engine::Component;
using Engine::SceneObject;
DESCRIBED(UnlockedMachineHandler, Component);

// The ID is taken by value because the routine still uses it after the wait, when the caller's
// string may be gone.
Engine::Routine UnlockedMachineHandler::Place(std::string machineId) {
    const auto bundles = TileBundles::OfTallTile(machineId);
    co_await BundlesReady(bundles);
    const auto machine =
        ExternalDataRepository::Instance().LobbyInformation().GetMachineInformation(machineId);
    const SceneObject* original = _lobbyTileObjectRetrieval->GetMachineTile(machineId, true);
    if (!machine || !original) co_return;

    // The place is counted before the copy is made, since the copy itself becomes a child of the
    // same row.
    const std::size_t place = FirstPlace();
    SceneObject& object = Engine::Content::Copy(*original, _tileParent);
    object.SetSiblingIndex(place);
    if (auto* tile = object.GetInChildren<LobbyTile>()) {
        // The information has to be set first, because Initialize below reads it back from the
        // tile.
        tile->SetTileInformation(LobbyTileInformation::Of(*machine));
        if (auto* setup = object.Get<LobbyTileSetup>()) setup->Initialize(tile->TileInformation(), bundles);
        tile->JustUnlockedTile();
    }
    _machineTileCreated();
}

std::size_t UnlockedMachineHandler::FirstPlace() const {
    const auto isOpenEarly = [](const auto& child) {
        const auto* tile = child->template GetInChildren<LobbyTile>();
        // A child counts only if it is the whole of the tile found in it, not merely an object
        // around one. The search stops at the first child that fails: with two early tiles in
        // front, the result is 2.
        return tile && &tile->Whole() == child.get() && tile->TileInformation().IsOpenEarly();
    };
    const auto& tiles = _tileParent->Children();
    return std::size_t(std::ranges::find_if_not(tiles, isOpenEarly) - tiles.begin());
}

}  // namespace Slots
