/*
 * Plays whole spins on three machines against a test backend whose outcome is chosen in advance,
 * and compares what the reels, labels and animators show with the spin result. The fixture enters
 * a machine through the lobby, presses the spin button and hooks into the free spin bonus, so that
 * each free spin is checked at the moment its lines are presented. After a round it waits for the
 * game to be idle and then compares coins and logged problems. The last test keeps tapping the
 * spin button while the features run.
 */
#include "engine/animation/Animator.h"
#include "engine/object/Log.h"
#include "engine/scene/World.h"
#include "engine/ui/Label.h"
#include "game/bonuses/free_spins/FreeSpinBonus.h"
#include "game/features/multipliers/PaylineSymbolMultiplierPresentation.h"
#include "game/lobby/MachineLoader.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/reels/IReelManager.h"
#include "game/reels/TarvoAnimation.h"
#include "game/reels/symbols/Symbol.h"
#include "game/slot/SlotGame.h"
#include "game/slot/SlotGod.h"
#include "game/spin_service/model/Multipliers.h"
#include "game/spin_service/model/PearlBonus.h"
#include "game/spin_service/model/Wins.h"
#include "game/startup/state/GameState.h"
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
    static void EnterFromLobby(const std::string& machine) {
        WaitForScene("Lobby HUD");
        WaitUntilIdle();
        Engine::TheScenes().Active().AddChild("Way").Add<Lobby::MachineLoader>().Load(machine);
        WaitForScene(machine);
        WaitUntilIdle();
        // Drops whatever was logged on the way in, so that ExpectAllIsWell judges only what
        // happens in the machine.
        Engine::LoggedProblems().clear();
    }
    static SlotGame& Machine() { return *SlotGod::Instance()->CurrentSlotGame(); }

    // Plays that outcome to its end, and looks at each free spin once, as its lines begin to show.
    void PlayFreeSpins(const std::string& outcome,
                       const std::function<void(const SpinModel::SpinResult&)>& look) {
        SCOPED_TRACE(outcome);
        Backend().SetOutcome(outcome);
        Press("SpinButton");
        const auto view = GameViewUIController::Instance();
        // The bonus object exists only once the triggering spin has led to it, so nothing can be
        // subscribed before this.
        WaitUntil([&] { return view->FreeSpinBonus() != nullptr; }, "the free spins");
        const auto bonus = view->FreeSpinBonus();
        // Owns the subscription below. It is destroyed before this method returns, because the
        // handler refers to local variables and a later bonus brings its own watcher.
        auto& watcher = Machine().Host().AddChild("Watcher");
        bonus->OnStateAssigned.Add(&watcher, [&](FreeSpinStates state) {
            // The state is assigned many times in a bonus; only here are the reels at rest on the
            // current spin with its lines about to show.
            if (state != FreeSpinStates::RewardPaylines) return;
            ExpectWinsOnReels(*bonus->CurrentSpin());
            look(*bonus->CurrentSpin());
        });
        WaitUntilIdle();
        Engine::TheWorld().DestroyNow(watcher);
        ExpectAllIsWell();
    }

    // Reads the reels as they stand now, so it must run while they still show the given spin.
    static void ExpectWinsOnReels(const SpinModel::SpinResult& spin) {
        const ReelWindow window = Machine().ReelManager()->GetVisibleReelWindow();
        for (const auto& win : *spin.PaylineResults)
            for (int place = 0; place < *win->SymbolCount; ++place) {
                // Places count from the side where the win starts. With five reels, place 0 of a
                // right-to-left win is reel 4 and place 2 is reel 2. The payline is indexed by
                // reel, the winning symbols by place.
                const int reel = win->Direction == "RightToLeft" ? int(window.size()) - 1 - place : place;
                EXPECT_EQ(window[reel][*(*win->Payline)[reel]], (*win->PaylineSymbols)[place]);
            }
    }
    void ExpectAllIsWell() const {
        // Holds only when the game is idle: the backend books a win before the player's coins show
        // it.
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
    // The product is already on the panel while the win is booked but not yet added to the
    // player's coins.
    EXPECT_LT(TheGameState().w->GetCoins(), Backend().CoinsInBook());
    WaitUntilIdle();
    EXPECT_EQ(TextOf("Product"), productOf(*Machine().CurrentSpinResult()));
    ExpectAllIsWell();

    int beds = 0;
    for (const char* outcome : {"FreePearls", "PearlWithFreeSpins"})
        PlayFreeSpins(outcome, [&](const SpinModel::SpinResult& spin) {
            // Not every free spin has pearls. The count checked at the end keeps the test from
            // passing without having compared a single product.
            if (!spin.PearlBonusResult) return;
            ++beds;
            EXPECT_EQ(Engine::TheWorld().Root().FindBelow("Product")->Get<Engine::Label>()->Text(),
                      productOf(spin));
        });
    EXPECT_GT(beds, 0);
}

