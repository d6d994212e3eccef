/*
 * Plays each feature in three ways on the same machine: with constant presses, in auto-spin, and
 * with the player leaving in the middle. Each part must end cleanly before the next one orders the
 * same outcome again.
 */
#include "game/machine_view/GameViewBonuses.h"
#include "tests/support/MachineGameTest.h"

namespace Slots {
namespace {

using namespace Engine::Driver;

struct FeatureCase {
    const char *machine, *outcome;
    const char* sign;  // name of an object that exists while the feature plays
};

class InterruptedFeatureTest : public MachineGameTest, public testing::WithParamInterface<FeatureCase> {};
// The outcome becomes the test's name, so each may occur only once in this list.
INSTANTIATE_TEST_SUITE_P(Features, InterruptedFeatureTest,
                         testing::Values(FeatureCase{"PearlDivers", "Pearl", "FlyingPearl"},
                                         FeatureCase{"PearlDivers", "FreePearls", "FlyingPearl"},
                                         FeatureCase{"SmugglersCove", "Spout", "Doubloon"},
                                         FeatureCase{"KrakensVault", "NudgeUp", "Symbol_WILD_TALL"}),
                         [](const auto& test) { return test.param.outcome; });

TEST_P(InterruptedFeatureTest, PaysInAHurryInAutoSpinAndWhenThePlayerLeaves) {
    Enter(GetParam().machine);
    const auto waitForFeature = [] {
        WaitUntil([] { return IsThere(GetParam().sign); }, "the feature", 120);
    };

    // While a feature holds the game, the spin button only looks disabled, so presses still count.
    Start(GetParam().outcome);
    // Presses at least 60 times so that the feature has time to begin, then goes on while a bonus
    // is running. The limit of 2,000 stops a feature that would not end.
    for (int presses = 0; presses < 60 || (View().Bonuses()->HasBonus() && presses < 2000); ++presses) {
        Tap(WaitForObject("SpinButton"));
        Frames(7);
    }
    Finish();

    Backend().SetOutcome(GetParam().outcome);
    Engine::Driver::Hold("SpinButton", 1.5);
    waitForFeature();
    const auto result = Machine().CurrentSpinResult();
    // A different result shows that auto-spin has gone on by itself after the feature.
    WaitUntil([&] { return Machine().CurrentSpinResult() != result; }, "the next auto-spin", 300);
    Press("SpinButton");
    Finish();

    Start(GetParam().outcome);
    waitForFeature();
    View().LeaveView(true);
    Enter(GetParam().machine);
    ExpectAllIsWell();
}

}  // namespace
}  // namespace Slots
