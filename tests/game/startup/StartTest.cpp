/*
 * Plays the start of the game while its services, its saved files or the device are at fault, and
 * checks that the player still gets to the lobby or into the tutorial's machine. A first start is
 * already under way when a test begins; StartAgain begins another over the same data folder. Most
 * tests set up a fault, wait for the prompt and compare its title, take the fault away and press
 * on. ExpectLobby then compares the wallet with the backend's book. The later tests leave the game
 * for a while and check from which length of absence it loads anew.
 */
#include <sys/resource.h>

#include <csignal>
#include <fstream>

#include "engine/app/Device.h"
#include "engine/http/Http.h"
#include "engine/object/Clock.h"
#include "engine/object/Log.h"
#include "engine/storage/Files.h"
#include "engine/tasks/WorkerPool.h"
#include "game/core/content/BundleManager.h"
#include "game/identity/IdentityConfiguration.h"
#include "game/slot/SlotsEngine.h"
#include "game/state/GameState.h"
#include "game/state/GlobalData.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "services/storage/Database.h"
#include "tests/support/GameTest.h"

namespace Slots {
namespace {

using namespace Engine::Driver;
using Services::Fault;

// The helpers are static and read the game's global objects, so they tell of whichever start is
// running and can be used again after StartAgain.
class StartTest : public GameTest {
protected:
    using GameTest::GameTest;

    // Expects a player at level 1 who has neither played nor collected anything; for another
    // balance the amount has to be passed in. It waits for the scene and then for idleness,
    // because scenes and coins are compared exactly.
    static void ExpectLobby(std::int64_t coins = Offered("/EconomyConfiguration/NewPlayerCoinAward")) {
        WaitForScene("Lobby HUD");
        WaitUntilIdle();
        EXPECT_EQ(Engine::TheScenes().Names(),
                  (std::vector<std::string>{"Lobby HUD", "Lobby Background", "Lobby Tiles"}));
        // Wallet and book are both compared with the amount, so coins that reached just one of
        // them are noticed.
        EXPECT_EQ(TheGameState().w->GetCoins(), coins);
        EXPECT_EQ(Backend().CoinsInBook(), coins);
        EXPECT_EQ(TheGameState().Level(), 1);
    }
    static std::string Title() { return TextOf("TitleText"); }
    static std::string Player() { return SlotsGSPlayerState::CurPlayerState->userId; }
    // Inside these fixtures this name hides the driver's function that lets time pass, which is
    // why the tests write Engine::Driver::Seconds for that one.
    static double Seconds() { return Engine::Time().real; }
};

TEST_F(StartTest, ASecondStartIsQuickAndFindsTheSamePlayer) {
    ExpectLobby();
    EXPECT_LT(Seconds(), 8);
    // A newly made player would also satisfy ExpectLobby, so the compared id is what shows that
    // the second start found the first player.
    const std::string player = Player();
    EXPECT_FALSE(player.empty());

    StartAgain();
    ExpectLobby();
    EXPECT_LT(Seconds(), 8);
    EXPECT_EQ(Player(), player);
}

// ---- Each step may fail: the player learns of it, and the next attempt works ----

struct Failure {
    const char* request;
    Fault fault;
    // SetFault is called this many times for the request, and each call adds one fault. The
    // request after the last of them is answered normally.
    int times;
    const char *title, *next;  // `next` is the button that continues after the prompt; null if there is none
};

class FailingStartTest : public StartTest, public testing::WithParamInterface<Failure> {};

TEST_P(FailingStartTest, ShowsAPromptAndThenWorks) {
    const auto& [request, fault, times, title, next] = GetParam();
    for (int i = 0; i < times; ++i) Backend().SetFault(request, fault);
    // The high limit leaves room for the silent faults, where the game has to give up waiting
    // before it can show its prompt.
    WaitUntil([] { return OverlayManager::Instance()->ShowingOverlay(); }, "a prompt is there", 200);
    EXPECT_EQ(Title(), title);
    Press("OkayButton");
    // The first character is read here, so a row without a further button must hold an empty
    // string, not a null pointer.
    if (*next) Press(next);
    ExpectLobby();
}

constexpr Fault kRefuse{Fault::kRefuse, 0}, kSilent{Fault::kSilent, 0}, kBroken{Fault::kBroken, 0};
// After a failed authentication the player has to choose GuestButton as well; in the other rows
// OkayButton alone leads on. The number in the title tells the failed request: 22 for
// .PropertySetRequest, 21 for .AccountDetailsRequest.
INSTANTIATE_TEST_SUITE_P(
    Start, FailingStartTest,
    testing::Values(Failure{".AuthenticationRequest", kRefuse, 1, "Game Server Unreachable", "GuestButton"},
                    Failure{".AuthenticationRequest", kSilent, 1, "Game Server Unreachable", "GuestButton"},
                    Failure{".PropertySetRequest", kRefuse, 4, "Cannot Connect To Server (22)", ""},
                    Failure{".PropertySetRequest", kBroken, 2, "Cannot Connect To Server (22)", ""},
                    Failure{".AccountDetailsRequest", kRefuse, 1, "Cannot Connect To Server (21)", ""},
                    Failure{".AccountDetailsRequest", kSilent, 1, "Cannot Connect To Server (21)", ""},
                    Failure{".AccountDetailsRequest", kBroken, 1, "Cannot Connect To Server (21)", ""}));

TEST_F(StartTest, WaitsForLateAnswers) {
    // .PropertySetRequest stands here twice to make two of its answers late. Seven delays of 4
    // would add up to 28 one after another; the check below asks for more than 12, so some of them
    // may overlap.
    for (const char* request : {".AuthenticationRequest", ".PropertySetRequest", ".PropertySetRequest",
                                ".AccountDetailsRequest", "EnterLobby", "GetStoreLayout", "IsV4VCAvailable"})
        Backend().SetFault(request, {Fault::kLate, 4});
    // Nothing is pressed before this, so the start has to get through the delays by itself.
    ExpectLobby();
    EXPECT_GT(Seconds(), 12);
}

TEST_F(StartTest, AGameThatIsTooOldAsksForItsUpdate) {
    const ContentChanges newerVersion{{"property_sets/GameConfig.json", [](auto& config) {
                                           config["KillSwitchConfig"] = {{"minVersion", "999.0"}};
                                       }}};
    // The first start has no changes, so the lobby is reached and the new minimum version is met
    // by a game that is already running.
    StartAgainWith({});
    ExpectLobby();
    const auto published = Engine::TheApplication().ContentFolder();
    ChangeContent(ShippedContent(), published, newerVersion);
    // 4000 seconds are beyond the 1800 from which an absence loads the game anew, so the changed
    // configuration gets read.
    Engine::TheApplication().Pause(4000);  // the game stays open
    WaitForObject("ForceUpgradePrompt");

    StartAgainWith(newerVersion);
    WaitForObject("ForceUpgradePrompt");
    // The prompt must hold the start back: after 20 more seconds no scene but the loading one may
    // be there.
    Engine::Driver::Seconds(20);
    EXPECT_EQ(Engine::TheScenes().Names(), std::vector<std::string>{"LoadingView"});
}

// ---- The tutorial ----

class TutorialStartTest : public StartTest {
protected:
    // With nullopt instead of the default argument the start leads into the tutorial's machine and
    // not into the lobby.
    TutorialStartTest() : StartTest(std::nullopt) {}

