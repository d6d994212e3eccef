/*
 * Follows the amount in a big win dialog from its delay through the count to a skip. The win is
 * not passed to the dialog; it is read from the game state, which therefore has to be filled
 * before the dialog is placed and started.
 */
#include "game/machine_view/big_win/BigWinScript.h"

#include "engine/ui/Label.h"
#include "game/state/GameState.h"
#include "game/state/machines/MachineProfile.h"
#include "tests/game/slot/SmallMachineTest.h"

namespace Slots {
namespace {

class BigWinScriptTest : public SmallMachineTest {};

TEST_F(BigWinScriptTest, CountsTheLastWinAfterItsDelayUnlessItIsSkipped) {
    Write("templates", R"({"BigWinScript": {"PayoutText": "Amount", "CoinContainer": "Coins"}, "children": {
        "Amount": {"Label": {}, "AnimateTextCounting": {"Text": "Amount"}}, "Coins": {"off": true}}})",
          "Old");
    Build();
    TheGameState().CurrentMachineProfile = std::make_shared<MachineProfile>();
    TheGameState().AllMachineStates[""].LastWin = 12'500;
    auto& dialog = *Engine::Content::Place("Old").Get<BigWinScript>();
    const auto& amount = *dialog.Host().GetInChildren<Engine::Label>();

    dialog.StartBurst(1);
    // After 15 frames, a quarter of a second, the count must still wait, while the coins are
    // already on. After 35 it must be under way, somewhere between 0 and 12,500.
    Frames(15);
    EXPECT_EQ(amount.Text(), "0");
    EXPECT_TRUE(dialog.Host().Find("Coins")->IsActive());
    Frames(20);
    EXPECT_NE(amount.Text(), "0");
    EXPECT_NE(amount.Text(), "12,500");
    dialog.SkipCelebration();
    Frames(2);
    EXPECT_EQ(amount.Text(), "12,500");
}

}  // namespace
}  // namespace Slots
