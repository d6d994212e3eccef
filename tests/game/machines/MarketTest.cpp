/*
 * Plays named outcomes on the machines FishMarket and AnchorAndAce and compares what the reels,
 * card, lamps and sounds present with the spin result. The two derived fixtures enter their
 * machine in the constructor, so a test body starts with the machine open. A test usually hooks
 * listeners onto the machine's events, starts an outcome and ends with Finish. Checks inside
 * listeners run in the middle of a spin, at the moment of the event, while those after Finish see
 * the settled state.
 */
#include "engine/animation/Animator.h"
#include "engine/object/Log.h"
#include "engine/scene/World.h"
#include "engine/ui/Label.h"
#include "game/audio/AudioManager.h"
#include "game/core/text/Format.h"
#include "game/features/cascades/CascadeFeature.h"
#include "game/features/cascades/CascadingFreeGamesCounterController.h"
#include "game/features/cascades/CascadingFreeSpinBonus.h"
#include "game/features/multipliers/RandomMultiplier.h"
#include "game/features/stepper/StepperParts.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/free_spins/FreeSpinSymbolCounter.h"
#include "game/free_spins/FreeSpinsRetriggerDialog.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/machine_view/big_win/BigWinController.h"
#include "game/reels/RandomStackedSymbolReelBufferGenerator.h"
#include "game/reels/cascading/CascadingReel.h"
#include "game/reels/cascading/CascadingReelManager.h"
#include "game/reels/cascading/CascadingReelSymbolPlaceholder.h"
#include "game/reels/symbols/Symbol.h"
#include "game/slot/BonusFactory.h"
#include "game/slot/SlotGameConfig.h"
#include "game/slot/SlotsEngine.h"
#include "game/slot/paylines/BasePaylineAudioController.h"
#include "game/slot/paylines/PaylinesConfig.h"
#include "game/spin_service/model/FreeSpins.h"
#include "game/spin_service/model/MathModel.h"
#include "game/spin_service/model/Multipliers.h"
#include "game/state/GameState.h"
#include "tests/support/MachineGameTest.h"

// Cascades, and the cabinet with its card.
namespace Slots {
namespace {

using namespace Engine::Driver;
using Step = PaylineControllerCascade::State;

class MarketTest : public MachineGameTest {
protected:
    // The watcher hangs below the machine's host, so it can be made only after the base has
    // entered the machine. The tests here pass it as the owner of their listeners.
    void Enter(const char* machine) {
        MachineGameTest::Enter(machine);
        watcher = &Machine().Host().AddChild("Watcher");
    }
    // Waiting comes first, because the coins agree with the book only once the win has been paid
    // out. The exchange also empties the log, so a second Finish in the same test judges just what
    // came after the first.
    static void Finish() {
        WaitUntilIdle();
        EXPECT_EQ(TheGameState().w->GetCoins(), Backend().CoinsInBook());
        EXPECT_EQ(std::exchange(Engine::LoggedProblems(), {}), std::vector<std::string>());
    }

    // Null until Enter has run. The scene holds the object, not the fixture.
    Engine::SceneObject* watcher = nullptr;
};

// ---- Fish Market ----

class CascadesTest : public MarketTest {
protected:
    CascadesTest() { Enter("FishMarket"); }

    static PaylineControllerCascade& Cascades() { return CascadesOf(Machine()); }
    // During free spins the machine's current result is still the one that triggered them, so the
    // cascades on the reels have to be looked up in the bonus's own spin.
    static const SpinModel::SpinResult& SpinInPlay() {
        const auto bonus = GameViewUIController::Instance()->SpinsBonus();
        return bonus ? *bonus->SpinInPlay() : *Machine().CurrentSpinResult();
    }

