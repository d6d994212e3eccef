// How many spins the backend decides in a second, and what a spin costs from request to reply beside a bare
// commit of the rows that it writes. Also what the town adds to it. Ends in an error if a ratio is beyond its
// limit.
#include <algorithm>
#include <chrono>
#include <cstdio>
#include <filesystem>

#include <unistd.h>

#include "bench/Compare.h"
#include "engine/tasks/WorkerPool.h"
#include "services/backend/LocalBackend.h"
#include "services/backend/client/GSRequests.h"
#include "services/backend/spins/MachineModels.h"

using namespace Services;

namespace {

constexpr double kMostRatio = 1.5;
constexpr int kRounds = 9, kSpinsPerRound = 2000;
constexpr const char *kApiKey = "key", *kApiSecret = "secret";
const std::string kPlayer = "11111111-2222-4333-8444-555555555555";

double Microseconds(int pieces, const std::function<void()>& work) {
    const auto start = std::chrono::steady_clock::now();
    work();
    return std::chrono::duration<double, std::micro>(std::chrono::steady_clock::now() - start).count() /
           pieces;
}

void MeasureDecisions(const char* name) {
    const SlotMachine machine =
        MachineModels(std::filesystem::path("content/machines") / name / "models").Machine();
    Chance chance(1);
    SpinResult result;
    constexpr int kSpins = 300'000;
    double best = 1e9;
    for (int round = 0; round < 5; ++round)
        best = std::min(best, Microseconds(kSpins, [&] {
                            for (int spin = 0; spin < kSpins; ++spin) machine.Spin(100, chance, result);
                        }));
    std::printf("%s: %.2f million spins a second without the book\n", name, 1 / best);
}

// An application that sends its requests in one go and lets the replies pass.
class Gambler {
public:
    explicit Gambler(const std::filesystem::path& folder, bool hasTown = true)
        : _backend(Settings(folder, hasTown), _mint) {
        _line = _backend.Lines()(
            "", [this](const std::string& message) { Hear(message); }, [] {}, [] {},
            [](const std::string&) {});
        _line->Open();
        Engine::WorkerPool::WaitUntilIdle();
        Send(AuthenticationRequest().SetUserName(kPlayer).SetPassword(kPlayer).SetScriptData(Tokens()));
        Engine::WorkerPool::WaitUntilIdle();
    }

    void Spin(int count) {
        LogEventRequest request("GetSpin");
        for (const auto& [name, token] : Tokens()) request.AddString(name, token.as_string());
        request.AddString("MachineName", "HarbourLights").AddNumber("BetIndex", 0);
        for (int spin = 0; spin < count; ++spin) {
            request.SetId("spin " + std::to_string(++_spins));
            Send(request);
        }
        Engine::WorkerPool::WaitUntilIdle();
    }

private:
    static BackendSettings Settings(const std::filesystem::path& folder, bool hasTown) {
        BackendSettings settings{folder / "accounts.db",
                                 "content/backend",
                                 "content/machines",
                                 1,
                                 1'000'000'000,
                                 false,
                                 kApiKey,
                                 kApiSecret};
        settings.hasTown = hasTown;
        return settings;
    }
    boost::json::object Tokens() const {
        const auto expires = Engine::Now() + std::chrono::hours(1);
        return {{"ApplicationToken", _mint->Issue(TokenMint::kApplication, "game", expires)},
                {"PersonToken", _mint->Issue(TokenMint::kPerson, kPlayer, expires)}};
    }
    // Only the greeting is read: what becomes of a reply is the client's cost.
    void Hear(const std::string& message) {
        if (std::exchange(_isGreeted, true)) return;
        const auto nonce = GSData::Parse(message).GetString("nonce");
        const boost::json::object introduction = {
            {"@class", ".Connect"}, {"apiKey", kApiKey}, {"signature", GS::Hmac(*nonce, kApiSecret)}};
        _line->Send(boost::json::serialize(introduction));
    }
    void Send(const GSRequest& request) {
        auto message = request.Data();
        message["requestId"] = request.Id();
        _line->Send(boost::json::serialize(message));
    }

