/*
 * Plays the bonuses of BottlePost and BeaconRock in which the player picks objects, and the
 * multiplier of BeaconRock's free spins. A test enters a machine, has Spin play a named outcome
 * and often changes the returned result before the bonus reads it. Taps and pauses then drive the
 * bonus, and the texts and components in the scene are compared with that result. Rounds that end
 * in ExpectSettled must also leave the wallet equal to the backend's book, no dialog open and no
 * unexpected line in the log.
 */
#include <gmock/gmock.h>

#include "engine/animation/Animator.h"
#include "engine/object/Log.h"
#include "engine/scene/World.h"
#include "engine/ui/Label.h"
#include "game/bonuses/free_spin_picks/FreeSpinPickBonus.h"
#include "game/bonuses/free_spin_picks/FreeSpinPickSelection.h"
#include "game/bonuses/pickem/BankerPickemBonus.h"
#include "game/bonuses/pickem/PickemBonus.h"
#include "game/bonuses/pickem/PickemGame.h"
#include "game/bonuses/pickem/PickemSelection.h"
#include "game/bonuses/pickem/filmed/PickemMasterController.h"
#include "game/bonuses/pickem/filmed/SceneValues.h"
#include "game/core/text/Format.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/lobby/MachineLoader.h"
#include "game/reels/MathModelExtensions.h"
#include "game/slot/BonusFactory.h"
#include "game/slot/SlotsEngine.h"
#include "game/slot/dialogs/DialogManager.h"
#include "game/spin_service/model/FreeSpinChoices.h"
#include "game/spin_service/model/FreeSpins.h"
#include "game/spin_service/model/Multipliers.h"
#include "game/spin_service/model/PickemBonus.h"
#include "game/spin_service/model/Wins.h"
#include "game/state/GameState.h"
#include "tests/support/MachineGameTest.h"

// Bottles, buoys, parcels and pots: what the player finds is what he has won, whatever he presses and however
// little the reply holds.
namespace Slots {
namespace {

using namespace Engine::Driver;
using testing::ElementsAre;
using testing::HasSubstr;
using Amounts = std::vector<SpinModel::Int64>;

class PicksTest : public MachineGameTest {
protected:
    // No time passes between the two calls, so a reveal that is under way has to survive being
    // interrupted.
    static void Disturb(IBonus& bonus) {
        bonus.Pause();
        bonus.Resume();
    }

    // The wait comes first because wallet, dialogs and log are compared as they stand once the
    // machine is idle. The log is moved out, so the next round does not find the problems of this
    // one.
    static void ExpectSettled(const std::vector<std::string>& problems = {}) {
        WaitUntilIdle();
        EXPECT_EQ(TheGameState().w->GetCoins(), Backend().CoinsInBook());
        EXPECT_EQ(Machine().DialogManager().DialogsShowing(), 0);
        auto logged = std::exchange(Engine::LoggedProblems(), {});
        // A problem is matched as part of a line and removes each line that holds it: repeats are
        // allowed, a missing one fails. What is left over was not expected.
        for (const std::string& problem : problems)
            EXPECT_GT(
                std::erase_if(logged, [&](const auto& line) { return line.find(problem) != line.npos; }), 0)
                << problem;
        EXPECT_EQ(logged, std::vector<std::string>());
    }

