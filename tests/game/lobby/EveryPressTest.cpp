/*
 * Touches what can be pressed in both lobbies and in the windows that the bar's buttons open, at
 * three screen sizes. The fixture opens the application anew in the wanted shape before the test
 * begins, and one Fingertip serves the whole walk through the game.
 */
#include "tests/support/Fingertip.h"
#include "tests/support/GameTest.h"

namespace Slots {
namespace {

using namespace Engine::Driver;

// In each shape of the screen.
class EveryPressTest : public GameTest, public testing::WithParamInterface<std::pair<int, int>> {
protected:
    EveryPressTest() : GameTest(10) {
        Engine::RunSettings shaped = settings;
        // The base class has already opened the game in its usual size, so it is opened a second
        // time with the changed settings.
        std::tie(shaped.width, shaped.height) = GetParam();
        Engine::TheApplication().Open(shaped);
        Begin();
    }
};
INSTANTIATE_TEST_SUITE_P(Screens, EveryPressTest,
                         testing::Values(std::pair(1280, 720), std::pair(1024, 768), std::pair(1600, 720)),
                         [](const auto& test) { return std::to_string(test.param.first); });

TEST_P(EveryPressTest, IsHeardInBothLobbiesAndTheWindowsOfTheirBars) {
    Engine::Fingertip finger;
    const auto touchAllMachines = [&] {
        finger.TouchAll();
        // Touches the tiles again after each page, until MoreTiles is no longer active.
        for (const Engine::SceneObject& more = WaitForObject("MoreTiles"); more.IsActive();
             finger.TouchAll()) {
            Press("MoreTiles");
            Seconds(2);
        }
    };
    WaitForScene("Lobby HUD");
    WaitUntilIdle();
    touchAllMachines();
    for (const char* button : {"InboxButton", "LoungeButton", "ClubsButton", "GiftsButton", "StoreButton"}) {
        SCOPED_TRACE(button);
        Press(button);
        Seconds(2);
        finger.TouchAll();
        PressKey("back");
        WaitUntilIdle();
    }
    // The paging has moved the strip on, so it is dragged far back before the sign is pressed.
    Drag("Strip", {3000, 0});
    Press("OldQuaySign");
    WaitForScene("LobbyView");
    Seconds(2);
    touchAllMachines();
}

}  // namespace
}  // namespace Slots
