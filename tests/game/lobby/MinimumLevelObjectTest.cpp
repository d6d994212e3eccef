/*
 * Checks that an object with a minimum level applies one of two content changes once a player
 * state exists. The level is read when the state's update delegate is called, and the label's text
 * shows which change was applied.
 */
#include "engine/ui/Label.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "tests/support/ScreenTest.h"

namespace Slots {
namespace {

using MinimumLevelObjectTest = Engine::ScreenTest;

TEST_F(MinimumLevelObjectTest, ContentLearnsWhenALevelIsReached) {
    SlotsGSPlayerState::CurPlayerState = nullptr;
    const auto& sign = *Place(R"({"Label": {"style": "Text"}, "MinimumLevelObject": {"minimumLevel": 10,
        "minimumLevelNotReached": {"SetText": "locked"}, "minimumLevelReached": {"SetText": "open"}}})")
                            .Get<Engine::Label>();
    Frames(3);
    EXPECT_EQ(sign.Text(), "") << "no player yet";
    // Level 10 itself counts as reached. The step from 10 down to 1 shows that content once opened
    // does not lock again.
    for (const auto& [level, text] : {std::pair(9, "locked"), {10, "open"}, {1, "open"}}) {
        SlotsGSPlayerState::CurPlayerState = std::make_shared<SlotsGSPlayerState>();
        SlotsGSPlayerState::CurPlayerState->Level = level;
        SlotsGSPlayerState::GameStateUpdatedDelegate();
        Frames(2);
        EXPECT_EQ(sign.Text(), text) << level;
    }
    // The state is static and would otherwise outlast this test.
    SlotsGSPlayerState::CurPlayerState = nullptr;
}

}  // namespace
}  // namespace Slots
