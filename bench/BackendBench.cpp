// The time for a spin of each machine, from request to reply, compared with a plain commit of the rows that
// it writes. Also measures what the town adds to it.
#include <algorithm>
#include <chrono>
#include <cstdio>
#include <filesystem>

#include <unistd.h>

#include "bench/Compare.h"
#include "engine/tasks/WorkerPool.h"
#include "services/backend/LocalBackend.h"
#include "services/backend/client/GSRequests.h"
#include "tests/support/PlayableMachines.h"

using namespace Services;

namespace {

// Plays spins through a LocalBackend and holds the time of each against a bare commit of the same
// kinds of rows. A Gambler first fills accounts.db and is destroyed, a Writer copies that file and
// takes its rows as samples, and then a new Gambler and the Writer take turns, each on its own
// file. Afterwards two Gamblers, one with the town and one without, are compared in the same way.
// Requests go out without waiting for replies, so a batch of spins ends by waiting for the
// WorkerPool, and that wait belongs to the measured time.
constexpr const char* kPlainMachine = "HarbourLights";
// The number of rounds is odd so that there is a true median: index 9 / 2 = 4 of the sorted times
// has four on either side.
constexpr int kRounds = 9, kSpinsPerRound = 2000;
// Settings gives this pair to the backend and Hear introduces the client with it, so both ends
// must use the same constants.
constexpr const char *kApiKey = "key", *kApiSecret = "secret";
const std::string kPlayer = "11111111-2222-4333-8444-555555555555";

// Spreads the time of a whole batch over its pieces: 2,000 spins in 100 ms count as 50 us each.
double Microseconds(int pieces, const std::function<void()>& work) {
    const auto start = std::chrono::steady_clock::now();
    work();
    return std::chrono::duration<double, std::micro>(std::chrono::steady_clock::now() - start).count() /
           pieces;
}

// A client that sends its requests without a pause, and ignores the replies.
class Gambler {
public:
    // Returns only after the login was sent and the pool is idle again, so that no part of it
    // falls into a measured spin.
    Gambler(const std::filesystem::path& folder, std::string machine, bool hasTown = true)
        : _machine(std::move(machine)), _backend(Settings(folder, hasTown), _mint) {
        // The callback keeps a pointer to this object, so a Gambler must stay where it was built.
        _line = _backend.Lines()(
            "", [this](const std::string& message) { Hear(message); }, [] {}, [] {},
            [](const std::string&) {});
        _line->Open();
        // Lets Hear answer the greeting before the login goes out.
        Engine::WorkerPool::WaitUntilIdle();
        Send(AuthenticationRequest().SetUserName(kPlayer).SetPassword(kPlayer).SetScriptData(Tokens()));
        Engine::WorkerPool::WaitUntilIdle();
    }

    // Builds the request once and changes only its id, so that the client adds little to the time.
    void Spin(int count) {
        LogEventRequest request("GetSpin");
        for (const auto& [name, token] : Tokens()) request.AddString(name, token.as_string());
        request.AddString("MachineName", _machine).AddNumber("BetIndex", 0);
        for (int spin = 0; spin < count; ++spin) {
            // The count goes on over calls: after a round of 2,000, the next one starts with "spin
            // 2001".
            request.SetId("spin " + std::to_string(++_spins));
            Send(request);
        }
        Engine::WorkerPool::WaitUntilIdle();
    }

private:
    // Static, because the constructor calls it before _backend exists. The values in braces go by
    // position, so their order must follow BackendSettings.
    static BackendSettings Settings(const std::filesystem::path& folder, bool hasTown) {
        BackendSettings settings{folder / "accounts.db",
                                 "build/content/backend",
                                 "content/machines",
                                 1,
                                 1'000'000'000,
                                 false,
                                 kApiKey,
                                 kApiSecret};
        settings.firstLevel = kAllMachinesOpen;
        settings.hasTown = hasTown;
        return settings;
    }
    // Issues the tokens from the mint that the backend was given too. They last an hour, which a
    // call of Spin must not exceed.
    boost::json::object Tokens() const {
        const auto expires = Engine::Now() + std::chrono::hours(1);
        return {{"ApplicationToken", _mint->Issue(TokenMint::kApplication, "game", expires)},
                {"PersonToken", _mint->Issue(TokenMint::kPerson, kPlayer, expires)}};
    }
    // Reads only the greeting, because reading replies is the client's work and not the backend's.
    void Hear(const std::string& message) {
        // The exchange returns false for the first message alone, so each later one ends here.
        if (std::exchange(_isGreeted, true)) return;
        const auto nonce = GSData::Parse(message).GetString("nonce");
        // Signing the nonce shows that the client knows the secret without sending it.
        const boost::json::object introduction = {
            {"@class", ".Connect"}, {"apiKey", kApiKey}, {"signature", GS::Hmac(*nonce, kApiSecret)}};
        _line->Send(boost::json::serialize(introduction));
    }
    // Adds the id to a copy of the data, so Spin can send the same request again under the next
    // id.
    void Send(const GSRequest& request) {
        auto message = request.Data();
        message["requestId"] = request.Id();
        _line->Send(boost::json::serialize(message));
    }

