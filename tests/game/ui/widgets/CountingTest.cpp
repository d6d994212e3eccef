/*
 * Runs numbers up and down on labels and checks what is shown on the way, at the end, and when a
 * count is cut short. AnimateLabelCounting is stopped, restarted, switched off and left without
 * its protocol; whatever happens, a count that ends must show its exact last value and report it
 * once. AnimateTextCounting gets a shorter check of the same kind. CountingText has no label here:
 * it tells its steps through events, which the fixture joins into one string.
 */
#include "engine/ui/Label.h"
#include "game/ui/widgets/AnimateLabelCounting.h"
#include "game/ui/widgets/AnimateTextCounting.h"
#include "game/ui/widgets/CountingText.h"
#include "tests/support/ScreenTest.h"

namespace Slots {
namespace {

using Engine::SceneObject;

// This is 2^53 + 1. On its way through a double it would become 9,007,199,254,740,992, so the last
// digit shows whether the end was taken from the integer.
constexpr std::int64_t kHuge = 9'007'199'254'740'993;  // a `double` cannot hold this number exactly

class CountingTest : public Engine::ScreenTest {
protected:
    void Finished() { ++_finished; }
    std::string Shown() const { return _object.Get<Engine::Label>()->Text(); }

    // Has to stay above _counting: members are initialised in the order of their declaration, and
    // the next one reads from this object.
    SceneObject& _object = Place(R"({"size": [300, 60], "Label": {"text": "-", "style": "Button"},
                                     "AnimateLabelCounting": {}})");
    AnimateLabelCounting& _counting = *_object.Get<AnimateLabelCounting>();
    int _finished = 0;
};

TEST_F(CountingTest, ACountEndsAtItsExactValueHoweverItIsCutShort) {
    const auto start = [&](std::int64_t from, std::int64_t to, float seconds) {
        _counting.StartAnimatingWithCallback(from, to, seconds, [this] { Finished(); });
    };
    start(0, 1'000'000, 2);
    EXPECT_EQ(Shown(), "0");
    // 60 frames are one of the two seconds, so half of the million is shown.
    Frames(60);
    EXPECT_EQ(Shown(), "500,000");
    EXPECT_EQ(_finished, 0);
    Frames(61);
    EXPECT_EQ(Shown(), "1,000,000");
    // A further second after the end must not report it again.
    Frames(60);
    EXPECT_EQ(_finished, 1);

    start(0, kHuge, 2);  // skipped
    Frames(10);
    // Stopping jumps to the end and reports it. The second call finds nothing running and must not
    // raise the count from 2 to 3.
    _counting.StopAnimating();
    EXPECT_EQ(Shown(), "9,007,199,254,740,993");
    _counting.StopAnimating();
    EXPECT_EQ(_finished, 2);

    start(0, 500, 2);  // restarted
    Frames(10);
    // The new count replaces the running one, whose callback is dropped: only one more end is
    // reported, at 100.
    start(200, 100, 1);
    Frames(62);
    EXPECT_EQ(Shown(), "100");
    EXPECT_EQ(_finished, 3);

    start(0, 700, 1);  // switched off in between
    Frames(20);
    // Nothing is reported while the label is off. The 62 frames after its return are enough for
    // the whole second, so the check does not depend on where the count goes on.
    _object.SetActive(false);
    Frames(100);
    EXPECT_EQ(_finished, 3);
    _object.SetActive(true);
    Frames(62);
    EXPECT_EQ(Shown(), "700");
    EXPECT_EQ(_finished, 4);

    start(0, 800, 1);
    Frames(200, 0);  // frames in which no time passes
    EXPECT_EQ(Shown(), "0");
    // Equal ends and a duration of zero both finish within the call, without a frame. These two
    // raise the count from 4 to 6; the count to 800 was replaced and adds nothing.
    start(5, 5, 1);
    start(0, 9, 0);
    EXPECT_EQ(Shown(), "9");
    EXPECT_EQ(_finished, 6);
}

// The callback starts a new count on the same component while the first is just ending. What the
// first does to finish must not wipe out the second or its callback.
TEST_F(CountingTest, ACountMayBeginTheNextOneWhenItEnds) {
    _counting.StartAnimatingWithCallback(
        0, 10, 0.1f, [this] { _counting.StartAnimatingWithCallback(10, 30, 0.1f, [this] { Finished(); }); });
    Frames(20);
    EXPECT_EQ(Shown(), "30");
    EXPECT_EQ(_finished, 1);
}

TEST_F(CountingTest, TheLabelPulsesAndHasItsSizeAgainAfterwards) {
    _object.SetScale({2, 2});
    float largest = 0;
    _counting.StartAnimating(0, 100, 1);
    for (int i = 0; i < 90; ++i) Frames(1), largest = std::max(largest, _object.place.scale.x);
    // The pulse is relative to the label's own size: at a scale of 2 it grows to about 2.15 and
    // then returns to 2 exactly.
    EXPECT_NEAR(largest, 2.15, 0.02);
    EXPECT_EQ(_object.place.scale, (Engine::Vector{2, 2}));

    _counting.StartAnimating(0, 100, 1);
    Frames(3);
    EXPECT_GT(_object.place.scale.x, 2);
    // Switching off in the middle of a pulse has to restore the size at once, or the enlarged
    // scale would be taken for the normal one later.
    _object.SetActive(false);
    EXPECT_EQ(_object.place.scale, (Engine::Vector{2, 2}));
    _object.SetActive(true);
    Frames(3);
    EXPECT_GT(_object.place.scale.x, 2);  // the label still pulses
}

class Writer : public Engine::Component, public IAnimateLabelCountingProtocol {
public:
    void AnimateTextFinished(AnimateLabelCounting&) override { ++finished; }
    // Gives its own text below 50. Without a value, the component writes the number itself, which
    // is why the end appears as 100.
    std::optional<std::string> UpdateFormatText(AnimateLabelCounting&, std::int64_t value) override {
        return value < 50 ? std::optional("few") : std::nullopt;
    }
    int finished = 0;
};

TEST_F(CountingTest, AProtocolWritesTheNumbersAsLongAsItIsThere) {
    SceneObject& other = Place("{}");
    auto& writer = other.Add<Writer>();
    _counting.StartAnimating(0, 100, 1, &writer);
    EXPECT_EQ(Shown(), "few");
    Frames(62);
    EXPECT_EQ(Shown(), "100");
    EXPECT_EQ(writer.finished, 1);

    _counting.StartAnimating(0, 100, 1, &writer);
    // The protocol vanishes while the count still holds on to it. The count has to go on to its
    // end without calling it and without logging a problem.
    Engine::TheWorld().DestroyNow(other);
    Frames(62);
    EXPECT_EQ(Shown(), "100");
    EXPECT_EQ(Engine::LoggedProblems(), std::vector<std::string>());
}

TEST_F(CountingTest, AnOlderLabelNeverShowsMoreThanTheEnd) {
    SceneObject& object = Place(R"({"AnimateTextCounting": {"Text": "Coins"}, "children": {
        "Coins": {"size": [300, 60], "Label": {"style": "Button"}}}})");
    auto& counting = *object.Get<AnimateTextCounting>();
    const auto shown = [&] { return object.Find("Coins")->Get<Engine::Label>()->Text(); };
    counting.StartAnimating(100, 0, 1);
    Frames(30);
    EXPECT_EQ(shown(), "50");

    auto protocol = std::make_shared<AnimateTextCountingProtocol>();
    protocol->onUpdateFormatText = [](auto&, std::int64_t value) { return std::to_string(value) + " coins"; };
    protocol->onAnimateTextFinished = [this](auto&) { Finished(); };
    counting.StartAnimating(100, 0, 1, protocol);
    // The same count down showed 50 halfway when it had no protocol; with one, the very first text
    // already carries the end, 0.
    EXPECT_EQ(shown(), "0 coins");
    Frames(62);
    EXPECT_EQ(_finished, 1);
}

