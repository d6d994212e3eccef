/*
 * Drives a slot machine with fake reels, bonuses and features through its states, and checks their
 * order, the sums paid and the effect of pauses. The fixture loads the machine through SlotGod and
 * keeps two records: `assigned` has the states as they are set, `entered` those that really began,
 * which a pause holds back. A spin runs from SpinReels through ReceivedMessage to Evaluating,
 * where the fixture's listener chooses between scatter win and bonus, and the machine then returns
 * to Idle by itself. Some tests call ChangeState to begin in the middle of this path.
 */
#include "engine/object/Described.h"
#include "engine/ui/Canvas.h"
#include "game/reels/MachineConfigMessage.h"
#include "game/slot/BonusController.h"
#include "game/slot/BonusFactory.h"
#include "game/slot/FeatureFactory.h"
#include "game/slot/NetworkController.h"
#include "game/slot/SlotGod.h"
#include "game/slot/SpinController.h"
#include "game/spin_service/model/MathModel.h"
#include "game/spin_service/model/PickemBonus.h"
#include "game/spin_service/model/Wins.h"
#include "tests/game/slot/MachineFakes.h"
#include "tests/support/GameFolders.h"
#include "tests/support/WorldTest.h"

using namespace Engine;

namespace Slots {
namespace {

using enum SlotGame::SlotStates;
using States = std::vector<SlotGame::SlotStates>;
using SpinModel::SpinResult;

std::shared_ptr<SpinResult> ResultWithoutWins() {
    auto result = std::make_shared<SpinResult>();
    result->InitialReelStops.emplace();
    return result;
}

// Pays 40 for the scatters and 250 through the bonus, so a spin with this result wins 290.
std::shared_ptr<SpinResult> ScatterWinWithBonus() {
    auto result = ResultWithoutWins();
    auto scatters = std::make_shared<SpinModel::ScatterResult>();
    scatters->Payout = scatters->CompoundPayout = 40;
    result->ScatterResults = {{scatters}};
    result->PickemResult = std::make_shared<SpinModel::PickemBonusResult>();
    result->PickemResult->TotalPayout = 250;
    return result;
}

// A machine with fake parts. The listeners take the place of the steps after a spin.
class SlotGameTest : public WorldTest {
protected:
    // Besides three bonuses and one feature, the config lists entries from which no part can be
    // made. The machine has to work in spite of them, and the test of the parts expects an error
    // for each. The order matters as well: the bonus with a total of 100 is the second in the pool
    // and the one with priority 9 the third.
    SlotGameTest() {
        Write("data", R"({"SlotGameConfig": {
            "disableSlotGameGenerator": true, "reelConfig": {},
            "bonusConfigs": [{"FakeBonusConfig": {"total": 250}}, {"DerivedFakeBonusConfig": {"total": 100}},
                             {"FakeBonusConfig": {"priority": 9}}, {"SymbolDisplayOrder": {}}, null],
            "featureConfigs": [null, {"FakeBonusConfig": {}}, {"FakeFeatureConfig": {}}]}})",
              "SlotGameConfig");
        SceneObject& scene =
            Place(R"({"SlotGod": {"slotGameTemplate": "Machine"}, "FakeAssetLoader": {}, "children": {
            "Machine": {"off": true, "VisualsManager": {}, "SlotGame": {"visualsManager": "Machine"}, "children": {"Reels": {"FakeReelManager": {}}}}}})");
        // The unusable entries do not count as content faults; they appear only in the log.
        EXPECT_EQ(Content::Faults(), std::vector<std::string>());

        god = scene.Get<SlotGod>();
        god->Initialize();
        god->SetAssetLoader(scene.Get<FakeAssetLoader>());
        auto bets = std::make_shared<MachineConfigMessage>();
        bets->AvailableBets = {20, 40, 100};
        god->SetMachineConfigMessage(bets);
        auto mathModel = std::make_shared<SpinModel::MathModel>();
        mathModel->ReelSets = {{std::make_shared<SpinModel::WeightedReelSet>()}};
        god->LoadInitialSlotGame("Harbour", mathModel);

        game = god->CurrentSlotGame();
        reels = game->GetInChildren<FakeReelManager>();
        // The listeners are added after loading, so whatever states the machine went through until
        // then are not in the records.
        game->StateAssigned.Add(game, [this](SlotGame::SlotStates state) { assigned.push_back(state); });
        game->StateChanged.Add(game, [this](SlotGame::SlotStates state) {
            entered.push_back(state);
            if (state == Evaluating) TakeNextStep();
        });
    }

    // Runs when a spin reaches Evaluating. The gate is opened first and stays open while a scatter
    // win is shown, so the bonus can follow that win without another call. If there is neither,
    // nothing is changed here and the machine goes on to RewardingDone.
    void TakeNextStep() {
        game->LetBonusBegin();
        if (SpinModel::HasAny(game->CurrentSpinResult()->ScatterResults))
            game->EnterRewardingScatter();
        else if (!game->BonusController().TriggeredBonuses().empty())
            game->ChangeState(PreBonus);
    }
    // The reels must be started before the result is handed over, because SpinningAfterResult
    // follows Spinning.
    void Spin(std::shared_ptr<SpinResult> result) {
        game->SpinController().SpinReels();
        game->ReceivedMessage(std::move(result), 0, true);
    }

    const GameFolders folders;
    SlotGod* god = nullptr;
    SlotGame* game = nullptr;
    FakeReelManager* reels = nullptr;
    States assigned, entered;
};

