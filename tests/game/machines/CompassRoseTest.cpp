/*
 * Plays the machine CompassRose and checks its bonuses against the result of the spin: the
 * compass, the bags, the ladder of prizes and the wind that turns reels wild. A test spins for a
 * named outcome, presses its way through the bonus as a player would, often too fast or twice, and
 * compares what is on show with Result(). Some tests change the result or the reels by hand, which
 * has to happen after the spin has its result and before the bonus reads it. The bonuses wait for
 * presses, so the order of the steps matters.
 */
#include "game/bonuses/doors/LevelPick.h"
#include "game/bonuses/genie/GenieCharacterFeature.h"
#include "game/bonuses/genie/GeniePickemBonus.h"
#include "game/bonuses/genie/GeniePickemMultiplierScale.h"
#include "game/bonuses/genie/GenieWildsFeature.h"
#include "game/bonuses/wheels/VedozOvAzazovBonusWheel.h"
#include "game/core/text/Format.h"
#include "game/machine_view/GameViewBonuses.h"
#include "game/machine_view/SpinButtonController.h"
#include "game/reels/IReel.h"
#include "game/reels/symbols/SymbolPool.h"
#include "game/slot/FeatureFactory.h"
#include "game/spin_service/model/FreeSpins.h"
#include "game/spin_service/model/Multipliers.h"
#include "game/spin_service/model/SymbolReplacements.h"
#include "game/spin_service/model/Wheels.h"
#include "tests/game/machines/SettledMachineTest.h"

namespace Slots {
namespace {

using namespace Engine::Driver;

// The helpers read the reels and the wheel as they stand, so they are called once these have come
// to rest.
class CompassRoseTest : public SettledMachineTest {
protected:
    CompassRoseTest() : SettledMachineTest("CompassRose") {}

