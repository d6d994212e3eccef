/*
 * Adds home-made bonuses and a feature to the HarbourLights machine and plays them against the
 * test backend. A mapping ties each configuration class to its component, so a test can have the
 * machine's factory build one from an empty configuration. The bonuses share one course:
 * ShouldActivate uses up isWon, BonusStart starts the Play routine, and Play fills _state and
 * calls BonusEnd, which reports the total through Ended. The tests press the spin button, wait
 * until the game is idle and compare the wallet with the backend's book.
 */
#include "engine/object/Described.h"
#include "engine/scene/World.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/free_spins/FreeSpinsInPlay.h"
#include "game/machine_view/BonusFrame.h"
#include "game/machine_view/GameViewBonusSpins.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/slot/BonusController.h"
#include "game/slot/BonusFactory.h"
#include "game/slot/FeatureFactory.h"
#include "game/slot/FeatureMappingAttribute.h"
#include "game/slot/SlotsEngine.h"
#include "game/slot/post_spin/IPostSpinProcess.h"
#include "game/slot/post_spin/PostSpinEvent.h"
#include "game/state/GameState.h"
#include "game/ui/retrieval/RetrievalComponent.h"
#include "game/ui/retrieval/RetrievalIdentifier.h"
#include "tests/support/GameTest.h"

// Adds bonuses and features to a shipped machine that does not know them. The backend does not know them
// either, so the wallet must end up with exactly their prizes more than the account.
namespace Slots::PlugIns {

using namespace Engine::Driver;
using Engine::Component;

// ---- A wheel that pays only its own prize ----

class WheelConfig : public BaseMachineConfig {};
// Base of the other bonuses here. A subclass replaces Play or BonusEnd and keeps the way of
// pausing, the state and the report of the total.
class Wheel : public Component, public ISpinsBonus {
public:
    static constexpr std::int64_t kPrize = 7;
    bool isWon = false;
    std::int32_t priority = 0;

    std::int32_t Priority() const override { return priority; }
    void Initialize(SlotGame&, std::shared_ptr<SpinModel::MathModel>,
                    std::shared_ptr<BaseMachineConfig>) override {}
    // Reading the flag also clears it, so one setting gives one bonus. A test that wants the bonus
    // again must set isWon before the next spin.
    bool ShouldActivate(const std::shared_ptr<SpinModel::SpinResult>&) override {
        return std::exchange(isWon, false);
    }
    void BonusStart() override {
        Host().SetActive(true);
        StartRoutine(Play());
    }
    void BonusEnd() override { Ended(_state.TotalReward); }
    void Pause() override { _isPaused = true; }
    void Resume() override { _isPaused = false; }
    bool IsPaused() const override { return _isPaused; }
    FreeSpinBonusState GetFreeSpinBonusState() const override { return _state; }
    std::shared_ptr<SpinModel::SpinResult> SpinInPlay() const override { return nullptr; }

protected:
    // The prize is set only after UntilResumed, so it never falls into the same call as
    // BonusStart, and whoever takes hold of the bonus right after its start can still delay it.
    // BonusEnd is called virtually, which is how Chooser gets its turn.
    virtual Engine::Routine Play() {
        co_await UntilResumed();
        _state.TotalReward = kPrize;
        BonusEnd();
    }
    Engine::Routine UntilResumed() {
        // The frame comes before the check, so at least one frame passes even when nothing is
        // paused. A pause that is made just before or during that frame is therefore noticed.
        do co_await Engine::NextFrame();
        while (_isPaused);
    }

