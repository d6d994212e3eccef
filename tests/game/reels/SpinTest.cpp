/*
 * Checks that spinning reels land exactly on the requested stops, at the right time and with the
 * right events, whatever the speed, row height and frame length. The helper Spin drives the world
 * frame by frame, gives the result and presses stop at chosen frames, and ExpectResult compares
 * the window and the symbol positions afterwards. Fixtures built on it record the events and the
 * landing times. Further tests cover changed strips, large symbols, upward spins, restored windows
 * and nudges. Time passes only through the frames that a test asks for, so no test waits in real
 * time.
 */
#include <random>

#include "game/reels/NudgeState.h"
#include "game/reels/ReelMotions.h"
#include "game/reels/ReelStripLocation.h"
#include "game/spin_service/model/SymbolReplacements.h"
#include "game/state/GameState.h"
#include "game/state/GlobalData.h"
#include "tests/game/reels/ReelsTest.h"

namespace Slots {
namespace {

class SpinTest : public ReelsTest {
protected:
    // The lengths of the frames, which are repeated.
    using Frames = std::vector<float>;

    // Spins until all reels are at rest. Returns false if they are still moving after a minute.
    static bool Spin(LegacyReelManager& reels, const std::vector<std::int32_t>& stops, const Frames& frames,
                     int framesToAnswer, int framesToStopPress = -1) {
        // The list of frames must not be empty and needs at least one length above zero, or
        // `passed` would not grow and the limit of 60 seconds would never end the loop.
        reels.SpinReels(reels.ReelConfig()->StartDelay(), reels.ReelConfig()->StaggerDelay());
        float passed = 0;
        for (std::size_t i = 0; reels.Spinning() && passed < 60; ++i) {
            // Both numbers are compared before the frame runs, so 0 means before the first frame.
            // A negative number never matches, which is how a test leaves out the stop press.
            if (int(i) == framesToAnswer) reels.AllowedToFinish(stops, passed);
            if (int(i) == framesToStopPress) reels.StopReels();
            const float frame = frames[i % frames.size()];
            Engine::TheWorld().Frame(frame);
            passed += frame;
        }
        return !reels.Spinning();
    }

