/*
 * Opens the settings at awkward moments, while reels turn, between auto spins and before leaving a
 * machine, and checks that the game waits or recovers. The first suite runs once per playable
 * machine and goes through its named outcomes. The second stays on one machine and compares the
 * session's bets before, during and after the settings are open.
 */
#include "tests/support/MachineGameTest.h"

// A window that the player opens stays in front of the machine, and whatever comes next waits until it is
// closed.
namespace Slots {
namespace {

using namespace Engine::Driver;

class WindowInFrontTest : public MachineGameTest, public testing::WithParamInterface<std::string> {
protected:
    // Runs on real time, calling WhatGoesOn before every frame.
    static void PlayFor(double seconds) {
        for (const double end = Engine::Time().real + seconds; Engine::Time().real < end; Frames(1))
            WhatGoesOn();
    }

    static void ExpectSettingsStayInFront() {
        Press("SettingsButton");
        Seconds(0.5);
        // The reference turns false once the object is gone, which is how the end of the settings
        // is noticed below.
        const Engine::Ref<Engine::SceneObject> close = &WaitForObject("SlotsSettingsPageManager/BackButton");
        // Checks 360 frames one by one, so that a window covering the button for a single frame is
        // caught too.
        for (int frame = 0; frame < 60 * 6; ++frame, Frames(1))
            ASSERT_TRUE(CanBePressed(*close)) << "after " << frame << " frames";
        PressKey("back");
        WaitUntil([&] { return !close; }, "the settings are closed");
    }
};

INSTANTIATE_TEST_SUITE_P(Machines, WindowInFrontTest, testing::ValuesIn(PlayableMachines()),
                         [](const auto& test) { return test.param; });

TEST_P(WindowInFrontTest, WhileTheReelsTurnAndLater) {
    Enter(GetParam());
    for (const std::string& outcome : NamedOutcomes(GetParam())) {
        SCOPED_TRACE(outcome);
        Backend().SetFault("GetGlobalMachineStates", {Services::Fault::kLate, 5});  // a jackpot asks for them
        Start(outcome);
        PlayFor(0.7);
        ExpectSettingsStayInFront();
        PlayFor(4);
        // By now the outcome may have covered the button with something of its own, and then the
        // second check is skipped.
        if (CanBePressed(WaitForObject("SettingsButton"))) ExpectSettingsStayInFront();
        Finish();
    }
}

class OpenSettingsTest : public MachineGameTest {
protected:
    OpenSettingsTest() { Enter("HarbourLights"); }
};

TEST_F(OpenSettingsTest, HoldBackTheNextAutoSpin) {
    // The delays place the press at different points of the spin that is running.
    for (const double later : {0.5, 1.5, 2., 2.5, 3., 3.5, 4.}) {
        Backend().SetOutcome("Loss");
        Engine::Driver::Hold("SpinButton", 1.5);
        Seconds(later);
        Press("SettingsButton");
        Seconds(3);
        // Read after three seconds, so that a bet made around the press is already included. The
        // number must then hold for 20 seconds and rise once the settings close.
        const std::int64_t bets = TheGameState().SessionBet;
        Seconds(20);
        EXPECT_EQ(TheGameState().SessionBet, bets);
        PressKey("back");
        WaitUntil([&] { return TheGameState().SessionBet > bets; }, "the next spin");
        Press("SpinButton");
        Finish();
    }
}

TEST_F(OpenSettingsTest, MayBeLeftForTheLobbyOrForAnotherDay) {
    Start("FreeSpinsWithWin");
    Seconds(0.7);
    Press("SettingsButton");
    Seconds(10);
    View().LeaveView(true);
    Enter("HarbourLights");
    ExpectAllIsWell();

    Start("FreeSpinsWithWin");
    Seconds(0.7);
    Press("SettingsButton");
    Seconds(10);
    // 86400 seconds are 24 hours, so the game resumes on another day with the settings still open.
    Engine::TheApplication().Pause(86400);
    Seconds(1);
    WaitUntilIdle();  // the day begins with the daily wheel
    Enter("HarbourLights");
    ExpectAllIsWell();
}

}  // namespace
}  // namespace Slots