    FreeSpinBonusState _state;
    bool _isPaused = false;
};

// ---- A chooser that decides when the next bonus continues ----

class ChooserConfig : public BaseMachineConfig {};
class Chooser : public Wheel {
public:
    // The order matters: the base class reports the end, and only then is the active bonus the one
    // that follows. It is dereferenced without a check, so a chooser must have another bonus
    // waiting behind it.
    void BonusEnd() override {
        Wheel::BonusEnd();
        next.Take(*SlotsEngineGetCurrentGame()->BonusController().ActiveBonus());
    }
    // A member, so that the hold outlasts BonusEnd and lies on the next bonus until somebody
    // releases it.
    Hold next;
};

// ---- Three spins that win the prize each; the total includes the triggering spin ----

class SpinsConfig : public BaseMachineConfig {};
class Spins : public Wheel {
public:
    Engine::Event<> SpinFinished;

protected:
    Engine::Routine Play() override {
        // The total starts with what the triggering spin has paid. If that is 20, it goes 20, 27,
        // 34, 41, and 21 of the 41 coins are unknown to the backend.
        _state = {3, 3, SlotsEngineGetCurrentGame()->GetPayoutWithScatter()};
        co_await UntilResumed();
        while (_state.FreeSpinsRemaining > 0) {
            --_state.FreeSpinsRemaining;
            // Assigns from right to left: LastReward becomes 7 and is then added to the total.
            // Both are up to date before SpinFinished is raised.
            _state.TotalReward += _state.LastReward = kPrize;
            SpinFinished();
            // A listener of SpinFinished may pause the bonus to show the spin. This wait then
            // keeps back the next spin or, after the third one, the end.
            co_await UntilResumed();
        }
        BonusEnd();
    }
};

// ---- Spins that interrupt free spins, whose total already includes them ----

class RideConfig : public BaseMachineConfig {};
// Plays just like Spins, but needs a type of its own because the frame of a bonus, below, is
// chosen by type.
class Ride : public Spins {};

// ---- A feature that shows something for a second, as a step after the spin or as an event ----

class ShowConfig : public BaseMachineConfig {};
// Can run in two ways: Execute runs it as a step after the spin, and MakeSpinEvent wraps the same
// Execute in an event. Both end with ExecutionCompleted. It is always active and always willing to
// execute, so it takes part whenever it is asked.
class Show : public Component, public IFeature, public IPostSpinProcess {
public:
    // Counts finished shows only. Play raises it before ExecutionCompleted, so listeners already
    // see the new number.
    int shown = 0;
    bool isShowing = false;

    bool IsActive() const override { return true; }
    void Initialize(SlotGame&, std::shared_ptr<SpinModel::MathModel>,
                    std::shared_ptr<BaseMachineConfig>) override {}
    void Activate() override {}
    void Deactivate() override {}
    bool ShouldExecute() const override { return true; }
    void Execute() override { StartRoutine(Play()); }

