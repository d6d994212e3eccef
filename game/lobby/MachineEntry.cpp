/*
 * Gathers the steps shared by the ways into a machine: listing its bundles, testing the storage by
 * creating a file, and noting the visit in the game state.
 */
#include "game/lobby/MachineEntry.h"

#include <system_error>

#include "game/core/files/GarbageFile.h"
#include "game/core/text/Format.h"
#include "game/platform_services/CrashlyticsExtender.h"
#include "game/state/GameState.h"
#include "game/state/machines/MachineProfile.h"
#include "game/state/player/FTUEManager.h"
#include "game/ui/SlotsUtils.h"
#include "game/ui/dialogs/Overlays.h"

namespace Slots::MachineEntry {

std::vector<std::string> Bundles(const MachineProfile& machine) {
    auto bundles = machine.assetBundles;
    bundles.insert(bundles.end(), {SlotsUtils::AUDIO_MACHINE, Format("{0}-scene", machine.name)});
    return bundles;
}

bool DeviceHasEnoughStorage() {
    try {
        // The file is deleted at once, as only the attempt matters. Exceptions other than
        // `std::system_error` pass on to the caller.
        GameUtils::DeleteGarbageFile(GameUtils::CreateGarbageFile());
        return true;
    } catch (const std::system_error& failure) {
        if (failure.code() == std::errc::no_space_on_device)
            Overlays::ShowOutOfSpacePrompt();
        else
            Overlays::ShowIOErrorPrompt();
        return false;
    }
}

void Record(const std::string& machineId) {
    GameState& state = TheGameState();
    state.EnterMachineThisSession = state.RoundIncrement = true;
    // The two lists keep order and repeats, the set does not: after A, B, A the lists have grown
    // by three entries, while the set holds two machines.
    state.SessionMachinesPlayed.push_back(machineId);
    state.RoundMachinesPlayed.push_back(machineId);
    state.UniqueMachinesPlayed.insert(machineId);
    FTUEManager::Instance().EnteredMachine();
    for (const char* key : {"Machine", "Location"}) CrashlyticsExtender::AddKey(key, machineId);
}

}  // namespace Slots::MachineEntry
