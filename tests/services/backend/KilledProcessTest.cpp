#include <gtest/gtest.h>

#include <csignal>
#include <cstdio>
#include <cstdlib>

#include <fcntl.h>
#include <sys/wait.h>
#include <unistd.h>

#include "services/storage/Database.h"
#include "tests/services/backend/LocalGame.h"

namespace Services {
namespace {

constexpr const char* kFolder = "KILLED_PROCESS_FOLDER";
constexpr const char* kFirstSpin = "KILLED_PROCESS_FIRST_SPIN";
constexpr int kSpins = 1000;

// Runs in the process that is killed. It plays, and reports each spin that was answered, with the coins after
// it.
TEST(KilledProcess, Plays) {
    const char* folder = std::getenv(kFolder);
    if (!folder) return;  // started by the next test
    const int first = std::atoi(std::getenv(kFirstSpin));
    LocalGame game(folder);
    game.Start(std::uint64_t(first));
    game.LogIn();
    for (int spin = first; spin <= kSpins; ++spin) {
        auto request = game.Event("GetSpin", {{"MachineName", "HarbourLights"}, {"BetIndex", 0}});
        request.SetId("spin " + std::to_string(spin));
        const auto player = game.Ask(request, 2).ScriptData().GetGSData("player");
        const auto report = fmt::format("spin {} {}", spin, player.GetLong("currency1").value_or(-1));
        const auto line = fmt::format("{:<63}\n", report);  // 64 bytes; 64 such lines fill the pipe
        if (::write(3, line.data(), line.size()) < 0) break;
        if (spin % 10 == 0) game.Backend().EmptyLog();  // as if the player had left the game
    }
    ::_exit(0);
}

// Starts that process, and kills it when it has reported this many spins. Returns the last spin that it has
// reported.
std::pair<int, Coins> PlayAndKill(const std::string& folder, int first, int spins) {
    int ends[2];
    if (::pipe(ends) != 0) return {};
    // A small pipe stops the player if this process falls too far behind with reading.
    ::fcntl(ends[1], F_SETPIPE_SZ, 4096);
    const pid_t child = ::fork();
    if (child == 0) {
        ::dup2(ends[1], 3);
        ::setenv(kFolder, folder.c_str(), 1);
        ::setenv(kFirstSpin, std::to_string(first).c_str(), 1);
        ::execl("/proc/self/exe", "test", "--gtest_filter=KilledProcess.Plays", "--gtest_brief=1", nullptr);
        ::_exit(1);
    }
    ::close(ends[1]);
    std::FILE* reports = ::fdopen(ends[0], "r");
    int spin = first - 1;
    long long coins = 0;
    while (spins-- > 0 && std::fscanf(reports, "spin %d %lld\n", &spin, &coins) == 2) {
    }
    ::kill(child, SIGKILL);
    // Reports that arrive during the kill count too.
    while (std::fscanf(reports, "spin %d %lld\n", &spin, &coins) == 2) {
    }
    std::fclose(reports);
    ::waitpid(child, nullptr, 0);
    return {spin, coins};
}

TEST(KilledProcess, LosesAndDoublesNothing) {
    const auto folder =
        std::filesystem::path(testing::TempDir()) / ("killed-process-" + std::to_string(::getpid()));
    std::filesystem::remove_all(folder);
    int answered = 0, rounds = 0;
    for (; answered < kSpins && rounds < 100; ++rounds) {
        const auto [last, coins] = PlayAndKill(folder, answered + 1, 17 + 13 * (rounds % 11));
        ASSERT_GT(last, answered) << "the process did not play";
        answered = last;

        // The last spin that was answered has to be in the book. One more may be there, whose answer was
        // still on its way.
        Database book(folder / "accounts.db");
        auto sums = book.Prepare("SELECT count(*), sum(win + award - bet) FROM spin");
        auto account = book.Prepare("SELECT coins FROM player");
        ASSERT_TRUE(sums().Next() && account().Next());
        EXPECT_EQ(account.Number(0), LocalGame::kCoins + sums.Number(1));
        const auto booked = sums.Number(0);
        EXPECT_TRUE(booked == answered || booked == answered + 1) << booked << " of " << answered;
        if (booked == answered) EXPECT_EQ(account.Number(0), coins);
    }
    EXPECT_EQ(answered, kSpins);
    EXPECT_GT(rounds, 5);
    Database book(folder / "accounts.db");
    auto count = book.Prepare("SELECT count(*) FROM spin");
    EXPECT_TRUE(count().Next() && count.Number(0) == kSpins);
    std::filesystem::remove_all(folder);
}

}  // namespace
}  // namespace Services