    std::shared_ptr<PostSpinEvent> MakeSpinEvent() override {
        struct Event : PostSpinEvent {
            Show* show = nullptr;
            void StartEvent(std::function<void()> finished) override {
                PostSpinEvent::StartEvent(std::move(finished));
                // The listener is added before Execute, so the completion cannot be missed. The
                // event keeps a plain pointer to the feature, which must therefore outlive it.
                show->ExecutionCompleted.Add(this, [this](IPostSpinProcess*) { FinishEvent(); });
                show->Execute();
            }
        };
        const auto event = std::make_shared<Event>();
        event->show = this;
        return event;
    }

private:
    Engine::Routine Play() {
        isShowing = true;
        co_await Engine::Seconds(1);
        isShowing = false;
        ++shown;
        ExecutionCompleted(this);
    }
};

DESCRIBED(WheelConfig, BaseMachineConfig);
DESCRIBED(ChooserConfig, BaseMachineConfig);
DESCRIBED(SpinsConfig, BaseMachineConfig);
DESCRIBED(RideConfig, BaseMachineConfig);
DESCRIBED(ShowConfig, BaseMachineConfig);
DESCRIBED(Wheel, Component);
DESCRIBED(Chooser, Wheel);
DESCRIBED(Spins, Wheel);
DESCRIBED(Ride, Spins);
DESCRIBED(Show, Component);
// These objects are made before the tests run, so the mappings are in place when a factory is
// first handed one of the configurations.
const FeatureMappingAttribute<WheelConfig, Wheel> wheelMapping;
const FeatureMappingAttribute<ChooserConfig, Chooser> chooserMapping;
const FeatureMappingAttribute<SpinsConfig, Spins> spinsMapping;
const FeatureMappingAttribute<RideConfig, Ride> rideMapping;
const FeatureMappingAttribute<ShowConfig, Show> showMapping;

// The total of Spins contains the triggering win, hence paysItsSpin. The listener added at set-up
// has to go at the end: with one left over, a second round would update the view twice for each
// spin.
const FramesBonus<Spins> spinsFrame({
    .paysItsSpin = true,
    .atSetUp =
        [](GameViewUIController& view, Spins& bonus) {
            view.BonusSpins()->StartBonusSpins(bonus);
            view.BonusSpins()->SetIsFreeSpinning(true);
            bonus.SpinFinished.Add(view.BonusSpins().Get(),
                                   &GameViewBonusSpins::StartUpdateFromFreeSpinBonus);
        },
    .atEnd = [](GameViewUIController& view,
                Spins& bonus) { bonus.SpinFinished.RemoveListenersOf(view.BonusSpins()); },
});
// The free spins around a Ride already count its prizes in their total, so booking them here as
// well would pay them twice.
const FramesBonus<Ride> rideFrame({.booksOnlyWhenLast = true});

class PlugInTest : public GameTest {
protected:
    PlugInTest() {
        WaitForScene("Lobby HUD");
        WaitUntilIdle();
        Press("HarbourLights");
        WaitForScene("HarbourLights");
        WaitUntilIdle();
    }
    static SlotGame& Machine() { return *SlotsEngineGetCurrentGame(); }
    static GameViewUIController& View() { return *GameViewUIController::Instance(); }

    // The new bonus does nothing by itself, since isWon is false until a test sets it.
    template <class Bonus, class Config>
    static Bonus& AddBonus() {
        Machine().BonusFactory().BuildBonuses({std::make_shared<Config>()});
        return *Machine().BonusFactory().GetAnyBonus<Bonus>();
    }
    static Show& AddFeature() {
        Machine().FeatureFactory().BuildFeatures({std::make_shared<ShowConfig>()});
        return *Machine().FeatureFactory().GetFeature<Show>();
    }
    // Gives the feature the identifier that the machine's content has for the named step, which
    // decides at what point after the spin it runs.
    static void MakeStep(Show& feature, const char* step) {
        feature.Get<RetrievalComponent>()->AssignIdentifier(
            View().LoadAsset<RetrievalIdentifier>("HarbourLights", step));
    }

