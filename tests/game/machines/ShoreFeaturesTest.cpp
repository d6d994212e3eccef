/*
 * Tests the features of three machines: blooms on CoralCrown, walking wilds and turning stones on
 * TidePools, and the side reels of SignalMast, followed by sounds and counts of scatters. Play
 * runs a named outcome until the machine is idle and then compares the wallet with the book and
 * expects an empty log. What happens in between is seen through listeners, which InEachBonus
 * attaches to free spins, or by using Start and waiting for a state. The visible reel window and
 * the result of the spin are the two sides of most comparisons.
 */
#include <gmock/gmock.h>

#include "engine/animation/Animator.h"
#include "engine/object/Log.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Content.h"
#include "engine/scene/World.h"
#include "engine/ui/Label.h"
#include "game/audio/AudioManager.h"
#include "game/features/expanding_symbol/ZevoderIvUroDuzeFeature.h"
#include "game/features/side_reels/DaziviZizedFeature.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/free_spins/scatter/BonusSymbolScatterController.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/reels/symbols/Symbol.h"
#include "game/slot/BonusController.h"
#include "game/slot/FeatureFactory.h"
#include "game/slot/SlotsEngine.h"
#include "game/slot/paylines/PaylineManager.h"
#include "game/spin_service/model/ExpandingSymbols.h"
#include "game/spin_service/model/FreeSpins.h"
#include "game/spin_service/model/ThemedFeatures.h"
#include "game/spin_service/model/WalkingWilds.h"
#include "game/state/GameState.h"
#include "tests/support/MachineGameTest.h"

// Blooms, stones, walking crabs and side reels.
namespace Slots {
namespace {

using namespace Engine::Driver;
using SlotStates = SlotGame::SlotStates;
using testing::ElementsAre;

class ShoreFeaturesTest : public MachineGameTest {
protected:
    // Returns a copy, so a window that was stored keeps its symbols when the reels change.
    static ReelWindow Window() { return Machine().ReelManager()->GetVisibleReelWindow(); }
    // Looks up the current result at each call, so it has to be asked again after another spin.
    static const SpinModel::SpinResult& Result() { return *Machine().CurrentSpinResult(); }

    // Returns after any bonus of the outcome has been played as well. The log is not emptied here:
    // a test that provokes a problem has to take it out before the next Play.
    static void Play(const std::string& outcome) {
        SCOPED_TRACE(outcome);
        Start(outcome);
        WaitUntilIdle();
        EXPECT_EQ(TheGameState().w->GetCoins(), Backend().CoinsInBook());
        EXPECT_EQ(Engine::LoggedProblems(), std::vector<std::string>());
    }

    // Until the machine is left.
    static void InEachBonus(FreeSpinStates when, std::function<void(FreeSpinBonus&)> look) {
        // The listeners outlive this call, so they copy when and look. Whatever look itself
        // captures by reference must last as long as spins are played.
        Machine().BonusController().StartNewBonus.Add(&Machine(), [=](IBonus* started) {
            auto* bonus = dynamic_cast<FreeSpinBonus*>(started);
            // The same bonus object may be started again; without the removal, look would then run
            // twice for one state. As the owner is the machine, a second InEachBonus would also
            // displace the first.
            bonus->OnStateAssigned.RemoveListenersOf(&Machine());
            bonus->OnStateAssigned.Add(&Machine(), [=](FreeSpinStates state) {
                if (state == when) look(*bonus);
            });
        });
    }
    // The result is changed before any feature sees it.
    static void Spoil(std::function<void(SpinModel::SpinResult&)> change) {
        // To be used after Start, not after Play, which would return when the spin is long over.
        WaitUntil([] { return Machine().CurrentState() == SlotStates::SpinningAfterResult; }, "the result");
        change(*Machine().CurrentSpinResult());
    }

