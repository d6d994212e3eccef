/*
 * Plays the MidnightFerry machine through its passengers, cabin doors, decks and fare boxes. Spin
 * starts an outcome and hands back its result, which some tests alter before the feature reads it,
 * to see how the game copes. The tests then press what a player would, often with a second tap
 * right behind, compare the display with the result and finish with ExpectSettled.
 */
#include <gmock/gmock.h>

#include "engine/render/Texture.h"
#include "engine/ui/Image.h"
#include "game/bonuses/doors/MysteryDoorChooserBonus.h"
#include "game/bonuses/doors/MysteryDoorPickemGame.h"
#include "game/bonuses/haunted/HauntedBonus.h"
#include "game/bonuses/haunted/HauntedBonusView.h"
#include "game/effects/MoveTransformTo.h"
#include "game/features/symbol_jackpots/SymbolTriggeredJackpot.h"
#include "game/slot/FeatureFactory.h"
#include "game/spin_service/model/FreeSpins.h"
#include "game/spin_service/model/HauntedBonus.h"
#include "game/spin_service/model/MysteryDoors.h"
#include "game/spin_service/model/SpinResult.h"
#include "game/spin_service/model/WeightedValues.h"
#include "tests/support/MachineGameTest.h"

// Passengers, doors, portholes and fare boxes must show what was won, whatever the player presses, and even
// if the reply is incomplete.
namespace Slots {
namespace {

using namespace Engine::Driver;
using testing::UnorderedElementsAre;

class MidnightFerryTest : public MachineGameTest {
protected:
    // Takes the expected problems out of the log before the common Finish runs. Just their number
    // is checked, not their text.
    static void ExpectSettled(std::size_t problems = 0) {
        WaitUntilIdle();
        EXPECT_THAT(std::exchange(Engine::LoggedProblems(), {}), testing::SizeIs(problems));
        Finish();
    }
};

// ---- Free spins with a passenger to choose ----

TEST_F(MidnightFerryTest, WhicheverPassengerIsChosenBringsTheAwardAndExactlyItsSymbolsLookWild) {
    Enter("MidnightFerry");
    auto& bonus = The<HauntedBonus>();
    // A reference, so the same columns can be read again in all three rounds.
    const auto& columns = bonus.View().BeginDialog().ChoiceColumns();
    std::vector<std::string> wild;
    int marked = 0;
    // Checks both directions: a symbol listed in wild needs an active Haunting child, and one not
    // listed must not have it. As wild is captured by reference, clearing it turns this into a
    // check that no mark is left.
    const auto expectMarks = [&] {
        for (const Symbol* symbol : Machine().ReelManager()->GetVisibleSymbols()) {
            const auto* mark = symbol->Host().Find("Haunting");
            const bool looksWild = mark && mark->IsActive();
            EXPECT_EQ(looksWild, std::ranges::count(wild, symbol->ReelStripName()) > 0)
                << symbol->ReelStripName();
            marked += looksWild;
        }
    };
    // Evaluating is the state in which the reels have stopped and the marks must agree with what
    // is paid.
    bonus.FreeSpinBonus().OnStateAssigned.Add(&bonus, [&](FreeSpinStates state) {
        if (state == FreeSpinStates::Evaluating) expectMarks();
    });

    for (int picked = 0; picked < 3; ++picked) {
        const auto& result = Spin(picked == 1 ? "FreeSpins" : "FreeSpinsWithWin");
        // The replacement index of the result selects the pool entry that names the transformed
        // symbols. It must be read before the free spins run, because the listener above compares
        // with it.
        wild = *(*EvaluationOf<SpinModel::HauntedBonusEvaluation>()
                      ->TransformingSymbolsPickPool)[*result.HauntedBonusResult->SymbolReplacementIndex]
                    ->Value;
        Press("Panel/" + columns[picked]->Host().Name());
        // Taps the next column at once, wrapping round: after column 2 comes column 0. The first
        // choice must stand.
        TapAtOnce("Panel/" + columns[(picked + 1) % 3]->Host().Name());
        WaitForObject("HauntedResults");

        std::set<std::uint32_t> counts;
        for (const auto& column : columns) {
            EXPECT_EQ(column->IsSelected, column->Index() == picked);
            counts.insert(column->RewardData().FreeSpinsCount);
        }
        // The three passengers must offer different counts, and the chosen one has to carry the
        // count that was awarded.
        EXPECT_EQ(counts.size(), 3);
        EXPECT_EQ(columns[picked]->RewardData().FreeSpinsCount, *result.FreeSpinBonusResult->SpinsAwarded);
        EXPECT_EQ(TextOf("HauntedResults/ValueText"),
                  std::to_string(*result.FreeSpinBonusResult->SpinsAwarded));
        // One picture for each symbol that turns wild.
        EXPECT_EQ(WaitForObject("HauntedResults/Wilds").GetAllInChildren<Engine::Image>().size(),
                  wild.size());
        // Bells on the same reel share a rounded x, so the size of the set is the number of reels
        // they stand on. Bells still gathered in the dialog would give fewer than three.
        std::set<float> places;
        for (const Symbol* bell : Machine().ReelManager()->GetVisibleSymbols("SCATTER"))
            places.insert(std::round(bell->Host().WorldPosition().x));
        EXPECT_GE(places.size(), 3) << "the bells are back on their reels";

        Press("CloseButton");
        TapAtOnce("CloseButton");
        ExpectSettled();
        wild.clear();
        expectMarks();
    }
    // Guards against passing without having seen a single mark.
    EXPECT_GT(marked, 0);
    // The listener refers to local variables and the bonus outlives this test body, so it has to
    // go first.
    bonus.FreeSpinBonus().OnStateAssigned.RemoveListenersOf(&bonus);
}

TEST_F(MidnightFerryTest, ThePicturesTakenOfItsSymbolsGoWithTheMachine) {
    const auto visitAndCount = [] {
        Enter("MidnightFerry");
        Start("FreeSpins");
        ExpectSettled();
        Press("BackButton");
        WaitForScene("Lobby HUD");
        WaitUntilIdle();
        // Counted after the lobby has settled, so pictures still held for the machine raise the
        // number.
        return Engine::Listed<Engine::Texture>::All().size();
    };
    visitAndCount();  // the lobby still greets by windows, and keeps their pictures
    const auto before = visitAndCount();
    // What stays after the first visit is in both numbers. Only something left behind by every
    // further visit makes them differ.
    EXPECT_EQ(visitAndCount(), before);
}

TEST_F(MidnightFerryTest, HauntedFreeSpinsArePaidAlsoFromAnOddReply) {
    Enter("MidnightFerry");
    // Three replies in turn: one without a bonus index, one whose replacement index lies outside
    // the pool, and one whose free spin result is gone from the bonus. In each case one problem is
    // logged and the coins must still come out right.
    Spin("FreeSpinsWithWin").FreeSpinBonusResult->BonusIndex.reset();
    ExpectSettled(1);
    Spin("FreeSpinsWithWin").HauntedBonusResult->SymbolReplacementIndex = 99;
    ExpectSettled(1);
    Spin("FreeSpinsWithWin");
    The<HauntedBonus>().FreeSpinBonusResult = nullptr;
    ExpectSettled(1);

    // There are more symbols than spins, cards and places in the dialog, and a bell has lost the component
    // that moves it.
    for (const auto& entry : *EvaluationOf<SpinModel::HauntedBonusEvaluation>()->TransformingSymbolsPickPool)
        entry->Value = {"PIC2", "PIC3", "PIC4", "PIC5", "A", "K", "Q", "J"};
    Spin("FreeSpins");
    // Returns after the first mover it destroys, so one bell per stop loses its component and the
    // others can still fly.
    Machine().ReelManager()->ReelsStopped.Add(&Machine(), [](const auto&) {
        for (const Symbol* bell : Machine().ReelManager()->GetVisibleSymbols("SCATTER"))
            if (auto* mover = bell->Get<MoveTransformTo>()) return Engine::Destroy(mover);
    });
    WaitForObject("Invitation");
    ExpectSettled();
}

// ---- Doors and decks ----

TEST_F(MidnightFerryTest, WhicheverDoorIsOpenedLeadsToWhatWasWonAlsoIfItsWeightGivesItNone) {
    Enter("MidnightFerry");
    // The weights of 80 and 20 make the three doors hold two FREESPINS and one PICKEM. The PICKEM
    // that was won has to be behind whichever door is pressed.
    auto& weights = *EvaluationOf<SpinModel::MysteryDoorBonusEvaluation>()->BonusTypeWeights;
    weights[0]->Weight = 80;
    weights[1]->Weight = 20;
    const std::string doors[] = {"Left/CabinDoor", "Middle/CabinDoor", "Right/CabinDoor"};
    for (int picked = 0; picked < 3; ++picked) {
        Spin("DoorPickemWithWin");
        Press(doors[picked]);
        TapAtOnce(doors[(picked + 1) % 3]);
        // Interrupts the bonus right after the choice, which must neither lose it nor make it
        // again.
        The<MysteryDoorChooserBonus>().Pause();
        The<MysteryDoorChooserBonus>().Resume();
        const auto& behind = WaitForObject("CabinDoors").Get<MysteryDoorChooserDialog>()->SelectionPicks();
        EXPECT_THAT(behind, UnorderedElementsAre("FREESPINS", "FREESPINS", "PICKEM"));
        EXPECT_EQ(behind[picked], "PICKEM");
        WaitForObject(doors[picked] + "/Decks");
        ExpectSettled();
    }
}

TEST_F(MidnightFerryTest, ThePortholesShowTheRealPrizesInTheirOrderAndEachDeckKeepsItsMix) {
    Enter("MidnightFerry");
    const auto levels = *Spin("DoorTopAward").MysteryDoorPickResult->PickLevelResults;
    Press("Left/CabinDoor");
    Press("DecksIntro/CloseButton");
    // A reference to the live board, whose prizes are rearranged as the player picks.
    const auto& board = WaitForObject("Decks").Get<MysteryDoorPickemGame>()->LocalPickPrizePopulation;
    // Pairs the type with its deck but not with its place. Swapping two prizes within a deck
    // leaves the mix equal, while moving one to another deck or replacing it does not.
    const auto mix = [&] {
        std::multiset<std::pair<std::size_t, std::string>> types;
        for (std::size_t level = 0; level < board.size(); ++level)
            for (const auto& prize : board[level]) types.emplace(level, *prize.PrizeType);
        return types;
    };
    const auto before = mix();
    const std::string decks[] = {"Hold", "Saloon", "Promenade", "Wheelhouse"};
    for (std::size_t level = 0; level < levels.size(); ++level)
        for (std::size_t turn = 0; turn < levels[level].size(); ++turn) {
            const std::string pick = level == 3 ? "/WheelhousePick" : "/PortholePick";
            // Level 0, turn 1 presses "Hold2/PortholePick". The places are opened from left to
            // right, so the place on the board equals the turn, and the check below can use it as
            // the index.
            Press(decks[level] + std::to_string(turn + 1) + pick);
            // A hasty tap on the third place must not use up a turn.
            TapAtOnce(decks[level] + "3" + pick);
            Seconds(0.2);
            EXPECT_EQ(board[level][turn].PrizeType, levels[level][turn]->PrizeType);
            EXPECT_EQ(board[level][turn].Payout, levels[level][turn]->Payout);
        }
    EXPECT_EQ(mix(), before);
    ExpectSettled();
}

TEST_F(MidnightFerryTest, ABoardThatDisagreesWithItsResultStillEndsWithTheTotal) {
    using Levels = decltype(SpinModel::MysteryDoorPickResult::PickLevelResults);
    const auto prize = [](const char* type) {
        return std::make_shared<SpinModel::MysteryDoorPickResultPrize>(5, type);
    };
    const std::vector up{prize("COLLECT")};
    Enter("MidnightFerry");
    // In turn: no levels, a level without prizes, a single level with COLLECT, nine prizes in one
    // level, a lone WIN, and six levels although there are four decks. None may log a problem or
    // leave the game stuck.
    for (const Levels& levels :
         {Levels(), Levels({{}}), Levels({up}), Levels({std::vector(9, prize("PRIZE"))}),
          Levels({{prize("WIN")}}), Levels(std::vector(6, up))}) {
        Spin("DoorPickem").MysteryDoorPickResult->PickLevelResults = levels;
        ExpectSettled();
    }
}

// ---- Fare boxes ----

TEST_F(MidnightFerryTest, EachFareBoxPaysWhatItShowsAndTheFreeSpinsGoOnAlsoWithoutARefill) {
    Enter("MidnightFerry");
    auto& view = Machine().FeatureFactory().GetFeature<SymbolTriggeredJackpot>()->View();
    std::int64_t paid = 0;
    bool hasRefills = true;
    // Runs at each award. The free spins must be paused meanwhile, and a box must be animating
    // with just the amount that was won. Without refills no such box is demanded.
    view.JackpotAwarded.Add(&view, [&](std::uint64_t won) {
        paid += std::int64_t(won);
        EXPECT_TRUE(The<FreeSpinBonus>().IsPaused());
        const auto pays = [&](const auto& box) { return box->IsAnimating() && box->CurrentValue() == won; };
        EXPECT_TRUE(!hasRefills || std::ranges::any_of(view.Displays(), pays));
    });
    for (const bool refills : {true, false})
        for (const char* outcome : {"FareBox", "AllFareBoxes"}) {
            hasRefills = refills;
            // Also sets the listener's sum back to 0, so each outcome is compared by itself.
            std::int64_t won = paid = 0;
            for (const auto& spin : *Spin(outcome).FreeSpinBonusResult->SpinResults)
                if (const auto& boxes = spin->ZaviruProgressiveResult) {
                    won += *boxes->TotalPayout;
                    // Removed before the free spins reach this result, so they have to go on
                    // without knowing the next jackpots.
                    if (!refills) boxes->NextWinningJackpots.reset();
                }
            ExpectSettled();
            EXPECT_EQ(paid, won);
            EXPECT_FALSE(view.Host().IsActive());
            // The amounts must be back at their normal size after the animation.
            for (const auto& box : view.Displays())
                EXPECT_EQ(box->Host().Find("Window/Amount")->place.scale, (Engine::Vector{1, 1}));
        }
    // The listener refers to local variables, which the view outlives.
    view.JackpotAwarded.RemoveListenersOf(&view);
}

}  // namespace
}  // namespace Slots
