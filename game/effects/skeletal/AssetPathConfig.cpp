/*
 * Resolves the folder of the running machine, and remembers the last machine seen, which is still
 * returned when none is running.
 */
#include "game/effects/skeletal/AssetPathConfig.h"

#include "engine/object/Described.h"
#include "game/slot/SlotGame.h"
#include "game/slot/SlotsEngine.h"

namespace Slots {

using Engine::Component;
DESCRIBED(AssetPathConfig, Component);

static Engine::Ref<SlotGame> RunningMachine() { return SlotsEngineGetCurrentGame(); }

// For `Resources` the `||` stops early, so no machine is needed or remembered here.
void AssetPathConfig::Initialize() { _initialized |= Path == Paths::Resources || GetSlotGame(); }

Engine::Ref<SlotGame> AssetPathConfig::GetSlotGame() {
    if (const auto running = RunningMachine()) _slotGame = running;
    return _slotGame;
}

std::string AssetPathConfig::GetGamePath() {
    if (!RunningMachine()) return {};
    return GetSlotGame()->MachineName() + "/";
}

}  // namespace Slots
