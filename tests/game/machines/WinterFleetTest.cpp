/*
 * Plays the machine's two bonuses, the fleet of extra slot games and the flame game, and compares
 * what is on screen with the spin result and the account. Tests pick a named outcome, listen to
 * state changes and check at the state where the screen has to be complete. Some change the result
 * through Spoil before the bonuses read it, to move a bonus or to break its data. One listener
 * object serves as the key of the subscriptions made here.
 */
#include <set>

#include "engine/ui/Label.h"
#include "game/bonuses/flames/FlameBonuses.h"
#include "game/bonuses/flames/FlameGameAwardController.h"
#include "game/bonuses/flames/FlameGameController.h"
#include "game/bonuses/flames/FlamePresentations.h"
#include "game/bonuses/multi_machine/ZandrelBonus.h"
#include "game/bonuses/multi_machine/ZandrelDialogs.h"
#include "game/bonuses/multi_machine/ZandrelStubUtilities.h"
#include "game/core/text/Format.h"
#include "game/features/stacked_reels/StackedReelsFeature.h"
#include "game/features/watermarks/ZandrelSymbolWatermark.h"
#include "game/machine_view/BottomBarController.h"
#include "game/machine_view/LastWinController.h"
#include "game/slot/FeatureFactory.h"
#include "game/spin_service/model/ExpandingSymbols.h"
#include "game/spin_service/model/FreeSpins.h"
#include "game/spin_service/model/Positions.h"
#include "game/spin_service/model/ZandrelBonus.h"
#include "game/ui/widgets/AnimateTextCounting.h"
#include "tests/support/MachineGameTest.h"

namespace Slots {
namespace {

using namespace Engine::Driver;
using FleetState = ZandrelBonus::FreeSpinStates;
using FlameCells = std::set<std::pair<int, int>>;

class WinterFleetTest : public MachineGameTest {
protected:
    WinterFleetTest() { Enter("WinterFleet"); }

    static ZandrelBonus& Fleet() { return *Machine().BonusFactory().GetAnyBonus<ZandrelBonus>(); }
    static FlameGameController& Flames() {
        return *Machine().Host().GetInChildren<FlameGameController>(true);
    }

    // Changes the result before the bonuses read it.
    void Spoil(std::function<void(SpinModel::SpinResult&)> change) {
        // Removes the change of an earlier call, since otherwise both would be applied to the same
        // result. A change stays in force for later spins until the next call.
        Machine().StateAssigned.RemoveListenersOf(&listener);
        Machine().StateAssigned.Add(&listener, [=](SlotGame::SlotStates state) {
            if (state == SlotGame::SlotStates::SpinningAfterResult) change(*Machine().CurrentSpinResult());
        });
    }

    static FlameCells MarksOnReels() {
        FlameCells marks;
        for (const auto& reel : Machine().ReelManager()->Children())
            for (int row = 0; const Symbol* symbol : reel->VisibleSymbols())
                if (++row; symbol->Get<FlamePaylineSymbolPresentation>()->IsFlameEnabled())
                    marks.emplace(reel->Index(), row - 1);
        return marks;
    }

