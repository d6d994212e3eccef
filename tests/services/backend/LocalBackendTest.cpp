/*
 * Plays whole sessions against a local backend through the client's request classes, and checks
 * the replies, the balances and what is kept in the account book. The fixture gives its tests an
 * empty folder and a started backend. A test then calls LogIn and sends requests with Ask or
 * AskEvent. Settings such as _firstCoins, _firstLevel, _offers and _machines are taken up by
 * Start, so a test that changes them calls Start afterwards, and then LogIn. Days and waiting
 * times pass only when a test moves the clock with HoldClock. A request object keeps its id when
 * it is sent again, while a new call of Event makes a new request, and the tests on repetition
 * depend on this difference.
 */
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include <unistd.h>

#include "engine/object/Clock.h"
#include "engine/storage/Files.h"
#include "services/backend/client/GSMessage.h"
#include "services/backend/spins/MachineModels.h"
#include "services/identity/Guid.h"
#include "tests/services/backend/LocalGame.h"
#include "tests/support/ChangedContent.h"

namespace Services {
namespace {

using boost::json::object;

// The process id in the folder's name keeps test processes that run at the same time out of each
// other's account books.
class LocalBackendTest : public testing::Test, protected LocalGame {
protected:
    LocalBackendTest()
        : LocalGame(std::filesystem::path(testing::TempDir()) /
                    ("local-backend-" + std::to_string(::getpid()))) {
        // A run that broke off may have left a folder under the same process id. Its book would
        // give the player an old balance, so it has to go before Start opens the book.
        std::filesystem::remove_all(_folder);
        Start();
    }
    ~LocalBackendTest() override {
        // The backend keeps its book in the folder, so it has to stop before the folder is
        // removed.
        Stop();
        std::filesystem::remove_all(_folder);
    }

