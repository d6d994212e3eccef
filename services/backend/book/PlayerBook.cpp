#include "services/backend/book/PlayerBook.h"

#include "services/backend/book/RecordJson.h"

namespace Services {
namespace {

// A request is sent again within minutes, so the last answers are enough.
constexpr std::int64_t kAnswersKept = 256;

// What a feature keeps needs no step: see `RecordShelf`.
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
};

std::string MarksOf(const std::string& player) { return "marks " + player; }
std::string PersonalOf(const std::string& player) { return "personal " + player; }
std::string SharedOf(const std::string& kind) { return "shared " + kind; }

Database Opened(const std::filesystem::path& file) {
    Database database(file);
    database.Upgrade(kBookSteps);
    return database;
}

}  // namespace

PlayerBook::PlayerBook(const std::filesystem::path& file)
    : _database(Opened(file)),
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
      _saveClock(
          _database.Prepare("UPDATE clock SET latest = ?1, ahead = ?2 WHERE latest <> ?1 OR ahead <> ?2")) {
    LoadAnswers();
    for (auto clock = _database.Prepare("SELECT latest, ahead FROM clock"); clock.Next();) {
        _latest = clock.Number(0);
        _ahead = clock.Number(1);
    }
}

Seconds PlayerBook::Now(Seconds deviceTime) {
    // A device that has caught up is believed again, but only at a start: the game knows the difference.
    if (!std::exchange(_hasToldTime, true) && deviceTime >= _latest) _ahead = 0;
    _ahead = std::max(_ahead, _latest - deviceTime);
    return _latest = deviceTime + _ahead;
}

void PlayerBook::LoadAnswers() {
    _answers.clear();
    _answerPlaces.assign(kAnswersKept, {});
    _answerCount = 0;
    auto kept = _database.Prepare("SELECT place, number, request FROM answer");
    while (kept.Next()) {
        _answerPlaces[std::size_t(kept.Number(0))] = kept.Text(2);
        _answers[std::string(kept.Text(2))] = kept.Number(0);
        _answerCount = std::max(_answerCount, kept.Number(1) + 1);
    }
}

std::optional<std::string> PlayerBook::FindAnswer(std::string_view request) {
    const auto found = _answers.find(std::string(request));
    if (found == _answers.end()) return std::nullopt;
    auto find = _database.Prepare("SELECT answer FROM answer WHERE place = ?");
    return find(found->second).Next() ? std::optional(std::string(find.Text(0))) : std::nullopt;
}

Player& PlayerBook::Open(const std::string& id) {
    if (const auto known = _players.find(id); known != _players.end()) return *known->second;
    try {
        return *_players.emplace(id, Load(id)).first->second;
    } catch (const std::exception& error) {
        throw std::runtime_error(std::string("an account of the book cannot be read: ") + error.what());
    }
}

std::unique_ptr<Player> PlayerBook::Load(const std::string& id) {
    auto player = std::make_unique<Player>(id);
    player->_marks = LoadShelf(MarksOf(id));
    player->_personal = LoadShelf(PersonalOf(id));
    auto find = _database.Prepare(
        "SELECT coins, experience, level, vault, keys, league_points, reward_points, vaults_opened, details "
        "FROM player WHERE id = ?");
    if (!find(id).Next()) return player;
    player->_isNew = false;

    auto& balances = player->balances;
    balances.coins = find.Number(0);
    balances.experience = find.Number(1);
    balances.level = int(find.Number(2));
    balances.vault = find.Number(3);
    balances.keys = find.Number(4);
    balances.leaguePoints = find.Number(5);
    balances.rewardPoints = find.Number(6);
    balances.vaultsOpened = int(find.Number(7));
    player->_savedBalances = balances;
    ReadRecord(boost::json::parse(find.Text(8)), player->_details);
    auto machines = _database.Prepare("SELECT name, state FROM machine WHERE player = ?");
    machines(id);
    while (machines.Next())
        ReadRecord(boost::json::parse(machines.Text(1)), player->_machines[std::string(machines.Text(0))]);
    return player;
}

