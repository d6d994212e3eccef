/*
 * Runs the tutorial as a list of steps and a position in it. Initialize() chooses the list, and
 * each change of step goes through Enter(), which keeps Enabled and the current payload in
 * agreement for the getters.
 */
#include "game/state/player/FTUEManager.h"

#include "engine/object/OfThisRun.h"
#include "game/core/json/RecordType.h"
#include "game/state/GameState.h"
#include "game/state/GlobalData.h"
#include "game/state/player/SlotsGSPlayerState.h"

namespace Slots {

RECORD(FTUEPayload, (),
       (FTUEStepId, DisableCoinLobbyBonus, skipDailySpin, funnelSpinButton, FunnelMachineName,
        showFirstLevelUp, BlockBottomBar, BlockTopBar));
RECORD(FTUEClientConfiguration, (), (States));

// The tutorial for developers, which can always be played again.
static const std::vector<FTUEPayload> kDebugSteps = {
    {.FTUEStepId = 0,
     .DisableCoinLobbyBonus = true,
     .skipDailySpin = true,
     .FunnelMachineName = "HarbourLights",
     .BlockBottomBar = true,
     .BlockTopBar = true},
    {.FTUEStepId = 1, .funnelSpinButton = true},
    {.FTUEStepId = 2, .showFirstLevelUp = true},
};

FTUEManager& FTUEManager::Instance() {
    static auto& manager = Engine::OfThisRun<FTUEManager>();
    return manager;
}

// Clears the old progress first, so a repeated call starts over. The debug state and the player
// state have to be loaded by then, because without a player the tutorial counts as unfinished.
void FTUEManager::Initialize() {
    *this = FTUEManager();
    const DebugState& debug = TheGameState().DebugState;
    const auto& player = SlotsGSPlayerState::CurPlayerState;
    if (debug.SkipFTUE || (player && player->ClientFTUECompleted)) return;

    // Has to be set before Enter(), which can switch the tutorial off but not on. If no
    // configuration is found, the list is empty and Enter(0) switches it off again.
    Enabled = true;
    if (debug.DebugFTUE)
        _steps = kDebugSteps;
    else if (const auto configuration = GlobalData::Instance()->GetData<FTUEClientConfiguration>(
                 GlobalData::s_FTUEClientConfiguration))
        _steps = configuration->States;
    Enter(0);
}

void FTUEManager::NextFTUEPayload() { Enter(_step + 1); }

void FTUEManager::Enter(std::size_t step) {
    _step = step;
    // With three steps, Enter(3) ends the tutorial and empties the payload. Further calls of
    // NextFTUEPayload() cannot revive it.
    Enabled = Enabled && step < _steps.size();
    payload = Enabled ? _steps[step] : FTUEPayload();
}

}  // namespace Slots