    // Compares the leftmost SymbolCount reels of each win. The payline names the row for a reel:
    // with a count of 3 and rows 1, 0, 1, the cells are [0][1], [1][0] and [2][1]. Reels further
    // right are ignored.
    static void ExpectOnReels(const SpinModel::List<SpinModel::PaylineResult>& wins) {
        const ReelWindow window = Window();
        for (const auto& win : *wins)
            for (int reel = 0; reel < *win->SymbolCount; ++reel)
                EXPECT_EQ(window[reel][*(*win->Payline)[reel]], (*win->PaylineSymbols)[reel]);
    }
    // Counts symbols that are within the window but whose sprite is switched off, as happens when
    // something is drawn over them.
    static int HiddenSymbols() {
        return int(std::ranges::count_if(
            Machine().ReelManager()->GetVisibleSymbols(),
            [](const Symbol* symbol) { return !symbol->Get<Engine::SpriteRenderer>()->IsEnabled(); }));
    }
    // Waits five seconds before reading, to let the panel finish, and drops the commas, so that
    // 12,345 can be compared with std::to_string.
    static std::string WinPanel() {
        Seconds(5);
        std::string text = Engine::TheWorld()
                               .Root()
                               .FindBelow("WinPanel")
                               ->FindBelow("Number")
                               ->Get<Engine::Label>()
                               ->Text();
        std::erase(text, ',');
        return text;
    }
};

// ---- Coral Crown ----

TEST_F(ShoreFeaturesTest, ABloomIsBookedOnceAndStaysOnThePanelWhateverItsSize) {
    Enter("CoralCrown");
    // The window must hold the winning symbols of the bloom although nine sprites are hidden
    // beneath it. A bloom booked twice would make the panel exceed TotalPayout.
    for (const char* outcome : {"Bloom", "BloomAfterWin", "BloomBigWin", "BloomAfterAll"}) {
        Play(outcome);
        ExpectOnReels(Result().ExpandingSymbolResult->PaylineResult);
        EXPECT_EQ(HiddenSymbols(), 9) << outcome;
        EXPECT_EQ(WinPanel(), std::to_string(*Result().TotalPayout)) << outcome;
    }
}

TEST_F(ShoreFeaturesTest, OnlyTheLinesOfTheBloomTakeTurnsOverIt) {
    Enter("CoralCrown");
    Play("BloomAfterAll");
    int shown = 0;
    // Counts the single lines shown. After BloomAfterAll none may appear within five seconds;
    // after BloomAfterWin there must be some.
    Machine().PaylineManager()->SinglePaylineCycled.Add(&Machine(), [&](const auto&) { ++shown; });
    Seconds(5);
    EXPECT_EQ(shown, 0);
    Play("BloomAfterWin");
    Seconds(5);
    EXPECT_GT(shown, 0);
    // The listener refers to the local counter and has to go before the test returns.
    Machine().PaylineManager()->SinglePaylineCycled.RemoveListenersOf(&Machine());
}

TEST_F(ShoreFeaturesTest, TheNextSpinRestoresWhatABloomHasCoveredAndNothingElse) {
    Enter("CoralCrown");
    ReelWindow landed;
    // Landed is taken when the reels stop, before the bloom changes the window, and compared when
    // the next spin begins. In the first spin it is still empty, so there is nothing to compare.
    Machine().StateAssigned.Add(&Machine(), [&](SlotStates state) {
        if (state == SlotStates::Spinning && !landed.empty()) EXPECT_EQ(Window(), landed);
        if (state == SlotStates::SpinningFinished) landed = Window();
    });
    Play("Bloom");
    Play("Loss");
    EXPECT_EQ(HiddenSymbols(), 0);

    // One that names no reel cannot be shown, and is paid all the same.
    Start("BloomAfterWin");
    Spoil([](auto& spin) { spin.ReelWindowReplacementResults.reset(); });
    WaitUntilIdle();
    // Taking the problem out of the log is needed here, as the Play that follows expects an empty
    // one. That Play also compares the wallet, which shows that the bloom was paid.
    EXPECT_THAT(std::exchange(Engine::LoggedProblems(), {}),
                ElementsAre(testing::HasSubstr("covers no reel")));
    Play("Loss");
    Machine().StateAssigned.RemoveListenersOf(&Machine());
}

TEST_F(ShoreFeaturesTest, EachFreeSpinBloomsBeforeTheNextOne) {
    Enter("CoralCrown");
    int blooms = 0;
    InEachBonus(FreeSpinStates::EvaluatingFinished, [&](FreeSpinBonus& bonus) {
        ExpectOnReels(bonus.CurrentSpin()->ExpandingSymbolResult->PaylineResult);
        // Adds 1 for a spin whose nine symbols are covered when its evaluation is finished. The
        // sum must reach the number of spins awarded, so a bloom that came late would be missing.
        blooms += HiddenSymbols() == 9;
    });
    Play("FreeSpinsWithWin");
    EXPECT_EQ(blooms, Result().FreeSpinBonusResult->SpinsAwarded);
    EXPECT_EQ(HiddenSymbols(), 0);
}

// ---- Tide Pools ----

TEST_F(ShoreFeaturesTest, ColumnsAndStonesAreOnTheReelsWhenTheirLinesArePaid) {
    Enter("TidePools");
    std::vector<std::string> walked;  // by spin, the reels that are all wild
    InEachBonus(FreeSpinStates::EvaluatingFinished, [&](FreeSpinBonus& bonus) {
        ExpectOnReels(bonus.CurrentSpin()->PaylineResults);
        EXPECT_EQ(HiddenSymbols(), 0);
        // Stones still showing MYSTERY would mean that lines were paid before the symbols were
        // revealed.
        EXPECT_TRUE(Machine().ReelManager()->GetVisibleSymbols("MYSTERY").empty());
        std::string& columns = walked.emplace_back();
        // Writes a W for a reel with three wilds and a dash for others, so a spin reads like
        // "---W-".
        for (const auto& reel : Window()) columns += std::ranges::count(reel, "WILD") == 3 ? 'W' : '-';
    });
    Play("Walk");
    // The wild column moves one reel to the left per spin, from the fourth to the first, and four
    // entries mean four spins. The exchange empties the list, so that the next outcome is counted
    // from zero.
    EXPECT_THAT(std::exchange(walked, {}), ElementsAre("---W-", "--W--", "-W---", "W----"));
    Play("MostSpins");
    EXPECT_EQ(walked.size(), 20u);
    EXPECT_EQ(walked.at(0), "----W");
}

TEST_F(ShoreFeaturesTest, OfTwoBonusesOnlyTheFirstHasTheWinOfTheirSpin) {
    Enter("TidePools");
    std::vector<std::int64_t> totals;
    InEachBonus(FreeSpinStates::Outro, [&](FreeSpinBonus& bonus) {
        // Noted in the outro, where the total of a bonus is complete.
        totals.push_back(std::int64_t(bonus.GetFreeSpinBonusState().TotalReward));
    });
    Play("WalkAndFreeSpins");
    const auto& walks = *Result().WalkingWildResult;
    // With a TotalPayout of 1,000 and 300 from the walk, the first bonus must show 700 and the
    // second 300. If both included the win of the triggering spin, the sum would be too high.
    EXPECT_THAT(totals, ElementsAre(*Result().TotalPayout - *walks.FreeSpinPayout, *walks.FreeSpinPayout));
}

// A stop turns the button into the one for the next spin at once.
TEST_F(ShoreFeaturesTest, APressWhileTheStonesTurnStartsNoSpin) {
    Enter("TidePools");
    Start("Stones");
    // Keeps tapping until the machine pauses for the stones, so the last tap falls into the pause
    // whenever that begins. That tap must neither start a spin nor upset the account.
    while (!Machine().IsPaused()) {
        Tap(WaitForObject("SpinButton"));
        Frames(5);
    }
    Tap(WaitForObject("SpinButton"));
    Frames(5);
    EXPECT_FALSE(Machine().IsSpinning());
    WaitUntilIdle();
    EXPECT_EQ(TheGameState().w->GetCoins(), Backend().CoinsInBook());
}

// ---- Signal Mast ----

std::vector<std::string> Flags() {
    // The flags are a pair of reels with a manager of their own. While they turn the answer is
    // empty, so a comparison with the two entries of FlagsOf fails instead of reading a symbol in
    // passing.
    const auto* feature = SlotsEngineGetCurrentGame()->FeatureFactory().GetFeature<DaziviZizedFeature>();
    if (feature->ReelManager()->Spinning()) return {};
    const ReelWindow window = feature->ReelManager()->GetVisibleReelWindow();
    return {window[0][0], window[1][0]};
}
// Gives the pair that the flags should show: the symbol, and either WILD or the multiplier, such
// as X7 for 7.
std::vector<std::string> FlagsOf(const SpinModel::SpinResult& spin) {
    const auto& side = *spin.SideReelTreasureResult;
    return {*side.Symbol, *side.SymbolBecomesWild ? "WILD" : "X" + std::to_string(*side.Multiplier)};
}

TEST_F(ShoreFeaturesTest, TheFlagsShowTheResultOfEverySpin) {
    Enter("SignalMast");
    // Stays attached for the whole test, so the free spins of Retrigger are compared with their
    // own results and not with that of the triggering spin.
    InEachBonus(FreeSpinStates::EvaluatingFinished, [&](FreeSpinBonus& bonus) {
        EXPECT_EQ(Flags(), FlagsOf(*bonus.CurrentSpin()));
        ExpectOnReels(bonus.CurrentSpin()->PaylineResults);
    });
    for (const char* outcome : {"SideWild", "SideMultiplier", "SideNotShown"}) {
        Play(outcome);
        EXPECT_EQ(Flags(), FlagsOf(Result()));
        ExpectOnReels(Result().PaylineResults);
    }
    Play("Retrigger");
    EXPECT_EQ(HiddenSymbols(), 0);
}

TEST_F(ShoreFeaturesTest, FlagsThatTheMastLacksHoldNothingUp) {
    Enter("SignalMast");
    auto result = std::make_shared<SpinModel::SpinResult>();
    Play("Loss");
    *result = Result();
    // Replaces the pointer in the copy instead of writing through it, so the result of the Loss
    // spin keeps its own flags.
    result->SideReelTreasureResult = std::make_shared<SpinModel::SideReelTreasureResult>("KING", 7, false);
    // Feeds the result in by hand. The machine must be spinning before the message arrives, hence
    // this order.
    Machine().ChangeState(SlotStates::Spinning);
    Machine().EnterSpinning();
    Machine().ReceivedMessage(result, 0, true);
    WaitUntil([] { return !Machine().IsSpinning(); }, "the reels");
    // KING and X7 are not shown. The reels have stopped all the same, and two problems have been
    // logged.
    EXPECT_THAT(Flags(), ElementsAre("PIC1", "X2"));
    EXPECT_EQ(Engine::LoggedProblems().size(), 2u);
}

TEST_F(ShoreFeaturesTest, TheFlagsComeToRestWhenASpinIsGivenUp) {
    Enter("SignalMast");
    Machine().ChangeState(SlotStates::Spinning);
    // No result is delivered, so after a second the flags are still turning. Giving the spin up
    // must bring them to rest within four seconds.
    Machine().EnterSpinning();
    Seconds(1);
    EXPECT_TRUE(Flags().empty());
    Machine().AbandonSpin();
    Seconds(4);
    EXPECT_FALSE(Flags().empty());
}

TEST_F(ShoreFeaturesTest, TheSignalmanAndTheBuntingFollowWinsAndFreeSpins) {
    Enter("SignalMast");
    const auto* signalman = Machine().Host().FindBelow("Signalman")->Get<Engine::Animator>();
    const auto* bunting = Machine().Host().FindBelow("Bunting");
    const auto waitFor = [&](const char* state) {
        WaitUntil([&] { return signalman->StateName() == state; }, state);
    };
    // Start is needed, not Play: by the time the machine is idle, the signalman has left his Win
    // state.
    Start("Win");
    waitFor("Win");
    WaitUntilIdle();

    int covered = 0;
    // Taken after the intro but checked further down, when the signalman has reached BonusWin. The
    // fifteen symbols must be hidden at that earlier moment.
    InEachBonus(FreeSpinStates::PostIntro, [&](FreeSpinBonus&) { covered = HiddenSymbols(); });
    Start("FreeSpins");
    for (const char* state : {"EnterBonus", "BonusIdle", "BonusWin"}) waitFor(state);
    EXPECT_EQ(covered, 15);
    EXPECT_TRUE(bunting->IsActive());
    WaitUntilIdle();
    EXPECT_EQ(signalman->StateName(), "Idle");
    EXPECT_FALSE(bunting->IsActive());
}

TEST_F(ShoreFeaturesTest, EachScatterThatLandsRingsHigher) {
    for (const char* machine :
         {"HarbourLights", "PearlDivers", "SmugglersCove", "KrakensVault", "SignalMast"}) {
        SCOPED_TRACE(machine);
        Enter(machine);
        Start("FreeSpins");
        // Waits for the three landings in turn, which requires that a later one is still to be
        // heard when the earlier has been found.
        for (const char* landing : {"01_symbol_01", "01_symbol_02", "01_symbol_03"}) {
            const std::string sound = AudioManager::GetThemedEventName("bonus_scatter", machine, landing);
            WaitUntil([&] { return AudioManager::Instance()->IsOneShotPlaying(sound); }, sound, 10);
        }
        WaitUntilIdle();
        GameViewUIController::Instance()->LeaveView(true);
    }
}

TEST_F(ShoreFeaturesTest, TheCountOfScattersOutlivesAnyOneOfThem) {
    Enter("SignalMast");
    Start("FreeSpins");
    WaitUntil([] { return Machine().HasBonus(); }, "the reels");
    const auto scatters = Machine().ReelManager()->GetVisibleSymbols("SCATTER");
    // Makes a scatter beyond the three that landed and removes it again, which must not disturb
    // the count that the others report.
    Symbol& spare = Engine::Content::Copy(*scatters.at(0), &Machine().Host());
    spare.Get<BonusSymbolScatterController>()->Initialize(&Machine());
    Engine::TheWorld().DestroyNow(spare.Host());
    EXPECT_EQ(scatters.at(1)->Get<BonusSymbolScatterController>()->CountFreeSpinPickScatter(), 3u);
}

}  // namespace
}  // namespace Slots
