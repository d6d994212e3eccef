/*
 * Drives the free spins of one machine and compares the multiplier held by each visible wild's
 * animator with the multipliers in the spin result. One test counts finished water animations
 * against spins with two or more multipliers; the other removes the multiplier result from some
 * spins and expects zero there. Both gather their counts in callbacks and check them after play
 * has ended.
 */
#include "engine/animation/Animator.h"
#include "game/features/multipliers/PaylineSymbolMultiplierPresentation.h"
#include "game/free_spins/TarvoAnimation.h"
#include "game/spin_service/model/FreeSpins.h"
#include "game/spin_service/model/Multipliers.h"
#include "tests/support/MachineGameTest.h"

namespace Slots {
namespace {

using namespace Engine::Driver;

class SmugglersCoveTest : public MachineGameTest {
protected:
    SmugglersCoveTest() { Enter("SmugglersCove"); }
};

TEST_F(SmugglersCoveTest, TheBlowholeSpoutsOnceForWildsThatWinTogether) {
    int spouts = 0, deserved = 0;
    auto& water = *Engine::TheWorld().FindComponent<TarvoAnimation>(true);
    water.OnPlayAnimationFinished.Add(&water, [&] { ++spouts; });
    for (int bonus = 0; bonus < 2; ++bonus)
        PlayFreeSpins("Spout", [&](const SpinModel::SpinResult& spin) {
            const auto& multipliers = *spin.WeightedWindowMultiplierResult->Multipliers;
            // A spin with fewer than two multipliers is not added to deserved, so a spout in such
            // a spin makes the two counts differ at the end.
            if (multipliers.size() < 2) return;
            ++deserved;
            std::vector<SpinModel::Int32> shown;
            for (const Symbol* wild : Machine().ReelManager()->GetVisibleSymbols("WILD"))
                shown.emplace_back(wild->Get<Engine::Animator>()->GetInteger("multiplier"));
            EXPECT_EQ(shown, multipliers);
        });
    EXPECT_GT(deserved, 0);
    EXPECT_EQ(spouts, deserved);
    for (const auto* wild : Engine::TheWorld().FindComponents<PaylineSymbolMultiplierPresentation>(true))
        EXPECT_EQ(wild->Get<Engine::Animator>()->GetInteger("multiplier"), 0) << "no badge in paid spins";
}

TEST_F(SmugglersCoveTest, WildsOfASpinWithoutMultipliersShowNone) {
    Machine().StateAssigned.Add(&Machine(), [](SlotGame::SlotStates state) {
        if (state != SlotGame::SlotStates::SpinningAfterResult) return;
        const auto& spins = *Machine().CurrentSpinResult()->FreeSpinBonusResult->SpinResults;
        // Keeps the multipliers only in the first spin that has any.
        for (bool hadSome = false; const auto& spin : spins) {
            if (hadSome) spin->WeightedWindowMultiplierResult = nullptr;
            // Once hadSome is true, the short circuit skips the pointer that the line above has
            // just cleared. With 0, 2 and 1 multipliers, the first two spins keep their results
            // and the third loses its own.
            hadSome = hadSome || !spin->WeightedWindowMultiplierResult->Multipliers->empty();
        }
    });
    int bare = 0;
    PlayFreeSpins("Spout", [&](const SpinModel::SpinResult& spin) {
        if (spin.WeightedWindowMultiplierResult) return;
        for (const Symbol* wild : Machine().ReelManager()->GetVisibleSymbols("WILD")) {
            ++bare;
            auto& presentation = *wild->Get<PaylineSymbolMultiplierPresentation>();
            // Even when asked for directly, the animation must leave zero, as this spin has no
            // multipliers to show.
            presentation.PlayWildMultiplierAnimations();
            EXPECT_EQ(wild->Get<Engine::Animator>()->GetInteger("multiplier"), 0);
        }
    });
    EXPECT_GT(bare, 0);
}

}  // namespace
}  // namespace Slots
