#include <algorithm>
#include <fstream>
#include <random>
#include <set>

#include "engine/scene/World.h"
#include "engine/storage/Files.h"
#include "engine/ui/Label.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/ui/dialogs/ErrorPrompt.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "services/storage/Database.h"
#include "services/stores/LocalAppStore.h"
#include "tests/support/GameTest.h"

// Damages stored data in many ways. The game must always start, and the player must not lose more than the
// damaged part.
namespace Slots {
namespace {

using namespace Engine::Driver;
using Path = std::filesystem::path;

struct Damage {
    std::string name;  // describes the damage in failure messages
    std::function<void()> happen;
    bool mayCost = false;  // the player must then be told
};

// A player with something in every kind of stored data: a purchase that is paid and not booked, one that is
// booked and not consumed, and free spins under way.
class DamageTest : public GameTest {
protected:
    DamageTest() : GameTest(10) {}

    void Play() {
        WaitForScene("Lobby HUD");
        WaitUntilIdle();
        Do("service AppStoreConsuming refuse");
        Buy("coins_3");
        Do("service AppStore silent");
        for (int i = 0; i < 3; ++i)  // also when it is asked again for both
            Do("service .GooglePlayBuyGoodsRequest refuse");
        Buy("coins_1");
        Seconds(Services::LocalAppStore::kPatience + 2);
        WaitUntilIdle();
        ASSERT_EQ(Services::LocalAppStore::OnThisDevice()->Held(), 2u);

        Press("HarbourLights");
        WaitForScene("HarbourLights");
        WaitUntilIdle();
        Do("outcome FreeSpins");
        Do("press SpinButton");
        Do("seconds 8");
        _player = SlotsGSPlayerState::CurPlayerState->userId;
        Engine::Files::FinishWriting();
        Copy(settings.data, _killed);  // with the logs of its books
        Engine::TheApplication().Close();
        Copy(settings.data, _closed);
        std::filesystem::copy_file(settings.data / "clock", _closed / "clock");
        std::filesystem::copy_file(settings.data / "clock", _killed / "clock");
    }
    static void Buy(const char* product) {
        Press("StoreButton");
        Press(product);
        Press("PayButton");
        WaitUntilIdle();
    }

    static void Copy(const Path& from, const Path& to) {
        std::filesystem::remove_all(to / "files");
        std::filesystem::create_directories(to);
        std::filesystem::copy(from / "files", to / "files", std::filesystem::copy_options::recursive);
    }
    void Restore(const Path& sound) {
        Engine::TheApplication().Close();
        Copy(sound, settings.data);
        std::filesystem::remove(settings.data / "clock");
        std::filesystem::copy_file(sound / "clock", settings.data / "clock");
    }

    // What the player has after a start, and the titles of the prompts that told of a loss.
    struct Found {
        std::string player;
        std::int64_t coins = 0;
        std::size_t held = 0;
        std::set<std::string> told;
    };
    Found Start() {
        Found found;
        StartAgain();
        WaitUntil(
            [&] {
                const auto* prompt =
                    dynamic_cast<const ErrorPrompt*>(OverlayManager::Instance()->TopOverlay().Get());
                const auto* title = prompt ? prompt->Host().FindBelow("TitleText") : nullptr;
                if (title) found.told.insert(title->GetInChildren<Engine::Label>()->Text());
                return WhatGoesOn().empty() && !Engine::TheScenes().IsLoaded("LoadingView") &&
                       SlotsGSPlayerState::CurPlayerState;
            },
            "the game has started", 90);
        found.player = SlotsGSPlayerState::CurPlayerState->userId;
        found.coins = Backend().CoinsInBook();
        found.held = Services::LocalAppStore::OnThisDevice()->Held();
        return found;
    }