    // Offers one more machine, "Unbuilt", which has no models.
    void StartAgainWithAPromise() {
        // The copy is made from the old _offers before the member is changed to the copy. So only
        // the copy gets the extra machine, and other tests still find the original offers.
        Stop();
        std::filesystem::copy(_offers, _folder / "offers", std::filesystem::copy_options::recursive);
        _offers = _folder / "offers";
        auto offers = ReadJsonFile(_offers / "machines.json");
        offers.at("machines")
            .as_array()
            .push_back({{"name", "Unbuilt"},
                        {"displayName", "Unbuilt"},
                        {"machineDescription", boost::json::array()}});
        // The stream is a temporary that is closed at the end of this statement, so the text is
        // completely written before Start reads it.
        std::ofstream(_offers / "machines.json") << offers;
        Start();
    }
};

// Each case differs from a good login in one point, so that its error code can only come from that
// point. The good login follows at the end, and shows that the refused ones have not locked the
// player out.
TEST_F(LocalBackendTest, LetsOnlyThosePlayWhoProveWhoTheyAre) {
    const auto app = Token(TokenMint::kApplication, "game");
    const auto own = Token(TokenMint::kPerson, _person);
    const auto foreign = Token(TokenMint::kPerson, NewGuid());
    // Person and expiry are right here and only the signing key is another, so the refusal has to
    // come from the signature.
    const auto forged =
        TokenMint("other key").Issue(TokenMint::kPerson, _person, Engine::Now() + std::chrono::hours(1));
    const struct {
        const char* what;
        object tokens;
        const char* error;
    } cases[] = {
        {"no tokens", {}, "REQUIRED"},
        {"no person token", {{"ApplicationToken", app}}, "REQUIRED"},
        {"an expired game",
         {{"ApplicationToken", Token(TokenMint::kApplication, "game", -1)}, {"PersonToken", own}},
         "TOKEN_EXPIRED"},
        {"an expired player",
         {{"ApplicationToken", app}, {"PersonToken", Token(TokenMint::kPerson, _person, -1)}},
         "TOKEN_EXPIRED"},
        {"somebody else's token",
         {{"ApplicationToken", app}, {"PersonToken", foreign}},
         "PERSON_ID_PERSON_TOKEN_MISMATCH"},
        {"a forged token", {{"ApplicationToken", app}, {"PersonToken", forged}}, "TOKEN_INVALID"},
        {"the game's token as the player's",
         {{"ApplicationToken", app}, {"PersonToken", app}},
         "TOKEN_INVALID"},
    };
    for (const auto& [what, tokens, error] : cases) {
        const auto reply = Ask(Login(_person, tokens));
        // The code is searched in the whole error text, so a case need not say which member of the
        // errors carries it.
        EXPECT_NE(reply.Errors().Json().find(error), std::string::npos) << what << ": " << reply.Json();
        EXPECT_FALSE(GS::Authenticated()) << what;
    }
    EXPECT_TRUE(Ask(Event("EnterLobby")).HasErrors()) << "without a login";

    LogIn();
    AskEvent("EnterLobby");
    // Being logged in is not enough. A later event whose own token has run out, or belongs to
    // another person, is refused all the same.
    auto late = Event("EnterLobby").AddString("PersonToken", Token(TokenMint::kPerson, _person, -1));
    EXPECT_EQ(Ask(late).Errors().GetString("PERSON_TOKEN_EXCEPTIONS"), "TOKEN_EXPIRED");
    EXPECT_TRUE(Ask(Event("EnterLobby").AddString("PersonToken", foreign)).HasErrors());

    _platform->SetAuthToken(std::nullopt);
    EXPECT_FALSE(GS::Authenticated());
}

TEST_F(LocalBackendTest, RefusesWhatCannotBeAndChangesNothing) {
    StartAgainWithAPromise();
    LogIn();
    // The machine is entered before the state is recorded, so that a change made by entering is
    // not taken for one made by the refused spins.
    AskEvent("EnterMachine", {{"MachineName", "HarbourLights"}});
    const auto before = Ask(AccountDetailsRequest().SetScriptData(Tokens())).BaseData();
    // Index 99 is outside the table, while index 4 exists but is not yet open to a player at the
    // first level. The same player may bet index 3, as other tests do. The first name looks like a
    // path, and must not be used as one.
    const std::pair<const char*, object> refused[] = {
        {"an unknown machine", {{"MachineName", "../secrets"}, {"BetIndex", 0}}},
        {"a machine without reels", {{"MachineName", "Unbuilt"}, {"BetIndex", 0}}},
        {"a locked machine", {{"MachineName", "KrakensVault"}, {"BetIndex", 0}}},
        {"a bet beyond the table", {{"MachineName", "HarbourLights"}, {"BetIndex", 99}}},
        {"a bet that is still locked", {{"MachineName", "HarbourLights"}, {"BetIndex", 4}}},
        {"a negative bet", {{"MachineName", "HarbourLights"}, {"BetIndex", -1}}},
        {"no bet", {{"MachineName", "HarbourLights"}}},
    };
    for (const auto& [what, attributes] : refused)
        EXPECT_TRUE(Ask(Event("GetSpin", attributes)).HasErrors()) << what;
    const auto after = Ask(AccountDetailsRequest().SetScriptData(Tokens())).BaseData();
    // The balances and the machine states are compared with those from before, because a refusal
    // that had already taken the bet would still look right in its reply.
    for (const char* member : {"currency1", "currency2", "currency3", "currency4"})
        EXPECT_EQ(after.GetLong(member), before.GetLong(member)) << member;
    EXPECT_EQ(after.GetGSData("scriptData").GetGSData("machineStates").Json(),
              before.GetGSData("scriptData").GetGSData("machineStates").Json());
}

TEST_F(LocalBackendTest, TakesNoBetThatTheBalanceDoesNotCover) {
    Stop();
    // Bet 0 costs 100 coins, and bet 1 costs more than 199. So 199 coins pay for exactly one spin
    // with bet 0, and for none with bet 1.
    _firstCoins = 199;
    Start();
    LogIn();
    const auto bet = [&](int index) {
        return Ask(Event("GetSpin", {{"MachineName", "HarbourLights"}, {"BetIndex", index}}));
    };
    EXPECT_EQ(bet(1).Errors().GetString("coins"), "INSUFFICIENT_FUNDS");
    EXPECT_EQ(_backend->CoinsInBook(), 199);
    // A loss makes the result exact: 199 - 100 = 99. A win could cover the next bet, which has to
    // fail here.
    _backend->SetOutcome("Loss");
    EXPECT_FALSE(bet(0).HasErrors());
    EXPECT_EQ(_backend->CoinsInBook(), 99);
    EXPECT_TRUE(bet(0).HasErrors());
    EXPECT_EQ(_backend->CoinsInBook(), 99);
}

TEST_F(LocalBackendTest, OpensMachinesForKeysAndWithLevels) {
    StartAgainWithAPromise();
    LogIn();
    // Joins the first letters of the open machines and ends at the first locked one. So "PSH"
    // tells three things at once: which machines are open, in which order they stand, and that no
    // locked one stands between them.
    const auto open = [&] {
        std::string machines;
        const auto statuses = AskEvent("EnterLobby").GetGSDataList("machineStatuses").value();
        for (const auto& status : statuses) {
            if (!status.GetBoolean("isUnlocked").value()) break;
            machines += status.GetString("machineId")->front();
        }
        return machines;
    };
    // Spins until the reply reports the level or a higher one, and returns the level-up part of
    // that last reply. It spins at least once, so it has to be called with a level that the player
    // has not reached yet; otherwise the part describes an ordinary spin.
    const auto riseTo = [&](int level) {
        Engine::HoldClock(Engine::Now() + std::chrono::minutes(1));
        for (GSData reply;;) {
            reply = AskEvent("GetSpin", {{"MachineName", "HarbourLights"}, {"BetIndex", 3}});
            // A missing level compares as less than any number, so a reply without it leads to
            // another spin and not to an early return.
            if (reply.GetGSData("player").GetInt("currency3") >= level)
                return reply.GetGSData("experienceInfo").GetGSData("levelUpInfo");
        }
    };
    const auto unlock = [&](const char* machine) {
        return Ask(Event("UnlockMachine", {{"MachineName", machine}}));
    };

    EXPECT_EQ(open(), "H");
    EXPECT_EQ(unlock("SmugglersCove").Errors().GetString("keys"), "INSUFFICIENT_KEYS");
    EXPECT_TRUE(Ask(Event("EnterMachine", {{"MachineName", "SmugglersCove"}})).HasErrors());

    EXPECT_EQ(riseTo(2).GetInt("keysEarned"), 1);
    // The player now has a key, so this refusal is due to the machine. The next step shows that
    // the key has not been spent on it.
    EXPECT_TRUE(unlock("Unbuilt").HasErrors()) << "it is not built yet";
    // The first round spends the only key, 1 - 1 = 0. The second finds the machine open already
    // and reports 0 again, instead of an error about missing keys.
    for (int time = 0; time < 2; ++time)
        EXPECT_EQ(unlock("SmugglersCove").ScriptData().GetInt("currentKeys"), 0);
    // Level 5 opens PearlDivers. Level 6 has nothing to open, as SmugglersCove was bought with the
    // key, and level 7 opens KrakensVault.
    EXPECT_EQ(riseTo(5).GetBoolean("machineUnlocked"), true);
    EXPECT_EQ(riseTo(6).GetBoolean("machineUnlocked"), false) << "the key has opened it";
    EXPECT_EQ(open(), "PSH");

    EXPECT_EQ(riseTo(7).GetBoolean("machineUnlocked"), true);
    EXPECT_EQ(open(), "KPSH");
    AskEvent("EnterMachine", {{"MachineName", "KrakensVault"}});
}

TEST_F(LocalBackendTest, AMachineWithAFaultInItsMathIsAloneOutOfOrder) {
    Stop();
    _firstLevel = 5;  // this player can enter two machines
    _machines = _folder / "machines";
    for (const char* name : {"HarbourLights", "PearlDivers"}) {
        // The parent folder has to exist, since copy creates only the last folder of the target
        // path. The models are copied so that the fault below does not get into the real content.
        std::filesystem::create_directories(_machines / name);
        std::filesystem::copy(std::filesystem::path("content/machines") / name / "models",
                              _machines / name / "models");
    }
    const auto file = _machines / "PearlDivers/models/base_game.json";
    auto text = Engine::ReadFile(file).value();
    constexpr std::string_view kMember = "\"mathModelIdToSpin\": \"";
    // Puts "Un" in front of the first model id after the member's name, so an id "Base" would
    // become "UnBase". The text remains valid JSON, and only the reference in it is wrong.
    text.insert(text.find(kMember) + kMember.size(), "Un");
    Engine::ReplaceFile(file, text);
    Start();
    LogIn();

    AskEvent("EnterMachine", {{"MachineName", "HarbourLights"}});
    AskEvent("GetSpin", {{"MachineName", "HarbourLights"}, {"BetIndex", 0}});
    EXPECT_TRUE(Ask(Event("EnterMachine", {{"MachineName", "PearlDivers"}})).HasErrors());
    const auto lobby = AskEvent("EnterLobby").GetGSDataList("machineStatuses").value();
    EXPECT_EQ(lobby.front().GetString("machineId"), "HarbourLights");
    // The level would open two machines. Only one is reported as open, so the faulty machine
    // counts as locked and the lobby still answers.
    EXPECT_EQ(std::ranges::count_if(lobby, [](const GSData& m) { return *m.GetBoolean("isUnlocked"); }), 1);
}

// Without rewards from challenges, the balance changes only by bet, win and level-up, as each reply reports
// them.
TEST_F(LocalBackendTest, AccountsForEveryCoin) {
    LogIn();
    Coins coins = kCoins;
    int level = 1;
    // Stops at level 5, or after 500 spins if the levels come slowly.
    for (int spin = 0; spin < 500 && level < 5; ++spin) {
        const auto data =
            Ask(Event("GetSpin", {{"MachineName", "HarbourLights"}, {"BetIndex", 2}}), 2).ScriptData();
        const auto levelUp = data.GetGSData("experienceInfo").GetGSData("levelUpInfo");
        // Bet index 2 costs 300 coins. A spin that wins 450 without a level-up therefore changes
        // the sum by 450 - 300 = 150, and one that wins nothing by -300.
        coins += data.GetGSData("spinResult").GetLong("totalPayout").value_or(0) - 300 +
                 levelUp.GetLong("coinsEarned").value_or(0);
        level += bool(levelUp);
        // The sum is carried from spin to spin, so after one difference all later comparisons
        // would fail too. ASSERT ends the test at the spin where it arises.
        ASSERT_EQ(data.GetGSData("player").GetLong("currency1"), coins);
        ASSERT_EQ(data.GetGSData("player").GetInt("currency3"), level);
    }
    // Makes sure that at least three level-ups were part of the sum. Otherwise the test could pass
    // without having checked their coins.
    EXPECT_GT(level, 3);
}

TEST_F(LocalBackendTest, TellsTheSupportHowThePlayerHasLastPlayed) {
    LogIn();
    EXPECT_EQ(AskEvent("GetHelpshiftData").GetString("lastMachine"), "");
    AskEvent("EnterMachine", {{"MachineName", "HarbourLights"}});
    for (const int bet : {0, 2}) AskEvent("GetSpin", {{"MachineName", "HarbourLights"}, {"BetIndex", bet}});
    AskEvent("ExitMachine");
    // Three durations are reported, but only two sessions count and the last one lasted 45. So the
    // report of 0 neither raises the number nor replaces the last duration.
    for (const int seconds : {70, 45, 0}) AskEvent("SetMachineSessionData", {{"duration", seconds}});
    const auto told = AskEvent("GetHelpshiftData");
    EXPECT_EQ(told.GetLong("lastBetAmount"), 300);
    EXPECT_EQ(told.GetString("lastMachine"), "HarbourLights") << "also in the lobby";
    EXPECT_EQ(told.GetLong("totalSessions"), 2) << "one without a spin is none";
    EXPECT_EQ(told.GetLong("lastSessionDuration"), 45);
}

// After a time-out the game cannot know whether the request has arrived. If it is sent again, it has to get
// the first answer, and be charged only once.
TEST_F(LocalBackendTest, BooksARequestOnceHoweverOftenItComes) {
    LogIn();
    const auto spin = Event("GetSpin", {{"MachineName", "HarbourLights"}, {"BetIndex", 0}});
    // The request is carried out and only its answer is held back. The long wait below lets the
    // client give up on it with a time-out.
    _backend->SetFault("GetSpin", {Fault::kSilent});
    const auto lost = Ask(spin, 11 * 60);
    EXPECT_EQ(lost.Errors().GetString("error"), "timeout");
    const Coins booked = _backend->CoinsInBook();

    // The same object goes out again with the same id. The balance in its answer has to equal the
    // one recorded after the lost request, which shows that the second arrival took no further
    // bet.
    const auto first = Ask(spin);
    const auto again = Ask(spin);
    EXPECT_FALSE(first.HasErrors());
    EXPECT_EQ(first.Json(), again.Json());
    EXPECT_EQ(first.ScriptData().GetGSData("player").GetLong("currency1"), booked);

    // This also holds after a restart, but never for another player who uses the same request id.
    Stop();
    Start();
    LogIn();
    // The backend has been started anew in between, so the answer can only come from what was kept
    // in the folder.
    EXPECT_EQ(Ask(spin).Json(), first.Json());
    const auto other = NewGuid();
    const auto tokens = object{{"ApplicationToken", Token(TokenMint::kApplication, "game")},
                               {"PersonToken", Token(TokenMint::kPerson, other)}};
    Ask(Login(other, tokens));
    auto stolen = Event("GetSpin", {{"MachineName", "HarbourLights"}, {"BetIndex", 0}});
    stolen.AddString("PersonToken", Token(TokenMint::kPerson, other));
    // The id is now one that already has a stored answer. The reply has to name the other player,
    // so an answer must be looked up by player and id together.
    stolen.SetId(spin.Id());
    EXPECT_EQ(Ask(stolen).ScriptData().GetGSData("player").GetString("userId"), other);
}

// Changes first go to a log beside the book. Every few hundred changes they are moved into the book.
TEST_F(LocalBackendTest, KeepsItsFilesSmallHoweverLongThePlayerStays) {
    LogIn();
    AskEvent("GetSpin", {{"MachineName", "HarbourLights"}, {"BetIndex", 0}});
    Stop();
    const auto book = _folder / "accounts.db";
    // The test opens the book itself, which is why the backend was stopped before.
    PlayerBook accounts(book);
    Player& player = accounts.Open(_person);
    // 3000 answers of 4000 characters make 12 MB. The log can stay below 8 MB only if its contents
    // have been moved into the book on the way.
    const std::string answer(4000, 'x');
    for (int request = 0; request < 3000; ++request) {
        ++player.balances.coins;
        accounts.Keep("request " + std::to_string(request), answer);
        EXPECT_EQ(accounts.FindAnswer("request " + std::to_string(request)), answer);
    }
    // The size is read while the book is still open, because SQLite removes the "-wal" file when
    // the last connection closes.
    EXPECT_LT(std::filesystem::file_size(book.string() + "-wal"), 8'000'000);
    Start();
}

TEST_F(LocalBackendTest, MakesTheFaultsThatScriptsAskFor) {
    LogIn();
    _backend->SetFault("EnterLobby", {Fault::kRefuse});
    EXPECT_TRUE(Ask(Event("EnterLobby")).HasErrors());
    // The answer arrives without a refusal, but has a text where the game expects the list of
    // machines.
    _backend->SetFault("EnterLobby", {Fault::kBroken});
    EXPECT_EQ(Ask(Event("EnterLobby")).ScriptData().GetString("machineStatuses"), "broken");

    _backend->SetFault("EnterLobby", {Fault::kLate, 3});
    int answers = 0;
    Event("EnterLobby").Send([&](const LogEventResponse& reply) { answers += !reply.HasErrors(); });
    // The delay of 3 seconds is 180 frames at 60 frames a second. Nothing may have come after 175
    // frames, and the answer has to be there after 190.
    Frames(175);
    EXPECT_EQ(answers, 0);
    Frames(15);
    EXPECT_EQ(answers, 1);
    AskEvent("EnterLobby");
}

TEST_F(LocalBackendTest, KeepsRequestsThroughALostConnection) {
    LogIn();
    GS::Disconnect();
    int answers = 0;
    Event("EnterLobby").Send([&](const LogEventResponse& reply) { answers += !reply.HasErrors(); });
    Frames(10);
    EXPECT_EQ(answers, 0);
    // The request waits in the client as an open one. It is neither dropped nor answered with an
    // error while the connection is down.
    EXPECT_EQ(GS::OpenRequests(), 1);
    GS::Reconnect();
    Frames(10);
    // One answer and no open request show that the waiting request was sent after the
    // reconnection, and did not have to be repeated by the caller.
    EXPECT_EQ(answers, 1);
    EXPECT_TRUE(GS::Authenticated()) << "the login outlives the connection";
    EXPECT_EQ(GS::OpenRequests(), 0);
}

TEST_F(LocalBackendTest, PlaysTheSpinsThatDevelopersAskFor) {
    LogIn();
    AskEvent("DebugEnqueueSpin",
             {{"DebugSpin", object{{"stops", {3, 1, 4, 1, 5}},
                                   {"ReelSetName", "Lantern Tide"},
                                   {"freeSpinsConfiguration",
                                    object{{"firstStops", {{1, 2, 3, 4, 5}, boost::json::array()}}}}}}});
    const object machine = {{"MachineName", "HarbourLights"}, {"BetIndex", 0}};
    const auto result = AskEvent("DebugGetSpin", machine).GetGSData("spinResult");
    EXPECT_EQ(result.GetString("reelSetName"), "Lantern Tide");
    // The stops come back in the order in which they were asked for, so the spin was taken from
    // the queue and not drawn by chance.
    EXPECT_EQ(result.Members().at("initialReelStops"), (boost::json::value{3, 1, 4, 1, 5}));

    // The chosen outcome holds for one spin. The second GetSpin below has the same attributes and
    // no longer brings free spins.
    _backend->SetOutcome("FreeSpins");
    const auto free = AskEvent("GetSpin", machine).GetGSData("spinResult");
    EXPECT_TRUE(free.GetGSData("freeSpinBonusResult"));
    EXPECT_FALSE(AskEvent("GetSpin", machine).GetGSData("spinResult").GetGSData("freeSpinBonusResult"))
        << "only the next one";
}

// The start-up of the game waits for all these answers, and reads these members.
TEST_F(LocalBackendTest, AnswersWhatStartUpWaitsFor) {
    _firstLevel = 5;  // this player can enter two machines
    // The constructor has already started the backend with the usual first level, so it has to
    // start again to take up the new one.
    Start();
    LogIn();
    const auto lobby = AskEvent("EnterLobby");
    const auto machines = lobby.GetGSDataList("machineStatuses").value_or(std::vector<GSData>());
    EXPECT_GE(machines.size(), 12u);
    EXPECT_EQ(std::ranges::count_if(machines, [](const GSData& m) { return *m.GetBoolean("isUnlocked"); }),
              2);
    EXPECT_TRUE(lobby.ContainsKey("machineInfo") && lobby.GetGSData("rwrCurrent").ContainsKey("qBucks"));

    for (const char* set : {"MachinesConfig", "GameConfig", "Vavur_Config"})
        EXPECT_TRUE(Ask(PropertySetRequest().SetShortCode(set).SetScriptData(Tokens())).PropertySet()) << set;
    const auto player = Ask(AccountDetailsRequest().SetScriptData(Tokens())).BaseData();
    // A missing currency becomes -1 and fails, while a balance of 0 is allowed.
    for (const char* currency : {"currency1", "currency2", "currency3", "currency4"})
        EXPECT_GE(player.GetLong(currency).value_or(-1), 0) << currency;
    // Only the presence of an answer is checked for each source. It may well say that there is no
    // video at the moment.
    for (int source = 0; source < 6; ++source)
        EXPECT_TRUE(AskEvent("IsV4VCAvailable", {{"V4VCSource", source}}).GetGSData("result"));
    EXPECT_TRUE(AskEvent("GetStoreLayout").GetGSData("StoreLayout").GetGSDataList("Products"));
    EXPECT_TRUE(AskEvent("GetFriendCode", {{"PlayerId", _person}, {"RefreshFriendCode", ""}})
                    .GetString("friendCode"));
    for (const char* kind : {"avatar", "ring"})
        EXPECT_FALSE(AskEvent("GetPlayerInventory",
                              {{"PlayerId", _person}, {"TypeFilter", kind}, {"MarkAsSeen", "False"}})
                         .GetGSData("result")
                         .GetGSDataList("items")
                         ->empty());

    for (const char* name : {"HarbourLights", "PearlDivers"}) {
        const auto entry = AskEvent("EnterMachine", {{"MachineName", name}});
        const auto models = entry.GetGSData("machineConfig").GetStringList("MathModels");
        // The list must not be empty, because front() is called on it below. ASSERT leaves the
        // test before that could happen.
        ASSERT_TRUE(models && !models->empty()) << name;
        // The ids are sent as one text that contains a JSON array, not as an array. For a model
        // "base" the attribute is the text ["base" ].
        const auto details = AskEvent("GetMathModels", {{"MathModels", "[\"" + models->front() + "\" ]"}});
        EXPECT_EQ(details.GetGSDataList("mathModelDetails")->front().GetString("id"), models->front());
        EXPECT_GT(entry.GetGSData("machineInfo").GetGSDataList("availableBets")->size(), 3u);
        EXPECT_TRUE(AskEvent("GetDummySpin").GetGSData("spinResult"));
    }
}

TEST_F(LocalBackendTest, AFirstVisitBeginsWithTheBetOfTheLastMachine) {
    _firstLevel = 5;  // this player can enter two machines
    Start();
    LogIn();
    const auto enter = [&](const char* machine) {
        return AskEvent("EnterMachine", {{"MachineName", machine}}).GetInt("initialBetIndex");
    };
    const auto spin = [&](const char* machine, int bet) {
        AskEvent("GetSpin", {{"MachineName", machine}, {"BetIndex", bet}});
    };
    EXPECT_EQ(enter("HarbourLights"), 0);
    spin("HarbourLights", 3);
    // PearlDivers has no bet of its own yet, so it takes over index 3 from HarbourLights.
    EXPECT_EQ(enter("PearlDivers"), 3);
    Engine::HoldClock(Engine::Now() + std::chrono::minutes(5));
    EXPECT_EQ(enter("PearlDivers"), 3) << "the visit was only a look at it";
    // From this spin on PearlDivers has its own bet, 1. HarbourLights keeps 3, so the bet of
    // another machine is used only as long as there is none of its own.
    spin("PearlDivers", 1);
    EXPECT_EQ(enter("HarbourLights"), 3) << "its own";
    EXPECT_EQ(enter("PearlDivers"), 1);
}

// The week begins at level 2, and is not mentioned before.
TEST_F(LocalBackendTest, TheWeekOfWinsBeginsWhenItIsSeenAndHasAllSpinsOfThatDay) {
    LogIn();
    AskEvent("GetSpin", {{"MachineName", "HarbourLights"}, {"BetIndex", 0}});
    // The spin above now lies four days back. It must not appear in the count of this day.
    Engine::HoldClock(Engine::Now() + std::chrono::days(4));
    int spins = 0;
    // The reply is empty before the first spin, and value_or(1) lets the loop begin. The counter
    // rises after each round, so the spin that brings level 2 is counted too.
    for (GSData reply; reply.GetGSData("player").GetInt("currency3").value_or(1) < 2; ++spins) {
        EXPECT_FALSE(AskEvent("EnterLobby").ContainsKey("welcomeBonus"));
        reply = AskEvent("GetSpin", {{"MachineName", "HarbourLights"}, {"BetIndex", 3}});
        EXPECT_FALSE(reply.ContainsKey("welcomeBonus"));
    }
    const auto daySpins = [](const GSData& reply) {
        return reply.GetGSData("welcomeBonus").GetGSDataList("WeekData")->front().GetInt("DaySpins");
    };
    // With a single spin the test could not tell whether those made before level 2 are counted as
    // well.
    EXPECT_GT(spins, 1);
    const GSData seen = AskEvent("EnterLobby");
    // If the loop took 6 spins, DaySpins has to be 6. With the spin from four days ago it would be
    // 7, and if the count began with the week it would be 0.
    EXPECT_EQ(daySpins(seen), spins);
    // The week starts at the beginning of the current date, not at the moment when it is first
    // shown and not on the day of the first spin.
    EXPECT_EQ(seen.GetGSData("welcomeBonus").GetString("StartDate"),
              MomentText(BeginningOfDate(DateOf(SecondsNow()))));
    EXPECT_EQ(daySpins(AskEvent("GetSpin", {{"MachineName", "HarbourLights"}, {"BetIndex", 0}})), spins + 1);
}

// Every event that the game can send gets an answer, even if it is an error.
TEST_F(LocalBackendTest, IsNeverSilent) {
    LogIn();
    for (const char* event :
         {"GetAnnuityData", "GetInboxMessages", "GetGiftingData", "SearchClubs", "CheckForSpecialOffers",
          "SetMachineSessionData", "GetHelpshiftData", "GetGlobalMachineStates"})
        AskEvent(event);
    // These have no valid answer for a new player without attributes, and one of them is unknown
    // to the backend. An error still counts as an answer, while silence would leave the game
    // waiting.
    for (const char* event :
         {"GetDailySpin", "GetContinuedSpin", "RedeemReward", "DebugStartLeagueProcessing", "NoSuchEvent"})
        EXPECT_TRUE(Ask(Event(event)).HasErrors()) << event;
}

TEST_F(LocalBackendTest, PaysNoRewardAgainForARepeatedRequestARestartOrAClockSetBack) {
    LogIn();
    // Prepares rewards that a new player would not have yet: a running annuity, and a week of wins
    // that needs one spin, which the GetSpin below provides. They are collected on the following
    // day.
    AskEvent("DebugSetAnnuityDaysLeft", {{"DaysLeft", 5}});
    AskEvent("DebugCreateWeekOfWins", {{"BonusType", "newPlayer"}});
    AskEvent("DebugCheatWeekOfWins", {{"RequiredSpins", 1}});
    AskEvent("GetSpin", {{"MachineName", "HarbourLights"}, {"BetIndex", 0}});
    const auto yesterday = Engine::Now(), today = yesterday + std::chrono::days(1);
    Engine::HoldClock(today);

    const object video = {{"V4VCSource", 0}};
    // The video stands here three times because three of them use up the allowance. After this
    // loop every entry is spent, which the checks after the restarts rely on.
    const std::pair<const char*, object> rewards[] = {
        {"GetDailySpin", {}},           {"CollectAnnuityReward", {}},
        {"CollectWeekOfWinsBonus", {}}, {"RedeemReward", {{"RewardId", "welcome"}}},
        {"CollectV4VC", video},         {"CollectV4VC", video},
        {"CollectV4VC", video}};
    Coins coins = _backend->CoinsInBook();
    for (const auto& [event, attributes] : rewards) {
        // One object is sent twice, so both requests have the same id. The second has to repeat
        // the sum from the first answer, while the book may rise only once.
        const auto request = Event(event, attributes);
        const Coins paid = Ask(request).ScriptData().GetLong("coinsAwarded").value_or(0);
        EXPECT_GT(paid, 0) << event;
        EXPECT_EQ(Ask(request).ScriptData().GetLong("coinsAwarded"), paid) << event;
        // The macro evaluates its arguments once, so the expected balance grows by one payment in
        // each round.
        EXPECT_EQ(_backend->CoinsInBook(), coins += paid) << event;
    }

    // Tries the same day after a restart, then the day before, then the paid day again. Going back
    // and forth must not make a day look new.
    for (const auto moment : {today, yesterday, today}) {
        Stop();
        Engine::HoldClock(moment);
        Start();
        LogIn();
        // Event makes new requests with new ids here. So they are refused because the rewards are
        // spent, and not answered from the stored replies.
        for (const auto& [event, attributes] : rewards)
            EXPECT_TRUE(Ask(Event(event, attributes)).HasErrors()) << event;
        EXPECT_EQ(_backend->CoinsInBook(), coins);
    }
}

TEST_F(LocalBackendTest, PaysFreeCoinsWhenTheirTimeHasCome) {
    LogIn();
    const auto first = AskEvent("CollectLobbyCoins").GetGSData("player").GetLong("currency1").value_or(0);
    EXPECT_GT(first, kCoins);
    EXPECT_TRUE(Ask(Event("CollectLobbyCoins")).HasErrors()) << "too early";
    // Moves the clock by exactly the interval from the offers, so the coins have to be ready at
    // its very end.
    Engine::HoldClock(Engine::Now() + std::chrono::seconds(Offered("/EconomyLobbyCoins/IntervalInSeconds")));
    EXPECT_GT(AskEvent("CollectLobbyCoins").GetGSData("player").GetLong("currency1"), first);

    Engine::HoldClock(Engine::Now() + std::chrono::minutes(40));
    const LogEventRequest doubling = Event("CollectV4VC", {{"V4VCSource", 1}});
    EXPECT_GT(Ask(doubling).ScriptData().GetLong("coinsAwarded"), 0) << "its window may be open for long";
    EXPECT_TRUE(Ask(Event("CollectV4VC", {{"V4VCSource", 1}})).HasErrors()) << "only once";
    // With the video for source 1 these make three, which is the whole allowance. The next one is
    // refused, and source 1 has none left either.
    for (int video = 0; video < 2; ++video) AskEvent("CollectV4VC", {{"V4VCSource", 0}});
    EXPECT_TRUE(Ask(Event("CollectV4VC", {{"V4VCSource", 0}})).HasErrors()) << "the allowance is used up";
    EXPECT_EQ(
        AskEvent("IsV4VCAvailable", {{"V4VCSource", 0}}).GetGSData("result").GetBoolean("isV4VCAvailable"),
        false);
    EXPECT_EQ(
        AskEvent("IsV4VCAvailable", {{"V4VCSource", 1}}).GetGSData("result").GetBoolean("isV4VCAvailable"),
        false)
        << "all places share it";
}

// Anybody can write a link.
TEST_F(LocalBackendTest, AVideoPaysTheSumOfALinkOnlyIfItIsOneOfItsOwn) {
    LogIn();
    const Coins usual = Offered("/Store_NewData_V4VC/Value"),
                own = Offered("/Store_NewData_V4VC/LinkValues/0");
    constexpr int kLink = 4, kLobby = 5;
    // A link may name a sum from the offers, and gets it. A sum that is not listed there is
    // replaced by the usual one, and a listed sum from another place is ignored. The three cases
    // also use up the allowance of three videos, so a fourth would need another day.
    for (const auto& [source, promised, paid] :
         {std::tuple(kLink, own, own), std::tuple(kLink, Coins(1'000'000), usual),
          std::tuple(kLobby, own, usual)})
        EXPECT_EQ(
            AskEvent("CollectV4VC", {{"V4VCSource", source}, {"Value", promised}}).GetLong("coinsAwarded"),
            paid);
}

TEST_F(LocalBackendTest, ADatedVoucherIsPaidOnceInEachOfItsTimes) {
    using namespace std::chrono;
    LogIn();
    const object voucher = {{"RewardId", "lantern"}};
    // Sets the clock to 20:00 UTC on the given day, well inside the date.
    const auto goTo = [](year_month_day day) {
        Engine::HoldClock(Engine::Instant(sys_days(day)) + hours(20));
    };
    // The name of the voucher is in the player's data, which comes with the reply to a video. Each
    // call spends one video, but no two calls here fall on the same day.
    const auto announced = [this] {
        return AskEvent("CollectV4VC", {{"V4VCSource", 0}})
            .GetGSData("player")
            .GetGSData("scriptData")
            .GetString("voucher");
    };
    goTo(2026y / 8 / 9);
    EXPECT_EQ(announced(), "");
    EXPECT_TRUE(Ask(Event("RedeemReward", voucher)).HasErrors()) << "too early";
    // The voucher is on offer on the 10th and gone by the 13th, in both months. That August has
    // been paid must not prevent the payment in September.
    for (const month month : {August, September}) {
        goTo(2026y / month / 10);
        EXPECT_EQ(announced(), "lantern");
        EXPECT_GT(AskEvent("RedeemReward", voucher).GetLong("coinsAwarded"), 0);
        goTo(2026y / month / 13);
        EXPECT_EQ(announced(), "");
        EXPECT_TRUE(Ask(Event("RedeemReward", voucher)).HasErrors()) << "once is enough";
    }
}

TEST_F(LocalBackendTest, MergesTwoAccountsIntoTheOneThatStays) {
    LogIn();
    // The spins change the first account's balance, so that the two accounts can be told apart by
    // their coins.
    for (int spin = 0; spin < 5; ++spin)
        AskEvent("GetSpin", {{"MachineName", "HarbourLights"}, {"BetIndex", 3}});
    const Coins played = _backend->CoinsInBook();
    const auto other = NewGuid();
    Ask(Login(other, TokensOf(other)));

    // The account that is given up comes first, with a token for a former person, and the one that
    // stays comes second. GetDataForMerge lists the accounts in this order.
    const auto merge = [&](const char* event) {
        LogEventRequest request(event);
        request.AddString("ApplicationToken", Token(TokenMint::kApplication, "game"));
        request.AddString("PersonToken1", Token(TokenMint::kFormerPerson, _person));
        request.AddString("PersonToken2", Token(TokenMint::kPerson, other));
        return request;
    };
    const auto accounts = Ask(merge("GetDataForMerge")).ScriptData().GetGSDataList("UserData");
    ASSERT_TRUE(accounts && accounts->size() == 2);
    EXPECT_EQ(accounts->at(0).GetLong("currency1"), played);
    EXPECT_EQ(accounts->at(1).GetLong("currency1"), kCoins);

    EXPECT_TRUE(Ask(merge("MergeAccountData").AddString("UseDataFrom", "nobody")).HasErrors());
    // UseDataFrom chooses whose progress survives, not which account does. Here the progress comes
    // from _person, while the account of the other player stays.
    const auto decision = merge("MergeAccountData").AddString("UseDataFrom", _person);
    EXPECT_FALSE(Ask(decision).HasErrors());
    // The same request is sent again after the merge is done. It has to succeed once more,
    // although _person can no longer log in.
    EXPECT_FALSE(Ask(decision).HasErrors()) << "the first answer may be lost";
    EXPECT_NE(Ask(Login(_person, Tokens())).Errors().Json().find("ACCOUNT_DEACTIVATED"), std::string::npos);
    Ask(Login(other, TokensOf(other)));
    // The other player began with kCoins and now has the balance that _person had reached, not the
    // sum of both.
    EXPECT_EQ(_backend->CoinsInBook(), played);
}

TEST_F(LocalBackendTest, ConnectsOneFacebookAccountWithOnePlayer) {
    LogIn();
    const auto connect = [&](const std::string& token, const std::string& person) {
        return Ask(FacebookConnectRequest().SetAccessToken(token).SetErrorOnSwitch(true).SetScriptData(
            TokensOf(person)));
    };
    EXPECT_EQ(connect("Ada", _person).Errors().GetString("accessToken"), "NOTAUTHENTICATED");
    // Until now no token could be checked, so even "Ada" was refused. This function takes each
    // token as the name of its account, so "Ada" and "Ben" are two different accounts.
    _backend->SetFacebook([](const std::string& token) { return token; });
    EXPECT_FALSE(connect("Ada", _person).HasErrors());
    EXPECT_GT(_backend->CoinsInBook(), kCoins) << "the award";
    const Coins awarded = _backend->CoinsInBook();
    EXPECT_FALSE(connect("Ada", _person).HasErrors());
    EXPECT_EQ(_backend->CoinsInBook(), awarded) << "once";
    EXPECT_EQ(connect("Ben", _person).Errors().GetString("accessToken"), "ACCOUNT_ALREADY_LINKED");
    EXPECT_EQ(Ask(Login(_person, Tokens())).ScriptData().GetBoolean("HasLinkedWithFacebook"), true);

    const auto other = NewGuid();
    Ask(Login(other, TokensOf(other)));
    // The account already belongs to the first player. As SetErrorOnSwitch is set, the request
    // reports this instead of changing to that player.
    EXPECT_EQ(connect("Ada", other).Errors().GetString("errorOnSwitch"), "ACCOUNT_SWITCH");
}

TEST_F(LocalBackendTest, ForgetsWhoAPlayerIsButNoCoin) {
    LogIn();
    const auto block = [this] {
        return Ask(AccountDetailsRequest().SetScriptData(Tokens())).BaseData().Json();
    };
    AskEvent("SetPlayerDisplayName", {{"DisplayName", "Ada of the Quay"}});
    Ask(Event("GDPRRequestPortability").AddString("ClaimCode", "claim-7"));
    const std::string before = block();
    EXPECT_NE(before.find("Ada of the Quay"), before.npos);
    EXPECT_NE(before.find("claim-7"), before.npos);

    EXPECT_FALSE(Ask(Event("GDPRRequestDelete")).HasErrors());
    const std::string after = block();
    EXPECT_EQ(after.find("Ada of the Quay"), after.npos);
    EXPECT_EQ(after.find("claim-7"), after.npos);
    // Cuts 20 characters from the name of the member on. The name with its quote and colon takes
    // 11, which leaves 9 for the amount.
    const auto coins = [](const std::string& text) { return text.substr(text.find("currency1"), 20); };
    EXPECT_EQ(coins(after), coins(before));
}

// Each jackpot grows with the bets that take part in it. When it is won, it is paid and starts anew.
TEST_F(LocalBackendTest, FillsAndPaysThePlayersOwnJackpots) {
    Stop();
    _offers = _folder / "offers";
    std::filesystem::copy("build/content/backend", _offers, std::filesystem::copy_options::recursive);
    auto config = ReadJsonFile(_offers / "machines.json");
    // The first machine in the list is HarbourLights, the one played below. Only the copy of the
    // offers is changed, and Start reads it afterwards.
    config["machines"].at(0).as_object()["jackpotEnabled"] = true;
    std::ofstream(_offers / "machines.json") << boost::json::serialize(config);
    Start();
    LogIn();

    const object bet = {{"MachineName", "HarbourLights"}, {"BetIndex", 3}};
    // The jackpot is stored as a text of digits, so it has to be converted. Before there is an
    // entry it counts as 0.
    const auto minor = [](const GSData& reply) {
        const auto state = reply.GetGSData("player")
                               .GetGSData("scriptData")
                               .GetGSData("machineStates")
                               .GetGSData("HarbourLights");
        return std::stoll(state.GetString("Minor_coin").value_or("0"));
    };
    const auto first = minor(AskEvent("GetSpin", bet));
    // A bet of 500 coins adds 2 to this jackpot.
    EXPECT_EQ(minor(AskEvent("GetSpin", bet)), first + 2);

    AskEvent("DebugSetPersProgTierWin", {{"TierName", "Minor"}});
    const Coins before = _backend->CoinsInBook();
    const auto won = AskEvent("GetSpin", bet);
    EXPECT_EQ(won.GetGSData("progressiveResult").GetString("tiername"), "Minor");
    const Coins reward = won.GetGSData("progressiveResult").GetLong("reward").value_or(0);
    // The winning spin adds its own share before the jackpot is paid. If the first spin left
    // 100'002, the second left 100'004 and the third pays 100'006, which is first + 4.
    EXPECT_EQ(reward, first + 4);
    const auto levelUp =
        won.GetGSData("experienceInfo").GetGSData("levelUpInfo").GetLong("coinsEarned").value_or(0);
    // The jackpot is not part of totalPayout, so all the amounts are added up separately: the bet
    // of 500 goes out, and jackpot, level-up and spin win come in.
    EXPECT_EQ(_backend->CoinsInBook(),
              before - 500 + reward + levelUp + *won.GetGSData("spinResult").GetLong("totalPayout"));
    EXPECT_EQ(minor(won), 100'000);
}

TEST(GSData, HoldsBonusesWithinBonuses) {
    std::string spin = "{}";
    // Each round adds an object and an array around the text, so 50 rounds give 101 levels. The
    // parser of Boost.JSON stops at 32 by default, so Parse has to allow more. Since the text has
    // no spaces, the output can be compared with it directly.
    for (int depth = 0; depth < 50; ++depth) spin = R"({"spinResults":[)" + spin + "]}";
    EXPECT_EQ(GSData::Parse(spin).Json(), spin);
}

TEST_F(LocalBackendTest, PushesMessagesToTheirListeners) {
    int heard = 0;
    SessionTerminatedMessage::Listener = [&](const SessionTerminatedMessage&) { ++heard; };
    LogIn();
    _backend->Push({{"@class", ".SessionTerminatedMessage"}});
    // A pushed message reaches its listener while frames run, not within the call of Push.
    Frames(3);
    // The listener is static and refers to the local counter, so it has to be cleared before the
    // test ends. Otherwise a message in a later test would write to a variable that no longer
    // exists.
    SessionTerminatedMessage::Listener = {};
    EXPECT_EQ(heard, 1);
}

}  // namespace
}  // namespace Services
