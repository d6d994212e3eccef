/*
 * Plays the wild features of several machines and compares what stands in the cells with what the
 * spin result says was paid. A test usually enters a machine, calls StartFreeSpins, may edit the
 * message, and then lets Watch play the bonus to its end with a look at each spin in a chosen
 * state. The helpers find symbols by place, pool name or multiplier, and covers count as well as
 * the reels' own symbols. TearDown adds a check of coins and logged problems to each test.
 */
#include <ranges>

#include "engine/animation/Animator.h"
#include "engine/object/Clock.h"
#include "engine/object/Log.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/scene/Content.h"
#include "engine/scene/World.h"
#include "game/audio/AudioManager.h"
#include "game/core/text/Format.h"
#include "game/features/multipliers/PaylineSymbolMultiplierPresentation.h"
#include "game/features/random_symbols/VezIzevodView.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/free_spins/FreeSpinsEndDialog.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/reels/IReelManager.h"
#include "game/reels/symbols/Symbol.h"
#include "game/slot/SlotGame.h"
#include "game/slot/SlotsEngine.h"
#include "game/spin_service/model/FreeSpins.h"
#include "game/spin_service/model/Multipliers.h"
#include "game/spin_service/model/Positions.h"
#include "game/spin_service/model/Wins.h"
#include "game/state/GameState.h"
#include "tests/support/MachineGameTest.h"

// Squalls, badges, respins and locks: what the player sees in each cell is what the backend has paid.
namespace Slots {
namespace {

using namespace Engine::Driver;
using SpinModel::SpinResult;

class WildFeaturesTest : public MachineGameTest {
protected:
    // The checks come before the base class's TearDown, while the game is still as the test has
    // left it.
    void TearDown() override {
        EXPECT_EQ(TheGameState().w->GetCoins(), Backend().CoinsInBook());
        EXPECT_EQ(Engine::LoggedProblems(), std::vector<std::string>());
        GameTest::TearDown();
    }

    // Returns as soon as the view has a bonus and does not wait for its end, so a test can still
    // edit the message before it calls Watch.
    static FreeSpinBonus& StartFreeSpins(const std::string& outcome) {
        Start(outcome);
        const auto view = GameViewUIController::Instance();
        WaitUntil([&] { return view->FreeSpinBonus() != nullptr; }, "the free spins");
        return *view->FreeSpinBonus();
    }
    // To their end, with a look at each spin that reaches that state.
    static void Watch(FreeSpinBonus& bonus, FreeSpinStates when,
                      const std::function<void(SpinResult&)>& look) {
        // The handler holds look by reference, which is good for the length of this call. It
        // therefore gets an owner of its own, destroyed as soon as play is idle; otherwise looks
        // from earlier bonuses would pile up in tests that loop.
        auto& watcher = Machine().Host().AddChild("Watcher");
        bonus.OnStateAssigned.Add(&watcher, [&](FreeSpinStates state) {
            if (state == when) look(*bonus.CurrentSpin());
        });
        WaitUntilIdle();
        Engine::TheWorld().DestroyNow(watcher);
    }