    Engine::Object listener;
};

TEST_F(WinterFleetTest, BoatsShowTheAxesThatAreCountedAndTheLinesThatArePaid) {
    std::size_t mostBoats = 0;
    // The checks run inside the bonus each time a fleet spin has finished, because the boats are
    // gone once Play returns.
    Fleet().StateChanged.Add(&listener, [&](FleetState state) {
        if (state != FleetState::SpinningFinished) return;
        const auto& spin = *Fleet().CurrentSpin();
        // Axes are added up over all the boats, because the spin gives one count for the whole
        // fleet.
        int axes = 0;
        for (std::size_t boat = 0; boat < Fleet().ActiveSlotGames().size(); ++boat) {
            const IReelManager& reels = *Fleet().ActiveSlotGames()[boat]->ReelManager();
            for (const Symbol* symbol : reels.GetVisibleSymbols())
                axes += symbol->GetInChildren<ZandrelSymbolWatermark>() != nullptr;
            // Each boat has its own entry in SpinResults at the same index, and the names along
            // its paid lines must be those in its visible window.
            const ReelWindow window = reels.GetVisibleReelWindow();
            for (const auto& win : *(*spin.SpinResults)[boat]->PaylineResults)
                for (int reel = 0; reel < *win->SymbolCount; ++reel)
                    EXPECT_EQ(window[reel][*(*win->Payline)[reel]], *(*win->PaylineSymbols)[reel]);
        }
        EXPECT_EQ(axes, spin.ObservedCollectionSymbols);
        EXPECT_EQ(Fleet().ActiveSlotGames().size(), spin.SpinResults->size());
        mostBoats = std::max(mostBoats, spin.SpinResults->size());
    });
    // Played in this order, because each new fleet has to start with two boats and one wild reel again.
    for (const char* outcome : {"WholeFleet", "UnlockOnLastSpin", "Fleet", "Win"}) {
        Play(outcome);
        EXPECT_TRUE(Machine().ReelManager()->Host().IsActive());
        // After the bonus the machine itself must be the one slot game that is still found.
        for (const auto* boat : Engine::TheWorld().FindComponents<SlotGame>()) EXPECT_EQ(boat, &Machine());
    }
    // The largest fleet in these outcomes has four boats, which shows that the checks above did
    // run with all of them.
    EXPECT_EQ(mostBoats, 4u);
    EXPECT_EQ(Engine::LoggedProblems(), std::vector<std::string>());
}

TEST_F(WinterFleetTest, ABoatHoistsTheMultiplierOfItsLines) {
    Start("Flag");
    // The multiplier has to be caught while the bonus runs, so this wait comes before the one for
    // the idle game.
    WaitForObject("x5");
    WaitUntilIdle();
    ExpectWalletIsAccount();
}

TEST_F(WinterFleetTest, AFleetThatCannotBePlayedOutEndsWithWhatTheAccountHas) {
    using Spins = std::vector<std::shared_ptr<SpinModel::ZandrelBonusSpin>>;
    // Each fault breaks the list of fleet spins in its own way: no spins, a third spin with a
    // single boat, a boat without reel stops, a count of 1000 axes, and a new machine activated on
    // every spin.
    const std::function<void(Spins&)> faults[] = {
        [](Spins& spins) { spins.clear(); }, [](Spins& spins) { spins[2]->SpinResults->resize(1); },
        [](Spins& spins) { spins[0]->SpinResults->back()->InitialReelStops.reset(); },
        [](Spins& spins) { spins[0]->ObservedCollectionSymbols = 1000; },
        [](Spins& spins) {
            for (const auto& spin : spins) spin->MachineActivated = true;
        }};
    for (const auto& fault : faults) {
        // The fault is copied into the listener, which outlives this statement. Spoil replaces the
        // fault of the round before, so they don't add up.
        Spoil([=](auto& result) { fault(*result.ZandrelBonusResult->ZandrelBonusSpins); });
        Start("WholeFleet");
        WaitUntilIdle();
        // However the fleet ends, the wallet must agree with the account, because the payout
        // doesn't depend on what could be shown.
        ExpectWalletIsAccount();
    }
}

TEST_F(WinterFleetTest, ADeveloperPlaysAMadeUpFleetForNothing) {
    ZandrelStubUtilities::Play();
    // Without this wait the game could still count as idle before the fleet has begun, and the
    // next line would return at once.
    WaitUntil([] { return Fleet().CurrentState() == FleetState::Intro; }, "it begins");
    WaitUntilIdle();
    EXPECT_EQ(Fleet().CurrentState(), FleetState::Outro);
    // An ordinary spin afterwards shows that the made-up fleet has left the machine playable.
    Play("Win");
    EXPECT_EQ(Engine::LoggedProblems(), std::vector<std::string>());
}

TEST_F(WinterFleetTest, TheFleetsDialogsGoWithTheMachine) {
    Press("BackButton");
    WaitForScene("Lobby HUD");
    WaitUntilIdle();
    EXPECT_EQ(Engine::TheWorld().FindComponent<BaseDialog>(true), nullptr);
}

TEST_F(WinterFleetTest, StackedReelsComeBackAsTheyWereBeforeTheFirstActivation) {
    SlotGame* boat = Engine::TheWorld().FindComponents<SlotGame>(true).back();
    auto& stacks = *boat->FeatureFactory().GetFeature<StackedReelsFeature>();
    // Taken before the feature is touched, as the state that has to return at the end.
    const ReelWindow before = boat->ReelManager()->GetReelWindow();
    // Deactivating before there was an activation must do no harm to the window.
    stacks.Deactivate();
    // Reel 3 is activated while reel 4 is still wild. The second activation must not take that
    // window for the original, or the comparison at the end would fail.
    for (const int reel : {4, 3}) {
        stacks.Message = ZandrelStubUtilities::BuildStackedReelResult({reel});
        stacks.RefreshReelWindowOnActivation = stacks.LockReelOnActivation = true;
        stacks.Activate();
        EXPECT_EQ(boat->ReelManager()->GetVisibleReelWindow()[reel], std::vector<std::string>(3, "WILD"));
    }
    stacks.Deactivate();
    EXPECT_EQ(boat->ReelManager()->GetReelWindow(), before);
    // The locks set by both activations must be released as well, or the reels would not turn in
    // the next spin.
    EXPECT_EQ(boat->ReelManager()->LockedReelsCount(), 0);
}

TEST_F(WinterFleetTest, MarksLandOnTheirCellsAndTheMeltedCratesAreWhatIsPaid) {
    Play("Marks");
    FlameCells marks;
    // The positions are gathered in a set, so their order in the result doesn't matter.
    for (const auto& mark : *Machine().CurrentSpinResult()->FlameBonusResult->FlameMarkPositions)
        marks.emplace(*mark->X, *mark->Y);
    EXPECT_EQ(MarksOnReels(), marks);

    int games = 0;
    Flames().StateChanged.Add(&listener, [&](FlameGameController::State state) {
        // Crates and total are compared at the final result, when the melting is over.
        if (state != FlameGameController::State::FinalResult) return;
        const auto& prizes = *Machine().CurrentSpinResult()->FlameBonusResult->ReelWindowPayoutsFinal;
        std::int64_t shown = 0;
        for (int cell = 0; const auto* crate : Flames().Host().GetAllInChildren<FlameGameAwardController>()) {
            // The crates are expected in the order of the payout lists, three to a list: crate 7
            // belongs to prizes[2][1].
            if (crate->IsMelted()) shown += *prizes[cell / 3][cell % 3];
            ++cell;
        }
        EXPECT_EQ(shown, Flames().TotalPayout());
        ++games;
    });
    Play("Flame");
    Play("FlameWithWin");
    // Both outcomes must reach the final result once. Without this count the test would pass even
    // if the listener never ran.
    EXPECT_EQ(games, 2);
    // The marks left by the first spin must be gone after the flame games.
    EXPECT_EQ(MarksOnReels(), FlameCells());
}

TEST_F(WinterFleetTest, ThePanelHasTheTotalAgainAfterAFlameGameInFreeSpinsWhateverIsPressed) {
    auto& freeSpins = *Machine().BonusFactory().GetAnyBonus<FlameFreeSpinBonus>();
    const auto panel = GameViewUIController::Instance()->BottomBarController()->LastWinController;
    // Reads the text that the player sees, not the number behind it.
    const auto shown = [&] {
        return panel->Host().GetInChildren<AnimateTextCounting>()->Get<Engine::Label>()->Text();
    };
    int games = 0;
    Flames().StateChanged.Add(&listener,
                              [&](auto state) { games += state == FlameGameController::State::Intro; });
    // With 0 the flame game falls on the first spin with a winning line, with 1 on the spin after
    // it.
    for (const int spinsAfterLines : {0, 1}) {
        SCOPED_TRACE(spinsAfterLines);
        std::int64_t total = 0;  // the total that has to be shown after the flame game
        // Moves the flame game to the first spin with a winning line, or to the next one.
        Spoil([&](auto& result) {
            if (!result.FreeSpinBonusResult) return;
            auto& spins = *result.FreeSpinBonusResult->SpinResults;
            // Takes the first spin whose flame game has rounds. The outcome must contain one,
            // because the result of the search is used unchecked.
            auto& from = **std::ranges::find_if(spins, [](auto& spin) {
                return spin->FlameBonusResult && spin->FlameBonusResult->BonusIterations;
            });
            // The index steps on from the spin that was found, so with 1 there must be another
            // spin behind the first winning one.
            auto& to = *std::ranges::find_if(
                spins, [](auto& spin) { return SpinModel::HasAny(spin->PaylineResults); })[spinsAfterLines];
            // Read before the swap, after which the spin holds the other spin's flame result.
            // Moving the amount keeps the sum: with 500 won, totals of 700 and 100 become 200 and
            // 600.
            const std::int64_t won = *from.FlameBonusResult->TotalPayout;
            std::swap(from.FlameBonusResult, to.FlameBonusResult);
            *from.TotalPayout -= won;
            *to.TotalPayout += won;
            total = *result.TotalPayout;
            // Takes off the spins that follow the flame game. With spins of 10, 20, 30 and 40, a
            // total of 100 and the game in the second, 100 - 40 - 30 leaves 30.
            for (auto spin = spins.rbegin(); spin->get() != &to; ++spin) total -= *(*spin)->TotalPayout;
        });
        games = 0;
        Backend().SetOutcome("FreeFlame");
        Press("SpinButton");
        WaitUntil([] { return Flames().CurrentState() == FlameGameController::State::Spin; },
                  "its rounds begin", 120);
        // Taps all the way through the game, so that presses fall into as many of its moments as
        // possible.
        while (Flames().CurrentState() != FlameGameController::State::Outro) {
            Tap(WaitForObject("SpinButton"));
            Seconds(0.3);
        }
        // The text is read once the next spin runs and the panel has stopped counting, since a
        // number on its way up would not match.
        WaitUntil(
            [&] {
                return freeSpins.CurrentState() == FreeSpinStates::SpinningAfterResult &&
                       !panel->IsCounting();
            },
            "the next spin runs");
        EXPECT_EQ(shown(), ToText(total, "n0"));
        WaitUntilIdle();
        // Tapping must neither skip the flame game nor start it twice.
        EXPECT_EQ(games, 1);
        EXPECT_EQ(TheGameState().w->GetCoins(), Backend().CoinsInBook());
    }
}

TEST_F(WinterFleetTest, AFlameGameWithBrokenListsStillPays) {
    Spoil([](auto& result) {
        auto& game = *result.FlameBonusResult;
        // Leaves no rounds, two payout lists and a mark at column 7, row -1, which is off the
        // reels. The test has no check of its own and relies on those in Play.
        game.BonusIterations->clear();
        game.ReelWindowPayoutsFinal->resize(2);
        game.FlameMarkPositions->push_back(std::make_shared<SpinModel::Position2D>(7, -1));
    });
    Play("Flame");
}

}  // namespace
}  // namespace Slots
