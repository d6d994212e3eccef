#pragma once

#include <string>
#include <vector>

namespace Slots {

// One step of the tutorial: what is different while it lasts.
struct FTUEPayload {
    static constexpr int EMPTY_PAYLOAD = -1;

    int FTUEStepId = EMPTY_PAYLOAD;
    bool DisableCoinLobbyBonus = false;
    bool skipDailySpin = false;       // the daily wheel waits until after the tutorial
    bool funnelSpinButton = false;    // it is pointed at, and the first spin ends the tutorial
    std::string FunnelMachineName{};  // the only machine to enter
    bool showFirstLevelUp = false;    // the next level that unlocks a machine ends the step
    bool BlockBottomBar = false, BlockTopBar = false;
};

// The steps, as the backend's configuration has them.
struct FTUEClientConfiguration {
    std::vector<FTUEPayload> States;
};

// Leads new players through their first steps, into one machine and to their first spin. The backend
// remembers who has been through it.
//
//     if (FTUEManager::Instance().FunnelSpinButton()) _hand->SetActive(true);
class FTUEManager {
public:
    static FTUEManager& Instance();

    void Initialize();       // begins anew, unless the player has been through it
    void NextFTUEPayload();  // the step is done

    bool Enabled = false;

    // ---- Steps of which the backend and the analytics hear: FTUEManagerBackend.cpp ----

    void EnteredMachine();  // ends a step that leads into one
    void FinishFTUE();      // the player has been through it

    // ---- What the present step wants: nothing if there is none ----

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