    // The reels show the window after that step, and no symbol besides.
    static void ExpectWindowAfter(const SpinModel::CascadingPaylineResult& step) {
        // A set, because a tall symbol may stand in several rows and must count once.
        std::set<const Symbol*> inRows;
        for (const auto& reel : Machine().ReelManager()->Children())
            for (std::size_t row = 0; row < 3; ++row) {
                const Symbol* symbol = reel->Symbols()[row];
                ASSERT_TRUE(symbol);
                inRows.insert(symbol);
                // A wild is compared as WILD whatever name it has on the strip, since that is how
                // the window spells it.
                EXPECT_EQ(symbol->Type() == SymbolEvaluationType::Wild ? "WILD" : symbol->ReelStripName(),
                          (*step.SubsequentReelWindow)[reel->Index()][row]);
            }
        // Looks at the symbols anywhere below the manager. One that was left over outside the
        // three rows, or covered by another, makes the two sets differ.
        const auto seen = Machine().ReelManager()->Host().GetAllInChildren<Symbol>();
        EXPECT_EQ(std::set<const Symbol*>(seen.begin(), seen.end()), inRows);
    }
};

TEST_F(CascadesTest, AfterEachStepTheReelsShowWhatTheBackendPaysNext) {
    int steps = 0;
    // CascadeShiftDone is the moment to compare, when the symbols have moved into their new rows.
    // CurrentCascadeIdx then serves as the index of the finished step in the result.
    Cascades().OnStateChanged.Add(watcher, [&](Step state) {
        if (state != Step::CascadeShiftDone) return;
        ++steps;
        ExpectWindowAfter(
            *SpinInPlay().CascadingPaylineResults->at(std::size_t(Cascades().CurrentCascadeIdx)));
        // The counter stops at 5: index 3 gives 3, and index 7 still gives 5.
        EXPECT_EQ(The<CascadingFreeGamesCounterController>().CascadeCounter(),
                  std::min(Cascades().CurrentCascadeIdx, 5));
    });
    for (const char* outcome :
         {"Cascades", "ReelWild", "WideWild", "WidestWild", "WildWinsLater", "Retrigger"}) {
        SCOPED_TRACE(outcome);
        Start(outcome);
        Finish();
        // Without this an outcome that never cascades would pass, as the checks sit in the
        // listener. The exchange sets the count back to 0 for the next outcome.
        EXPECT_GT(std::exchange(steps, 0), 0);
    }
}

TEST_F(CascadesTest, AWildThatStoodBeforeTheFreeSpinsStandsOnceAfterThem) {
    Start("WildStandsAtBonus");
    Finish();
    // The current result is the triggering spin's, so after the free spins the reels must show its
    // last window again.
    ExpectWindowAfter(*Machine().CurrentSpinResult()->CascadingPaylineResults->back());
    // Three single wilds would satisfy the window check too, so this asks for one symbol that
    // stands for three rows.
    EXPECT_TRUE(std::ranges::any_of(Machine().ReelManager()->GetVisibleSymbols(), [](const Symbol* symbol) {
        return symbol->RepresentedSymbolsTall() == 3;
    }));
    // A second copy of the restored wild that outlived the next spin would turn up here as a
    // symbol outside the rows.
    Start("Cascades");
    Finish();
    ExpectWindowAfter(*Machine().CurrentSpinResult()->CascadingPaylineResults->back());
}

TEST_F(CascadesTest, TheSumOfABigRunIsCelebratedAndTheNextSpinEnds) {
    Start("BigWin");
    // The amount is read while the celebration is up, when it must already be the sum of the whole
    // run and not of its last step.
    WaitUntil([] { return Engine::TheWorld().FindComponent<BigWinController>() != nullptr; },
              "the celebration");
    EXPECT_EQ(GameViewUIController::Instance()->PreviousReelsWin(),
              Machine().CurrentSpinResult()->TotalPayout);
    Finish();
    Start("Loss");
    Finish();
}

TEST_F(CascadesTest, APauseAfterAStateWasEnteredDoesNotPayItTwice) {
    int payouts = 0;
    // Pausing and resuming from within the payout hits the state just after it was entered. If
    // resuming entered it again, the count would exceed the three payouts of this outcome.
    Machine().PaylineManager()->CascadePayout.Add(watcher, [&] {
        ++payouts;
        Cascades().Pause();
        Cascades().Resume();
    });
    Start("Cascades");
    Finish();
    EXPECT_EQ(payouts, 3);
}

TEST_F(CascadesTest, AResetEndsTheStepThatWaits) {
    Start("Cascades");
    WaitUntil([] { return Cascades().CurrentState() == Step::CascadeDestroy; }, "the first sale");
    Cascades().Reset();
    // Added after the reset, so that a change made by the reset itself is not held against it. In
    // the two seconds that follow, a step that was still waiting would report its next state and
    // fail the test.
    Cascades().OnStateChanged.Add(watcher,
                                  [](Step state) { ADD_FAILURE() << "it went on to " << int(state); });
    Seconds(2);
}

TEST_F(CascadesTest, ACellThatLosesItsSymbolInAMotionIsNotWaitedFor) {
    auto& reels = The<CascadingReelManager>();
    auto& cell = *The<CascadingReel>().Children().front();
    cell.DestroySymbol();
    // Asserts that the cell really is in motion, as otherwise the last check would prove nothing.
    ASSERT_TRUE(reels.IsChildrenAnimationInProgess());
    // The symbol is taken out of the cell while its motion runs, and then the empty cell is told
    // to drop. Neither may leave the manager waiting for an animation that cannot end.
    reels.ReleaseSymbolInstance(cell.DetachSymbol());
    cell.DropSymbol();
    EXPECT_FALSE(reels.IsChildrenAnimationInProgess());
}

TEST_F(CascadesTest, FreeSpinsGoOnWithoutALitStepAndWithoutTheirRetriggerDialog) {
    auto& bonus = *Machine().BonusFactory().GetAnyBonusAs<CascadingFreeSpinBonus>();
    // Clears the counter as soon as a run is done, so the free spins have to continue with no step
    // lit.
    Cascades().OnStateChanged.Add(watcher, [](Step state) {
        if (state == Step::Done) The<CascadingFreeGamesCounterController>().ResetCascadeCount();
    });
    std::size_t spins = 0;
    // The comparison adds 1 on entering Spinning and 0 otherwise.
    bonus.StateChanged.Add(watcher, [&](auto state) { spins += state == CascadingFreeSpinStates::Spinning; });
    Engine::Destroy(&The<FreeSpinsRetriggerDialog>().Host());
    Start("Retrigger");
    Finish();
    EXPECT_EQ(spins, Machine().CurrentSpinResult()->FreeSpinBonusResult->SpinResults->size());
}

// ---- Anchor & Ace ----

class CabinetTest : public MarketTest {
protected:
    CabinetTest() { Enter("AnchorAndAce"); }

