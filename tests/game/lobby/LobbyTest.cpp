/*
 * Plays the lobby through its buttons, from its music, tabs and free coins to the ways into
 * machines and back, and shows that it still works after something has gone wrong. Faults are
 * queued at the backend before the press that sends the request, and each one spoils a single
 * answer, so their number and order decide which attempt fails. Damage to downloaded content comes
 * instead from an exchange that replaces the usual one for files. Many tests end by playing a
 * machine, since a lobby that merely looks right could still be stuck.
 */
#include "tests/game/lobby/LobbyTest.h"

#include <algorithm>
#include <atomic>

#include "engine/http/CurlExchange.h"
#include "engine/http/Http.h"
#include "engine/object/Log.h"
#include "engine/storage/Files.h"
#include "game/audio/AudioManager.h"
#include "game/lobby/LobbyDeepLinkDelegate.h"
#include "game/lobby/LobbyViewController.h"
#include "game/lobby/promos/LobbyPromoCarousel.h"
#include "game/state/DeepLinkData.h"
#include "game/state/GameState.h"
#include "game/state/machines/MachineProfile.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "services/notifications/LocalNotifications.h"

namespace Slots {
namespace {

TEST_F(LobbyTest, HasMusicOfItsOwn) {
    const auto isPlaying = [] { return AudioManager::Instance()->IsMusicPlaying("Music_Lobby_event"); };
    EXPECT_TRUE(isPlaying());
    Press("HarbourLights");
    WaitForScene("HarbourLights");
    WaitUntilIdle();
    Engine::Driver::Seconds(3);
    EXPECT_FALSE(isPlaying());
    Press("BackButton");
    ExpectLobby();
    Engine::Driver::Seconds(1);
    EXPECT_TRUE(isPlaying());
}

TEST_F(LobbyTest, LeadsIntoMachinesAndBack) {
    // HarbourLights comes twice, so that a machine is also entered again after another one has
    // been open.
    for (const char* machine : {"HarbourLights", "PearlDivers", "HarbourLights"}) PlayOnce(machine);
}

TEST_F(LobbyTest, IsFoundAsItWasLeft) {
    Strip().SetScrollPosition(180);
    Frames(2);
    Press("PearlDivers_Unlocked_Tile/FavoriteDisplay");
    WaitUntilIdle();
    Press("FavoritesTab");
    Engine::Driver::Seconds(1);
    // If the answers are late, the other strip is hidden before it has its tiles, and is not loaded during
    // that visit.
    for (int answer = 0; answer < 2; ++answer) Backend().SetFault("EnterLobby", {Fault::kLate, 8});
    // The two late answers queued above serve one return to the lobby each.
    for (int visit = 0; visit < 2; ++visit) PlayOnce("PearlDivers");
    EXPECT_THAT(PicturedOnStrip(), ElementsAre("PearlDivers"));

    Press("AllTab");
    Engine::Driver::Seconds(1);
    // The strip of all machines was hidden during both visits, yet it keeps the position set at
    // the start.
    EXPECT_NEAR(Strip().ScrollPosition(), 180, 0.5);
}

TEST_F(LobbyTest, AnnouncesTheStoresFreeCoinsOnlyWhileThereAreSome) {
    const auto isAnnounced = [] {
        // The carousel gets a second to add or remove the promo before it is searched.
        Engine::Driver::Seconds(1);
        return Engine::TheWorld().Root().GetInChildren<LobbyPromoCarousel>()->Host().Find(
                   "StorePromo(Clone)") != nullptr;
    };
    EXPECT_TRUE(isAnnounced());
    for (const char* button : {"StoreButton", "CollectButton", "CloseButton"}) Press(button);
    WaitUntilIdle();
    EXPECT_FALSE(isAnnounced());
    // A pause of 5 * 3600 seconds, which is five hours, is long enough for the store to have free
    // coins again.
    Engine::TheApplication().Pause(5 * 3600);
    WaitUntilIdle();
    EXPECT_TRUE(isAnnounced());
}

// ---- Leaving a machine ----

struct WayOut {
    const char* name;
    std::vector<Fault> spoiltAnswers;  // faults in the answers to the last spin
    // Null if the spin succeeds; the test then waits until the game is idle instead of waiting for
    // a prompt.
    const char* prompt;                // the prompt that the player sees at the end
    // A command for the driver that leaves the machine or answers the prompt.
    const char* step;

