/*
 * Checks that the win of a bonus choice reaches the account exactly once, however the choice is
 * sent, answered, abandoned or cut off. A test opens a choice with a FreeSpins spin, disturbs it
 * and compares the coins with those of a twin, which has the same seed and chooses without
 * trouble. State outlives the process in a folder, so a new player can take over the account of a
 * killed one.
 */
#include <gtest/gtest.h>

#include <csignal>
#include <cstdlib>

#include <unistd.h>

#include "tests/services/backend/LocalGame.h"

namespace Services {
namespace {

// A player on a machine whose bonus offers a choice. With the same seed, each such player gets the same
// choice.
class Chooser : public LocalGame {
public:
    static constexpr const char* kMachine = "CustomsHouse";

    // A process that the test starts, in order to kill it, uses the same folder as the test.
    static std::filesystem::path Folder(const char* name) {
        ::setenv("CHOICES_OWNER", std::to_string(::getpid()).c_str(), 0);
        // The setenv above does not overwrite, so a child process inherits the id of the test's
        // process and arrives at the same folder, although its own id differs.
        return std::filesystem::path(testing::TempDir()) / (name + std::string(std::getenv("CHOICES_OWNER")));
    }
    explicit Chooser(const char* name = "choices-") : LocalGame(Folder(name)) {
        _firstLevel = 40;
        Start();
        LogIn();
    }
    // A process killed by a signal does not get here, so its folder stays for the next player.
    ~Chooser() {
        Stop();
        std::filesystem::remove_all(_folder);
    }

    GSData Spin(const char* outcome) {
        _backend->SetOutcome(outcome);
        return AskEvent("GetSpin", {{"MachineName", kMachine}, {"BetIndex", 0}});
    }
    LogEventRequest Choice(boost::json::value index, const char* machine = kMachine) const {
        return Event("GetContinuedSpin", {{"MachineName", machine}, {"Choice", {{"choiceIndex", index}}}});
    }
    Coins WinOf(int index) {
        return Ask(Choice(index)).ScriptData().GetGSData("spinResult").GetLong("totalPayout").value();
    }
    void AskForAccount() { EXPECT_FALSE(Ask(AccountDetailsRequest().SetScriptData(Tokens())).HasErrors()); }
    Balances Has() const { return _backend->BalancesInBook(); }
    void Spoil(Fault fault) { _backend->SetFault("GetContinuedSpin", fault); }
};

// The coins in the account after this choice was paid, and perhaps another spin played.
Coins CoinsAfterChoice(int index, const char* nextSpin = nullptr) {
    // The twin has a folder of its own, so its destructor leaves the account of a killed player
    // alone.
    Chooser twin("choices-twin-");
    twin.Spin("FreeSpins");
    // With a win of nothing, paid and unpaid accounts would look alike.
    EXPECT_GT(twin.WinOf(index), 0);
    if (nextSpin) twin.Spin(nextSpin);
    return twin.Has().coins;
}

TEST(Choices, ArePaidOnceHoweverOftenTheyAreSent) {
    Chooser player;
    EXPECT_TRUE(player.Ask(player.Choice(0)).HasErrors()) << "none is open";
    EXPECT_TRUE(player.Spin("FreeSpins").GetGSData("spinResult").GetGSData("choice"));
    Balances expected = player.Has();
    // Indexes 0 to 2 can be chosen, so these lie just outside, hold no index or name another
    // machine.
    for (const auto& wrong :
         {player.Choice(-1), player.Choice(3), player.Choice(nullptr), player.Choice(0, "HarbourLights")})
        EXPECT_TRUE(player.Ask(wrong).HasErrors());
    EXPECT_EQ(player.Has(), expected);

    const GSData first = player.Ask(player.Choice(1)).ScriptData();
    expected.coins += first.GetGSData("spinResult").GetLong("totalPayout").value();
    EXPECT_GE(first.GetGSData("player").GetLong("currency1"), expected.coins);
    expected = player.Has();  // with the challenges that it completes
    EXPECT_EQ(player.Ask(player.Choice(1)).ScriptData().GetGSData("spinResult").Json(),
              first.GetGSData("spinResult").Json());
    EXPECT_TRUE(player.Ask(player.Choice(2)).HasErrors()) << "nobody may try another one";
    player.AskEvent("ExitMachine");
    EXPECT_EQ(player.Has(), expected) << "one win";

    player.Spin("Loss");
    EXPECT_TRUE(player.Ask(player.Choice(1)).HasErrors()) << "the next spin forgets it";
}

TEST(Choices, ArePaidOnceWhateverBecomesOfTheAnswer) {
    const Coins paid = CoinsAfterChoice(2);
    for (const Fault fault :
         {Fault{Fault::kRefuse}, Fault{Fault::kSilent}, Fault{Fault::kBroken}, Fault{Fault::kLate, 2}}) {
        Chooser player;
        player.Spin("FreeSpins");
        player.Spoil(fault);
        // Nobody reads this answer. WinOf below repeats the choice, and the frames after it leave
        // time for a belated answer to the first.
        player.Choice(2).Send([](const auto&) {});
        player.Frames(10);
        player.WinOf(2);
        player.Frames(200);
        player.AskForAccount();
        EXPECT_EQ(player.Has().coins, paid) << fault.kind;
    }
}

TEST(Choices, ThatAreLeftOpenAreSettledWithTheFirst) {
    // Leaving by a spin needs an amount of its own, since that spin may change the coins as well.
    const Coins paid = CoinsAfterChoice(0), paidBeforeASpin = CoinsAfterChoice(0, "Loss");
    const std::pair<std::function<void(Chooser&)>, Coins> ways[] = {
        {[](Chooser& player) { player.AskEvent("ExitMachine"); }, paid},
        {[](Chooser& player) { player.AskEvent("EnterMachine", {{"MachineName", "HarbourLights"}}); }, paid},
        {[](Chooser& player) { player.AskForAccount(); }, paid},
        {[](Chooser& player) { player.Spin("Loss"); }, paidBeforeASpin}};
    for (const auto& [leave, expected] : ways) {
        Chooser player;
        player.Spin("FreeSpins");
        leave(player);
        EXPECT_EQ(player.Has().coins, expected);
        EXPECT_TRUE(player.Ask(player.Choice(1)).HasErrors());
        player.AskForAccount();
        EXPECT_EQ(player.Has().coins, expected);
    }
}

class ChoicesOfAKilledProcess : public testing::TestWithParam<bool> {};

TEST_P(ChoicesOfAKilledProcess, ArePaidOnce) {
    // In this style the child runs the test binary afresh up to EXPECT_EXIT, instead of going on
    // from a bare fork.
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    const bool hasChosen = GetParam();
    const auto playAndDie = [hasChosen] {
        Chooser player;
        player.Spin("FreeSpins");
        if (hasChosen) player.WinOf(2);
        std::raise(SIGKILL);
    };
    // Called for its side effect: the variable must be set before the child starts, or the child
    // would name the folder by its own id.
    Chooser::Folder("choices-");
    EXPECT_EXIT(playAndDie(), testing::KilledBySignal(SIGKILL), "");

    // Killed after choosing, the player keeps the win of choice 2; killed before, the open choice
    // is settled with choice 0.
    const Coins paid = CoinsAfterChoice(hasChosen ? 2 : 0);
    Chooser player;
    for (int time = 0; time < 2; ++time) {
        player.AskForAccount();
        EXPECT_EQ(player.Has().coins, paid);
    }
}
INSTANTIATE_TEST_SUITE_P(BeforeAndAfterChoosing, ChoicesOfAKilledProcess, testing::Bool());

}  // namespace
}  // namespace Services