    // The symbols that are switched on in a cell, be they the reel's own or covers.
    static std::vector<Symbol*> SeenAt(int reel, int row) {
        const Engine::Vector cell =
            Machine().ReelManager()->GetReel(reel)->VisibleSymbols()[row]->Host().WorldPosition();
        auto seen = Machine().Host().GetAllInChildren<Symbol>();
        // The distances along both axes are added: a symbol off by 0.4 and 0.5 stays, one off by
        // 0.8 and 0.6 is dropped.
        std::erase_if(seen, [&](const Symbol* symbol) {
            const Engine::Vector off = symbol->Host().WorldPosition() - cell;
            return std::abs(off.x) + std::abs(off.y) > 1;
        });
        return seen;
    }
    // Follows each paid line from the first reel for as many reels as it has symbols. A count of 3
    // with the rows 1, 0, 1 looks at the cells (0, 1), (1, 0) and (2, 1).
    static void ExpectWinsAreSeen(const SpinResult& spin) {
        for (const auto& win : *spin.PaylineResults)
            for (int reel = 0; reel < *win->SymbolCount; ++reel) {
                const auto seen = SeenAt(reel, *(*win->Payline)[reel]);
                // Leaves the function on a mismatch, since an empty cell has no seen[0]. Two
                // symbols fail as well: a cover must hide the one beneath it.
                ASSERT_EQ(seen.size(), 1u);
                EXPECT_EQ(seen[0]->ReelStripName(), (*win->PaylineSymbols)[reel]);
            }
    }
    static int CountShown(const std::string& poolName) {
        return int(
            std::ranges::count(Machine().Host().GetAllInChildren<Symbol>(), poolName, &Symbol::PoolName));
    }
    static bool IsThere(const char* name) {
        bool isThere = false;
        Machine().Host().ForEach([&](const Engine::SceneObject& object) {
            isThere |= object.IsActiveInHierarchy() && Engine::Content::IsCalled(object, name);
        });
        return isThere;
    }

