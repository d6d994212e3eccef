/*
 * Tests two widgets on their own, without the lobby: a button that tells a long press from a
 * click, and an object that changes its content at a certain level. Both are placed from short
 * templates and driven frame by frame.
 */
#include "engine/ui/Label.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/ui/widgets/LongPressButton.h"
#include "tests/support/ScreenTest.h"

namespace Slots {
namespace {

using LobbyWidgetsTest = Engine::ScreenTest;

TEST_F(LobbyWidgetsTest, AButtonTellsOfAFingerThatStays) {
    struct Listener : Engine::Object, ILongPressButton {
        void LongButtonPressTriggered(LongPressButton&) override { ++holds; }
        int holds = 0, clicks = 0;
    };
    auto& button =
        *Place(R"({"size": 100, "Canvas": {}, "Image": {}, "LongPressButton": {}})").Get<LongPressButton>();
    // The button is 100 wide, so a point 300 to the side is clearly off it.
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
    // A hold is due after one second. At 60 frames a second, 20 frames are too short and 200 are
    // more than three seconds, which still count as one hold. A long press also clicks on release,
    // sliding off prevents both, and a disabled long press leaves just the click.
    for (const auto& [what, frames, to, isDisabled, holds, clicks] : cases) {
        Listener listener;
        button.SetLongButtonPressInterface(&listener, 1);
        button.OnClick().Add(&listener, [&] { ++listener.clicks; });
        button.SetLongPressDisabled(isDisabled);
        Press(on);
        Move(to);
        Frames(frames);
        Release(to);
        // Longer than the second that a hold takes, so a hold that fires after the finger has gone
        // would be noticed.
        Frames(100);
        EXPECT_EQ(listener.holds, holds) << what;
        EXPECT_EQ(listener.clicks, clicks) << what;
    }
}

TEST_F(LobbyWidgetsTest, ContentLearnsWhenALevelIsReached) {
    SlotsGSPlayerState::CurPlayerState = nullptr;
    const auto& sign = *Place(R"({"Label": {"style": "Text"}, "MinimumLevelObject": {"minimumLevel": 10,
        "minimumLevelNotReached": {"SetText": "locked"}, "minimumLevelReached": {"SetText": "open"}}})")
                            .Get<Engine::Label>();
    Frames(3);
    EXPECT_EQ(sign.Text(), "") << "no player yet";
    // The limit itself counts as reached: 9 is locked, 10 is open. Level 1 comes last on purpose,
    // since content once opened stays open.
    for (const auto& [level, text] : {std::pair(9, "locked"), {10, "open"}, {1, "open"}}) {
        SlotsGSPlayerState::CurPlayerState = std::make_shared<SlotsGSPlayerState>();
        SlotsGSPlayerState::CurPlayerState->Level = level;
        // Replacing the player tells nobody; the object looks again when this delegate is called.
        SlotsGSPlayerState::GameStateUpdatedDelegate();
        Frames(2);
        EXPECT_EQ(sign.Text(), text) << level;
    }
    // The player is shared by the whole process, so later tests must not find this one.
    SlotsGSPlayerState::CurPlayerState = nullptr;
}

}  // namespace
}  // namespace Slots