    // The game is closed first, so that it neither uses nor rewrites the files being deleted.
    // Without them the next start has a new player, who gets the tutorial again.
    void BeginAnew() {
        Engine::TheApplication().Close();
        std::filesystem::remove_all(settings.data);
        StartAgain();
    }

    // Puts another machine into the tutorial's configuration. Call it directly after a start,
    // before the game has acted on the configuration. The name is pasted into the JSON as it is,
    // so it must not contain quotes or backslashes.
    static void LeadInto(const std::string& machine) {
        constexpr std::string_view kSteps = GlobalData::s_FTUEClientConfiguration;
        const auto published = [=] {
            const auto& members = GlobalData::Instance()->MasterDictionary;
            return members && members->contains(kSteps);
        };
        // The entry has to exist before the next statement, which uses the result of find without
        // checking it.
        WaitUntil(published, "the configuration is there");
        GlobalData::Instance()->MasterDictionary->find(kSteps)->second =
            R"({"States": [{"FunnelMachineName": ")" + machine + R"("}, {"funnelSpinButton": true}]})";
    }
};

TEST_F(TutorialStartTest, BeginsInItsMachine) {
    LeadInto("HarbourLights");
    WaitForScene("HarbourLights");
    EXPECT_EQ(TheGameState().GetCurrentTheme(), "HarbourLights");
    EXPECT_FALSE(TheGameState().BetAmounts.empty());
}

// Checks four starts for each request. After a single fault of any of the three kinds the machine
// must still open; after two refusals the start must end in the lobby.
TEST_F(TutorialStartTest, AsksTwiceForItsMachineAndThenBeginsInTheLobby) {
    for (const char* request : {"EnterMachine", "GetMathModels"}) {
        SCOPED_TRACE(request);
        for (const auto fault : {Fault::kRefuse, Fault::kSilent, Fault::kBroken}) {
            Backend().SetFault(request, {fault, 0});
            const auto isThere = [] { return Engine::TheScenes().IsLoaded("HarbourLights"); };
            WaitUntil(isThere, "the machine opens", 100);  // waiting for a silent backend takes long
            EXPECT_FALSE(TheGameState().BetAmounts.empty()) << fault;
            BeginAnew();
        }
        // Two refusals use up both attempts. No fault is left after them, so entering the same
        // machine by hand has to work.
        for (int time = 0; time < 2; ++time) Backend().SetFault(request, {Fault::kRefuse, 0});
        ExpectLobby();
        Press("HarbourLights");
        WaitForScene("HarbourLights");
        WaitUntilIdle();
        EXPECT_FALSE(TheGameState().BetAmounts.empty());
        BeginAnew();
    }
}

TEST_F(TutorialStartTest, BeginsInTheLobbyIfThereIsNoSuchMachine) {
    LeadInto("Atlantis");
    ExpectLobby();
    EXPECT_EQ(TheGameState().GetCurrentTheme(), "");
}

// ---- Faults between the game and its services ----

// Requests to this address are never answered.
class DeadLine : public Engine::HttpExchange {
public:
    // The tests keep this object on the stack, so the shared pointer gets a deleter that does
    // nothing and Http never owns it.
    explicit DeadLine(std::string address) : _address(std::move(address)) {
        Engine::Http::Serve(_address, std::shared_ptr<DeadLine>(this, [](auto) {}));
    }
    // Ends the registration before the object is gone, since the pointer held there would not keep
    // it alive.
    ~DeadLine() override { Engine::Http::Serve(_address, nullptr); }
    // Reports the failure at once instead of leaving the caller to wait, so the tests need not sit
    // through a timeout.
    Engine::HttpReply Send(const Engine::HttpRequest&) override {
        return {.outcome = Engine::HttpReply::kFailed, .error = "no route to host"};
    }

private:
    std::string _address;
};

TEST_F(StartTest, LoadsAgainWhenTheContentServerIsBack) {
    {
        const DeadLine contentServer("file:");
        WaitForObject("OkayButton");
        EXPECT_EQ(Title(), "Cannot Connect To Server (8)");
        PressKey("back");  // must do the same as the button
        Engine::Driver::Seconds(2);
        WaitForObject("OkayButton");
    }
    // The block above has ended and with it the dead line, so the attempt that this press starts
    // can succeed.
    Press("OkayButton");
    ExpectLobby();
    float progress = 0;
    // The lobby alone would not show that loading was made good after the failed attempts, so two
    // bundles are asked for by name.
    EXPECT_TRUE(BundleManager::Instance()->AreBundlesLoadedRightNow({"store", "AudioAll"}, progress));
}

TEST_F(StartTest, TellsPlayersWithoutANetworkToLookAfterIt) {
    class Offline : public Engine::Device {
        Engine::Reachability Network() const override { return Engine::Reachability::kNone; }
    };
    // The device only reports that there is no network. The requests would still be answered, so
    // the dead line below makes them fail to match.
    Engine::ReplaceDevice(std::make_unique<Offline>());
    {
        const DeadLine identity(IdentityConfiguration::DefaultUriPathString + std::string("Application"));
        WaitForObject("OkayButton");
        EXPECT_EQ(Title(), "No Internet Connection");
        Press("OkayButton");
    }
    // Null brings the usual device back. The dead line is gone too, so the attempt begun with
    // GuestButton meets no fault.
    Engine::ReplaceDevice(nullptr);
    Press("GuestButton");
    ExpectLobby();
}

// ---- Faults on the device ----

TEST_F(StartTest, DamagedFilesKeepNobodyOut) {
    ExpectLobby();
    const auto files = settings.data / "files";
    // Closed before the files are touched, so that the running game cannot write good contents
    // over the damage.
    Engine::TheApplication().Close();
    int damaged = 0;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(settings.data)) {
        if (!entry.is_regular_file() || entry.path().filename() == "clock") continue;
        std::ofstream(entry.path(), std::ios::trunc) << "{ damaged";
        ++damaged;
    }
    // Guards against a walk that finds nothing, as after a move of the data folder: the test would
    // then damage no file. At least nine have to be hit.
    EXPECT_GT(damaged, 8);
    // The first start ends before the player can have read the notice.
    for (int start = 0; start < 2; ++start) {
        StartAgain();
        WaitForObject("TitleText");
        EXPECT_EQ(Title(), "Saved Game Damaged");
    }
    WaitUntilIdle();
    ExpectLobby();
    StartAgain();
    ExpectLobby();
}

TEST_F(StartTest, FilesThatCannotBeOpenedCostThePlayerNothingButTheSettings) {
    ExpectLobby();
    const std::string player = Player();
    const auto files = settings.data / "files";
    Engine::TheApplication().Close();
    for (const char* name :
         {"device-id", "preferences.json", "secrets.json", "notifications.json", "services/facebook.json",
          "data/data/com.korvane.lanternquayslots/files/encryptedData"}) {
        // A folder in the file's place makes opening fail even for a user with all rights. The
        // file has to go first, because create_directory does not replace it.
        std::filesystem::remove(files / name);
        std::filesystem::create_directory(files / name);
    }
    StartAgain();
    ExpectLobby();
    // The databases are not among the blocked names, so the account is still there to be found.
    EXPECT_EQ(Player(), player);
}

// As if no copy had been made yet.
TEST_F(StartTest, BooksThatAreDamagedWithoutACopyArePutAside) {
    ExpectLobby();
    const std::string player = Player();
    // Keeps the first 4096 bytes, so that the file still begins like a database, and overwrites
    // the rest. The book must be at least that long, or the iterator would point past its end. The
    // copy is removed so that nothing can be restored from it.
    const auto damage = [&](const std::string& name) {
        Engine::TheApplication().Close();
        const auto book = settings.data / "files/services" / name;
        std::string bytes = Engine::ReadFile(book).value();
        std::fill(bytes.begin() + 4096, bytes.end(), 'x');
        Engine::ReplaceFile(book, bytes);
        std::filesystem::remove(Engine::CopyOf(book));
        StartAgain();
        // The damaged book must be kept byte for byte under its new name, not deleted.
        EXPECT_EQ(Engine::ReadFile(book.string() + ".damaged"), bytes);
    };
    damage("identity.db");  // the device still knows the player, who loses nothing and gets no notice
    ExpectLobby();
    EXPECT_EQ(Player(), player);

    damage("accounts.db");
    WaitForObject("TitleText");
    EXPECT_EQ(Title(), "Saved Game Damaged");
    Engine::Driver::Seconds(1);
    PressKey("back");
    ExpectLobby();
    StartAgain();
    ExpectLobby();
}

TEST_F(StartTest, ABookOfALaterVersionNeedsANewerGame) {
    ExpectLobby();
    Engine::TheApplication().Close();
    const auto book = settings.data / "files/services/accounts.db";
    // The database object is a temporary and gone at the end of the statement, so it does not hold
    // the book when the game starts.
    Services::Database(book).Execute("PRAGMA user_version = 999");
    StartAgain();
    WaitForObject("TitleText");
    EXPECT_EQ(Title(), "Update Needed");
    Engine::TheApplication().Close();
    // This is the version the game accepts; the number has to follow when the book's version is
    // raised.
    Services::Database(book).Execute("PRAGMA user_version = 4");
    StartAgain();
    ExpectLobby();
}

// While this object exists, no file can be written.
class FullDisk {
public:
    FullDisk() {
        getrlimit(RLIMIT_FSIZE, &_before);
        // Only the soft limit becomes 0. The hard limit stays, because a process without special
        // rights could not raise it again in the destructor. The limit holds for the whole
        // process, not just for the game's files.
        const rlimit full{0, _before.rlim_max};
        setrlimit(RLIMIT_FSIZE, &full);
    }
    ~FullDisk() {
        // The limit is lifted before the old handler returns; in the other order a write in
        // between could end the process.
        setrlimit(RLIMIT_FSIZE, &_before);
        std::signal(SIGXFSZ, _handler);
    }

private:
    rlimit _before{};
    // Makes writing fail instead of ending the process.
    void (*_handler)(int) = std::signal(SIGXFSZ, SIG_IGN);
};

TEST_F(StartTest, AFullDiskIsToldAndThenTheGameGoesOn) {
    ExpectLobby();
    const std::string player = Player();
    Engine::TheApplication().Close();
    {
        const FullDisk disk;
        StartAgain();
        WaitForObject("OkayButton");
        EXPECT_EQ(Title(), "IO Error");
    }
    // There is room again since the end of the block, so the button must repeat the step that
    // failed.
    Press("OkayButton");
    ExpectLobby();
    EXPECT_EQ(Player(), player);
}

TEST_F(StartTest, AFolderThatCannotBeMadeIsToldAndThenTheGameGoesOn) {
    const auto files = settings.data / "files";
    Engine::TheApplication().Close();
    std::filesystem::remove_all(files);
    // A plain file under the folder's name keeps the folder from being made until it is removed
    // below, before the button is pressed.
    std::ofstream(files) << "no folder";
    StartAgain();
    WaitForObject("OkayButton");
    EXPECT_EQ(Title(), "IO Error");
    std::filesystem::remove(files);
    Press("OkayButton");
    ExpectLobby();
}

// ---- Away and back ----

TEST_F(StartTest, APauseAtAnyMomentDoesNoHarm) {
    // The two lengths lie on either side of the 1800 seconds from which the game loads anew, so
    // both ways of returning are tried.
    constexpr double kShort = 5, kLong = 4000;
    const std::multimap<double, int> pauses{{kShort, 1}, {kShort, 6},  {kShort, 14}, {kLong, 0},
                                            {kLong, 2},  {kLong, 5},   {kLong, 9},   {kLong, 13},
                                            {kLong, 20}, {kLong, 100}, {kLong, 150}, {kLong, 200}};
    for (const auto& [seconds, frame] : pauses) {
        SCOPED_TRACE(std::to_string(int(seconds)) + " seconds away after frame " + std::to_string(frame));
        Engine::TheApplication().Close();
        std::filesystem::remove_all(settings.data);
        StartAgain();
        // Frame 0 means that the pause comes before this start has run a single frame.
        Frames(frame);
        Engine::TheApplication().Pause(seconds);
        ExpectLobby();
    }
}

TEST_F(StartTest, WhoWantsRemindersGetsEachOnceWhileAway) {
    struct Desktop : Engine::Device {
        void ShowNotice(const std::string&, const std::string& text) override { ++shown()[text]; }
        // The counts must outlive the device, which ReplaceDevice destroys before they are read.
        // They stand in a function because a local class cannot have static data members.
        static std::map<std::string, int>& shown() {
            static std::map<std::string, int> texts;
            return texts;
        }
    };
    const auto remindersIn = [](double seconds) {
        // Cleared at each call, so that the result holds the notices of this one pause.
        Desktop::shown().clear();
        Engine::ReplaceDevice(std::make_unique<Desktop>());
        Engine::TheApplication().Pause(seconds);
        Engine::TheApplication().PauseLasts();
        Engine::ReplaceDevice(nullptr);
        return Desktop::shown();
    };
    ExpectLobby();
    Press("CollectButton");
    Engine::Driver::Seconds(3);
    EXPECT_TRUE(remindersIn(4000).empty()) << "nobody has asked for them";
    WaitForScene("Lobby HUD");
    WaitUntilIdle();
    Press("CollectButton");
    Engine::Driver::Seconds(3);
    // The setter is used and not the field, because it also plans the reminders anew.
    TheGameState().SetCanSendNotifications(true);
    // The whole map is compared, so a second notice of this text or any other text fails the test.
    const std::map<std::string, int> ofCoins = {{"Your FREE coins are ready! Claim them now!", 1}};
    EXPECT_TRUE(remindersIn(60).empty()) << "it is too early";
    EXPECT_EQ(remindersIn(4000), ofCoins);
}

TEST_F(StartTest, ALongAbsenceLoadsTheGameAnew) {
    ExpectLobby();
    // 1799 seconds are the longest absence that keeps the game as it is, and 1800 the shortest
    // that loads it anew.
    Engine::TheApplication().Pause(1799);
    Frames(3);
    EXPECT_TRUE(Engine::TheScenes().IsLoaded("Lobby HUD"));

    Engine::TheApplication().Pause(1800);
    Frames(3);
    EXPECT_TRUE(Engine::TheScenes().IsLoaded("LoadingView"));
    ExpectLobby();
}

// The window stays open, and frames go on.
class OpenWindowTest : public StartTest {
protected:
    // The lobby stands before a test begins, so a LoadingView seen later cannot belong to the
    // first start.
    OpenWindowTest() { ExpectLobby(); }
    // Gives the focus back even if a test ends without it, so that the next one does not begin in
    // the background.
    ~OpenWindowTest() override { Engine::TheApplication().FocusChanged(true); }

