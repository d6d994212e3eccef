/*
 * Covers big wins from their classification to the end of their celebration. The first tests
 * compare wins with limits derived from the bet. The next play each shipped celebration, once in
 * full and once with taps. The last run the step that starts a celebration within a machine and
 * check that it completes once, however the celebration ends, because the machine waits for this
 * before it goes on.
 */
#include "engine/scene/SceneObject.h"
#include "engine/ui/Label.h"
#include "game/machine_view/big_win/BigWinController.h"
#include "game/machine_view/big_win/BigWinManager.h"
#include "game/state/BasicGameInfo.h"
#include "game/state/GameState.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "tests/game/slot/SmallMachineTest.h"
#include "tests/support/ScreenTest.h"

namespace Slots {

DESCRIBED(FakeAssetLoader, Engine::Component);
namespace {

TEST(WinClassTest, AWinIsAsGreatAsItsRatioToTheBet) {
    BasicGameInfo& info = TheGameInfo();
    // The ratios are shared by the whole process. They are put back at the end, which is reached
    // even after a failure because the checks in between do not stop the test.
    const BasicGameInfo before = info;
    info.mediumWinMinRatio = 1.5, info.bigWinMinRatio = 2.5, info.megaWinMinRatio = 5,
    info.epicWinMinRatio = 10;
    using enum ReelsResultType;
    // The limits are ratio times bet, cut to whole coins: for a bet of 3, 1.5 gives 4, 2.5 gives
    // 7, 5 gives 15 and 10 gives 30. A win of 0 or less is None before any limit is looked at.
    // With a bet of 0 all limits are 0, so a single coin is already an EpicWin. If all reels
    // match, this replaces the small and medium classes but not the greater ones.
    const struct {
        std::int64_t win, bet;
        ReelsResultType type, withAllReels;
    } cases[] = {
        {0, 3, None, None},
        {-5, 3, None, None},
        {1, 3, SmallWin, AllReelsMatch},
        {4, 3, MediumWin, AllReelsMatch},
        {6, 3, MediumWin, AllReelsMatch},
        {7, 3, BigWin, BigWin},  // 7.5 times the bet counts as 7
        {14, 3, BigWin, BigWin},
        {15, 3, MegaWin, MegaWin},
        {30, 3, EpicWin, EpicWin},
        {1, 0, EpicWin, EpicWin},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.win);
        EXPECT_EQ(ReelResultInfo::GetReelsResultPayoutType(c.win, c.bet), c.type);
        EXPECT_EQ(ReelResultInfo::GetReelsResultType(c.win, c.bet, true), c.withAllReels);
    }
    info = before;
}

TEST(WinClassTest, AWheelHasClassesOfItsOwn) {
    using enum ReelsResultType;
    // The three ratios stand for epic, mega and big, in this order: with a bet of 3 the limits are
    // 150, 60 and 30. There is no medium class here, so 29 is still small.
    const std::pair<std::int64_t, ReelsResultType> cases[] = {
        {0, None}, {1, SmallWin}, {29, SmallWin}, {30, BigWin}, {59, BigWin}, {60, MegaWin}, {150, EpicWin}};
    for (const auto& [win, type] : cases)
        EXPECT_EQ(ReelResultInfo::GetVedozOvAzazovWheelResultType(win, 3, {50, 20, 10}), type) << win;
}

// Plays the celebrations of the shipped content.
class CelebrationTest : public Engine::ScreenTest, public testing::WithParamInterface<const char*> {
protected:
    CelebrationTest() {
        celebration = Engine::Content::Place(GetParam()).Get<BigWinController>();
        celebration->OverrideWinAmount(1'284'500);
        // The listener is tied to the root of the world, not to the celebration, which is
        // destroyed during the tests.
        celebration->BigWinFinished.Add(&Engine::TheWorld().Root(), [this] { ++finished; });
    }

    // Reads the first label below the celebration, so it may be called only while the celebration
    // exists.
    std::string Amount() const {
        const auto labels = celebration->Host().GetAllInChildren<Engine::Label>();
        return labels.empty() ? "" : labels.front()->Text();
    }