// ---- States ----

TEST_F(SlotGameTest, SpinWithoutWinsIsOverAsSoonAsTheReelsStand) {
    Spin(ResultWithoutWins());
    Frames(1);
    const States expected{Spinning, SpinningAfterResult, SpinningFinished, Evaluating, RewardingDone, Reset,
                          Idle};
    EXPECT_EQ(entered, expected);
    EXPECT_EQ(assigned, expected);
    EXPECT_EQ(game->PreviousWin(), 0u);
}

TEST_F(SlotGameTest, ScatterWinIsShownBeforeTheBonusPlays) {
    Spin(ScatterWinWithBonus());
    Frames(20);
    EXPECT_EQ(entered, (States{Spinning, SpinningAfterResult, SpinningFinished, Evaluating, RewardingScatter,
                               PreBonus, Bonus, RewardingDone, Reset, Idle}));
    EXPECT_EQ(game->PreviousWin(), 290u);
    EXPECT_FALSE(game->BonusFactory().GetAnyBonus<FakeBonus>()->Host().IsActive());
}

TEST_F(SlotGameTest, PausedMachineOnlyRecordsItsStates) {
    game->Pause();
    for (const auto state : {SpinningFinished, RewardingScatter, Spinning}) game->ChangeState(state);
    EXPECT_EQ(assigned, (States{SpinningFinished, RewardingScatter, Spinning}));
    EXPECT_TRUE(entered.empty());

    // Only the latest of the three states is made up for: Spinning begins now, the two before it
    // never do. The second call finds the machine running and must not enter the state again.
    game->Resume();
    game->Resume();
    EXPECT_EQ(entered, States{Spinning});
}

TEST_F(SlotGameTest, FeatureHoldsTheReelsUntilItHasClearedTheWindow) {
    game->FeatureFactory().GetFeature<FakeFeature>()->Activate();
    // The request is kept while the feature clears the window. The reels start within two frames,
    // without a second call.
    game->SpinController().SpinReels();
    EXPECT_EQ(reels->spins, 0);
    EXPECT_TRUE(entered.empty());
    Frames(2);
    EXPECT_EQ(reels->spins, 1);
    EXPECT_EQ(entered, States{Spinning});
}

// A pause at any moment must not change what is played or paid.
TEST_F(SlotGameTest, PauseAndResumeInEveryFrameRepeatsNothingThatCounts) {
    Spin(ScatterWinWithBonus());
    // A second bonus joins the one from the result, so some pauses fall around the change from one
    // to the other. Together they pay 250 + 100 = 350.
    game->BonusController().AddBonus(game->BonusFactory().GetAvailableBonus<FakeBonus>());
    int played = 0;
    for (int frame = 0; frame < 40; ++frame) {
        game->Pause();
        game->Resume();
        Frames(1);
        // The counter has fallen back to 0 by the end, so its highest value is kept.
        played = std::max(played, game->BonusController().BonusesCompleted);
    }
    EXPECT_EQ(game->CurrentState(), Idle);
    EXPECT_EQ(game->PreviousBonusResult(), 350u);
    EXPECT_EQ(played, 1);  // two bonuses play, but the end of the second one resets the counter at once
    EXPECT_EQ(reels->spins, 1);
}

