#include "game/ui/dialogs/OverlayManager.h"
#include "tests/support/MachineGameTest.h"

namespace Slots {
namespace {

using namespace Engine::Driver;

struct WinToLeave {
    const char *machine, *outcome;
    SlotGame::SlotStates when = SlotGame::SlotStates::Bonus;
};

class UnfinishedWinTest : public MachineGameTest, public testing::WithParamInterface<WinToLeave> {};
INSTANTIATE_TEST_SUITE_P(
    Machines, UnfinishedWinTest,
    testing::Values(WinToLeave{"GoldenGalleon", "Grand"}, WinToLeave{"HarbourLights", "FreeSpins"},
                    // Begins with a choice, which is only paid at the next start.
                    WinToLeave{"SirensSong", "FreeSpins"},
                    WinToLeave{"PearlDivers", "EpicWin", SlotGame::SlotStates::SpinningAfterResult}),
    [](const auto& test) { return test.param.machine; });

TEST_P(UnfinishedWinTest, IsToldInTheLobbyAtTheNextStartOnly) {
    const auto leaveAWin = [] {
        Enter(GetParam().machine);
        Start(GetParam().outcome);
        WaitUntil([] { return Machine().CurrentState() >= GetParam().when; }, "the win", 60);
        Seconds(3);
        return TheGameState().w->GetCoins();
    };
    const auto expectToBeTold = [](std::int64_t before) {
        WaitForObject("UnfinishedWinPrompt");
        EXPECT_EQ(TextOf("UnfinishedWinPrompt/ValueText"), ToText(Backend().CoinsInBook() - before, "n0"));
        WaitUntilIdle();
    };

    std::int64_t before = leaveAWin();
    StartAgain();
    expectToBeTold(before);

    before = leaveAWin();
    Do("pause 1900");
    expectToBeTold(before);

    leaveAWin();
    Do("pause 60");
    WaitUntilIdle();
    StartAgain();
    WaitForScene("Lobby HUD");
    Seconds(4);
    EXPECT_FALSE(OverlayManager::Instance()->ShowingOverlay());
}

}  // namespace
}  // namespace Slots
