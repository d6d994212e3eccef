/*
 * Plays the CargoHoist machine, where cages cover wild reels and a ride takes the player to floors
 * with multipliers of their own. EnterAndWatch hooks the ride so that each of its spins records
 * its floor in _floors and has its cages compared with the result. Tests that use it take _floors
 * away after a ride and compare it with the expected floors or number of spins. The others change
 * results on the way, switch off or block the feature, or set the window of a reel by hand.
 */
#include "game/bonuses/expanding_reels/ExpandingReelsBonus.h"
#include "game/features/expanding_wilds/DozuzozuvExpandingWildsFeature.h"
#include "game/features/expanding_wilds/DozuzozuvMysterySymbol.h"
#include "game/features/large_symbols/LargeSymbolSubstitutionBufferGenerator.h"
#include "game/reels/symbols/SymbolDisplayOrder.h"
#include "game/slot/FeatureFactory.h"
#include "game/spin_service/model/Dozuzozuv.h"
#include "tests/game/machines/TallWildsTest.h"

namespace Slots {
namespace {

using namespace Engine::Driver;

class CargoHoistTest : public TallWildsTest {
protected:
    // Checks each spin of a ride before its wins are shown.
    void EnterAndWatch() {
        Enter("CargoHoist");
        auto* ride = Machine().BonusFactory().GetAnyBonusAs<ExpandingReelsBonus>();
        ride->StateChanged.Add(ride, [this, ride](auto state) {
            if (state != ExpandingReelsBonus::FreeSpinStates::Evaluating) return;
            _floors.push_back(ride->CurrentFloor());
            ExpectCages(*ride->SpinInPlay());
        });
    }

    // Needs the reels to be showing the given spin. With the arrow up each cage carries an arrow
    // and no multiplier; otherwise the cages carry the sign of the floor's multiplier.
    static void ExpectCages(const SpinModel::SpinResult& spin) {
        ExpectWildReelsCovered(spin, {"Symbol_CARGO_CAGE"});
        const std::size_t cages = OnShow("Symbol_CARGO_CAGE").size();
        const bool isUp = PointsUp(&spin);
        EXPECT_EQ(OnShow("Signs/Arrow").size(), isUp ? cages : 0);
        // The floor is found by the reel set of the spin. The multiplier stays 1 on the way up or
        // when no floor matches, and then neither sign may show.
        int multiplier = 1;
        for (const auto& floor : *EvaluationOf<SpinModel::DozuzozuvEvaluation>()->Floors)
            if (!isUp && floor->ReelSetName == spin.ReelSetName) multiplier = *floor->WildMultiplier;
        EXPECT_EQ(OnShow("Signs/Twice").size(), multiplier == 2 ? cages : 0);
        EXPECT_EQ(OnShow("Signs/Fivefold").size(), multiplier == 5 ? cages : 0);
    }