    friend void PrintTo(const WayOut& way, std::ostream* out) { *out << way.name; }
};
class WayOutTest : public LobbyTest, public testing::WithParamInterface<WayOut> {};

// The last spin wins. If its answer is lost, only the backend knows of the win.
TEST_P(WayOutTest, EndsInTheLobbyWithTheCoinsOfTheAccount) {
    const WayOut& way = GetParam();
    Enter("HarbourLights");
    // The faults are used up in order, one for each attempt at the spin.
    for (const Fault& fault : way.spoiltAnswers) Backend().SetFault("GetSpin", fault);
    Backend().SetOutcome("BigWin");
    Press("SpinButton");
    if (way.prompt) {
        // The limit is generous because a time-out shows its prompt only after several silent
        // attempts.
        WaitUntil([&] { return IsThere(way.prompt); }, "the prompt", 150);
        Engine::Driver::Seconds(2);
        EXPECT_EQ(OverlayManager::Instance()->OverlayStack().size(), 1u) << "one prompt tells it";
    } else {
        WaitUntilIdle();
    }

    Do(way.step);
    // After a failed spin the way back leads through the loading scene, which fetches the account
    // anew. Without a prompt the player goes straight to the lobby.
    if (way.prompt) WaitForScene("LoadingView");
    ExpectLobby();
    EXPECT_EQ(TheGameState().CurrentLocation, GameLocation::Lobby);
    PlayOnce("HarbourLights");
}

// Four silent answers for a single spin, so that its repeated attempts fail as well.
const std::vector<Fault> kAllTriesLost(4, {Fault::kSilent});
INSTANTIATE_TEST_SUITE_P(
    Lobby, WayOutTest,
    testing::Values(WayOut{"the button", {}, nullptr, "press BackButton"},
                    WayOut{"the back key", {}, nullptr, "key back"},
                    WayOut{"a time-out", kAllTriesLost, "TimeoutPrompt", "press OkayButton"},
                    WayOut{"a time-out and the back key", kAllTriesLost, "TimeoutPrompt", "key back"},
                    WayOut{"a broken spin", {{Fault::kBroken}}, "ErrorPrompt", "press OkayButton"},
                    WayOut{
                        "a refused spin and the back key", {{Fault::kRefuse}}, "ErrorPrompt", "key back"}));

TEST_F(LobbyTest, IsNotReachedAfterALoginOnAnotherDevice) {
    Enter("HarbourLights");
    Press("SpinButton");
    // The message arrives while the spin is under way. The prompt that follows offers no return to
    // the lobby: its button ends the application.
    Backend().Push({{"@class", ".SessionTerminatedMessage"}});
    EXPECT_EQ(TextOf("ErrorPrompt/TitleText"), "Notice!");
    Press("OkayButton");
    EXPECT_TRUE(Engine::TheApplication().IsQuitting());
}

// ---- The backend does not open the lobby ----

class ClosedLobbyTest : public GameTest {
protected:
    static std::int32_t NumberOfMachines() {
        return ExternalDataRepository::Instance().LobbyInformation().AllMachineCount();
    }
    static void Refuse(int times) {
        // One fault refuses one request, so the number decides how far the game gets: after one
        // refusal it recovers unseen, after three it tells the player.
        for (int i = 0; i < times; ++i) Backend().SetFault("EnterLobby", {Fault::kRefuse});
    }
};

TEST_F(ClosedLobbyTest, AsksAgainUnseen) {
    Refuse(1);
    WaitForScene("Lobby HUD");
    // The lobby is open but empty, since the request of the loading scene was refused. The next
    // request fills it without any press by the player.
    EXPECT_EQ(NumberOfMachines(), 0);
    WaitUntilIdle();
    Press("HarbourLights");
    WaitForScene("HarbourLights");
    WaitUntilIdle();
}

// The greeting would show the day's challenges.
TEST_F(ClosedLobbyTest, GreetsOnlyWhomTheBackendHasLetIn) {
    StartAgainWith(
        {{"property_sets/GameConfig.json", [](auto& config) {
              // With the challenges switched on, a greeting leaves a trace that can be counted,
              // namely its request to the backend.
              config["DailyChallengesConfig"] = {{"enabled", true}, {"displayAsToastsOnStart", true}};
              config["LeaguesSettings"].as_object()["enabled"] = true;
          }}});
    const auto greetings = [] { return Backend().TimesAsked("GetDailyChallenges"); };
    Refuse(3);
    WaitForObject("OkayButton");
    Engine::Driver::Seconds(2);
    // The prompt is up and two seconds have passed, yet no greeting was sent. After the reload
    // there must be exactly one, neither lost nor doubled.
    EXPECT_EQ(greetings(), 0);
    Press("OkayButton");
    WaitForScene("LoadingView");
    WaitForScene("Lobby HUD");
    WaitUntilIdle();
    EXPECT_EQ(greetings(), 1);
}

TEST_F(ClosedLobbyTest, TellsThePlayerAndLoadsAnew) {
    Refuse(3);  // refuses the requests of the loading scene, of the strip, and of the greeting
    WaitForScene("Lobby HUD");
    EXPECT_EQ(TextOf("TitleText"), "Cannot Connect To Server (21)");
    Press("OkayButton");
    WaitForScene("LoadingView");
    WaitForScene("Lobby HUD");
    WaitUntilIdle();
    // The reload must bring the list of machines too, not just the scene.
    EXPECT_GT(NumberOfMachines(), 0);
    Press("HarbourLights");
    WaitForScene("HarbourLights");
    WaitUntilIdle();
}

// ---- Whatever goes wrong on the way in, the player stays in a lobby that works ----

struct Obstacle {
    const char* request;
    Fault fault;
};
class RefusedEntryTest : public LobbyTest, public testing::WithParamInterface<Obstacle> {};

TEST_P(RefusedEntryTest, EndsInTheLobby) {
    Backend().SetFault(GetParam().request, GetParam().fault);
    Press("HarbourLights");
    // The window must be seen first. Waiting only for its absence would succeed at once, before
    // the loading has begun.
    WaitUntil([] { return HasWindow(); }, "the loading window is there");
    WaitUntil([] { return !HasWindow(); }, "the loading window has gone", 90);
    // The machine could be entered in spite of the fault.
    if (Engine::TheScenes().IsLoaded("HarbourLights")) {
        WaitUntilIdle();
        Press("BackButton");
    }
    ExpectLobby();
    Frames(10);
    // The failed entry must leave the strip with its four tiles in their order.
    EXPECT_THAT(PicturedOnStrip(),
                ElementsAre("HarbourLights", "PearlDivers", "SmugglersCove", "KrakensVault"));
    PlayOnce("HarbourLights");
}

INSTANTIATE_TEST_SUITE_P(Lobby, RefusedEntryTest,
                         testing::Values(Obstacle{"EnterMachine", {Fault::kRefuse}},
                                         Obstacle{"EnterMachine", {Fault::kSilent}},
                                         Obstacle{"EnterMachine", {Fault::kBroken}},
                                         Obstacle{"EnterMachine", {Fault::kLate, 6}},
                                         Obstacle{"GetMachineConfig", {Fault::kRefuse}},
                                         Obstacle{"GetMachineConfig", {Fault::kLate, 6}}));

// Delivers all content, but damages some of it in the first attempts.
class SpoiltContent : public Engine::HttpExchange {
public:
    // Fetches the true reply first and then spoils it if it is for the chosen bundle and damage is
    // still due. The slash keeps "harbourlights" from also matching a URL that ends in
    // "harbourlights-scene". The count falls only for matching requests: with times = 1 the first
    // one sees 1 and is damaged, the second sees 0 and passes whole, which leaves -1.
    Engine::HttpReply Send(const Engine::HttpRequest& request) override {
        Engine::HttpReply reply = _files.Send(request);
        if (!request.url.ends_with("/" + bundle) || times-- <= 0) return reply;
        // Reports a time-out at once, so the test need not sit through a real one.
        if (damage == "late") return {.outcome = Engine::HttpReply::kTimedOut, .error = "too late"};
        if (damage == "lost") return {.status = 404};
        // The status still tells of success here and in the garbled case, so the damage can be
        // noticed only by looking at the content. A garbled body even keeps its length.
        if (damage == "cut off") reply.body.resize(reply.body.size() / 2);
        if (damage == "garbled") std::ranges::fill(reply.body, 'x');
        return reply;
    }
    // To be set before the exchange is put to use, since Send reads both without a lock.
    std::string bundle, damage;
    // Atomic because requests may be sent from several threads. It goes below zero once whole
    // replies follow the damaged ones.
    std::atomic<int> times = 0;

private:
    Engine::CurlExchange _files;
};

struct Spoilt {
    const char *bundle, *damage;
    int times;