TEST_F(SlotGameTest, BonusGateWaitsAndDoesNotOutliveItsState) {
    game->SpinController().SpinReels();
    // Nothing has called LetBonusBegin since the spin began, so the machine has to stay in
    // PreBonus however many frames pass.
    game->ChangeState(PreBonus);
    Frames(3);
    EXPECT_EQ(game->CurrentState(), PreBonus);

    // A new spin abandons the wait. The call that comes too late must not pull the machine out of
    // Spinning and into the bonus.
    game->SpinController().SpinReels();
    game->LetBonusBegin();
    Frames(3);
    EXPECT_EQ(game->CurrentState(), Spinning);
}

// ---- Bonuses ----

// The view pauses the bonus while it books a free spin. If the display of wins ends during that pause, the
// bonus must continue after it.
TEST_F(SlotGameTest, BonusWhoseCycleEndedWhilePausedGoesOnAfterResume) {
    auto& bonus = *game->BonusFactory().GetAvailableBonus<FakeBonus>();
    game->BonusController().AddBonus(&bonus);
    game->ChangeState(Bonus);
    bonus.Pause();
    Frames(5);
    // The pause keeps the bonus in this state even though the display has ended. Two frames after
    // Resume it is paid and over.
    EXPECT_EQ(bonus.CurrentState(), FakeBonus::States::RewardPaylines);
    bonus.Resume();
    Frames(2);
    // No result message was set, so the 250 come from the config.
    EXPECT_EQ(game->PreviousBonusResult(), 250u);
    EXPECT_EQ(game->CurrentState(), Idle);
}

TEST_F(SlotGameTest, ChainOfBonusesReportsItsSumOnceAlsoWithOneInTheMiddleOfAnother) {
    auto& controller = game->BonusController();
    controller.AddBonus(game->BonusFactory().GetAvailableBonus<FakeBonus>());
    game->ChangeState(Bonus);
    // To interrupt a bonus, the active one is paused, the other is queued, and StartNextBonus
    // starts it. When the inner one ends, the outer one continues without a call from the test.
    // The 250 and the 100 from the message are then reported as one sum.
    controller.PauseActiveBonus();
    auto* nested = game->BonusFactory().GetAvailableBonus<FakeBonus>();
    auto message = std::make_shared<SpinModel::PickemBonusResult>();
    message->TotalPayout = 100;
    nested->SetMessage(message);
    controller.AddBonus(nested);
    controller.StartNextBonus();
    Frames(9);
    EXPECT_EQ(game->PreviousBonusResult(), 350u);
    EXPECT_EQ(std::ranges::count(entered, RewardingDone), 1);
    EXPECT_EQ(controller.BonusesCompleted, 0);
}

TEST_F(SlotGameTest, AFeatureThatHasHeldABonusDoesNotResumeItWhileAnotherInterruptsIt) {
    auto& controller = game->BonusController();
    auto& bonus = *game->BonusFactory().GetAvailableBonus<FakeBonus>();
    controller.AddBonus(&bonus);
    game->ChangeState(Bonus);
    // Both the feature and the controller hold the bonus here, and it may run only when both have
    // let go. The release by the feature alone leaves the controller's pause in force.
    Hold feature;
    feature.Take(bonus);
    controller.PauseActiveBonus();
    feature.Release();
    EXPECT_TRUE(bonus.IsPaused());
    controller.ResumeLastPausedBonus();
    EXPECT_FALSE(bonus.IsPaused());
}

// Keeps the machine paused for as long as the coroutine lives. `untilShown` is destroyed with the
// coroutine's other locals, whether it returns, throws or is stopped halfway. The arguments are
// passed by value because references could dangle after the first co_await.
static Engine::Routine Show(Engine::Ref<SlotGame> held, bool fails) {
    const Hold untilShown(*held);
    co_await Engine::NextFrame();
    if (fails) throw std::runtime_error("the show has no star");
    co_await Engine::Seconds(60);
}

