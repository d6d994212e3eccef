/*
 * Plays daily challenges against a local backend and checks which ones are offered, what counts
 * towards them and what they pay. Most tests call Offer to cut the challenges down to the kinds
 * they need, then Begin for a new player, then ask Today, play, and ask Today again. The clock
 * stands still until GoTo moves it, so days pass only when a test says so. Payments are compared
 * with the balances in the backend's book and not just with its answers. One long test plays whole
 * evenings with the unchanged challenges.
 */
#include <gmock/gmock.h>

#include <unistd.h>

#include <cstdlib>
#include <set>

#include "services/backend/spins/MachineModels.h"
#include "tests/services/backend/LocalGame.h"
#include "tests/support/ChangedContent.h"

namespace Services {
namespace {

using boost::json::array;
using boost::json::object;

class ChallengesTest : public testing::Test, protected LocalGame {
protected:
    // Midnight UTC on a Monday, a whole multiple of 86400 seconds, so GoTo can add days and hours
    // to it directly.
    static constexpr Seconds kMonday = 1'785'110'400;

    // The process number keeps test processes that run at the same time out of each other's
    // folders.
    ChallengesTest()
        : LocalGame(std::filesystem::path(testing::TempDir()) /
                    ("challenges-" + std::to_string(::getpid()))) {}
    ~ChallengesTest() override {
        // The backend has its accounts in this folder, so it has to stop before the folder goes.
        // There is none if a test never came to Begin.
        if (_backend) Stop();
        std::filesystem::remove_all(_folder);
    }

    // Makes a new player by deleting the accounts and their copy while the backend is stopped. The
    // clock is set before the start, so the new account begins on the evening of the first day.
    // The seed makes the draws repeatable.
    void Begin(int level, Coins coins, std::uint64_t seed = 1) {
        if (_backend) Stop();
        std::filesystem::remove_all(_folder / "accounts.db");
        std::filesystem::remove_all(_folder / "accounts.db.copy");
        GoTo(0);
        _firstLevel = level;
        _firstCoins = coins;
        Start(seed);
        LogIn();
    }
    // Without a time it is seven in the evening. A time may exceed a day: GoTo(0, kDay + kHour) is
    // one o'clock in the second night.
    static void GoTo(int day, Seconds time = 19 * kHour) {
        Engine::HoldClock(Engine::Instant(std::chrono::seconds(kMonday + day * kDay + time)));
    }
    // The only challenges from now on: one for each kind that is named.
    void Offer(const std::vector<std::string>& kinds, int spinsADay = 0) {
        ChangeContent("build/content", _folder / "content",
                      {{"challenges.json", [&](object& written) {
                            // Each named kind gets a group of its own. The new groups are
                            // collected first and written after the loops, since the loops still
                            // read the old ones.
                            array groups;
                            for (const std::string& id : kinds)
                                for (auto& group : written.at("groups").as_array())
                                    for (auto& kind : group.as_array()) {
                                        // This number is how many spins a player must have made
                                        // before the kind is offered. The default of 0 removes
                                        // that condition, so a new player can get any kind.
                                        kind.as_object()["spinsADay"] = spinsADay;
                                        if (kind.at("id").as_string() == id) groups.push_back(array{kind});
                                    }
                            written["groups"] = groups;
                        }}});
        _offers = _folder / "content/backend";
    }

    // The hourly coins that each tier pays, read from the unchanged file, so that the long test
    // can add up the worth of an evening.
    const std::vector<double> _shares = [] {
        std::vector<double> shares;
        const auto written = ReadJsonFile("build/content/backend/challenges.json");
        for (const auto& tier : written.at("tiers").as_array())
            shares.push_back(tier.at("hourlyCoins").to_number<double>());
        return shares;
    }();

