/*
 * Plays features of three machines against outcomes set in the backend and compares reels, labels
 * and animators with the spin results. A test enters a machine, sets an outcome and spins;
 * PlayFreeSpins hooks a watcher to the bonus, which checks the winning lines of each spin and
 * hands the result to the test's own look. ExpectAllIsWell then closes the account: the player's
 * coins must match the backend's book and no problem may have been logged. The parameterized test
 * at the end plays such features again while the player hurries, spins automatically or leaves.
 */
#include "engine/animation/Animator.h"
#include "engine/object/Log.h"
#include "engine/scene/Content.h"
#include "engine/scene/World.h"
#include "engine/ui/Label.h"
#include "game/features/multipliers/PaylineSymbolMultiplierPresentation.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/free_spins/TarvoAnimation.h"
#include "game/lobby/MachineLoader.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/reels/IReelManager.h"
#include "game/reels/symbols/Symbol.h"
#include "game/slot/SlotGame.h"
#include "game/slot/SlotGod.h"
#include "game/spin_service/model/FreeSpins.h"
#include "game/spin_service/model/Multipliers.h"
#include "game/spin_service/model/PearlBonus.h"
#include "game/spin_service/model/Wins.h"
#include "game/state/GameState.h"
#include "tests/support/GameTest.h"

// Pearls, tossed wilds and nudges: when the lines are shown, the reels show what the backend has paid.
namespace Slots {
namespace {

using namespace Engine::Driver;

class FirstFeaturesTest : public GameTest {
protected:
    void Enter(const std::string& machine) {
        StartAgainWithAllMachinesOpen();
        EnterFromLobby(machine);
    }
    // Loads the machine through a loader put into the active scene, without starting the game
    // again, so a test can also come back to a machine it has left. The log is emptied last, so
    // later checks count just what is logged after the entry.
    static void EnterFromLobby(const std::string& machine) {
        WaitForScene("Lobby HUD");
        WaitUntilIdle();
        Engine::TheScenes().Active().AddChild("Way").Add<Lobby::MachineLoader>().Load(machine);
        WaitForScene(machine);
        WaitUntilIdle();
        Engine::LoggedProblems().clear();
    }
    // Looks through everything below the machine, since several objects may bear the name and some
    // of them may be inactive. One active object is enough.
    static bool IsThere(const char* name) {
        bool isThere = false;
        Machine().Host().ForEach([&](const Engine::SceneObject& object) {
            isThere |= object.IsActiveInHierarchy() && Engine::Content::IsCalled(object, name);
        });
        return isThere;
    }
    static SlotGame& Machine() { return *SlotGod::Instance()->CurrentSlotGame(); }

    // Plays that outcome to its end, and looks at each free spin once, as its lines begin to show.
    void PlayFreeSpins(const std::string& outcome,
                       const std::function<void(const SpinModel::SpinResult&)>& look) {
        SCOPED_TRACE(outcome);
        Backend().SetOutcome(outcome);
        Press("SpinButton");
        const auto view = GameViewUIController::Instance();
        // The outcome must lead to free spins, or this wait does not end well: the watcher can be
        // hooked up only once the view has a bonus.
        WaitUntil([&] { return view->FreeSpinBonus() != nullptr; }, "the free spins");
        const auto bonus = view->FreeSpinBonus();
        auto& watcher = Machine().Host().AddChild("Watcher");
        bonus->OnStateAssigned.Add(&watcher, [&](FreeSpinStates state) {
            if (state != FreeSpinStates::RewardPaylines) return;
            ExpectWinsOnReels(*bonus->CurrentSpin());
            look(*bonus->CurrentSpin());
        });
        WaitUntilIdle();
        // The handler refers to locals of this call and to the caller's look, so its owner goes
        // before they do.
        Engine::TheWorld().DestroyNow(watcher);
        ExpectAllIsWell();
    }

