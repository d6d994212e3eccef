/*
 * Checks that the Product label shows the total multiplier of the pearls, first in a normal spin
 * and then during free spins.
 */
#include "engine/ui/Label.h"
#include "game/spin_service/model/FreeSpins.h"
#include "game/spin_service/model/PearlBonus.h"
#include "tests/support/MachineGameTest.h"

namespace Slots {
namespace {

using namespace Engine::Driver;

class PearlDiversTest : public MachineGameTest {
protected:
    PearlDiversTest() { Enter("PearlDivers"); }
};

TEST_F(PearlDiversTest, ThePanelShowsTheProductOfThePearlsBeforeTheWinIsPaid) {
    const auto productOf = [](const SpinModel::SpinResult& spin) {
        return "x" + std::to_string(*spin.PearlBonusResult->TotalMultiplier);
    };
    Backend().SetOutcome("Pearl");
    Press("SpinButton");
    WaitUntil([] { return TextOf("Product") != ""; }, "the pearls");
    // The backend has booked the win already, while the player's coins lag behind until it is
    // paid. This proves that the product appears first.
    EXPECT_LT(TheGameState().w->GetCoins(), Backend().CoinsInBook());
    WaitUntilIdle();
    EXPECT_EQ(TextOf("Product"), productOf(*Machine().CurrentSpinResult()));
    ExpectAllIsWell();

    int beds = 0;
    for (const char* outcome : {"FreePearls", "PearlWithFreeSpins"})
        PlayFreeSpins(outcome, [&](const SpinModel::SpinResult& spin) {
            // Spins without pearls have no product to compare; the count makes sure that some had
            // one.
            if (!spin.PearlBonusResult) return;
            ++beds;
            EXPECT_EQ(Engine::TheWorld().Root().FindBelow("Product")->Get<Engine::Label>()->Text(),
                      productOf(spin));
        });
    EXPECT_GT(beds, 0);
}

}  // namespace
}  // namespace Slots
