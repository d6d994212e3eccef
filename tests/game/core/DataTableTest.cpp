/*
 * Typed, named variables are followed here from content files through lookup, change notices,
 * saving in preferences and bookings of currency. DataTableTest writes two tables and a manager
 * template into the test's folder, so that the manager finds them when a test first asks for it.
 * Restart drops the world and the mounted resources but keeps the files, which lets one test play
 * several sessions in a row. EconomyTest needs no content: it hands a plain table to an Economy,
 * and compares balances and the answers that arrive some frames later.
 */
#include "engine/app/Application.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "game/core/data/DataManager.h"
#include "game/core/data/DataTableTools.h"
#include "game/core/data/Economy.h"
#include "game/core/data/VariableIds.h"
#include "game/core/text/Format.h"
#include "tests/support/WorldTest.h"

namespace Slots {
namespace {

namespace Preferences = Engine::Preferences;
using Lines = std::vector<std::string>;

class DataTableTest : public Engine::WorldTest {
protected:
    DataTableTest() {
        // The folders have to be set before Reload, so that the preferences are read from this
        // test's own folder.
        Engine::Files::SetFolders(_folder / "files", _folder / "cache");
        Preferences::Reload();
        // Some sections hold a list and others a single object, so loading has to take both.
        // PAUSED and COINS have no value and start from the default of their type. CREDITS_PLAYED
        // lacks "bSave", which is why it falls back to 4 after a restart.
        Write("data", R"({"DataTable": {
            "BoolVars": [{"id": "EDITOR_BUILD", "value": true, "bSave": true}, {"id": "PAUSED", "bSave": true}],
            "IntVars": [{"id": "SCORE", "value": 3, "bSave": true}, {"id": "CREDITS_PLAYED", "value": 4},
                        {"id": "Mixed", "value": 5}],
            "ULongVars": {"id": "COINS", "bSave": true},
            "FloatVars": {"id": "XP_METER", "value": 0.25, "bSave": true},
            "StringVars": {"id": "GAME_LAST_PLAYED", "value": "none", "bSave": true}}})",
              "GameGlobals");
        Write("data", R"({"DataTable": {"BoolVars": {"id": "CAN_SPIN", "value": true}}})", "Slots");
        Write("templates", R"({"DataManager": {"dataTables": ["GameGlobals", "Slots"]}})", "_DataManager");
    }

    // Asks the manager again at each call, because Restart resets the world in which the manager
    // lives.
    static DataTable& Globals() { return *DataManager::Instance()->GameGlobals(); }

    // Starts the game again, without the data that were in memory.
    void Restart() {
        // Reload comes last and reads the preferences back from the files, so a value that was
        // never written out is lost, as it would be when the process ends.
        Engine::TheWorld().Reset();
        Engine::Resources::UnmountAll();
        Engine::Resources::Mount(std::make_shared<Engine::ResourceFolder>(_folder));
        Preferences::Reload();
    }
};

TEST_F(DataTableTest, EveryAssignmentIsAnnounced) {
    DataVar<int>& score = *Globals().GetInt(GameGlobalsInts::SCORE);
    Lines heard;
    const auto owner = std::make_unique<Engine::Object>();
    score.OnChanged.Add(
        owner.get(), [&](DataVar<int>& changed) { heard.push_back(changed.name + ToText(changed.Value())); });
    // SetValue announces even a value that is already there, so 7 is heard twice. The second
    // argument of Set decides about the notice: 8 is stored silently, 9 is heard.
    score.SetValue(7);
    score.SetValue(7);
    score.Set(8, false);
    score.Set(9, true);
    EXPECT_EQ(heard, (Lines{"SCORE7", "SCORE7", "SCORE9"}));
}

TEST_F(DataTableTest, VariablesAreFoundByName) {
    // The name is turned into upper case with underscores before the search, so this finds
    // CREDITS_PLAYED.
    EXPECT_EQ(Globals().GetInt({"credits played"})->Value(), 4);
    EXPECT_EQ(Globals().GetInt({"Mixed"}), nullptr);  // declared in lower case, so it cannot be found
    // The inner table takes the name as it is written, so it finds what the typed getters miss.
    EXPECT_EQ(Globals().GetTableForServer().Find<int>("Mixed")->Value(), 5);
    EXPECT_EQ(Globals().GetBool({"SCORE"}), nullptr);  // SCORE is an integer
    EXPECT_EQ(Engine::LoggedProblems(), Lines());
    // A miss is logged only if the second argument asks for it; the two misses above left no
    // trace. A missing table is logged in either case, and its name must match in case: the table
    // is called "Slots".
    EXPECT_EQ(Globals().GetString({"no such"}, true), nullptr);
    EXPECT_EQ(DataManager::Instance()->GetTableByName("slots"), nullptr);
    EXPECT_EQ(Engine::LoggedProblems(), (Lines{"error: GetString->NO_SUCH Does NOT exist in GameGlobals",
                                               "warning: Cannot Find DataTable:slots"}));
}

