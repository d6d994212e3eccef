/*
 * Keeps accounts, records of features, spins and the latest answers in an SQLite file, and holds
 * in memory the accounts and shelves that are in use. `Open` and `Shelf` load them at first use
 * and hand out references, through which callers make their changes. `Keep` then writes what has
 * changed, together with the answer to the request, in one transaction, while `Undo` drops it.
 * After `Undo` or a failed `Keep`, such references may be dangling. An account that is damaged is
 * refused by `Open` until `Mend` has rebuilt it from what can still be read.
 */
#include "services/backend/book/PlayerBook.h"

#include "engine/object/Log.h"
#include "services/backend/book/RecordJson.h"

namespace Services {
namespace {

// A lost answer is asked for again within minutes, so only the last ones are kept.
constexpr std::int64_t kAnswersKept = 256;

// Spins are only asked for the last win of a player.
constexpr const char* kForgetOldSpins = R"(
    WITH paid AS MATERIALIZED (SELECT player, max(number) AS last FROM spin WHERE bet > 0 GROUP BY player)
    DELETE FROM spin WHERE number < (SELECT max(number) - 5000 FROM spin)
        AND number < (SELECT last FROM paid WHERE paid.player = spin.player)
)";

// The years 2025 and 2200. A device's clock that tells more is wrong. Earlier games have believed such a
// clock, so a book may be some decades further.
constexpr Seconds kFirstTime = 1'735'689'600, kLastTime = 7'258'118'400, kLastInBook = 9'000'000'000;

// The records of features need no steps; see `RecordShelf`.
constexpr const char* kBookSteps[] = {
    // 1: the first books have these tables, but no version.
    R"(
    CREATE TABLE IF NOT EXISTS player (
        id TEXT PRIMARY KEY, coins INTEGER, experience INTEGER, level INTEGER, vault INTEGER, keys INTEGER,
        league_points INTEGER, reward_points INTEGER, vaults_opened INTEGER, details TEXT) WITHOUT ROWID;
    CREATE TABLE IF NOT EXISTS machine (
        player TEXT, name TEXT, state TEXT, PRIMARY KEY (player, name)) WITHOUT ROWID;
    CREATE TABLE IF NOT EXISTS spin (
        number INTEGER PRIMARY KEY, player TEXT, machine TEXT, bet INTEGER, win INTEGER, award INTEGER,
        experience INTEGER, at INTEGER);
    CREATE TABLE IF NOT EXISTS answer (
        place INTEGER PRIMARY KEY, number INTEGER, request TEXT, answer TEXT);
)",
    // 2: the records of features, and the clock.
    R"(
    CREATE TABLE record (shelf TEXT, name TEXT, value TEXT, PRIMARY KEY (shelf, name)) WITHOUT ROWID;
    CREATE TABLE clock (latest INTEGER, ahead INTEGER);
    INSERT INTO clock SELECT coalesce(max(at), 0), 0 FROM spin;
)",
    // 3: the first game had no tutorial, and who has spun there needs none.
    R"(
    UPDATE player SET details = json_set(details, '$.tutorialComplete', json('true'))
        WHERE json_valid(details) AND id IN (SELECT player FROM spin);
)",
    // 4: books have a copy, which earlier games would leave behind. So they must not open them.
    "",
    // 5: levels from 8 on take longer, up to six times. Everybody keeps the share that is done.
    R"(
    UPDATE player SET experience = experience * min(120, 20 + 3 * (level - 7)) / 20 WHERE level > 7;
)",
};

// These prefixes keep the three kinds of shelves apart in the one table `record`. Books already
// contain them, and `TellAll` finds the shared shelves by theirs.
std::string MarksOf(const std::string& player) { return "marks " + player; }
std::string PersonalOf(const std::string& player) { return "personal " + player; }
std::string SharedOf(const std::string& kind) { return "shared " + kind; }

// The members of the structs are bound in the order of these columns.
constexpr const char* kFindPlayer =
    "SELECT coins, experience, level, vault, keys, league_points, reward_points, vaults_opened, details "
    "FROM player WHERE id = ?";
// The order must be that of the columns in `kFindPlayer`, because the readers only count columns.
// After these eight, the counter stands at 8, the column of the details.
void ForEachBalance(Balances& has, const auto& visit) {
    visit(has.coins);
    visit(has.experience);
    visit(has.level);
    visit(has.vault);
    visit(has.keys);
    visit(has.leaguePoints);
    visit(has.rewardPoints);
    visit(has.vaultsOpened);
}