    using Multipliers = std::map<std::pair<int, int>, int>;
    // A spin without this result gives an empty map, which equals what OnTheReels returns when no
    // wild shows a multiplier.
    static Multipliers MultipliersOf(const SpinResult& spin) {
        Multipliers paid;
        if (spin.SymbolTypeWeightedMultiplierResult)
            for (const auto& entry : *spin.SymbolTypeWeightedMultiplierResult->MultiplierMap)
                paid[{*entry->Position->X, *entry->Position->Y}] = *entry->Value;
        return paid;
    }
    // Calls read once for each visible wild, so read may also act on the wild or count it. Zero
    // means no multiplier and leaves the wild out of the map.
    static Multipliers OnTheReels(const std::function<int(PaylineSymbolMultiplierPresentation&)>& read) {
        Multipliers shown;
        // The window index is one higher than the row in the reply, hence the subtraction: index 1
        // on reel 2 becomes the key (2, 0).
        for (const Symbol* symbol : Machine().ReelManager()->GetVisibleSymbols(SymbolEvaluationType::Wild))
            if (const int multiplier = read(*symbol->Get<PaylineSymbolMultiplierPresentation>()))
                shown[{symbol->ParentReel()->Index(), symbol->ReelWindowIndex() - 1}] = multiplier;
        return shown;
    }
};

// ---- Squalls ----

constexpr const char* kSquallWild = "WILD_Bonus_Wining";

TEST_F(WildFeaturesTest, ASquallsWildsStandFromBeforeItsWinUntilTheNextSpin) {
    Enter("StormPetrel");
    for (const char* outcome : {"Squall", "GreatSquall"}) {
        Start(outcome);
        WaitUntil([] { return CountShown("WILD_Bonus_NoWin") > 0; }, "the spray");
        // Looked at in the middle of the show: the book already has the win, the player's coins do
        // not.
        EXPECT_LT(TheGameState().w->GetCoins(), Backend().CoinsInBook());
        WaitUntilIdle();
        EXPECT_GE(CountShown(kSquallWild), 4);
        ExpectWinsAreSeen(*Machine().CurrentSpinResult());
    }
    Start("Loss");
    // The covers must be gone while the reels still turn, not merely once the next result has
    // landed.
    WaitUntil([] { return Machine().ReelManager()->Spinning(); }, "the reels");
    EXPECT_EQ(CountShown(kSquallWild), 0);
    WaitUntilIdle();

    int covered = 0;
    Watch(StartFreeSpins("FreeSquall"), FreeSpinStates::Evaluating, [&](const SpinResult& spin) {
        // Added up over all spins, so the check after the bonus fails if no look ever met a cover.
        covered += CountShown(kSquallWild);
        ExpectWinsAreSeen(spin);
    });
    EXPECT_GT(covered, 0);
    EXPECT_EQ(CountShown(kSquallWild) + CountShown("WILD_Bonus_NoWin"), 0);
}

TEST_F(WildFeaturesTest, AnEmptyListOfReplacementsIsNoSquall) {
    Enter("StormPetrel");
    Machine().StateAssigned.Add(&Machine(), [](SlotGame::SlotStates state) {
        if (state == SlotGame::SlotStates::SpinningAfterResult)
            Machine().CurrentSpinResult()->ReelWindowReplacementResults.emplace();
        // Runs for each state the machine takes, so a pause is noticed in later states too, not
        // just when the list is put in.
        EXPECT_FALSE(Machine().IsPaused());
    });
    Start("Win");
    WaitUntilIdle();
}

TEST_F(WildFeaturesTest, AWildLeftStandingGoesWithItsSymbolOrWhenThatIsCoveredAgain) {
    Enter("StormPetrel");
    Start("Squall");
    WaitUntilIdle();
    const int wilds = CountShown(kSquallWild);
    Engine::TheWorld().FindComponent<VezIzevod::View>()->ShowReelsCovered();
    EXPECT_EQ(CountShown(kSquallWild), wilds);
    // Each symbol is told that it leaves the reel although no reel turns, and its cover has to go
    // with it.
    for (Symbol* symbol : Machine().ReelManager()->GetVisibleSymbols()) symbol->InvokeOffReel();
    EXPECT_EQ(CountShown(kSquallWild), 0);
}

// ---- Multipliers ----

class MultipliedWildsTest : public WildFeaturesTest,
                            public testing::WithParamInterface<std::pair<const char*, const char*>> {};
INSTANTIATE_TEST_SUITE_P(Machines, MultipliedWildsTest,
                         testing::Values(std::pair("StormPetrel", "MultipliedWild"),
                                         std::pair("PilotBoat", "TwoBadges"),
                                         std::pair("SmugglersCove", "MultipliedWild")),
                         [](const auto& info) { return info.param.first; });

TEST_P(MultipliedWildsTest, HaveTheMultipliersOfTheirOwnSpinOrNone) {
    Enter(GetParam().first);
    FreeSpinBonus& bonus = StartFreeSpins(GetParam().second);
    const auto& spins = *bonus.Message()->SpinResults;
    // Clears both kinds of result in the second, fourth and further even spins. The spins between
    // keep theirs, so a multiplier that lingers into the next spin comes to light.
    for (std::size_t i = 1; i < spins.size(); i += 2) {
        spins[i]->SymbolTypeWeightedMultiplierResult = nullptr;
        spins[i]->WeightedWindowMultiplierResult = nullptr;
    }
    std::size_t struck = 0, plain = 0;
    Watch(bonus, FreeSpinStates::Evaluating, [&](const SpinResult& spin) {
        // Playing the animation must bring each animator to the value of the current spin, or to
        // zero. The same call counts the wild as struck or plain, and the checks at the end need
        // some of both.
        const Multipliers shown = OnTheReels([&](auto& wild) {
            wild.PlayWildMultiplierAnimations();
            const int multiplier = wild.template Get<Engine::Animator>()->GetInteger("multiplier");
            ++(multiplier ? struck : plain);
            return multiplier;
        });
        // This result lists values without cells. The map is sorted by reel and then row, so its
        // values come in that order: the wild at (1, 2) is compared with the first entry, the one
        // at (3, 0) with the second.
        if (const auto& byReel = spin.WeightedWindowMultiplierResult)
            EXPECT_TRUE(std::ranges::equal(shown | std::views::values, *byReel->Multipliers));
        else
            EXPECT_EQ(shown, MultipliersOf(spin));
    });
    EXPECT_GT(struck, 0u);
    EXPECT_GT(plain, 0u);
}

TEST_F(WildFeaturesTest, LampsWearOneBadgeEachAlsoThroughARespinAndNoneAfterwards) {
    Enter("PilotBoat");
    // Turns two animator layers into one number: full weight on layer 1 gives 2, on layer 2 gives
    // 3. Both together give 5, so a lamp with two badges does not pass for a 2 or a 3.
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
            respins += bonus.IsRespinning();
        });
        EXPECT_FALSE(IsThere("PortGlow"));
        // Searches the whole world and not just the window, so wilds elsewhere must have lost
        // their badges as well.
        for (auto* wild : Engine::TheWorld().FindComponents<PaylineSymbolMultiplierPresentation>(true))
            EXPECT_EQ(badgeOf(*wild), 0);
    }
    EXPECT_GE(respins, 2);
}