    // Returns the wedge that is at the pointer, at the top of the wheel.
    template <class Wedge>
    static Wedge* AtPointer(const Engine::SceneObject& wheel) {
        // The turns add up, and the remainder brings the sum to between -180 and 180. A wheel at
        // 330 and a wedge at 30 make 360, which counts as 0 and is a hit. At 350 and 30 the rest
        // is 20, which is not.
        for (Wedge* wedge : wheel.GetAllInChildren<Wedge>())
            if (std::abs(std::remainder(wheel.place.turn + wedge->Host().place.turn, 360.f)) < 0.1f)
                return wedge;
        // Happens when the wheel has stopped between two wedges, so the caller has to check for
        // null.
        return nullptr;
    }
    // Takes a place from 1 to 5. The late tap goes to the next bag, and from 5 round to 1. The
    // bags must already be on show when this is called.
    static void PickBag(int place) {
        Press("UntieButton");
        Seconds(2);
        Press(Format("Place{0}/BagPick", place));
        TapAtOnce(Format("Place{0}/BagPick", place % 5 + 1));  // too late: the first pick counts
        Seconds(1.2);
    }
    // The result holds one entry for each reel, empty where the wind leaves the reel alone. A reel
    // must show three WILD exactly if its entry is filled, so a wild reel too many fails as well
    // as one too few. The list must be as long as the window.
    static void ExpectWildReels(const SpinModel::SpinResult& spin) {
        const ReelWindow window = Machine().ReelManager()->GetVisibleReelWindow();
        const auto& reels = *spin.ReelWindowReplacementResults->front()->Replacements;
        for (std::size_t reel = 0; reel < window.size(); ++reel)
            EXPECT_EQ(std::ranges::count(window[reel], "WILD") == 3, reels[reel].has_value()) << reel;
    }
};

TEST_F(CompassRoseTest, TheCompassWaitsForThePlayerAndStopsOnWhatIsPaid) {
    // The same outcome comes again after another one, so the compass has to work from the state in
    // which an earlier bonus left it.
    for (const char* outcome : {"WheelBigWin", "Wheel", "WheelBigWin"}) {
        Spin(outcome);
        const auto& card = WaitForObject("GreatCompass/Card");
        const float rest = card.place.turn;
        // Long enough to show that the card does not start to turn on its own.
        Seconds(15);
        EXPECT_EQ(card.place.turn, rest);
        EXPECT_NEAR(card.WorldPosition().y, 0, 30) << "the camera has arrived";
        const auto& hint = WaitForObject("LookUpSign/Hint");
        EXPECT_EQ(hint.place.scale.x, 1);
        // The second press must neither stop the card nor skip the prize.
        PressTwice("SpinButton");
        Seconds(1);
        EXPECT_EQ(hint.place.scale.x, 0) << "it turns already";
        WaitForObject("CompassPrize");
        const auto* wedge = AtPointer<VedozOvAzazovBonusWheelWedge>(card);
        ASSERT_TRUE(wedge);
        // The wedge gives its amount in units a hundred times as large: a wedge of 25 belongs to a
        // payout of 2500.
        EXPECT_EQ(wedge->Payout() * 100, Result().VedozOvAzazovResult->TotalPayout);
        PressTwice("CompassPrize/CloseButton");
        WaitUntilIdle();
        // The view moved to the compass for the bonus, and the machine must be back at its exact
        // height before the next spin.
        EXPECT_EQ(Machine().Host().WorldPosition().y, 0);
    }
}

TEST_F(CompassRoseTest, AutoSpinGetsItsButtonBackFromTheCompass) {
    const auto& button = *Engine::TheWorld().FindComponent<SpinButtonController>();
    // Set beforehand, because the spin is started by holding the button and not by the helper that
    // takes an outcome.
    Backend().SetOutcome("Wheel");
    Engine::Driver::Hold("SpinButton", 2);
    // During the bonus the button works as a normal one, so that a press turns the compass instead
    // of ending the auto spin.
    WaitUntil([&] { return button.CurrentState() == SpinButtonState::Normal; }, "the compass has the button");
    Press("SpinButton");
    Press("CompassPrize/CloseButton");
    WaitUntil([] { return !GameViewUIController::Instance()->Bonuses()->CurrentlyInBonus(); },
              "the bonus is over");
    ASSERT_TRUE(TheGameState().IsAutoSpinMode);
    EXPECT_EQ(button.CurrentState(), SpinButtonState::AutoSpin);
    // With the bonus over, the same press has its other meaning again and ends the auto spin.
    Press("SpinButton");
    EXPECT_FALSE(TheGameState().IsAutoSpinMode);
}

TEST_F(CompassRoseTest, WhicheverBagIsPickedHoldsTheAward) {
    for (int place = 1; place <= 5; ++place) {
        // Only place 3 is tried with free spins, the others with a prize on the bet. The award
        // follows from the result alone and must turn up in whichever bag is opened.
        const bool isSpins = place == 3;
        Spin(isSpins ? "FreeSpins" : "BetPrize");
        PickBag(place);
        EXPECT_EQ(TextOf(Format("Place{0}/{1}", place, isSpins ? "SpinsValue" : "BetValue")),
                  isSpins ? ToText(*Result().FreeSpinBonusResult->SpinsAwarded)
                          : Format("{0}x", *Result().MultipliedBetResult->Multiplier));
        if (isSpins) {
            const auto& chooser = WaitForObject("BagChooser");
            const auto* freeSpins = Machine().BonusFactory().GetAnyBonus<FreeSpinBonus>();
            while (chooser.IsActive()) {
                // The states are compared by their order: up to PreIntro the free spins have not
                // yet begun. This is checked in each frame for as long as the chooser is active.
                EXPECT_LE(freeSpins->CurrentState(), FreeSpinStates::PreIntro) << "they wait for the chooser";
                Frames(1);
            }
        }
        WaitUntilIdle();
        Seconds(1);
        EXPECT_FALSE(GenieCharacterFeature::GenieCharacter()->Host().IsActive());
    }
}

TEST_F(CompassRoseTest, TheLadderEndsOnThePrizeHoweverFastThePicksCome) {
    // The second result does not name the step of the prize. Then the picking ends with the last tile, and
    // the ladder at its top.
    for (const bool isWhole : {true, false}) {
        Spin("TopOfTheLadder");
        // Removed after the result has come and before the bag is picked, so the board never sees
        // the step.
        if (!isWhole) Machine().BonusFactory().GetAnyBonus<GeniePickemBonus>()->Result.PrizeIndex.reset();
        PickBag(1);
        const auto& board = *WaitForObject("ForceBoard").Get<GeniePickemBonusDialog>();
        Seconds(1);
        PressTwice("ForceIntro/CloseButton");
        const auto* ladder = board.GetInChildren<GeniePickemMultiplierScale>();
        // Goes round the twelve clouds, so tap 12 is at Cloud1 again, and taps on clouds already
        // opened must do no harm. The limit of 2000 ends the loop even if the board never gets to
        // its outro.
        for (int tap = 0; board.CurrentState() != GeniePickemBonusDialog::State::Outro && tap < 2000; ++tap)
            TapAtOnce(Format("Cloud{0}/CloudPick", tap % 12 + 1));
        // The index counts from 0 and the steps from 1, so index 7 is Step8.
        EXPECT_EQ(ladder->CurrentIndex(), 7);
        EXPECT_EQ(TextOf("ForcePrize/MultiplierText"), TextOf("Step8/Value"));
        WaitUntilIdle();
    }
}

TEST_F(CompassRoseTest, ThreeCloudsInASecondAreThreePicks) {
    Spin("TopOfTheLadder");
    PickBag(1);
    Seconds(1);
    Press("ForceIntro/CloseButton");
    Seconds(2);
    for (const char* cloud : {"Cloud1/CloudPick", "Cloud6/CloudPick", "Cloud11/CloudPick"}) {
        TapAtOnce(cloud);
        // Checked right after each tap and before the 15 frames pass, so a pick that had to wait
        // for the one before it would fail.
        EXPECT_EQ(WaitForObject(cloud).Get<LevelPick>()->CurrentState(), LevelPick::State::Selected) << cloud;
        Frames(15);
    }
    WaitUntilIdle();
}

TEST_F(CompassRoseTest, TheWindHasBlownBeforeTheLinesAreShown) {
    Spin("Wilds");
    WaitUntilIdle();
    ExpectWildReels(Result());

    Spin("FreeWilds");
    auto* const freeSpins = Machine().BonusFactory().GetAnyBonus<FreeSpinBonus>();
    int gusts = 0;
    freeSpins->OnStateAssigned.Add(freeSpins, [&](FreeSpinStates state) {
        const auto& spin = freeSpins->CurrentSpin();
        // Only free spins with a multiplier have a gust. At the start of the evaluation the reels
        // must already be wild, as the lines are shown after that.
        if (state != FreeSpinStates::Evaluating || !spin->PaylineMultiplierResult) return;
        ++gusts;
        ExpectWildReels(*spin);
        EXPECT_EQ(TextOf("GustMultiplier/MultiplierText"), Format("x{0}", *spin->PaylineMultiplierResult));
    });
    WaitUntilIdle();
    // Without a gust the listener would have checked nothing, and the test would pass for no
    // reason.
    EXPECT_GT(gusts, 0);
}

TEST_F(CompassRoseTest, TheWindPassesReelsThatTheResultDoesNotList) {
    Spin("Wilds");
    // Leaves entries for reels 0 and 1 only. Reel 3 then has none, and the wind must pass it
    // without reading beyond the list.
    Result().ReelWindowReplacementResults->front()->Replacements->resize(2);
    WaitUntilIdle();
    EXPECT_LT(std::ranges::count(Machine().ReelManager()->GetVisibleReelWindow()[3], "WILD"), 3);
}

TEST_F(CompassRoseTest, NoMoreGustsFlyThanThereAreReels) {
    Spin("FreeSpins");
    PickBag(1);
    Press("FreeSpinsBegin/CloseButton");
    auto& freeSpins = *Machine().BonusFactory().GetAnyBonus<FreeSpinBonus>();
    WaitUntil([&] { return freeSpins.CurrentState() > FreeSpinStates::SpinningFinished; }, "a free spin");
    // Puts two scatters on each reel, twice as many as there are reels. The visible rows begin
    // after the buffer, hence the offset.
    for (IReel* reel : Machine().ReelManager()->Children())
        for (const std::uint32_t row : {0, 1})
            reel->ReplaceSymbol(std::int32_t(reel->SymbolBuffer() + row),
                                Machine().SymbolPool().GetSymbol("SCATTER"));
    auto& wind = *Machine().FeatureFactory().GetFeature<GenieWildsFeature>();
    // Counts the gusts as active children of the feature's object. Others may be active already,
    // so the count before is taken as the base.
    const auto shown = [&] {
        return std::ranges::count_if(wind.Host().Children(), &Engine::SceneObject::IsActive);
    };
    const auto before = shown();
    wind.ProcessFreeSpinsRetrigger();
    Frames(3);
    EXPECT_EQ(shown(), before + 5);
    // The free spins are held up while the gusts fly. Once they go on, each gust must have been
    // put away again.
    WaitUntil([&] { return !freeSpins.IsPaused(); }, "the gusts");
    EXPECT_EQ(shown(), before);
}

}  // namespace
}  // namespace Slots
