/*
 * Tests what the book of accounts keeps, repairs, undoes and forgets, mostly by way of the client
 * library. A small feature is registered when the program starts, with an event and hooks that
 * write each kind of record. The fixture starts a game on an empty folder; tests then stop it,
 * change the database with SQL and start it again, to see how older, damaged or half written data
 * is read. Results are checked both in the answers to the client and in the file itself.
 */
#include <gmock/gmock.h>

#include <unistd.h>

#include "engine/storage/Files.h"
#include "services/backend/client/GSMessage.h"
#include "services/backend/clubs/Clubs.h"
#include "services/backend/events/Features.h"
#include "services/identity/IdentityService.h"
#include "tests/services/backend/LocalGame.h"

namespace Services {
namespace {

using boost::json::object;
using testing::ElementsAre;

// An example of a feature's data in the book. It does nothing until a player has joined it.
struct Stamps {
    // A record counts as unused while this is false: the hooks below return early, so a player who
    // has not joined sees no trace of the feature.
    bool hasJoined = false;
    int spins = 0;
    std::optional<Seconds> last;
};
BOOST_DESCRIBE_STRUCT(Stamps, (), (hasJoined, spins, last))
constexpr Mark<Stamps> kStamps{"test stamps"};
// The kind decides what a deletion of personal data removes: a Personal record goes, a Mark stays.
// The names are also written out in the SQL of ADamagedRecordCostsNothingElse and have to change
// together with it.
constexpr Personal<std::string> kMotto{"test motto"};
constexpr Shared<std::vector<std::string>> kCrews{"test crew"};

// Touches a mark, a personal record, a shared one and the messages in one event, so that one call
// can show whether all of them are kept or undone.
object JoinCrew(EventCall& call) {
    call.player.Change(kStamps).hasJoined = true;
    call.player.Change(kMotto) = call.Text("Motto");
    call.book.Change(kCrews, "gulls").push_back(call.player.Id());
    call.messages.push_back({{"@class", ".SessionTerminatedMessage"}});
    // Refuses only after everything has been changed. A check at the top would leave nothing to
    // undo and the test of it would prove nothing.
    if (call.Text("Motto") == "rude") throw Refusal("Motto", "RUDE");
    return {};
}

// The two constants exist for their initialisers, which register the event and the feature before
// any test starts a backend.
const bool crewEvents = AddEvents({{"JoinCrew", JoinCrew}});
const bool crews = AddFeature(
    "test crews",
    {.describePlayer =
         [](const Act& act, object& block) {
             if (!act.player.Read(kStamps).hasJoined) return;
             block["stamps"] = act.player.Read(kStamps).spins;
             block["motto"] = act.player.Read(kMotto);
         },
     .enterLobby = [](EventCall& call, object& reply) { reply["crews"] = call.book.Keys(kCrews).size(); },
     .countSpin =
         [](Act& act, PaidSpin& spin) {
             if (!act.player.Read(kStamps).hasJoined) return;
             ++act.player.Change(kStamps).spins;
             act.player.Change(kStamps).last = act.now;
             // Enough for a new player to reach level 2 with a single spin, which shows that
             // experience added by a hook is counted before the level is worked out.
             spin.experience += 2000;
             spin.reply["stamped"] = true;
         },
     .merge =
         [](Merger& merger) {
             // Looks before it changes, as Change would create an empty crew where there was none.
             if (merger.book.Find(kCrews, "gulls"))
                 std::ranges::replace(merger.book.Change(kCrews, "gulls"), merger.leaving.Id(),
                                      merger.staying.Id());
         },
     .forget = [](Act& act) { act.book.Erase(kCrews, "gulls"); }});

// Each test gets a new folder and a running game. The process id in the name keeps test programs
// that run at the same time out of each other's books.
class PlayerBookTest : public testing::Test, protected LocalGame {
protected:
    PlayerBookTest()
        : LocalGame(std::filesystem::path(testing::TempDir()) /
                    ("player-book-" + std::to_string(::getpid()))) {
        std::filesystem::remove_all(_folder);
        Start();
    }
    ~PlayerBookTest() override {
        // The listener may refer to locals of the test that has just ended, so it goes before Stop
        // can deliver anything more. Stop may be the second one here, because some tests stop the
        // game themselves.
        SessionTerminatedMessage::Listener = nullptr;
        Stop();
        std::filesystem::remove_all(_folder);
    }

