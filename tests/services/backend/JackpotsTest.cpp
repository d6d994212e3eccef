/*
 * Tests the jackpot that a whole town shares: how it grows, who hears of its fall, what it pays
 * and how often it falls. Most tests start the backend, ask it as the client does and compare the
 * amount that a counter would show with what is paid. The last two call PlayJackpots directly,
 * because they need many thousands of spins for an average. Changes to the offers or to the first
 * level are made before the start.
 */
#include <gmock/gmock.h>

#include <cmath>
#include <fstream>

#include <unistd.h>

#include "services/backend/client/GSMessage.h"
#include "services/backend/events/Jackpots.h"
#include "services/backend/spins/MachineModels.h"
#include "tests/services/backend/LocalGame.h"

namespace Services {
namespace {

using boost::json::object;

class SharedJackpotTest : public testing::Test, protected LocalGame {
protected:
    static constexpr const char* kMachine = "BottlePost";

    // The process id in the folder's name keeps test processes that run at the same time out of
    // each other's books.
    SharedJackpotTest()
        : LocalGame(std::filesystem::path(testing::TempDir()) / ("jackpots-" + std::to_string(::getpid()))) {
        std::filesystem::remove_all(_folder);
        std::filesystem::create_directories(_folder);
        _firstLevel = 20;
        _firstCoins = 10'000'000;
        // Takes the place of the game's handling of this message: its data is kept for the test,
        // and the message that is returned tells no listener.
        GS::RegisterMessage(".ScriptMessage_ProgressiveJackpot", [this](GSData message) {
            _news.push_back(message.GetGSData("data"));
            return std::make_unique<Silent>(std::move(message));
        });
    }
    ~SharedJackpotTest() override {
        Stop();
        std::filesystem::remove_all(_folder);
    }

    // What every player's counter shows.
    Coins Shown(const char* machine = kMachine) {
        // The counter is worked out from two replies: the machine states say since when it has
        // been growing, the lobby gives the starting amount and the rate. With 2,500,000 coins and
        // 10 a second, it shows 2,500,600 after a minute.
        const auto states = *AskEvent("GetGlobalMachineStates").GetGSDataList("machineStates");
        const auto lobby = AskEvent("EnterLobby").GetGSData("machineInfo").GetGSData(machine);
        const auto ticker = lobby.GetGSData("jackpotBannerData");
        for (const auto& state : states) {
            if (state.GetString("name") != machine) continue;
            // Cleared first, because strptime fills in just the fields that its format names. The
            // text is in UTC, hence timegm below and not mktime.
            std::tm since{};
            ::strptime(state.GetGSData("progressives").GetString("Grand")->c_str(), "%Y-%m-%dT%H:%M:%SZ",
                       &since);
            return *ticker.GetLong("min") +
                   (Engine::SecondsNow() - Seconds(::timegm(&since))) * *ticker.GetLong("rateInc");
        }
        ADD_FAILURE() << "there is no shared jackpot";
        return 0;
    }
    void ChangeGrand(const object& members) {
        // From here on the test has its own copy of the offers, so the shipped files stay as they
        // are. A backend has to be started after this to see the change.
        const auto shipped = std::exchange(_offers, _folder / "offers");
        std::filesystem::copy(shipped, _offers, std::filesystem::copy_options::recursive);
        auto offers = ReadJsonFile(_offers / "machines.json");
        for (const auto& [member, value] : members) offers["jackpotTiers"].at(0).as_object()[member] = value;
        // The stream is a temporary and closes at the end of the statement, so the file is
        // complete when the method returns.
        std::ofstream(_offers / "machines.json") << offers;
    }
    static void Pass(Seconds time) { Engine::HoldClock(Engine::Now() + std::chrono::seconds(time)); }
    Coins CoinsOf(const char* person) {
        Database book(_folder / "accounts.db");
        auto coins = book.Prepare("SELECT coins FROM player WHERE id = ?");
        return coins(std::string(person)).Next() ? coins.Number(0) : 0;
    }