// Throws on a missing, negative or too large number and leaves the balance as it was. `Load` lets
// this make the whole account unreadable, while `Mend` goes on with the next column.
template <class Number>
void ReadBalance(const Statement& row, int column, Number& balance) {
    const std::int64_t number = row.Number(column);
    if (row.IsNull(column) || number < 0 || !std::in_range<Number>(number))
        throw std::runtime_error("nobody can have that much: " + std::to_string(number));
    balance = Number(number);
}

// Looks through the whole text of the value, so the id is found in keys and at any depth.
bool Names(const boost::json::value& json, const std::string& player) {
    return boost::json::serialize(json).find(player) != std::string::npos;
}

// Of a list of people, a player may read only the own entry, and nothing of a list that has none.
void KeepOwnEntry(boost::json::value& json, const std::string& player) {
    if (auto* members = json.if_object()) {
        // An object with the player's id as a key is taken for a list of people: for "a", {"a": 1,
        // "b": 2} becomes {"a": 1}. The entry is copied first, because `own` points into the
        // object that is being replaced.
        if (const auto* own = members->if_contains(player)) {
            *members = {{player, boost::json::value(*own)}};
            return;
        }
        // Without such a key, the object keeps its shape. Lists and objects in it that do not name
        // the player become null, the others are searched further, and plain values stay.
        for (auto& [name, value] : *members)
            if (value.is_structured() && !Names(value, player))
                value = nullptr;
            else
                KeepOwnEntry(value, player);
    } else if (auto* entries = json.if_array()) {
        boost::json::array own;
        for (auto& entry : *entries)
            if (Names(entry, player)) KeepOwnEntry(own.emplace_back(entry), player);
        *entries = std::move(own);
    }
}

}  // namespace

// A row of `player` is saved by two statements. The details are inserted or updated, which leaves
// the balances of an existing row alone, and the balances are only updated, which does nothing if
// there is no row yet. So the details of a new player must be saved first.
PlayerBook::PlayerBook(const std::filesystem::path& file)
    : _database(file, kBookSteps),
      _savePlayer(_database.Prepare(
          "UPDATE player SET coins = ?, experience = ?, level = ?, vault = ?, keys = ?, league_points = ?, "
          "reward_points = ?, vaults_opened = ? WHERE id = ?")),
      _saveDetails(_database.Prepare("INSERT INTO player (id, details) VALUES (?1, ?2) "
                                     "ON CONFLICT DO UPDATE SET details = ?2")),
      _saveMachine(_database.Prepare("INSERT OR REPLACE INTO machine VALUES (?, ?, ?)")),
      _addSpin(_database.Prepare("INSERT INTO spin (player, machine, bet, win, award, experience, at) VALUES "
                                 "(?, ?, ?, ?, ?, ?, ?)")),
      _saveAnswer(_database.Prepare("INSERT OR REPLACE INTO answer VALUES (?, ?, ?, ?)")),
      _saveRecord(_database.Prepare("INSERT OR REPLACE INTO record VALUES (?, ?, ?)")),
      _saveClock(_database.Prepare(
          "INSERT INTO clock (rowid, latest, ahead) VALUES (1, ?1, ?2) ON CONFLICT DO UPDATE "
          "SET latest = ?1, ahead = ?2 WHERE latest IS NOT ?1 OR ahead IS NOT ?2")) {
    _database.WaitForDisk(false);
    LoadAnswers();
    LoadClock();
    ForgetOldSpins();
}

// Not at each spin, but at each start. A full disk must not prevent that.
void PlayerBook::ForgetOldSpins() try {
    // A spin goes only if it is more than 5000 behind the newest and also older than its player's
    // last paid one. If the newest is 20000 and the player last paid at 3000, the rows below 3000
    // go, and those from 3000 on stay for `LastWin`. A player who never paid keeps all rows,
    // because a comparison with NULL is not true.
    _database.Execute(kForgetOldSpins);
    _database.Shrink();
} catch (...) {
    Engine::LogCurrentException("forgetting old spins");
}

