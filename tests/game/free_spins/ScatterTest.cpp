/*
 * Checks how scatter symbols are announced when they land and how a scatter win is presented
 * afterwards. Build sets up a machine whose symbol "S" has a scatter controller and a short award
 * animation, and Spin plays one complete spin with a given outcome. The tests then listen to the
 * game's events, or run the presentation as a step after the spin or as a routine of its own.
 */
#include "game/free_spins/scatter/ScatterPresentationPostSpinProcess.h"
#include "game/reels/symbols/Symbol.h"
#include "game/slot/ScatterWinPresentation.h"
#include "game/slot/SpinController.h"
#include "game/spin_service/model/Wins.h"
#include "tests/game/slot/SmallMachineTest.h"

using namespace Engine;

namespace Slots {
namespace {

// A machine with the scatter "S", of which three win a bonus.
class ScatterTest : public SmallMachineTest {
protected:
    // Both arguments are pasted into the middle of a JSON object, so they must be empty or begin
    // with a comma. The templates are written before the machine that uses them is built.
    void Build(const std::string& controller = {}, const std::string& anticipation = {}) {
        Write("templates",
              R"({"Symbol": {"reelStripName": "S", "type": "Scatter"}, "Animator": "Shining",
                               "BonusSymbolScatterController": {"ScatterSymbolName": "S")" +
                  controller + R"(}, "PaylineSymbolPresentation": {}})",
              "Symbol_S");
        Write("animators",
              R"({"states": {"Idle": {}, "Awarding_Active": {"length": 0.5, "to": {"Idle": "end"}}}})",
              "Shining");
        // The text ends inside the innermost object, and the closing brackets follow after the
        // pasted anticipation settings.
        SmallMachineTest::Build(
            R"("anticipationConfig": {"anticipationConfigData": [{"mathModelNames": "Test.Base",
                                   "symbolReelStripName": "S", "symbolThreshold": 2)" +
            anticipation + "}]}");
    }

    // Returns when the reels stand still, or after 1200 frames at the latest.
    void Spin(const std::string& symbols, bool isFast = false) {
        game->SpinController().SpinReels();
        Frames(5);
        auto result = Result(symbols);
        // Set before the message is delivered, so the game gets the scatter wins together with the
        // symbols.
        result->ScatterResults = scatterResults;
        game->ReceivedMessage(result, 0, true);
        // The reels are told to stop only after the result has arrived, which makes them land on
        // it early.
        if (isFast) game->SpinController().StopReels();
        for (int i = 0; i < 1200 && game->ReelManager()->Spinning(); ++i) Frames(1);
    }

    // Stays unset unless a test fills it before Spin; it then goes along with each later spin too.
    SpinModel::List<SpinModel::ScatterResult> scatterResults;
};

TEST_F(ScatterTest, EachThatLandsRingsAndTheLastReelSoundsTheAlarm) {
    // Each digit of symbols belongs to one reel. In "11001" the third scatter lands on the last
    // reel and rings as 3, then both alarms follow. A fast stop leaves out rings but not the
    // alarms: "11001" keeps only the 3, and "11100" has none of the three.
    const struct {
        const char* symbols;
        std::string sounds;
        std::string controller = {}, anticipation = {};
        bool isFast = false;
    } cases[] = {
        {"11001", "1 2 3 all(0) more(0) "},
        {"11100", "1 2 3 all(0) more(0) "},
        {"11000", "1 2 "},
        {"00011", ""},  // after the fourth reel, three can no longer land
        {"11100", "1 2 3 ", "", ", \"skipScatterTriggerWinSfx\": true"},
        {"10000", "1 ", "", "", true},
        {"11001", "3 all(0) more(0) ", "", "", true},
        {"11100", "all(0) more(0) ", "", "", true},
        {"22200", "1 2 3 all(0) more(0) ",
         ", \"playAudioOnReelLandOnly\": true"},  // scatters that fill whole reels
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.symbols + c.controller + c.anticipation + (c.isFast ? " fast" : ""));
        // The listener below writes into a string of this round, so the game of the round before
        // must be gone.
        TheWorld().Reset();
        Build(c.controller, c.anticipation);
        Frames(2);
        std::string sounds;
        game->TriggeredEvent.Add(game, [&](const SlotGameEvent& event) {
            // Null if the event carries something other than this number type. The text then lacks
            // the number, so the comparison fails where one is expected.
            const auto* count = std::get_if<std::uint32_t>(&event.Params);
            const std::string number = count ? std::to_string(*count) : "";
            if (event.SlotGameEventType == SlotGameEventType::ScatterSymbolLand) sounds += number + " ";
            const bool isUnique = event.SlotGameEventType == SlotGameEventType::ScatterAllSymbolsLandUnique;
            if (isUnique || event.SlotGameEventType == SlotGameEventType::ScatterAllSymbolsLandShared)
                sounds += (isUnique ? "more" : "all") + (count ? "(" + number + ") " : " ");
        });
        for (int spin = 0; spin < 2; ++spin) {  // a second spin must start with new counts
            sounds.clear();
            Spin(c.symbols, c.isFast);
            // The alarm that belongs to the bonus waits for this call, so the sounds are compared
            // only after it and some more frames.
            game->LetBonusBegin();
            Frames(120);
            EXPECT_EQ(sounds, c.sounds);
        }
    }
}