    std::vector<int> _floors;
};

TEST_F(CargoHoistTest, EachFloorShowsWhatItPaysAlsoAfterAnotherMachine) {
    // Another machine is entered and left first, so that anything it leaves behind would disturb
    // the checks here.
    Enter("KrakensVault");
    View().LeaveView(true);
    EnterAndWatch();
    const SlotGame* ground = &Machine();
    // Each list holds the floor of every spin of the ride in order: RideToTop goes to floor 1,
    // spends two spins on floor 2 and has one more on floor 1.
    const std::pair<const char*, std::vector<int>> rides[] = {
        {"Ride", {1}}, {"RideStays", {1, 1, 1}}, {"RideToTop", {1, 2, 2, 1}}};
    for (const auto& [outcome, floors] : rides) {
        Start(outcome);
        WaitUntilIdle();
        EXPECT_EQ(std::exchange(_floors, {}), floors) << outcome;
        // After a ride the current machine must be the very object from which it started.
        EXPECT_EQ(&Machine(), ground);
        ExpectCages(*Machine().CurrentSpinResult());
        ExpectAllIsWell();
    }
}

TEST_F(CargoHoistTest, AFloorIsNotLeftBeforeItsSpinWasSeen) {
    EnterAndWatch();
    const auto* ride = Machine().BonusFactory().GetAnyBonusAs<ExpandingReelsBonus>();
    Start("Ride");  // upstairs it wins nothing
    // The floor is noted when the spin upstairs is evaluated. A second later the ride must still
    // be there, although there is no win to wait for.
    WaitUntil([&] { return !_floors.empty(); }, "the spin upstairs", 30);
    Seconds(1);
    EXPECT_EQ(ride->CurrentFloor(), 1);
}

// The last reel lands with the edge of a cage, which could not be shown when the free spins have ended.
TEST_F(CargoHoistTest, NoCellIsEmptyAfterTheFreeSpins) {
    Enter("CargoHoist");
    Machine().StateAssigned.Add(&Machine(), [](SlotGame::SlotStates state) {
        // The result is known in this state and the reels still turn, so a changed stop decides
        // where the last reel lands.
        if (state != SlotGame::SlotStates::SpinningAfterResult) return;
        const auto& reels = *MathModelExtensions::GetReelSet(*Machine().MathModel(), *Result().ReelSetName);
        const auto& strip = reels.ReelStrips->back();
        // Walks down the strip to the first stop where two symbols that are not wild are followed
        // by a wild, so that just the edge of a stack comes into view. The strip must contain such
        // a place.
        int stop = 0;
        while (strip[stop] == "WILD" || strip[stop + 1] == "WILD" || strip[stop + 2] != "WILD") ++stop;
        Result().InitialReelStops->back() = stop;
    });
    Play("FreeSpins");
    // Each visible name must occur exactly once in the display order; a cell without a proper
    // symbol would be counted 0 times.
    const auto& names = Machine().SymbolDisplayOrder()->DisplayOrder();
    for (const auto& reel : Machine().ReelManager()->GetVisibleReelWindow())
        for (const std::string& symbol : reel) EXPECT_EQ(std::ranges::count(names, symbol), 1) << symbol;
}

TEST_F(CargoHoistTest, FreeSpinsOpenTheirCagesFirstAndKeepTheRidesWinASecret) {
    EnterAndWatch();
    for (const char* outcome : {"FreeRide", "FreeRideNoLines", "Retrigger"}) {
        SCOPED_TRACE(outcome);
        FreeSpinBonus& bonus = StartFreeSpins(outcome);
        std::size_t rideSpins = 0;
        auto& watcher = Machine().Host().AddChild("Watcher");
        bonus.OnStateAssigned.Add(&watcher, [&](FreeSpinStates state) {
            if (state != FreeSpinStates::EvaluatingFinished) return;
            const SpinModel::SpinResult& spin = *bonus.CurrentSpin();
            if (!PointsUp(&spin)) return;
            rideSpins += spin.DozuzozuvResult->DozuzozuvBonusSpins->size();
            // At this point the reward may hold only the lines of the free spin itself. If the
            // ride's win were included, the total would give it away before the ride.
            EXPECT_EQ(bonus.GetFreeSpinBonusState().LastReward,
                      FreeSpinBonus::CalculateReward(spin.PaylineResults, {}));
        });
        bonus.StateChanged.Add(&watcher, [&](FreeSpinStates state) {
            if (state == FreeSpinStates::Evaluating) ExpectCages(*bonus.CurrentSpin());
        });
        WaitUntilIdle();
        // The handlers refer to variables of this pass, so they must go with the watcher before
        // the next outcome starts.
        Engine::TheWorld().DestroyNow(watcher);
        EXPECT_EQ(std::exchange(_floors, {}).size(), rideSpins);
        ExpectAllIsWell();
    }
}

TEST_F(CargoHoistTest, ARideThatClaimsMoreThanItsFreeSpinMakesNoHugeWin) {
    Enter("CargoHoist");
    FreeSpinBonus& bonus = StartFreeSpins("FreeRide");
    WaitUntil([&] { return PointsUp(bonus.CurrentSpin().get()); }, "the arrow", 120);
    // Taking such a ride off the smaller win of its free spin would go below zero, which an
    // unsigned reward would turn into a huge number. Both rewards must read 0.
    bonus.CurrentSpin()->DozuzozuvResult->DozuzozuvBonusSpins->front()->TotalPayout = 1'000'000'000;
    EXPECT_EQ(bonus.GetFreeSpinBonusState().LastReward, 0u);
    EXPECT_EQ(bonus.GetFreeSpinBonusState().TotalReward, 0u);
}

TEST_F(CargoHoistTest, ARideWithTooFewSpinsComesDownAndPays) {
    EnterAndWatch();
    // Cuts the list of ride spins to none or two after the result has come. The ride must play
    // just those that are left and return to the ground.
    for (const std::size_t kept : {0, 2}) {
        auto& cutter = Machine().Host().AddChild("Cutter");
        Machine().StateAssigned.Add(&cutter, [kept](SlotGame::SlotStates state) {
            if (state == SlotGame::SlotStates::SpinningAfterResult)
                Machine().CurrentSpinResult()->DozuzozuvResult->DozuzozuvBonusSpins->resize(kept);
        });
        Start("RideToTop");
        WaitUntilIdle();
        // Otherwise the handler of this pass would cut the next ride as well, to the old number.
        Engine::TheWorld().DestroyNow(cutter);
        EXPECT_EQ(std::exchange(_floors, {}).size(), kept);
        EXPECT_EQ(Machine().MachineName(), "CargoHoist");
        ExpectAllIsWell();
    }
}

TEST_F(CargoHoistTest, ItsStepIsOverAtOnceWhereNoCageCanOpen) {
    Enter("CargoHoist");
    auto& feature = *Machine().FeatureFactory().GetFeature<DozuzozuvExpandingWildsFeature>();
    feature.Deactivate();
    Start("Cage");
    WaitUntilIdle();
    EXPECT_TRUE(OnShow("Symbol_CARGO_CAGE").empty());

    feature.Activate();
    // With all reels locked no cage can open even though the feature is active again.
    Machine().ReelManager()->LockReels({0, 1, 2, 3, 4});
    int completed = 0;
    feature.ExecutionCompleted.Add(&feature, [&](IPostSpinProcess*) { ++completed; });
    // No frame runs between this call and the check, so the step must report its end, once, before
    // Execute returns.
    feature.Execute();
    EXPECT_EQ(completed, 1);
}

TEST_F(CargoHoistTest, StacksLandWholeHoweverTheReelsAreStopped) {
    EnterAndWatch();
    for (int spin = 0; spin < 60; ++spin) {
        Press("SpinButton");
        // The stop comes 8 to 67 frames after the start, one frame later each time, so that it
        // meets the reels in many phases of their turn.
        Frames(8 + spin);
        SlotsEngineStopReels();
        WaitUntil([] { return !Machine().IsSpinning(); }, "the reels");
        WaitUntilIdle();
        // After free spins the reels have shown other results in between, so those spins are left
        // out.
        if (!Machine().CurrentSpinResult()->FreeSpinBonusResult) ExpectCages(*Machine().CurrentSpinResult());
        EXPECT_LE(OnShow("Symbol_WILD_Large").size(), 8u) << "none is left behind";
    }
    ExpectAllIsWell();
}

TEST_F(CargoHoistTest, AWindowThatIsSetGetsOneLargeSymbolForEachWholeRun) {
    Enter("CargoHoist");
    IReel& reel = *Machine().ReelManager()->GetReel(1);
    const auto& generator = dynamic_cast<LargeSymbolSubstitutionBufferGenerator&>(*reel.BufferGenerator());
    // Nine rows from top to bottom: three above the window, three visible, three below. The last text marks
    // the symbols that are hidden under a large wild.
    const std::tuple<std::string, std::size_t, std::string> windows[] = {
        {"..WWW....", 1, "..###...."}, {"...W.WW..", 0, "........."}, {"WW.WWW...", 1, "##.###..."},
        {"......WWW", 0, "......###"}, {"WWWWWW...", 2, "######..."}, {".........", 0, "........."}};
    for (const auto& [rows, large, hidden] : windows) {
        std::vector<std::string> names;
        for (const char row : rows) names.push_back(row == 'W' ? "WILD" : "CARGO_A");
        reel.SetReelWindow(names, 0);
        std::string seen;
        for (const auto& symbol : reel.Symbols())
            seen += symbol->Get<Engine::SpriteRenderer>()->IsEnabled() ? '.' : '#';
        EXPECT_EQ(seen, hidden) << rows;
        // Stops the test on a wrong count, so that back() below is never called on an empty list.
        ASSERT_EQ(generator.LargeSymbols().size(), large) << rows;
        if (large > 0)
            EXPECT_EQ(generator.LargeSymbols().back()->Host().WorldPosition(),
                      reel.Symbols()[rows.find("WWW") + 1]->Host().WorldPosition());
    }
}

}  // namespace
}  // namespace Slots