    struct Silent : GSMessage {
        using GSMessage::GSMessage;
        void NotifyListeners() override {}
    };
    std::vector<GSData> _news;
};

TEST_F(SharedJackpotTest, FallsForAllWhenOneOfTheTownWinsIt) {
    Start();
    LogIn();
    const Coins first = Shown();
    Pass(60);
    const Coins grown = Shown();
    // A minute adds about 600 coins. The bets of the town come on top in small amounts, so the
    // comparison leaves room for 50.
    EXPECT_NEAR(double(grown), double(first + 600), 50) << "the town spins meanwhile";

    EXPECT_FALSE(_backend
                     ->AskAs("wanda", "GetSpin",
                             R"({"MachineName": "BottlePost", "BetIndex": 0, "WinsJackpot": "Grand"})")
                     .contains("error"));
    _backend->GoOn();
    // The second round would bring the news again if it weren't marked as told.
    _backend->GoOn();
    Frames(5);
    ASSERT_EQ(_news.size(), 1u) << "the news comes once";
    EXPECT_EQ(_news[0].GetString("internalMachineName"), kMachine);
    EXPECT_EQ(_news[0].GetString("winner"), "Wanda Tide's crew");
    EXPECT_NEAR(double(*_news[0].GetLong("coins")), double(grown), 50);
    // After the fall the counter starts again at its minimum.
    EXPECT_NEAR(double(Shown()), 2'500'000, 50);
    EXPECT_GE(Shown("GoldenGalleon"), grown + 1'000'000) << "each machine has its own, clearly apart";
}

TEST_F(SharedJackpotTest, FallsWithoutNewsOnAMachineThatIsStillLocked) {
    // Has to be set before Start, which replaces the level 20 of the fixture for this player.
    _firstLevel = 1;
    Start();
    LogIn();
    _backend->AskAs("wanda", "GetSpin",
                    R"({"MachineName": "BottlePost", "BetIndex": 0, "WinsJackpot": "Grand"})");
    _backend->GoOn();
    Frames(5);
    ASSERT_EQ(_news.size(), 1u);
    EXPECT_EQ(_news[0].GetString("internalMachineName"), kMachine);
    // The message still arrives, so that the client can reset its counter, but it names no winner.
    EXPECT_FALSE(_news[0].GetString("winner"));
}

TEST_F(SharedJackpotTest, PaysThePlayerWhatItShowsAndOnlyOnce) {
    Start();
    LogIn();
    Pass(3600);
    AskEvent("DebugSetPersProgTierWin", {{"TierName", "Grand"}});
    const Coins shown = Shown();
    auto spin = Event("GetSpin", {{"MachineName", kMachine}, {"BetIndex", 7}});
    // The fixed id is what lets the backend recognise the same request after the restart.
    spin.SetId("the lucky one");
    const auto won = Ask(spin).ScriptData();
    EXPECT_NEAR(double(*won.GetGSData("progressiveResult").GetLong("reward")), double(shown), 50);
    // Read after the win, so that any second payment for the repeated request would show as a
    // difference.
    const Coins after = _backend->CoinsInBook();

    Stop();  // the answer was lost, and the game ended
    Start();
    LogIn();
    // The whole reply has to be the same, not just the reward, since the client presents the spin
    // from it.
    EXPECT_EQ(Ask(spin).ScriptData().Json(), won.Json());
    EXPECT_EQ(_backend->CoinsInBook(), after);
    EXPECT_NEAR(double(Shown()), 2'500'000, 50);
    _backend->GoOn();
    Frames(5);
    EXPECT_THAT(_news, testing::IsEmpty()) << "the winner knows";
}

TEST_F(SharedJackpotTest, ATierThatIsSwitchedOffIsGone) {
    // Comes before Start, so the backend never offers this tier. The order to win it at the next
    // spin must then have no effect.
    ChangeGrand({{"enabled", false}});
    Start();
    LogIn();
    AskEvent("DebugSetPersProgTierWin", {{"TierName", "Grand"}});
    const auto spin = AskEvent("GetSpin", {{"MachineName", kMachine}, {"BetIndex", 7}});
    EXPECT_FALSE(spin.GetGSData("progressiveResult"));
    EXPECT_THAT(spin.Json(), testing::Not(testing::HasSubstr("Grand")));
    EXPECT_THAT(AskEvent("EnterLobby").Json(), testing::Not(testing::HasSubstr("Grand")));
}

// Until the Grand was the town's, each player had one that grew with the bet.
TEST_F(SharedJackpotTest, BeginsWithWhatThePlayersOwnHadGrownTo) {
    // Kept because ChangeGrand points _offers to the changed copy. The second start needs the
    // shipped offers again, with the same accounts.
    const auto shipped = _offers;
    ChangeGrand(
        {{"scope", "personal"}, {"minMult", 500}, {"maxMult", 2000}, {"percentInc", 0.0002}, {"coinInc", 0}});
    Start();
    LogIn();
    Pass(100'000);
    AskEvent("GetSpin", {{"MachineName", kMachine}, {"BetIndex", 0}});
    Stop();

    _offers = shipped;
    Start();
    LogIn();
    // The own jackpot began at 500 times the bet. In 100,000 seconds at 0.0002 it has gone 20
    // percent of the way from 500 to 2000, which is 300 more. Times a bet of 10,000 this makes
    // 8,000,000 coins.
    EXPECT_NEAR(double(Shown()), (500 + 300) * 10'000, 2000) << "at the highest bet of level 20";
}

// Whether the town wins it every few spins, or the player waits until it has grown.
TEST_F(SharedJackpotTest, PaysBackTheSameShareOfTheBetHoweverOnePlays) {
    constexpr Coins kBet = 30'000;
    const Offers offers(_offers, _machines);
    OfferedMachine machine = *offers.FindMachine(kMachine);
    // Just the first tier stays, so that no other one adds to the reward that is measured.
    machine.jackpots.resize(1);
    // A small minimum makes the jackpot fall often enough for a steady average. At 0.005 of
    // 3,000,000,000 coins bet, 15,000,000 are paid, which is up to 1000 falls.
    machine.jackpots[0].min = 15'000;
    PlayerBook book(_folder / "accounts.db");
    Player &player = book.Open("player"), &neighbour = book.Open("town-wanda");
    const struct {
        const char* how;
        int neighboursSpins;
        Seconds pause;
    } cases[] = {{"alone", 0, 0}, {"in the town", 1, 0}, {"with patience", 2, 1}};
    for (const auto& [how, neighboursSpins, pause] : cases) {
        // Each way of playing gets the same seed, so the test gives the same result in every run.
        Chance chance(5);
        Seconds now = 1'785'000'000;
        MachineState state;
        const auto play = [&](Player& who, Coins bet) {
            // The pause is added for each spin, also for those of the neighbour. With patience,
            // three seconds pass for each spin of the player.
            Act act{who, book, offers, chance, chance, now += pause};
            return PlayJackpots(act, machine, state, 8, bet, "").reward;
        };
        constexpr int kSpins = 100'000;
        Coins won = 0;
        for (int spin = 0; spin < kSpins; ++spin) {
            // What the neighbour wins is not counted: it resets the jackpot but is no return for
            // the player.
            for (int other = 0; other < neighboursSpins; ++other) play(neighbour, 5000);
            won += play(player, kBet);
        }
        EXPECT_NEAR(double(won) / double(kBet) / kSpins, 0.005, 0.0004) << how;
    }
}

// Otherwise nobody would win it for months in a new town, where all bet little.
TEST_F(SharedJackpotTest, FallsAsOftenInAPoorTownAsInARichOne) {
    const Offers offers(_offers, _machines);
    const OfferedMachine& machine = *offers.FindMachine(kMachine);
    PlayerBook book(_folder / "accounts.db");
    Player& neighbour = book.Open("town-wanda");
    Chance chance(3);
    // The bets differ by a factor of 100, yet both have to give about 80 falls in 40,000 spins,
    // one in 500.
    for (const Coins bet : {100, 10'000}) {
        MachineState state;
        int falls = 0;
        for (int spin = 0; spin < 40'000; ++spin) {
            Act act{neighbour, book, offers, chance, chance, 1'785'000'000};
            const auto won = PlayJackpots(act, machine, state, 0, bet, "");
            // The tier is null when nothing fell. Tiers that belong to one player alone are left
            // out of the count.
            falls += won.tier && won.tier->isShared;
        }
        EXPECT_NEAR(falls, 80, 30) << "with bets of " << bet;
    }
}

}  // namespace
}  // namespace Services
