/*
 * Checks which events go to the attribution service, when a day counts, and that the analytics
 * hear of the player's origin once. The fixture holds the clock at a fixed install time and
 * switches the shared controller on with three configured events. What was sent is read back from
 * a record on disk.
 */
#include "engine/object/Clock.h"
#include "engine/object/Log.h"
#include "engine/storage/Preferences.h"
#include "game/analytics/AnalyticsDispatcher.h"
#include "game/platform_services/KochavaController.h"
#include "game/state/GameState.h"
#include "game/state/store/StoreProduct.h"
#include "services/storage/ServiceRecord.h"
#include "tests/support/GameFolders.h"
#include "tests/support/WorldTest.h"

namespace Slots {
namespace {

class AttributionTest : public Engine::WorldTest {
protected:
    AttributionTest() {
        Engine::HoldClock(kInstalled);
        attribution.KochavaEnabled = true;
        attribution.ConfigureKochavaEvents = {
            {"First Day", true}, {"Seventh Day", false}, {"Purchase", true}};
    }
    // The controller is shared by the whole process, so it is switched off again and the clock is
    // released for the tests that follow.
    ~AttributionTest() override {
        Engine::ReleaseClock();
        attribution.KochavaEnabled = false;
    }

    // Joins the name and data of each event in the order of the record, as in "Unknown; " for one
    // without data.
    static std::string Sent() {
        std::string names;
        for (const auto& event : Services::ServiceRecord("attribution/events.jsonl").Read())
            names +=
                std::string(event.at("event").as_string()) + std::string(event.at("data").as_string()) + "; ";
        return names;
    }

    static constexpr Engine::Instant kInstalled = std::chrono::sys_days(std::chrono::year(2025) / 6 / 2);
    // Members are initialised in this order, so the folders are ready before the controller is
    // asked for.
    const Engine::GameFolders _folders;
    const Engine::Object _listener;
    KochavaController& attribution = KochavaController::Instance();
};

TEST_F(AttributionTest, ADayIsToldOnceAndWithinTheDay) {
    attribution.SendDayEvent();
    const auto day = [&](int number, int seconds) {
        Engine::HoldClock(kInstalled + std::chrono::days(number) + std::chrono::seconds(seconds));
        return attribution.ShouldSendDayEvent(number);
    };
    // Day 1 opens exactly 24 hours after the install. One second earlier is too soon, and five
    // seconds later it has already been told.
    EXPECT_FALSE(day(1, -1));
    EXPECT_TRUE(day(1, 0));
    EXPECT_FALSE(day(1, 5));
    // The late moment is asked first, so the refusal can't come from the day having been told. The
    // day is still open 86400 seconds after its start, but not at 86401.
    EXPECT_FALSE(day(7, 86401));
    EXPECT_TRUE(day(7, 86400));
}

TEST_F(AttributionTest, TheMakerDecidesWhatIsSent) {
    IAPStoreItem item;
    item.PriceNumber = 4.5;
    item.PriceCurrencyCode = "EUR";
    GameState::Purchased(item);
    attribution.SendEvent("Seventh Day");
    // Empties the log, so that the comparison sees just what the unknown event adds.
    Engine::LoggedProblems().clear();
    attribution.SendEvent("Unknown");
    EXPECT_EQ(Engine::LoggedProblems(), std::vector<std::string>{"error: Kochava unknown event: Unknown"});
    attribution.KochavaEnabled = false;
    attribution.SendEvent("First Day");
    // "Seventh Day" is configured as false and "First Day" comes after the switch-off, so both are
    // missing. The unknown event is logged as a problem but sent all the same.
    EXPECT_EQ(Sent(), "Purchase{\"price\":4.5,\"currency\":\"EUR\"}; Unknown; ");
}

TEST_F(AttributionTest, TheAnalyticsHearOnceWhatHasBroughtThePlayer) {
    std::vector<boost::json::object> told;
    AnalyticsDispatcher::DispatchAction.Add(
        &_listener, [&](const AnalyticsEvent& event) { told.push_back(event.Parameters); });
    EXPECT_TRUE(attribution.AttemptToSendAttributionResults());
    EXPECT_FALSE(attribution.AttemptToSendAttributionResults());
    ASSERT_EQ(told.size(), 1u);
    EXPECT_EQ(told[0].at("kvAttrNetwork"), "organic");
    EXPECT_EQ(told[0].at("acquisitionChannel"), "null");

    // Wipes the stored preferences, as on a fresh install. An attribution marked as a reinstall
    // must then be noted as sent without being told to the analytics again.
    Engine::Preferences::DeleteAll();
    KochavaAttribution renewal;
    renewal.AttributionAction = "reinstall";
    attribution.SendAttributionToDeltaDna(renewal);
    EXPECT_EQ(told.size(), 1u);
    EXPECT_TRUE(attribution.AttributionAlreadySent());
}

}  // namespace
}  // namespace Slots
