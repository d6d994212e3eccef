#pragma once

#include "engine/object/Log.h"
#include "engine/scene/World.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/slot/BonusFactory.h"
#include "game/slot/SlotGame.h"
#include "game/slot/SlotsEngine.h"
#include "game/state/GameState.h"
#include "tests/support/GameTest.h"

namespace Slots {

// The real game, for a player to whom all machines are open and who plays their named outcomes.
class MachineGameTest : public GameTest {
protected:
    MachineGameTest() : GameTest(kAllMachinesOpen) {}

    static void Enter(const std::string& machine) {  // from the lobby
        using namespace Engine::Driver;
        WaitForScene("Lobby HUD");
        WaitUntilIdle();
        Press(machine);
        WaitForScene(machine);
        WaitUntilIdle();
        Engine::LoggedProblems().clear();
    }

    static SlotGame& Machine() { return *SlotsEngineGetCurrentGame(); }
    static GameViewUIController& View() { return *GameViewUIController::Instance(); }
    template <class T>
    static T& The() {  // bonus of the machine, or component of its scene
        if constexpr (std::is_base_of_v<IBonus, T>)
            return *Machine().BonusFactory().GetAnyBonus<T>();
        else
            return *Engine::TheWorld().FindComponent<T>(true);
    }

    static void Start(const std::string& outcome) {
        Backend().SetOutcome(outcome);
        Engine::Driver::Press("SpinButton");
    }
    // Until the reply is there: a test may change it before the reels stop.
    static SpinModel::SpinResult& Spin(const std::string& outcome) {
        const auto before = Machine().CurrentSpinResult();
        Start(outcome);
        Engine::Driver::WaitUntil(
            [&] { return Machine().CurrentSpinResult() && Machine().CurrentSpinResult() != before; },
            "the reply");
        return *Machine().CurrentSpinResult();
    }
};

}  // namespace Slots
