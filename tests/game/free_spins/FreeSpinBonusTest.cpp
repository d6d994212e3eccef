/*
 * Plays free spin bonuses frame by frame on a test machine and compares what the game announced
 * with what the handed-in spin results should pay. BuildBonus prepares the machine and hooks the
 * recorders to the bonus and its controller, Start hands over the results and starts the bonus,
 * and PlayToTheEnd runs frames until a total is reported. Listeners of a test go in between
 * BuildBonus and Start, or they miss the first states. Wherever a test checks a total, it includes
 * the 5 coins of the spin that won the bonus.
 */
#include "game/free_spins/FreeSpinBonus.h"

#include "engine/object/Described.h"
#include "game/free_spins/FreeSpinBonusContainer.h"
#include "game/free_spins/FreeSpinsInPlay.h"
#include "game/reels/MachineConfigMessage.h"
#include "game/slot/BonusController.h"
#include "game/slot/BonusFactory.h"
#include "game/spin_service/model/FreeSpins.h"
#include "game/spin_service/model/ThemedFeatures.h"
#include "game/spin_service/model/Wins.h"
#include "tests/game/slot/WinsTest.h"

namespace Slots {

DESCRIBED(FakeAssetLoader, Engine::Component);

namespace {

using enum FreeSpinStates;
using SpinModel::SpinResult;

// Free spins on a machine with real reels and lines. Each free spin pays another power of ten, so the total
// shows which of them were counted, and how often.
class FreeSpinBonusTest : public WinsTest {
protected:
    using State = FreeSpinStates;

    // Leaves totals, bonuses and states as they are, so a test that builds more than once must
    // clear what it compares.
    void BuildBonus(bool retriggerAddsFreeSpins = true) {
        BuildLines();
        god->SetMachineConfigMessage(
            std::make_shared<MachineConfigMessage>(MachineConfigMessage{.AvailableBets = {20}}));
        // The free spins get their own copy of the math model, so the new Id does not rename the
        // model of the base game.
        auto freeSpins = std::make_shared<SpinModel::MathModel>(*game->MathModel());
        freeSpins->Id = "Test.FreeSpins.1";
        MathModelRepository::AddMathModel("Test", "Test.FreeSpins.1", freeSpins);
        // Both models name the same model to spin, so free spins can be won in the base game and
        // again within free spins. Reels 1 and 3 are the ones that a respin locks.
        for (SpinModel::MathModel* model : {game->MathModel().get(), freeSpins.get()}) {
            auto evaluation = std::make_shared<SpinModel::FreeSpinsEvaluation>();
            evaluation->MathModelIdToSpin = "Test.FreeSpins.1";
            auto respins = std::make_shared<SpinModel::FireAndIceEvaluation>();
            respins->RespinTriggerReelIndexes = {{1, 3}};
            model->Evaluations = {{evaluation, respins}};
        }
        // In the format string a doubled brace stands for a single one, and the lone pair takes
        // the flag as true or false, which is valid JSON as it stands. The name "FreeSpins" must
        // match the one that FindData asks for below.
        Write("data",
              fmt::format(R"({{"FreeSpinBonusConfig": {{"retriggerAddsFreeSpins": {},
            "reelConfig": {{"spinSpeed": 3000, "spinTime": 0.1}}}}}})",
                          retriggerAddsFreeSpins),
              "FreeSpins");
        game->BonusFactory().BuildBonuses({Engine::Content::FindData<BaseMachineConfig>("FreeSpins")});
        bonus = game->BonusFactory().GetAvailableBonus<FreeSpinBonus>();
        // A failure leaves this function at once, so the hooks below never touch a null bonus.
        ASSERT_TRUE(bonus);
        game->BonusController().StartNewBonus.Add(game, [this](IBonus*) { ++bonuses; });
        game->BonusController().PlayedAllBonuses.Add(
            game, [this](std::uint64_t coins) { totals.push_back(coins); });
        bonus->StateChanged.Add(game, [this](State state) { states.push_back(state); });
        // Problems logged while building do not count, so the tests can expect exact numbers of
        // them.
        Engine::LoggedProblems().clear();
    }

    // Puts the same pay into the total and into the single payline. Spin(10, 1) pays 10 and awards
    // one more free spin; without retriggers FreeSpinBonusResult stays null.
    static std::shared_ptr<SpinResult> Spin(std::int64_t pays, int retriggers = 0) {
        auto spin = Result("00000");
        spin->TotalPayout = pays;
        spin->PaylineResults = {{Win(0, 3)}};
        spin->PaylineResults->front()->CompoundPayout = pays;
        if (retriggers == 0) return spin;
        spin->FreeSpinBonusResult = std::make_shared<SpinModel::FreeSpinBonusResult>();
        spin->FreeSpinBonusResult->Retrigger = true;
        spin->FreeSpinBonusResult->SpinsAwarded = retriggers;
        return spin;
    }

    // Takes the results of the whole bonus at once, including those of spins that are only won by
    // a retrigger. The awarded count is passed separately, so it can differ from the number of
    // results. The message must be set before the bonus is started.
    void Start(int awarded, std::vector<std::shared_ptr<SpinResult>> spins) {
        auto message = std::make_shared<SpinModel::FreeSpinBonusResult>();
        message->SpinsAwarded = awarded;
        message->SpinResults = std::move(spins);
        bonus->SetMessage(message);
        game->ReceivedMessage(Spin(5), 0, false);  // the spin that has won the free spins
        game->BonusController().AddBonus(bonus);
        game->BonusController().StartNextBonus();
    }
    // Returns at once if totals already holds something. The frame limit turns a bonus that hangs
    // into a failed comparison instead of an endless test.
    void PlayToTheEnd() {
        for (int frame = 0; frame < 20000 && totals.empty(); ++frame) Frames(1);
    }

    // Stays on the bonus that BuildBonus found, even when a retrigger is played by another one.
    FreeSpinBonus* bonus = nullptr;
    // Counts the first bonus too, so 1 means that no other has followed.
    int bonuses = 0;
    std::vector<std::uint64_t> totals;  // the totals that the machine was told
    // In the order in which they were announced, from the first bonus alone.
    std::vector<State> states;
};

