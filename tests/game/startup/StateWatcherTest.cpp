/*
 * Checks which reminders are planned from the game state and the published configuration, and at
 * what time a device shows them. The tests write into the shared state, and Reminders plans anew
 * and returns the result as one line of text. The clock stands at noon until a test moves it, so
 * times can be compared exactly. The last test plans its own notices and lets the hours pass
 * instead.
 */
#include "game/startup/StateWatcher.h"

#include "engine/app/Device.h"
#include "game/core/text/Format.h"
#include "game/state/rewards/AnnuityData.h"
#include "game/state/rewards/WelcomeBonusData.h"
#include "services/notifications/LocalNotifications.h"
#include "tests/game/state/GameStateFixture.h"

namespace Slots {
namespace {

using namespace std::chrono_literals;

class StateWatcherTest : public GameStateTest {
protected:
    // Returns the scheduled reminders, like "12:01 Ahoy, 12:31 The tide is in, ".
    static std::string Reminders() {
        // Plans anew before reading, because the tests set fields directly and the plan would
        // otherwise still be that of the earlier state.
        StateWatcher::Instance()->RefreshNotifications();
        std::string reminders;
        for (const auto& reminder : Services::LocalNotifications::Scheduled())
            reminders += ToText(reminder.time, "HH:mm ") + reminder.message + ", ";
        return reminders;
    }
};

TEST_F(StateWatcherTest, RemindsOfWhatWaitsForThePlayer) {
    GameState& state = TheGameState();
    state.CanSendNotifications = true;
    EXPECT_EQ(Reminders(), "") << "nothing is configured yet";
    Publish(
        {{"LocalNotificationsConfig",
          R"({"notifications": [{"text": "Ahoy", "minutes": 0}, {"text": "The tide is in", "minutes": 30}]})"}});
    // Each reminder comes one minute after its configured distance from now: 0 minutes at 12:00
    // give 12:01, and 30 give 12:31.
    EXPECT_EQ(Reminders(), "12:01 Ahoy, 12:31 The tide is in, ");

    state.TimeSinceLastBonusTimer = _noon + 1h;
    state.AnnuityDataContainer = std::make_shared<AnnuityDataContainer>();
    state.AnnuityDataContainer->currentAnnuityData = std::make_shared<CurrentAnnuityData>();
    state.AnnuityDataContainer->currentAnnuityData->nextCollectTime = _noon + 3h;
    const std::string all = Reminders();
    // The bonus timer at 13:00 rings at 13:02, while the annuity at 15:00 rings on the minute.
    // Searching for each text leaves the order of the four reminders open.
    EXPECT_NE(all.find("13:02 Your FREE coins are ready! Claim them now!, "), all.npos) << all;
    EXPECT_NE(all.find("15:00 ⏰ Your BONUS COINS are ready!  👉Collect Now!👈, "), all.npos) << all;

    // At 16:00 the times 13:00 and 15:00 are past, so both drop out, and the configured reminders
    // count from the new hour.
    Engine::HoldClock(_noon + 4h);
    EXPECT_EQ(Reminders(), "16:01 Ahoy, 16:31 The tide is in, ") << "both can be collected by now";
    state.CanSendNotifications = false;
    EXPECT_EQ(Reminders(), "") << "the player wants none";
}

TEST_F(StateWatcherTest, PlansAnewWhenThePlayerWantsReminders) {
    EXPECT_EQ(Reminders(), "");
    Publish({{"LocalNotificationsConfig", R"({"notifications": [{"text": "Ahoy", "minutes": 0}]})"}});
    TheGameState().SetCanSendNotifications(true);
    // Asks the scheduler directly, because Reminders would plan by itself and hide a setter that
    // does not.
    EXPECT_EQ(Services::LocalNotifications::Scheduled().size(), 1u);
}

TEST_F(StateWatcherTest, RemindsOfTheWeekOfWinsOnceThereIsAGift) {
    GameState& state = TheGameState();
    Publish({{"LocalNotificationsConfig", "{}"}});
    state.CanSendWelcomBonusNotifications = true;
    state.TimeSinceLastBonusTimer = _noon;
    const auto today = std::make_shared<WelcomeBonusWeekData>();
    today->DaySpinsRequired = 50;
    state.WelcomeBonusData = std::make_shared<WelcomeBonusData>();
    state.WelcomeBonusData->UpdateWelcomeBonusStartDate(_noon - 2h);
    // All seven entries share one object at first. Day 0 then gets its own, so that its spins can
    // be completed without completing the other days.
    state.WelcomeBonusData->WeekData.assign(7, std::make_shared<WelcomeBonusWeekData>());
    state.WelcomeBonusData->WeekData[0] = today;
    for (int day = 1; day < 7; ++day)
        state.WelcomeBonusData->WeekData[std::size_t(day)]->DaySpinsRequired = 50;
    EXPECT_EQ(Reminders(), "");
    today->DaySpins = 50;
    // The week began at 10:00 today, so the next gift is due 24 hours after that.
    EXPECT_EQ(Reminders(), "10:00 Your Week of Wins gift is ready!, ") << "tomorrow";
}

TEST_F(StateWatcherTest, NothingRingsBeforeNineAndThenOnlyOnce) {
    struct Desktop : Engine::Device {
        // Writes into the test's string, which must outlive the device: the device is destroyed
        // before the text is compared.
        explicit Desktop(std::string& rung) : rung(rung) {}
        void ShowNotice(const std::string&, const std::string& text) override {
            rung += ToText(ToLocal(Engine::Now()), "HH:mm ") + text + ", ";
        }
        std::string& rung;
    };
    std::string rung;
    Engine::ReplaceDevice(std::make_unique<Desktop>(rung));
    Engine::SetZone("America/New_York");
    const auto evening = _noon + 14h;  // there it is 22:00
    // Local times are 23:00, 05:00, 02:00 and 12:00. Two of them fall before nine, and of these
    // only the later one, New day, is shown at 09:00.
    for (const auto& [later, text] :
         {std::pair(1h, "Late"), {7h, "New day"}, {4h, "Deep night"}, {14h, "Noon"}})
        StateWatcher::ScheduleLocalNotification(evening + later, text, "");
    for (int minutes = 0; minutes < 24 * 60; minutes += 10) {
        Engine::HoldClock(evening + std::chrono::minutes(minutes));
        Services::LocalNotifications::ShowDue();
    }
    Engine::SetZone("");
    Engine::ReplaceDevice(nullptr);
    EXPECT_EQ(rung, "23:00 Late, 09:00 New day, 12:00 Noon, ");
}

}  // namespace
}  // namespace Slots
