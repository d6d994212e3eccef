/*
 * Leads the tutorial through its configured steps and checks who gets to see it. The fixture sets
 * up a new player and publishes two steps. Initialize reads both and enters the first step, and
 * NextFTUEPayload moves on until the tutorial turns itself off. The manager is one shared
 * instance, so each test has to call Initialize before it asks anything.
 */
#include "game/state/player/FTUEManager.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "tests/game/state/GameStateFixture.h"

namespace Slots {
namespace {

class TutorialTest : public GameStateTest {
protected:
    TutorialTest() {
        SlotsGSPlayerState::CurPlayerState = std::make_shared<SlotsGSPlayerState>();
        // The second step names no machine, so a value left over from the first one would be
        // noticed.
        Publish(
            {{"FTUEClientConfiguration",
              R"({"States": [{"FTUEStepId": 4, "FunnelMachineName": "HarbourLights", "skipDailySpin": true},
                                 {"funnelSpinButton": true}]})"}});
    }
    // The pointer is static and would hand this player to the next test.
    ~TutorialTest() override { SlotsGSPlayerState::CurPlayerState = nullptr; }

    FTUEManager& tutorial = FTUEManager::Instance();
};

TEST_F(TutorialTest, LeadsFromStepToStep) {
    tutorial.Initialize();
    EXPECT_TRUE(tutorial.Enabled);
    EXPECT_EQ(tutorial.FunnelMachineId(), "HarbourLights");
    EXPECT_TRUE(tutorial.SkipDailySpin());
    tutorial.NextFTUEPayload();
    EXPECT_EQ(tutorial.FunnelMachineId(), "");
    EXPECT_TRUE(tutorial.FunnelSpinButton());
    tutorial.NextFTUEPayload();
    EXPECT_FALSE(tutorial.Enabled);
    EXPECT_FALSE(tutorial.FunnelSpinButton());
    // Going on after the end must not restart the tutorial.
    tutorial.NextFTUEPayload();
    EXPECT_FALSE(tutorial.Enabled);
}

TEST_F(TutorialTest, IsForNewPlayersAndDevelopers) {
    SlotsGSPlayerState::CurPlayerState->ClientFTUECompleted = true;
    tutorial.Initialize();
    EXPECT_FALSE(tutorial.Enabled);
    EXPECT_EQ(tutorial.FunnelMachineId(), "");

    SlotsGSPlayerState::CurPlayerState->ClientFTUECompleted = false;
    Publish({{"FTUEClientConfiguration", R"({"States": []})"}});
    tutorial.Initialize();
    EXPECT_FALSE(tutorial.Enabled);

    // The published list is still empty, so the steps that follow don't come from it.
    TheGameState().DebugState.DebugFTUE = true;
    tutorial.Initialize();
    EXPECT_EQ(tutorial.FunnelMachineId(), "HarbourLights");
    tutorial.NextFTUEPayload();
    tutorial.NextFTUEPayload();
    EXPECT_TRUE(tutorial.ShowFirstLevelUp());

    // Both flags are set now, and skipping wins.
    TheGameState().DebugState.SkipFTUE = true;
    tutorial.Initialize();
    EXPECT_FALSE(tutorial.Enabled);
}

}  // namespace
}  // namespace Slots