    static void ExpectResult(const LegacyReelManager& reels, const std::vector<std::int32_t>& stops) {
        EXPECT_EQ(reels.GetVisibleReelWindow(), reels.GetReelWindowFromStops({stops.begin(), stops.end()}));
        // The positions are compared without tolerance and for the buffer rows too. A small error
        // that stayed after a landing could add up over many spins.
        for (const auto& reel : reels.Children())
            for (std::size_t row = 0; row < reel->Symbols().size(); ++row)
                EXPECT_EQ(reel->Symbols()[row]->Host().place.position,
                          Engine::Vector(reel->DefaultSymbolPositions()[row]));
    }
};

// The reels must show exactly the result of the spin service. Rounded distances can easily lead to one row
// too many or too few.
TEST_F(SpinTest, LandsExactlyOnTheResultAtAnySpeedRowHeightAndFrameLength) {
    // Steady frames, a constant quarter of a second, a frame of no length between others, and
    // uneven frames. A frame without length must neither move a reel nor confuse its landing.
    const std::vector<Frames> frameLengths{
        {1 / 60.f}, {1 / 144.f}, {0.25f}, {1 / 30.f, 0, 1 / 30.f, 0.25f}, {0.0161f, 0.0172f, 0.1f}};
    // 0 and 22 are the two ends of the strip. From 22 the window has to wrap and shows the entries
    // 22, 0 and 1.
    const std::vector<std::int32_t> stops{0, 22, 7, 21, 11};
    for (const int buffer : {1, 2})
        for (const float rowHeight : {1.f, 97.3f, 150.f})
            for (const float rowsPerSecond : {4.f, 10.f, 16.7f, 60.f, 1000.f}) {
                // At 1000 rows a second, a frame of 0.25 s passes 250 rows, which is more than ten
                // turns of the strip. The landing must then hit the right row although the reel
                // has jumped far beyond it.
                LegacyReelManager& reels =
                    Build({.buffer = buffer, .rowHeight = rowHeight, .speed = rowHeight * rowsPerSecond});
                // The same reels are used for all these spins, so anything left over from one spin
                // would show in the next. The press comes never, before the result, or four frames
                // after it.
                for (const Frames& frames : frameLengths)
                    for (const int stopPress : {-1, 0, 9}) {
                        SCOPED_TRACE(
                            fmt::format("buffer {}, row height {}, {} rows a second, frame {}, press {}",
                                        buffer, rowHeight, rowsPerSecond, frames[0], stopPress));
                        ASSERT_TRUE(Spin(reels, stops, frames, 5, stopPress));
                        ExpectResult(reels, stops);
                    }
            }
}

// A reel has to reach its result without slowing down to wait for the right row. The four speeds
// move 40 to 42.5 units a frame, so the frames meet the rows of 150 units at different offsets.
TEST_F(SpinTest, KeepsItsSpeedUntilItLands) {
    for (const float speed : {2400.f, 2450.f, 2500.f, 2550.f}) {
        LegacyReelManager& reels = Build({.speed = speed});
        const IReel& reel = *reels.GetReel(0);
        const auto height = [&] { return reel.Symbols().front()->Host().place.position.y; };
        reels.SpinReels(0, 0);
        reels.AllowedToFinish({0, 22, 7, 21, 11}, 0);
        // The loop tests the phase before each frame, so the last frame that it measures is the
        // one in which the reel leaves the spinning phase.
        while (reel.CurrentMotionPhase() == ReelStates::Spinning) {
            const float before = height();
            Engine::TheWorld().Frame(1 / 60.f);
            // At speed 2400 the symbol sinks by 40. If a new row came in, the first symbol is 150
            // higher instead, which gives 40 - 150 + 150 = 40 again. Without the remainder, an
            // ordinary frame would give 190.
            const float way = std::fmod(before - height() + 150, 150.f);  // a row may have come in
            // Just under half of the usual way is still accepted: at speed 2400 more than 19.6 of
            // 40 units.
            EXPECT_GT(way, speed / 60 * 0.49f);
        }
    }
}

TEST_F(SpinTest, LandsExactlyOnTheResultWhateverHappens) {
    // The seed is fixed, so a failure comes back in the next run with the same standard library,
    // and the trace tells which machine and spin it was.
    std::mt19937 random(7);
    const auto number = [&](double from, double to) {
        return float(std::uniform_real_distribution(from, to)(random));
    };
    const auto integer = [&](int from, int to) { return std::uniform_int_distribution(from, to)(random); };
    for (int machine = 0; machine < 40; ++machine) {
        const float rowHeight = number(0.5, 300);
        // Members in braces are initialized in their written order, so each one gets the same draw
        // in every run. Moving or adding a draw changes all machines that follow.
        const Shape shape{.reels = integer(1, 6),
                          .rows = integer(1, 5),
                          .buffer = integer(1, 3),
                          .rowHeight = rowHeight,
                          .speed = rowHeight * number(3, 100),
                          .spinTime = number(0, 1),
                          .startDelay = number(0, 0.1),
                          .stagger = number(0, 0.2)};
        LegacyReelManager& reels = Build(shape);
        for (int spin = 0; spin < 10; ++spin) {
            Frames frames;
            // Nine of ten frames last 4 to 40 milliseconds. The tenth is either a hitch of a
            // quarter of a second or has no length.
            for (int i = 0; i < 50; ++i)
                frames.push_back(integer(0, 9) ? number(0.004, 0.04) : integer(0, 1) ? 0.25f : 0);
            std::vector<std::int32_t> stops;
            for (int i = 0; i < shape.reels; ++i) stops.push_back(integer(0, kStripLength - 1));
            SCOPED_TRACE(fmt::format("machine {}, spin {}", machine, spin));
            // The result and the press may come in any order. About a third of the presses have a
            // negative frame and therefore never happen.
            ASSERT_TRUE(Spin(reels, stops, frames, integer(0, 60), integer(-30, 60)));
            ExpectResult(reels, stops);
        }
    }
}

// ---- Events of a spin ----

class SpinEventsTest : public SpinTest {
protected:
    // Records the events of one spin in the order in which they are heard. The listeners write
    // into a local list, so all of them must be removed before the function returns; a listener
    // that stayed would write into a list that is gone.
    std::vector<std::string> EventsOfSpin(LegacyReelManager& reels) {
        std::vector<std::string> heard;
        const auto listen = [&](Engine::Event<>& event, const char* name) {
            event.Add(this, [&heard, name] { heard.push_back(name); });
        };
        const auto listenToReel = [&](Engine::Event<IReel*>& event, const char* name) {
            event.Add(this,
                      [&heard, name](IReel* reel) { heard.push_back(name + std::to_string(reel->Index())); });
        };
        listen(reels.ReelsStarted, "started");
        listenToReel(reels.ReelSpinStarted, "scrolls ");
        listen(reels.ReelsAllowedToStop, "result");
        listen(reels.ReelsReadyToStop, "all could stop");
        listenToReel(reels.ReelPostSpin, "has result ");
        listenToReel(reels.ReelBounce, "bounces ");
        listenToReel(reels.ReelStopped, "stopped ");
        // When this event arrives, the spin must already be over for whoever asks, so that a
        // listener may start the next one. The window that it carries includes the buffers: 3
        // visible rows and 2 more.
        reels.ReelsStopped.Add(this, [&](const ReelWindow& window) {
            heard.push_back("all stopped");
            EXPECT_EQ(window, reels.GetReelWindow());
            EXPECT_EQ(window[0].size(), 5u);
            EXPECT_FALSE(reels.Spinning());
        });
        // The result comes at frame 10, after about 0.17 s and thus before the spin time of 0.3 s
        // is over. That is why "result" is expected before "all could stop".
        EXPECT_TRUE(Spin(reels, {3, 4}, {1 / 60.f}, 10));
        for (Engine::Event<>* event :
             {&reels.ReelsStarted, &reels.ReelsAllowedToStop, &reels.ReelsReadyToStop})
            event->RemoveListenersOf(this);
        for (Engine::Event<IReel*>* event :
             {&reels.ReelSpinStarted, &reels.ReelPostSpin, &reels.ReelBounce, &reels.ReelStopped})
            event->RemoveListenersOf(this);
        reels.ReelsStopped.RemoveListenersOf(this);
        return heard;
    }
};

TEST_F(SpinEventsTest, ComeInOrder) {
    LegacyReelManager& reels = Build({.reels = 2});
    const std::vector<std::string> whole{"started",        "scrolls 0",    "scrolls 1", "result",
                                         "all could stop", "has result 0", "bounces 0", "stopped 0",
                                         "has result 1",   "bounces 1",    "stopped 1", "all stopped"};
    EXPECT_EQ(EventsOfSpin(reels), whole);
    // The second spin starts from what the first one left and must not differ from it.
    EXPECT_EQ(EventsOfSpin(reels), whole);

    // There is no reel 9, and its number must do no harm. The locked reel reports that it stopped
    // as soon as the others scroll, before any result, and has no other event. "all could stop" is
    // missing in such a spin.
    reels.LockReels({0, 9});
    const ReelWindow before = reels.GetReelWindow();
    const std::vector<std::string> withLocked{"started",      "scrolls 1", "stopped 0", "result",
                                              "has result 1", "bounces 1", "stopped 1", "all stopped"};
    EXPECT_EQ(EventsOfSpin(reels), withLocked);
    // The locked reel keeps its whole window, although the result has a stop for it.
    EXPECT_EQ(reels.GetReelWindow()[0], before[0]);

    // The routine that was waiting for the locked reel must have ended with its spin.
    reels.UnlockAllReels();
    EXPECT_EQ(EventsOfSpin(reels), whole);
}

// ---- The time of landing ----

class StopTimeTest : public SpinTest {
protected:
    // Returns the seconds from the start until each reel lands. The result comes after half a second.
    std::vector<float> Landings(LegacyReelManager& reels, int framesToStopPress = -1) {
        std::vector<float> landings;
        const double start = Engine::Time().game;
        reels.ReelPostSpin.Add(this, [&](IReel*) { landings.push_back(float(Engine::Time().game - start)); });
        EXPECT_TRUE(Spin(reels, {1, 2, 3}, {1 / 60.f}, 30, framesToStopPress));
        reels.ReelPostSpin.RemoveListenersOf(this);
        return landings;
    }
    // The tolerance is about four frames of a sixtieth of a second. The sizes are checked first,
    // since a missing landing would otherwise make the loop read past the end.
    static void ExpectAbout(const std::vector<float>& actual, const std::vector<float>& expected) {
        ASSERT_EQ(actual.size(), expected.size());
        for (std::size_t i = 0; i < expected.size(); ++i) EXPECT_NEAR(actual[i], expected[i], 0.07);
    }
};

TEST_F(StopTimeTest, FollowsTheConfigurationTheServerAndThePlayer) {
    // 0.3 s to start all three reels, 1 s of scrolling, 0.2 s between two landings, and 0.1 s to bring in
    // four rows.
    LegacyReelManager& reels = Build(
        {.reels = 3, .rowHeight = 100, .speed = 4000, .spinTime = 1, .startDelay = 0.1f, .stagger = 0.2f});
    // The first reel lands after 0.3 + 1 + 0.1 = 1.4 s, and each further one 0.2 s later.
    ExpectAbout(Landings(reels), {1.4f, 1.6f, 1.8f});
    // A press drops the rest of the spin time and the stagger, so only the 0.1 s for the rows
    // remain: 1 + 0.1 = 1.1 s. A press at the very start still has to wait for the result at 0.5
    // s, which gives 0.6 s below.
    ExpectAbout(Landings(reels, 60), {1.1f, 1.1f, 1.1f});  // the player presses stop after a second
    // The player presses stop before the result is known.
    ExpectAbout(Landings(reels, 0), {0.6f, 0.6f, 0.6f});

    // The last reel lands at 1.8 + 1 = 2.8 s; if both additions counted, it would be 3.3 s.
    reels.ReelsAllowedToStop.Add(this, [&] {  // suspense: only the longer addition counts
        reels.GetReel(2)->IncrementSpinTime(1);
        reels.GetReel(2)->IncrementSpinTime(0.5f);
    });
    ExpectAbout(Landings(reels), {1.4f, 1.6f, 2.8f});
    reels.ReelsAllowedToStop.RemoveListenersOf(this);

    GlobalData::Instance()->MasterDictionary =
        GlobalData::Members{{"AutoSpinConfiguration", R"({"enableAutoSpinStops": true})"}};
    TheGameState().IsAutoSpinMode = true;
    // The result at 0.5 s, the quarter of a second and 0.1 s for the rows make 0.85 s for all
    // reels, without a stagger.
    ExpectAbout(Landings(reels), {0.85f, 0.85f, 0.85f});  // a quarter of a second after the result
    // The game state is global and would otherwise change the landing times of later tests.
    TheGameState().IsAutoSpinMode = false;
}

// ---- Strips ----

TEST_F(SpinTest, AResultMayHaveStripsOfItsOwn) {
    LegacyReelManager& reels = Build({.reels = 2});
    const auto first = reels.CurrentReelSet(), other = ReelSet("Other", 3);
    // The strips change while the reels are already starting, so the landing has to use the new
    // ones. The set has one strip more than there are reels.
    reels.ReelsStarted.Add(this, [&] { reels.ApplyReelSet(other, false); });
    ASSERT_TRUE(Spin(reels, {5, 22}, {1 / 60.f}, 10));
    // Both reels show names of the other set, and the second one wraps from entry 22 to 0.
    // CurrentReelSet nevertheless still answers the set that Build applied.
    EXPECT_EQ(reels.GetVisibleReelWindow(),
              ReelWindow({{"Other0.5", "Other0.6", "Other0.7"}, {"Other1.22", "Other1.0", "Other1.1"}}));
    EXPECT_EQ(reels.CurrentReelSet(), first);
    std::erase_if(Engine::LoggedProblems(),  // these symbols have no templates
                  [](const std::string& line) { return line.starts_with("warning: Unable to find bundle"); });
    // The surplus strip leads to a warning only, and the spin goes on.
    EXPECT_EQ(Engine::LoggedProblems(),
              std::vector<std::string>{"warning: Mismatching reels and reelstrip count. 2/3"});
    // Three stops do not fit two reels, so there is no window to expect.
    EXPECT_EQ(reels.GetReelWindowFromStops({1, 2, 3}), std::nullopt);
}

TEST_F(SpinTest, TheWindowThatIsExpectedHasWhatReplacesTheResult) {
    LegacyReelManager& reels = Build({.reels = 2});
    RecordMap<SpinModel::Text> rows;
    rows["1"] = "WILD";
    SpinModel::ReelWindowReplacementResult laid;
    laid.Replacements = SpinModel::Replacements{std::nullopt, rows};
    reels.SetReelWindowSymbolReplacement(laid);
    // The replacement already counts in the window that is computed from the stops, before
    // anything spins. Otherwise a comparison with the landed reels, as at the end of this test,
    // would fail for every replaced symbol.
    const auto expected = reels.GetReelWindowFromStops({5, 2});
    EXPECT_EQ(expected.value()[1][1], "WILD");
    ASSERT_TRUE(Spin(reels, {5, 2}, {1 / 60.f}, 10));
    EXPECT_EQ(reels.GetVisibleReelWindow(), expected);
}

// A run of equal symbols just below the result becomes a large symbol, which must not be cut.
TEST_F(SpinTest, ARunBelowTheResultIsNotCut) {
    const std::vector<std::string> strip{"a", "b", "c", "L", "L", "d", "M", "M", "M", "e"};
    // Stop 0 shows a, b, c, and the run of two L begins in the row below. With splicing, the
    // window begins at c instead; entries 2 to 4 are c, L, L, which holds the run whole. If only M
    // is named as large, the run of L does not matter and a stays on top. Where large symbols may
    // land in part, a stays as well, but two rows are added.
    const struct {
        std::int32_t stop;
        std::string layout;
        std::string top;  // the symbol in the uppermost row
        int addedRows;
    } cases[] = {
        {0, R"(, "spliceForLargeSymbols": true)", "c", 0},
        {0, R"(, "spliceForLargeSymbols": true, "gaurenteedLargeSymbolNames": ["M"])", "a", 0},
        {3, R"(, "spliceForLargeSymbols": true)", "L", 0},  // the run is as high as the window
        {0, R"(, "spliceForLargeSymbols": true, "canLargeSymbolsPartiallyLand": true)", "a", 2},
        {0, "", "a", 0},
    };
    for (const auto& [stop, layout, top, addedRows] : cases) {
        SCOPED_TRACE(layout);
        Shape shape{.reels = 1};
        shape.layout = layout;
        LegacyReelManager& reels = Build(shape);
        IReel& reel = *reels.GetReel(0);
        reel.SetReelStrip(strip);
        // The location has a length of its own, which must become 10 like the new strip instead of
        // the 23 of the strips from Build.
        reel.ResetReelStripLocation(std::uint32_t(strip.size()));
        ASSERT_TRUE(Spin(reels, {stop}, {1 / 60.f}, 10));
        EXPECT_EQ(reels.GetVisibleReelWindow()[0][0], top);
        EXPECT_EQ(reel.SymbolsAddedDuringSplice(), addedRows);
    }
}

// The window lists its rows in the opposite order here. The last row has the largest y and is
// therefore the highest on the screen, so from top to bottom the player still reads 22, 0, 1,
// starting with the stop.
TEST_F(SpinTest, AReelMayTurnUpwards) {
    LegacyReelManager& reels = Build({.reels = 1});
    IReel& reel = *reels.GetReel(0);
    reel.SetSpinDirection(SpinDirection::Up);
    ASSERT_TRUE(Spin(reels, {22}, {1 / 60.f}, 10));
    EXPECT_EQ(reels.GetVisibleReelWindow()[0],
              std::vector<std::string>({"First0.1", "First0.0", "First0.22"}));
    EXPECT_GT(reel.VisibleSymbols()[2]->Host().place.position.y,
              reel.VisibleSymbols()[0]->Host().place.position.y);
}

// ---- After a spin ----

TEST_F(SpinTest, ASavedWindowComesBack) {
    LegacyReelManager& reels = Build({.reels = 2});
    // Taken with the buffer rows, because ApplyReelWindow sets these too. The spin that follows
    // makes sure that the reels show something else before the window is restored.
    const ReelWindow saved = reels.GetReelWindow();
    ASSERT_TRUE(Spin(reels, {1, 2}, {1 / 60.f}, 10));
    int applied = 0;
    reels.ReelWindowApplied.Add(this, [&] { ++applied; });
    // The positions are given apart from the names, as a saved window need not match the strips at
    // these places.
    reels.ApplyReelWindow(saved, {4, 5});
    EXPECT_EQ(reels.GetReelWindow(), saved);
    EXPECT_EQ(reels.GetReel(1)->ReelStripLocation().CurrentIndex(), 5u);
    EXPECT_EQ(applied, 1);
    for (const Symbol* symbol : reels.GetVisibleSymbols()) EXPECT_TRUE(symbol->Host().IsActiveInHierarchy());

    Symbol* guest = SymbolPool().GetSymbol("Guest");
    // Row 2 counts the buffer row on top, so the guest appears as the second of the three visible
    // rows, between the saved rows 1 and 3.
    reels.GetReel(1)->ReplaceSymbol(2, guest);
    EXPECT_EQ(reels.GetVisibleReelWindow()[1], std::vector<std::string>({saved[1][1], "Guest", saved[1][3]}));
    EXPECT_EQ(guest->ReelWindowIndex(), 2u);

    // A window that does not fit is refused as a whole: not even the first reel's part may count
    // as applied, so the event does not come a second time.
    reels.ApplyReelWindow({saved[0]}, {0});  // too few reels, so nothing changes
    EXPECT_EQ(reels.GetVisibleReelWindow()[1][1], "Guest");
    EXPECT_EQ(applied, 1);
}

// Without nudgeConfigs the reel must report the end at once, even for a nudge that asks for a row,
// and must not enter another phase.
TEST_F(SpinTest, AReelThatCannotBeNudgedKeepsNobodyWaiting) {
    IReel& reel = *Build({.reels = 1}).GetReel(0);
    int finished = 0;
    reel.NudgeFinished.Add(this, [&](IReel*) { ++finished; });
    reel.NudgeStart({0, 1});
    EXPECT_EQ(finished, 1);
    EXPECT_EQ(reel.CurrentMotionPhase(), ReelStates::Idle);
}

// The reel starts at position 22, and both numbers of the nudge are subtracted from it on the
// circle of 23: {0, 2} gives 20, {-1, 0} gives 23 and thus 0, and {-1, 2} gives 22 + 1 - 2 = 21.
TEST_F(SpinTest, AReelCanBeNudged) {
    const struct {
        NudgeState nudge;
        float rows;  // how many rows the reel moves up during the nudge
        std::uint32_t index;
    } cases[] = {{{0, 2}, -2, 20}, {{-1, 0}, 1, 0}, {{-1, 2}, 1, 21}, {{0, 0}, 0, 22}};
    for (const auto& [nudge, rows, index] : cases) {
        Shape shape{.reels = 1, .rowHeight = 100};
        // The curve is a straight line, so the way at half of the time is half of the whole way.
        shape.window =
            R"(, "nudgeConfigs": {"nudgeTime": 0.5, "parametricPositionCurve": [[0, 0], [1, 1, "linear"]]})";
        LegacyReelManager& reels = Build(shape);
        IReel& reel = *reels.GetReel(0);
        reel.ReelStripLocation().SetIndex(22);
        const float start = reel.Host().place.position.y;
        int finished = 0;
        reel.NudgeFinished.Add(this, [&](IReel*) { ++finished; });
        reel.NudgeStart(nudge);
        Engine::TheWorld().Frame(0.25f);
        // Half of the 0.5 s has passed, and a row is 100 high, so each row of the nudge counts 50:
        // two rows down are 100 units below the start.
        EXPECT_FLOAT_EQ(reel.Host().place.position.y, start + 50 * rows);
        Engine::TheWorld().Frame(0.25f);
        // One frame more than the nudge lasts, which also shows that the end is reported only
        // once.
        Engine::TheWorld().Frame(0.25f);
        EXPECT_EQ(finished, 1);
        // The reel itself returns to its place, and only the strip position keeps the movement.
        // Otherwise each nudge would shift the reel further away from its window.
        EXPECT_EQ(reel.Host().place.position.y, start);
        EXPECT_EQ(reel.ReelStripLocation().CurrentIndex(), index);
        EXPECT_EQ(reel.CurrentMotionPhase(), ReelStates::Reset);
    }
}

}  // namespace
}  // namespace Slots