    // Bottles count from 0, unlike the places of the parcels.
    static FreeSpinPickSelection& Choice(int index) {
        return *WaitForObject("FreeSpinPickSelection" + std::to_string(index)).Get<FreeSpinPickSelection>();
    }
    // Places count from 1, and the selection is looked up among the children of the place.
    static PickemSelection& Parcel(int place) {
        return *WaitForObject("Place" + std::to_string(place)).GetInChildren<PickemSelection>();
    }
    static void GoToTheBeach() {
        WaitForObject("PickemIntroDialog");
        Press("CloseButton");
    }
    static const PickemMasterController& GoToThePots() {
        const auto& scene = *WaitForObject("_Bonus").Get<PickemMasterController>();
        Seconds(1);
        return scene;
    }
};

// ---- Free spins ----

TEST_F(PicksTest, WhicheverBottleIsUncorkedHoldsTheAwardAndTheOthersTwoDecoys) {
    Enter("BottlePost");
    for (int picked = 0; picked < 3; ++picked) {
        const auto award = Spin("FreeSpinsWithWin").FreeSpinBonusResult;
        // The two bottles left are found by counting on modulo 3: with 2 picked, other is 0 and
        // the last one is 1. The tap on other comes right after the pick and must not change it.
        const int other = (picked + 1) % 3;
        Press(Choice(picked).Host().Name());
        TapAtOnce(Choice(other).Host().Name());
        Disturb(The<FreeSpinPickBonus>());
        Seconds(2);
        EXPECT_EQ(WaitForObject("Postman/Body").Get<Engine::Animator>()->StateName(), "BonusIdle");

        const auto shown = Choice(picked).FreeSpinsPickData;
        EXPECT_EQ(shown->SpinsAwarded, award->SpinsAwarded);
        EXPECT_EQ(TextOf(Choice(picked).Host().Name() + "/FreeSpinMultiplierText"),
                  std::to_string(*award->Multiplier) + "x Multiplier");
        // The set holds pointers, so it has three members only if no two bottles share their data.
        EXPECT_EQ(
            std::set({shown, Choice(other).FreeSpinsPickData, Choice((other + 1) % 3).FreeSpinsPickData})
                .size(),
            3);
        ExpectSettled();
    }
}

TEST_F(PicksTest, WithoutAnIndexDecoysOrAFreeBonusTheAwardIsStillShownAndPlayed) {
    Enter("BottlePost");
    // Leaves one entry in the model where two bottles need a decoy. With bottle 1 picked, bottle 0
    // still shows something and bottle 2 stays without information.
    MathModelExtensions::GetEvaluation<SpinModel::FreeSpinPickEvaluation>(*Machine().MathModel())
        ->FreeSpinPickBonuses->resize(1);
    const auto award = Spin("FreeSpins").FreeSpinBonusResult;
    award->BonusIndex.reset();
    // Asks for the available free spin bonus before the pick can. The last check demands that the
    // pick plays its spins with another one.
    const auto* taken = Machine().BonusFactory().GetAvailableBonus<FreeSpinBonus>();

    Press("FreeSpinPickSelection1");
    Seconds(2);
    EXPECT_EQ(TextOf("FreeSpinPickSelection1/FreeSpinAmountText"), std::to_string(*award->SpinsAwarded));
    EXPECT_TRUE(Choice(0).InformationContainer->IsActive());
    EXPECT_FALSE(Choice(2).InformationContainer->IsActive());
    ExpectSettled();
    EXPECT_NE(The<FreeSpinPickBonus>().FreeSpinBonus().Get(), taken);
}

TEST_F(PicksTest, TheLensShowsTheMultiplierOfTheSpinInPlayAndBeginsAnewEachTime) {
    Enter("BeaconRock");
    auto& bonus = The<FreeSpinBonus>();
    const auto lens = [] { return TextOf("FreeSpinsMultiplier/MultiplierText"); };
    int highest = 0;
    // The lens is read at two moments: after the intro, where it must be back at x1 even if the
    // round before ended higher, and when a free spin has stopped, where it must show that spin's
    // multiplier.
    bonus.OnStateAssigned.Add(&bonus, [&](FreeSpinStates state) {
        if (state == FreeSpinStates::PostIntro) EXPECT_EQ(lens(), "x1");
        if (state != FreeSpinStates::SpinningFinished) return;
        const int multiplier = *bonus.CurrentSpin()->MultiplierResult->Multiplier;
        EXPECT_EQ(lens(), "x" + std::to_string(multiplier));
        highest = std::max(highest, multiplier);
    });
    for (const char* outcome : {"LastStep", "Retrigger"}) {
        Spin(outcome);
        ExpectSettled();
    }
    // Fails too if the listener was not called, in which case its own checks would have passed
    // unnoticed.
    EXPECT_EQ(highest, 10);
}

// ---- Parcels ----

TEST_F(PicksTest, ParcelsGetTheirValuesInTheOrderOfOpening) {
    Enter("BottlePost");
    const auto result = Spin("Pickem").PickemResult;
    // Picks take the values from the front: place 9 gets 500, place 2 gets 12,345 and place 13
    // gets the 0 that ends the picking. The other places share the rest in ascending order, so
    // place 1 gets 700 and place 3 gets 2,000. TotalPayout is left as it was, so the outro shows
    // that and not 12,845.
    result->Payouts = Amounts{500, 12'345, 0, 700, 2'000, 2'000, 0, 1, 2, 3, 4, 5, 0};
    GoToTheBeach();
    Press("Place9");
    Seconds(0.5);
    // Neither this second tap on an open parcel nor the later one on place 1, after the 0, may
    // count as a pick.
    TapAtOnce("Place9");
    Press("Place2");
    Disturb(The<PickemBonus>());
    EXPECT_THAT(TextOf("Prompt"), HasSubstr("Open"));
    Press("Place13");
    TapAtOnce("Place1");
    Seconds(1.5);

    std::vector<std::uint64_t> values;
    std::vector<int> picked, great;
    for (int place = 1; place <= 13; ++place) {
        values.push_back(Parcel(place).Value);
        if (Parcel(place).WasSelected) picked.push_back(place);
        if (Parcel(place).IsBigWin) great.push_back(place);
    }
    EXPECT_THAT(values, ElementsAre(700, 12'345, 2'000, 2'000, 0, 1, 2, 3, 500, 4, 5, 0, 0));
    EXPECT_THAT(picked, ElementsAre(2, 9, 13));
    EXPECT_THAT(great, ElementsAre(2, 3, 4)) << "two, and the one that is as high";
    EXPECT_THAT(TextOf("Place2/ValueText"), testing::EndsWith("K"));
    EXPECT_THAT(TextOf("Prompt"), HasSubstr("Collect"));
    EXPECT_EQ(TextOf("PickemOutroDialog/ValueText"), ToText(*result->TotalPayout, "n0"));
    ExpectSettled();

    Spin("PickemWithWin");
    GoToTheBeach();
    EXPECT_THAT(TextOf("Prompt"), HasSubstr("Open"));
    EXPECT_FALSE(Parcel(9).Revealed);
    ExpectSettled();
}

TEST_F(PicksTest, ABeachWithoutACrabEndsWhenValuesOrParcelsRunOut) {
    Enter("BottlePost");
    const std::string mismatch = "Mismatch of pickemSelections, IconContainers, values: 13/13/";
    // With 100 everywhere no 0 ends the picking, so it must stop when values or parcels are used
    // up. Three values fail at the fourth pick, whose index is 3, hence 3/3; without values the
    // first pick fails, hence 0/0.
    const std::pair<std::size_t, std::vector<std::string>> cases[] = {
        {13, {}},
        {15, {mismatch + "15"}},
        {3, {mismatch + "3", "Invalid specialsLimit: 2/1", "Invalid selectedIndex: 3/3"}},
        {0, {mismatch + "0", "Invalid specialsLimit", "Invalid selectedIndex: 0/0"}}};
    for (const auto& [count, problems] : cases) {
        SCOPED_TRACE(count);
        Spin("Pickem").PickemResult->Payouts = Amounts(count, 100);
        ExpectSettled(problems);
    }
}

// ---- Pots ----

TEST_F(PicksTest, PotsGetThePrizesInTheOrderOfHaulingAndCountThemExactly) {
    Enter("BeaconRock");
    const auto result = Spin("PickemWithWin").PaylineToWeightedPayoutResult;
    // 16,777,217 is 2^24 + 1, the first whole number that a 32-bit float cannot hold, so a sum or
    // text that passed through one would be off.
    const auto paid = std::exchange(result->Payouts, Amounts{16'777'217, 200, 1'999'999'999});
    result->NonPayingAmounts = Amounts{4, 5, 6, 7, 8};
    const auto& scene = GoToThePots();
    // The second tap on Pot7 and the one on the boat are no picks, so two of the three payouts are
    // used and one pick remains. Pot1 is tapped after the third pick and shows the first
    // non-paying amount, 4.
    for (const char* touched : {"Pot7", "Pot7", "Boat", "Pot2"}) TapAtOnce(touched);
    Disturb(The<BankerPickemBonus>());
    EXPECT_EQ(scene.TotalPicksRemaining(), 1);
    EXPECT_EQ(TextOf("Prompt"), "One More!");
    for (const char* touched : {"Pot4", "Pot1"}) TapAtOnce(touched);

    EXPECT_EQ(TextOf("BankerOutroDialog/ValueText"), "2,016,777,416");
    std::vector<std::string> shown;
    for (int pot = 1; pot <= 8; ++pot) shown.push_back(TextOf("Pot" + std::to_string(pot) + "/Amount"));
    EXPECT_THAT(shown, ElementsAre("4", "200", "5", "1,999,999,999", "6", "7", "16,777,217", "8"));

    // The payouts of the reply go back before the dialog is closed, since the wallet is compared
    // with the book afterwards. The second tap on the button must not pay again.
    result->Payouts = paid;
    Press("CloseButton");
    TapAtOnce("CloseButton");
    ExpectSettled();
    Seconds(5);
    EXPECT_EQ(TextOf("WinPanel/Number"),
              ToText(*SlotsEngineGetCurrentGame()->CurrentSpinResult()->TotalPayout, "n0"));
}

TEST_F(PicksTest, TooFewPayoutsAreSummedAsTheyAre) {
    Enter("BeaconRock");
    auto& bonus = The<BankerPickemBonus>();
    std::vector<std::uint64_t> totals;
    // When Ended is called, the total must already be stored in the scene values and the state
    // must be Idling again.
    bonus.Ended.Add(&bonus, [&](std::uint64_t total) {
        totals.push_back(total);
        EXPECT_EQ(SceneValues::Get(SceneValues::kTotal), total) << "what was shown";
        EXPECT_EQ(bonus.CurrentState(), PickemStates::Idling);
    });
    // Two payouts give 300 + 400 = 700; a reply without the list gives 0.
    for (const auto& payouts : {std::optional(Amounts{300, 400}), std::optional<Amounts>()}) {
        Spin("Pickem").PaylineToWeightedPayoutResult->Payouts = payouts;
        WaitUntilIdle();
    }
    EXPECT_THAT(totals, ElementsAre(700, 0));
}

}  // namespace
}  // namespace Slots
