#include "game/bonuses/wheels/WheelSpinBonusWheelOverlay.h"
#include "game/features/large_symbols/LargeSymbolSubstitutionBufferGenerator.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/reels/IReelManager.h"
#include "game/reels/symbols/Symbol.h"
#include "game/spin_service/model/Multipliers.h"
#include "game/spin_service/model/Wheels.h"
#include "tests/game/machines/BonusMachineTest.h"

namespace Slots {
namespace {

using namespace Engine::Driver;

class HelmTest : public BonusMachineTest {
protected:
    HelmTest() : BonusMachineTest("GoldenGalleon") {}
};

TEST_F(HelmTest, StopsOnThePrizeThatIsPaid) {
    using enum WheelSpinBonusPrizeMinorMajor::PrizeType;
    const std::map<int, WheelSpinBonusPrizeMinorMajor::PrizeType> bets = {
        {5, Bet_5x}, {20, Bet_20x}, {50, Bet_50x}, {100, Bet_100x}};
    for (const std::string outcome : {"BetPrize", "Grand", "FreeSpins", "BetPrizeWithWin"}) {
        Spin(outcome);
        const auto paid = outcome == "Grand"       ? NONE
                          : outcome == "FreeSpins" ? Spins8
                                                   : bets.at(*Result().MultipliedBetResult->Multiplier);
        Press("SpinHelmButton");
        const auto& helm = WaitForObject("BonusWheel");
        const auto& wheel = *helm.FindBelow("Wheel");
        WaitUntil([&] { return !helm.IsActive(); }, "the wheel's end");
        auto* const wedge = wheel.GetAllInChildren<WheelSpinBonusPrizeMinorMajor>(true).at(
            std::size_t(std::lround(-wheel.place.turn / 30)) % 12);
        EXPECT_EQ(wedge->prizeType, paid) << outcome;
        EXPECT_NEAR(std::remainder(wheel.place.turn + wedge->Host().place.turn, 360.f), 0, 0.1);
        WaitUntilIdle();
    }
}

TEST_F(HelmTest, FreeSpinsLandOnWholeLargeSymbolsAndLeaveTheReelsAsTheyWere) {
    for (int time = 0; time < 2; ++time) {
        Spin("MegaSymbolWin");
        Press("SpinHelmButton");
        const ReelWindow before = Machine().ReelManager()->GetVisibleReelWindow();
        const auto view = GameViewUIController::Instance();
        WaitUntil([&] { return view->FreeSpinBonus() != nullptr; }, "the free spins");

        int spins = 0;
        auto& watcher = Machine().Host().AddChild("Watcher");
        view->FreeSpinBonus()->OnStateAssigned.Add(&watcher, [&](FreeSpinStates state) {
            if (state != FreeSpinStates::SpinningFinished) return;
            const IReel& reel = *Machine().ReelManager()->GetReel(2);
            const auto covers = static_cast<LargeSymbolSubstitutionBufferGenerator&>(*reel.BufferGenerator())
                                    .HiddenSymbolsToLargeSymbols();
            const auto shown = reel.VisibleSymbols();
            ASSERT_TRUE(covers.contains(shown[0]) && covers.contains(shown[2])) << "in spin " << spins;
            EXPECT_EQ(covers.at(shown[0]), covers.at(shown[2]));
            EXPECT_EQ(covers.at(shown[0])->ReelStripName(), shown[0]->ReelStripName() + "_Large");
            ++spins;
        });
        // The second time he is in a hurry.
        if (time == 1) Press("FreeSpinsBegin/CloseButton");
        while (time == 1 && spins < 7) Frames(9), TapAtOnce("SpinButton");
        WaitUntilIdle();
        Engine::TheWorld().DestroyNow(watcher);

        EXPECT_EQ(spins, 8);
        EXPECT_EQ(Machine().ReelManager()->GetVisibleReelWindow(), before);
        for (const Symbol* symbol : Machine().Host().GetAllInChildren<Symbol>())
            EXPECT_EQ(symbol->RepresentedSymbolsWide(), 1) << symbol->ReelStripName();
    }
}

TEST_F(HelmTest, EndsAlsoIfItsResultIsNotWhole) {
    Spin("BetPrize");
    const std::int64_t payout = *std::exchange(Result().MultipliedBetResult->TotalPayout, std::nullopt);
    WaitUntilIdle();
    EXPECT_EQ(std::exchange(Engine::LoggedProblems(), {}).size(), 1u);
    TheGameState().w->AddCoins(payout);  // what the reply has not told
}

}  // namespace
}  // namespace Slots
