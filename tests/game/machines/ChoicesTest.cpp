/*
 * Plays the machines CustomsHouse and SirensSong through the driver and checks that what the
 * player picks is what the reels show and what the account pays. A test enters a machine, starts a
 * named outcome, steps in at some moment of its bonus and lets the game come to rest before it
 * compares. The money checks share one measure, the coins in the backend's book, read while the
 * choice is open and again at the end. Faults and changed replies have to be in place before the
 * game reaches the step that uses them.
 */
#include <gmock/gmock.h>

#include "engine/object/Log.h"
#include "engine/render/Camera.h"
#include "engine/render/VirtualCamera.h"
#include "engine/scene/World.h"
#include "engine/ui/Label.h"
#include "game/bonuses/free_spin_picks/FreeSpinPickSelection.h"
#include "game/bonuses/pickem/PickemGame.h"
#include "game/bonuses/pickem/PickemSelection.h"
#include "game/core/text/Format.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/reels/IReelManager.h"
#include "game/reels/symbols/Symbol.h"
#include "game/slot/BonusController.h"
#include "game/slot/SlotGame.h"
#include "game/slot/SlotsEngine.h"
#include "game/spin_service/model/FreeSpins.h"
#include "game/spin_service/model/PickemBonus.h"
#include "game/spin_service/model/Wins.h"
#include "game/state/GameState.h"
#include "tests/support/MachineGameTest.h"

// The Customs House and Siren's Song: real choices, the refund and the shells.
namespace Slots {
namespace {

using namespace Engine::Driver;
using Services::Fault;

// The helpers follow the course of a bonus: a choice is opened, one of its three selections is
// pressed, and after that the free spins can be waited for. A machine has to be entered first.
class ChoicesTest : public MachineGameTest {
protected:
    static std::string Choice(int index) { return Format("FreeSpinPickSelection{0}", index); }
    static void OpenAChoice() {
        Start("FreeSpinsWithWin");
        WaitUntil([] { return Engine::TheWorld().FindComponents<FreeSpinPickSelection>().size() == 3; },
                  "the choices");
    }
    // The bonus pointer can be null until the free spins begin, so it is followed only after the
    // wait.
    static FreeSpinBonus& WaitForFreeSpins() {
        WaitUntil([] { return View().FreeSpinBonus() != nullptr; }, "the free spins", 60);
        return *View().FreeSpinBonus();
    }
    // A camera counts as away while it follows something. One such camera in a running scene is
    // enough.
    static bool IsACameraAway() {
        return std::ranges::any_of(Engine::Camera::InRunningScenes(), &Engine::Camera::Followed);
    }

