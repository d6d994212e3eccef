/*
 * Keeps the one manager of the process, built on first use.
 */
#include "game/identity/FTUEManager.h"

namespace Slots {

FTUEManager& FTUEManager::Instance() {
    static FTUEManager manager;
    return manager;
}

std::string FTUEManager::FunnelMachineId() const { return ""; }

}  // namespace Slots
