/*
 * Plays through weeks of the leagues by moving a held clock, and checks ranks, rewards, rivals and
 * rights in the backend's replies. Each test begins at noon on a Monday with a fresh book, a
 * player of level 5 and a first visit to the lobby. Results of a week are worked out when somebody
 * asks after its end, and CollectLeagueReward pays them and moves the player on. So the order of
 * moving the clock, asking and collecting matters throughout.
 */
#include <gmock/gmock.h>

#include <unistd.h>

#include "services/backend/leagues/Leagues.h"
#include "services/backend/town/TownRecords.h"
#include "services/data_protection/DataCopy.h"
#include "tests/services/backend/LocalGame.h"
#include "tests/support/ChangedContent.h"

// Leagues and the week of wins at the backend.
namespace Services {
namespace {

class LeaguesTest : public testing::Test, protected LocalGame {
protected:
    // Midnight UTC on a Monday, 20,661 whole days after the beginning of 1970. League weeks are
    // counted from here in steps of seven days.
    static constexpr Seconds kMonday = 1'785'110'400;

    LeaguesTest()
        : LocalGame(std::filesystem::path(testing::TempDir()) / ("leagues-" + std::to_string(::getpid()))) {
        Begin();
    }
    ~LeaguesTest() override {
        Stop();
        std::filesystem::remove_all(_folder);
    }