TEST_F(DataTableTest, SavedVariablesOutliveTheGame) {
    // The table declares EDITOR_BUILD as true, yet false is expected here and again after the
    // restart, although true is set in between.
    EXPECT_FALSE(Globals().GetBool(GameGlobalsBools::EDITOR_BUILD)->Value());
    EXPECT_EQ(Globals().GetInt(GameGlobalsInts::SCORE)->Value(), 3);
    Globals().GetBool(GameGlobalsBools::PAUSED)->SetValue(true);
    Globals().GetBool(GameGlobalsBools::EDITOR_BUILD)->SetValue(true);
    Globals().GetInt(GameGlobalsInts::SCORE)->SetValue(12);
    Globals().GetInt(GameGlobalsInts::CREDITS_PLAYED)->SetValue(12);
    // These values are hard to carry through text: the largest 64-bit number, a fraction without
    // an exact binary form that must come back as the same float, and a text with quotes and a
    // letter outside ASCII.
    Globals().GetULong(GameGlobalsULong::COINS)->SetValue(18446744073709551615u);
    Globals().GetFloat(GameGlobalsFloats::XP_METER)->SetValue(0.1f);
    Globals().GetString(GameGlobalsStrings::GAME_LAST_PLAYED)->SetValue("Übersee \"1\"");
    Globals().GetTableForServer().Add("Later", 1).SetValue(2);
    Engine::TheApplication().PauseChanged(true);  // the player leaves the game, and the phone ends it
    // Saving happens at the pause and not at each assignment, so this 99 is lost and 12 comes
    // back.
    Globals().GetInt(GameGlobalsInts::SCORE)->SetValue(99);

    Restart();
    EXPECT_TRUE(Globals().GetBool(GameGlobalsBools::PAUSED)->Value());
    // The value from content, whatever was saved.
    EXPECT_FALSE(Globals().GetBool(GameGlobalsBools::EDITOR_BUILD)->Value());
    EXPECT_EQ(Globals().GetInt(GameGlobalsInts::SCORE)->Value(), 12);
    EXPECT_EQ(Globals().GetInt(GameGlobalsInts::CREDITS_PLAYED)->Value(), 4);
    EXPECT_EQ(Globals().GetULong(GameGlobalsULong::COINS)->Value(), 18446744073709551615u);
    EXPECT_EQ(Globals().GetFloat(GameGlobalsFloats::XP_METER)->Value(), 0.1f);
    EXPECT_EQ(Globals().GetString(GameGlobalsStrings::GAME_LAST_PLAYED)->Value(), "Übersee \"1\"");
    EXPECT_EQ(Globals().GetTableForServer().Find<int>("Later"), nullptr);

    Globals().GetInt(GameGlobalsInts::SCORE)->SetValue(13);
    // Quitting is the other moment that saves, without a pause before it.
    Engine::TheApplication().Quitting();
    Restart();
    EXPECT_EQ(Globals().GetInt(GameGlobalsInts::SCORE)->Value(), 13);
}

TEST_F(DataTableTest, PreferencesMayHoldAnything) {
    // Keys consist of table, type and name. They are set before the first call of Globals, because
    // a table takes over saved values when it is loaded.
    Preferences::SetInteger("GameGlobals.BOOL.PAUSED", 7);
    Preferences::SetInteger("GameGlobals.INT.SCORE", 5000000000);
    Preferences::SetText("GameGlobals.ULONG.COINS", "-12");
    Preferences::SetText("GameGlobals.FLOAT.XP_METER", "much");
    // Any number but 0 would do for true, here 7. 5000000000 is cut to the largest int instead of
    // wrapping round. COINS has no value in content, so its 0 fits a lower limit as well as the
    // default. Text that is no number leaves the 0.25 from content.
    EXPECT_TRUE(Globals().GetBool(GameGlobalsBools::PAUSED)->Value());
    EXPECT_EQ(Globals().GetInt(GameGlobalsInts::SCORE)->Value(), 2147483647);
    EXPECT_EQ(Globals().GetULong(GameGlobalsULong::COINS)->Value(), 0u);
    EXPECT_EQ(Globals().GetFloat(GameGlobalsFloats::XP_METER)->Value(), 0.25f);
}

