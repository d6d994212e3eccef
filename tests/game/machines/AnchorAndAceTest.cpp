/*
 * Plays named outcomes on the AnchorAndAce machine and checks its multiplier card, payline lamps,
 * bells and reels. The fixture enters the machine and adds a child object on which the tests make
 * their event subscriptions. The handlers collect what the static helpers read from the scene at
 * that moment, and the tests compare it with the spin result afterwards. The last group works on
 * the reel manager directly, with a locked reel, a reel set that is too wide and a generator of
 * random stacks.
 */
#include "engine/animation/Animator.h"
#include "engine/ui/Label.h"
#include "game/audio/AudioManager.h"
#include "game/core/text/Format.h"
#include "game/features/multipliers/RandomMultiplier.h"
#include "game/features/stepper/StepperParts.h"
#include "game/free_spins/FreeSpinSymbolCounter.h"
#include "game/machine_view/GameViewBonusSpins.h"
#include "game/reels/RandomStackedSymbolReelBufferGenerator.h"
#include "game/slot/SlotGameConfig.h"
#include "game/slot/paylines/BasePaylineAudioController.h"
#include "game/slot/paylines/PaylinesConfig.h"
#include "game/spin_service/model/FreeSpins.h"
#include "game/spin_service/model/MathModel.h"
#include "game/spin_service/model/Multipliers.h"
#include "tests/support/MachineGameTest.h"

namespace Slots {
namespace {

using namespace Engine::Driver;

class AnchorAndAceTest : public MachineGameTest {
protected:
    AnchorAndAceTest() {
        Enter("AnchorAndAce");
        watcher = &Machine().Host().AddChild("Watcher");
    }

    // An empty text stands for no card; it is also the answer when no label is found under the
    // multiplier.
    static std::string CardOnShow() {
        const auto* amount = The<RandomMultiplier>().GetInChildren<Engine::Label>();
        return amount ? amount->Text() : "";
    }
    // Asks for one event per known number of strikes, such as tavern_pays_12_event, and returns
    // the first that plays, or 0 when none does.
    static int Bells() {  // number of strikes in the sound that is playing
        for (const int strikes : {3, 7, 12, 18, 30})
            if (AudioManager::Instance()->IsOneShotPlaying(Format("tavern_pays_{0}_event", strikes)))
                return strikes;
        return 0;
    }
    // Returns the line indices of the lamps whose animator is in the state On, as a set, so that
    // the order in which the lamps are found does not matter.
    static std::set<int> LitLamps() {
        std::set<int> lit;
        for (auto* lamp : Engine::TheWorld().FindComponents<StepperPayline>())
            if (lamp->Get<Engine::Animator>()->StateName() == "On") lit.insert(lamp->Index);
        return lit;
    }

