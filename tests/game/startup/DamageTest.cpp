#include <algorithm>
#include <random>
#include <set>

#include "engine/scene/World.h"
#include "engine/storage/Files.h"
#include "engine/ui/Label.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/ui/dialogs/ErrorPrompt.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "services/storage/Database.h"
#include "tests/support/GameTest.h"

// Damages stored data in many ways. The game must always start, and the player must not lose more than the
// damaged part.
namespace Slots {
namespace {

using namespace Engine::Driver;
using Path = std::filesystem::path;

class DamageTest : public GameTest {
protected:
    DamageTest() : GameTest(10) {}

    // Plays until the player has something in every kind of stored data.
    void Play() {
        WaitForScene("Lobby HUD");
        WaitUntilIdle();
        Press("HarbourLights");
        WaitForScene("HarbourLights");
        WaitUntilIdle();
        Press("SpinButton");
        WaitUntilIdle();
        Press("BackButton");
        WaitForScene("Lobby HUD");
        WaitUntilIdle();
        Press("StoreButton");
        Press("coins_3");
        Press("PayButton");
        WaitUntilIdle();
        _player = SlotsGSPlayerState::CurPlayerState->userId;
        _coins = Backend().CoinsInBook();
        Engine::TheApplication().Close();
        std::filesystem::remove_all(_sound);
        std::filesystem::copy(_files, _sound, std::filesystem::copy_options::recursive);
    }

    void Restore() {
        Engine::TheApplication().Close();
        std::filesystem::remove_all(_files);
        std::filesystem::copy(_sound, _files, std::filesystem::copy_options::recursive);
    }

    // Starts the game and answers its prompts. Returns their titles.
    std::set<std::string> Start() {
        std::set<std::string> titles;
        StartAgain();
        WaitUntil(
            [&] {
                const auto* prompt =
                    dynamic_cast<const ErrorPrompt*>(OverlayManager::Instance()->TopOverlay().Get());
                const auto* title = prompt ? prompt->Host().FindBelow("TitleText") : nullptr;
                if (title) titles.insert(title->GetInChildren<Engine::Label>()->Text());
                return WhatGoesOn().empty() && Engine::TheScenes().IsLoaded("Lobby HUD");
            },
            "the game has started", 90);
        return titles;
    }

    const Path _files = settings.data / "files", _sound = settings.data / "sound";
    std::string _player;
    std::int64_t _coins = 0;
};

// ---- The stored data ----

struct Damage {
    std::string name;  // describes the damage in failure messages
    std::function<void()> happen;
    bool concernsAccount = false;  // true if the account may be lost; the player must then be told
};

std::vector<Path> FilesIn(const Path& folder) {
    std::vector<Path> files;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
        if (entry.is_regular_file()) files.push_back(entry.path());
    std::ranges::sort(files);
    return files;
}

std::vector<Damage> DamagesOf(const Path& file, std::mt19937& chance) {
    const std::string bytes = Engine::ReadFile(file).value(), name = file.filename();
    const bool concernsAccount = name == "accounts.db" || name == "encryptedData" || name == "secrets.json";
    const auto write = [file](const std::string& content) {
        return [=] { Engine::ReplaceFile(file, content); };
    };
    const std::size_t size = std::max<std::size_t>(bytes.size(), 1), place = chance() % size,
                      length = chance() % size;
    std::string flipped = bytes;
    if (!bytes.empty()) flipped[place] = char(flipped[place] ^ 1 << chance() % 8);
    return {{name + " has another bit in byte " + std::to_string(place), write(flipped), concernsAccount},
            {name + " ends after byte " + std::to_string(length), write(bytes.substr(0, length)),
             concernsAccount},
            {name + " is empty", write(""), concernsAccount}};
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
                chance() % 4 == 0
                    ? "DELETE FROM " + table
                    : "UPDATE OR REPLACE " + table + " SET " + column + " = iif(typeof(" + column +
                          ") = 'text', " +
                          (chance() % 2 == 0 && keys[0].find(column) == std::string::npos ? broken
                                                                                          : misread) +
                          ", " + number + ")";
            const std::string place = " WHERE (" + keys[0] + ") = (SELECT " + keys[0] + " FROM " + table +
                                      " WHERE " + kind + " = '" + one + "' LIMIT 1)";
            damages.push_back({file.filename().string() + ", " + one + ": " + change,
                               [=] { Services::Database(file).Execute(change + place); },
                               table == "player" && one == "own"});
        }
    }
    return damages;
}

std::vector<Damage> EveryDamage(const Path& folder, std::mt19937& chance) {
    std::vector<Damage> damages;
    for (const Path& file : FilesIn(folder)) {
        std::ranges::move(DamagesOf(file, chance), std::back_inserter(damages));
        if (file.extension() == ".db")
            std::ranges::move(DamagedRowsOf(file, chance), std::back_inserter(damages));
    }
    return damages;
}

// Set DAMAGE_SEEDS to 100 for a longer search.
TEST_F(DamageTest, CostsNoMoreThanItself) {
    Play();
    const char* asked = std::getenv("DAMAGE_SEEDS");
    for (int seed = 1; seed <= (asked ? std::atoi(asked) : 1); ++seed) {
        std::mt19937 chance{std::uint32_t(seed)};
        const auto damages = EveryDamage(_files, chance);
        EXPECT_GT(damages.size(), 50u);
        for (const Damage& damage : damages) {
            SCOPED_TRACE(damage.name + ", seed " + std::to_string(seed));
            damage.happen();
            try {
                const auto told = Start();
                const bool hasAll = SlotsGSPlayerState::CurPlayerState->userId == _player &&
                                    Backend().CoinsInBook() >= _coins;
                if (damage.concernsAccount)
                    EXPECT_TRUE(hasAll || told.contains("Saved Game Damaged"));
                else
                    EXPECT_TRUE(hasAll && told.empty()) << testing::PrintToString(told);
            } catch (const std::exception& failure) {
                ADD_FAILURE() << failure.what();
            }
            Restore();
        }
    }
}

}  // namespace
}  // namespace Slots
