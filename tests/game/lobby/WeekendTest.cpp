#include "game/core/numbers/Times.h"
#include "game/state/machines/MachineProfile.h"
#include "tests/game/lobby/LobbyTest.h"

namespace Slots {
namespace {

// It is Sunday evening, a few minutes before the machine of the weekend closes.
class WeekendTest : public GameTest {
protected:
    WeekendTest() : GameTest(7) {
        WaitForScene("Lobby HUD");
        WaitUntilIdle();
        constexpr std::int64_t kWeek = 7 * 86400, kFirstMonday = 4 * 86400, kMinutesBefore = 5 * 60;
        const auto now = std::chrono::floor<std::chrono::seconds>(Engine::Now()).time_since_epoch().count();
        Engine::TheApplication().Pause(double(kWeek - (now - kFirstMonday) % kWeek - kMinutesBefore));
        WaitUntilIdle();
        for (const auto& machine : Lobby().AllMachines())
            if (machine->TempUnlock()) _machine = machine->MachineId();
    }
    static ILobbyInformation& Lobby() { return ExternalDataRepository::Instance().LobbyInformation(); }

    std::string _machine;
};

TEST_F(WeekendTest, TheLastSpinIsPlayedThenThePlayerIsToldAndTheMachineIsLocked) {
    Press(_machine);
    WaitForScene(_machine);
    WaitUntilIdle();
    const double left = GameUtils::TotalSeconds(TheGameState().CurrentMachineProfile->TimeUntilExpires());
    Engine::Driver::Seconds(left - 0.5);
    Press("SpinButton");
    Engine::Driver::Seconds(1);
    EXPECT_TRUE(Engine::TheScenes().IsLoaded(_machine));

    WaitForObject("ErrorPrompt");
    EXPECT_THAT(TextOf("ErrorPrompt/DescriptionText"), testing::StartsWith("The weekend is over"));
    EXPECT_EQ(Backend().TimesAsked("GetSpin"), 1);
    WaitUntilIdle();
    WaitForScene("Lobby HUD");
    EXPECT_EQ(TheGameState().w->GetCoins(), Backend().CoinsInBook());
    EXPECT_FALSE(Lobby().GetMachineInformation(_machine)->Unlocked());
}

// Whoever looks at the lobby meanwhile sees the tile change.
TEST_F(WeekendTest, TheLobbyNoticesThatTheMachineHasClosed) {
    EXPECT_TRUE(Lobby().GetMachineInformation(_machine)->Unlocked());
    Engine::Driver::Seconds(330);
    EXPECT_FALSE(Lobby().GetMachineInformation(_machine)->Unlocked());
    Press(_machine);
    Engine::Driver::Seconds(1);
    EXPECT_EQ(TextOf("LevelHint").substr(0, 6), "Opens ");
}

}  // namespace
}  // namespace Slots