void PlayerBook::LoadClock() {
    auto clock = _database.Prepare("SELECT latest, ahead FROM clock");
    clock.ForEachSound([&] {
        const Seconds latest = clock.Number(0), ahead = clock.Number(1);
        // Checked before either member is set, so the two values are taken from the same row or
        // not at all.
        if (latest < 0 || latest > kLastInBook || std::abs(ahead) > kLastInBook)
            throw std::runtime_error("there is no such time");
        _latest = latest;
        _ahead = ahead;
    });
}

// Gives the time of the book, which never runs backwards: the device's time plus `_ahead`. If the
// book has seen 1000, `_ahead` is 0 and the device is set back to 400, `_ahead` becomes 600 and
// the answer is 1000; ten seconds later it is 1010.
Seconds PlayerBook::Now(Seconds deviceTime) {
    // Once the device's clock has caught up with the book, it is trusted again. This happens only at a start,
    // because the running game has been told how far the two clocks differ.
    const bool isFirst = !std::exchange(_hasToldTime, true);
    const bool isWrong = deviceTime > kLastTime;
    // With a clock beyond the last year, the book goes on from its own latest time, which makes
    // `_ahead` negative. Later calls find it negative and leave it, so that time moves on and does
    // not stand still at `_latest`.
    if (isWrong && (isFirst || _ahead >= 0)) _ahead = std::max(_latest, kFirstTime) - deviceTime;
    if (!isWrong && isFirst && deviceTime >= _latest) _ahead = 0;
    _ahead = std::max(_ahead, _latest - deviceTime);
    return _latest = deviceTime + _ahead;
}

void PlayerBook::LoadAnswers() {
    _answers.clear();
    _answerPlaces.assign(kAnswersKept, {});
    _answerCount = 0;
    auto kept = _database.Prepare("SELECT place, number, request FROM answer");
    kept.ForEachSound([&] {
        const std::int64_t place = kept.Number(0), number = kept.Number(1);
        // Answer 300 belongs in place 300 % 256 = 44. The check also keeps the index below within
        // `_answerPlaces`, whatever the file says.
        if (place < 0 || number < 0 || number % kAnswersKept != place)
            throw std::runtime_error("an answer is in a place that is not its own");
        _answerPlaces[std::size_t(place)] = kept.Text(2);
        _answers[std::string(kept.Text(2))] = place;
        // Counting goes on after the highest number, so the next answer replaces the oldest one
        // also after a restart.
        _answerCount = std::max(_answerCount, number + 1);
    });
}

std::optional<std::string> PlayerBook::FindAnswer(std::string_view request) {
    const auto found = _answers.find(std::string(request));
    if (found == _answers.end()) return std::nullopt;
    auto find = _database.Prepare("SELECT answer FROM answer WHERE place = ?");
    return find(found->second).Next() ? std::optional(std::string(find.Text(0))) : std::nullopt;
}

Player& PlayerBook::Open(const std::string& id) {
    if (const auto known = _players.find(id); known != _players.end()) return *known->second;
    // Damage is remembered, so the account is not read and logged again at each request. An id
    // without a row is no damage: it gets a new `Player`, which is in the file only once it has
    // been changed and kept.
    if (_unreadable.contains(id)) throw Unreadable("an account of the book cannot be read");
    try {
        return *_players.emplace(id, Load(id)).first->second;
    } catch (const std::exception& damage) {
        _unreadable.insert(id);
        Engine::LogError("the account " + id + " cannot be read: " + damage.what());
        throw Unreadable(damage.what());
    }
}

std::unique_ptr<Player> PlayerBook::Load(const std::string& id) {
    auto player = LoadWithoutRow(id);
    auto find = _database.Prepare(kFindPlayer);
    if (!find(id).Next()) return player;
    // Without a row the player stays new, but has the machines and records that were found under
    // the id.
    player->_isNew = false;
    int column = 0;
    ForEachBalance(player->balances, [&](auto& balance) { ReadBalance(find, column++, balance); });
    // `IsChanged` compares with this copy. Without it, an account that was merely read would be
    // written back.
    player->_savedBalances = player->balances;
    ReadRecord(boost::json::parse(find.Text(column)), player->_details);
    return player;
}

