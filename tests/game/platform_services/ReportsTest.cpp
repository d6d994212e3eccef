/*
 * Plays the game and then reads back the events it has recorded for analysis, and looks into the
 * settings of the attribution service. The fixture opens all machines and waits for the lobby, so
 * a test can press a machine at once.
 */
#include "game/platform_services/KochavaController.h"
#include "game/state/GameState.h"
#include "services/storage/ServiceRecord.h"
#include "tests/support/GameTest.h"

// Checks what the game reports to the services during an ordinary evening.
namespace Slots {
namespace {

using namespace Engine::Driver;

class ReportsTest : public GameTest {
protected:
    ReportsTest() : GameTest(kAllMachinesOpen) {
        WaitForScene("Lobby HUD");
        WaitUntilIdle();
    }

    // Returns the parameters of the last event with this name.
    static boost::json::object Last(std::string_view name) {
        boost::json::object last;
        // Reads the whole record and lets later events replace earlier ones. If there is no such
        // event the result is an empty object, on which at() throws.
        for (const auto& event : Services::ServiceRecord("analytics/events.jsonl").Read())
            if (event.at("eventName").as_string() == name) last = event.at("eventParams").as_object();
        return last;
    }
};

TEST_F(ReportsTest, TheSpinThatWinsAJackpotNamesIt) {
    Press("GoldenGalleon");
    WaitForScene("GoldenGalleon");
    WaitUntilIdle();
    // Taken before the spin, because the event has to tell the balance from before the bet and the
    // win.
    const auto coins = TheGameState().w->GetCoins();
    Backend().SetOutcome("Minor");
    Press("SpinButton");
    WaitUntilIdle();
    const auto spin = Last("spinEvent");
    EXPECT_EQ(spin.at("jackpotAwarded"), "Minor");
    EXPECT_EQ(spin.at("jackpotPayout"), Last("jackpot").at("coinOut"));
    EXPECT_EQ(spin.at("preeventCoins"), coins);
    EXPECT_EQ(spin.at("currentMachine"), "GoldenGalleon");

    Press("BackButton");
    WaitForScene("Lobby HUD");
    WaitUntilIdle();
    Press("SettingsButton");
    Seconds(1);
    EXPECT_FALSE(Last("navigationEvent").contains("currentMachine")) << "the player has left it";
}

TEST_F(ReportsTest, TheAttributionServiceHearsOfDaysAndPurchases) {
    const KochavaController& attribution = KochavaController::Instance();
    EXPECT_TRUE(attribution.KochavaEnabled);
    // A count of exactly 1 fails for an event that is missing or switched off, and also for one
    // that is switched on twice.
    for (const char* event : {"First Day", "Seventh Day", "Fourteenth Day", "Thirtieth Day", "Purchase"})
        EXPECT_EQ(
            std::ranges::count_if(attribution.ConfigureKochavaEvents,
                                  [&](const auto& known) { return known.eventName == event && known.isOn; }),
            1)
            << event;
}

}  // namespace
}  // namespace Slots