    // Stops first, so that the SQL meets a closed book and the new backend reads everything from
    // the file, with nothing left over in memory.
    void StartAgain(const std::string& changeOfFile = "") {
        Stop();
        Database(_book).Execute(changeOfFile);
        Start();
    }
    // Logs the person in, which creates an account for an id that is new, and then asks for its
    // details. The library stays logged in as that person afterwards.
    GSData Account(const std::string& person) {
        Ask(Login(person, TokensOf(person)));
        return Ask(AccountDetailsRequest().SetScriptData(TokensOf(person))).BaseData();
    }
    GSData Spin() { return AskEvent("GetSpin", {{"MachineName", "HarbourLights"}, {"BetIndex", 0}}); }
    // Opens the file by itself and so sees only what has been written to it. Gives -1 if the
    // question finds no row.
    std::int64_t NumberInFile(const char* question) const {
        Database file(_book);
        auto answer = file.Prepare(question);
        return answer.Next() ? answer.Number(0) : -1;
    }
    static std::string FirstBook(const std::string& name) {
        return Engine::ReadFile("tests/services/backend/first_books/" + name + ".sql").value();
    }
    // Answers with the HTTP status: 200 for a known player, 201 for a new one, 500 if the book of
    // identities fails. The service is made for one request, so it reads what the test has just
    // changed with SQL.
    int AskIdentity(const std::string& guest, const std::string& person) const {
        IdentityService identity(_identities, {});
        const auto expires = Engine::Now() + std::chrono::hours(1);
        Engine::HttpRequest request;
        request.url = "/PersonToken/Guest";
        request.headers = {
            {"ApplicationToken", identity.Mint()->Issue(TokenMint::kApplication, "game", expires)}};
        request.query = {{"guestId", guest}, {"personId", person}};
        return identity.Send(request).status;
    }

