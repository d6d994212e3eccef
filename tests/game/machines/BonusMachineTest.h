#pragma once

#include "engine/object/Log.h"
#include "engine/scene/World.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/slot/SlotsEngine.h"
#include "game/state/GameState.h"
#include "tests/support/MachineGameTest.h"

namespace Slots {

// A player of level 40 at one machine. However a test ends, his wallet is his account.
class BonusMachineTest : public MachineGameTest {
protected:
    explicit BonusMachineTest(const std::string& machine) { Enter(machine); }
    void TearDown() override {
        Engine::Driver::WaitUntilIdle();
        EXPECT_EQ(TheGameState().w->GetCoins(), Backend().CoinsInBook());
        EXPECT_EQ(Engine::LoggedProblems(), std::vector<std::string>());
        GameTest::TearDown();
    }

    static SpinModel::SpinResult& Result() { return *Machine().CurrentSpinResult(); }

    static void PressTwice(const std::string& name) {
        Engine::Driver::Press(name);
        Engine::Driver::TapAtOnce(name);
    }
    // Of those that turn with a wheel, the one that stands upright.
    template <class Wedge>
    static Wedge* AtPointer(const Engine::SceneObject& wheel) {
        for (Wedge* wedge : wheel.GetAllInChildren<Wedge>())
            if (std::abs(std::remainder(wheel.place.turn + wedge->Host().place.turn, 360.f)) < 0.1f)
                return wedge;
        return nullptr;
    }
};

}  // namespace Slots
