/*
 * Checks when the step for an empty purse applies and what running it causes. The machine offers a
 * single bet of 20, and the step applies when both the wallet and the player's account fall below
 * it.
 */
#include "game/analytics/AnalyticsDispatcher.h"
#include "game/machine_view/InsufficientFundsPostSpinEvent.h"
#include "game/state/GameState.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "tests/game/slot/SmallMachineTest.h"

namespace Slots {
namespace {

class InsufficientFundsTest : public SmallMachineTest {};

TEST_F(InsufficientFundsTest, AnEmptyPurseIsCountedAndReported) {
    Build();
    god->SetMachineConfigMessage(
        std::make_shared<MachineConfigMessage>(MachineConfigMessage{.AvailableBets = {20}}));
    auto& step = game->Host().Add<InsufficientFundsPostSpinEvent>();
    TheGameState().w = Wallet(20, 0, 0, 0);
    EXPECT_FALSE(step.ShouldExecute());
    TheGameState().w = Wallet(19, 0, 0, 0);
    const auto player = std::make_shared<SlotsGSPlayerState>();
    SlotsGSPlayerState::CurPlayerState = player;
    player->Coins = 20;
    EXPECT_FALSE(step.ShouldExecute()) << "the account can pay";
    player->Coins = 19;
    EXPECT_TRUE(step.ShouldExecute());

    int completed = 0, reported = 0;
    step.ExecutionCompleted.Add(&step, [&](auto*) { ++completed; });
    // Other events may pass through here; the name is compared first, so their parameters are not
    // looked up.
    AnalyticsDispatcher::DispatchAction.Add(&step, [&](const AnalyticsEvent& event) {
        reported += event.Name == "outOfCoins" && event.Parameters.at("betAmount") == 20;
    });
    step.Execute();
    EXPECT_EQ(TheGameState().SessionInsufficientFundCount, 1);
    EXPECT_EQ(TheGameState().RoundInsufficientFundCount, 1);
    // Completion and report are both delayed: neither may come within 25 frames, and each must
    // have come exactly once after 35.
    Frames(25);
    EXPECT_EQ(completed + reported, 0);
    Frames(10);
    EXPECT_EQ(completed, 1);
    EXPECT_EQ(reported, 1);
}

}  // namespace
}  // namespace Slots
