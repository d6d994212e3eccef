/*
 * Tests the machine that opens to everybody for a weekend: its announcement, opening and closing,
 * its change from week to week and the early entry of a high league. The tests set the held clock
 * to moments around one Saturday, find the machine among the lobby's tiles and then try to enter
 * and to spin. The fixture logs in eight days before that Saturday and moves on to the Friday,
 * where each test begins.
 */
#include <gmock/gmock.h>

#include "tests/services/backend/LocalGame.h"

namespace Services {
namespace {

constexpr Seconds kSaturday = 1'784'955'600;  // 25 July 2026, 05:00

// A player of level 12 who has lived on the quay for some time.
class WeekendMachineTest : public testing::Test, public LocalGame {
protected:
    WeekendMachineTest() : LocalGame(testing::TempDir() + "weekend") {
        std::filesystem::remove_all(_folder);
        // Set before Start and LogIn, so that the new player begins at this level.
        _firstLevel = 12;
        GoTo(kSaturday - 8 * kDay);
        Start();
        LogIn();
        GoTo(kSaturday - kDay);
    }
    ~WeekendMachineTest() override { Stop(); }

    static void GoTo(Seconds moment) { Engine::HoldClock(Engine::Instant(std::chrono::seconds(moment))); }

    // The first tile that isn't open for good; none if it is an ordinary locked one.
    GSData Special() {
        const auto statuses = AskEvent("EnterLobby").GetGSDataList("machineStatuses").value();
        // The prefix fits opens_soon and open_for_now but not early_access, so the test of early
        // entry reads the first tile itself.
        for (const auto& status : statuses)
            if (status.GetString("bannerType")->starts_with("open")) return status;
        return {};
    }
    bool CanEnter(const std::string& machine) {
        return !Ask(Event("EnterMachine", {{"MachineName", machine}})).HasErrors();
    }
    bool CanSpin(const std::string& machine) {
        return !Ask(Event("GetSpin", {{"MachineName", machine}, {"BetIndex", 0}})).HasErrors();
    }
};

TEST_F(WeekendMachineTest, IsPromisedThenOpenToEverybodyAndClosesAgain) {
    const GSData promised = Special();
    const auto machine = promised.GetString("machineId").value();
    EXPECT_EQ(promised.GetString("bannerType"), "opens_soon:2026-07-25T05:00:00Z");
    EXPECT_EQ(promised.GetBoolean("goldEarlyAccess"), true);
    EXPECT_FALSE(CanEnter(machine) || CanSpin(machine));

    GoTo(kSaturday);
    const GSData open = Special();
    EXPECT_EQ(open.GetString("machineId"), machine);
    EXPECT_EQ(open.GetString("bannerType"), "open_for_now:2026-07-27T05:00:00Z");
    EXPECT_TRUE(open.GetBoolean("tempUnlock").value() && open.GetBoolean("isUnlocked").value());
    EXPECT_TRUE(CanEnter(machine) && CanSpin(machine));
    EXPECT_EQ(AskEvent("GetMachineConfig", {{"MachineId", machine}})
                  .GetGSData("machineConfig")
                  .GetString("expirationDate"),
              "2026-07-27T05:00:00Z");

    // Entering ends with the weekend, but spins are taken a little longer: 5 seconds late passes,
    // 100 seconds late doesn't.
    GoTo(kSaturday + 2 * kDay + 5);
    EXPECT_TRUE(CanSpin(machine)) << "it was on its way when the weekend ended";
    EXPECT_FALSE(CanEnter(machine));
    GoTo(kSaturday + 2 * kDay + 100);
    EXPECT_FALSE(CanSpin(machine));
    EXPECT_NE(Special().GetString("machineId"), machine);
}

TEST_F(WeekendMachineTest, ChangesFromWeekendToWeekend) {
    std::optional<std::string> before;
    for (int week = 0; week < 3; ++week) {
        // The 100 seconds put the visit inside the weekend. Only neighbouring weekends are
        // compared, so the third may repeat the first.
        GoTo(kSaturday + week * 7 * kDay + 100);
        const auto machine = Special().GetString("machineId");
        EXPECT_TRUE(machine && machine != before) << "week " << week;
        before = machine;
    }
}

TEST_F(WeekendMachineTest, LetsPlayersOfHigherLeaguesInBefore) {
    const auto machine = Special().GetString("machineId").value();
    EXPECT_FALSE(CanEnter(machine));
    // The refusal just before shows that the league makes the difference. The banner now gives the
    // weekend's end, not its beginning.
    AskEvent("DebugSetPlayerLeague", {{"NewLeague", "Gold.3"}});
    const auto statuses = AskEvent("EnterLobby").GetGSDataList("machineStatuses").value();
    EXPECT_EQ(statuses.front().GetString("machineId"), machine);
    EXPECT_EQ(statuses.front().GetString("bannerType"), "early_access:2026-07-27T05:00:00Z");
    EXPECT_TRUE(CanEnter(machine) && CanSpin(machine));
}

}  // namespace
}  // namespace Services
