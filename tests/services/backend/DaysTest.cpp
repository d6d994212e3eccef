/*
 * Checks how moments turn into a player's days, which begin at five by the local clock, in places
 * with and without summer time. The fixture turns wall clock times into moments by the zone that
 * is set, and holds the engine's clock there. Two tests call the day functions directly, one of
 * them with a book that remembers the player across zones. The other two run the whole backend and
 * look at what it grants. The zone is shared by the whole process, so a test sets it before it
 * works out a moment.
 */
#include "services/backend/book/Days.h"

#include <gtest/gtest.h>

#include "tests/services/backend/LocalGame.h"
#include "tests/support/ChangedContent.h"

namespace Services {
namespace {

using boost::json::object;

constexpr const char* kZones[] = {"Europe/London", "America/New_York", "America/Los_Angeles", "Asia/Tokyo",
                                  "Pacific/Auckland"};

class DaysTest : public testing::Test, protected LocalGame {
protected:
    // An accounts.db left by an earlier run would bring its days and gifts along.
    DaysTest() : LocalGame(testing::TempDir() + "days") { std::filesystem::remove_all(_folder); }
    ~DaysTest() override {
        // Tests that call the day functions directly have started no backend.
        if (_backend) Stop();
        Engine::SetZone("");
    }

    // A moment by the clock of the place, in the year 2026.
    static Seconds At(unsigned month, unsigned day, int hour, int minute = 0) {
        using namespace std::chrono;
        // Reads the wall clock as if it were UTC. A day past the end of the month runs on into the
        // next one, so October 35 is November 4; the loop over nine evenings needs this.
        const Seconds time =
            sys_seconds(sys_days(2026y / std::chrono::month(month) / day) + hours(hour) + minutes(minute))
                .time_since_epoch()
                .count();
        const auto ahead = [](Seconds at) {
            return Engine::LocalOffset(Engine::Instant(seconds(at))).count();
        };
        // The offset is looked up twice, because the first guess may lie on the other side of a
        // clock change. For 5:00 in Los Angeles on March 8 the first offset is -8 hours, which
        // gives 13:00 UTC. There it is already -7, so the result is 12:00 UTC.
        return time - ahead(time - ahead(time));
    }
    static void GoTo(Seconds moment) { Engine::HoldClock(Engine::Instant(std::chrono::seconds(moment))); }
    bool Grants(const char* event) { return !Ask(Event(event)).HasErrors(); }
};

TEST_F(DaysTest, BeginAtFiveByTheClockAlsoWhenThatHasBeenChanged) {
    for (const char* zone : kZones) {
        Engine::SetZone(zone);
        for (std::int64_t date = DateOf(At(1, 1, 12)), end = date + 365; date < end; ++date) {
            const Seconds begins = BeginningOfDate(date);
            EXPECT_EQ(DateOf(begins), date) << zone;
            // One second earlier still belongs to the date before, so days meet without gap or
            // overlap.
            EXPECT_EQ(DateOf(begins - 1), date - 1) << zone;
            const auto ahead = Engine::LocalOffset(Engine::Instant(std::chrono::seconds(begins)));
            // Adding the offset gives local seconds, whose remainder within a day is the time on
            // the clock.
            EXPECT_EQ((begins + ahead.count()) % kDay, 5 * kHour) << zone << " " << date;
        }
    }
}

// A date that comes twice on the way is one day, and one that is skipped is none that was missed.
TEST_F(DaysTest, TheDeviceMayTravel) {
    constexpr const char *kTokyo = "Asia/Tokyo", *kAngeles = "America/Los_Angeles",
                         *kYork = "America/New_York", *kLondon = "Europe/London";
    // The hours are local, and the numbers count from the first stop. New York on the 11th at
    // 20:00 is midnight UTC, and Tokyo on the 12th at 10:00 is just one hour later, so the number
    // stays 9 although the date is new.
    const struct {
        const char* zone;
        int day, hour, number;
    } journey[] = {{kTokyo, 1, 20, 0},
                   {kAngeles, 1, 20, 0},
                   {kAngeles, 2, 4, 0},
                   {kAngeles, 2, 5, 1},
                   {kAngeles, 3, 20, 2},
                   {kTokyo, 5, 3, 2},
                   {kTokyo, 5, 20, 3},
                   {kTokyo, 6, 5, 4},
                   {kYork, 8, 20, 6},
                   {kLondon, 9, 4, 6},
                   {kLondon, 9, 20, 7},
                   {kYork, 10, 20, 8},
                   // Somebody tries what the clock of another place brings.
                   {kYork, 11, 20, 9},
                   {kTokyo, 12, 10, 9},
                   {kAngeles, 11, 18, 9},
                   {kTokyo, 12, 12, 9},
                   {kYork, 12, 4, 9},
                   {kYork, 12, 5, 10}};
    PlayerBook book(_folder / "accounts.db");
    std::int64_t first = 0;
    for (const auto& [zone, day, hour, number] : journey) {
        Engine::SetZone(zone);
        const Seconds now = At(6, unsigned(day), hour);
        const PlayerDay today = DayIn(book, now);
        // Numbers are compared with that of the first stop, so the test doesn't depend on where
        // the count begins.
        if (!first) first = today.number;
        EXPECT_EQ(today.number - first, number) << zone << " on day " << day;
        EXPECT_GT(today.ends, now);
        EXPECT_EQ(DayIn(book, today.ends - 1).number, today.number) << zone << " on day " << day;
    }
}

// In the west a date begins once more.
TEST_F(DaysTest, WhatHasADateComesOnceAlsoOnTheWay) {
    const auto timesTold = [this] {
        const auto inbox = AskEvent("GetInboxMessages").GetGSData("result");
        return std::ranges::count(*inbox.GetGSDataList("messages"), "Complaints about the singing",
                                  [](const GSData& message) { return message.GetString("headerText"); });
    };
    const object voucher = {{"RewardId", "lantern"}};  // from the 10th on
    Engine::SetZone("Asia/Tokyo");
    GoTo(At(7, 9, 20));
    Start();
    LogIn();
    GoTo(At(7, 10, 9));
    EXPECT_FALSE(Ask(Event("RedeemReward", voucher)).HasErrors());
    Engine::SetZone("America/Los_Angeles");
    GoTo(At(7, 10, 12));
    // It is the 10th again, 19 hours after the voucher was redeemed in Tokyo, and the second
    // attempt has to fail.
    EXPECT_TRUE(Ask(Event("RedeemReward", voucher)).HasErrors());

    for (const char* zone : {"Asia/Tokyo", "America/Los_Angeles"}) {
        Engine::SetZone(zone);
        GoTo(At(7, 11, 12));
        EXPECT_EQ(timesTold(), 1) << zone;
    }
}

// Somebody who plays each evening, or each night, gets all that there is for a day, also in the weeks in
// which the clocks are changed.
TEST_F(DaysTest, BringEverybodyTheSame) {
    ChangeContent("build/content", _folder / "content",
                  {{"property_sets/GameConfig.json",
                    [](object& config) { config["WeekOfWinsConfig"].as_object()["spinsADay"] = 2; }}});
    _offers = _folder / "content/backend";
    // The four spans of nine evenings contain the changes in America on March 8 and November 1,
    // and those in Europe on March 29 and October 25.
    for (const char* zone : kZones)
        for (const auto [month, firstDay] : {std::pair(3u, 2u), {3u, 24u}, {10u, 20u}, {10u, 27u}})
            for (const auto [hour, minute] : {std::pair(19, 20), {23, 59}}) {
                SCOPED_TRACE(std::string(zone) + " " + std::to_string(month) + " " + std::to_string(hour));
                Engine::SetZone(zone);
                // Each combination begins with a new player, so the copy of the book has to go as
                // well.
                std::filesystem::remove_all(_folder / "accounts.db");
                std::filesystem::remove_all(_folder / "accounts.db.copy");
                _firstLevel = 5;
                int wheels = 0, gifts = 0, run = 0;
                for (unsigned day = 0; day < 9; ++day) {
                    // Every other evening begins an hour later.
                    GoTo(At(month, firstDay + day, hour, minute) + day % 2 * kHour);
                    Start();
                    LogIn();
                    AskEvent("EnterLobby");
                    const auto account = Ask(AccountDetailsRequest().SetScriptData(Tokens())).BaseData();
                    run = account.GetGSData("scriptData").GetInt("currentConsecutiveDay").value_or(-1);
                    wheels += Grants("GetDailySpin");
                    // The gift is asked for before this evening's spins, so it can come only from
                    // a day completed earlier.
                    gifts += Grants("CollectWeekOfWinsBonus");
                    for (int spin = 0; spin < 2; ++spin) {
                        AskEvent("GetSpin", {{"MachineName", "HarbourLights"}, {"BetIndex", 0}});
                        // An evening that begins at 23:59 passes midnight here, and the wheel must
                        // still be refused below, since the day lasts until five.
                        GoTo(SecondsNow() + 10 * kMinute);
                    }
                    EXPECT_FALSE(Grants("GetDailySpin"));
                    Stop();
                }
                EXPECT_EQ(wheels, 8);
                EXPECT_EQ(run, 7);
                EXPECT_EQ(gifts, 7);
            }
}

}  // namespace
}  // namespace Services