    const std::filesystem::path _book = _folder / "accounts.db", _identities = _folder / "identity.db";
};

TEST_F(PlayerBookTest, OpensTheBooksOfTheFirstGame) {
    const std::string person = "cff92892-9406-4cfe-9840-b66e3a3630fa";
    Stop();
    std::filesystem::remove_all(_folder);
    Database(_book).Execute(FirstBook("accounts"));
    Start();
    const GSData account = Account(person);
    EXPECT_EQ(account.GetLong("currency1"), 47'400);
    EXPECT_EQ(account.GetLong("currency2"), 4'350);
    EXPECT_EQ(account.GetLong("currency3"), 3);
    EXPECT_EQ(account.GetLong("currency4"), 20'425);
    EXPECT_EQ(account.GetString("displayName"), "Computer");
    EXPECT_EQ(account.GetGSData("scriptData").GetBoolean("ClientFTUECompleted"), true)
        << "this is no beginner";
    const GSData machines = account.GetGSData("scriptData").GetGSData("machineStates");
    EXPECT_EQ(machines.GetGSData("SmugglersCove").GetString("unlocked"), "true");
    EXPECT_EQ(machines.GetGSData("HarbourLights").GetInt("spinCount"), 10);
    EXPECT_EQ(NumberInFile("SELECT count(*) FROM spin"), 10);

    Database(_identities).Execute(FirstBook("identity"));
    EXPECT_EQ(AskIdentity("95695a89-debd-497b-a9c7-5204ac090fae", person), 200) << "201 is a new player";
}

// A level once took 31,000, 160,000 and 460,000 experience; half of it is done.
TEST_F(PlayerBookTest, WhoWasOnTheWayToALevelIsStillAsFar) {
    const std::tuple<int, std::int64_t, std::int64_t> levels[] = {
        {7, 15'500, 15'500}, {20, 80'000, 236'000}, {41, 230'000, 1'380'000}};
    // Both numbers are half a level, in the old and in the new measure: at level 20, 80,000 of
    // 160,000 becomes 236,000 of 472,000.
    for (const auto& [level, before, after] : levels) {
        SCOPED_TRACE(level);
        Stop();
        std::filesystem::remove_all(_folder);
        Database(_book).Execute(FirstBook("accounts") + "UPDATE player SET level = " + std::to_string(level) +
                                ", experience = " + std::to_string(before));
        Start();
        // The book is converted when it is first opened. Opening it again must not stretch the
        // experience a second time.
        StartAgain();
        EXPECT_EQ(NumberInFile("SELECT experience FROM player WHERE id NOT LIKE 'town%'"), after);
    }
}

TEST_F(PlayerBookTest, ForgetsOldSpinsButNobodysLastWin) {
    LogIn();
    Spin();
    // The player ends up with two rows, a paid spin that won 70 and one without a bet that won 7,
    // followed by 100,000 newer rows of somebody else. Cutting by age alone would remove the two.
    StartAgain(R"(
        UPDATE spin SET win = 70;
        INSERT INTO spin (player, bet, win, award) SELECT player, 0, 7, 0 FROM spin;
        WITH RECURSIVE row(number) AS (SELECT 1 UNION ALL SELECT number + 1 FROM row WHERE number < 100000)
            INSERT INTO spin (player, bet, win, award) SELECT 'another player of this device', 50, 9, 0 FROM row
    )");
    LogIn();
    // 70 and 7 together: the row without a bet belongs to the paid spin before it.
    EXPECT_EQ(AskEvent("GetLastWin").GetLong("coins"), 77);
    // The file is measured once the game has let go of it. Its size shows that the space was given
    // back as well as the rows deleted.
    Stop();
    EXPECT_LT(std::filesystem::file_size(_book), 1'000'000u);
    EXPECT_NEAR(double(NumberInFile("SELECT count(*) FROM spin")), 5000, 10);
    Start();
}

TEST_F(PlayerBookTest, AFirstLoginThatBreaksOffLocksNobodyOut) {
    // A person without a credential is what a first login leaves behind when it is cut off
    // halfway.
    Database(_identities)
        .Execute(FirstBook("identity") + "INSERT INTO person VALUES ('" + _person + "', 1, '')");
    EXPECT_EQ(AskIdentity(_person, _person), 201) << "the first game has left the player half made";

    const std::string other = NewGuid();
    // In SQLite, FAIL ends the statement but does not roll back the transaction, so the service
    // has to undo the rest of the login itself. The last request then still finds a new player and
    // gives 201.
    Database(_identities)
        .Execute("CREATE TRIGGER full BEFORE INSERT ON credential BEGIN SELECT raise(FAIL, 'full'); END");
    EXPECT_EQ(AskIdentity(other, other), 500);
    Database(_identities).Execute("DROP TRIGGER full");
    EXPECT_EQ(AskIdentity(other, other), 201);
}

// A version above the one this game writes has to stop the start, and the number has to be
// unchanged afterwards.
TEST_F(PlayerBookTest, LeavesTheBookOfALaterGameAlone) {
    Stop();
    Database(_book).Execute("PRAGMA user_version = 999");
    EXPECT_THROW(Start(), std::runtime_error);
    EXPECT_EQ(NumberInFile("PRAGMA user_version"), 999);
}

TEST_F(PlayerBookTest, TakesNobodyForNewWhoseRowCannotBeRead) {
    for (const char* damage : {"details = json_set(details, '$.displayName', 7)", "details = '{'",
                               "level = 'high'", "keys = NULL", "experience = -1"}) {
        StartAgain("DELETE FROM player; DELETE FROM machine");
        LogIn();
        // The damage becomes one more assignment of the UPDATE. The odd sum of coins is what the
        // row is recognised by later, in the account and in the table of damaged rows.
        StartAgain(std::string("UPDATE player SET coins = 7777777, ") + damage + " WHERE id = '" + _person +
                   "'");
        // Asks twice, since the refusal itself must not replace the row; otherwise the second
        // login would find a fresh account.
        for (int attempt = 0; attempt < 2; ++attempt)
            EXPECT_EQ(Ask(Login(_person, Tokens())).Errors().GetString("account"), "ACCOUNT_DAMAGED")
                << damage;

        // The player may continue with the undamaged rest.
        auto tokens = Tokens();
        tokens["GoesOnWithDamagedAccount"] = true;
        EXPECT_FALSE(Ask(Login(_person, tokens)).HasErrors()) << damage;
        StartAgain();
        EXPECT_EQ(Account(_person).GetLong("currency1"), 7'777'777) << damage;
        EXPECT_EQ(NumberInFile("SELECT coins FROM damaged_player_5"), 7'777'777) << damage;
        // The next kind of damage has to make the table anew, or its check could find the row of
        // this round.
        Database(_book).Execute("DROP TABLE damaged_player_5");
    }
    // Missing details are no damage: they are filled in and the login goes through without
    // consent.
    StartAgain("UPDATE player SET details = '{}'; DELETE FROM machine");
    EXPECT_EQ(Account(_person).GetLong("currency1"), 7'777'777) << "details that are missing";
}

TEST_F(PlayerBookTest, KeepsAndUndoesTheRecordsOfAFeature) {
    LogIn();
    // The event has changed three records by the time it is refused. The next two checks find
    // neither the crew nor the mark.
    EXPECT_TRUE(Ask(Event("JoinCrew", {{"Motto", "rude"}})).HasErrors());
    EXPECT_EQ(AskEvent("EnterLobby").GetInt("crews"), 0);
    EXPECT_FALSE(Spin().ContainsKey("stamped"));

    AskEvent("JoinCrew", {{"Motto", "Fair winds"}});
    const GSData spin = Spin();
    EXPECT_EQ(spin.GetBoolean("stamped"), true);
    EXPECT_EQ(spin.GetGSData("player").GetInt("stamps"), 1);
    EXPECT_EQ(spin.GetGSData("player").GetInt("currency3"), 2) << "its experience counts for the level";

    StartAgain();
    EXPECT_EQ(Account(_person).GetString("motto"), "Fair winds");
    EXPECT_EQ(AskEvent("EnterLobby").GetInt("crews"), 1);
    // Erases the crew through the forget hook and the motto by its kind. The restart then shows
    // that the file has forgotten them, too.
    AskEvent("GDPRRequestDelete");
    StartAgain();
    EXPECT_EQ(Account(_person).GetString("motto"), "");
    EXPECT_EQ(Account(_person).GetInt("stamps"), 1) << "a mark stays";
    EXPECT_EQ(AskEvent("EnterLobby").GetInt("crews"), 0);
}

TEST_F(PlayerBookTest, ACopyOfTheDataNamesNobodyElse) {
    PlayerBook book(_folder / "accounts.db");
    const auto club = [&](const char* name, const char* member, const char* applicant) {
        Club& club = book.Change(kClubs, name);
        club.name = name;
        club.members.resize(2);
        club.members[0].id = "wanda";
        club.members[1].id = member;
        club.applied = {{applicant, 7}, {"jonas", 8}};
    };
    // Greta is a member of one club and an applicant to the other, and finn the reverse, so both
    // lists are tested with her and with a stranger in them.
    club("Gulls", "greta", "finn");
    club("Terns", "finn", "greta");
    book.Keep({}, {});

    const std::string copy = boost::json::serialize(book.TellAll("greta").at("clubs"));
    for (const char* known : {"Gulls", "Terns", R"("id":"greta")", R"({"greta":7})"})
        EXPECT_THAT(copy, testing::HasSubstr(known));
    for (const char* other : {"wanda", "finn", "jonas"})
        EXPECT_THAT(copy, testing::Not(testing::HasSubstr(other)));
}

TEST_F(PlayerBookTest, ADamagedRecordCostsNothingElse) {
    LogIn();
    AskEvent("JoinCrew", {{"Motto", "Fair winds"}});
    // Three kinds of damage: a number that is text, a shared record cut off in the middle, and a
    // machine's state cut off likewise. Each has to be read as absent without harm to the motto
    // beside it.
    StartAgain(
        R"(UPDATE record SET value = '{"spins": "many"}' WHERE name = 'test stamps';
           UPDATE record SET value = '["gulls' WHERE shelf = 'shared test crew';
           REPLACE INTO machine SELECT id, 'KrakensVault', '[' FROM player)");
    const GSData account = Account(_person);
    EXPECT_FALSE(account.ContainsKey("stamps"));
    EXPECT_EQ(account.GetGSData("scriptData")
                  .GetGSData("machineStates")
                  .GetGSData("KrakensVault")
                  .GetString("unlocked"),
              "true")
        << "it may have been paid for";
    EXPECT_EQ(AskEvent("EnterLobby").GetInt("crews"), 0);
    // Reading leaves the damaged text where it is. Only when JoinCrew writes new values are the
    // two old ones, the mark and the crew, set aside in a table of their own.
    EXPECT_EQ(NumberInFile("SELECT count(*) FROM record WHERE value LIKE '%many%'"), 1);

    AskEvent("JoinCrew", {{"Motto", "Anew"}});
    StartAgain();
    EXPECT_EQ(Account(_person).GetInt("stamps"), 0);
    EXPECT_EQ(Account(_person).GetString("motto"), "Anew");
    EXPECT_EQ(AskEvent("EnterLobby").GetInt("crews"), 1);
    EXPECT_EQ(NumberInFile("SELECT count(*) FROM damaged_record_5"), 2);
}

TEST(RecordShelf, WritesOnlyWhatDiffers) {
    RecordShelf shelf;
    for (const char* name : {"same", "other", "gone"}) shelf.Load(name, "1");
    // Setting the value it already has is no change, and a record made and erased between two
    // calls leaves nothing to write. That leaves two of the four names, in the order of the
    // alphabet.
    shelf.Change<int>("same") = 1;
    shelf.Change<int>("other") = 2;
    shelf.Erase("gone");
    shelf.Change<int>("fleeting");
    shelf.Erase("fleeting");
    using Difference = RecordShelf::Difference;
    EXPECT_THAT(shelf.TakeChanges(),
                ElementsAre(Difference{"gone", "", false}, Difference{"other", "2", false}));
    EXPECT_THAT(shelf.Names(), ElementsAre("other", "same"));
    EXPECT_THROW(shelf.Read<std::string>("same"), std::logic_error) << "two kinds with one name";
}

TEST_F(PlayerBookTest, AMergeLeavesNothingOfTheAccountThatWasNotChosen) {
    const auto other = NewGuid();
    Account(other);
    // At this point the other account is the only one in the file, so the machine is opened for it
    // alone.
    StartAgain("REPLACE INTO machine SELECT id, 'KrakensVault', '{\"unlocked\": true}' FROM player");
    LogIn();
    AskEvent("JoinCrew", {{"Motto", "Fair winds"}});
    LogEventRequest merge("MergeAccountData");
    merge.AddString("ApplicationToken", Token(TokenMint::kApplication, "game"));
    // The former person is given up and the one of the second token stays, here with the data of
    // the first. The opened machine therefore has to vanish, and the crew has to name the id that
    // stayed.
    merge.AddString("PersonToken1", Token(TokenMint::kFormerPerson, _person));
    merge.AddString("PersonToken2", Token(TokenMint::kPerson, other));
    EXPECT_FALSE(Ask(merge.AddString("UseDataFrom", _person)).HasErrors());

    StartAgain();
    const GSData account = Account(other);
    EXPECT_EQ(account.GetString("motto"), "Fair winds");
    const GSData machines = account.GetGSData("scriptData").GetGSData("machineStates");
    EXPECT_NE(machines.GetGSData("KrakensVault").GetString("unlocked"), "true");
    Stop();
    EXPECT_THAT(*PlayerBook(_book).Find(kCrews, "gulls"), ElementsAre(other));
}

TEST_F(PlayerBookTest, ItsClockNeverGoesBack) {
    Stop();
    // Saves the clock. The books below that are opened for one question don't do this, so each
    // starts from the last state saved.
    const auto keep = [](PlayerBook& book) { book.Keep({}, {}); };
    {
        PlayerBook book(_book);
        EXPECT_EQ(book.Now(5000), 5000);
        // The device has gone back by 4,000 seconds. The book holds its time and remembers the
        // gap, so 1,060 on the device gives 5,060, and 2,060 gives 6,060 after reopening.
        EXPECT_EQ(book.Now(1000), 5000);
        EXPECT_EQ(book.Now(1060), 5060) << "it goes on";
        keep(book);
    }
    EXPECT_EQ(PlayerBook(_book).Now(2060), 6060) << "also while the game is off";
    // With the gap this would be 4,010, which is before the saved 5,060, so the saved time stands.
    EXPECT_EQ(PlayerBook(_book).Now(10), 5060);
    EXPECT_EQ(PlayerBook(_book).Now(9000), 9000) << "the device is right again";

    constexpr Seconds kWrong = 8'000'000'000;  // the year 2223
    {
        PlayerBook book(_book);
        book.Now(2'000'000'000);
        // A leap of centuries is not believed. The book stands still and then follows the steps of
        // the device from there.
        EXPECT_EQ(book.Now(kWrong), 2'000'000'000);
        EXPECT_EQ(book.Now(kWrong + 60), 2'000'000'060) << "it goes on, too";
        keep(book);
    }
    EXPECT_EQ(PlayerBook(_book).Now(kWrong + 90), 2'000'000'060);
    EXPECT_EQ(PlayerBook(_book).Now(2'000'086'400), 2'000'086'400) << "the next day";

    Database(_book).Execute("UPDATE clock SET latest = 8000000000, ahead = 0");  // by an earlier game
    // Even a wrong time stays once it has been saved as the latest, because going back is ruled
    // out first.
    EXPECT_EQ(PlayerBook(_book).Now(2'000'086'400), kWrong);
}

TEST_F(PlayerBookTest, ALateAnswerBringsItsMessages) {
    LogIn();
    std::vector<std::string> heard;
    SessionTerminatedMessage::Listener = [&](const auto&) { heard.push_back("message"); };
    _backend->SetFault("JoinCrew", {Fault::kLate, 1});
    Event("JoinCrew", {{"Motto", "Slow"}}).Send([&](const auto&) { heard.push_back("answer"); });
    Frames(30);
    // Half a second has passed and neither has come. After a full second more both are there, the
    // answer first.
    EXPECT_THAT(heard, ElementsAre());
    Frames(60);
    EXPECT_THAT(heard, ElementsAre("answer", "message"));
}

TEST_F(PlayerBookTest, AnAnswerThatIsAskedForOnANewLineBringsItsMessagesOnce) {
    LogIn();
    for (const auto fault : {Fault::kLate, Fault::kSilent}) {
        std::vector<std::string> heard;
        SessionTerminatedMessage::Listener = [&](const auto&) { heard.push_back("message"); };
        _backend->SetFault("JoinCrew", {fault, 1});
        Event("JoinCrew", {{"Motto", "Slow"}}).Send([&](const auto&) { heard.push_back("answer"); });
        Frames(10);
        // The answer is still outstanding after a sixth of a second, so the library asks for it
        // again on the new line. The message must not come a second time with it.
        GS::Reconnect();
        Frames(120);
        EXPECT_THAT(heard, ElementsAre("answer", "message")) << fault;
    }
    // The listener refers to a list that ended with the last round of the loop.
    SessionTerminatedMessage::Listener = {};
}

}  // namespace
}  // namespace Services