    static void ExpectWinsOnReels(const SpinModel::SpinResult& spin) {
        const ReelWindow window = Machine().ReelManager()->GetVisibleReelWindow();
        for (const auto& win : *spin.PaylineResults)
            for (int place = 0; place < *win->SymbolCount; ++place) {
                // A line paid from the right counts its places from the last reel: with five
                // reels, place 0 is reel 4 and place 2 is reel 2. The payline is indexed by reel,
                // the symbols of the win by place.
                const int reel = win->Direction == "RightToLeft" ? int(window.size()) - 1 - place : place;
                EXPECT_EQ(window[reel][*(*win->Payline)[reel]], (*win->PaylineSymbols)[place]);
            }
    }
    // Holds only when the game is at rest, because while a win is being shown the backend's book
    // can be ahead of the player's coins.
    void ExpectAllIsWell() const {
        EXPECT_EQ(TheGameState().w->GetCoins(), Backend().CoinsInBook());
        EXPECT_EQ(Engine::LoggedProblems(), std::vector<std::string>());
    }
};

TEST_F(FirstFeaturesTest, ThePanelShowsTheProductOfThePearlsBeforeTheWinIsPaid) {
    Enter("PearlDivers");
    const auto productOf = [](const SpinModel::SpinResult& spin) {
        return "x" + std::to_string(*spin.PearlBonusResult->TotalMultiplier);
    };
    Backend().SetOutcome("Pearl");
    Press("SpinButton");
    WaitUntil([] { return TextOf("Product") != ""; }, "the pearls");
    // The book already has the win and the player does not, so the product has appeared before the
    // payment.
    EXPECT_LT(TheGameState().w->GetCoins(), Backend().CoinsInBook());
    WaitUntilIdle();
    EXPECT_EQ(TextOf("Product"), productOf(*Machine().CurrentSpinResult()));
    ExpectAllIsWell();

    int beds = 0;
    for (const char* outcome : {"FreePearls", "PearlWithFreeSpins"})
        PlayFreeSpins(outcome, [&](const SpinModel::SpinResult& spin) {
            // Free spins without a pearl result have no product to compare.
            if (!spin.PearlBonusResult) return;
            ++beds;
            EXPECT_EQ(Engine::TheWorld().Root().FindBelow("Product")->Get<Engine::Label>()->Text(),
                      productOf(spin));
        });
    // Without this the test would also pass if no free spin had brought pearls.
    EXPECT_GT(beds, 0);
}

TEST_F(FirstFeaturesTest, TheBlowholeSpoutsOnceForWildsThatWinTogether) {
    Enter("SmugglersCove");
    int spouts = 0, deserved = 0;
    // The listener is added once and stays for both bonuses, so the two counters are compared over
    // the whole run.
    auto& water = *Engine::TheWorld().FindComponent<TarvoAnimation>(true);
    water.OnPlayAnimationFinished.Add(&water, [&] { ++spouts; });
    for (int bonus = 0; bonus < 2; ++bonus)
        PlayFreeSpins("Spout", [&](const SpinModel::SpinResult& spin) {
            const auto& multipliers = *spin.WeightedWindowMultiplierResult->Multipliers;
            // A single multiplier earns no spout, so just spins with two or more are counted.
            if (multipliers.size() < 2) return;
            ++deserved;
            // The comparison includes the order: the visible wilds must come in the same order as
            // the multipliers in the result.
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

// Takes the multipliers away from later free spins while the paid spin is still turning, so that
// the wilds which showed some before have to show none.
TEST_F(FirstFeaturesTest, WildsOfASpinWithoutMultipliersShowNone) {
    Enter("SmugglersCove");
    Machine().StateAssigned.Add(&Machine(), [](SlotGame::SlotStates state) {
        if (state != SlotGame::SlotStates::SpinningAfterResult) return;
        const auto& spins = *Machine().CurrentSpinResult()->FreeSpinBonusResult->SpinResults;
        // With 0, 2, 0 and 1 multipliers in four spins, the first two keep their results and the
        // last two lose theirs. Once hadSome is true the right side of the || is not evaluated, so
        // a result just set to null is not dereferenced.
        for (bool hadSome = false; const auto& spin : spins) {  // only the first that has any keeps them
            if (hadSome) spin->WeightedWindowMultiplierResult = nullptr;
            hadSome = hadSome || !spin->WeightedWindowMultiplierResult->Multipliers->empty();
        }
    });
    int bare = 0;
    PlayFreeSpins("Spout", [&](const SpinModel::SpinResult& spin) {
        // Leaves out the spins up to the first with multipliers, as their results are still there,
        // even if empty.
        if (spin.WeightedWindowMultiplierResult) return;
        for (const Symbol* wild : Machine().ReelManager()->GetVisibleSymbols("WILD")) {
            ++bare;
            auto& presentation = *wild->Get<PaylineSymbolMultiplierPresentation>();
            // Asks for the animation directly, and even then the animator's number must stay 0.
            presentation.PlayWildMultiplierAnimations();
            EXPECT_EQ(wild->Get<Engine::Animator>()->GetInteger("multiplier"), 0);
        }
    });
    EXPECT_GT(bare, 0);
}

TEST_F(FirstFeaturesTest, EveryKrakenThatShowsFillsItsReel) {
    Enter("KrakensVault");
    int tall = 0;
    for (const char* outcome : {"NudgeUp", "NudgeDown", "FullReel"})
        PlayFreeSpins(outcome, [&](const SpinModel::SpinResult&) {
            for (const auto& reel : Machine().ReelManager()->Children()) {
                if (!reel->IsSymbolVisible("WILD")) continue;
                ++tall;
                // A wild on show must take up all four visible places of its reel, and the topmost
                // entry must come from the pool of the tall symbol.
                EXPECT_EQ(reel->GetAllVisibleSymbolIndices("WILD").size(), 4u);
                EXPECT_EQ(reel->VisibleSymbols()[0]->PoolName(), "WILD_TALL");
            }
        });
    // Counts reels over all spins of the three outcomes together, so one spin with two such reels
    // adds two.
    EXPECT_GE(tall, 3);
}

struct FeatureCase {
    const char *machine, *outcome;
    const char* sign;  // an object that is there while the feature plays
};

// Takes the helpers of the fixture above and adds the parameter. The instances are named after
// their outcomes, which therefore have to differ.
class InterruptedFeatureTest : public FirstFeaturesTest, public testing::WithParamInterface<FeatureCase> {};
INSTANTIATE_TEST_SUITE_P(Features, InterruptedFeatureTest,
                         testing::Values(FeatureCase{"PearlDivers", "Pearl", "FlyingPearl"},
                                         FeatureCase{"PearlDivers", "FreePearls", "FlyingPearl"},
                                         FeatureCase{"SmugglersCove", "Spout", "Doubloon"},
                                         FeatureCase{"KrakensVault", "NudgeUp", "Symbol_WILD_TALL"}),
                         [](const auto& test) { return test.param.outcome; });

// Plays the same outcome three times in one game: with hurried taps, in auto-spin, and with the
// player leaving in the middle. The accounts are checked after each round, so a failure points to
// the round that caused it.
TEST_P(InterruptedFeatureTest, PaysInAHurryInAutoSpinAndWhenThePlayerLeaves) {
    Enter(GetParam().machine);
    const auto view = GameViewUIController::Instance();
    const auto waitForFeature = [] {
        WaitUntil([] { return IsThere(GetParam().sign); }, "the feature", 120);
    };

    // The spin button only looks deaf while a feature holds the game.
    Backend().SetOutcome(GetParam().outcome);
    Press("SpinButton");
    // Taps at least 60 times, seven frames apart, and goes on while the view has a bonus. The
    // limit of 2000 ends the loop if the bonus never does.
    for (int presses = 0; presses < 60 || (view->HasBonus() && presses < 2000); ++presses) {
        Tap(WaitForObject("SpinButton"));
        Frames(7);
    }
    WaitUntilIdle();
    ExpectAllIsWell();

    Backend().SetOutcome(GetParam().outcome);
    // A long hold instead of a press starts the auto-spin.
    Hold("SpinButton", 1.5);
    waitForFeature();
    // Remembered while the feature plays; a different result later shows that the auto-spin went
    // on past it.
    const auto result = Machine().CurrentSpinResult();
    WaitUntil([&] { return Machine().CurrentSpinResult() != result; }, "the next auto-spin", 300);
    Press("SpinButton");
    WaitUntilIdle();
    ExpectAllIsWell();

    Backend().SetOutcome(GetParam().outcome);
    Press("SpinButton");
    waitForFeature();
    // Leaves while the sign of the feature is still there. The same game then enters the machine
    // again, and the coins must agree with the book although the feature was cut short.
    view->LeaveView(true);
    EnterFromLobby(GetParam().machine);
    ExpectAllIsWell();
}

}  // namespace
}  // namespace Slots
