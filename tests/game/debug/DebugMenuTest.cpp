/*
 * Plays through the debug menu as a developer does, tab by tab, and checks the effect on the
 * backend, the game state, the sound and the files on disk. Most tests open a tab, press a row by
 * its label, and let WaitUntilIdle settle the game before the menu is opened again. The rows that
 * start other scenes must lead back with the same coins and no logged problem. The last tests need
 * no menu: one shows that a player's program has none of this and that its backend refuses the
 * debug events, the other checks the shape of made-up results.
 */
#include "engine/ui/Button.h"
#include "engine/ui/Toggle.h"
#include "game/audio/AudioManager.h"
#include "game/backend/events/AskBackend.h"
#include "game/backend/events/LogEventRequests.h"
#include "game/bonuses/multi_machine/ZandrelStubUtilities.h"
#include "game/core/logging/Journal.h"
#include "game/debug/SharedLibrary.h"
#include "game/debug/stubs/SymbolTriggeredJackpotStubUtilities.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/ui/dialogs/Overlays.h"
#include "tests/game/debug/DevelopmentFixture.h"

namespace Slots {
namespace {

using testing::IsEmpty;
using testing::MatchesRegex;

class DebugMenuTest : public DevelopmentFixture {};

TEST_F(DebugMenuTest, TheBackendDoesWhatEachRowOfThePlayersTabAsks) {
    // Pairs a row's label with the text to type. An empty text means that the row opens no input
    // window, so Reply, which waits for that window, must be skipped.
    const std::pair<std::string, std::string> rows[] = {{"Add random friends", "3"},
                                                        {"Befriend a player by id", "town-jonas"},
                                                        {"Clear friends", ""},
                                                        {"Reset gifts", ""},
                                                        {"Set the league", "Silver.1"},
                                                        {"Set the rank", "2"},
                                                        {"Set the points", "1234"},
                                                        {"Set the end of the week", "2099-02-21T01"},
                                                        {"End the week now", ""},
                                                        {"Push an update of the challenges", ""},
                                                        {"Set the days left", "5"},
                                                        {"Make today's coins due", ""},
                                                        {"Clear the annuity", ""},
                                                        {"Begin one, as for a lapsed player", ""},
                                                        {"Set today's required spins", "3"},
                                                        {"Go on by a day", ""}};
    Look("Lobby");
    for (const auto& [row, answer] : rows) {
        OpenMenu("Player");
        Look("Player");
        PressRow(row);
        if (!answer.empty()) Reply(answer);
        Seconds(1);
        // The one row that begins with "Push" reports that it was sent, the others that they are
        // done. The status is read before WaitUntilIdle, because that also gets out of open
        // windows, and the menu with it.
        EXPECT_EQ(TextOf("Status"), row.starts_with("Push") ? "Sent." : "Done.") << row;
        WaitUntilIdle();
    }
    EXPECT_THAT(Engine::LoggedProblems(), IsEmpty());
}

TEST_F(DebugMenuTest, EachSwitchSetsItsOwnFlagAndShowsItLater) {
    // Each flag is a pointer to a member of DebugState, so a single loop can read a different
    // field for each row.
    const struct {
        const char *tab, *row;
        bool DebugState::*flag;
    } switches[] = {{"Lobby", "Skip it", &DebugState::SkipFTUE},
                    {"Lobby", "Use its built-in steps", &DebugState::DebugFTUE},
                    {"Reels", "Let spins fail", &DebugState::ForceFailedSpinRequest},
                    {"Reels", "The server decides spins", &DebugState::UseLocalSpinServer},
                    {"Game", "Log spins to the folder LoggedSpins", &DebugState::LogSpinsToDisk},
                    {"Game", "Every level-up tells of a higher bet", &DebugState::ForceFakeMaxBetIncrease}};
    // Each switch is pressed twice, with the menu opened anew in between. The second press gives
    // false only if the reopened menu knew that the switch was on, and it leaves the flag off for
    // the rows after it.
    for (const auto& [tab, row, flag] : switches)
        for (const bool isSet : {true, false}) {
            // The rows of the Reels tab are tried inside a machine. The first of them enters it,
            // and the later rows find the lobby already left. Both texts are C strings, so one is
            // made a std::string to compare the letters and not the pointers.
            if (tab == std::string("Reels") && TheGameState().InLobbyScene()) EnterMachine();
            OpenMenu(tab);
            Press(std::string(row) + "/ToggleHandler");
            EXPECT_EQ(TheGameState().DebugState.*flag, isSet) << row;
            WaitUntilIdle();
        }
    // The last switches were pressed inside the machine, so the way back to the lobby comes before
    // the reload.
    Press("BackButton");
    Arrive();
    OpenMenu("Lobby");
    Press("Reload with these switches");
    WaitForScene("LoadingView");
    Arrive();
}

TEST_F(DebugMenuTest, TheReadoutsTakeTurnsAndFollowIntoAMachineAndOut) {
    OpenMenu("Misc");
    Look("Misc");
    Press("Readouts/ToggleHandler");
    Press("Frame rate/ToggleHandler");
    WaitUntilIdle();
    Seconds(3);
    // MatchesRegex has to match the whole text, so the space at the end is part of what is
    // expected.
    EXPECT_THAT(TextOf("TextForFPS"), MatchesRegex("(59|60)fps \\(low:(59|60)\\) "));
    // A press on the HUD moves on to the next readout. The loop presses after its fifth reading as
    // well, so the readout that is followed into the machine below is the one after that. It names
    // the reel set there, says in the lobby that there is no game view, and gives way to the CPU
    // load on the next press.
    for (const char* reading :
         {"60 fps", "Mem [0-9,.]+/[0-9,.]+", "V[0-9.]+.+", "com\\..+", "Not in GameView scene"}) {
        Seconds(1);
        EXPECT_THAT(TextOf("HUDManager/Text"), MatchesRegex(reading));
        Press("HUDManager/Button");
    }
    EnterMachine();
    Do("outcome Loss");
    Press("SpinButton");
    WaitUntilIdle();
    EXPECT_EQ(TextOf("HUDManager/Text"), "Reel Set: Dusk");
    Look("Readouts");
    Press("BackButton");
    Arrive();
    Seconds(1);
    EXPECT_EQ(TextOf("HUDManager/Text"), "Not in GameView scene");
    Press("HUDManager/Button");
    EXPECT_THAT(TextOf("HUDManager/Text"), MatchesRegex("CPU:[0-9.]+%"));

    // The same two toggles are pressed a second time, which turns them off, and both displays have
    // to disappear.
    OpenMenu("Misc");
    Press("Readouts/ToggleHandler");
    Press("Frame rate/ToggleHandler");
    Frames(2);
    EXPECT_FALSE(IsShown("HUDManager"));
    EXPECT_FALSE(IsShown("TextForFPS"));
}

TEST_F(DebugMenuTest, TheAudioBrowserSilencesTheGameAndPlaysItsRows) {
    OpenMenu("Misc");
    Press("Audio browser");
    Seconds(1);
    Look("Audio");
    AudioManager& audio = *AudioManager::Instance();
    EXPECT_FALSE(audio.IsMusicPlaying());
    // OnClick() returns the handler and the second pair of parentheses runs it. This goes past the
    // pointer, so the row needn't be scrolled into view as it must be for Press.
    WaitForObject("button_press_event").Get<Engine::Button>()->OnClick()();
    EXPECT_TRUE(audio.IsOneShotPlaying("button_press_event"));
    // The loop has to start with true: only a sound that was heard playing can show that switching
    // the toggle off stops it.
    for (const bool plays : {true, false}) {
        WaitForObject("payout_loop_count_event/ToggleHandler").Get<Engine::Toggle>()->Set(plays);
        Seconds(1);
        EXPECT_EQ(audio.IsLoopedSFXPlaying("payout_loop_count_event"), plays);
    }
    Press("DebugAudioView/BackButton");
    WaitForObject("DebugMenuButton");
}

TEST_F(DebugMenuTest, EverySceneWorksAndLeadsBackToTheGame) {
    // The buttons are pressed in the order given. A null output means that the text isn't checked,
    // while "" demands an empty one, since the pattern must match the whole text. The pattern of
    // the self-test wants exactly six passed parts after its first line.
    const struct {
        const char* row;
        std::vector<const char*> buttons;
        const char* output;
    } scenes[] = {
        {"Effects gallery", {}, nullptr},
        {"Device sample",
         {"InfoButton", "BusyButton", "BusyButton", "MemoryButton", "NotifyButton", "CancelButton"},
         "Notif Calcelled"},
        {"JSON self-test", {"StartButton"}, "Starting test.\n(Testing [A-Za-z2]+\nPassed!\n){6}"},
        {"Audio sample", {"StopMusicButton", "PlayMusicButton", "PlaySoundButton", "SoundButton"}, nullptr},
        {"Logging sample", {"Class1Button", "Class4Button"}, ""}};
    // Read once, ahead of the loop, so that coins lost or won in any of the scenes show up in the
    // check after it and in those that follow.
    const std::int64_t coins = Backend().CoinsInBook();
    for (const auto& [row, buttons, output] : scenes) {
        SCOPED_TRACE(row);
        OpenMenu("Misc");
        PressRow(row);
        WaitForObject("ExitButton");
        Frames(2);
        for (const char* button : buttons) Press(button);
        Look(row);
        if (output) EXPECT_THAT(TextOf("Output"), MatchesRegex(output));
        Press("ExitButton");
        Arrive();
        ExpectCoins(coins);
        // Checked after each scene, so that the logging sample can't leave the game writing its
        // journal to a file.
        EXPECT_FALSE(Journal::TheSettings().WriteToFile);
    }

    OpenMenu("Misc");
    PressRow("Start of the video test");
    WaitForScene("LoadingView");
    Arrive();
    OpenMenu("Misc");
    PressRow("Empty scene for a debugger");
    Seconds(1);
    Press("LoadButton");
    Arrive();
    EnterMachine();
    // The self-test's good news is logged as a warning and so lands among the problems. Each copy
    // of exactly this entry is taken out, and anything else that was logged still fails the test.
    std::erase(Engine::LoggedProblems(), "warning: Passed!");
    EXPECT_THAT(Engine::LoggedProblems(), IsEmpty());
}

TEST_F(DebugMenuTest, AWipeFollowsNoLinkAndTheNextStartIsAFirstOne) {
    namespace fs = std::filesystem;
    // The suffix makes this a neighbour of the data folder and not a part of it, so a wipe that
    // stays within its bounds can't reach it.
    const fs::path outside = settings.data.string() + "-outside";
    fs::create_directories(outside);
    std::ofstream(outside / "precious") << "mine";
    const fs::path kept = Engine::Files::Persistent().Path(), cache = Engine::Files::Cache().Path();
    // One link leads to a folder and one to a file, one in each of the two folders to be wiped.
    // The links must go, and what they point to must stay.
    fs::create_directory_symlink(outside, kept / "folder");
    fs::create_symlink(outside / "precious", cache / "file");
    // A lost spin takes the account below the opening sum. Without it, finding that sum again at
    // the end would prove nothing about the wipe.
    EnterMachine();
    Do("outcome Loss");
    Press("SpinButton");
    WaitUntilIdle();
    ASSERT_LT(Backend().CoinsInBook(), kOpening);

    OpenMenu("Misc");
    Press("Wipe all data");
    WaitForDialog("DecisionControllerOverlay");
    Look("Wipe");
    // The end of the game reaches the test as an exception. The comma makes both calls one
    // expression, so it may come from the press itself or during the second after it.
    EXPECT_THROW((Press("YesButton"), Seconds(1)), std::runtime_error) << "the game ends";
    // The application is closed before the folders are looked at, and before StartAsDeveloper
    // opens it again with the same settings.
    Engine::TheApplication().Close();
    EXPECT_TRUE(fs::is_empty(kept));
    EXPECT_TRUE(fs::is_empty(cache));
    EXPECT_EQ(Engine::ReadFile(outside / "precious"), "mine");

    StartAsDeveloper();
    Arrive();
    ExpectCoins(kOpening);
}

// Built on StoreFixture and not on DevelopmentFixture, so StartAsDeveloper, which begins the
// development program, isn't part of its start.
class PlayersProgramTest : public StoreFixture {};

TEST_F(PlayersProgramTest, HasNoWayInAndItsBackendRefusesEveryDebugEvent) {
    // Calls the entry points of the debug tools directly, since there is no button for them here.
    // Both must do nothing: no overlay opens and the flag for clearing everything stays unset.
    Overlays::ShowDebugView();
    SharedLibrary::ClearEverything();
    Frames(2);
    EXPECT_FALSE(IsShown("DebugTools"));
    EXPECT_FALSE(OverlayManager::Instance()->ShowingOverlay());
    EXPECT_FALSE(TheGameState().DebugState.IsClearEverything);

    // Sends one request and waits for its answer. The wait also keeps isDone alive, which the
    // callback holds by reference. The log is cleared first, so that the refusal found is that of
    // this request and not of an earlier one.
    const auto expectRefusal = [](const auto& request) {
        std::optional<bool> isDone;
        Engine::LoggedProblems().clear();
        AskBackend(request, std::function<void(bool)>([&](bool answer) { isDone = answer; }), Success,
                   {.refusal = "Refused: "});
        WaitUntil([&] { return isDone.has_value(); }, "it is answered");
        EXPECT_THAT(Engine::LoggedProblems(), testing::Contains(HasSubstr("NO_TEST_ACCOUNT")));
    };
    // The names lack their common prefix, which is added when they are sent: "ClearFriends" goes
    // out as "DebugClearFriends".
    for (const char* event : {"AddRandomFriends",
                              "AdvanceWeekOfWins",
                              "AllFriendsSendInboxGifts",
                              "CheatWeekOfWins",
                              "ClearAnnuityData",
                              "ClearFriends",
                              "CreateWeekOfWins",
                              "EnqueueSpin",
                              "GetSpin",
                              "GetSpinTracks",
                              "MakeFriends",
                              "ResetAnnuityTimer",
                              "ResetGiftData",
                              "SendDailyChallengeMessage",
                              "SetAnnuityDaysLeft",
                              "SetLeagueExpiration",
                              "SetLeagueRank",
                              "SetPersProgTierWin",
                              "SetPlayerLeague",
                              "SetPlayerLeaguesPoints",
                              "SetSpinTrack",
                              "StartLeagueProcessing"}) {
        SCOPED_TRACE(event);
        expectRefusal(Services::LogEventRequest(std::string("Debug") + event));
    }
}

TEST(StubResultsTest, HaveTheShapeOfTheBackendsOwn) {
    const auto bonus = ZandrelStubUtilities::BuildResult();
    // Collects how many machines play in each bonus spin. The expected list stands for six spins,
    // with two machines in the first two, three in the next two and four in the last two.
    std::vector<std::size_t> machines;
    for (const auto& spin : *bonus->ZandrelBonusSpins) {
        machines.push_back(spin->SpinResults->size());
        for (const auto& machine : *spin->SpinResults) EXPECT_EQ(machine->InitialReelStops->size(), 5u);
    }
    EXPECT_THAT(machines, testing::ElementsAre(2, 2, 3, 3, 4, 4));

    using namespace SymbolTriggeredJackpotStubUtilities;
    // With no award there is no result at all, not one that pays 0, so the pointer has to be
    // checked before it is used.
    EXPECT_EQ(BuildResult(AwardTypes::None), nullptr);
    EXPECT_EQ(BuildResult(AwardTypes::All)->TotalPayout, 60);
    EXPECT_EQ(BuildResult(AwardTypes::Pic3)->TotalPayout, 20);
}

}  // namespace
}  // namespace Slots
