#include "engine/object/Described.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/ILobbyInformation.h"
#include "game/backend/data_retrieval/IMachineInformation.h"
#include "game/core/text/Format.h"
#include "game/lobby/content/BundleManager.h"
#include "game/lobby/content/BundlesReady.h"
#include "game/lobby/tiles/LobbyTile.h"

namespace Slots {

using Engine::Component;
using Engine::SceneObject;

// Puts the tile of a machine that was just unlocked into a row of tiles: first, but behind those that are
// open early. The tile comes out of the machine's bundle; without one nothing is placed.
class UnlockedMachineHandler : public Component {
public:
    void MachineUnlocked(const std::string& machineId) { StartRoutine(Place(machineId)); }

private:
    Engine::Routine Place(std::string machineId) {
        const std::string bundle = machineId + "-unlockedlobbytile";
        co_await BundlesReady({bundle});
        SceneObject* tile = BundleManager::Instance()->LoadAndInstantiateAsset(
            bundle, Format("{0}/Lobby/{0}_UnlockedLobbyTile", machineId));
        if (!tile) co_return;
        const std::size_t place = FirstPlace();
        tile->SetParent(_tileParent, Engine::Reparent::KeepLocalPlace);
        tile->SetSiblingIndex(place);
        if (auto* information = tile->GetInChildren<LobbyTile>()) {
            information->SetTileInformation(InformationOf(machineId));
            information->JustUnlockedTile();
        }
        _machineTileCreated();
    }

    std::size_t FirstPlace() const {
        const auto isOpenEarly = [](const auto& child) {
            const auto* tile = child->template GetInChildren<LobbyTile>();
            return tile && tile->TileInformation().IsOpenEarly();
        };
        const auto& tiles = _tileParent->Children();
        return std::size_t(std::ranges::find_if_not(tiles, isOpenEarly) - tiles.begin());
    }

    static LobbyTileInformation InformationOf(const std::string& machineId) {
        LobbyTileInformation tile;
        tile.MachineId = machineId;
        tile.Unlocked = true;
        const auto& lobby = ExternalDataRepository::Instance().LobbyInformation();
        if (const auto machine = lobby.GetMachineInformation(machineId)) {
            tile.GoldEarlyAccess = machine->GoldEarlyAccess();
            tile.EarlyAccess = machine->EarlyAccess();
            tile.TempUnlock = machine->TempUnlock();
            tile.MachinePopulation = machine->MachinePopulation();
        }
        return tile;
    }

    Engine::Ref<SceneObject> _tileParent;
    Engine::Event<> _machineTileCreated;
    AUTHORED(UnlockedMachineHandler, _tileParent, _machineTileCreated, MachineUnlocked)
};
DESCRIBED(UnlockedMachineHandler, Component);

}  // namespace Slots