    // Some tests call this again for a second run from the same beginning. They must call Stop
    // first, because it deletes the folder in which the backend keeps its book. The clock is set
    // before Start, so that the town begins at this moment.
    void Begin() {
        std::filesystem::remove_all(_folder);
        GoTo(kMonday + 12 * kHour);
        _firstLevel = 5;
        Start();
        LogIn();
        AskEvent("EnterLobby");
    }
    static void GoTo(Seconds moment) { Engine::HoldClock(Engine::Instant(std::chrono::seconds(moment))); }
    bool IsRefused(const char* event, const boost::json::object& attributes = {}) {
        return Ask(Event(event, attributes)).HasErrors();
    }
    // Returns the reply to the last spin, and empty data if times is zero.
    GSData Spin(int times = 1) {
        GSData reply;
        while (times-- > 0) reply = AskEvent("GetSpin", {{"MachineName", "HarbourLights"}, {"BetIndex", 0}});
        return reply;
    }
    GSData Week() { return AskEvent("GetLeagueEndInfo").GetGSData("LeagueEndInfo"); }
    // Tiers count from zero and stars from one, so Bronze.1 is {0, 1} and its payout is at index 0
    // of the stars.
    static Coins Payout(const Standing& league) {
        return Offered("/LeaguesConfig/leagues/" + std::to_string(league.tier) + "/stars/" +
                       std::to_string(league.stars - 1) + "/rankPayout");
    }
    // Asks what is waiting without collecting it, so it can be called repeatedly.
    Coins Reward() { return Week().GetGSData("Reward").GetLong("CoinRewardAmount").value(); }
    // So many points put the player first in the week that is running. They have to be set again
    // for each week.
    void Win() { AskEvent("DebugSetPlayerLeaguesPoints", {{"LeaguePoints", "100000"}}); }
};

TEST_F(LeaguesTest, MovesAndRewardsByRank) {
    const Offers offers("build/content/backend", "content/machines");
    const LeagueTable table(offers);
    // Up to rank 10 the reward is 11 minus the rank, times the payout: rank 5 gets 6 times, rank
    // 11 nothing. Rank 1 climbs three steps, from Bronze.1 to Bronze.4, but stops at Diamond.5.
    // Rank 13 stays and 14 falls, from Silver.1 to Bronze.5. Without points even rank 11 falls,
    // though nobody falls below Bronze.1.
    const struct {
        const char* before;
        int rank;
        bool hasPoints;
        const char* after;
        int timesThePayout;
    } cases[] = {{"Bronze.1", 1, true, "Bronze.4", 10},  {"Bronze.4", 2, true, "Bronze.5", 9},
                 {"Bronze.5", 5, true, "Silver.1", 6},   {"Silver.1", 10, true, "Silver.1", 1},
                 {"Silver.1", 13, true, "Silver.1", 0},  {"Silver.1", 14, true, "Bronze.5", 0},
                 {"Gold.3", 11, false, "Gold.2", 0},     {"Bronze.1", 20, false, "Bronze.1", 0},
                 {"Diamond.4", 1, true, "Diamond.5", 10}};
    for (const auto& one : cases) {
        SCOPED_TRACE(one.before + (" " + std::to_string(one.rank)));
        const Standing before = table.Find(one.before).value();
        EXPECT_EQ(table.CodeOf(table.After(before, one.rank, one.hasPoints)), one.after);
        // The reward follows the league in which the week was played, not the one reached by it.
        EXPECT_EQ(table.Reward(before, one.rank), one.timesThePayout * Payout(before));
    }
    EXPECT_THAT(table.Perks({4, 5}),
                testing::ElementsAre("collect_all_gifts", "spin_mode_super", "spin_mode_turbo",
                                     "premium_lobby", "gold_early_access"));
}

TEST_F(LeaguesTest, OfEqualPointsThoseThatWereReachedEarlierAreAhead) {
    const auto first = [this] {
        return AskEvent("GetLeagueStandings", {{"RankStart", 1}, {"RankEnd", 1}})
            .GetGSDataList("result")
            .value()
            .front();
    };
    // Three days give the rivals points, so that there is somebody to draw level with.
    GoTo(kMonday + 3 * kDay);
    Spin();
    const auto most = first().GetGSData("League").GetLong("LeaguePoints").value();
    ASSERT_GT(most, 1);
    // The player now has exactly as many points as the first, but reached them later.
    AskEvent("DebugSetPlayerLeaguesPoints", {{"LeaguePoints", std::to_string(most)}});
    // UserName is found in the player's own row alone, so without it the first is still a rival.
    EXPECT_FALSE(first().ContainsKey("UserName"));
    EXPECT_EQ(AskEvent("GetPlayerProfile", {{"PlayerId", _person}})
                  .GetGSData("playerProfile")
                  .GetGSData("league")
                  .GetInt("LeagueRank"),
              2);
}

TEST_F(LeaguesTest, CountsAndTellsNothingBetweenTwoWeeks) {
    Win();
    // A week ends ten minutes before the next one begins, so this moment lies between the two.
    GoTo(kMonday + 7 * kDay - 5 * kMinute);
    EXPECT_EQ(Week().GetInt("FeatureStatus"), 2);
    EXPECT_EQ(Reward(), 0);
    // Collecting too early pays nothing and must not use the reward up: it is still there when the
    // new week begins.
    EXPECT_EQ(AskEvent("CollectLeagueReward").GetLong("coinsAwarded"), 0);
    Spin();
    // Neither the points of the week that ended nor those of this spin may reach the new week.
    EXPECT_EQ(_backend->BalancesInBook().leaguePoints, 0);

    GoTo(kMonday + 7 * kDay);
    EXPECT_EQ(Week().GetGSData("LeagueStatus").GetString("LeagueEndTime"),
              MomentText(kMonday + 14 * kDay - 10 * kMinute));
    EXPECT_EQ(Reward(), 10 * Payout({0, 1}));
}

TEST_F(LeaguesTest, ThePlayerHasTheNewLeagueWhenTheResultsHaveBeenTold) {
    const auto league = [this] {
        return AskEvent("GetPlayerProfile", {{"PlayerId", _person}})
            .GetGSData("playerProfile")
            .GetGSData("league")
            .GetString("LBShortCode")
            .value_or("");
    };
    // Asks with the league that the profile names at that moment, as the client does, so both
    // replies have to agree on the same week.
    const auto isOver = [&] {
        return AskEvent("GetLeagueBucket", {{"LbId", league()}}).GetGSData("result").GetBoolean("IsOver");
    };
    const auto before = league();
    Win();
    EXPECT_EQ(isOver(), false);
    GoTo(kMonday + 7 * kDay + kHour);
    // The new week is already running, but until the reward is collected the profile keeps the
    // league whose results are still to be told.
    EXPECT_EQ(league(), before);
    EXPECT_EQ(isOver(), true);
    AskEvent("CollectLeagueReward");
    EXPECT_NE(league(), before);
    EXPECT_EQ(isOver(), false);
}

TEST_F(LeaguesTest, AddsRewardsUpDoesNotCountMissedWeeksAndPaysOnce) {
    Win();
    GoTo(kMonday + 7 * kDay);
    // This sets the points of the second week, while the reward of the first is still waiting.
    Win();
    GoTo(kMonday + 50 * kDay);
    // Two wins lead from Bronze.1 to Bronze.4 and on to Silver.2, three steps each. The weeks
    // without play after them take nothing away.
    EXPECT_EQ(Week().GetGSData("LeagueStatus").GetString("LeagueType"), "Silver.2");
    const Coins before = _backend->CoinsInBook();
    const GSData collected = AskEvent("CollectLeagueReward");
    // Each week pays by the league it was played in, Bronze.1 and then Bronze.4, ten times for the
    // first rank.
    const Coins both = 10 * (Payout({0, 1}) + Payout({0, 4}));
    EXPECT_EQ(collected.GetLong("coinsAwarded"), both);
    EXPECT_THAT(collected.GetGSData("result").Json(), testing::HasSubstr("Ring_Silver"));
    // Setting the clock back into the first week must not make its reward due again.
    GoTo(kMonday + 6 * kDay);
    EXPECT_EQ(AskEvent("CollectLeagueReward").GetLong("coinsAwarded"), 0);
    EXPECT_EQ(_backend->CoinsInBook(), before + both);
}

TEST_F(LeaguesTest, EndsAWeekInOneStepAsInMany) {
    const auto standings = [this](Seconds step) {
        Win();
        // Every request lets the town play on up to that moment. Steps of 7 hours make 21
        // requests, a step of 7 days just one.
        for (Seconds moment = kMonday + kDay; moment < kMonday + 7 * kDay; moment += step) {
            GoTo(moment);
            Week();
        }
        GoTo(kMonday + 7 * kDay + kHour);
        return Week().Json();
    };
    const std::string inMany = standings(7 * kHour);
    Stop();
    // The second run needs the same beginning, otherwise the replies could differ for other
    // reasons than the steps.
    Begin();
    EXPECT_EQ(standings(7 * kDay), inMany);
}

TEST_F(LeaguesTest, RivalsGoOnWhileThePlayerIsAway) {
    Spin(3);
    GoTo(kMonday + 13 * kDay);
    const auto bucket = Week().GetGSDataList("LeagueBucket").value();
    const auto own =
        std::ranges::find_if(bucket, [](const GSData& row) { return row.ContainsKey("UserName"); });
    // Positions count from zero, so the player has to be 17th or lower.
    EXPECT_GT(own - bucket.begin(), 15) << "one evening against a week of the others";
}

TEST_F(LeaguesTest, RivalsHaveNoFewerPointsIfThePlayerIsAwayForLonger) {
    const auto pointsAfter = [this](Seconds absence) {
        Stop();
        Begin();
        // The first week is finished and collected, so that the spin belongs to the second one.
        GoTo(kMonday + 7 * kDay);
        AskEvent("CollectLeagueReward");
        Spin();
        GoTo(kMonday + 7 * kDay + absence);
        std::int64_t points = 0;
        const auto bucket = Week().GetGSDataList("LeagueBucket").value();
        for (const GSData& row : bucket) points += *row.GetGSData("League").GetLong("LeaguePoints");
        return double(points);
    };
    // Both moments lie after the end of the week with the spin and before the end of the following
    // one, which comes at 14 days less ten minutes. The sums over the bucket may differ by 15
    // percent.
    EXPECT_NEAR(pointsAfter(14 * kDay - kHour) / pointsAfter(7 * kDay), 1, 0.15);
}

TEST_F(LeaguesTest, TheCopyOfAPlayersDataHasNobodyElsesPoints) {
    Spin(3);
    GoTo(kMonday + 7 * kDay);
    // Without rivals in the bucket, the copy could not show anybody else's points and the test
    // would prove nothing.
    ASSERT_GT(Week().GetGSDataList("LeagueBucket").value().size(), 1u);
    const auto copy = _backend->Errands()("", [this](Errand& errand) -> boost::json::object {
        return {{"text", CopyOfData(errand, _person)}};
    });
    // The errand's result is read after a frame has gone by, in which its answer can arrive.
    Frames(1);
    const std::string text(copy.Result().at("text").as_string());
    const auto points = text.find("Points: ");
    EXPECT_NE(points, text.npos);
    // The search goes on behind the first place found, so exactly one entry with points is
    // allowed.
    EXPECT_EQ(text.find("Points: ", points + 1), text.npos) << text;
}

TEST_F(LeaguesTest, AMomentThatNoTownHasSeenEndsNoWeek) {
    // One moment lies long before the town began and one 5000 days ahead. Taken at their word, the
    // first would have many weeks played at once, and the second would keep the week from ending.
    for (const Seconds damaged : {kDay, kMonday + 5000 * kDay}) {
        SCOPED_TRACE(damaged);
        Stop();
        Begin();
        Win();
        Stop();
        {
            // The backend is stopped and this book is closed at the end of the block, before Start
            // opens the file again.
            PlayerBook book(_folder / "accounts.db");
            book.Change(kTown, kTheTown).playedUntil = damaged;
            book.Keep("", "");
        }
        Start();
        LogIn();
        // The damaged moment must not have ended the week in which the player is leading.
        EXPECT_EQ(Reward(), 0);
        GoTo(kMonday + 7 * kDay);
        EXPECT_GT(Reward(), 0) << "it ends when it should";
    }
}

// Half a year of the town, in which nobody of this device plays.
TEST_F(LeaguesTest, EveryLeagueStaysInhabited) {
    const auto inhabitants = [this] {
        std::map<int, int> count;
        const auto everybody = AskEvent("GetGlobalLeagueLeaders", {{"NumLeaders", 100}})
                                   .GetGSData("globalLeagueLeaders")
                                   .GetGSDataList("LeadersDetail");
        for (const GSData& row : everybody.value()) ++count[*row.GetGSData("League").GetInt("LeagueTier")];
        return count;
    };
    const std::map<int, int> before = inhabitants();
    // All five tiers have to be inhabited at first, or the comparison below would leave one out.
    ASSERT_EQ(before.size(), 5u);
    GoTo(kMonday + 26 * 7 * kDay + kHour);
    std::map<int, int> after = inhabitants();
    // A tier that has become empty counts as zero here. One that had 20 may change by 12, so
    // between 8 and 32 are accepted.
    for (const auto& [tier, count] : before) EXPECT_NEAR(after[tier], count, 2 + count / 2) << tier;
}

TEST_F(LeaguesTest, RefusesWhoHasNoRight) {
    // The player is in Bronze.1, and the bucket of another league is not shown.
    EXPECT_TRUE(IsRefused("GetLeagueBucket", {{"LbId", "Diamond.5"}}));
    const auto bucket = AskEvent("GetLeagueBucket", {{"LbId", "Bronze.1"}})
                            .GetGSData("result")
                            .GetGSDataList("Bucket")
                            .value();
    // The player and 20 rivals.
    EXPECT_EQ(bucket.size(), 21u);
    for (const GSData& row : bucket)
        EXPECT_EQ(row.ContainsKey("UserName"), row.GetString("PlayerId") == _person);

    // One set of attributes serves all the events below, each of which takes what it needs.
    const boost::json::object attributes = {{"NewLeague", "Gold.1"},
                                            {"LeaguePoints", "5"},
                                            {"NewRank", 1},
                                            {"BonusType", "newPlayer"},
                                            {"RequiredSpins", 1},
                                            {"Delay", 0},
                                            {"ExpirationDate", "2026-07-28T00:00:00Z"}};
    for (const char* event :
         {"DebugSetPlayerLeague", "DebugSetPlayerLeaguesPoints", "DebugSetLeagueRank",
          "DebugSetLeagueExpiration", "DebugCreateWeekOfWins", "DebugCheatWeekOfWins",
          "DebugAdvanceWeekOfWins", "DebugSendDailyChallengeMessage", "DebugStartLeagueProcessing"}) {
        EXPECT_THAT(
            boost::json::serialize(_backend->AskAs("jonas", event, boost::json::serialize(attributes))),
            testing::HasSubstr("NO_TEST_ACCOUNT"))
            << event;
        // The same event with the same attributes works for the test account, so the refusal above
        // is due to the person and not to the attributes.
        EXPECT_FALSE(IsRefused(event, attributes)) << event;
    }
}

TEST_F(LeaguesTest, KeepsTheGiftsOfTheWeekOfWinsAndBeginsAnewForWhoWasAway) {
    const auto week = [this] { return AskEvent("EnterLobby").GetGSData("welcomeBonus"); };
    EXPECT_FALSE(week()) << "a first evening opens with no dialog";
    GoTo(kMonday + kDay + 6 * kHour);
    // The week starts at five o'clock on the day of the visit, not at the moment of the visit.
    EXPECT_EQ(week().GetString("StartDate"), MomentText(kMonday + kDay + 5 * kHour));
    // A day takes 50 spins. The flag comes with the 50th alone, so the client celebrates once, and
    // the 51st no longer has it.
    EXPECT_EQ(Spin(49).GetGSData("welcomeBonus").GetBoolean("DayCompleted"), false);
    EXPECT_EQ(Spin().GetGSData("welcomeBonus").GetBoolean("DayCompleted"), true);
    EXPECT_EQ(Spin().GetGSData("welcomeBonus").GetBoolean("DayCompleted"), false);
    EXPECT_TRUE(IsRefused("CollectWeekOfWinsBonus")) << "not on the same day";

    GoTo(kMonday + 30 * kDay);
    // The gift earned on the first day outlasts an absence of weeks, and holds back the new week
    // until it is collected.
    EXPECT_EQ(week().GetString("BonusType"), "newPlayer") << "its gift still waits";
    Spin(20);
    EXPECT_EQ(AskEvent("CollectWeekOfWinsBonus").GetLong("coinsAwarded"), 50 * 100 / 20);
    EXPECT_TRUE(IsRefused("CollectWeekOfWinsBonus"));
    EXPECT_EQ(week().GetString("BonusType"), "lapsedPlayer");
    // The 20 spins were played before the old gift was collected, yet they count for the first day
    // of the new week.
    EXPECT_EQ(week().GetGSDataList("WeekData")->front().GetInt("DaySpins"), 20) << "those of today";
    GoTo(kMonday + 37 * kDay);
    // A week later the offer for those who return is over as well.
    EXPECT_FALSE(week());
}

}  // namespace
}  // namespace Services