    std::vector<GSData> Today() {
        return AskEvent("GetDailyChallenges")
            .GetGSData("dailyChallengesData")
            .GetGSDataList("dailyChallenges")
            .value();
    }
    // Plays the given number of spins and returns the win of the last one alone, or 0 if there was
    // none.
    Coins Spin(int times = 1, int bet = 0, const std::string& machine = "HarbourLights") {
        Coins won = 0;
        while (times-- > 0)
            won = AskEvent("GetSpin", {{"MachineName", machine}, {"BetIndex", bet}})
                      .GetGSData("spinResult")
                      .GetLong("totalPayout")
                      .value();
        return won;
    }
    // The outcome applies to the machine that the player is in, so he enters it first and the spin
    // follows at once.
    Coins SpinOutcome(const char* outcome) {
        AskEvent("EnterMachine", {{"MachineName", "HarbourLights"}});
        AskEvent("DebugSetSpinTrack", {{"SpinTrackId", outcome}});
        return Spin();
    }
};

// An ordinary evening: 120 spins with a two-hundredth of the coins, on the machine that a challenge names.
// `EVENINGS=50` plays so many at each level, and prints how often each kind was done.
TEST_F(ChallengesTest, NoDayIsLikeTheOneBeforeAndEachCanBeDoneInAnEvening) {
    const char* wanted = std::getenv("EVENINGS");
    // Two evenings keep the ordinary run short; they give 4 levels * 2 evenings * 3 challenges =
    // 24 draws.
    const int evenings = wanted ? std::atoi(wanted) : 2;
    struct Count {
        int drawn = 0, tiers[3] = {};
    };
    std::map<std::string, Count> counts;
    for (const auto& [level, coins] :
         {std::pair(5, 40'000), std::pair(12, 250'000), std::pair(28, 1'000'000), std::pair(60, 4'000'000)}) {
        double paid = 0;
        for (int evening = 0; evening < evenings; ++evening) {
            // Each player lasts four evenings in a row. Then a new one begins with another seed,
            // such as 12004 for the fifth evening at level 12.
            if (evening % 4 == 0) Begin(level, coins, std::uint64_t(level * 1000 + evening));
            static std::set<std::string> yesterdays;
            // The set is static and so survives from one evening to the next. It has to be emptied
            // for a new player, who has no yesterday.
            if (evening % 4 == 0) yesterdays.clear();
            GoTo(evening % 4);
            const auto challenges = Today();
            ASSERT_EQ(challenges.size(), 3u);
            std::set<std::string> todays;
            std::string machine = "HarbourLights";
            int boldSpins = 0;
            for (const GSData& challenge : challenges) {
                const std::string title = *challenge.GetString("title");
                EXPECT_FALSE(yesterdays.contains(title)) << title;
                todays.insert(title);
                // A brace left in the text would mean that a placeholder was not filled in.
                EXPECT_THAT(*challenge.GetString("description"), testing::Not(testing::HasSubstr("{")));
                // A challenge that names a machine decides where the evening is played. If several
                // do, the last one wins.
                if (const auto place = challenge.GetString("navigate"); !place->empty()) machine = *place;
                // Challenges of this kind need high bets, so the first 18 spins may each risk all
                // the coins, and the rest go back to a two-hundredth.
                if (challenge.GetString("challengeKey") == "MAXBET") boldSpins = 18;
            }
            yesterdays = todays;
            // Coins from the lobby and gifts from friends are collected before the spins, because
            // some challenges ask for just these.
            AskEvent("EnterLobby");
            Ask(Event("CollectLobbyCoins"));
            AskEvent("DebugAllFriendsSendInboxGifts");
            const auto inbox =
                AskEvent("GetInboxMessages").GetGSData("result").GetGSDataList("messages").value();
            for (const GSData& mail : inbox)
                if (mail.GetString("messageType") == "GIFT")
                    AskEvent("CollectInboxGift", {{"MessageId", *mail.GetString("messageId")}});
            const auto bets = AskEvent("EnterMachine", {{"MachineName", machine}})
                                  .GetGSData("machineInfo")
                                  .GetGSDataList("availableBets")
                                  .value();
            for (int spin = 0; spin < 120; ++spin) {
                const Balances has = _backend->BalancesInBook();
                // Counts the bets that are open at this level and that the purse can bear, which
                // gives the index of the highest as long as bets are sorted. With 40'000 coins an
                // ordinary bet may be 200 at most. If even the lowest is too high, it is played
                // anyway.
                int bet = -1;
                for (const GSData& tier : bets)
                    if (*tier.GetInt("unlockLevel") <= has.level &&
                        *tier.GetLong("betAmount") * (spin < boldSpins ? 1 : 200) <= has.coins)
                        ++bet;
                Spin(1, std::max(bet, 0), machine);
            }
            for (const GSData& challenge : Today()) {
                // The tier is the one being worked on, so the tiers before it are done. The last
                // one stays in place with its goal reached and has to be added: 3 - 1 + 1 = 3.
                const int done = *challenge.GetInt("tier") - 1 +
                                 (*challenge.GetLong("currentProgress") >= *challenge.GetLong("goal"));
                Count& count = counts[*challenge.GetString("title")];
                ++count.drawn;
                for (int tier = 0; tier < done; ++tier) {
                    ++count.tiers[tier];
                    paid += _shares[std::size_t(tier)];
                }
            }
        }
        // The numbers are printed only when EVENINGS is set, to help with tuning the challenges.
        if (wanted) std::printf("level %d: %.2f hourly coins an evening\n", level, paid / evenings);
    }
    int drawn = 0, begun = 0;
    for (const auto& [title, count] : counts) {
        drawn += count.drawn;
        begun += count.tiers[0];
        if (wanted)
            std::printf("%-22s %4d times: %3d%% %3d%% %3d%%\n", title.c_str(), count.drawn,
                        100 * count.tiers[0] / count.drawn, 100 * count.tiers[1] / count.drawn,
                        100 * count.tiers[2] / count.drawn);
    }
    // At least nine in ten must get past their first tier. Of 24 draws that is 21, as the division
    // rounds down.
    EXPECT_GE(begun, drawn * 9 / 10);
}

TEST_F(ChallengesTest, PaysEachTierOnceAndDrawsAnewEachMorning) {
    Offer({"spins"});
    Begin(5, kCoins);
    const Coins first = Today()[0].GetLong("coinReward").value();
    // Asks anew each time, since the goal changes with the tier.
    const auto goal = [this] { return int(Today()[0].GetLong("goal").value()); };
    Spin(goal() - 1);
    // Taken one spin before the goal, so that the next spin alone accounts for the difference: the
    // bet of 100, its win, and the reward of the first tier.
    const Balances before = _backend->BalancesInBook();
    const Coins win = Spin();
    EXPECT_EQ(_backend->CoinsInBook(), before.coins - 100 + win + first);
    // One point is for the spin itself, the others for the tier.
    EXPECT_EQ(_backend->BalancesInBook().leaguePoints,
              before.leaguePoints + 1 + Offered("/tiers/0/leaguePoints", "challenges.json"));
    EXPECT_GT(Today()[0].GetLong("coinReward"), first);
    EXPECT_EQ(Today()[0].GetLong("currentProgress"), 0);

    Spin(goal());
    const int last = goal();
    // Five spins too many must neither open a fourth tier nor push the progress above the goal.
    Spin(last + 5);
    EXPECT_EQ(Today()[0].GetLong("tier"), 3);
    EXPECT_EQ(Today()[0].GetLong("currentProgress"), last) << "the last stays ticked";
}

TEST_F(ChallengesTest, NobodyIsAskedForWhatTheDayDoesNotBring) {
    Offer({"hourly coins"});
    Begin(5, kCoins);
    // Coins are collected at ten to five in the second morning, twenty minutes before the
    // challenges are asked for. On the third day nothing was collected just before, and the
    // challenge is offered.
    GoTo(0, kDay + 5 * kHour - 10 * kMinute);
    AskEvent("CollectLobbyCoins");
    GoTo(1, 5 * kHour + 10 * kMinute);
    EXPECT_TRUE(Today().empty()) << "the next coins come when the evening is over";
    GoTo(2);
    EXPECT_EQ(Today().size(), 1u);

    Offer({"big win"}, 3);
    Begin(5, kCoins);
    // Two spins stay below the three that this offer demands. Three more on the second day are
    // enough for the third.
    Spin(2);
    GoTo(1);
    EXPECT_TRUE(Today().empty()) << "so much luck takes more spins than this player has made";
    Spin(3);
    GoTo(2);
    EXPECT_EQ(Today().size(), 1u);

    Offer({"highest bets"});
    Begin(5, 300'000);
    EXPECT_TRUE(Today().empty()) << "ten such spins would take too much of the purse";
    Begin(5, 500'000);
    EXPECT_EQ(Today().size(), 1u);
    // A single spin at the lowest bet shows what this player usually bets. Before it there was
    // nothing to compare the highest bets with.
    Spin();
    GoTo(1);
    EXPECT_TRUE(Today().empty()) << "they are twenty times as high as what this player bets";
}

TEST_F(ChallengesTest, TheFirstGoalsAreAlreadyInThePlayersOwnBets) {
    Offer({"coins"});
    std::int64_t goals[2];
    // Two players differ only in their bet, the fifth or the sixth on the list. Both play up to
    // level 5 before they first ask, so the goal can follow from bets already made, and it doubles
    // with them.
    for (const int twice : {0, 1}) {
        Begin(4, 5'000'000);
        while (_backend->BalancesInBook().level < 5) Spin(1, 4 + twice);
        goals[twice] = Today()[0].GetLong("goal").value();
    }
    EXPECT_EQ(goals[1], 2 * goals[0]);
}

// Not only spins count. One that deserves several tiers completes them all.
TEST_F(ChallengesTest, EachDeedCountsAndIsPaidAtOnce) {
    const auto openGifts = [this] {
        const auto inbox = AskEvent("GetInboxMessages").GetGSData("result").GetGSDataList("messages").value();
        for (const GSData& mail : inbox)
            if (mail.GetString("messageType") == "GIFT")
                AskEvent("CollectInboxGift", {{"MessageId", *mail.GetString("messageId")}});
    };
    // A marker that can't be a real progress. It is replaced by the win, which is known only after
    // the deed.
    constexpr Coins kWon = -1;  // whatever the spin has won
    Coins won = 0;
    // An epic win completes all tiers and leaves the last one ticked with 1, while a mega win
    // completes two and leaves the third at 0. The other deeds complete one tier and start the
    // second at 0.
    const struct {
        const char* kind;
        std::function<void()> deed;
        int tier;
        std::int64_t progress;
    } cases[] = {{"big win", [this] { SpinOutcome("EpicWin"); }, 3, 1},
                 {"big win", [this] { SpinOutcome("MegaWin"); }, 3, 0},
                 {"best spin", [&] { won = SpinOutcome("EpicWin"); }, 3, kWon},
                 {"hourly coins", [this] { AskEvent("CollectLobbyCoins"); }, 2, 0},
                 {"gifts", openGifts, 2, 0},
                 {"level", [this] { Spin(20, 5); }, 2, 0}};
    for (const auto& [kind, deed, tier, progress] : cases) {
        SCOPED_TRACE(kind);
        Offer({kind});
        Begin(5, kCoins);
        // The friends are needed for the gifts, which are sent before the deed so that it only has
        // to open them.
        AskEvent("DebugAddRandomFriends", {{"PlayerId", _person}, {"PlayerCount", 3}});
        AskEvent("DebugAllFriendsSendInboxGifts");
        ASSERT_EQ(Today().size(), 1u);
        const auto points = _backend->BalancesInBook().leaguePoints;
        deed();
        EXPECT_EQ(Today()[0].GetInt("tier"), tier);
        // How far the spins get into the next level isn't fixed, so that progress is left out. The
        // conversion to a string makes this compare texts and not pointers.
        if (kind != std::string("level"))
            EXPECT_EQ(Today()[0].GetLong("currentProgress"),
                      progress == kWon ? std::min(won, *Today()[0].GetLong("goal")) : progress);
        // Spins and further tiers bring points of their own, so the first tier is only a lower
        // bound.
        EXPECT_GE(_backend->BalancesInBook().leaguePoints,
                  points + Offered("/tiers/0/leaguePoints", "challenges.json"));
    }
}

// The spin that has opened the choice was counted before.
TEST_F(ChallengesTest, ChosenFreeSpinsCountTheirWinsAndSymbolsAndArePaidAtOnce) {
    // Kinds that look at wins or symbols go on counting in the free spins. Those that count spins,
    // bets or whether a spin won must not count the same spin twice.
    for (const auto& [kind, counts] : {std::pair("best spin", true),
                                       {"coins", true},
                                       {"wilds", true},
                                       {"spins", false},
                                       {"bets", false},
                                       {"wins", false},
                                       {"row", false}}) {
        SCOPED_TRACE(kind);
        Offer({kind});
        Begin(40, 20'000'000);
        AskEvent("EnterMachine", {{"MachineName", "CustomsHouse"}});
        AskEvent("DebugSetSpinTrack", {{"SpinTrackId", "FreeSpins"}});
        Spin(1, 0, "CustomsHouse");
        // Taken after the spin that opened the choice, so a difference can come only from the
        // choice itself.
        const GSData before = Today()[0];
        const Coins coins = _backend->CoinsInBook();
        const auto choose = [this] {
            return AskEvent("GetContinuedSpin",
                            {{"MachineName", "CustomsHouse"}, {"Choice", {{"choiceIndex", 0}}}})
                .GetGSData("spinResult")
                .GetLong("totalPayout")
                .value();
        };
        const Coins win = choose();
        const GSData after = Today()[0];
        EXPECT_EQ(after.Json() != before.Json(), counts);
        // One choice may complete several tiers, so the first reward is the least that must
        // arrive. Without a new tier the win has to be the whole difference.
        if (after.GetInt("tier") != before.GetInt("tier"))
            EXPECT_GE(_backend->CoinsInBook(), coins + win + *before.GetLong("coinReward"));
        else
            EXPECT_EQ(_backend->CoinsInBook(), coins + win);
        // Repeating the request must change neither progress nor tier.
        choose();
        EXPECT_EQ(Today()[0].Json(), after.Json()) << "the same answer is asked for again";
    }
}

TEST_F(ChallengesTest, AJackpotIsAWinLikeAnyOther) {
    Offer({"best spin"});
    Begin(30, 20'000'000);
    Today();
    AskEvent("DebugSetPersProgTierWin", {{"TierName", "Grand"}});
    const Coins won = AskEvent("GetSpin", {{"MachineName", "BottlePost"}, {"BetIndex", 7}})
                          .GetGSData("progressiveResult")
                          .GetLong("reward")
                          .value();
    EXPECT_EQ(Today()[0].GetInt("tier"), 3);
    // In the third tier a progress equal to its goal means that nothing is left to do.
    EXPECT_EQ(Today()[0].GetLong("currentProgress"), Today()[0].GetLong("goal"));
    const auto profile = AskEvent("GetPlayerProfile", {{"PlayerId", _person}}).GetGSData("playerProfile");
    const auto statistics = profile.GetGSDataList("statistics").value();
    const auto biggest = std::ranges::find(statistics, std::string("biggestWin"),
                                           [](const GSData& figure) { return figure.GetString("id"); });
    ASSERT_NE(biggest, statistics.end());
    // The spin may have won something besides the jackpot, so the record can be higher than the
    // reward.
    EXPECT_GE(biggest->GetLong("value"), won);
}

}  // namespace
}  // namespace Services
