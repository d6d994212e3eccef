/*
 * Checks that a second press or tap soon after the first does no harm when a window closes.
 * Windows are opened by their buttons and left by the X or the back key, and the same input is
 * repeated a few frames later. CloseEachTwice compares the whole driver state with the one before,
 * while the second test counts the windows left on the stack.
 */
#include "game/ui/dialogs/OverlayManager.h"
#include "tests/support/GameTest.h"

namespace Slots {
namespace {

using namespace Engine::Driver;

// People press twice where once would do.
class SecondPressTest : public GameTest {
protected:
    SecondPressTest() : GameTest(28) {}

    // Looks only in the top window, and only at close or back buttons that can be pressed now. If
    // several qualify, the last one visited is returned; if none does, the test ends with an
    // exception.
    static const Engine::SceneObject& XOfWindow() {
        const Engine::SceneObject* found = nullptr;
        OverlayManager::Instance()->TopOverlay()->Host().ForEach([&](Engine::SceneObject& object) {
            const bool leadsOut = object.Name() == "CloseButton" || object.Name() == "BackButton";
            if (leadsOut && CanBePressed(object)) found = &object;
        });
        if (!found) throw std::runtime_error("the window has no way out");
        return *found;
    }

    // Opens each window and closes it in each way, twice. What is behind it has to stay as it was, and to
    // hear the next press, which opens the next window.
    void CloseEachTwice(std::initializer_list<const char*> buttons) {
        // Taken once, so each window is measured against the same state and small changes cannot
        // add up unnoticed.
        const auto before = DriverSteps::State();
        for (const char* button : buttons)
            for (const bool hasKey : {false, true}) {
                // The gaps go round in turn. Eight buttons closed in two ways make 16 closings, so
                // each of the eight gaps comes up twice: the first button gets 3 frames for the X
                // and 5 for the key.
                const int gap = kGaps[_closed++ % std::size(kGaps)];
                SCOPED_TRACE(
                    fmt::format("{}, by the {}, {} frames later", button, hasKey ? "key" : "X", gap));
                Press(button);
                Seconds(1.5);
                hasKey ? PressKey("back") : Tap(XOfWindow());
                Frames(gap);
                // The X is not looked up again, because by now the top window may be another one
                // or none.
                hasKey ? PressKey("back") : TapAgain();
                Seconds(1);
                // A failure ends this helper at once, as the next button would start from a
                // changed state. The calling test itself goes on.
                ASSERT_EQ(serialize(DriverSteps::State()), serialize(before));
            }
    }

private:
    static constexpr int kGaps[] = {3, 5, 9, 14, 19, 25, 32, 45};
    // Kept across calls, so a second round continues the sequence of gaps instead of starting
    // over.
    int _closed = 0;
};

TEST_F(SecondPressTest, ThatClosesAWindowReachesNothingBehindIt) {
    WaitForScene("Lobby HUD");
    WaitUntilIdle();
    CloseEachTwice({"SettingsButton", "StoreButton", "InboxButton", "LoungeButton", "ClubsButton",
                    "GiftsButton", "PlayerProfileButton", "VaultButton"});
    Press("KrakensVault");
    WaitForScene("KrakensVault");
    WaitUntilIdle();
    CloseEachTwice({"SettingsButton", "StoreButton", "PlayerProfileButton", "VaultButton"});
}

TEST_F(SecondPressTest, ClosesTheWindowBelowAsSoonAsThatIsSeen) {
    WaitForScene("Lobby HUD");
    WaitUntilIdle();
    for (const bool hasKey : {false, true})
        for (const auto [gap, left] : {std::pair(15, 1u), std::pair(33, 0u)}) {
            SCOPED_TRACE(fmt::format("by the {}, {} frames later", hasKey ? "key" : "X", gap));
            Press("InboxButton");
            Press("Mira Saltmarsh/PlayerProfileIcon");
            Seconds(2);
            hasKey ? PressKey("back") : Tap(XOfWindow());
            Frames(gap);
            hasKey ? PressKey("back") : TapAgain();
            Seconds(1);
            EXPECT_EQ(OverlayManager::Instance()->OverlayStack().size(), left);
            WaitUntilIdle();
        }
}

}  // namespace
}  // namespace Slots
