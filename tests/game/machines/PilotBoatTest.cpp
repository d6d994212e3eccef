/*
 * Plays free spins on the PilotBoat machine and checks what accompanies them: the multiplier
 * badges on the wilds, the glow during a respin, and the counting total in the end dialog with its
 * looping sound. StartFreeSpins supplies the bonus, and the tests then look at it in a chosen
 * state or wait for its dialog.
 */
#include "engine/animation/Animator.h"
#include "game/audio/AudioManager.h"
#include "game/core/text/Format.h"
#include "game/free_spins/FreeSpinsEndDialog.h"
#include "game/spin_service/model/FreeSpins.h"
#include "tests/game/machines/WildsTest.h"

namespace Slots {
namespace {

using namespace Engine::Driver;

class PilotBoatTest : public WildsTest {
protected:
    PilotBoatTest() : WildsTest("PilotBoat") {}
};

TEST_F(PilotBoatTest, LampsWearOneBadgeEachAlsoThroughARespinAndNoneAfterwards) {
    // Turns the weights of two animator layers into a number: the first layer alone gives 2, the
    // second alone 3, none 0. Both at once give 5, and a layer at half weight gives 1, so a
    // doubled or half-faded badge does not pass for a 2 or a 3.
    const auto badgeOf = [](PaylineSymbolMultiplierPresentation& wild) {
        const auto& animator = *wild.Get<Engine::Animator>();
        return int(2 * animator.LayerWeight(1) + 3 * animator.LayerWeight(2));
    };
    int respins = 0;
    for (const char* outcome : {"Respin", "RespinLast", "TwoBadges"}) {
        FreeSpinBonus& bonus = StartFreeSpins(outcome);
        Watch(bonus, FreeSpinStates::Evaluating, [&](const SpinResult& spin) {
            EXPECT_EQ(OnTheReels(badgeOf), MultipliersOf(spin));
            ExpectWinsAreSeen(spin);
            EXPECT_EQ(IsThere("PortGlow"), bonus.IsRespinning());
            EXPECT_EQ(IsThere("StarboardGlow"), bonus.IsRespinning());
            // Adds 1 for a respin, so the check at the end fails if the glows were compared in
            // ordinary spins alone.
            respins += bonus.IsRespinning();
        });
        EXPECT_FALSE(IsThere("PortGlow"));
        for (auto* wild : Engine::TheWorld().FindComponents<PaylineSymbolMultiplierPresentation>(true))
            EXPECT_EQ(badgeOf(*wild), 0);
    }
    EXPECT_GE(respins, 2);
}

TEST_F(PilotBoatTest, TheTotalIsCountedUpAndFallsSilentIfThePlayerIsQuicker) {
    const auto isCounting = [] {
        return AudioManager::Instance()->IsOneShotPlaying("bonus_scatter_PilotBoat_12_coin_looping_event");
    };
    // The impatient player closes the dialog after one second, in the middle of the count. The
    // patient one waits 3.1 seconds in all and must see the full total first. In both cases the
    // sound has to be silent once the dialog is gone.
    for (const bool isPatient : {false, true}) {
        FreeSpinBonus& bonus = StartFreeSpins("TwoBadges");
        WaitUntil([&] { return bonus.EndDialog()->Host().IsActive(); }, "the total", 200);
        const std::string total = Format("{0:n0}", *Machine().CurrentSpinResult()->TotalPayout);
        Seconds(1);
        EXPECT_NE(TextOf("Amount/ValueText"), total);
        EXPECT_TRUE(isCounting());
        if (isPatient) {
            Seconds(2.1);
            EXPECT_EQ(TextOf("Amount/ValueText"), total);
        }
        Press("CloseButton");
        WaitUntil([&] { return !bonus.EndDialog()->Host().IsActive(); }, "its end");
        EXPECT_FALSE(isCounting());
        WaitUntilIdle();
    }
}

}  // namespace
}  // namespace Slots