std::unique_ptr<Player> PlayerBook::LoadWithoutRow(const std::string& id) {
    auto player = std::make_unique<Player>(id);
    player->_marks = LoadShelf(MarksOf(id));
    player->_personal = LoadShelf(PersonalOf(id));
    auto machines = _database.Prepare("SELECT name, state FROM machine WHERE player = ?");
    for (machines(id); machines.Next();) {
        const std::string name(machines.Text(0));
        MachineState& state = player->_machines[name];
        try {
            ReadRecord(boost::json::parse(machines.Text(1)), state);
        } catch (const std::exception& damage) {
            Engine::LogError("the state of " + name + " cannot be read: " + damage.what());
            state = {};
            // Nearly all machines with a state are, and the player may have paid for this one.
            state.unlocked = true;
            // `Save` puts the damaged row aside before it overwrites it. That happens only when
            // the machine is changed; until then the row stays as it is.
            player->_machinesDamaged.insert(name);
        }
    }
    return player;
}

Player& PlayerBook::Mend(const std::string& id, const std::function<void(Player&)>& begin) {
    auto player = LoadWithoutRow(id);
    // First the account is filled as `begin` wants it, then whatever is sound in the old row
    // replaces those values.
    begin(*player);
    player->_isNew = false;
    // Makes `Save` put the old row aside and write a whole new one.
    player->_isRowDamaged = true;
    auto find = _database.Prepare(kFindPlayer);
    if (find(id).Next()) {
        int column = 0;
        const auto ifSound = [](const auto& read) {
            try {
                read();
            } catch (const std::exception&) {
                // The value keeps its default.
            }
        };
        // The column is counted on before `ReadBalance` can throw, so a bad balance does not shift
        // those after it.
        ForEachBalance(player->balances,
                       [&](auto& balance) { ifSound([&] { ReadBalance(find, column++, balance); }); });
        ifSound([&] {
            // Read into a separate object, so that details which break off halfway leave those
            // from `begin` untouched.
            PlayerDetails details;
            ReadRecord(boost::json::parse(find.Text(column)), details);
            player->ChangeDetails() = details;
        });
    }
    // Only now, so the account stays refused if `begin` throws.
    _unreadable.erase(id);
    return *(_players[id] = std::move(player));
}

RecordShelf& PlayerBook::Shelf(const std::string& kind) {
    const auto known = _shared.find(kind);
    // The shelf is loaded before its entry is made, so a failure to read leaves no empty shelf
    // behind that would pass for the real one.
    return known != _shared.end() ? known->second : _shared[kind] = LoadShelf(SharedOf(kind));
}

RecordShelf PlayerBook::LoadShelf(const std::string& name) {
    RecordShelf shelf;
    auto records = _database.Prepare("SELECT name, value FROM record WHERE shelf = ?");
    for (records(name); records.Next();)
        shelf.Load(std::string(records.Text(0)), std::string(records.Text(1)));
    return shelf;
}

std::string PlayerBook::FindByFacebook(const std::string& user) {
    // `json_extract` fails on malformed JSON, and one damaged row would end the search for
    // everybody. The CASE gives NULL for such a row, which is no match. Accounts that were merged
    // into others are passed over.
    auto find = _database.Prepare(
        "SELECT id FROM player WHERE CASE WHEN json_valid(details) THEN "
        "json_extract(details, '$.facebookId') = ? AND json_extract(details, '$.mergedInto') = '' END");
    return find(user).Next() ? std::string(find.Text(0)) : std::string();
}

bool PlayerBook::Has(const std::string& id) {
    const auto known = _players.find(id);
    // `Open` makes an object for any id, so being in memory proves nothing. A new player counts
    // only once `created` is set.
    if (known != _players.end()) return !known->second->IsNew() || known->second->Details().created != 0;
    return _database.Prepare("SELECT 1 FROM player WHERE id = ?")(id).Next();
}

bool PlayerBook::HasTracesOf(const std::string& id) {
    return _database.Prepare("SELECT 1 FROM machine WHERE player = ?")(id).Next();
}

Player* PlayerBook::FindPlayer(const std::string& id) {
    // `Has` comes first, so that asking for an unknown id does not add an empty account to
    // `_players`.
    if (_unreadable.contains(id) || !Has(id)) return nullptr;
    try {
        Player& player = Open(id);
        return player.Details().mergedInto.empty() ? &player : nullptr;
    } catch (const Unreadable&) {
        return nullptr;  // players are told about the damage when they open their own accounts
    }
}