    // Set up before the body of the constructor runs, which already places shipped content.
    const Engine::GameFolders folders;
    // Becomes false when the celebration is destroyed; the tests use this to see that it has left.
    Engine::Ref<BigWinController> celebration;
    int finished = 0;
};

TEST_P(CelebrationTest, CountsUpToTheWinAndLeaves) {
    Frames(60 * 3);
    const std::string halfway = Amount();
    // Waits up to nine more seconds, as the three sizes may count for different times.
    for (int frame = 0; frame < 60 * 9 && Amount() != "1,284,500"; ++frame) Frames(1);
    Frames(60);  // the amount stays visible for a while
    EXPECT_NE(halfway, "0");
    // Compares lengths, not values: "1,284,500" has nine characters, so a shorter text means that
    // the count was still below a million.
    EXPECT_LT(halfway.size(), Amount().size());
    EXPECT_EQ(Amount(), "1,284,500");
    EXPECT_EQ(finished, 0);
    Frames(60 * 3);
    EXPECT_FALSE(celebration);
    EXPECT_EQ(finished, 1);
}

TEST_P(CelebrationTest, ATapShowsTheWinAtOnce) {
    // The second tap comes when the full amount is already shown. It must not disturb the amount,
    // nor let the end be told twice.
    for (const int frame : {1, 60}) {  // the first tap comes before the count has begun
        Frames(frame);
        Click(*celebration->Host().Find("Dark"));
        EXPECT_EQ(Amount(), "1,284,500");
    }
    Frames(60 * 2);
    EXPECT_FALSE(celebration);
    EXPECT_EQ(finished, 1);
}

INSTANTIATE_TEST_SUITE_P(Sizes, CelebrationTest, testing::Values("BigWin", "MegaWin", "EpicWin"));

class BigWinStepTest : public SmallMachineTest {
protected:
    // Writes the smallest celebration and overlay that the step can work with. Only bigWinPrefab
    // is set, so the greater classes have no celebration.
    BigWinStepTest() {
        Write("templates",
              R"({"BigWinController": {"animateTextCounting": "Count", "celebrationAnimator": "Count"},
                               "children": {"Count": {"CountingText": {}, "Animator": {}}}})",
              "Celebration");
        Write("templates",
              R"({"OverlayManager": {"overlayCanvas": "Canvas"}, "children": {"Canvas": {"Canvas": {}}}})",
              "OverlayManager");
        Build();
        Write("templates", R"({"BigWinManager": {"bigWinPrefab": "@Celebration"}})", "Step");
        step = Engine::Content::Place("Step").Get<BigWinManager>();
        step->ExecutionCompleted.Add(step, [this](auto*) { ++completed; });
    }
    // Searches the whole world each time, so null means that no celebration is left.
    static BigWinController* Celebration() { return Engine::TheWorld().FindComponent<BigWinController>(); }

    BigWinManager* step = nullptr;
    int completed = 0;
};

TEST_F(BigWinStepTest, IsOverHoweverTheCelebrationGoes) {
    const auto celebrate = [&] {
        step->OverrideReelResultType(ReelsResultType::BigWin, 500);
        step->Execute();
        Frames(2);
        ASSERT_TRUE(Celebration());
    };
    celebrate();
    Celebration()->ExitBigWin();
    Frames(2);
    EXPECT_EQ(completed, 1);

    celebrate();
    Celebration()->Host().SetActive(false);
    // No frame has passed: switching the celebration off completes the step at once.
    EXPECT_EQ(completed, 2);
    // The overlay takes the celebration with it, which must not count as another end.
    Destroy(&OverlayManager::Instance()->Host());
    Frames(2);
    EXPECT_EQ(completed, 2) << "its end is told once";

    celebrate();
    Engine::TheWorld().DestroyNow(game->Host());  // the player has left the machine
    Frames(2);
    EXPECT_FALSE(Celebration());
    EXPECT_EQ(completed, 3);
}

TEST_F(BigWinStepTest, AMachineWithoutACelebrationGoesOn) {
    step->OverrideReelResultType(ReelsResultType::EpicWin, {});
    step->Execute();
    // Without a prefab for this class the step completes within Execute itself; otherwise the
    // machine would wait for an end that never comes.
    EXPECT_EQ(completed, 1);
}

}  // namespace
}  // namespace Slots
