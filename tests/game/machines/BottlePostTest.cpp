/*
 * Plays the BottlePost machine and checks its bottles with free spins, its beach with parcels and
 * the celebration of a jackpot. A test spins a named outcome, in some cases edits the result
 * before the bonus uses it, makes its choices and compares the scene with the result. The rounds
 * end with ExpectSettled, which waits for idle, checks the log and finishes the spin.
 */
#include <gmock/gmock.h>

#include "engine/animation/Animator.h"
#include "game/bonuses/free_spin_picks/FreeSpinPickBonus.h"
#include "game/bonuses/free_spin_picks/FreeSpinPickSelection.h"
#include "game/bonuses/pickem/PickemBonus.h"
#include "game/bonuses/pickem/PickemSelection.h"
#include "game/core/text/Format.h"
#include "game/machine_view/GameViewBonuses.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/spin_service/model/FreeSpinChoices.h"
#include "game/spin_service/model/FreeSpins.h"
#include "game/spin_service/model/PickemBonus.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "tests/support/MachineGameTest.h"

namespace Slots {
namespace {

using namespace Engine::Driver;
using testing::ElementsAre;
using testing::HasSubstr;
using Amounts = std::vector<SpinModel::Int64>;

class BottlePostTest : public MachineGameTest {
protected:
    BottlePostTest() { Enter("BottlePost"); }

    // Called after a choice was made: a pause and its end must neither lose the choice nor make it
    // twice, which the callers check afterwards.
    static void Disturb(IBonus& bonus) {
        bonus.Pause();
        bonus.Resume();
    }

    // Takes the log away and removes the lines that contain an expected text. Each text must match
    // at least one line, and whatever remains fails the test. Lines removed for one text are gone
    // for the next, so two texts must not count on the same line.
    static void ExpectSettled(const std::vector<std::string>& problems = {}) {
        WaitUntilIdle();
        auto logged = std::exchange(Engine::LoggedProblems(), {});
        for (const std::string& problem : problems)
            EXPECT_GT(
                std::erase_if(logged, [&](const auto& line) { return line.find(problem) != line.npos; }), 0)
                << problem;
        EXPECT_EQ(logged, std::vector<std::string>());
        Finish();
    }