    // Runs a frame after every 10 minutes, so the gap between frames is 600 seconds and does not
    // look like sleep. Minutes are rounded up to the next ten: 25 become 30.
    static void LetPass(int minutes) {
        for (constexpr int kStep = 10; minutes > 0; minutes -= kStep) {
            Engine::AdvanceTime(60 * kStep);
            Frames(1);
        }
    }
    // Ask directly after the event: it runs three frames itself, and the loading scene is gone
    // again once the lobby has come.
    static bool HasBegunAnew() {
        Frames(3);
        return Engine::TheScenes().IsLoaded("LoadingView");
    }
};

TEST_F(OpenWindowTest, WhoSleepsForLongGetsTheGameAnew) {
    Engine::AdvanceTime(1799);  // between two frames
    EXPECT_FALSE(HasBegunAnew());
    Engine::AdvanceTime(1800);
    EXPECT_TRUE(HasBegunAnew());
    ExpectLobby();
}

TEST_F(OpenWindowTest, WhoWorksElsewhereForLongGetsTheGameAnewAtTheReturn) {
    Engine::TheApplication().FocusChanged(false);
    // 20 minutes are 1200 seconds and 40 are 2400, one below and one above 1800. Even after the
    // longer time the loading has to wait until the focus returns.
    LetPass(20);
    Engine::TheApplication().FocusChanged(true);
    EXPECT_FALSE(HasBegunAnew());
    Engine::TheApplication().FocusChanged(false);
    LetPass(40);
    EXPECT_FALSE(HasBegunAnew());
    Engine::TheApplication().FocusChanged(true);
    EXPECT_TRUE(HasBegunAnew());
    ExpectLobby();
}

TEST_F(OpenWindowTest, WhoClearsTheDesktopBeforeTheReturnHasBeenAwayForLong) {
    LetPass(480);
    // A minute is a short pause by itself; the hours without a press before it have to count as
    // well.
    Engine::TheApplication().Pause(60);
    EXPECT_TRUE(HasBegunAnew());
}

TEST_F(OpenWindowTest, InFrontOnlyANightWithoutAPressIsAnAbsence) {
    LetPass(120);
    TapAtOnce("SettingsButton");
    EXPECT_FALSE(HasBegunAnew());
    // While the window is in front, 120 minutes without a press are no absence but 480 are, and
    // this shows only at the next press.
    LetPass(480);
    EXPECT_FALSE(HasBegunAnew());
    TapAtOnce("SettingsButton");
    EXPECT_TRUE(HasBegunAnew());
}

TEST_F(OpenWindowTest, WhoWatchesTheReelsIsThere) {
    Press("HarbourLights");
    WaitUntilIdle();
    Hold("SpinButton", 1);
    ASSERT_TRUE(TheGameState().IsAutoSpinMode);
    Engine::TheApplication().FocusChanged(false);
    // Five times 10 minutes are 3000 seconds without focus, enough for a new start if the running
    // spins did not count as presence.
    for (int i = 0; i < 5; ++i) {
        LetPass(10);
        WaitUntil(SlotsEngineIsSpinning, "the next spin has begun");
    }
    Engine::TheApplication().FocusChanged(true);
    EXPECT_FALSE(HasBegunAnew());
    EXPECT_TRUE(TheGameState().IsAutoSpinMode);
}

// Of all files, only the logs of the books have no copy.
TEST_F(StartTest, WhoIsAwayHasNothingInALog) {
    ExpectLobby();
    // Only the beginning of a pause is reported, since the process may be ended while the player
    // is away.
    Engine::TheApplication().PauseChanged(true);
    Engine::WorkerPool::WaitUntilIdle();
    int books = 0;
    // A database's log holds changes that may not be in its file yet, so it has to be practically
    // empty by now. The count below shows that the logs were found at all.
    for (const auto& entry : std::filesystem::directory_iterator(settings.data / "files/services"))
        if (entry.path().extension() == ".db-wal" && ++books)
            EXPECT_LE(entry.file_size(), 1u) << entry.path();
    EXPECT_EQ(books, 3);
}

TEST_F(StartTest, AnotherDeviceTakesTheAccountOver) {
    ExpectLobby();
    Backend().Push({{"@class", ".SessionTerminatedMessage"}});
    WaitForObject("OkayButton");
    EXPECT_EQ(Title(), "Notice!");
    Press("OkayButton");
    // Here the button ends the game, whereas after the faults above it tries again.
    EXPECT_TRUE(Engine::TheApplication().IsQuitting());
}

}  // namespace
}  // namespace Slots
