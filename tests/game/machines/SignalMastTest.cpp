/*
 * Checks on SignalMast that the side reels, called flags, agree with the result of the spin, and
 * that the signalman and the bunting follow wins and free spins. The fixture enters the machine,
 * so the tests begin with a spin. Finished spins go through Play, while spins that are faked or
 * given up are driven by changing the machine's state directly.
 */
#include <gmock/gmock.h>

#include "engine/animation/Animator.h"
#include "game/features/side_reels/DaziviZizedFeature.h"
#include "game/slot/FeatureFactory.h"
#include "game/spin_service/model/FreeSpins.h"
#include "game/spin_service/model/ThemedFeatures.h"
#include "tests/support/MachineGameTest.h"

namespace Slots {
namespace {

using namespace Engine::Driver;
using SlotStates = SlotGame::SlotStates;
using testing::ElementsAre;

class SignalMastTest : public MachineGameTest {
protected:
    SignalMastTest() { Enter("SignalMast"); }
};

std::vector<std::string> Flags() {
    // These reels have their own manager, apart from the main reels. An empty answer means that
    // they are turning, and it cannot equal the two entries of FlagsOf.
    const auto* feature = SlotsEngineGetCurrentGame()->FeatureFactory().GetFeature<DaziviZizedFeature>();
    if (feature->ReelManager()->Spinning()) return {};
    const ReelWindow window = feature->ReelManager()->GetVisibleReelWindow();
    return {window[0][0], window[1][0]};
}
// The multiplier is read only if the symbol does not become wild.
std::vector<std::string> FlagsOf(const SpinModel::SpinResult& spin) {
    const auto& side = *spin.SideReelTreasureResult;
    return {*side.Symbol, *side.SymbolBecomesWild ? "WILD" : "X" + std::to_string(*side.Multiplier)};
}

TEST_F(SignalMastTest, TheFlagsShowTheResultOfEverySpin) {
    InEachBonus(FreeSpinStates::EvaluatingFinished, [&](FreeSpinBonus& bonus) {
        EXPECT_EQ(Flags(), FlagsOf(*bonus.CurrentSpin()));
        ExpectOnReels(bonus.CurrentSpin()->PaylineResults);
    });
    for (const char* outcome : {"SideWild", "SideMultiplier", "SideNotShown"}) {
        Play(outcome);
        EXPECT_EQ(Flags(), FlagsOf(Result()));
        ExpectOnReels(Result().PaylineResults);
    }
    Play("Retrigger");
    EXPECT_EQ(HiddenSymbols(), 0);
}

TEST_F(SignalMastTest, FlagsThatTheMastLacksHoldNothingUp) {
    auto result = std::make_shared<SpinModel::SpinResult>();
    Play("Loss");
    *result = Result();
    // The copy gets a new side result, so the one that belongs to the Loss spin is not altered.
    result->SideReelTreasureResult = std::make_shared<SpinModel::SideReelTreasureResult>("KING", 7, false);
    Machine().ChangeState(SlotStates::Spinning);
    Machine().EnterSpinning();
    // Delivers the result as if it had arrived, which needs the machine to be spinning already.
    Machine().ReceivedMessage(result, 0, true);
    WaitUntil([] { return !Machine().IsSpinning(); }, "the reels");
    EXPECT_THAT(Flags(), ElementsAre("PIC1", "X2"));
    EXPECT_EQ(Engine::LoggedProblems().size(), 2u);
}

TEST_F(SignalMastTest, TheFlagsComeToRestWhenASpinIsGivenUp) {
    Machine().ChangeState(SlotStates::Spinning);
    Machine().EnterSpinning();
    // Without a result the flags keep turning; AbandonSpin alone has to stop them.
    Seconds(1);
    EXPECT_TRUE(Flags().empty());
    Machine().AbandonSpin();
    Seconds(4);
    EXPECT_FALSE(Flags().empty());
}

TEST_F(SignalMastTest, TheSignalmanAndTheBuntingFollowWinsAndFreeSpins) {
    const auto* signalman = Machine().Host().FindBelow("Signalman")->Get<Engine::Animator>();
    const auto* bunting = Machine().Host().FindBelow("Bunting");
    const auto waitFor = [&](const char* state) {
        WaitUntil([&] { return signalman->StateName() == state; }, state);
    };
    Start("Win");
    waitFor("Win");
    WaitUntilIdle();

    int covered = 0;
    InEachBonus(FreeSpinStates::PostIntro, [&](FreeSpinBonus&) { covered = HiddenSymbols(); });
    Start("FreeSpinsWithWin");
    // The states are awaited in this order: the win of the triggering spin is celebrated first,
    // and then the bonus is entered.
    for (const char* state : {"Win", "EnterBonus", "BonusIdle", "BonusWin"}) waitFor(state);
    EXPECT_EQ(covered, 15);
    EXPECT_TRUE(bunting->IsActive());
    WaitUntilIdle();
    EXPECT_EQ(signalman->StateName(), "Idle");
    EXPECT_FALSE(bunting->IsActive());
}

}  // namespace
}  // namespace Slots
