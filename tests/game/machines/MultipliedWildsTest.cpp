/*
 * Plays free spins on three machines and checks that wilds show the multipliers of the spin in
 * play. Every second result loses its multipliers, so a value carried over from the spin before is
 * noticed.
 */
#include <ranges>

#include "engine/animation/Animator.h"
#include "game/spin_service/model/FreeSpins.h"
#include "tests/game/machines/WildsTest.h"

namespace Slots {
namespace {

using namespace Engine::Driver;

class MultipliedWildsTest : public WildsTest,
                            public testing::WithParamInterface<std::pair<const char*, const char*>> {
protected:
    MultipliedWildsTest() : WildsTest(GetParam().first) {}
};
// A parameter is the machine and the outcome to start; the machine also names the test.
INSTANTIATE_TEST_SUITE_P(Machines, MultipliedWildsTest,
                         testing::Values(std::pair("StormPetrel", "MultipliedWild"),
                                         std::pair("PilotBoat", "TwoBadges"),
                                         std::pair("SmugglersCove", "MultipliedWild")),
                         [](const auto& info) { return info.param.first; });

TEST_P(MultipliedWildsTest, HaveTheMultipliersOfTheirOwnSpinOrNone) {
    FreeSpinBonus& bonus = StartFreeSpins(GetParam().second);
    const auto& spins = *bonus.Message()->SpinResults;
    // Strips spins 1, 3, 5 and so on, and leaves 0, 2, 4 as they came.
    for (std::size_t i = 1; i < spins.size(); i += 2) {
        spins[i]->SymbolTypeWeightedMultiplierResult = nullptr;
        spins[i]->WeightedWindowMultiplierResult = nullptr;
    }
    std::size_t struck = 0, plain = 0;
    Watch(bonus, FreeSpinStates::Evaluating, [&](const SpinResult& spin) {
        // Reads what the animator was given, where 0 means a plain wild.
        const Multipliers shown = OnTheReels([&](auto& wild) {
            wild.PlayWildMultiplierAnimations();
            const int multiplier = wild.template Get<Engine::Animator>()->GetInteger("multiplier");
            ++(multiplier ? struck : plain);
            return multiplier;
        });
        if (const auto& byReel = spin.WeightedWindowMultiplierResult)
            EXPECT_TRUE(std::ranges::equal(shown | std::views::values, *byReel->Multipliers));
        else
            EXPECT_EQ(shown, MultipliersOf(spin));
    });
    // Both kinds must have occurred, or the comparisons would prove little.
    EXPECT_GT(struck, 0u);
    EXPECT_GT(plain, 0u);
}

}  // namespace
}  // namespace Slots