    Engine::SceneObject* watcher = nullptr;
};

TEST_F(AnchorAndAceTest, TheCardIsKnownBeforeADrumStopsAndLampsBurnUntilTheNextSpin) {
    std::set<std::string> cards;
    // Notes the card at each bounce of a reel. A set that holds nothing but x5 therefore proves
    // that the card was there at the first bounce and did not change up to the last.
    Machine().ReelManager()->ReelBounce.Add(watcher, [&](IReel*) { cards.insert(CardOnShow()); });
    Play("Multiplier");
    WaitUntil([] { return Machine().CurrentState() == SlotGame::SlotStates::Idle; }, "the end of the lines");
    // The exchange also empties the set, so that the losing spin below is judged by its own
    // bounces alone.
    EXPECT_EQ(std::exchange(cards, {}), std::set<std::string>{"x5"});
    std::set<int> winning;
    for (const auto& win : *Machine().CurrentSpinResult()->PaylineResults) winning.insert(*win->PaylineIndex);
    EXPECT_EQ(LitLamps(), winning);

    Play("Loss");
    EXPECT_EQ(cards, std::set<std::string>{""});
    // The lamps of the previous win must be out by now, although this spin has no lines of its own
    // to replace them.
    EXPECT_EQ(LitLamps(), std::set<int>());
}

TEST_F(AnchorAndAceTest, EachFreeSpinOfEachRoundHasItsOwnCardAndFurtherRoundsAreCounted) {
    std::size_t spins = 0;
    bool wasCounted = false;
    Machine().ReelManager()->ReelsStopped.Add(watcher, [&](const auto&) {
        const auto bonus = View().BonusSpins()->FreeSpinBonus();
        // A paid spin has no bonus in progress and is passed over, so spins counts free spins
        // only.
        if (!bonus) return;
        ++spins;
        EXPECT_EQ(CardOnShow(), "x" + std::to_string(*bonus->CurrentSpin()->MultiplierResult->Multiplier));
        // One sighting is enough, because the counter need not be active at every stop; after the
        // round it must be hidden again.
        wasCounted |= The<FreeSpinSymbolCounter>().Host().IsActive();
    });
    Play("Retrigger");
    // The count must match the whole list in the result, so a further round that was dropped would
    // show here.
    EXPECT_EQ(spins, Machine().CurrentSpinResult()->FreeSpinBonusResult->SpinResults->size());
    EXPECT_TRUE(wasCounted);
    EXPECT_FALSE(The<FreeSpinSymbolCounter>().Host().IsActive());
    EXPECT_EQ(CardOnShow(), "");
}

TEST_F(AnchorAndAceTest, TheCardAndTheWinAreHeard) {
    Start("Multiplier");
    // The waits run one after another: the search for each sound begins only when the one before
    // it was heard.
    for (const char* sound : {"tavern_deal_event", "tavern_riffle_event", "tavern_trump_2_event"})
        WaitUntil([&] { return AudioManager::Instance()->IsOneShotPlaying(sound); }, sound);
    Finish();
    Start("MixedBars");
    WaitUntil([] { return Bells() == 3; }, "the bells");
    Finish();
}

TEST_F(AnchorAndAceTest, MoreBellsRingForMoreBetsAndNoneWithoutABet) {
    const auto bells = Machine().Config()->PaylinesConfig()->PaylineAudioController();
    // The strikes follow the payout divided by the bet: 99 for 10 stays below ten times and is
    // silent, 100 is ten times and gives 12, 200 is twenty times and gives 18, which holds up to
    // 999, and 1000 is a hundred times and gives 30. A bet of 0 must give silence too.
    const struct {
        int payout, bet, strikes;
    } wins[] = {{100, 0, 0}, {99, 10, 0}, {100, 10, 12}, {200, 10, 18}, {999, 10, 18}, {1000, 10, 30}};
    for (const auto& [payout, bet, strikes] : wins) {
        // Bells() returns the smallest number that plays, so a sound left from the case before
        // would hide the new one.
        AudioManager::Instance()->StopOneShots();
        bells->PlayPostDialogPaylineAudio(payout, bet);
        Frames(1);
        EXPECT_EQ(Bells(), strikes) << payout << " for " << bet;
    }
    Finish();
}

TEST_F(AnchorAndAceTest, ACardAboveAllTiersIsShownWithoutASound) {
    Start("FreeSpins");
    const auto view = GameViewUIController::Instance();
    WaitUntil([&] { return view->BonusSpins()->FreeSpinBonus() != nullptr; }, "the free spins");
    // The result is changed in place as soon as the bonus exists, so that the first free spin
    // deals a card of 64.
    view->BonusSpins()->FreeSpinBonus()->Message()->SpinResults->front()->MultiplierResult->Multiplier = 64;
    WaitUntil([] { return CardOnShow() == "x64"; }, "the card", 60);
    EXPECT_FALSE(AudioManager::Instance()->IsOneShotPlaying("tavern_trump_3_event"));
    Finish();
}

// ---- Reels that stand in the machine's scene ----

TEST_F(AnchorAndAceTest, ASpinWithALockedReelLeavesNobodyWatchingTheNext) {
    IReelManager& reels = *Machine().ReelManager();
    int readyToStop = 0;
    reels.ReelsReadyToStop.Add(watcher, [&] { ++readyToStop; });
    const auto held = reels.GetReelWindow()[1];
    reels.LockReels({1});
    Play("Loss");
    EXPECT_EQ(reels.GetReelWindow()[1], held);
    EXPECT_EQ(readyToStop, 0);

    // The first spin raised no event because of its locked reel. From here exactly one may come; a
    // second would mean that the first spin had left a handler behind.
    reels.UnlockAllReels();
    Play("Loss");
    EXPECT_EQ(readyToStop, 1);
}

TEST_F(AnchorAndAceTest, AStripWithoutAReelIsPassedOver) {
    IReelManager& reels = *Machine().ReelManager();
    const auto wider = std::make_shared<SpinModel::WeightedReelSet>(*reels.CurrentReelSet());
    // Four strips meet three reels: the first three are applied, the fourth is skipped, and the
    // warning gives the two counts as 3/4.
    wider->ReelStrips = {{"RUM", "ALE"}, {"ALE", "DICE"}, {"DICE", "RUM"}, {"SEVEN", "RUM"}};
    reels.ApplyReelSet(wider, true);
    EXPECT_EQ(reels.GetReel(2)->ReelStrip(), wider->ReelStrips->at(2));
    EXPECT_EQ(std::exchange(Engine::LoggedProblems(), {}),
              std::vector<std::string>{"warning: Mismatching reels and reelstrip count. 3/4"});
}

TEST_F(AnchorAndAceTest, AReelOfRandomStacksTakesAGivenWindow) {
    IReel& reel = *Machine().ReelManager()->GetReel(0);
    // The generator gets no symbol maps, so the window read back below must be the one handed to
    // SetReelWindow.
    reel.SetBufferGenerator(
        std::make_shared<RandomStackedSymbolReelBufferGenerator>(Machine(), reel, std::vector<SymbolMap>()));
    const std::vector<std::string> window{"RUM", "ALE", "DICE", "SEVEN", "BAR1"};
    reel.SetReelWindow(window, 0);
    EXPECT_EQ(Machine().ReelManager()->GetReelWindow()[0], window);
    Finish();
}

}  // namespace
}  // namespace Slots