    // A missing label reads as an empty string, so the tests can compare "no card" like any other
    // text.
    static std::string CardOnShow() {
        const auto* amount = The<RandomMultiplier>().GetInChildren<Engine::Label>();
        return amount ? amount->Text() : "";
    }
    // Tries the counts in rising order and returns the first that is playing, so a shorter peal
    // hides a longer one that sounds at the same time. Zero means silence.
    static int Bells() {  // how often those strike that are heard
        for (const int strikes : {3, 7, 12, 18, 30})
            if (AudioManager::Instance()->IsOneShotPlaying(Format("tavern_pays_{0}_event", strikes)))
                return strikes;
        return 0;
    }
    // Several lamps may share a payline index; the set counts them once.
    static std::set<int> LitLamps() {
        std::set<int> lit;
        for (auto* lamp : Engine::TheWorld().FindComponents<StepperPayline>())
            if (lamp->Get<Engine::Animator>()->StateName() == "On") lit.insert(lamp->Index);
        return lit;
    }
};

TEST_F(CabinetTest, TheCardIsKnownBeforeADrumStopsAndLampsBurnUntilTheNextSpin) {
    std::set<std::string> cards;
    // Records the card at each bounce of a reel. If it came late, an early bounce would add an
    // empty text beside "x5" and the set would have two entries.
    Machine().ReelManager()->ReelBounce.Add(watcher, [&](IReel*) { cards.insert(CardOnShow()); });
    Start("Multiplier");
    Finish();
    WaitUntil([] { return Machine().CurrentState() == SlotGame::SlotStates::Idle; }, "the end of the lines");
    EXPECT_EQ(std::exchange(cards, {}), std::set<std::string>{"x5"});
    std::set<int> winning;
    for (const auto& win : *Machine().CurrentSpinResult()->PaylineResults) winning.insert(*win->PaylineIndex);
    EXPECT_EQ(LitLamps(), winning);

    Start("Loss");
    Finish();
    // One empty text, not an empty set: the reels did bounce, and no card was on show.
    EXPECT_EQ(cards, std::set<std::string>{""});
    EXPECT_EQ(LitLamps(), std::set<int>());
}

TEST_F(CabinetTest, EachFreeSpinOfEachRoundHasItsOwnCardAndFurtherRoundsAreCounted) {
    std::size_t spins = 0;
    bool wasCounted = false;
    Machine().ReelManager()->ReelsStopped.Add(watcher, [&](const auto&) {
        const auto bonus = GameViewUIController::Instance()->FreeSpinBonus();
        // The stop of the triggering spin comes before there is a bonus and is not counted.
        if (!bonus) return;
        ++spins;
        EXPECT_EQ(CardOnShow(), "x" + std::to_string(*bonus->CurrentSpin()->MultiplierResult->Multiplier));
        // The counter is hidden again at the end, so the flag keeps whether it was active at some
        // stop.
        wasCounted |= The<FreeSpinSymbolCounter>().Host().IsActive();
    });
    Start("Retrigger");
    Finish();
    EXPECT_EQ(spins, Machine().CurrentSpinResult()->FreeSpinBonusResult->SpinResults->size());
    EXPECT_TRUE(wasCounted);
    EXPECT_FALSE(The<FreeSpinSymbolCounter>().Host().IsActive());
    EXPECT_EQ(CardOnShow(), "");
}

TEST_F(CabinetTest, TheCardAndTheWinAreHeard) {
    Start("Multiplier");
    // The sounds are awaited one after the other, so the list has to follow the order in which
    // they begin.
    for (const char* sound : {"tavern_deal_event", "tavern_riffle_event", "tavern_trump_2_event"})
        WaitUntil([&] { return AudioManager::Instance()->IsOneShotPlaying(sound); }, sound);
    Finish();
    Start("MixedBars");
    WaitUntil([] { return Bells() == 3; }, "the bells");
    Finish();
}

TEST_F(CabinetTest, MoreBellsRingForMoreBetsAndNoneWithoutABet) {
    const auto bells = Machine().Config()->PaylinesConfig()->PaylineAudioController();
    // The pairs sit on both sides of each limit. With a bet of 10, 99 is silent, 100 (ten times
    // the bet) strikes 12, 200 (twenty times) strikes 18, 999 still 18, and 1000 (a hundred times)
    // 30. A bet of 0 must give silence.
    const struct {
        int payout, bet, strikes;
    } wins[] = {{100, 0, 0}, {99, 10, 0}, {100, 10, 12}, {200, 10, 18}, {999, 10, 18}, {1000, 10, 30}};
    for (const auto& [payout, bet, strikes] : wins) {
        // Bells reports the shortest peal playing, so one left from the previous pair would spoil
        // the next.
        AudioManager::Instance()->StopOneShots();
        bells->PlayPostDialogPaylineAudio(payout, bet);
        Frames(1);
        EXPECT_EQ(Bells(), strikes) << payout << " for " << bet;
    }
    Finish();
}

TEST_F(CabinetTest, ACardAboveAllTiersIsShownWithoutASound) {
    Start("FreeSpins");
    const auto view = GameViewUIController::Instance();
    WaitUntil([&] { return view->FreeSpinBonus() != nullptr; }, "the free spins");
    // The spin's result is changed as soon as the bonus exists, before its first card is shown.
    view->FreeSpinBonus()->Message()->SpinResults->front()->MultiplierResult->Multiplier = 64;
    WaitUntil([] { return CardOnShow() == "x64"; }, "the card", 60);
    EXPECT_FALSE(AudioManager::Instance()->IsOneShotPlaying("tavern_trump_3_event"));
    Finish();
}

// ---- Its reels, which stand in its scene ----

TEST_F(CabinetTest, ASpinWithALockedReelLeavesNobodyWatchingTheNext) {
    IReelManager& reels = *Machine().ReelManager();
    int readyToStop = 0;
    reels.ReelsReadyToStop.Add(watcher, [&] { ++readyToStop; });
    // A copy, which later spins cannot change.
    const auto held = reels.GetReelWindow()[1];
    reels.LockReels({1});
    Start("Loss");
    Finish();
    EXPECT_EQ(reels.GetReelWindow()[1], held);
    EXPECT_EQ(readyToStop, 0);

    reels.UnlockAllReels();
    Start("Loss");
    Finish();
    // Exactly one: the locked spin gave no signal, and nothing it left behind may add a second one
    // here.
    EXPECT_EQ(readyToStop, 1);
}

TEST_F(CabinetTest, AStripWithoutAReelIsPassedOver) {
    IReelManager& reels = *Machine().ReelManager();
    // Works on a copy, because the strips are replaced by four while the cabinet has three reels.
    // The first three must be applied and the fourth reported as 3/4.
    const auto wider = std::make_shared<SpinModel::WeightedReelSet>(*reels.CurrentReelSet());
    wider->ReelStrips = {{"RUM", "ALE"}, {"ALE", "DICE"}, {"DICE", "RUM"}, {"SEVEN", "RUM"}};
    reels.ApplyReelSet(wider, true);
    EXPECT_EQ(reels.GetReel(2)->ReelStrip(), wider->ReelStrips->at(2));
    EXPECT_EQ(std::exchange(Engine::LoggedProblems(), {}),
              std::vector<std::string>{"warning: Mismatching reels and reelstrip count. 3/4"});
}

TEST_F(CabinetTest, AReelOfRandomStacksTakesAGivenWindow) {
    IReel& reel = *Machine().ReelManager()->GetReel(0);
    // The generator gets an empty list of symbol maps, so the window can come only from the call
    // below.
    reel.SetBufferGenerator(
        std::make_shared<RandomStackedSymbolReelBufferGenerator>(Machine(), reel, std::vector<SymbolMap>()));
    const std::vector<std::string> window{"RUM", "ALE", "DICE", "SEVEN", "BAR1"};
    reel.SetReelWindow(window, 0);
    EXPECT_EQ(Machine().ReelManager()->GetReelWindow()[0], window);
    Finish();
}

}  // namespace
}  // namespace Slots
