/*
 * Leaves a machine in the middle of its bonus and checks that the lobby then tells what the bonus
 * brought. The player goes away by a new start, a long pause and a short one; the first two must
 * lead to the prompt, the last must not.
 */
#include "game/ui/dialogs/OverlayManager.h"
#include "tests/support/MachineGameTest.h"

namespace Slots {
namespace {

using namespace Engine::Driver;

struct BonusToLeave {
    const char *machine, *outcome;
};

class UnfinishedBonusTest : public MachineGameTest, public testing::WithParamInterface<BonusToLeave> {};
INSTANTIATE_TEST_SUITE_P(Machines, UnfinishedBonusTest,
                         testing::Values(BonusToLeave{"GoldenGalleon", "Grand"},
                                         BonusToLeave{"HarbourLights", "FreeSpins"},
                                         // Begins with a choice, which is only paid at the next start.
                                         BonusToLeave{"SirensSong", "FreeSpins"}),
                         [](const auto& test) { return test.param.machine; });

TEST_P(UnfinishedBonusTest, IsToldInTheLobbyAtTheNextStartOnly) {
    const auto leaveABonus = [] {
        Enter(GetParam().machine);
        Start(GetParam().outcome);
        WaitUntil([] { return Machine().CurrentState() == SlotGame::SlotStates::Bonus; }, "the bonus", 60);
        Seconds(3);
        // The amount the player has seen so far. What the book holds beyond it when the prompt
        // stands is the sum to be told.
        return TheGameState().w->GetCoins();
    };
    const auto expectToBeTold = [](std::int64_t before) {
        WaitForObject("UnfinishedBonusPrompt");
        EXPECT_EQ(TextOf("UnfinishedBonusPrompt/ValueText"), ToText(Backend().CoinsInBook() - before, "n0"));
        WaitUntilIdle();
    };

    std::int64_t before = leaveABonus();
    StartAgain();
    expectToBeTold(before);

    before = leaveABonus();
    Do("pause 1900");
    expectToBeTold(before);

    // After a minute's pause the bonus goes on in its machine and is seen there, so nothing is
    // left to tell.
    leaveABonus();
    Do("pause 60");
    WaitUntilIdle();
    StartAgain();
    WaitForScene("Lobby HUD");
    Seconds(4);
    EXPECT_FALSE(OverlayManager::Instance()->ShowingOverlay());
}

}  // namespace
}  // namespace Slots
