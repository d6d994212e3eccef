/*
 * Plays the two bonuses of the SirensSong machine: the choice between sirens, which leads to free
 * spins, and the shells, a picking game. The tests pause and resume in the middle, change the
 * prizes of the result, and check that camera, scene and wallet are in order when the machine is
 * idle again.
 */
#include <gmock/gmock.h>

#include "engine/render/Camera.h"
#include "game/bonuses/pickem/PickemGame.h"
#include "game/bonuses/pickem/PickemSelection.h"
#include "game/machine_view/GameViewBonusSpins.h"
#include "game/spin_service/model/FreeSpins.h"
#include "game/spin_service/model/PickemBonus.h"
#include "tests/game/machines/ChoicesTest.h"

namespace Slots {
namespace {

using namespace Engine::Driver;

class SirensSongTest : public ChoicesTest {
protected:
    SirensSongTest() { Enter("SirensSong"); }
    static bool IsACameraAway() {
        // A camera counts as away while it follows something, so one such camera is enough.
        return std::ranges::any_of(Engine::Camera::InRunningScenes(), &Engine::Camera::Followed);
    }
};

TEST_F(SirensSongTest, TheSirenThatIsFollowedShowsHerMultiplierAndSeesTheTotal) {
    const std::tuple<int, const char*, const char*> sirens[] = {{2, "X8", "PartingNight"},
                                                                {1, "X4", "PartingAmber"}};
    for (const auto& [index, multiplier, character] : sirens) {
        OpenAChoice();
        EXPECT_TRUE(IsACameraAway());
        Machine().BonusController().ActiveBonus()->Pause();
        Machine().BonusController().ActiveBonus()->Resume();
        Press(Choice(index));
        WaitForFreeSpins();
        // References are held because the objects are looked at again after the bonus. At the end
        // the siren must be gone, which turns her reference false, while the moon still exists but
        // is inactive.
        const Engine::Ref<Engine::SceneObject> moon = &WaitForObject("Moon");
        EXPECT_EQ(TextOf("Moon"), multiplier);
        WaitUntil(
            [] { return View().BonusSpins()->FreeSpinBonus()->CurrentState() == FreeSpinStates::Outro; },
            "the total", 200);
        const Engine::Ref<Engine::SceneObject> siren = &WaitForObject(character);
        WaitUntilIdle();
        EXPECT_FALSE(siren || moon->IsActive() || IsACameraAway());
        ExpectAllIsWell();
    }
}

// ---- The shells ----

class ShellsTest : public SirensSongTest {
protected:
    static PickemGame& Rock() { return *Engine::TheWorld().FindComponent<PickemGame>(true); }
    // Changes the result while the reels are still spinning.
    static void GoToTheRock(const std::function<void(SpinModel::PickemBonusResult&)>& change) {
        // The arrival of the result is recognised by the pointer changing, so the old one must be
        // noted before Start.
        const auto before = Machine().CurrentSpinResult();
        Start("Pickem");
        WaitUntil([&] { return Machine().CurrentSpinResult() != before; }, "the result");
        change(*Machine().CurrentSpinResult()->PickemResult);
        WaitUntil([] { return Rock().CurrentState() == PickemGame::State::Picking; }, "the shells");
    }
};

TEST_F(ShellsTest, GiveTheirPrizesInTheOrderOfThePicksAlsoAfterAPause) {
    // The first tap on shell 7 gives 500 and the second nothing, shell 0 gives 900, and shell 11
    // gives the 0 that ends the picking. Shell 1, which was not opened, then gets the next value,
    // 900.
    GoToTheRock([](auto& result) { result.Payouts = {{500, 900, 0, 900, 100, 50, 0, 0, 60, 70, 80, 90}}; });
    const auto shells = Rock().Host().FindBelow("Shells")->GetAllInChildren<PickemSelection>(true);
    for (const int place : {7, 7, 0, 11}) {
        Seconds(1);
        Tap(shells[place]->Host());
        Machine().BonusController().ActiveBonus()->Pause();
        Machine().BonusController().ActiveBonus()->Resume();
    }
    WaitUntil([] { return Rock().CurrentState() == PickemGame::State::Outro; }, "the total");
    EXPECT_THAT((std::vector{shells[7]->Value, shells[0]->Value, shells[11]->Value, shells[1]->Value}),
                testing::ElementsAre(500, 900, 0, 900));
    // 900 is among the highest prizes and 500 is not. The two pearls are the picks that won; the 0
    // does not count.
    EXPECT_TRUE(shells[0]->IsBigWin && !shells[7]->IsBigWin);
    EXPECT_EQ(TextOf("CountText"), "Pearls found: 2");
    WaitUntilIdle();
    EXPECT_FALSE(IsACameraAway());
    ExpectAllIsWell();
}

TEST_F(ShellsTest, EndWithWhatTheAccountHasIfThePrizesRunOut) {
    using Prizes = std::vector<SpinModel::Int64>;
    // Round brackets give twelve prizes of 100, braces the two prizes 100 and 200. None of the
    // lists holds a 0, so the game must find its end without one.
    for (const Prizes& prizes : {Prizes(12, 100), Prizes{100, 200}, Prizes()}) {
        GoToTheRock([&](auto& result) { result.Payouts = prizes; });
        WaitUntilIdle();
        // The prizes were changed but the account was not, so the wallet must follow the account
        // and not the sum of the shells.
        ExpectWalletIsAccount();
    }
}

}  // namespace
}  // namespace Slots