// ---- Locks ----

TEST_F(WildFeaturesTest, LimpetsStayToTheEndOfTheirOwnFreeSpins) {
    Enter("LimpetRock");
    for (const auto& [outcome, fewest] : {std::pair("SixLimpets", 6), {"Limpets", 5}, {"NoLimpet", 0}}) {
        int locked = 0;
        Watch(StartFreeSpins(outcome), FreeSpinStates::Evaluating, [&](const SpinResult& spin) {
            // Here locked still holds the count of the spin before, so within a bonus it may stay
            // or grow: 2, 3, 3 passes, while 3, 2 fails.
            EXPECT_GE(CountShown("WILD_Bonus"), locked);
            locked = CountShown("WILD_Bonus");
            // Each wild in the window must have its lock, and no lock may stand without a wild.
            EXPECT_EQ(locked, std::ssize(Machine().ReelManager()->GetVisibleSymbols("WILD")));
            for (const Symbol* symbol : Machine().Host().GetAllInChildren<Symbol>())
                if (symbol->PoolName() == "WILD_Bonus")
                    EXPECT_EQ(symbol->Get<Engine::Animator>()->StateName(), "Idle") << "the spin has waited";
            ExpectWinsAreSeen(spin);
        });
        EXPECT_GE(locked, fewest);
        EXPECT_EQ(CountShown("WILD_Bonus"), 0);
        // The reels' own symbols must be switched on again once the locks are gone, or cells would
        // stay empty.
        for (const Symbol* symbol : Machine().ReelManager()->GetVisibleSymbols())
            EXPECT_TRUE(symbol->Host().IsActive());
    }
}

TEST_F(WildFeaturesTest, ReplacementsWithoutALockAddUpInTheirRowsWithinOneBonus) {
    Enter("LimpetRock");
    // The first reel has no wild of its own.
    const auto replace = [](SpinResult& spin, int row) {
        // Rows are keyed by their number as text, so row 2 becomes the entry "2" in the one
        // replacement result, which stands for the first reel.
        RecordMap<SpinModel::Text> rows;
        rows[std::to_string(row)] = "WILD_Bonus";
        spin.ReelWindowReplacementResults = {{std::make_shared<SpinModel::ReelWindowReplacementResult>()}};
        spin.ReelWindowReplacementResults->front()->Replacements = SpinModel::Replacements{rows};
    };
    // Each spin brings one row. The first bonus covers row 0, then row 2, and must end with both;
    // the second covers row 1 and must show that alone, with nothing carried over.
    for (const std::vector<int>& rows : {std::vector{0, 2}, {1}}) {
        FreeSpinBonus& bonus = StartFreeSpins("NoLimpet");
        for (std::size_t i = 0; i < rows.size(); ++i) replace(*(*bonus.Message()->SpinResults)[i], rows[i]);
        std::vector<int> shown;
        Watch(bonus, FreeSpinStates::Evaluating, [&](const SpinResult&) {
            // Looks at the spin that brings the last row; if that spin is never reached, shown
            // stays empty and the comparison fails.
            if (bonus.SpinsPlayed() == rows.size())
                shown = Machine().ReelManager()->GetReel(0)->GetAllVisibleSymbolIndices("WILD");
        });
        EXPECT_EQ(shown, rows);
    }
}

