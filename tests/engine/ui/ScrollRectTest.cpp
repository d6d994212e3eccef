/*
 * Checks how a ScrollRect turns drags, flicks, wheel turns and scrollbar moves into the position
 * of its content. The fixture builds one view and finds its parts once; each test then feeds input
 * in pixels, runs frames, and reads back the content's y position. The view is 500 high and its
 * content 1500, so that position rests between 0 at the top and 1000 at the bottom. Pixels count
 * downwards, so a finger that moves up has a falling y while the position grows. Distances for a
 * drag include kSlip, since that part of the way does not move the content.
 */
#include "engine/ui/ScrollRect.h"

#include "engine/input/Pointers.h"
#include "engine/ui/Button.h"
#include "engine/ui/Rectangle.h"
#include "engine/ui/Scrollbar.h"
#include "tests/support/ScreenTest.h"

namespace Engine {
namespace {

// A view of 400 by 500 units. Its content is 400 by 1500, and its pivot is at the top.
constexpr const char* kView = R"({
    "size": [400, 500], "Image": "panel", "Mask": {}, "ScrollRect": {"horizontal": false},
    "children": {
        "Content": {"at": "top wide", "size": [0, 1500], "children": {
            "Caption": {"at": "top", "size": [300, 100], "Image": "button", "Button": {}},
            "Lower": {"at": "top", "move": [0, -700], "size": [300, 100], "Image": "button", "Button": {}}
        }},
        "More": {"at": "bottom right", "size": [40, 40], "Image": "button", "Button": {}}
    }
})";

// The first part of a finger's way only tells a drag from a press.
constexpr float kSlip = Pointers::kDragThreshold;

// The members are initialized in the order of their declaration, and each one needs those before
// it. _middle is worked out once, which is enough because the tests move the content and not the
// view.
class ScrollRectTest : public ScreenTest {
protected:
    float Position() const { return _content.place.position.y; }
    // Drags and then holds still.
    void Drag(float up, int frames = 10) {
        // The way is cut into equal steps, so the finger has a speed while it moves. The 60 still
        // frames afterwards let that speed die away, so that a later release does not fling the
        // content. The finger stays down: the caller has to release it at the same end point.
        Press(_middle);
        for (int i = 1; i <= frames; ++i) Move(_middle - Vector{0, up * float(i) / float(frames)});
        Frames(60);
    }

    SceneObject& _view = Place(kView);
    ScrollRect& _scroll = *_view.Get<ScrollRect>();
    SceneObject& _content = *_scroll.Content();
    const Vector _middle = PixelOf(_view);
};

TEST_F(ScrollRectTest, TheContentFollowsTheFingerAndSpringsBackFromItsEdges) {
    Drag(200 + kSlip);
    EXPECT_NEAR(Position(), 200, 0.01);
    Release(_middle - Vector{0, 200 + kSlip});
    Frames(30);
    EXPECT_NEAR(Position(), 200, 0.01);  // without inertia, because the finger held still

    // The content stands at 200, so 300 units down would take it to -100. Beyond the edge it
    // resists, and those 100 units show as only about half.
    Drag(-300 - kSlip);  // 100 units too far
    EXPECT_NEAR(Position(), -49.55, 0.01);
    Release(_middle + Vector{0, 300 + kSlip});
    Frames(60);
    EXPECT_NEAR(Position(), 0, 0.01);
    // The spring has to end in complete rest. A remaining speed would keep the content creeping.
    EXPECT_EQ(_scroll.Velocity(), Vector());
}

TEST_F(ScrollRectTest, ItCoastsAndATouchStopsIt) {
    _scroll.SetVelocity({0, 1000});
    Frames(60);
    // After one second 13.5 percent of the speed is left. A steady decay at that rate covers 1000
    // * (1 - 0.135) / ln(1 / 0.135), or about 432 units. The wide tolerance for the position
    // leaves room for the error of moving frame by frame.
    EXPECT_NEAR(_scroll.Velocity().y, 135, 1);
    EXPECT_NEAR(Position(), 432, 10);

    Press(_middle);
    const float stopped = Position();
    Frames(10);
    EXPECT_EQ(Position(), stopped);
    Release(_middle);

    // Disabling has to drop the speed. If it were kept, the content would glide on from where it
    // stopped as soon as the component is enabled again.
    _scroll.SetVelocity({0, 1000});
    _scroll.SetEnabled(false);
    _scroll.SetEnabled(true);
    Frames(10);
    EXPECT_EQ(Position(), stopped);
}

TEST_F(ScrollRectTest, AFrameWithoutTimeHurtsNothing) {
    Press(_middle);
    Move(_middle - Vector{0, 50});
    // The second argument makes these frames last no time at all. A speed taken as distance by
    // time would divide by zero here, and an infinite or undefined speed would then spoil the
    // position for good.
    Frames(2, 0);
    Move(_middle - Vector{0, 100 + kSlip});
    Frames(2, 0);
    EXPECT_NEAR(Position(), 100, 0.01);
    EXPECT_TRUE(std::isfinite(_scroll.Velocity().y));
    Release(_middle - Vector{0, 100 + kSlip});
    Frames(2, 0);
    EXPECT_TRUE(std::isfinite(Position()));
}