std::vector<Player*> PlayerBook::Everybody() {
    // The whole table is read once. From then on `_players` is complete, until accounts are
    // dropped from it and the flag is reset.
    if (!std::exchange(_hasMetEverybody, true))
        for (auto ids = _database.Prepare("SELECT id FROM player"); ids.Next();)
            FindPlayer(std::string(ids.Text(0)));
    std::vector<Player*> players;
    for (const auto& [id, player] : _players)
        if (player->Details().created != 0 && player->Details().mergedInto.empty())
            players.push_back(player.get());
    return players;
}

void PlayerBook::Add(const std::string& player, SpinEntry spin) {
    // Waits in memory until `Write`. `LastWin` asks the table, so it does not count this spin
    // before then.
    _spins.emplace_back(player, std::move(spin));
}

Coins PlayerBook::LastWin(const std::string& player) {
    // Adds up everything from the last paid spin on. If that one won 50, and a spin without a bet
    // after it won 30 and was awarded 20, the sum is 100.
    auto sum = _database.Prepare(
        "SELECT sum(win + award) FROM spin WHERE player = ?1 AND number >= "
        "(SELECT number FROM spin WHERE player = ?1 AND bet > 0 ORDER BY number DESC LIMIT 1)");
    return sum(player).Next() ? sum.Number(0) : 0;
}

boost::json::object PlayerBook::TellAll(const std::string& id) {
    const Player& player = Open(id);
    boost::json::object all = {{"balances", boost::json::value_from(player.balances)},
                               {"profile", boost::json::value_from(player._details)},
                               {"machines", boost::json::value_from(player._machines)}};
    boost::system::error_code isDamaged;
    for (const RecordShelf* shelf : {&player._marks, &player._personal})
        for (const std::string& name : shelf->Names())
            if (auto record = boost::json::parse(shelf->Text(name), isDamaged); !isDamaged)
                all[name] = record;

    // "shared " has 7 characters, so the kind begins at the 8th, as `substr` counts from 1. The
    // '~' sorts after letters and digits and so closes the range of shelves with this prefix.
    const std::string kind = SharedOf("");
    auto shared = _database.Prepare(
        "SELECT substr(shelf, ?2), name, value FROM record "
        "WHERE shelf >= ?1 AND shelf < ?1 || '~' AND instr(name || value, ?3)");
    for (shared(kind, std::int64_t(kind.size() + 1), id); shared.Next();) {
        auto record = boost::json::parse(shared.Text(2), isDamaged);
        if (isDamaged) continue;
        // The query finds records that mention the player anywhere, and these may also tell of
        // others, who are taken out here.
        KeepOwnEntry(record, id);
        auto& records = all[shared.Text(0)];
        // A kind that comes up for the first time is null here. Its further records join the same
        // object under their own names.
        if (!records.is_object()) records.emplace_object();
        records.get_object()[shared.Text(1)] = std::move(record);
    }

    auto& spins = all["spins"].emplace_array();  // the latest first
    auto kept = _database.Prepare(
        "SELECT machine, bet, win, award, experience, at FROM spin WHERE player = ? ORDER BY number DESC");
    for (kept(id); kept.Next();)
        spins.push_back(
            boost::json::value_from(SpinEntry{std::string(kept.Text(0)), kept.Number(1), kept.Number(2),
                                              kept.Number(3), kept.Number(4), kept.Number(5)}));
    return all;
}

bool PlayerBook::IsChanged() const {
    // The clock is left out, so time that passes is no reason to write. It is saved along with the
    // next `Write`.
    return !_spins.empty() ||
           std::ranges::any_of(_players, [](const auto& entry) { return entry.second->IsChanged(); }) ||
           std::ranges::any_of(_shared, [](const auto& entry) { return entry.second.IsTouched(); });
}

void PlayerBook::Keep(std::string_view request, std::string_view answer) try {
    // The wish to wait for the disk holds for one `Keep` only and is used up even if that fails.
    _database.WaitForDisk(std::exchange(_waitsForDisk, false));
    Write(request, answer);
} catch (...) {
    // Everything in memory may have been changed, so it is read from the file again.
    _spins.clear();
    // `Save` marks things as saved before the transaction is committed. After a failure these
    // marks are wrong, and with the objects kept, the changes would never be written.
    _players.clear();
    _hasMetEverybody = false;
    _shared.clear();
    LoadAnswers();
    throw;
}