TEST_F(DataTableTest, ThereIsOneDataManager) {
    const Engine::Ref<DataManager> first = DataManager::Instance();
    EXPECT_EQ(first->Host().Name(), "_DataManager");
    // A second manager is placed by hand. One frame later a single one is left, and it has to be
    // the first, since others may already hold it.
    Engine::Content::Place("_DataManager");
    Frames(1);
    EXPECT_EQ(Engine::TheWorld().FindComponents<DataManager>(true).size(), 1u);
    EXPECT_EQ(DataManager::Instance(), first);

    // The manager must also survive the change to another scene, here an empty one.
    Engine::TheScenes().Load(Write("scenes", "{}"));
    Frames(1);
    EXPECT_EQ(DataManager::Instance(), first);
}

TEST_F(DataTableTest, TheGameHasTheTablesThatItsCodeExpects) {
    // The game's real content replaces the fixture's tables. This must happen before the first
    // call of Instance, which loads them.
    Engine::Resources::UnmountAll();
    Engine::Resources::Mount(std::make_shared<Engine::ResourceFolder>("content"));
    DataTable* slots = DataManager::Instance()->GetTableByName(DataTable::SLOTS);
    ASSERT_TRUE(slots);
    EXPECT_TRUE(slots->GetBool(SlotsBools::CAN_SPIN, true));
    for (const DVarId id : {SlotsStrings::UI_INTENTION_EVENT, SlotsStrings::UI_ACTION_REQUEST,
                            SlotsStrings::UI_ACTION_APPROVAL, SlotsStrings::UI_GS_REQUEST_ERROR})
        EXPECT_TRUE(slots->GetString(id, true));
    EXPECT_TRUE(DataManager::Instance()->GetTableByName(DataTable::ECONOMY));
    EXPECT_EQ(Engine::LoggedProblems(), Lines());  // no complaint that EDITOR_BUILD is missing
}

TEST_F(DataTableTest, TablesTakeOverValues) {
    ServerDataTable own, other;
    own.Add("known", 1);
    other.Add("known", 2);
    other.Add("new", std::string("text"));
    int changes = 0;
    const auto owner = std::make_unique<Engine::Object>();
    own.Find<int>("known")->OnChanged.Add(owner.get(), [&](DataVar<int>&) { ++changes; });
    // A known variable is assigned in place and keeps its listeners, so the change from 1 to 2 is
    // heard once. An unknown one is added with its type.
    own.UpdateWithServerData(other);
    EXPECT_EQ(own.Find<int>("known")->Value(), 2);
    EXPECT_EQ(own.Find<std::string>("new")->Value(), "text");
    EXPECT_EQ(changes, 1);
    // Add doesn't overwrite: for a known name it returns the existing variable, still at 2.
    EXPECT_EQ(own.Add("known", 5).Value(), 2);
    EXPECT_EQ(own.FindIntFromPrefix("kn"), own.Find<int>("known"));
    EXPECT_EQ(own.FindIntFromPrefix("Kn"), nullptr);
}

TEST_F(DataTableTest, AMeterMovesAnObject) {
    Engine::SceneObject& meter =
        Place(R"({"DataTableVector3Interpolator": {"max": [10, 0, 4], "refId": "xp meter"}})");
    Frames(1);
    // The position is `max` times the variable: 0.25 * 10 = 2.5. The variable's share is limited
    // to 1, so 1.5 below gives 10 and not 15.
    EXPECT_EQ(meter.place.position, Engine::Vector(2.5f, 0));
    Globals().GetFloat(GameGlobalsFloats::XP_METER)->SetValue(1.5f);
    Frames(1);
    EXPECT_EQ(meter.place.position, Engine::Vector(10, 0));
    EXPECT_EQ(meter.place.z, 4);
}

TEST(DataTableTools, SplitLists) {
    using namespace DataTableTools;
    // Without a separator argument, both comma and space split, so ", " leaves an empty piece
    // between them. Empty pieces count as 0 and unreadable ones as -1; for floats, unreadable ones
    // count as 0.
    EXPECT_EQ(GetIntArray("1, 2,,x"), (std::vector{1, 0, 2, 0, -1}));
    EXPECT_EQ(GetFloatArray("0.5 x", SplitSpace), (std::vector{0.5f, 0.f}));
    EXPECT_EQ(GetStringArray("a b,c", SplitComma), (Lines{"a b", "c"}));
}

// ---- Balances ----

class EconomyTest : public Engine::WorldTest {
protected:
    EconomyTest() {
        // The table is handed over while still empty. Economy sees the variables added afterwards,
        // so it works on this table and not on a copy.
        economy.Prepare(&Place("{}").Add<Engine::Component>(), table);
        table.Add<std::uint64_t>("COINS", 100);
        table.Add("TRANSACTION_VALUE", 0);
        table.Add("TRANSACTION_CURRENCY", std::string());
    }