    static void Spin(const std::string& outcome) {
        Backend().SetOutcome(outcome);
        Press("SpinButton");
    }
    // Wallet minus book. If the backend books a win of 50 and the wallet gets 57, this is 7. A win
    // paid twice makes it too large and a lost one too small.
    static std::int64_t Surplus() { return TheGameState().w->GetCoins() - Backend().CoinsInBook(); }
};

TEST_F(PlugInTest, AWinBesideABonusThatDoesNotPayItIsPaidByTheView) {
    Wheel& wheel = AddBonus<Wheel, WheelConfig>();
    std::int64_t prizes = 0;
    for (const char* outcome : {"Win", "BigWin", "Loss", "FreeSpinsWithWin"}) {
        wheel.isWon = true;
        Spin(outcome);
        WaitUntilIdle();
        // Wallet and book run on from spin to spin, so the expected surplus grows: 7, 14, 21, 28.
        EXPECT_EQ(Surplus(), prizes += Wheel::kPrize) << outcome;
    }
}

TEST_F(PlugInTest, SpinsOfABonusAndTheWinBeforeThemArePaidOnce) {
    Spins& spins = AddBonus<Spins, SpinsConfig>();
    std::int64_t prizes = 0;
    for (const char* outcome : {"Win", "BigWin", "Loss"}) {
        spins.isWon = true;
        Spin(outcome);
        WaitUntilIdle();
        // Three spins of 7 each: 21, 42, 63. If the triggering win were paid both by the view and
        // within the total, the surplus would be larger by that win.
        EXPECT_EQ(Surplus(), prizes += 3 * Wheel::kPrize) << outcome;
        EXPECT_FALSE(View().BonusSpins()->IsFreeSpinning());
    }
    // isWon stays false here, so the bonus keeps out and the surplus must remain at 63.
    Spin("Win");
    WaitUntilIdle();
    EXPECT_EQ(Surplus(), prizes) << "the next win is paid as ever";
}

TEST_F(PlugInTest, SpinsInTheMiddleOfFreeSpinsBookNothingAndHandBack) {
    Ride& ride = AddBonus<Ride, RideConfig>();
    Spin("FreeSpins");
    WaitUntil([] { return View().BonusSpins()->FreeSpinBonus(); }, "the free spins");
    const auto freeSpins = View().BonusSpins()->FreeSpinBonus();
    bool hasRidden = false;
    // Interrupts the free spins by hand when they enter Spinning with two spins played. The ride
    // is queued first, then the active bonus is paused, and only then does the next one start.
    freeSpins->OnStateAssigned.Add(&ride, [&](FreeSpinStates state) {
        if (state != FreeSpinStates::Spinning || freeSpins->SpinsPlayed() != 2) return;
        Machine().BonusController().AddBonus(&ride);
        Machine().BonusController().PauseActiveBonus();
        Machine().BonusController().StartNextBonus();
    });
    // Each spin of the ride overwrites the flag, so the last one decides. The view must show the
    // ride, and the free spins must not have moved on meanwhile.
    ride.SpinFinished.Add(&ride, [&] {
        hasRidden = View().BonusSpins()->SpinsBonus().Get() == &ride && freeSpins->SpinsPlayed() == 2;
    });
    WaitUntilIdle();
    EXPECT_TRUE(hasRidden);
    EXPECT_EQ(Surplus(), 0);
    EXPECT_FALSE(View().BonusSpins()->SpinsBonus());
}

TEST_F(PlugInTest, AChooserHoldsTheBonusThatFollowsIt) {
    Chooser& chooser = AddBonus<Chooser, ChooserConfig>();
    Wheel& wheel = AddBonus<Wheel, WheelConfig>();
    chooser.isWon = wheel.isWon = true;
    // The wheel keeps priority 0, so the chooser goes first and the wheel is the bonus that its
    // hold lands on.
    chooser.priority = 1;
    Spin("Loss");
    WaitUntil([&] { return Machine().BonusController().ActiveBonus().Get() == &wheel; }, "the second bonus");
    // A wheel that is not held pays after a single frame, so thirty frames are ample to show that
    // it is really waiting.
    Frames(30);
    EXPECT_TRUE(wheel.IsPaused());
    chooser.next.Release();
    WaitUntilIdle();
    EXPECT_EQ(Surplus(), 2 * Wheel::kPrize);
}

TEST_F(PlugInTest, AFreeSpinGoesOnWhenBothTheViewAndAFeatureHaveShownIt) {
    using enum FreeSpinStates;
    Show& event = AddFeature();  // the view shows it for a second after each free spin
    // The view's show takes one second. The feature's own takes 0.1 or 8 seconds, so each of the
    // two is once the last to finish.
    for (const float seconds : {0.1f, 8.f}) {
        SCOPED_TRACE(seconds);
        bool isShowing = false;
        int shownByFeature = 0;
        // The count is compared with the spins played in the current free spins, so it starts from
        // 0 in each round.
        event.shown = 0;
        // The captures live in the lambda and not in the routine, so the lambda must outlast the
        // routines it starts. Waiting until idle within the same block ensures this, also for
        // holdForShow.
        const auto show = [&]() -> Engine::Routine {
            isShowing = true;
            co_await Engine::Seconds(seconds);
            isShowing = false;
            ++shownByFeature;
        };
        FreeSpinsInPlay feature;
        feature.Follow(Machine());
        const auto holdForShow = [&]() -> Engine::Routine {
            co_await feature.HoldFor(show());
            // With 0.1 seconds the view is still showing the first spin: 0 shown against 1 played,
            // so the bonus must stay paused. With 8 seconds it is 1 against 1, and the feature's
            // hold was the last.
            const bool isShownByView = event.shown == int(feature->SpinsPlayed());
            EXPECT_EQ(feature->IsPaused(), !isShownByView);
        };
        feature.StateEntered.Add(&Machine(), [&](FreeSpinStates state) {
            if (state == RewardPaylines) Machine().StartRoutine(holdForShow());
            if (state != Spinning && state != PreOutro) return;
            EXPECT_FALSE(isShowing);
            EXPECT_EQ(event.shown, int(feature->SpinsPlayed()));
        });
        Spin("FreeSpins");
        WaitUntilIdle();
        // Without this the test would also pass if RewardPaylines never came and nothing was held.
        EXPECT_GT(shownByFeature, 0);
        EXPECT_EQ(Surplus(), 0);
    }
}

TEST_F(PlugInTest, TheStepsAfterASpinDoNotResumeAMachineThatAFeatureHolds) {
    Hold feature;
    Machine().StateChanged.Add(&Machine(), [&](SlotGame::SlotStates state) {
        if (state == SlotGame::SlotStates::Evaluating) feature.Take(Machine());
    });
    Spin("Win");
    WaitUntil([&] { return bool(feature); }, "the feature");
    // Gives the steps after the spin time to run while the hold lasts. A step that resumed the
    // machine by itself would show in the next check.
    Seconds(5);
    EXPECT_TRUE(Machine().IsPaused());
    feature.Release();
    WaitUntilIdle();
    EXPECT_EQ(Surplus(), 0);
}

TEST_F(PlugInTest, EachSpinOfABonusWaitsForTheEventOfAFeature) {
    Show& feature = AddFeature();
    Spins& spins = AddBonus<Spins, SpinsConfig>();
    std::vector<int> shownBefore;
    spins.SpinFinished.Add(&spins, [&] { shownBefore.push_back(feature.shown); });
    spins.isWon = true;
    Spin("Loss");
    WaitUntilIdle();
    // The first spin comes before any event, the second after one and the third after two. Spins
    // that did not wait would repeat a number, as in 0, 0, 0.
    EXPECT_EQ(shownBefore, (std::vector{0, 1, 2}));
    EXPECT_EQ(feature.shown, 3);
}

TEST_F(PlugInTest, AFeatureChangesTheWindowBeforeTheWinIsPaidAndExpandsASymbolAfter) {
    Show& feature = AddFeature();
    for (const auto& [step, isPaidBefore] : {std::pair{"ChangeWindow", false}, {"ExpandSymbol", true}}) {
        SCOPED_TRACE(step);
        MakeStep(feature, step);
        for (const std::string outcome : {"Win", "Loss"}) {
            Spin(outcome);
            WaitUntil([&] { return feature.isShowing; }, "the feature");
            Frames(50);
            // The backend has booked a win by now. Before the payout the wallet lacks it, so the
            // surplus is not 0; after a loss there is nothing to lack, and it is 0 in either step.
            EXPECT_EQ(Surplus() == 0, isPaidBefore || outcome == "Loss");
            EXPECT_FALSE(CanBePressed(WaitForObject("SpinButton")));
            WaitUntilIdle();
            EXPECT_EQ(Surplus(), 0);
        }
    }
}

}  // namespace Slots::PlugIns