    static FreeSpinPickSelection& Choice(int index) {
        return *WaitForObject("FreeSpinPickSelection" + std::to_string(index)).Get<FreeSpinPickSelection>();
    }
    // Places are counted from 1 to 13, while the bottles in Choice() are counted from 0.
    static PickemSelection& Parcel(int place) {
        return *WaitForObject("Place" + std::to_string(place)).GetInChildren<PickemSelection>();
    }
    static void GoToTheBeach() {
        WaitForObject("PickemIntroDialog");
        Press("CloseButton");
    }
};

TEST_F(BottlePostTest, AJackpotIsCelebratedWhenTheFreeSpinsAreOver) {
    int celebrated = 0;
    auto& watcher = Machine().Host().AddChild("Watcher");
    OverlayManager::Instance()->OnOverlaysShowing.Add(&watcher, [&](const std::string& dialog) {
        if (dialog.find("Jackpot") == dialog.npos) return;
        ++celebrated;
        // By the time a jackpot dialog shows, no bonus may be in progress; other overlays are
        // passed over by their names.
        EXPECT_FALSE(GameViewUIController::Instance()->Bonuses()->HasBonus());
    });
    Spin("JackpotWithFreeSpins");
    ExpectSettled();
    EXPECT_EQ(celebrated, 1);
}

TEST_F(BottlePostTest, WhicheverBottleIsUncorkedHoldsTheAwardAndTheOthersTwoDecoys) {
    for (int picked = 0; picked < 3; ++picked) {
        const auto award = Spin("FreeSpinsWithWin").FreeSpinBonusResult;
        // The next bottle, with bottle 0 after bottle 2. It is tapped after the choice was made,
        // so the tap must not change the award.
        const int other = (picked + 1) % 3;
        Press(Choice(picked).Host().Name());
        TapAtOnce(Choice(other).Host().Name());
        Disturb(The<FreeSpinPickBonus>());
        Seconds(2);
        EXPECT_EQ(WaitForObject("Postman/Body").Get<Engine::Animator>()->StateName(), "BonusIdle");

        // The spin has fixed the award already, so whichever bottle is taken must show exactly
        // that one.
        const auto shown = Choice(picked).FreeSpinsPickData;
        EXPECT_EQ(shown->SpinsAwarded, award->SpinsAwarded);
        EXPECT_EQ(TextOf(Choice(picked).Host().Name() + "/FreeSpinMultiplierText"),
                  std::to_string(*award->Multiplier) + "x Multiplier");
        // The set has three entries only if no two bottles share their data.
        EXPECT_EQ(
            std::set({shown, Choice(other).FreeSpinsPickData, Choice((other + 1) % 3).FreeSpinsPickData})
                .size(),
            3);
        ExpectSettled();
    }
}

TEST_F(BottlePostTest, WithoutAnIndexDecoysOrAFreeBonusTheAwardIsStillShownAndPlayed) {
    // Leaves a single entry in the list that the bottles draw on, too few for two decoys.
    MathModelExtensions::GetEvaluation<SpinModel::FreeSpinPickEvaluation>(*Machine().MathModel())
        ->FreeSpinPickBonuses->resize(1);
    const auto award = Spin("FreeSpins").FreeSpinBonusResult;
    award->BonusIndex.reset();
    // Taking the available free spin bonus here keeps it occupied, so the award must be played
    // with another one, as the last check confirms.
    const auto* taken = Machine().BonusFactory().GetAvailableBonus<FreeSpinBonus>();

    Press("FreeSpinPickSelection1");
    Seconds(2);
    EXPECT_EQ(TextOf("FreeSpinPickSelection1/FreeSpinAmountText"), std::to_string(*award->SpinsAwarded));
    // The one entry left goes to the first bottle that was not picked; the last one has nothing to
    // show.
    EXPECT_TRUE(Choice(0).InformationContainer->IsActive());
    EXPECT_FALSE(Choice(2).InformationContainer->IsActive());
    ExpectSettled();
    EXPECT_NE(The<FreeSpinPickBonus>().FreeSpinBonus().Get(), taken);
}

// ---- Parcels ----

TEST_F(BottlePostTest, ParcelsGetTheirValuesInTheOrderOfOpening) {
    const auto result = Spin("Pickem").PickemResult;
    // The values go out in the order of opening: Place9 gets 500, Place2 12,345 and Place13 the 0
    // that ends the picking. The rest fill the closed parcels from Place1 up, beginning with 700.
    result->Payouts = Amounts{500, 12'345, 0, 700, 2'000, 2'000, 0, 1, 2, 3, 4, 5, 0};
    GoToTheBeach();
    Press("Place9");
    Seconds(0.5);
    // A tap on an open parcel must not use up a value, or Place2 would not get the 12,345.
    TapAtOnce("Place9");
    Press("Place2");
    Disturb(The<PickemBonus>());
    EXPECT_THAT(TextOf("Prompt"), HasSubstr("Open"));
    Press("Place13");
    // The 0 has ended the picking, so this parcel is opened with the others but does not count as
    // picked.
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

    // A second round on the same beach must start with closed parcels, among them Place9, which
    // was opened in the first.
    Spin("PickemWithWin");
    GoToTheBeach();
    EXPECT_THAT(TextOf("Prompt"), HasSubstr("Open"));
    EXPECT_FALSE(Parcel(9).Revealed);
    ExpectSettled();
}

TEST_F(BottlePostTest, ABeachWithoutACrabEndsWhenValuesOrParcelsRunOut) {
    const std::string mismatch = "Mismatch of pickemSelections, IconContainers, values: 13/13/";
    // There are 13 parcels. Fifteen values only bring the warning about the counts. With three
    // values the picking goes on until index 3 is asked of a list of 3, and with none the first
    // index is already out of range.
    const std::pair<std::size_t, std::vector<std::string>> cases[] = {
        {13, {}},
        {15, {mismatch + "15"}},
        {3, {mismatch + "3", "Invalid specialsLimit: 2/1", "Invalid selectedIndex: 3/3"}},
        {0, {mismatch + "0", "Invalid specialsLimit", "Invalid selectedIndex: 0/0"}}};
    for (const auto& [count, problems] : cases) {
        SCOPED_TRACE(count);
        // Fills the list with equal values of 100, so that no zero among them ends the picking
        // early.
        Spin("Pickem").PickemResult->Payouts = Amounts(count, 100);
        ExpectSettled(problems);
    }
}

}  // namespace
}  // namespace Slots
