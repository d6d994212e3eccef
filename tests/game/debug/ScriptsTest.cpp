/*
 * Checks two things that scripted play relies on: the state reported to scripts has the level that
 * the fixture asked for, and waiting until idle closes an open window by itself.
 */
#include "game/state/GameState.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "tests/support/GameTest.h"

namespace Slots {
namespace {

using namespace Engine::Driver;

class ScriptsTest : public GameTest {
protected:
    ScriptsTest() : GameTest(7) {
        WaitForScene("Lobby HUD");
        WaitUntilIdle();
    }
};

TEST_F(ScriptsTest, ANewPlayerHasTheLevelThatWasAskedForAndItsMachines) {
    const auto state = DriverSteps::State();
    EXPECT_EQ(state.at("level"), 7);
    // Exactly one, so the machine is neither absent nor listed twice.
    EXPECT_EQ(std::ranges::count(state.at("machines").as_array(), "KrakensVault"), 1);
}

TEST_F(ScriptsTest, WaitingGetsOutOfAWindow) {
    Press("SettingsButton");
    WaitForObject("AboutButton");
    WaitUntilIdle();
    EXPECT_FALSE(OverlayManager::Instance()->ShowingOverlay());
}

}  // namespace
}  // namespace Slots