// ---- CountingText ----

class CountingTextTest : public Engine::WorldTest {
protected:
    CountingTextTest() {
        _counting.TextUpdated().Add(&_counting, [this](const std::string& text) { _told += text + ' '; });
        _counting.FinishedCounting().Add(&_counting, [this] { _told += "finished "; });
        // Lets the component have its first frame, then drops whatever it told by itself, so each
        // test begins with an empty record.
        Frames(1);
        _told.clear();
    }
    std::string Told() { return std::exchange(_told, {}); }

    CountingText& _counting = *Place(R"({"CountingText": {"duration": 1, "endValue": 1000,
                                         "secondsBetweenCountUpdate": 0.25}})")
                                   .Get<CountingText>();
    std::string _told;
};

TEST_F(CountingTextTest, ItTellsEachStepAndThenTheExactEnd) {
    _counting.StartCounting();
    Frames(80);
    // The end appears twice: once as the last step of 250, and once more as the exact value right
    // before the finish.
    EXPECT_EQ(Told(), "0 250 500 750 1,000 1,000 finished ");

    _counting.SetEndValue(kHuge);
    _counting.SetDuration(0);
    _counting.StartCounting();
    Frames(2);
    EXPECT_EQ(Told(), "0 9,007,199,254,740,993 finished ");
}

TEST_F(CountingTextTest, ASecondStartTakesThePlaceOfTheFirstAndCanBeSkipped) {
    _counting.StartCounting();
    Frames(20);
    _counting.StartCounting();
    Frames(2);
    // The first step of 250 is told soon after the 0, and the next one 0.25 seconds later. 20
    // frames, a third of a second, therefore reach 500, and two frames after the restart reach
    // 250.
    EXPECT_EQ(Told(), "0 250 500 0 250 ");
    EXPECT_TRUE(_counting.CurrentlyCounting());
    _counting.FinishCounting();
    EXPECT_FALSE(_counting.CurrentlyCounting());
    Frames(200);
    // Skipping tells the end but not that the count has finished. In the 200 frames that follow,
    // neither of the two counts may speak up again.
    EXPECT_EQ(Told(), "1,000 ");
}

}  // namespace
}  // namespace Slots
