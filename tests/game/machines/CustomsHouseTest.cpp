/*
 * Plays two features of one machine from the player's first press until the game is idle again,
 * and compares what is shown with the backend's result. The first test takes each offer of a
 * choice in turn and follows its free spins; the second reads the amount in a dialog. Both tap a
 * second time shortly after the deciding press, which must change nothing.
 */
#include <gmock/gmock.h>

#include "game/spin_service/model/FreeSpins.h"
#include "game/spin_service/model/PickemBonus.h"
#include "tests/game/machines/ChoicesTest.h"

namespace Slots {
namespace {

using namespace Engine::Driver;

class CustomsHouseTest : public ChoicesTest {
protected:
    CustomsHouseTest() { Enter("CustomsHouse"); }
};

TEST_F(CustomsHouseTest, TheChosenCargoStandsOnTheReelsAndThePlaceholderNever) {
    // The symbol and the number of free spins expected from each choice, in the order of the
    // choices' indices.
    const std::pair<const char*, int> offers[] = {{"PIC3", 15}, {"PIC2", 10}, {"PIC1", 6}};
    for (int index = 0; index < 3; ++index) {
        const auto [symbol, spins] = offers[index];
        OpenAChoice();
        Press(Choice(index));
        Frames(2);
        // Taps a neighbour of the chosen one, and for index 2 that wraps round to 0. The spins
        // awarded must still be those of the first press.
        TapAtOnce(Choice((index + 1) % 3));
        FreeSpinBonus& bonus = WaitForFreeSpins();
        EXPECT_EQ(bonus.Message()->SpinsAwarded, spins);

        auto& watcher = Machine().Host().AddChild("Watcher");
        int chosenOnShow = 0;
        bonus.OnStateAssigned.Add(&watcher, [&](FreeSpinStates state) {
            if (state != FreeSpinStates::Evaluating) return;
            const ReelWindow window = Machine().ReelManager()->GetVisibleReelWindow();
            for (const auto& reel : window) chosenOnShow += int(std::ranges::count(reel, symbol));
            for (const auto& win : *bonus.CurrentSpin()->PaylineResults)
                for (int reel = 0; reel < *win->SymbolCount; ++reel)
                    EXPECT_EQ(window[reel][*(*win->Payline)[reel]], (*win->PaylineSymbols)[reel]);
        });
        WaitUntilIdle();
        Engine::TheWorld().DestroyNow(watcher);
        // For the first offer this asks for more than 45 sightings of PIC3 in its 15 spins.
        EXPECT_GT(chosenOnShow, 3 * spins);

        Start("Cargo");
        // The step of the loop plays the frame, so the reels are looked at before each of the 120
        // frames.
        for (int frame = 0; frame < 120; ++frame, Frames(1))
            ASSERT_THAT(Machine().ReelManager()->GetVisibleSymbols("CARGO"), testing::IsEmpty());
        WaitUntilIdle();
        ExpectAllIsWell();
    }
    // One request for each of the three offers; the second taps have sent none.
    EXPECT_EQ(Backend().TimesAsked("GetContinuedSpin"), 3);
}

TEST_F(CustomsHouseTest, TheOfficerCountsOutJustWhatIsPaid) {
    for (const char* outcome : {"GimmeOfFive", "GimmeWithWin"}) {
        Start(outcome);
        WaitUntil(
            [] {
                const auto seals = Machine().ReelManager()->GetVisibleSymbols("SCATTER");
                // The size is checked first because all_of is true for an empty list.
                return seals.size() >= 3 && std::ranges::all_of(seals, [](const Symbol* seal) {
                           return seal->Host().place.scale.x > 1.2f;
                       });
            },
            "the seals to celebrate");
        WaitForObject("ValueText");
        const auto spin = Machine().CurrentSpinResult();
        EXPECT_EQ(TextOf("ValueText"), ToText(*spin->GimmeResult->Payout, "n0"));
        Press("CloseButton");
        Frames(2);
        TapAtOnce("CloseButton");
        WaitUntilIdle();
        ExpectAllIsWell();
    }
}

}  // namespace
}  // namespace Slots