TEST_F(FreeSpinBonusTest, PlaysEachResultAndGivesTheReelsBack) {
    BuildBonus();
    // Window and reel configuration are noted before the start, because the bonus changes them and
    // has to put them back.
    const ReelWindow before = game->ReelManager()->GetReelWindow();
    const auto pace = game->ReelConfig();
    std::vector<std::int32_t> left;
    // The number passed is what remains after the spin that starts, so two free spins report 1 and
    // then 0.
    bonus->StartedSpin.Add(game, [&](std::int32_t spins) {
        left.push_back(spins);
        EXPECT_NE(game->ReelConfig(), pace);
    });
    Start(2, {Spin(10), Spin(100)});
    PlayToTheEnd();
    EXPECT_EQ(totals, std::vector<std::uint64_t>{115});
    EXPECT_EQ(left, (std::vector<std::int32_t>{1, 0}));
    EXPECT_EQ(game->ReelManager()->GetReelWindow(), before);
    EXPECT_EQ(game->ReelConfig(), pace);
    // Each spin is a big win, but the machine has no celebration for it.
    const std::vector<State> spin{Spinning, SpinningAfterResult, SpinningFinished,         Evaluating,
                                  BigWin,   RewardPaylines,      State::EvaluatingFinished};
    // Three states lead in, each of the two spins adds the same seven, and four lead out, 21 in
    // total. An additional, missing or swapped state fails the comparison.
    std::vector<State> expected{PreIntro, Intro, PostIntro};
    for (int i = 0; i < 2; ++i) expected.insert(expected.end(), spin.begin(), spin.end());
    expected.insert(expected.end(), {PreOutro, Outro, Resetting, Idling});
    EXPECT_EQ(states, expected);
    EXPECT_EQ(Engine::LoggedProblems(), std::vector<std::string>());
}

