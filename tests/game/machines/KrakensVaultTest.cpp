/*
 * Plays free spins with three outcomes and checks that a reel showing a wild shows it in all four
 * rows, drawn as one tall symbol.
 */
#include "tests/support/MachineGameTest.h"

namespace Slots {
namespace {

using namespace Engine::Driver;

class KrakensVaultTest : public MachineGameTest {
protected:
    KrakensVaultTest() { Enter("KrakensVault"); }
};

TEST_F(KrakensVaultTest, EveryKrakenThatShowsFillsItsReel) {
    int tall = 0;
    for (const char* outcome : {"NudgeUp", "NudgeDown", "FullReel"})
        PlayFreeSpins(outcome, [&](const SpinModel::SpinResult&) {
            for (const auto& reel : Machine().ReelManager()->Children()) {
                if (!reel->IsSymbolVisible("WILD")) continue;
                ++tall;
                EXPECT_EQ(reel->GetAllVisibleSymbolIndices("WILD").size(), 4u);
                EXPECT_EQ(reel->VisibleSymbols()[0]->PoolName(), "WILD_TALL");
            }
        });
    // Without this count the test would also pass if no wild had appeared.
    EXPECT_GE(tall, 3);
}

}  // namespace
}  // namespace Slots
