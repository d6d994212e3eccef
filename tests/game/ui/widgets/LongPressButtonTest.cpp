/*
 * Checks which presses a button reports as held and which as clicked, by playing each case with a
 * simulated finger on one shared button.
 */
#include "game/ui/widgets/LongPressButton.h"

#include "tests/support/ScreenTest.h"

namespace Slots {
namespace {

using LongPressButtonTest = Engine::ScreenTest;

TEST_F(LongPressButtonTest, TellsOfAFingerThatStays) {
    struct Listener : Engine::Object, ILongPressButton {
        void LongButtonPressTriggered(LongPressButton&) override { ++holds; }
        int holds = 0, clicks = 0;
    };
    auto& button =
        *Place(R"({"size": 100, "Canvas": {}, "Image": {}, "LongPressButton": {}})").Get<LongPressButton>();
    const Engine::Vector on = PixelOf(button.Host()), beside = on + Engine::Vector{300, 0};
    const struct {
        const char* what;
        int frames;
        Engine::Vector to;
        bool isDisabled;
        int holds, clicks;
    } cases[] = {{"short", 20, on, false, 0, 1},
                 {"long", 200, on, false, 1, 1},
                 {"slid off", 200, beside, false, 0, 0},
                 {"switched off", 200, on, true, 0, 1}};
    for (const auto& [what, frames, to, isDisabled, holds, clicks] : cases) {
        // A listener for each round lets both counts start at 0.
        Listener listener;
        button.SetLongButtonPressInterface(&listener, 1);
        button.OnClick().Add(&listener, [&] { ++listener.clicks; });
        button.SetLongPressDisabled(isDisabled);
        Press(on);
        // For the case that slides off, this goes 300 pixels sideways, well outside the button; in
        // the others the finger stays in place.
        Move(to);
        Frames(frames);
        Release(to);
        // Time goes on after the release, so a hold reported too late would be counted as well.
        Frames(100);
        EXPECT_EQ(listener.holds, holds) << what;
        EXPECT_EQ(listener.clicks, clicks) << what;
    }
}

}  // namespace
}  // namespace Slots
