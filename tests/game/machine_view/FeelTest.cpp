/*
 * Plays machines in the running game and checks how long wins last, what is visible and which
 * music sounds. A test typically enters a machine from the lobby, tells the backend the next
 * outcome, presses the spin button and then polls the world or the audio manager until a condition
 * holds. The outcome has to be set before the spin that shall bring it starts. The fixture keeps
 * no state of its own; its static helpers read everything from the live game.
 */
#include <gmock/gmock.h>

#include "engine/object/Clock.h"
#include "engine/object/Log.h"
#include "engine/scene/World.h"
#include "game/audio/AudioManager.h"
#include "game/core/text/Format.h"
#include "game/lobby/settings/SlotsSettingsPageManager.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/machine_view/GameViewWins.h"
#include "game/machine_view/big_win/BigWinController.h"
#include "game/reels/IReelManager.h"
#include "game/slot/SlotsEngine.h"
#include "game/state/GameState.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "tests/support/GameTest.h"

namespace Slots {
namespace {

using namespace Engine::Driver;

// What a player sees and hears of a win, in the shipped content.
class FeelTest : public GameTest {
protected:
    static void Enter(const std::string& machine = "HarbourLights") {
        WaitForScene("Lobby HUD");
        WaitUntilIdle();
        Press(machine);
        WaitForScene(machine);
        WaitUntilIdle();
    }
    static void Spin(const std::string& outcome) {
        Backend().SetOutcome(outcome);
        Press("SpinButton");
    }
    static int Shown(const std::string& name) {
        int count = 0;
        Engine::TheWorld().Root().ForEach([&](const Engine::SceneObject& object) {
            count += object.IsActiveInHierarchy() && object.Name() == name;
        });
        return count;
    }
    static bool IsTurning() { return SlotsEngineGetCurrentGame()->ReelManager()->Spinning(); }
    static bool IsCelebrating() { return Engine::TheWorld().FindComponent<BigWinController>(); }
    // Waits for the condition to become true before it starts the clock, so it can be called ahead
    // of the event. If the condition already holds, the result is just the time that remains.
    static double SecondsWhile(const std::function<bool()>& goesOn) {
        WaitUntil(goesOn, "its beginning", 30);
        const double start = Engine::Time().real;
        WaitUntil([&] { return !goesOn(); }, "its end", 30);
        return Engine::Time().real - start;
    }
};

TEST_F(FeelTest, AutoSpinTurnsTheReelsAsByHandAndShowsEveryWinInFull) {
    Enter();
    std::map<std::string, double> byHand;  // longer where two scatters keep the other reels in suspense
    for (const char* outcome : {"Win", "BigWin"}) {
        Spin(outcome);
        byHand[outcome] = SecondsWhile(IsTurning);
        WaitUntilIdle();
    }
    Backend().SetOutcome("Loss");
    Hold("SpinButton", 0.8);
    for (const char* outcome : {"Win", "BigWin"}) {
        // The outcome is set once the reels stand, so that it goes to the following automatic spin
        // and not to the one in progress.
        WaitUntil([] { return !IsTurning(); }, "the spin before", 30);
        Backend().SetOutcome(outcome);
        EXPECT_NEAR(SecondsWhile(IsTurning), byHand[outcome], 0.3);
        Frames(5);
        const std::string win = ToText(GameViewUIController::Instance()->Wins()->PreviousReelsWin(), "n0");
        // The spin after the win is a loss, so a number read from the panel while that spin turns
        // must stem from the win.
        Backend().SetOutcome("Loss");
        WaitUntil(IsTurning, "the next spin", 30);
        EXPECT_EQ(TextOf("WinPanel/Number"), win) << outcome;
    }
}

TEST_F(FeelTest, ALineTellsItsAmountWhenItIsShownAlone) {
    Enter();
    const auto hasSeveralLines = [] {
        const auto& lines = SlotsEngineGetCurrentGame()->CurrentSpinResult()->PaylineResults;
        return lines && lines->size() > 1;
    };
    // No outcome is set here, so this spins until a result has more than one line. The idle wait
    // stands at the start of the loop because after the last spin the lines are still to be shown.
    do {
        WaitUntilIdle();
        Press("SpinButton");
        WaitUntil(IsTurning, "the reels");
        WaitUntil([] { return !IsTurning(); }, "the result", 30);
    } while (!hasSeveralLines());
    // A tag that appears too early ends this wait as well, so the check below reports it instead
    // of a timeout.
    WaitUntil([] { return Shown("Tag") > 0 || Shown("Amount") > 1; }, "the lines", 30);
    Frames(10);
    EXPECT_EQ(Shown("Tag"), 0);
    WaitUntil([] { return Shown("Tag") == 1; }, "the first line's amount", 5);
}

TEST_F(FeelTest, EachClassOfWinIsCelebratedLongerAndToMusicUntilItsEnd) {
    Enter();
    double before = 0;
    for (const auto& [outcome, music] : {std::pair("BigWin", "01_BigWin_a_intro_event"),
                                         {"MegaWin", "02_MegaWin_a_intro_event"},
                                         {"EpicWin", "03_EpicWin_a_intro_event"}}) {
        Spin(outcome);
        const double heard =
            SecondsWhile([id = music] { return AudioManager::Instance()->IsOneShotPlaying(id); });
        // Each class must last over two seconds longer than the one before: after 5 s for the
        // first, the second needs more than 7 s.
        EXPECT_GT(heard, before + 2) << outcome;
        // The music has ended by now. The celebration must still be there, or the wait for its
        // beginning would fail, and must then vanish quickly.
        EXPECT_LT(SecondsWhile(IsCelebrating), 0.6) << outcome;
        before = heard;
        WaitUntilIdle();
    }
}

TEST_F(FeelTest, AMachineThatIsLeftIsNotHeardInTheLobby) {
    constexpr const char *kWelcome = "intro_HarbourLights_event", *kBase = "Music_HarbourLights_Base_event";
    constexpr float kWelcomeFades = 1.2f;
    AudioManager& audio = *AudioManager::Instance();
    const auto expectOnlyTheLobby = [&] {
        WaitForScene("Lobby HUD");
        WaitUntilIdle();
        Seconds(3);
        EXPECT_TRUE(audio.IsMusicPlaying("Music_Lobby_event"));
        EXPECT_FALSE(audio.IsMusicPlaying(kBase));
        EXPECT_THAT(Engine::LoggedProblems(), testing::IsEmpty());
    };

    // Some code starts its music while the machine's scene is being left.
    Enter();
    Engine::LoggedProblems().clear();
    WaitUntil([&] { return audio.IsMusicPlaying(kBase) && !audio.IsMusicFading(); }, "the music");
    // The music is started again after the request to leave but before the lobby is there, which
    // is the order that could carry it along.
    GameViewUIController::Instance()->LeaveView(true);
    audio.MusicStop();
    ASSERT_TRUE(audio.TriggerMusic(kBase));
    expectOnlyTheLobby();

    // The welcome music ends at this moment.
    Press("HarbourLights");
    WaitUntil([&] { return audio.IsMusicPlaying(kWelcome); }, "the welcome");
    // Leaves 0.2 s before the welcome begins to fade: with a clip of 10 s, that is after 8.6 s.
    Seconds(audio.GetClipLength(kWelcome) - kWelcomeFades - 0.2f);
    GameViewUIController::Instance()->LeaveView(true);
    expectOnlyTheLobby();
}

TEST_F(FeelTest, FreeSpinsHaveTheirOwnLightAndTellNoMultiplierOfOne) {
    StartAgainWithAllMachinesOpen();
    Enter("SmugglersCove");
    EXPECT_EQ(Shown("Lit"), 0);
    Spin("FreeSpins");
    WaitForObject("MultiplierModule");
    Seconds(2);
    EXPECT_EQ(Shown("Lit"), 1);
    EXPECT_EQ(Shown("MultiplierText"), 0);
    WaitUntilIdle();
    Seconds(2);
    EXPECT_EQ(Shown("Lit"), 0);
}

TEST_F(FeelTest, WhoCannotPayTheSmallestBetIsLedToTheFreeCoins) {
    Enter();
    // The wallet and the player state hold separate balances, so both are lowered.
    TheGameState().w->SetCoins(40);
    SlotsGSPlayerState::CurPlayerState->Coins = 40;
    Press("SpinButton");
    WaitForObject("LobbyButton");
    EXPECT_EQ(Shown("BetLessButton"), 0);
    EXPECT_THAT(TextOf("DescriptionText"), testing::HasSubstr("100 coins"));
    Press("LobbyButton");
    WaitForScene("Lobby HUD");
}

TEST_F(FeelTest, AnArrowLeadsToTheLastTile) {
    WaitForScene("Lobby HUD");
    WaitUntilIdle();
    // Without an arrow at the start, the loop would not run and the last check would pass without
    // a single press.
    ASSERT_EQ(Shown("MoreTiles"), 1);
    for (int press = 0; press < 30 && Shown("MoreTiles"); ++press) {
        Press("MoreTiles");
        Seconds(2);
    }
    EXPECT_EQ(Shown("MoreTiles"), 0);
}

}  // namespace
}  // namespace Slots