    // Nothing is paid twice in any case.
    void ExpectAll(const Found& found) const {
        EXPECT_EQ(found.player, _player);
        EXPECT_EQ(found.coins, _coins);
        EXPECT_EQ(found.held, 0u);
        EXPECT_TRUE(found.told.empty()) << testing::PrintToString(found.told);
    }
    void ExpectAllOrWord(const Found& found) const {
        EXPECT_LE(found.coins, _coins);
        EXPECT_TRUE((found.player == _player && found.coins == _coins) || !found.told.empty());
    }
    void Survive(const Damage& damage) {
        SCOPED_TRACE(damage.name);
        damage.happen();
        try {
            const Found found = Start();
            damage.mayCost ? ExpectAllOrWord(found) : ExpectAll(found);
        } catch (const std::exception& failure) {
            ADD_FAILURE() << failure.what();
        }
    }

    const Path _files = settings.data / "files", _killed = settings.data / "killed",
               _closed = settings.data / "closed";
    std::string _player;
    std::int64_t _coins = 0;
};

// ---- The stored data ----

std::vector<Path> FilesIn(const Path& folder) {
    std::vector<Path> files;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
        if (entry.is_regular_file() && entry.path().extension() != ".db-shm") files.push_back(entry.path());
    std::ranges::sort(files);
    return files;
}

// Half of the places are in the first page or line, which says how to read the others.
Damage DamageAt(const Path& file, std::mt19937& chance) {
    constexpr std::size_t kPage = 4096;
    std::string bytes = Engine::ReadFile(file).value();
    const std::size_t size = std::max<std::size_t>(bytes.size(), 1),
                      place = chance() % (chance() % 2 == 0 ? size : std::min(size, kPage)),
                      length = std::min(chance() % 600, size - place);
    const bool mayCost = file.extension() == ".db-wal";  // the latest changes are nowhere else
    const auto write = [&](const std::string& damage, const std::string& content) {
        return Damage{file.filename().string() + " " + damage + " " + std::to_string(place),
                      [=] { std::ofstream(file) << content; }, mayCost};
    };
    if (bytes.empty()) return write("stays empty", "");
    switch (chance() % 8) {
        case 0: return write("ends at byte", bytes.substr(0, place));
        case 1:
            return write(std::to_string(length) + " zeros from byte",
                         bytes.replace(place, length, length, '\0'));
        case 2: return write("is empty, not of", "");
        case 3:
            return {file.filename().string() + " is missing", [=] { std::filesystem::remove(file); },
                    mayCost};
        default: break;
    }
    bytes[place] = char(bytes[place] ^ 1 << chance() % 8);
    return write("has another bit in byte", bytes);
}

std::vector<std::string> Texts(Services::Database& database, const std::string& question) {
    std::vector<std::string> texts;
    for (auto rows = database.Prepare(question); rows.Next();) texts.emplace_back(rows.Text(0));
    return texts;
}

// Damages a row of each kind: a text breaks off or has a wrong letter, a number is not a number, or the row
// is missing.
std::vector<Damage> DamagedRowsOf(const Path& file, std::mt19937& chance) {
    static const std::map<std::string, std::string> kKinds{
        {"record", "iif(shelf LIKE '%town-%', 'town ', '') || iif(shelf LIKE 'shared%', shelf, name)"},
        {"player", "iif(id LIKE 'town-%', 'town', 'own')"},
        {"machine", "iif(player LIKE 'town-%', 'town', 'own')"}};
    std::vector<Damage> damages;
    Services::Database database(file);
    for (const auto& table : Texts(database, "SELECT name FROM sqlite_schema WHERE type = 'table'")) {
        const std::string info = " FROM pragma_table_info('" + table + "')";
        const auto columns = Texts(database, "SELECT name" + info);
        const auto keys =
            Texts(database, "SELECT coalesce(group_concat(name), 'rowid')" + info + " WHERE pk > 0");
        const std::string kind = kKinds.contains(table) ? kKinds.at(table) : "'all'";
        for (const auto& one : Texts(database, "SELECT DISTINCT " + kind + " FROM " + table)) {
            const std::string column = columns[chance() % columns.size()];
            const std::string broken = "substr(" + column + ", 1, length(" + column + ") / 2)";
            const std::string misread =
                broken + " || '~' || substr(" + column + ", length(" + column + ") / 2 + 2)";
            const std::string number = column == keys[0] ? column + " + 1000" : "'none'";
            const std::string change =
                chance() % 4 == 0 && table != "purchase"  // nothing else knows of an order that is not booked
                    ? "DELETE FROM " + table
                    : "UPDATE OR REPLACE " + table + " SET " + column + " = iif(typeof(" + column +
                          ") = 'text', " +
                          (chance() % 2 == 0 && keys[0].find(column) == std::string::npos ? broken
                                                                                          : misread) +
                          ", " + number + ")";
            const std::string place = " WHERE (" + keys[0] + ") = (SELECT " + keys[0] + " FROM " + table +
                                      " WHERE " + kind + " = '" + one + "' LIMIT 1)";
            // A booked order with another number looks like one that the app store's ledger has lost.
            const bool mayCost = (table == "player" && one == "own") || one == "shared receipt";
            damages.push_back({file.filename().string() + ", " + one + ": " + change,
                               [=] { Services::Database(file).Execute(change + place); }, mayCost});
        }
    }
    return damages;
}

// Set DAMAGED_PLACES to 1000 for a longer search, and DAMAGE_SEED for another one.
int Wish(const char* name, int otherwise) {
    const char* wish = std::getenv(name);
    return wish ? std::atoi(wish) : otherwise;
}

TEST_F(DamageTest, CostsNothingThatIsReadableSomewhere) {
    Play();
    std::mt19937 chance{std::uint32_t(Wish("DAMAGE_SEED", 1))};
    for (const Path& sound : {_killed, _closed}) {
        Restore(sound);
        _coins = Start().coins;
        const int places = Wish("DAMAGED_PLACES", 50) / 2;
        for (int place = 0; place < places; ++place) {
            Restore(sound);
            const auto files = FilesIn(_files);
            SCOPED_TRACE(sound == _killed ? "after a kill" : "after an ordinary end");
            Survive(DamageAt(files[chance() % files.size()], chance));
        }
    }
}

// These changes look as if they were meant, so no copy undoes them.
TEST_F(DamageTest, WhatOneFileHasLostAnotherOneKnows) {
    Play();
    Restore(_closed);
    _coins = Start().coins;
    const auto change = [this](const char* book, const char* sql) {
        return [=, this] { Services::Database(_files / "services" / book).Execute(sql); };
    };
    const Damage kDamages[] = {
        {"no receipt", change("accounts.db", "DELETE FROM record WHERE shelf = 'shared receipt'")},
        {"no text",
         change("app_store.db", "UPDATE purchase SET custom_data = cast(x'ff' AS TEXT) WHERE number = 1")},
        {"other data",
         change("app_store.db",
                "UPDATE purchase SET custom_data = replace(custom_data, '\"Type\":0', '\"Type\":\"x\"')")},
        {"no order id", change("app_store.db", "UPDATE purchase SET id = 'x' WHERE number = 2")},
        {"no signed receipt", change("app_store.db", "UPDATE purchase SET receipt = 'x' WHERE number = 2")},
        {"no guest", change("identity.db", "UPDATE credential SET name = 'guest:'")},
        {"no identity", [this] { std::filesystem::remove_all(_files / "data"); }},
    };
    for (const Damage& damage : kDamages) {
        Restore(_closed);
        Survive(damage);
    }
}

TEST_F(DamageTest, ALedgerWithoutTheBookedOrdersIsToldOfOnce) {
    Play();
    Restore(_closed);
    Services::Database(_files / "services" / "app_store.db").Execute("DELETE FROM purchase");
    EXPECT_EQ(Start().told, std::set<std::string>{"Purchases Damaged"});
    EXPECT_TRUE(Start().told.empty());
}

// What is changed within a book may be meant so, and no copy brings it back.
TEST_F(DamageTest, ARowCostsNoMoreThanItself) {
    Play();
    std::mt19937 chance{std::uint32_t(Wish("DAMAGE_SEED", 1))};
    Restore(_closed);
    _coins = Start().coins;
    Restore(_closed);
    for (const Path& file : FilesIn(_files)) {
        if (file.extension() != ".db") continue;
        for (const Damage& damage : DamagedRowsOf(file, chance)) {
            Restore(_closed);
            Survive(damage);
        }
    }
}

}  // namespace
}  // namespace Slots