// The new free spins either belong to the same bonus, or to another one that follows. Each result must be
// played and paid exactly once.
TEST_F(FreeSpinBonusTest, MoreFreeSpinsAreWonWithinThem) {
    // Two spins are awarded at first, and the retriggers add 1, 2 and 1, which makes the six
    // results of the list. They are played in list order in both modes, although the later ones
    // belong to retriggers.
    for (const bool adds : {true, false}) {
        SCOPED_TRACE(adds);
        totals.clear();
        bonuses = 0;
        BuildBonus(adds);
        Start(2, {Spin(10, 1), Spin(100, 2), Spin(1000), Spin(10'000, 1), Spin(100'000), Spin(1'000'000)});
        PlayToTheEnd();
        // 5 + 10 + 100 and so on up to 1,000,000. A result played twice would show as a digit 2, a
        // lost one as a 0.
        EXPECT_EQ(totals, std::vector<std::uint64_t>{1'111'115});
        // If retriggers do not add to the running bonus, each of the three starts its own, after
        // the first one.
        EXPECT_EQ(bonuses, adds ? 1 : 4);
        EXPECT_EQ(Engine::LoggedProblems(), std::vector<std::string>());
    }
}

TEST_F(FreeSpinBonusTest, ABonusOfARetriggerTakesItsPartsAlong) {
    Write("templates", R"({"AnimateSymbolsToPositions": {}, "FreeSpinBonusContainer":
        {"_skipIntroAnimation": true, "AnimateSymbolsToPositions": "FreeSpinBonusContainer"}})",
          "FreeSpinBonusContainer");
    BuildBonus(false);
    // Counts anew at each call, so the same lambda serves before, during and after the bonuses.
    const auto parts = [] {
        return Engine::TheWorld().Root().GetAllInChildren<FreeSpinBonusContainer>(true).size();
    };
    const std::size_t before = parts();
    Start(1, {Spin(10, 1), Spin(100)});
    // Stops as soon as the second bonus starts, while its container must still exist.
    for (int frame = 0; frame < 2000 && bonuses < 2; ++frame) Frames(1);
    EXPECT_EQ(parts(), before + 1);
    PlayToTheEnd();
    // The containers may outlive the report of the total by a moment, so two more frames pass
    // before they are counted.
    Frames(2);
    EXPECT_EQ(totals, std::vector<std::uint64_t>{115});
    EXPECT_EQ(parts(), before);
}

// The spin's line pays 10 and its respin 100. Both must count once, so the total is 5 + 10 + 100 +
// 1000 = 1115.
TEST_F(FreeSpinBonusTest, RespinBelongsToItsSpin) {
    BuildBonus();
    auto spin = Spin(10);
    spin->RespinResult = Spin(100);
    spin->TotalPayout = 110;
    std::vector<std::int32_t> locked;
    bonus->StateChanged.Add(game, [&](State state) {
        // Reached three times: by the first spin with free reels, by its respin with reels 1 and 3
        // locked, and by the second spin with free reels again.
        if (state == SpinningAfterResult) locked.push_back(game->ReelManager()->LockedReelsCount());
    });
    Start(2, {spin, Spin(1000)});
    PlayToTheEnd();
    EXPECT_EQ(totals, std::vector<std::uint64_t>{1115});
    EXPECT_EQ(locked, (std::vector<std::int32_t>{0, 2, 0}));
}