    friend void PrintTo(const Spoilt& spoilt, std::ostream* out) {
        *out << spoilt.bundle << ' ' << spoilt.damage << ' ' << spoilt.times;
    }
};
class SpoiltMachineTest : public GameTest, public testing::WithParamInterface<Spoilt> {
protected:
    SpoiltMachineTest() {
        // The base class has been built by now, but the content is asked for only as the game runs
        // on in the test, so the exchange is in place in time.
        _content->bundle = GetParam().bundle;
        _content->damage = GetParam().damage;
        _content->times = GetParam().times;
        Engine::Http::Serve("file:", _content);
    }
    // Runs before the base class is torn down and gives the file scheme back, so that later tests
    // get whole content.
    ~SpoiltMachineTest() override { Engine::Http::Serve("file:", nullptr); }

    const std::shared_ptr<SpoiltContent> _content = std::make_shared<SpoiltContent>();
};

TEST_P(SpoiltMachineTest, CanBeEnteredOnceItsContentIsWhole) {
    constexpr int kTries = 2;  // attempts for each bundle
    // With one damaged reply the second attempt succeeds and a single press is enough. With two,
    // both attempts of the first press fail, the player sees an error, and the second press gets
    // the whole bundle.
    const bool comesAtLast = GetParam().times < kTries;
    WaitForScene("Lobby HUD");
    WaitUntilIdle();
    Press("HarbourLights");
    if (!comesAtLast) {
        EXPECT_EQ(TextOf("TitleText"), "Connection Error");
        WaitUntilIdle();
        EXPECT_TRUE(Engine::TheScenes().IsLoaded("Lobby HUD"));
        Press("HarbourLights");
    }
    WaitForScene("HarbourLights");
    WaitUntilIdle();
    const std::int64_t before = Backend().CoinsInBook();
    Press("SpinButton");
    WaitUntilIdle();
    // A spin can win more or less than its bet, so the test asks for a change and not for a
    // direction.
    EXPECT_NE(Backend().CoinsInBook(), before);
    // Shows that the planned damage was really done. Otherwise the test could pass although the
    // bundle had never been asked for.
    EXPECT_LE(_content->times, 0);
}

INSTANTIATE_TEST_SUITE_P(
    Lobby, SpoiltMachineTest,
    testing::Values(Spoilt{"harbourlights-scene", "late", 1}, Spoilt{"harbourlights-scene", "cut off", 1},
                    Spoilt{"harbourlights-scene", "lost", 2}, Spoilt{"harbourlights-scene", "garbled", 2},
                    Spoilt{"harbourlights", "late", 1}, Spoilt{"harbourlights", "lost", 2},
                    Spoilt{"harbourlights", "cut off", 2}));

// ---- Repeated presses send one request ----

void PressTwice(const char* button) {
    // The object is looked up once and tapped twice, even if the first tap has made the button
    // disappear or has blocked it.
    const Engine::SceneObject& object = WaitForObject(button);
    for (int i = 0; i < 2; ++i) {
        Tap(object);
        Frames(2);
    }
}

struct Sender {
    const char *button, *request;
};
class DoublePressTest : public LobbyTest, public testing::WithParamInterface<Sender> {};

TEST_P(DoublePressTest, SendsOneRequest) {
    const auto& [button, request] = GetParam();
    const int before = Backend().TimesAsked(request);
    // The slow answer keeps the first request running while the second tap arrives.
    Backend().SetFault(request, {Fault::kLate, 2});
    PressTwice(button);
    // Longer than the delay, so that a wrongly sent second request would have been counted by now.
    Engine::Driver::Seconds(5);
    WaitUntilIdle();
    EXPECT_EQ(Backend().TimesAsked(request), before + 1);
}

INSTANTIATE_TEST_SUITE_P(Lobby, DoublePressTest,
                         testing::Values(Sender{"HarbourLights", "EnterMachine"},
                                         Sender{"CollectButton", "CollectLobbyCoins"},
                                         Sender{"LobbyTile/FavoriteDisplay", "ToggleFavoriteMachine"}));

TEST_F(GameTest, SellsAMachineForItsKeysOnce) {
    StartAgainWith({{"machines.json",
                     [](auto& offers) {
                         for (auto& machine : offers["machines"].as_array())
                             if (machine.at("name") == "PearlDivers") machine.as_object()["keyCost"] = 2;
                     }},
                    {"property_sets/GameConfig.json", [](auto& config) {
                         // One point of experience is enough for the next level, so a single spin
                         // reaches it, and that level brings five keys.
                         config["ExperiencePerLevel"].at("xpTable").as_array()[1] = 1;
                         config["KeyConfig"] = {{"KeysPerLevel", {0, 0, 5, 0, 0}}};
                     }}});
    const auto keys = [] { return SlotsGSPlayerState::CurPlayerState->Keys; };
    WaitForScene("Lobby HUD");
    WaitUntilIdle();
    Press("PearlDivers");
    Engine::Driver::Seconds(1);
    EXPECT_EQ(TextOf("Hint"), "Some levels earn you a key, and Quay Bucks can buy one.");
    EXPECT_EQ(TextOf("LevelHint"), "Opens at level 5, or sooner for 2 keys");
    Press("CloseButton");

    Press("HarbourLights");
    WaitForScene("HarbourLights");
    WaitUntilIdle();
    Press("SpinButton");  // the player reaches a new level
    WaitUntilIdle();
    Press("BackButton");
    WaitForScene("Lobby HUD");
    WaitUntilIdle();
    EXPECT_EQ(keys(), 5);

    // Changes the client's state alone, to see the window with one key where two are needed. The
    // true number is put back before the purchase.
    SlotsGSPlayerState::CurPlayerState->Keys = 1;  // a single key is not enough
    Press("PearlDivers");
    Engine::Driver::Seconds(1);
    EXPECT_EQ(TextOf("Hint"), "Some levels earn you a key, and Quay Bucks can buy one.");
    Press("LaterButton");
    WaitUntilIdle();
    SlotsGSPlayerState::CurPlayerState->Keys = 5;

    Press("PearlDivers");
    Backend().SetFault("UnlockMachine", {Fault::kLate, 2});
    Engine::Driver::Seconds(1);  // the window zooms in
    PressTwice("UnlockButton");
    Press("PlayButton");
    EXPECT_EQ(Backend().TimesAsked("UnlockMachine"), 1);
    // The machine costs 2 of the 5 keys, so 3 remain. A second purchase would have left 1.
    EXPECT_EQ(keys(), 3);
    WaitForScene("PearlDivers");
    WaitUntilIdle();
}

TEST_F(GameTest, LeadsToTheNewestOfTheMachinesThatOpenedInOneStay) {
    StartAgainWith({{"machines.json",
                     [](auto& offers) {
                         for (auto& machine : offers["machines"].as_array())
                             if (machine.at("name") == "SmugglersCove" ||
                                 machine.at("name") == "KrakensVault")
                                 machine.as_object()["opensAtLevel"] = 2;
                     }},
                    {"property_sets/GameConfig.json",
                     [](auto& config) { config["ExperiencePerLevel"].at("xpTable").as_array()[1] = 1; }}});
    WaitForScene("Lobby HUD");
    WaitUntilIdle();
    Press("HarbourLights");
    WaitForScene("HarbourLights");
    WaitUntilIdle();
    Press("SpinButton");
    WaitUntilIdle();
    // Has to stop the test on failure, because the next line reads through the value.
    ASSERT_TRUE(TheGameState().NewMachine);
    EXPECT_EQ(TheGameState().NewMachine->name, "KrakensVault");
}

// A player who has just got the first key.
class FirstKeyTest : public LobbyTest {
protected:
    FirstKeyTest() {
        Enter("HarbourLights");
        // Spins until a key has come. The loop has no limit of its own and relies on the levels
        // bringing one before the coins run out.
        while (Keys() == 0) {
            Press("MaxBet");
            WaitUntilIdle();
            Press("SpinButton");
            WaitUntilIdle();
        }
        EXPECT_EQ(TextOf("KeysText"), "1");
        Press("BackButton");
        ExpectLobby();
    }
    static std::int64_t Keys() { return SlotsGSPlayerState::CurPlayerState->Keys; }
};

TEST_F(FirstKeyTest, OpensOneMachineForGood) {
    Press("SmugglersCove");
    // The refusal must not cost the key, and the window has to stay open, since the button is
    // pressed again without going back to the tile.
    Backend().SetFault("UnlockMachine", {Fault::kRefuse});
    Press("UnlockButton");
    WaitUntilIdle();
    EXPECT_EQ(Keys(), 1);
    Press("UnlockButton");
    Press("PlayButton");
    WaitForScene("SmugglersCove");
    WaitUntilIdle();

    // After the restart the spent key and the open machine must both still be as the purchase left
    // them.
    StartAgain();
    ExpectLobby();
    EXPECT_EQ(TextOf("KeysText"), "0");
    PlayOnce("SmugglersCove");
    const int before = Backend().TimesAsked("UnlockMachine");
    Press("KrakensVault");
    Press("UnlockButton");  // rattles at the lock
    WaitUntilIdle();
    // Without a key the press must not reach the backend at all.
    EXPECT_EQ(Backend().TimesAsked("UnlockMachine"), before);
}

// If the backend does not send a new list, the open machine stays below the locked one.
TEST_F(FirstKeyTest, OpensAMachineThoughTheLobbyIsNotSentAnew) {
    Press("KrakensVault");
    // Queued before the unlocking, so that it meets the request for a new list which follows the
    // purchase.
    Backend().SetFault("EnterLobby", {Fault::kRefuse});
    Press("UnlockButton");
    WaitForObject("PlayButton");
    Press("CloseButton");
    Engine::Driver::Seconds(1);
    EXPECT_THAT(PicturedOnStrip(),
                ElementsAre("HarbourLights", "PearlDivers", "SmugglersCove", "KrakensVault"));
    // The tile is in its old place but must already lead to the button for playing, not to the one
    // for unlocking.
    Press("KrakensVault");
    Press("PlayButton");
    WaitForScene("KrakensVault");
}

TEST_F(LobbyTest, GivesItsFreeCoinsOnce) {
    // Without this permission there would be no reminder to look for below.
    TheGameState().SetCanSendNotifications(true);
    const std::int64_t before = Backend().CoinsInBook();
    // While the answer is on its way the button must already be gone, so that the coins cannot be
    // asked for twice.
    Backend().SetFault("CollectLobbyCoins", {Fault::kLate, 3});
    Press("CollectButton");
    EXPECT_FALSE(IsThere("CollectButton"));  // the button has disappeared
    Engine::Driver::Seconds(6);
    ExpectLobby();
    const std::int64_t after = Backend().CoinsInBook();
    EXPECT_GT(after, before);
    Engine::Driver::Seconds(1);
    // Read from what the backend offers, so the test follows the setting. The countdown may differ
    // by a minute, as some seconds have passed since the collection.
    const int interval = Offered<int>("/EconomyLobbyCoins/IntervalInSeconds");
    EXPECT_NEAR(SecondsIn(TextOf("Countdown")), interval, 60);
    EXPECT_TRUE(std::ranges::any_of(Services::LocalNotifications::Scheduled(), [](const auto& reminder) {
        return reminder.message.starts_with("Your FREE coins are ready!");
    }));

    // Once the whole interval has gone by, the button must be back and pay again.
    Engine::Driver::Seconds(interval);
    Press("CollectButton");
    Engine::Driver::Seconds(3);
    ExpectLobby();
    EXPECT_GT(Backend().CoinsInBook(), after);
}

TEST_F(LobbyTest, OffersFreeCoinsAgainIfTheBackendFails) {
    Backend().SetFault("CollectLobbyCoins", {Fault::kRefuse});
    Press("CollectButton");
    Engine::Driver::Seconds(2);
    // Read after the refused attempt, so that the gain can come only from the second press.
    const std::int64_t before = Backend().CoinsInBook();
    Press("CollectButton");
    Engine::Driver::Seconds(3);
    ExpectLobby();
    EXPECT_GT(Backend().CoinsInBook(), before);
}

TEST_F(LobbyTest, TellsWhyAFullDeviceGivesNoCoins) {
    // Kept so that the real folders can be put back. This happens before the prompt is closed,
    // because the game goes on from there.
    const auto files = Engine::Files::Persistent().Path(), cache = Engine::Files::Cache().Path();
    Backend().SetFault("CollectLobbyCoins", {Fault::kRefuse});
    Engine::Files::SetFolders("/proc", cache);  // has no space at any time
    Press("CollectButton");
    WaitForObject("OkayButton");
    EXPECT_EQ(TextOf("DescriptionText"), "Your device is out of space.");
    Engine::Files::SetFolders(files, cache);
    Press("OkayButton");
    ExpectLobby();
}

TEST_F(LobbyTest, GivesOneReasonForAMachineThatHasNoSpaceOnTheDevice) {
    const auto files = Engine::Files::Persistent().Path(), cache = Engine::Files::Cache().Path();
    Press("HarbourLights");
    // The space runs out only after the press, when the entry is already under way.
    Engine::Files::SetFolders("/proc", cache);
    WaitForObject("OkayButton");
    Engine::Files::SetFolders(files, cache);
    Press("OkayButton");
    // Other parts of the loading may fail later for the same reason. They must not open a second
    // prompt.
    Engine::Driver::Seconds(4);
    EXPECT_FALSE(OverlayManager::Instance()->ShowingOverlay());
    ExpectLobby();
}

TEST_F(LobbyTest, KeepsFavouritesWithTheBackend) {
    Press("FavoritesTab");  // there are no favourites, so the tab explains them
    EXPECT_EQ(TextOf("TitleText"), "Favourites");
    WaitUntilIdle();

    for (int attempt = 0; attempt < 2; ++attempt)
        Backend().SetFault("ToggleFavoriteMachine", {Fault::kRefuse});
    // Both refusals are meant for this one press, so that a repeated attempt fails too and the
    // heart has to go back.
    Press("LobbyTile/FavoriteDisplay");
    WaitUntilIdle();
    EXPECT_FALSE(IsFavorite("HarbourLights") || IsFavorite("PearlDivers"));

    Backend().SetFault("ToggleFavoriteMachine", {Fault::kLate, 2});
    Press("LobbyTile/FavoriteDisplay");
    Press("LobbyTile/FavoriteDisplay");  // pressed while the first request is running
    WaitUntilIdle();
    // Exactly one of the two is a favourite. If the second press had counted, it would have taken
    // the mark away again; which tile comes first does not matter.
    EXPECT_TRUE(IsFavorite("HarbourLights") != IsFavorite("PearlDivers"));

    // A locked machine is not shown among the favourites.
    Lobby().GetMachineInformation("KrakensVault")->ToggleFavorite({});
    WaitUntilIdle();
    for (int press = 0; press < 2; ++press) {  // switched off and on again, which rebuilds the strip
        Press("PearlDivers_Unlocked_Tile/FavoriteDisplay");
        WaitUntilIdle();
    }
    Press("FavoritesTab");
    Engine::Driver::Seconds(1);
    // One open favourite and the tile for adding make 2. The locked KrakensVault is marked as
    // well, but would have made it 3 if it were shown.
    EXPECT_EQ(Strip().NumberOfCells(), 2);  // including the tile for adding another one
    Press("AddFavoriteTile/Board");
    EXPECT_EQ(TextOf("TitleText"), "Favourites");
}

// ---- Links ----

TEST_F(LobbyTest, FollowsLinksToItsOwnMachinesAlone) {
    StartAgainWithUnbuilt("StormPetrel");
    auto& links = *Engine::TheWorld().FindComponent<LobbyDeepLinkDelegate>();
    DeepLinkData link;
    link.DeepLinkNavigationLocation = DeepLinkNavigationLocation::machine;
    // An empty id, a path, a name in the wrong case and an unknown name: none of them may open a
    // window.
    for (const char* id : {"", "../../secrets", "harbourlights", "NoSuchMachine"}) {
        link.ParameterStrings["id"] = id;
        links.OnDeepLinkNavigationAction(link);
        EXPECT_FALSE(HasWindow()) << id;
    }
    // This berth is in the list though its machine is not built, so the link gets an explanation
    // instead of silence.
    link.ParameterStrings["id"] = "StormPetrel";
    links.OnDeepLinkNavigationAction(link);
    EXPECT_EQ(TextOf("TitleText"), "A Free Berth");
    Press("CloseButton");

    link.ParameterStrings["id"] = "PearlDivers";
    links.OnDeepLinkNavigationAction(link);
    // A link shows the machine's window, and the player still decides whether to enter.
    Press("PlayButton");
    WaitForScene("PearlDivers");
    WaitUntilIdle();
}

// A link with which the game was started waits until the lobby is open.
TEST_F(LobbyTest, OpensWithTheLinkThatWaitsForIt) {
    Press("HarbourLights");
    WaitForScene("HarbourLights");
    WaitUntilIdle();
    DeepLinkData link;
    link.DeepLinkNavigationLocation = DeepLinkNavigationLocation::machine;
    link.ParameterStrings["id"] = "PearlDivers";
    // Placed while a machine is open, where nothing follows it yet. The return to the lobby then
    // has to open the window without a press on a tile.
    TheGameState().LaunchDeepLinkData = std::make_shared<DeepLinkData>(link);
    Press("BackButton");
    WaitForScene("Lobby HUD");
    Press("PlayButton");
    WaitForScene("PearlDivers");
}

TEST_F(LobbyTest, TellsOfABerthWithoutAMachine) {
    StartAgainWithUnbuilt("StormPetrel");
    Press("StormPetrel");
    EXPECT_EQ(TextOf("TitleText"), "A Free Berth");
    Press("CloseButton");
    // Closing takes effect in the next frames, so the window is looked for only after two of them.
    Frames(2);
    EXPECT_FALSE(IsThere("ComingSoonWindow"));
    PlayOnce("PearlDivers");
}

}  // namespace
}  // namespace Slots