TEST_F(SlotGameTest, AShowThatFailsOrIsStoppedLetsTheMachineGoOnUnlessTheSceneLeaves) {
    auto& feature = game->Host().AddChild("Stage").Add<FakeFeature>();
    feature.StartRoutine(Show(game, true));
    // A routine runs up to its first co_await inside StartRoutine, so the pause is already in
    // force.
    EXPECT_TRUE(game->IsPaused());
    Frames(2);
    EXPECT_FALSE(game->IsPaused());

    feature.StartRoutine(Show(game, false));
    // Switching off the owner ends its routine at once, long before the 60 seconds are over, and
    // the hold goes with it.
    feature.Host().SetActive(false);
    EXPECT_FALSE(game->IsPaused());

    feature.Host().SetActive(true);
    feature.StartRoutine(Show(game, false));
    entered.clear();
    // The feature is a child of the machine and is destroyed with it. Its hold ends on the way,
    // which would otherwise resume the machine and enter a state.
    Engine::TheWorld().DestroyNow(game->Host());
    EXPECT_EQ(entered, States());  // nothing begins in a machine that is being destroyed
}

TEST_F(SlotGameTest, BonusesQueueByPriorityAndThenTheLaterFirst) {
    const auto& pool = game->BonusFactory().GetPooledBonuses();  // the third bonus has a higher priority
    for (IBonus* bonus : pool) game->BonusController().AddBonus(bonus);
    game->BonusController().AddBonus(pool[0]);  // adding it again has no effect
    const auto& queue = game->BonusController().TriggeredBonuses();
    // Ends the test if the count is wrong, since the next line reads three entries by index.
    ASSERT_EQ(queue.size(), 3u);
    EXPECT_TRUE(queue[0] == pool[2] && queue[1] == pool[0] && queue[2] == pool[1]);
}

TEST_F(SlotGameTest, PartsAreBuiltAndFoundByClassWhateverElseIsListed) {
    auto& factory = game->BonusFactory();
    auto errors = LoggedProblems();
    // Works on a copy, so the log itself stays whole. Problems of other kinds are dropped, and the
    // list can be compared exactly.
    std::erase_if(errors, [](const std::string& problem) { return !problem.starts_with("error: "); });
    // The errors follow the config, first the two bonus entries and then the two features.
    // FakeBonusConfig is a valid entry among the bonuses but is refused among the features.
    EXPECT_EQ(errors, (std::vector<std::string>{
                          "error: No mapping attribute found for Slots::SymbolDisplayOrder",
                          "error: Trying to build null bonus config",
                          "error: Trying to build null feature config", "error: FakeBonus is no feature"}));
    EXPECT_EQ(factory.GetAnyBonus<FakeBonus>()->Host().Name(), "FakeBonus_0");
    EXPECT_EQ(factory.GetAnyBonus<DerivedFakeBonus>(), nullptr);
    // Each call hands out another bonus, and all three count as FakeBonus. GetAnyBonus has used up
    // none of them, the fourth call comes back empty, and ResetPool makes them available again.
    for (int free = 3; free > 0; --free) EXPECT_TRUE(factory.GetAvailableBonus<FakeBonus>());
    EXPECT_FALSE(factory.GetAvailableBonus<FakeBonus>());
    factory.ResetPool();
    EXPECT_TRUE(factory.GetAvailableBonus<FakeBonus>());
}

// ---- Bets ----

TEST_F(SlotGameTest, BetStaysWithinTheTable) {
    std::vector<int> changes;
    game->BetIndexChanged.Add(game, [&](int index) { changes.push_back(index); });
    game->SetBetIndex(-1);
    EXPECT_EQ(game->CurrentBetAmount(), 20u);
    game->SetBetIndex(3);
    EXPECT_EQ(game->CurrentBetAmount(), 100u);
    EXPECT_TRUE(game->IsBettingMax());
    // An index outside the table is announced as it was asked for and then corrected: -1 becomes
    // 0, and 3 becomes 2, the last of the three bets. Listeners must therefore cope with indices
    // that have no bet.
    EXPECT_EQ(changes, (std::vector{-1, 0, 3, 2}));
    EXPECT_EQ(game->GetBetAmount(1), 40u);
    EXPECT_EQ(game->GetBetAmount(9), 100u);

    // Without a table the amount is 0, but the chosen index is kept.
    god->SetMachineConfigMessage(nullptr);
    EXPECT_EQ(game->CurrentBetAmount(), 0u);
    EXPECT_EQ(game->BetIndex(), 2);
}

}  // namespace
}  // namespace Slots