TEST_F(ScrollRectTest, DraggingAButtonScrollsInsteadOfPressingIt) {
    Button& button = *_content.Find("Caption")->Get<Button>();
    int clicks = 0;
    // The lambda refers to a local counter, so the button must not be clicked after this test's
    // body has ended.
    button.OnClick().Add(&button, [&] { ++clicks; });
    const Vector at = PixelOf(button.Host());
    Press(at);
    EXPECT_TRUE(button.IsPressed());
    Move(at - Vector{0, 5});
    EXPECT_EQ(Position(), 0);  // a small movement is not a drag
    // The way is now long enough for a drag, so the view takes the finger over from the button.
    // The button is let go at once and not only at the release, and the content moves by the 30
    // units beyond the threshold.
    Move(at - Vector{0, 30 + kSlip});
    EXPECT_FALSE(button.IsPressed());
    EXPECT_EQ(Position(), 30);
    Release(at - Vector{0, 30 + kSlip});
    EXPECT_EQ(clicks, 0);

    // Back to the top, so that the button lies at its first place again and `at` is valid for the
    // press below.
    _scroll.SetVerticalNormalizedPosition(1);
    Click(button.Host());
    EXPECT_EQ(clicks, 1);

    // The release is further off than the threshold, but almost all of that is sideways, where
    // this view does not scroll. No drag begins, and the button keeps its click.
    Press(at);
    Release(at + Vector{3 * kSlip, 5});  // across the way that the view scrolls
    EXPECT_EQ(clicks, 2);
}

// A press on gliding content is meant to stop it, so the button under the finger must not count it
// as a click. Very slow content and buttons outside the content are exempt.
TEST_F(ScrollRectTest, APressOnWhatGlidesByOnlyStopsIt) {
    const struct {
        const char *name, *button;
        float speed, start;
        bool isClick;
    } cases[] = {
        {"it glides", "Caption", 600, 0, false},
        {"it has nearly come to rest", "Caption", 30, 0, true},
        {"it springs back from its edge", "Caption", 0, -80, false},
        {"the button lies beside what glides", "More", 600, 0, true},
    };
    for (const auto& [name, pressed, speed, start, isClick] : cases) {
        Button& button = *_view.FindBelow(pressed)->Get<Button>();
        int clicks = 0;
        button.OnClick().Add(&button, [&] { ++clicks; });
        // Each case sets both position and speed anew, because the case before left the content
        // somewhere else.
        _content.place.position.y = start;
        _scroll.SetVelocity({0, speed});
        // One frame lets the view move by itself before the finger comes down.
        Frames(1);
        Click(button.Host());
        EXPECT_EQ(clicks, isClick) << name;
        Frames(60);
        // The bounds run from 0 to four frames' worth of way, for example 0 to 40 units at a speed
        // of 600. Without the stop, a second of coasting would carry the content about 259 units.
        // For the spring the speed is 0, so the content must be back at its edge.
        EXPECT_NEAR(Position(), speed * 2 / 60, speed * 2 / 60 + 0.01f) << name;  // where it was stopped
        // The listener refers to this round's counter, and "Caption" is used by several cases. If
        // it stayed, the next click would write to a variable that is gone.
        button.OnClick().RemoveListenersOf(&button);
    }
}

TEST_F(ScrollRectTest, WhatLiesOutsideTheViewCannotBePressed) {
    Button& hidden = *_content.Find("Lower")->Get<Button>();
    int clicks = 0;
    hidden.OnClick().Add(&hidden, [&] { ++clicks; });
    Click(hidden.Host());
    EXPECT_EQ(clicks, 0);
    _scroll.SetVerticalNormalizedPosition(0.3f);
    Click(hidden.Host());
    EXPECT_EQ(clicks, 1);
}

// The first finger owns the drag. The second one may press, move and leave without shifting the
// content, and the first then goes on from its own starting point, without a jump.
TEST_F(ScrollRectTest, ASecondFingerDoesNotTearAtTheContent) {
    Press(_middle, 1);
    Move(_middle - Vector{0, 100 + kSlip}, 1);
    Press(_middle + Vector{50, 0}, 2);
    Move(_middle + Vector{50, 200}, 2);
    EXPECT_NEAR(Position(), 100, 0.01);
    Release(_middle + Vector{50, 200}, 2);
    Move(_middle - Vector{0, 150 + kSlip}, 1);
    EXPECT_NEAR(Position(), 150, 0.01);
}