    std::shared_ptr<const TokenMint> _mint = std::make_shared<const TokenMint>("key");
    LocalBackend _backend;
    std::unique_ptr<IGSSocket> _line;
    int _spins = 0;
    bool _isGreeted = false;
};

// Writes the rows of spins that were played, and does nothing else.
class Writer {
public:
    Writer(const std::filesystem::path& played, const std::filesystem::path& copy)
        : _database((std::filesystem::copy_file(played, copy), copy)),
          _savePlayer(_database.Prepare("UPDATE player SET coins = ?, experience = ?, level = ?, vault = ?, "
                                        "keys = ?, league_points = ?, "
                                        "reward_points = ?, vaults_opened = ? WHERE id = ?")),
          _saveMachine(_database.Prepare("INSERT OR REPLACE INTO machine VALUES (?, ?, ?)")),
          _addSpin(_database.Prepare("INSERT INTO spin (player, machine, bet, win, award, experience, at) "
                                     "VALUES (?, ?, ?, ?, ?, ?, ?)")),
          _saveAnswer(_database.Prepare("INSERT OR REPLACE INTO answer VALUES (?, ?, ?, ?)")) {
        auto answers = _database.Prepare("SELECT request, answer FROM answer ORDER BY place");
        while (answers.Next()) _answers.emplace_back(answers.Text(0), answers.Text(1));
        auto machine = _database.Prepare("SELECT state FROM machine WHERE name = 'HarbourLights'");
        if (machine.Next()) _machine = machine.Text(0);
    }

    void Write(int count) {
        for (std::int64_t spin = 0; spin < count; ++spin) {
            const auto place = std::size_t(spin) % _answers.size();
            Transaction transaction(_database);
            _savePlayer(1'000'000 + spin, spin, 5, 20'000 + spin, 0, 0, 0, 0, kPlayer).Run();
            _saveMachine(kPlayer, "HarbourLights", _machine).Run();
            _addSpin(kPlayer, "HarbourLights", 100, spin, 0, 100, 1'785'000'000 + spin).Run();
            _saveAnswer(std::int64_t(place), spin, _answers[place].first, _answers[place].second).Run();
            transaction.Commit();
        }
    }

private:
    Database _database;
    Statement _savePlayer, _saveMachine, _addSpin, _saveAnswer;
    std::vector<std::pair<std::string, std::string>> _answers;
    std::string _machine;
};

}  // namespace

int main() {
    MeasureDecisions("HarbourLights");
    MeasureDecisions("PearlDivers");

    const auto folder =
        std::filesystem::temp_directory_path() / ("backend-bench-" + std::to_string(::getpid()));
    std::filesystem::create_directories(folder);
    std::vector<double> spins, commits;
    {
        {
            Gambler(folder).Spin(kSpinsPerRound);
        }  // closed, so that the file holds everything
        Writer writer(folder / "accounts.db", folder / "copy.db");
        Gambler player(folder);
        for (int round = 0; round < kRounds; ++round) {
            spins.push_back(Microseconds(kSpinsPerRound, [&] { player.Spin(kSpinsPerRound); }));
            commits.push_back(Microseconds(kSpinsPerRound, [&] { writer.Write(kSpinsPerRound); }));
        }
    }
    {
        std::filesystem::create_directories(folder / "lonely");
        Gambler inTown(folder), lonely(folder / "lonely", false);
        lonely.Spin((kRounds + 1) * kSpinsPerRound);  // as far as the other has come
        Bench::Compare("spins with the town alive, and without", 1.2, kRounds,
                       {[] {}, [&] { inTown.Spin(kSpinsPerRound); }},
                       {[] {}, [&] { lonely.Spin(kSpinsPerRound); }});
    }
    std::filesystem::remove_all(folder);
    std::ranges::sort(spins);
    std::ranges::sort(commits);
    const double spin = spins[kRounds / 2], commit = commits[kRounds / 2];
    std::printf(
        "a spin with the book %.0f us, a bare commit of its rows %.0f us, ratio %.2f (at most %.1f)\n", spin,
        commit, spin / commit, kMostRatio);
    return spin / commit <= kMostRatio && Bench::isWithinLimits ? 0 : 1;
}