RecordShelf& PlayerBook::Shelf(const std::string& kind) {
    const auto known = _shared.find(kind);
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
    auto find = _database.Prepare(
        "SELECT id FROM player WHERE json_extract(details, '$.facebookId') = ? "
        "AND json_extract(details, '$.mergedInto') = ''");
    return find(user).Next() ? std::string(find.Text(0)) : std::string();
}

bool PlayerBook::Has(const std::string& id) {
    const auto known = _players.find(id);
    if (known != _players.end()) return !known->second->IsNew() || known->second->Details().created != 0;
    return _database.Prepare("SELECT 1 FROM player WHERE id = ?")(id).Next();
}

Player* PlayerBook::FindPlayer(const std::string& id) {
    if (!Has(id)) return nullptr;
    Player& player = Open(id);
    return player.Details().mergedInto.empty() ? &player : nullptr;
}

std::vector<Player*> PlayerBook::Everybody() {
    if (!std::exchange(_hasMetEverybody, true))
        for (auto ids = _database.Prepare("SELECT id FROM player"); ids.Next();) try {
                Open(std::string(ids.Text(0)));
            } catch (const std::runtime_error&) {
                // He is told when he comes himself.
            }
    std::vector<Player*> players;
    for (const auto& [id, player] : _players)
        if (player->Details().created != 0 && player->Details().mergedInto.empty())
            players.push_back(player.get());
    return players;
}

void PlayerBook::Add(const std::string& player, SpinEntry spin) {
    _spins.emplace_back(player, std::move(spin));
}

bool PlayerBook::IsChanged() const {
    return !_spins.empty() ||
           std::ranges::any_of(_players, [](const auto& entry) { return entry.second->IsChanged(); }) ||
           std::ranges::any_of(_shared, [](const auto& entry) { return entry.second.IsTouched(); });
}

void PlayerBook::Keep(std::string_view request, std::string_view answer) try {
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
} catch (...) {
    // Only the file knows what holds now.
    _spins.clear();
    _players.clear();
    _hasMetEverybody = false;
    _shared.clear();
    LoadAnswers();
    throw;
}

void PlayerBook::Save(Player& player) {
    const bool isNew = std::exchange(player._isNew, false);
    if (isNew || player._detailsChanged) _saveDetails(player.Id(), WriteRecord(player._details)).Run();
    player._detailsChanged = false;

    const auto& has = player.balances;
    if (isNew || has != player._savedBalances)
        _savePlayer(has.coins, has.experience, has.level, has.vault, has.keys, has.leaguePoints,
                    has.rewardPoints, has.vaultsOpened, player.Id())
            .Run();
    player._savedBalances = has;

    for (const auto& machine : player._machinesChanged)
        _saveMachine(player.Id(), machine, WriteRecord(player._machines[machine])).Run();
    player._machinesChanged.clear();
    Save(MarksOf(player.Id()), player._marks);
    Save(PersonalOf(player.Id()), player._personal);
}

void PlayerBook::Save(const std::string& name, RecordShelf& shelf) {
    for (const auto& [record, text] : shelf.TakeChanges()) {
        if (text.empty())
            _database.Prepare("DELETE FROM record WHERE shelf = ? AND name = ?")(name, record).Run();
        else
            _saveRecord(name, record, text).Run();
    }
}

// The places are used in turn, so the table never grows.
void PlayerBook::SaveAnswer(std::string_view request, std::string_view answer) {
    const std::int64_t place = _answerCount % kAnswersKept;
    _saveAnswer(place, _answerCount, request, answer).Run();
    auto& kept = _answerPlaces[std::size_t(place)];
    _answers.erase(kept);
    kept = request;
    _answers[kept] = place;
    ++_answerCount;
}

void PlayerBook::Undo() {
    _spins.clear();
    if (std::erase_if(_players, [](const auto& entry) { return entry.second->IsChanged(); }) > 0)
        _hasMetEverybody = false;
    std::erase_if(_shared, [](const auto& entry) { return entry.second.IsTouched(); });
}

}  // namespace Services