TEST_F(WildFeaturesTest, TheFirstSpinOfEachBonusWaitsForTheGullAndItsSign) {
    Enter("LimpetRock");
    for (int time = 0; time < 2; ++time) {
        FreeSpinBonus& bonus = StartFreeSpins("NoLimpet");
        EXPECT_EQ(bonus.Message()->Multiplier, 2) << "it is painted on the sign";
        WaitUntil([] { return IsThere("Carrier"); }, "the gull", 30);
        // With the gull already there, the reels must stand still for two more seconds, so the
        // first spin cannot have overtaken it.
        Seconds(2);
        EXPECT_FALSE(Machine().ReelManager()->Spinning());
        Watch(bonus, FreeSpinStates::Evaluating, [](const SpinResult&) { EXPECT_TRUE(IsThere("Load")); });
        Seconds(1);
        EXPECT_FALSE(IsThere("Load"));
    }
}

TEST_F(WildFeaturesTest, OnlyTheLinesOfAFreeSpinHaveTheirOwnSound) {
    Enter("LimpetRock");
    const auto isHeard = [] { return AudioManager::Instance()->IsOneShotPlaying("limpet_lines_event"); };
    Start("Win");
    // Listens on each of 300 frames, as a short sound could slip between looks that lie further
    // apart.
    for (int frame = 0; frame < 300; ++frame, Frames(1)) ASSERT_FALSE(isHeard());
    WaitUntilIdle();
    StartFreeSpins("Limpets");
    WaitUntil(isHeard, "the lines", 100);
    WaitUntilIdle();
}

// ---- The total ----

TEST_F(WildFeaturesTest, TheTotalIsCountedUpAndFallsSilentIfThePlayerIsQuicker) {
    Enter("PilotBoat");
    const auto isCounting = [] {
        return AudioManager::Instance()->IsOneShotPlaying("bonus_scatter_PilotBoat_12_coin_looping_event");
    };
    for (const bool isPatient : {false, true}) {
        FreeSpinBonus& bonus = StartFreeSpins("TwoBadges");
        WaitUntil([&] { return bonus.EndDialog()->Host().IsActive(); }, "the total", 200);
        const std::string total = Format("{0:n0}", *Machine().CurrentSpinResult()->TotalPayout);
        // After one second the amount must still differ from the total; after 2.1 more, 3.1 in
        // all, it must have reached it.
        Seconds(1);
        EXPECT_NE(TextOf("Amount/ValueText"), total);
        EXPECT_TRUE(isCounting());
        if (isPatient) {
            Seconds(2.1);
            EXPECT_EQ(TextOf("Amount/ValueText"), total);
        }
        Press("CloseButton");
        WaitUntil([&] { return !bonus.EndDialog()->Host().IsActive(); }, "its end");
        // Holds for both players: closing early must cut the looping sound off, and after a full
        // count it must not go on.
        EXPECT_FALSE(isCounting());
        WaitUntilIdle();
    }
}

TEST_F(WildFeaturesTest, BreakersComeAtIntervalsWhileTheTotalIsShown) {
    Enter("StormPetrel");
    FreeSpinBonus& bonus = StartFreeSpins("FreeSpins");
    WaitUntil([&] { return bonus.EndDialog()->Host().IsActive(); }, "the total", 200);
    const auto& breaker = *bonus.EndDialog()->Host().FindBelow("Breaker")->Get<Engine::ParticleSystem>();
    // Each wait starts where the last one ended, which puts the looks at 1, 2.7, 4.2 and 5.2
    // seconds after the total has come up.
    for (const auto& [seconds, emits] : {std::pair(1., false), {1.7, true}, {1.5, false}, {1., true}}) {
        Seconds(seconds);
        EXPECT_EQ(breaker.IsEmitting(), emits);
    }
    WaitUntilIdle();
}

}  // namespace
}  // namespace Slots