    // A prize that the wallet shows but the book lacks fails here, and so does one that is booked
    // but never reaches the wallet.
    static void ExpectWalletIsAccount() { EXPECT_EQ(TheGameState().w->GetCoins(), Backend().CoinsInBook()); }
    // Fails also on a problem that was merely logged, even if the game went on and the coins
    // agree.
    static void ExpectAllIsWell() {
        ExpectWalletIsAccount();
        EXPECT_THAT(Engine::LoggedProblems(), testing::IsEmpty());
    }
};

// ---- What is chosen is played ----

TEST_F(ChoicesTest, TheChosenCargoStandsOnTheReelsAndThePlaceholderNever) {
    Enter("CustomsHouse");
    // The symbol and the number of free spins behind each selection, in the order of their
    // indices: selection 0 gives 15 spins with PIC3.
    const std::pair<const char*, int> offers[] = {{"PIC3", 15}, {"PIC2", 10}, {"PIC1", 6}};
    for (int index = 0; index < 3; ++index) {
        const auto [symbol, spins] = offers[index];
        OpenAChoice();
        Press(Choice(index));
        Frames(2);
        // A second tap, two frames later, goes to the next selection, and from 2 round to 0. It
        // must not change the choice, so the spins awarded below are still those of the first one.
        TapAtOnce(Choice((index + 1) % 3));
        FreeSpinBonus& bonus = WaitForFreeSpins();
        EXPECT_EQ(bonus.Message()->SpinsAwarded, spins);

        // The listener belongs to an object of its own, because it refers to variables that live
        // for one round of the loop only.
        auto& watcher = Machine().Host().AddChild("Watcher");
        int chosenOnShow = 0;
        bonus.OnStateAssigned.Add(&watcher, [&](FreeSpinStates state) {
            if (state != FreeSpinStates::Evaluating) return;
            // The window is read when the evaluation starts, so the chosen symbols must already
            // stand there before the wins are worked out on screen.
            const ReelWindow window = Machine().ReelManager()->GetVisibleReelWindow();
            for (const auto& reel : window) chosenOnShow += int(std::ranges::count(reel, symbol));
            // A line holds one row for each reel, and only its first SymbolCount reels take part
            // in the win. With rows 1, 0, 2 and a count of 3, the symbols at window[0][1],
            // window[1][0] and window[2][2] must be those the win names.
            for (const auto& win : *bonus.CurrentSpin()->PaylineResults)
                for (int reel = 0; reel < *win->SymbolCount; ++reel)
                    EXPECT_EQ(window[reel][*(*win->Payline)[reel]], (*win->PaylineSymbols)[reel]);
        });
        WaitUntilIdle();
        // Has to happen within the round, before the count and the bonus reference that the
        // listener uses go out of scope.
        Engine::TheWorld().DestroyNow(watcher);
        // More than three on average for each spin: for 15 spins at least 46 chosen symbols must
        // have been seen.
        EXPECT_GT(chosenOnShow, 3 * spins);

        Start("Cargo");
        // Looks at every one of 120 frames, since a placeholder that stands for a single frame
        // would be missed by a check at the end.
        for (int frame = 0; frame < 120; ++frame, Frames(1))
            ASSERT_THAT(Machine().ReelManager()->GetVisibleSymbols("CARGO"), testing::IsEmpty());
        WaitUntilIdle();
        ExpectAllIsWell();
    }
    // One request for each of the three choices. The late taps and the Cargo spins must not have
    // sent another.
    EXPECT_EQ(Backend().TimesAsked("GetContinuedSpin"), 3);
}

TEST_F(ChoicesTest, TheSirenThatIsFollowedShowsHerMultiplierAndSeesTheTotal) {
    Enter("SirensSong");
    // The index of the selection, the text its multiplier must show, and the object that appears
    // at the total.
    const std::tuple<int, const char*, const char*> sirens[] = {{2, "X8", "PartingNight"},
                                                                {1, "X4", "PartingAmber"}};
    for (const auto& [index, multiplier, character] : sirens) {
        OpenAChoice();
        EXPECT_TRUE(IsACameraAway());
        // A pause in the middle of the open choice must leave it usable, as the press that follows
        // shows.
        Machine().BonusController().ActiveBonus()->Pause();
        Machine().BonusController().ActiveBonus()->Resume();
        Press(Choice(index));
        WaitForFreeSpins();
        // Both objects are held by references that can be tested later. At the end the siren must
        // be gone altogether, while the moon must still exist and merely be inactive.
        const Engine::Ref<Engine::SceneObject> moon = &WaitForObject("Moon");
        EXPECT_EQ(TextOf("Moon"), multiplier);
        WaitUntil([] { return View().FreeSpinBonus()->CurrentState() == FreeSpinStates::Outro; }, "the total",
                  200);
        const Engine::Ref<Engine::SceneObject> siren = &WaitForObject(character);
        WaitUntilIdle();
        EXPECT_FALSE(siren || moon->IsActive() || IsACameraAway());
        ExpectAllIsWell();
    }
}

// ---- Whatever becomes of a choice, it is paid once ----

class SpoiltChoicesTest : public ChoicesTest, public testing::WithParamInterface<std::string> {};
INSTANTIATE_TEST_SUITE_P(Machines, SpoiltChoicesTest, testing::Values("CustomsHouse", "SirensSong"),
                         [](const auto& test) { return test.param; });

// Each fault spoils one request, and the free spins must come without a second press. The book is
// read with the choice open, so it may grow by exactly the total of the free spins: a choice that
// is sent twice must not be paid twice.
TEST_P(SpoiltChoicesTest, AreSentAgainAndPlayed) {
    Enter(GetParam());
    for (const Fault fault : {Fault{Fault::kRefuse}, Fault{Fault::kBroken}, Fault{Fault::kSilent},
                              Fault{Fault::kLate, 5}, Fault{Fault::kLate, 35}}) {
        // Names the seconds too, as two of the faults are of the same kind, late by 5 and by 35.
        SCOPED_TRACE(Format("{0} {1}", int(fault.kind), fault.seconds));
        OpenAChoice();
        const auto before = Backend().CoinsInBook();
        Backend().SetFault("GetContinuedSpin", fault);
        Press(Choice(2));
        const auto won = WaitForFreeSpins().Message()->TotalPayout.value();
        WaitUntilIdle();
        EXPECT_EQ(Backend().CoinsInBook(), before + won);
        ExpectWalletIsAccount();
    }
}

// The machine is entered anew in each round because the round ends in the lobby.
TEST_P(SpoiltChoicesTest, ThatFailTwiceAreSettledByLoadingAnew) {
    for (const Fault::Kind fault : {Fault::kRefuse, Fault::kBroken}) {
        Enter(GetParam());
        OpenAChoice();
        const auto before = Backend().CoinsInBook();
        // Two faults, one for the choice and one for its repetition. The game then gives up, and
        // the player is led out by the OkayButton.
        for (int time = 0; time < 2; ++time) Backend().SetFault("GetContinuedSpin", {fault});
        Press(Choice(1));
        Press("OkayButton");
        WaitForScene("Lobby HUD");
        WaitUntilIdle();
        // No free spins were seen here, so the exact sum is unknown to the test, but the account
        // must have grown.
        EXPECT_GT(Backend().CoinsInBook(), before);
        ExpectWalletIsAccount();
    }
}

TEST_P(SpoiltChoicesTest, AreInTheWalletWheneverThePlayerLeaves) {
    // The moments at which the player leaves: before a pick, with a request that gets no answer,
    // and with the free spins begun.
    const std::function<void()> moments[] = {
        [] {},
        [] {
            // The count goes on over the whole test, so it is read before the press. Waiting for a
            // higher one proves that this request is under way.
            const int asked = Backend().TimesAsked("GetContinuedSpin");
            Backend().SetFault("GetContinuedSpin", {Fault::kSilent});
            Press(Choice(1));
            WaitUntil([=] { return Backend().TimesAsked("GetContinuedSpin") > asked; }, "the request");
        },
        [] {
            Press(Choice(1));
            WaitForFreeSpins();
        }};
    for (const auto& reachMoment : moments) {
        Enter(GetParam());
        OpenAChoice();
        const auto before = Backend().CoinsInBook();
        reachMoment();
        View().LeaveView(true);
        WaitForScene("Lobby HUD");
        EXPECT_GT(Backend().CoinsInBook(), before);
        ExpectWalletIsAccount();
    }
}

// First the pause comes before the pick and the bonus is played to its end. Then the game starts
// again with a choice still open, and that choice must be paid by the time the machine is entered.
TEST_P(SpoiltChoicesTest, OutlastAPauseAndANewStart) {
    Enter(GetParam());
    OpenAChoice();
    Do("pause 20");
    Press(Choice(2));
    WaitUntilIdle();
    ExpectAllIsWell();

    OpenAChoice();
    const auto before = Backend().CoinsInBook();
    StartAgain();
    Enter(GetParam());
    EXPECT_GT(Backend().CoinsInBook(), before);
    ExpectWalletIsAccount();
}

// ---- The refund ----

TEST_F(ChoicesTest, TheOfficerCountsOutJustWhatIsPaid) {
    // The text must be the payout in the result, formatted without decimals. The second tap on the
    // button comes while the window may still be closing and must not upset the wallet.
    Enter("CustomsHouse");
    for (const char* outcome : {"GimmeOfFive", "GimmeWithWin"}) {
        Start(outcome);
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

// ---- The shells ----

class ShellsTest : public ChoicesTest {
protected:
    // Follows the pointer at once, so a machine with a PickemGame has to be loaded.
    static PickemGame& Rock() { return *Engine::TheWorld().FindComponent<PickemGame>(true); }
    // The reply is changed while the reels turn.
    static void GoToTheRock(const std::function<void(SpinModel::PickemBonusResult&)>& change) {
        // The old result is remembered to tell when the new one has come. The change must be made
        // between that moment and the picking, or the shells would use the prizes as they were
        // sent.
        const auto before = Machine().CurrentSpinResult();
        Start("Pickem");
        WaitUntil([&] { return Machine().CurrentSpinResult() != before; }, "the result");
        change(*Machine().CurrentSpinResult()->PickemResult);
        WaitUntil([] { return Rock().CurrentState() == PickemGame::State::Picking; }, "the shells");
    }
};

TEST_F(ShellsTest, GiveTheirPrizesInTheOrderOfThePicksAlsoAfterAPause) {
    Enter("SirensSong");
    // The picks take the prizes from the front, and a prize of 0 ends the picking.
    GoToTheRock([](auto& result) { result.Payouts = {{500, 900, 0, 900, 100, 50, 0, 0, 60, 70, 80, 90}}; });
    const auto shells = Rock().Host().FindBelow("Shells")->GetAllInChildren<PickemSelection>(true);
    // The second tap on shell 7 is no pick. So shell 7 gets 500, shell 0 gets 900, and shell 11
    // gets the 0.
    for (const int place : {7, 7, 0, 11}) {
        Seconds(1);
        Tap(shells[place]->Host());
        Machine().BonusController().ActiveBonus()->Pause();
        Machine().BonusController().ActiveBonus()->Resume();
    }
    WaitUntil([] { return Rock().CurrentState() == PickemGame::State::Outro; }, "the total");
    // Shell 1 was not picked. As the first of the rest it shows the next prize in the list, the
    // second 900.
    EXPECT_THAT((std::vector{shells[7]->Value, shells[0]->Value, shells[11]->Value, shells[1]->Value}),
                testing::ElementsAre(500, 900, 0, 900));
    // Of the two prizes found, only the 900, which is the highest in the list, counts as big.
    EXPECT_TRUE(shells[0]->IsBigWin && !shells[7]->IsBigWin);
    EXPECT_EQ(TextOf("CountText"), "Pearls found: 2");
    WaitUntilIdle();
    EXPECT_FALSE(IsACameraAway());
    ExpectAllIsWell();
}

TEST_F(ShellsTest, EndWithWhatTheAccountHasIfThePrizesRunOut) {
    Enter("SirensSong");
    using Prizes = std::vector<SpinModel::Int64>;
    // None of these lists has a 0 to end the picking: twelve prizes of 100, two prizes, and none
    // at all. Whatever the shells showed, the wallet must end on the amount in the book.
    for (const Prizes& prizes : {Prizes(12, 100), Prizes{100, 200}, Prizes()}) {
        GoToTheRock([&](auto& result) { result.Payouts = prizes; });
        WaitUntilIdle();
        ExpectWalletIsAccount();
    }
}

}  // namespace
}  // namespace Slots
