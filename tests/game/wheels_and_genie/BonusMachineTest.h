/*
 * Takes a player into a machine, lets tests spin with a chosen outcome, and compares his coins and
 * the log at the end. A test gives the machine's name to the constructor, calls Spin and then
 * reads Result.
 */
#pragma once

#include "engine/object/Log.h"
#include "engine/scene/World.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/machine_view/SlotsEngine.h"
#include "game/startup/state/GameState.h"
#include "tests/support/GameTest.h"

namespace Slots {

// A player of level 40 at one machine. However a test ends, his wallet is his account.
class BonusMachineTest : public GameTest {
protected:
    explicit BonusMachineTest(const std::string& machine) : GameTest(40) {
        using namespace Engine::Driver;
        WaitForScene("Lobby HUD");
        WaitUntilIdle();
        Press(machine);
        WaitForScene(machine);
        WaitUntilIdle();
        // Problems logged on the way into the machine are dropped, so TearDown judges the test
        // alone.
        Engine::LoggedProblems().clear();
    }
    void TearDown() override {
        // Wins may still be on their way to the wallet, so the comparison with the book has to
        // wait. The base class comes last because the game and the backend are needed until then.
        Engine::Driver::WaitUntilIdle();
        EXPECT_EQ(TheGameState().w->GetCoins(), Backend().CoinsInBook());
        EXPECT_EQ(Engine::LoggedProblems(), std::vector<std::string>());
        GameTest::TearDown();
    }

    static SlotGame& Machine() { return *SlotsEngineGetCurrentGame(); }
    static SpinModel::SpinResult& Result() { return *Machine().CurrentSpinResult(); }

    // The outcome has to be set before the button is pressed. Spin returns while the reels still
    // turn, but with the result there to be read.
    static void Spin(const std::string& outcome) {
        Backend().SetOutcome(outcome);
        Engine::Driver::Press("SpinButton");
        Engine::Driver::WaitUntil(
            [] { return Machine().CurrentState() == SlotGame::SlotStates::SpinningAfterResult; },
            "the result");
    }
    static void PressTwice(const std::string& name) {
        Engine::Driver::Press(name);
        Engine::Driver::TapAtOnce(name);
    }
    // Of those that turn with a wheel, the one that stands upright.
    template <class Wedge>
    static Wedge* AtPointer(const Engine::SceneObject& wheel) {
        // The turns of wheel and wedge add up, and the remainder brings the sum to between -180
        // and 180. A wheel at 350 with a wedge at 10 gives 360 and so 0, which is upright. The
        // tolerance absorbs rounding, and a wheel that stands between two wedges gives null.
        for (Wedge* wedge : wheel.GetAllInChildren<Wedge>())
            if (std::abs(std::remainder(wheel.place.turn + wedge->Host().place.turn, 360.f)) < 0.1f)
                return wedge;
        return nullptr;
    }
};

}  // namespace Slots