TEST_F(ScatterTest, TheFanfareWaitsForWhatIsCelebratedBeforeTheBonus) {
    Build();
    int fanfares = 0;
    game->TriggeredEvent.Add(game, [&](const SlotGameEvent& event) {
        // The comparison counts as 1 or 0, so other events leave the number unchanged.
        fanfares += event.SlotGameEventType == SlotGameEventType::ScatterAllSymbolsLandUnique;
    });
    Spin("11100");
    Frames(120);
    // 120 frames after the reels have stopped there is still no fanfare, so it waits for the call
    // below and not for time to pass.
    EXPECT_EQ(fanfares, 0);
    game->LetBonusBegin();
    Frames(2);
    EXPECT_EQ(fanfares, 1);
}

TEST_F(ScatterTest, AWinIsOverWhenItsSymbolsHaveShone) {
    Build();
    // One scatter win is enough for the step to run; its content is not needed here.
    scatterResults = {{std::make_shared<SpinModel::ScatterResult>()}};
    auto& step = game->Host().Add<ScatterPresentationPostSpinProcess>();
    int completed = 0;
    step.ExecutionCompleted.Add(&step, [&](IPostSpinProcess*) { ++completed; });
    // No spin has brought a result yet, so there is nothing to present.
    EXPECT_FALSE(step.ShouldExecute());

    Spin("11100");
    EXPECT_TRUE(step.ShouldExecute());
    step.Execute();
    // The award animation is 0.5 long. After 20 frames it must still be running, after 40 it must
    // be over, and the step may report its end only then.
    Frames(20);
    EXPECT_EQ(completed, 0);
    Frames(20);
    EXPECT_EQ(completed, 1);

    // The result still claims a scatter win, but no reel shows the symbol. The step must report
    // its end anyway, or whatever waits for it would never go on.
    Spin("00000");
    step.Execute();
    Frames(3);
    EXPECT_EQ(completed, 2) << "a win without a symbol to show";
    EXPECT_EQ(LoggedProblems().back(), "error: Couldn't find any scatter symbols!");
}

TEST_F(ScatterTest, TheNextSpinEndsTheShow) {
    Build();
    Spin("11100");
    ScatterWinPresentation presentation(game);
    int completed = 0;
    presentation.PresentationCompleted.Add(&presentation, [&] { ++completed; });
    game->StartRoutine(presentation.Play(0.1f));
    // The symbols are collected as soon as the routine starts, without a frame in between.
    EXPECT_EQ(presentation.ActiveScatterSymbols().size(), 3u);
    // Announces a new start of the reels without spinning them, which is all that the presentation
    // has to react to.
    game->ReelManager()->ReelsStarted();
    Frames(60);
    // A show that was cut short does not count as completed, but it must let go of its symbols.
    EXPECT_EQ(completed, 0);
    EXPECT_TRUE(presentation.ActiveScatterSymbols().empty());
}

}  // namespace
}  // namespace Slots