TEST_F(FirstFeaturesTest, TheBlowholeSpoutsOnceForWildsThatWinTogether) {
    Enter("SmugglersCove");
    int spouts = 0, deserved = 0;
    auto& water = *Engine::TheWorld().FindComponent<TarvoAnimation>(true);
    water.OnPlayAnimationFinished.Add(&water, [&] { ++spouts; });
    // Both rounds run in the same machine and share the counters, so a spout missing or left over
    // in either one breaks the final equality.
    for (int bonus = 0; bonus < 2; ++bonus)
        PlayFreeSpins("Spout", [&](const SpinModel::SpinResult& spin) {
            const auto& multipliers = *spin.WeightedWindowMultiplierResult->Multipliers;
            // A single multiplier has nothing to be combined with, so it earns no spout.
            if (multipliers.size() < 2) return;
            ++deserved;
            // Compared element by element, so the visible wilds must come in the same order as the
            // multipliers in the result.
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

TEST_F(FirstFeaturesTest, EveryKrakenThatShowsFillsItsReel) {
    Enter("KrakensVault");
    int tall = 0;
    for (const char* outcome : {"NudgeUp", "NudgeDown", "FullReel"})
        PlayFreeSpins(outcome, [&](const SpinModel::SpinResult&) {
            for (const auto& reel : Machine().ReelManager()->Children()) {
                if (!reel->IsSymbolVisible("WILD")) continue;
                ++tall;
                // All four visible places of the reel must be wild, and the first must come from
                // the tall pool, so four ordinary wilds would not do.
                EXPECT_EQ(reel->GetAllVisibleSymbolIndices("WILD").size(), 4u);
                EXPECT_EQ(reel->VisibleSymbols()[0]->PoolName(), "WILD_TALL");
            }
        });
    // Counts reels over all three outcomes together, not at least one for each.
    EXPECT_GE(tall, 3);
}

// The spin button only looks deaf while a feature holds the game.
TEST_F(FirstFeaturesTest, APlayerWhoPressesAllTheTimeGetsThroughEach) {
    // Entries for the same machine stand next to each other, since the loop goes back to the lobby
    // only when the machine's name changes.
    const std::pair<const char*, const char*> cases[] = {
        {"PearlDivers", "Pearl"}, {"PearlDivers", "FreePearls"}, {"SmugglersCove", "Spout"}, {"KrakensVault", "NudgeUp"}};
    Enter(cases[0].first);
    for (const auto& [machine, outcome] : cases) {
        SCOPED_TRACE(outcome);
        if (Machine().MachineName() != machine) {
            GameViewUIController::Instance()->LeaveView(true);
            EnterFromLobby(machine);
        }
        Backend().SetOutcome(outcome);
        Press("SpinButton");
        // Taps at least 60 times, seven frames apart, which is 420 frames, and goes on while a
        // bonus runs. The limit of 2000 makes a bonus that never ends fail instead of hanging the
        // test.
        for (int presses = 0; presses < 60 || (GameViewUIController::Instance()->HasBonus() && presses < 2000); ++presses) {
            Tap(WaitForObject("SpinButton"));
            Frames(7);
        }
        // The last taps may have started another spin, which has to be paid out before the coins
        // are compared.
        WaitUntilIdle();
        ExpectAllIsWell();
    }
}

}  // namespace
}  // namespace Slots