    std::uint64_t Coins() { return table.Find<std::uint64_t>("COINS")->Value(); }
    std::string Change(std::int64_t delta, bool isFree = false, const char* currency = "COINS") {
        // One function serves as both callbacks, so the tests tell the outcomes apart by the
        // token.
        const auto note = [this](const std::string& token, const std::string& response) {
            answers.push_back(token + " " + response);
        };
        answers.clear();
        const std::string answer = economy.Transaction(currency, delta, note, note, isFree);
        // No callback may run within the call itself; the frames that follow give it time to
        // arrive.
        EXPECT_EQ(answers, Lines());
        Frames(13);
        return answer;
    }

    // Declared before `economy`, so the table is destroyed after it.
    ServerDataTable table;
    Economy economy;
    Lines answers;
};

TEST_F(EconomyTest, BooksWhatThereIsRoomFor) {
    Change(-40);
    EXPECT_EQ(Coins(), 60u);
    EXPECT_EQ(answers, Lines{R"(SUCCESS {"id":"SUCCESS","data":"{\"dt\":{\"COINS\":60}}"})"});
    EXPECT_EQ(table.Find<int>("TRANSACTION_VALUE")->Value(), -40);

    // The returned text says SUCCESS even though 61 is more than the 60 left. The refusal shows
    // only in the callback, and the balance stays as it was.
    EXPECT_TRUE(Change(-61).starts_with(R"({"id":"SUCCESS")"));
    EXPECT_EQ(Coins(), 60u);
    EXPECT_EQ(
        answers,
        Lines{R"(INSUFFICIENT_FUNDS {"id":"INSUFFICIENT_FUNDS","data":)"
              R"("{\"currencyId\":\"COINS\",\"adjustmentAdjustment\":\"-61\",\"accountBalance\":\"60\"}"})"});

    Change(-61, true);  // `true` takes what is there
    EXPECT_EQ(Coins(), 0u);
    // Only the first 40 count as spent; the 60 taken with `isFree` don't.
    EXPECT_EQ(economy.RunningTallyOfSpentCoins(), 40u);

    table.Find<std::uint64_t>("COINS")->SetValue(18446744073709551615u);
    // One more would overflow the balance, so nothing is booked and neither callback is called.
    Change(1);
    EXPECT_EQ(Coins(), 18446744073709551615u);
    EXPECT_EQ(answers, Lines());

    EXPECT_EQ(Change(1, false, "PEARLS"), "");
    EXPECT_EQ(answers, Lines{R"(ERROR {"id":"ERROR","data":""})"});
}

TEST_F(EconomyTest, BooksWithoutAnAnswerToo) {
    // The whole balance may be spent, but not one coin beyond it. A change of 0 and an unknown
    // currency are refused too.
    EXPECT_TRUE(economy.TransactionNoResponse("COINS", -100));
    EXPECT_FALSE(economy.TransactionNoResponse("COINS", -1));
    EXPECT_FALSE(economy.TransactionNoResponse("COINS", 0));
    EXPECT_FALSE(economy.TransactionNoResponse("PEARLS", 1));
    EXPECT_TRUE(economy.TransactionNoResponse("COINS", 5));
    EXPECT_EQ(Coins(), 5u);
}

TEST_F(EconomyTest, ALevelUpIsCollectedOnlyIfThereIsOne) {
    const auto note = [&](const std::string& token, const std::string&) { answers.push_back(token); };
    // Here the callback runs within the call, so no frames are needed before the answers are
    // compared.
    economy.CollectLevelUpBonus(note);
    economy.levelUpResponse = LevelUpResponse{"2", "500"};
    economy.CollectLevelUpBonus(note);
    EXPECT_EQ(answers, (Lines{"ERROR", "SUCCESS"}));
    EXPECT_EQ(economy.InternalTransaction("PEARLS", 1), "");
}

TEST_F(DataTableTest, TakesOverAnotherTable) {
    DataTable source, copy;
    source.GetTableForServer().Add("FREE_SPINS", 7);
    copy.SetDataTableVarsFromSourceDataTable(source);
    // DataTable converts a prefix like a full name, "free sp" to FREE_SP, whereas ServerDataTable
    // compares it as written.
    ASSERT_TRUE(copy.FindIntFromPrefix("free sp"));
    EXPECT_EQ(copy.FindIntFromPrefix("free sp")->Value(), 7);
}

}  // namespace
}  // namespace Slots
