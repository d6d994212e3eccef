#pragma once

#include <string>
#include <vector>

namespace Slots {

// One step of the tutorial (the "first-time user experience"), and what it changes while it lasts.
struct FTUEPayload {
    static constexpr int EMPTY_PAYLOAD = -1;

    int FTUEStepId = EMPTY_PAYLOAD;
    bool DisableCoinLobbyBonus = false;
    bool skipDailySpin = false;  // the daily wheel waits until the tutorial is over
    // A hand points at the spin button, and the first spin ends the tutorial.
    bool funnelSpinButton = false;
    std::string FunnelMachineName{};  // the only machine that can be entered
    bool showFirstLevelUp = false;    // the step ends with the next level that unlocks a machine
    bool BlockBottomBar = false, BlockTopBar = false;
};

// The steps from the backend's configuration.
struct FTUEClientConfiguration {
    std::vector<FTUEPayload> States;
};

// Leads new players through their first steps: into one machine, and to their first spin. The backend
// remembers which players have finished it.
//
//     if (FTUEManager::Instance().FunnelSpinButton()) _hand->SetActive(true);
class FTUEManager {
public:
    static FTUEManager& Instance();

    void Initialize();       // starts with the first step, unless the player has finished the tutorial
    void NextFTUEPayload();  // ends the current step

    bool Enabled = false;

    // ---- Steps that are reported to the backend and the analytics: FTUEManagerBackend.cpp ----

    void EnteredMachine();  // ends a step that leads into a machine
    void FinishFTUE();      // ends the tutorial for good

    // ---- The current step: false or empty if there is none ----

    bool SkipDailySpin() const { return Enabled && payload.skipDailySpin; }
    std::string FunnelMachineId() const { return Enabled ? payload.FunnelMachineName : ""; }
    bool DisableCoinLobbyBonus() const { return Enabled && payload.DisableCoinLobbyBonus; }
    bool FunnelSpinButton() const { return Enabled && payload.funnelSpinButton; }
    bool ShowFirstLevelUp() const { return Enabled && payload.showFirstLevelUp; }
    bool BlockBottomBar() const { return Enabled && payload.BlockBottomBar; }
    bool BlockTopBar() const { return Enabled && payload.BlockTopBar; }

private:
    void Enter(std::size_t step);

    FTUEPayload payload;
    std::vector<FTUEPayload> _steps;
    std::size_t _step = 0;
};

}  // namespace Slots