    const std::string _machine;
    // Stands before _backend, whose construction needs it.
    std::shared_ptr<const TokenMint> _mint = std::make_shared<const TokenMint>("key");
    LocalBackend _backend;
    // Stands after _backend, so that the line is destroyed first.
    std::unique_ptr<IGSSocket> _line;
    int _spins = 0;
    bool _isGreeted = false;
};

// Writes the rows of a spin that was played, and nothing else.
class Writer {
public:
    // The comma makes the copy before the database opens it. The statements are members after
    // _database because they are prepared from it.
    Writer(const std::filesystem::path& played, const std::filesystem::path& copy, std::string name)
        : _name(std::move(name)),
          _database((std::filesystem::copy_file(played, copy), copy)),
          _savePlayer(_database.Prepare("UPDATE player SET coins = ?, experience = ?, level = ?, vault = ?, "
                                        "keys = ?, league_points = ?, "
                                        "reward_points = ?, vaults_opened = ? WHERE id = ?")),
          _saveMachine(_database.Prepare("INSERT OR REPLACE INTO machine VALUES (?, ?, ?)")),
          _addSpin(_database.Prepare("INSERT INTO spin (player, machine, bet, win, award, experience, at) "
                                     "VALUES (?, ?, ?, ?, ?, ?, ?)")),
          _saveAnswer(_database.Prepare("INSERT OR REPLACE INTO answer VALUES (?, ?, ?, ?)")) {
        _database.WaitForDisk(false);  // a spin doesn't, either
        // Answers are read into memory here, so that Write spends its time on writing alone.
        auto answers = _database.Prepare("SELECT request, answer FROM answer ORDER BY place");
        while (answers.Next()) _answers.emplace_back(answers.Text(0), answers.Text(1));
        auto machine = _database.Prepare("SELECT state FROM machine WHERE name = ?");
        if (machine(_name).Next()) _machine = machine.Text(0);
        // Without this check, the bench would take the time of refused requests for that of spins.
        if (!_database.Prepare("SELECT 1 FROM spin WHERE machine = ?")(_name).Next())
            throw std::runtime_error("the spins of " + _name + " were refused");
    }

    void Write(int count) {
        for (std::int64_t spin = 0; spin < count; ++spin) {
            // Goes round the sample answers: with 50 of them, spin 53 writes to place 3 again.
            const auto place = std::size_t(spin) % _answers.size();
            // One transaction for each spin, because the cost of a commit is what is to be
            // measured.
            Transaction transaction(_database);
            _savePlayer(1'000'000 + spin, spin, 5, 20'000 + spin, 0, 0, 0, 0, kPlayer).Run();
            _saveMachine(kPlayer, _name, _machine).Run();
            _addSpin(kPlayer, _name, 100, spin, 0, 100, 1'785'000'000 + spin).Run();
            _saveAnswer(std::int64_t(place), spin, _answers[place].first, _answers[place].second).Run();
            transaction.Commit();
        }
    }

private:
    const std::string _name;
    Database _database;
    Statement _savePlayer, _saveMachine, _addSpin, _saveAnswer;
    std::vector<std::pair<std::string, std::string>> _answers;
    std::string _machine;
};

// Measures spins and commits in turns, and returns the median of each.
std::pair<double, double> SpinAndCommit(const std::filesystem::path& folder, const std::string& machine) {
    std::filesystem::create_directories(folder);
    Gambler(folder, machine).Spin(kSpinsPerRound);  // closed at once, so that the file is complete
    Writer writer(folder / "accounts.db", folder / "copy.db", machine);
    // Opened only after the Writer has made its copy, so that nothing writes to the file
    // meanwhile.
    Gambler player(folder, machine);
    std::vector<double> spins, commits;
    for (int round = 0; round < kRounds; ++round) {
        // Alternating the two lets other load on the machine hit both.
        spins.push_back(Microseconds(kSpinsPerRound, [&] { player.Spin(kSpinsPerRound); }));
        commits.push_back(Microseconds(kSpinsPerRound, [&] { writer.Write(kSpinsPerRound); }));
    }
    std::ranges::sort(spins);
    std::ranges::sort(commits);
    return {spins[kRounds / 2], commits[kRounds / 2]};
}

}  // namespace

int main(int count, char** arguments) {
    const auto folder =
        std::filesystem::temp_directory_path() / ("backend-bench-" + std::to_string(::getpid()));
    for (const std::string& machine : PlayableMachines()) {
        const auto [spin, commit] = SpinAndCommit(folder / machine, machine);
        const std::string what = machine + ": a spin with the book / a bare commit of its rows";
        // A spin may take twice as long as its commit: 90 us against 50 us is 1.8 and passes, 110
        // us is 2.2 and does not.
        Bench::Hold(what.c_str(), 2, spin, commit, "us");
    }
    {
        for (const char* name : {"town", "lonely"}) std::filesystem::create_directories(folder / name);
        // Both are logged in before the first measure. The block around them closes their backends
        // before the folder is removed.
        Gambler inTown(folder / "town", kPlainMachine), lonely(folder / "lonely", kPlainMachine, false);
        Bench::Compare("spins with the town alive, and without", 1.2, kRounds,
                       {[] {}, [&] { inTown.Spin(kSpinsPerRound); }},
                       {[] {}, [&] { lonely.Spin(kSpinsPerRound); }});
    }
    std::filesystem::remove_all(folder);
    return Bench::Result(count, arguments);
}