TEST_F(ScrollRectTest, NormalizedPositionsCountFromTheBottom) {
    std::vector<float> reported;
    _scroll.OnValueChanged().Add(&_scroll, [&](Vector position) { reported.push_back(position.y); });
    Frames(3);
    // Three frames give a single report: the first position counts as a change, and standing still
    // does not.
    EXPECT_EQ(reported, std::vector<float>{1});
    _scroll.SetVerticalNormalizedPosition(0);
    EXPECT_NEAR(Position(), 1000, 0.01);
    _scroll.SetVerticalNormalizedPosition(0.25f);
    EXPECT_NEAR(Position(), 750, 0.01);
    Frames(3);
    // The 0 never shows up, because it was replaced before a frame ran. Reports come once a frame,
    // with the latest value.
    EXPECT_EQ(reported, (std::vector<float>{1, 0.25f}));

    _content.place.size.y = 200;  // smaller than the view, so it cannot scroll
    Frames(60);
    EXPECT_NEAR(Position(), 0, 0.01);
    EXPECT_EQ(_scroll.VerticalNormalizedPosition(), 0);
}

TEST_F(ScrollRectTest, TheWheelStopsAtTheEdges) {
    // One step moves the content by 90 units. Each turn is checked after a single frame, so even
    // the elastic type must stop right at the edge instead of overshooting and springing back. The
    // last turn leads back to 0, where the next type starts.
    const auto turn = [&](float steps) {
        TheInput().FeedWheel(_middle, {0, steps});
        Frames(1);
        return Position();
    };
    for (const auto type : {MovementType::Elastic, MovementType::Clamped}) {
        _scroll.SetMovementType(type);
        EXPECT_NEAR(turn(-2), 180, 0.01);
        EXPECT_NEAR(turn(5), 0, 0.01);
        EXPECT_NEAR(turn(-50), 1000, 0.01);
        EXPECT_NEAR(turn(50), 0, 0.01);
    }
}

// The row scrolls only sideways, so an ordinary wheel turn downwards has to move it onwards too. A
// turn down and a turn to the right both shift it by one step of 90.
TEST_F(ScrollRectTest, TheWheelLeadsOnwardsThroughARow) {
    SceneObject& row = Place(R"({
        "size": [1280, 720], "Image": "panel", "ScrollRect": {"vertical": false, "content": "Row"},
        "children": {"Row": {"at": "left tall", "size": [5000, 0]}}
    })");
    Frames(1);
    for (const Vector turn : {Vector(0, -1), Vector(1, 0)}) {  // down, and to the right
        const float before = row.Find("Row")->place.position.x;
        TheInput().FeedWheel(_middle, turn);
        Frames(1);
        EXPECT_NEAR(row.Find("Row")->place.position.x, before - 90, 0.01);
    }
}

TEST_F(ScrollRectTest, AScrollbarShowsAndMovesTheContent) {
    SceneObject& view = Place(R"({
        "size": [400, 500],
        "ScrollRect": {
            "horizontal": false, "viewport": "View", "verticalScrollbar": "Bar",
            "verticalScrollbarVisibility": "AutoHideAndExpandViewport", "verticalScrollbarSpacing": 10
        },
        "children": {
            "View": {"at": "fill", "Mask": {}, "children": {"Content": {"at": "top wide", "size": [0, 2000]}}},
            "Bar": {
                "at": "right tall", "size": [30, 0], "Image": "panel",
                "Scrollbar": {"direction": "BottomToTop", "handle": "Handle"},
                "children": {"Handle": {"at": "fill", "Image": "button"}}
            }
        }
    })");
    ScrollRect& scroll = *view.Get<ScrollRect>();
    Scrollbar& bar = *view.Find("Bar")->Get<Scrollbar>();
    Frames(2);
    // The handle's share of the bar is what the view shows of the content: 500 / 2000 = 0.25. The
    // viewport gives up 30 units for the bar and 10 for the spacing, which leaves 360 of 400.
    EXPECT_NEAR(bar.Size(), 0.25, 0.001);
    EXPECT_NEAR(bar.Value(), 1, 0.001);
    EXPECT_EQ(SizeOf(*view.Find("View")).x, 360);

    const Vector handle = PixelOf(*view.Find("Bar/Handle"));
    Press(handle);
    // The handle takes a quarter of the 500 units, so it can travel 375. Moving it down by 125
    // lowers the value from 1 to 2/3.
    Move(handle + Vector{0, 125});  // a third of the handle's range
    Release(handle + Vector{0, 125});
    EXPECT_NEAR(scroll.VerticalNormalizedPosition(), 2 / 3.f, 0.01);

    scroll.SetVerticalNormalizedPosition(1);
    // The wheel is turned over the bar and not over the content, and still has to scroll the view.
    TheInput().FeedWheel(handle, {0, -1});
    Frames(1);
    EXPECT_NEAR(scroll.Content()->place.position.y, 90, 0.01);

    // Content of 300 fits into 500, so the bar hides and the viewport takes its width back.
    scroll.Content()->place.size.y = 300;
    Frames(2);
    EXPECT_FALSE(bar.Host().IsActive());
    EXPECT_EQ(SizeOf(*view.Find("View")).x, 400);
}

}  // namespace
}  // namespace Engine
