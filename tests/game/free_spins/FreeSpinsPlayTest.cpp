#include "engine/object/Clock.h"
#include "engine/ui/Canvas.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/machine_view/GameViewBonusSpins.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/slot/SlotGame.h"
#include "game/slot/SlotGod.h"
#include "game/state/GameState.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "tests/support/GameTest.h"

namespace Slots {
namespace {

using namespace Engine::Driver;

// Free spins in the real machines, won from the local backend.
class FreeSpinsPlayTest : public GameTest {
protected:
    FreeSpinsPlayTest() { StartAgainWithOpen("PearlDivers"); }

    void Enter(const std::string& machine) {
        WaitForScene("Lobby HUD");
        WaitUntilIdle();
        Press(machine);
        WaitForScene(machine);
        WaitUntilIdle();
    }
    void Win(const std::string& outcome) {
        Backend().SetOutcome(outcome);
        Press("SpinButton");
        // The test player also makes the picks that come before the free spins.
        WaitUntil(
            [] {
                WhatGoesOn();
                // The second condition is true for free spins of any kind.
                return FreeSpins() || GameViewUIController::Instance()->BonusSpins()->IsFreeSpinning();
            },
            "the free spins");
    }
    static FreeSpinBonus* FreeSpins() {
        const auto view = GameViewUIController::Instance();
        return view ? view->BonusSpins()->FreeSpinBonus() : nullptr;
    }
    static std::int64_t Coins() { return TheGameState().w->GetCoins(); }
};

class EachMachineTest : public FreeSpinsPlayTest, public testing::WithParamInterface<std::string> {
protected:
    EachMachineTest() { StartAgainWithAllMachinesOpen(); }
};
INSTANTIATE_TEST_SUITE_P(Machines, EachMachineTest, testing::ValuesIn(PlayableMachines()),
                         [](const auto& info) { return info.param; });

TEST_P(EachMachineTest, PaysWhatTheBackendHasBooked) {
    Enter(GetParam());
    for (const std::string& outcome : NamedOutcomes(GetParam())) {
        if (!outcome.starts_with("FreeSpins") && outcome != "Retrigger") continue;
        SCOPED_TRACE(outcome);
        Win(outcome);
        // If the player has a choice, the account gets the free spins' win only after it.
        const std::int64_t atTheirStart = Coins();
        WaitUntilIdle();
        EXPECT_LT(atTheirStart, Coins()) << "the end pays";
        EXPECT_EQ(Coins(), Backend().CoinsInBook());
    }
}

// Presses the spin button all the time, which stops the reels, and skips the lines and the pause before the
// next spin.
TEST_F(FreeSpinsPlayTest, PlayerInAHurryGetsAllOfThem) {
    Enter("PearlDivers");
    Win("Retrigger");
    const double start = Engine::Time().game;
    for (int frames = 0; FreeSpins() && frames < 20000; frames += 7) {
        Tap(WaitForObject("SpinButton"));
        Frames(7);
    }
    EXPECT_LT(Engine::Time().game - start, 60);
    WaitUntilIdle();
    EXPECT_EQ(Coins(), Backend().CoinsInBook());
}

TEST_F(FreeSpinsPlayTest, LeavingInTheMiddleKeepsTheWin) {
    WaitForScene("Lobby HUD");
    WaitUntilIdle();
    const auto& onScreen = OverlayManager::Instance()->OverlayCanvas()->Host().Children();
    const std::size_t before = onScreen.size();
    Enter("HarbourLights");
    Win("FreeSpinsWithWin");
    Seconds(12);
    GameViewUIController::Instance()->LeaveView(true);
    WaitForScene("Lobby HUD");
    WaitUntilIdle();
    EXPECT_EQ(Coins(), Backend().CoinsInBook());
    EXPECT_EQ(onScreen.size(), before) << "its dialogs have gone";
    Enter("PearlDivers");
    Press("SpinButton");
    WaitUntilIdle();
    EXPECT_EQ(Coins(), Backend().CoinsInBook());
}

}  // namespace
}  // namespace Slots