void PlayerBook::Write(std::string_view request, std::string_view answer) {
    // Changes and answer must be in the file together. With the changes alone, a request that is
    // sent again would be carried out twice; with the answer alone, its effect would be lost.
    Transaction transaction(_database);
    for (auto& [id, player] : _players)
        if (player->IsChanged()) Save(*player);
    for (auto& [kind, shelf] : _shared) Save(SharedOf(kind), shelf);
    for (const auto& [player, spin] : _spins)
        _addSpin(player, spin.machine, spin.bet, spin.win, spin.award, spin.experience, spin.at).Run();
    _spins.clear();
    if (!request.empty()) SaveAnswer(request, answer);
    _saveClock(_latest, _ahead).Run();
    transaction.Commit();
}

void PlayerBook::Save(Player& player) {
    const bool isRowDamaged = std::exchange(player._isRowDamaged, false);
    if (isRowDamaged) _database.PutRowsAside("player", "id = ?", player.Id());
    // A row that was put aside is gone from the table, so it is written whole like that of a new
    // player, even if nothing differs.
    const bool isNew = std::exchange(player._isNew, false) || isRowDamaged;
    if (isNew || player._detailsChanged) _saveDetails(player.Id(), WriteRecord(player._details)).Run();
    player._detailsChanged = false;

    const auto& has = player.balances;
    if (isNew || has != player._savedBalances)
        _savePlayer(has.coins, has.experience, has.level, has.vault, has.keys, has.leaguePoints,
                    has.rewardPoints, has.vaultsOpened, player.Id())
            .Run();
    player._savedBalances = has;

    for (const auto& machine : player._machinesChanged) {
        // Only the first time: once the damaged state is replaced, later changes overwrite a sound
        // row.
        if (player._machinesDamaged.erase(machine) > 0)
            _database.PutRowsAside("machine", "player = ? AND name = ?", player.Id(), machine);
        _saveMachine(player.Id(), machine, WriteRecord(player._machines[machine])).Run();
    }
    player._machinesChanged.clear();
    Save(MarksOf(player.Id()), player._marks);
    Save(PersonalOf(player.Id()), player._personal);
    // Deleting comes last, so that it also reaches the player's row and personal records that were
    // put aside just above.
    if (!std::exchange(player._isForgotten, false)) return;
    // A request that is sent again is still known, but its answer tells no more of the player.
    _database
        .Prepare(
            "UPDATE answer SET answer = json_object('@class', json_extract(answer, '$.@class'), "
            "'requestId', json_extract(answer, '$.requestId')) "
            "WHERE json_valid(answer) AND instr(request || answer, ?)")(player.Id())
        .Run();
    _database.DeleteRowsAside("player", "id = ?", player.Id());
    // Also the records of others that name this player.
    _database.DeleteRowsAside("record", "shelf = ? OR instr(name || value, ?)", PersonalOf(player.Id()),
                              player.Id());
}

void PlayerBook::Save(const std::string& name, RecordShelf& shelf) {
    for (const auto& [record, text, replacesDamaged] : shelf.TakeChanges()) {
        if (replacesDamaged) _database.PutRowsAside("record", "shelf = ? AND name = ?", name, record);
        // An empty text stands for a record that is to be removed.
        if (text.empty())
            _database.Prepare("DELETE FROM record WHERE shelf = ? AND name = ?")(name, record).Run();
        else
            _saveRecord(name, record, text).Run();
    }
}

// The newest answer takes the place of the oldest, so the table never grows.
void PlayerBook::SaveAnswer(std::string_view request, std::string_view answer) {
    // Answer 300 goes to place 44 and replaces number 44, which is 256 older.
    const std::int64_t place = _answerCount % kAnswersKept;
    _saveAnswer(place, _answerCount, request, answer).Run();
    auto& kept = _answerPlaces[std::size_t(place)];
    // `kept` still has the replaced request here. It must leave `_answers` before it is
    // overwritten, or that request would be given the answer to another one.
    _answers.erase(kept);
    kept = request;
    _answers[kept] = place;
    ++_answerCount;
}

void PlayerBook::Undo() {
    _waitsForDisk = false;
    _spins.clear();
    // Only what was changed is dropped, and the next `Open` reads it from the file again.
    // `Everybody` must then go through the table anew, as the dropped accounts are missing from
    // memory.
    if (std::erase_if(_players, [](const auto& entry) { return entry.second->IsChanged(); }) > 0)
        _hasMetEverybody = false;
    std::erase_if(_shared, [](const auto& entry) { return entry.second.IsTouched(); });
}

}  // namespace Services