// Skipping the last free spin must not skip the respin that follows it.
TEST_F(FreeSpinBonusTest, PlayerInAHurryLosesNothing) {
    BuildBonus();
    // The second of the two awarded spins has both a respin and a retrigger. The respin has to
    // come first, and the free spin that pays 10,000 after it.
    auto last = Spin(100, 1);
    // Unlike in the test above, TotalPayout is not raised by the respin's pay, yet the expected
    // total contains the 1000.
    last->RespinResult = Spin(1000);
    // Hurries from inside the announcement of the state, while the bonus is still busy with
    // changing it.
    bonus->StateChanged.Add(game, [&](State state) {
        if (state == RewardPaylines || state == State::EvaluatingFinished) bonus->ForceNextSpin();
    });
    Start(2, {Spin(10), last, Spin(10'000)});
    PlayToTheEnd();
    EXPECT_EQ(totals, std::vector<std::uint64_t>{11'115});
    EXPECT_EQ(game->ReelManager()->LockedReelsCount(), 0);
}

TEST_F(FreeSpinBonusTest, LastRespinIsPlayedThoughThePlayerHurriesAfterItsAnnouncement) {
    BuildBonus();
    auto last = Spin(10);
    last->RespinResult = Spin(100);
    Start(1, {last});
    // Waits for the moment when the respin is announced, since a request to go on must not be
    // taken as leave to drop it.
    for (int frame = 0; frame < 3000 && !bonus->IsRespinning(); ++frame) Frames(1);
    bonus->ForceNextSpin();
    PlayToTheEnd();
    EXPECT_EQ(totals, std::vector<std::uint64_t>{115});
}

// Pauses the bonus in every state, while the state is assigned or entered, for some time, and more than once.
TEST_F(FreeSpinBonusTest, CanBeHeldInEachState) {
    // Runs through the numeric values of the states, so those from PreIntro to Outro have to stay
    // in one unbroken range.
    for (int state = int(PreIntro); state <= int(Outro); ++state)
        for (const bool assigned : {true, false}) {
            SCOPED_TRACE(testing::Message() << "state " << state << (assigned ? " assigned" : " entered"));
            totals.clear();
            BuildBonus();
            int held = 0;
            (assigned ? bonus->OnStateAssigned : bonus->StateChanged).Add(game, [&](State now) {
                // The pause happens once per round: held never returns to 0, because the countdown
                // below stops at 1.
                if (int(now) != state || held > 0) return;
                held = 150;
                bonus->Pause();
            });
            Start(2, {Spin(10, 1), Spin(100), Spin(1000)});
            for (int frame = 0; frame < 20000 && totals.empty(); ++frame) {
                Frames(1);
                // held falls from 150 to 100 in 50 frames, where the bonus is resumed and paused
                // again at once. At 50 it is resumed for good, as the second condition no longer
                // holds.
                if (held > 1 && --held % 50 == 0) {
                    bonus->Resume();
                    if (held > 50) bonus->Pause();
                }
            }
            // Time for the bonus to reach Idling, and for a second total to show up if a resume
            // had made it go on twice.
            Frames(200);
            EXPECT_EQ(totals, std::vector<std::uint64_t>{1115});
            EXPECT_EQ(bonus->CurrentState(), Idling);
        }
}

// Fails after a while rather than at once, so the bonus is already held when the exception comes.
// The hold must end all the same.
static Engine::Routine FailingShow() {
    co_await Engine::Seconds(1);
    throw std::runtime_error("the show has no star");
}

// A feature must hear of every free spin, even if a retrigger is played by another bonus, and of each state
// only once, even if the bonus is paused in it.
TEST_F(FreeSpinBonusTest, AFeatureFollowsThemAndHoldsThemForItsShowAlone) {
    BuildBonus(false);
    FreeSpinsInPlay freeSpins;
    // Following the game rather than one bonus lets the same object go on with the bonus of the
    // retrigger.
    freeSpins.Follow(*game);
    int started = 0, entered = 0, ended = 0;
    freeSpins.Started.Add(game, [&] { ++started; });
    freeSpins.Ended.Add(game, [&] { ++ended; });
    freeSpins.StateAssigned.Add(game, [&](State state) {
        if (state == SpinningFinished) game->StartRoutine(freeSpins.HoldFor(FailingShow()));
    });
    freeSpins.StateEntered.Add(game, [&](State state) {
        if (state != RewardPaylines) return;
        ++entered;
        // Pauses the bonus directly and not through Hold, so Release has nothing of its own to
        // give back.
        freeSpins->Pause();
        freeSpins.Release();  // the feature does not hold anything, so nothing may resume
        EXPECT_TRUE(freeSpins->IsPaused());
        freeSpins->Resume();
    });
    EXPECT_FALSE(freeSpins);
    Start(1, {Spin(10, 1), Spin(100)});
    EXPECT_EQ(freeSpins, bonus);
    PlayToTheEnd();
    EXPECT_FALSE(freeSpins);
    // With no free spins in play, the game's current result is the answer.
    EXPECT_EQ(freeSpins.SpinInPlay(), game->CurrentSpinResult());
    EXPECT_EQ(totals, std::vector<std::uint64_t>{115});
    // Two bonuses of one spin each. A resume that announced RewardPaylines again would raise the
    // middle number above 2.
    EXPECT_EQ(std::tuple(started, entered, ended), std::tuple(2, 2, 2));
    // One for each failed show, as each of the two spins starts one.
    EXPECT_EQ(Engine::LoggedProblems().size(), 2u);
}

TEST_F(FreeSpinBonusTest, TheLastFeatureThatHoldsASpinResumesIt) {
    BuildBonus(false);
    FreeSpinsInPlay mystery, pearls;
    for (FreeSpinsInPlay* feature : {&mystery, &pearls}) feature->Follow(*game);
    // mystery holds first, in SpinningFinished, and pearls joins it when Evaluating is assigned.
    mystery.StateEntered.Add(game, [&](State state) {
        if (state == SpinningFinished) mystery.Hold();
    });
    pearls.StateAssigned.Add(game, [&](State state) {
        if (state == Evaluating) pearls.Hold();
    });
    // pearls is the later one to hold, so waiting for it is enough to find both holding.
    const auto holdBoth = [&] {
        while (!pearls.IsHolding()) Frames(1);
        EXPECT_TRUE(mystery.IsHolding());
    };
    Start(2, {Spin(10), Spin(100)});
    // Two free spins give two rounds: in the first mystery lets go before pearls, in the second it
    // is the other way round. After the first release, 60 frames must not move the bonus on.
    for (const auto& [first, last] : {std::pair(&mystery, &pearls), std::pair(&pearls, &mystery)}) {
        holdBoth();
        first->Release();
        Frames(60);
        EXPECT_EQ(bonus->CurrentState(), Evaluating);
        EXPECT_TRUE(bonus->IsPaused());
        last->Release();
        EXPECT_FALSE(bonus->IsPaused());
    }
    PlayToTheEnd();
    EXPECT_EQ(totals, std::vector<std::uint64_t>{115});
}

TEST_F(FreeSpinBonusTest, MissingResultsEndItWithWhatWasWon) {
    BuildBonus();
    // Five are awarded but only two have results, so the third cannot be played. The bonus must
    // still end and pay 5 + 10 + 100.
    Start(5, {Spin(10), Spin(100)});
    PlayToTheEnd();
    EXPECT_EQ(totals, std::vector<std::uint64_t>{115});
    // Has to stop the test if nothing was logged, since the next line reads the first entry.
    ASSERT_EQ(Engine::LoggedProblems().size(), 1u);
    EXPECT_NE(Engine::LoggedProblems()[0].find("Free spin 3 of 5"), std::string::npos);
}

TEST_F(FreeSpinBonusTest, MachineThatDoesNotDescribeThemHasNone) {
    // Build is used instead of BuildBonus, so the math model does not get the evaluation that
    // describes free spins. A configuration alone must not be enough to create the bonus.
    Build();
    Write("data", R"({"FreeSpinBonusConfig": {}})", "FreeSpins");
    game->BonusFactory().BuildBonuses({Engine::Content::FindData<BaseMachineConfig>("FreeSpins")});
    Frames(1);
    EXPECT_FALSE(game->BonusFactory().GetAvailableBonus<FreeSpinBonus>());
    EXPECT_EQ(Engine::LoggedProblems().size(), 1u);
}

}  // namespace
}  // namespace Slots
