/*
 * Ends the game while a win, a level's reward, a tour or a purchase is still unseen, and checks
 * that the next start makes up for it once and with the right sum. The expected sum is what the
 * backend's book holds beyond the balance the player last saw. Further tests cover a spin without
 * an answer, where the prompt depends on whether it was booked, and a process that is killed
 * outright.
 */
#include <csignal>

#include "game/core/text/Format.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/ui/dialogs/LobbyNews.h"
#include "tests/game/store/StoreFixture.h"
#include "tests/support/MachineGameTest.h"

namespace Slots {
namespace {

using namespace Engine::Driver;

struct WinToLeave {
    const char *machine, *outcome;
    // A row without its own values is left 3 seconds after its bonus has begun.
    SlotGame::SlotStates when = SlotGame::SlotStates::Bonus;
    double secondsLater = 3;
};

class UnfinishedWinTest : public MachineGameTest, public testing::WithParamInterface<WinToLeave> {};
INSTANTIATE_TEST_SUITE_P(
    Machines, UnfinishedWinTest,
    testing::Values(WinToLeave{"GoldenGalleon", "Grand"}, WinToLeave{"HarbourLights", "FreeSpins"},
                    // Begins with a choice, which is only paid at the next start.
                    WinToLeave{"SirensSong", "FreeSpins"},
                    WinToLeave{"PearlDivers", "EpicWin", SlotGame::SlotStates::SpinningAfterResult},
                    // In the middle of its celebration.
                    WinToLeave{"KrakensVault", "EpicWin", SlotGame::SlotStates::RewardingPaylines},
                    // Not a big one.
                    WinToLeave{"TidePools", "Walk", SlotGame::SlotStates::SpinningAfterResult, 0}),
    [](const auto& test) { return test.param.machine; });

TEST_P(UnfinishedWinTest, IsToldInTheLobbyAtTheNextStartOnly) {
    const auto leaveAWin = [] {
        Enter(GetParam().machine);
        Start(GetParam().outcome);
        // Read before the win is shown, so it is the balance the player knows when leaving.
        const std::int64_t seen = TheGameState().w->GetCoins();
        // States are compared by their order, so one that has passed between two checks still ends
        // the wait. This relies on the order of the enumeration.
        WaitUntil([] { return Machine().CurrentState() >= GetParam().when; }, "the win", 60);
        Seconds(GetParam().secondsLater);
        return seen;
    };
    const auto expectToBeTold = [](std::int64_t before) {
        WaitForObject("UnfinishedWinPrompt");
        EXPECT_EQ(TextOf("UnfinishedWinPrompt/ValueText"), ToText(Backend().CoinsInBook() - before, "n0"));
        WaitUntilIdle();
    };

    std::int64_t before = leaveAWin();
    StartAgain();
    WaitForObject("UnfinishedWinPrompt");
    // A prompt that was cut off must not count as told, so the second start has to show the same
    // sum.
    StartAgain();  // before the dialog stands
    expectToBeTold(before);

    before = leaveAWin();
    Do("pause 1900");
    expectToBeTold(before);

    // After this short pause the win is seen in the machine, and the start that follows must stay
    // quiet.
    leaveAWin();
    Do("pause 60");
    WaitUntilIdle();
    StartAgain();
    WaitForScene("Lobby HUD");
    Seconds(4);
    EXPECT_FALSE(OverlayManager::Instance()->ShowingOverlay());
}

class UnansweredSpinTest : public MachineGameTest {};

TEST_F(UnansweredSpinTest, IsToldOnlyIfItWasBooked) {
    struct Case {
        const char* fault;
        double seconds;
        bool isBooked;
    };
    // A silent backend books the spin and withholds the answer; a refusing one books nothing. The
    // first case leaves almost at once, the second waits a while for the answer.
    for (const auto& [fault, seconds, isBooked] :
         {Case{"silent", 0.1, true}, {"silent", 3, true}, {"refuse", 3, false}}) {
        Enter("HarbourLights");
        Start("BigWin");
        WaitUntilIdle();
        // Taken after the first win is settled, so that only the second spin can raise the book
        // above it.
        const std::int64_t before = Backend().CoinsInBook();
        Do(std::string("service GetSpin ") + fault);
        Start("BigWin");
        Seconds(seconds);
        StartAgain();
        WaitForScene("Lobby HUD");
        Seconds(4);
        EXPECT_EQ(Backend().CoinsInBook() > before, isBooked);
        EXPECT_EQ(OverlayManager::Instance()->ShowingOverlay(), isBooked) << fault;
        WaitUntilIdle();
    }
}

class LeftLevelTest : public StoreFixture {};

TEST_F(LeftLevelTest, ItsRewardIsToldIfTheReelsWereStillTurning) {
    Press("HarbourLights");
    WaitForObject("SpinButton");
    // The player state is ahead of the shown level as soon as the answer is in, while the reels
    // still turn and the reward is unseen.
    const auto isReached = [] { return SlotsGSPlayerState::CurPlayerState->Level > TheGameState().Level(); };
    while (!isReached()) {
        WaitUntilIdle();
        Do("outcome Loss");
        Press("MaxBet");
        // Half a second is short enough to leave the loop before the reels have stopped.
        Seconds(0.5);
    }
    const std::int64_t seen = TheGameState().w->GetCoins();
    StartAgain();
    PlayUntilDialog("UnfinishedWinPrompt");
    EXPECT_EQ(TextOf("UnfinishedWinPrompt/ValueText"), ToText(Backend().CoinsInBook() - seen, "n0"));
}

struct LevelWithTour {
    int level;
    const char* tour;
};

class LeftTourTest : public StoreFixture, public testing::WithParamInterface<LevelWithTour> {
protected:
    // Begins one level below the wanted one, so that losing spins at the highest bet soon reach
    // it.
    LeftTourTest() : StoreFixture("google", GetParam().level - 1) {}
};
INSTANTIATE_TEST_SUITE_P(Levels, LeftTourTest,
                         testing::Values(LevelWithTour{3, "PlayerProfileController"},
                                         LevelWithTour{5, "RewardsLeagueFTUEPrompt"}),
                         [](const auto& test) { return test.param.tour; });

TEST_P(LeftTourTest, BeginsInTheLobbyIfTheGameEndsWhileTheLevelIsCelebrated) {
    const auto isShown = [](const char* dialog) {
        const auto top = OverlayManager::Instance()->TopOverlay();
        // There may be no overlay at all, so the pointer is checked before its name is compared.
        return top && top->Host().Name() == dialog;
    };
    Press("HarbourLights");
    WaitForObject("SpinButton");
    while (!isShown("LevelUpScript")) {
        WaitUntilIdle();
        Do("outcome Loss");
        Press("MaxBet");
        // Unlike the half second in the test above, this lets the spin end and the celebration
        // appear.
        Seconds(4);
    }
    StartAgain();
    PlayUntilDialog(GetParam().tour);
    EXPECT_FALSE(LobbyNews::Instance()->IsTelling()) << "the level's reward has been seen";
    WaitUntilIdle();
    StartAgain();
    WaitForScene("Lobby HUD");
    Seconds(4);
    // The tour was shown at the start before, so it must not begin a second time.
    EXPECT_FALSE(isShown(GetParam().tour));
}

class KilledBonusDeathTest : public StoreFixture {};

TEST_F(KilledBonusDeathTest, IsToldWithItsOwnSumBesideALostPurchase) {
    // In this style the child runs the test program anew up to EXPECT_EXIT. A plain fork would
    // copy only the calling thread and leave the game without its others.
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    // Parent and child use the same data, so the game must not be open here while the child plays.
    Engine::TheApplication().Close();
    const auto playAndDie = [this] {
        StartAgain();
        Arrive();
        for (int i = 0; i < 2; ++i) Do("service .GooglePlayBuyGoodsRequest refuse");
        OpenStore();
        Press("coins_1");
        Press("PayButton");
        WaitForDialog("ErrorPrompt");
        WaitUntilIdle();
        Press("HarbourLights");
        WaitForObject("SpinButton");
        WaitUntilIdle();
        Do("outcome FreeSpins");
        Press("SpinButton");
        Seconds(10);
        // Dies only if the store still holds the unfinished purchase. Otherwise the function
        // returns without the signal, and EXPECT_EXIT fails. SIGKILL cannot be caught, so nothing
        // can be saved on the way out.
        if (AppStore().Held() == 1) std::raise(SIGKILL);
    };
    EXPECT_EXIT(playAndDie(), testing::KilledBySignal(SIGKILL), "");

    StartAgain();
    WaitForDialog("UnfinishedWinPrompt");
    constexpr std::int64_t kBet = 100;
    // The book holds the opening coins plus the purchase, minus the bet, plus the win. Solving for
    // the win gives this sum, so neither the purchase nor the bet may appear in the prompt.
    const std::int64_t won = Backend().CoinsInBook() - kOpening - kHandful + kBet;
    EXPECT_EQ(TextOf("UnfinishedWinPrompt/ValueText"), ToText(won, "n0"));
    Press("OkayButton");
    WaitForDialog("PurchasePrompt");
    EXPECT_EQ(TextOf("PurchasePrompt/CoinsText"), ToText(kHandful, "n0") + "\u00a0");
}

}  // namespace
}  // namespace Slots
