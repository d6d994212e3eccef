/*
 * Drives the scrolling widgets with a simulated finger and mouse wheel and checks where their
 * contents come to lie. The tests place small scenes written as JSON, fetch the component under
 * test and then either call it or drag on its view. Drag leaves the finger down, so that a test
 * can look at the view in mid-drag, and LetGo has to follow before the next Drag. Pointers are
 * given in pixels with y growing downwards, places in units with y growing upwards, and here one
 * pixel moves a content by one unit. Sixty frames make a second.
 */
#include "engine/input/Pointers.h"
#include "engine/ui/Rectangle.h"
#include "game/ui/widgets/ClampedMovable.h"
#include "game/ui/widgets/EventingScrollRect.h"
#include "game/ui/widgets/ExtendedScrollRect.h"
#include "game/ui/widgets/HorizontalScrollViewManager.h"
#include "game/ui/widgets/InfiniteScroller.h"
#include "game/ui/widgets/ScrollRectHelper.h"
#include "game/ui/widgets/ScrollRectScrollReload.h"
#include "game/ui/widgets/ScrollViewManager.h"
#include "tests/support/ScreenTest.h"

namespace Slots {
namespace {

using Engine::SceneObject;
using Engine::Vector;

class ScrollingTest : public Engine::ScreenTest {
protected:
    // A "View" of 400 by 500 units with a "Content" of 400 by 1500 and an "Arrow".
    SceneObject& PlaceView(const std::string& components) {
        // The components are spliced into the JSON as text, so they have to be complete members
        // without a comma at either end. The content is three times as high as the view less
        // nothing: 1500 against 500, which leaves 1000 units to scroll.
        return *Place(R"({"children": {"View": {"size": [400, 500], "Image": "panel", )" + components +
                      R"(, "children": {"Content": {"at": "top wide", "size": [0, 1500]},
                                        "Arrow": {"size": [100, 50]}}}}})")
                    .Find("View");
    }
    // `up` doesn't count the way after which a movement becomes a drag.
    static void Drag(const SceneObject& view, float up) {
        // The threshold takes the sign of `up`, so that the finger sets out in the direction in
        // which it goes on. It is subtracted below because a finger that moves up has a falling y.
        const Vector at = PixelOf(view), way{0, std::copysign(Engine::Pointers::kDragThreshold, up)};
        Press(at);
        // This goes a thousandth past the threshold, because stopping exactly on it could leave
        // the drag unstarted through rounding. The next move is measured from the threshold
        // itself, so the content follows by `up` alone.
        Move(at - way * 1.001f);
        Move(at - way - Vector{0, up});
    }
    static void LetGo() {
        // The second that follows lets the content settle, whether it glides on or springs back
        // from beyond an edge.
        Release({640, 360});
        Frames(60);
    }
};

TEST_F(ScrollingTest, AnExtendedViewGoesFurtherThanTheFinger) {
    SceneObject& view = PlaceView(R"("ExtendedScrollRect": {"horizontal": false, "inertia": false})");
    auto& scroll = *view.Get<ExtendedScrollRect>();
    // A reference and not a copy, so that each check below reads the present position.
    const float& y = scroll.Content()->place.position.y;
    for (const float factor : {2.f, 1.f, 0.f}) {
        scroll.SetScrollDragMultiplier(factor);
        // A normalized position of 1 is the top, where y is 0. Each factor thus starts from the
        // same place, and a drag of 100 has to give 200, 100 and 0.
        scroll.SetVerticalNormalizedPosition(1);
        Drag(view, 100);
        EXPECT_NEAR(y, 100 * factor, 0.1);
        LetGo();
    }
    scroll.SetVerticalNormalizedPosition(1);
    // The loop has left the factor at 0, so a wheel that obeyed it would not move the content at
    // all.
    Engine::TheInput().FeedWheel(PixelOf(view), {0, -1});
    Frames(1);
    EXPECT_NEAR(y, 90, 0.1);  // the factor doesn't apply to the mouse wheel
}

TEST_F(ScrollingTest, OthersFollowTheFingerThroughAnEventingView) {
    SceneObject& view = PlaceView(R"("EventingScrollRect": {
            "horizontal": false, "inertia": false, "clampedPositionDeltaChanged": "View.ApplyMovement"},
        "ClampedMovable": {"clampedObject": "Arrow", "verticalClamp": true, "verticalMinimum": 10})");
    auto& scroll = *view.Get<EventingScrollRect>();
    // ApplyMovement is named in the scene as the receiver of the view's movements, so the arrow
    // moves although nothing here calls it.
    const float& arrow = view.Find("Arrow")->place.position.y;
    Drag(view, 100);
    EXPECT_NEAR(arrow, 100, 0.1);
    EXPECT_TRUE(scroll.IsBeingDragged());
    Press({640, 300}, 2);  // a second finger is ignored
    Move({640, 500}, 2);
    EXPECT_NEAR(arrow, 100, 0.1);
    Release({640, 500}, 2);
    LetGo();
    EXPECT_FALSE(scroll.IsBeingDragged());

    Drag(view, -1000);  // to the edge, and as far as it may go beyond it
    // The view reaches down to -250. The arrow is 50 high, so its middle stops 25 above that edge,
    // and the minimum of 10 lets it go 10 further: -235.
    EXPECT_NEAR(arrow, -250 + 25 - 10, 0.1);
    LetGo();
}

TEST_F(ScrollingTest, AMovableStaysInItsRoomAndInTheMiddleOfTooSmallAOne) {
    SceneObject& room = Place(R"({"size": [300, 100], "ClampedMovable": {"horizontalClamp": true,
        "clampedObject": "Ship"}, "children": {"Ship": {"at": "left", "size": [100, 50]}}})");
    auto& movable = *room.Get<ClampedMovable>();
    SceneObject& ship = *room.Find("Ship");
    // Corners 0 and 2 lie diagonally opposite each other, so their average is the middle wherever
    // the ship is anchored.
    const auto middle = [&] { return (WorldCorners(ship)[0].x + WorldCorners(ship)[2].x) / 2; };
    // The room reaches to 150 and half the ship takes 50, which leaves 100 for its middle. The
    // vertical part has no effect because the scene switches on the horizontal clamp alone.
    movable.ApplyMovement({500, 500});
    EXPECT_NEAR(middle(), 100, 0.01);
    EXPECT_EQ(ship.place.position.y, 0);
    movable.ApplyMovement({-30, 0});
    EXPECT_NEAR(middle(), 70, 0.01);
    // No movement is applied after this change: the ship has to be brought back to 100 - 50 = 50
    // by the passing frame.
    room.place.size.x = 200;
    Frames(1);
    EXPECT_NEAR(middle(), 50, 0.01);
    // A room of 80 can't hold a ship of 100, so no position satisfies both edges and the middle is
    // expected instead.
    room.place.size.x = 80;
    Frames(1);
    EXPECT_NEAR(middle(), 0, 0.01);
}

// ---- Lists ----

TEST_F(ScrollingTest, RowsLieBelowEachOtherAndScrollOnlyIfTheyHaveTo) {
    // Rows are 50 high at scale 2, so each takes 100 and the first middle lies at 12.8 + 50 =
    // 62.8. Each further row adds 125.6. With two columns, four items make two rows and the height
    // includes one more gap below the last: 25.6 + 200 + 51.2 = 276.8. Zero columns lay the items
    // out like one, and those five rows of 628 in total are the one case too high for the view of
    // 500.
    const struct {
        int columns, rows;
        // The height of all rows, and the middles of two rows, measured from the top.
        float total, first, last;
    } cases[] = {
        // Gaps of 25.6 and paddings of 12.8, which are parts of 1280.
        {1, 3, 2 * 12.8f + 300 + 2 * 25.6f, 62.8f, 314},
        {2, 4, 2 * 12.8f + 200 + 25.6f + 25.6f, 62.8f, 188.4f},
        {0, 5, 2 * 12.8f + 500 + 4 * 25.6f, 62.8f, 565.2f},
    };
    for (const auto& expected : cases) {
        SceneObject& view = PlaceView(R"("ScrollRect": {"horizontal": false}, "ScrollViewManager": {
            "ScrollContainer": "Content", "TopPadding": 0.01, "BottomPadding": 0.01, "VerticalSpacing": 0.02,
            "Columns": )" + std::to_string(expected.columns) +
                                      "}");
        auto& manager = *view.Get<ScrollViewManager>();
        ScrollViewManager::Items rows;
        for (int i = 0; i < expected.rows; ++i) {
            // The scale is part of the test: a layout that used the bare size of 50 would put the
            // rows too close together.
            rows.emplace_back(&Place(R"({"size": [100, 50], "scale": 2})"));
        }
        manager.CreateVerticalList(rows);
        const SceneObject& content = *view.Find("Content");
        const float total = SizeOf(content).y;
        EXPECT_NEAR(total, expected.total, 0.1);
        EXPECT_EQ(manager.AllowsScrolling(), total > 500);
        EXPECT_NEAR(WorldCorners(content)[1].y, WorldCorners(view)[1].y, 0.1);
        // Corners 0 and 1 are the lower and the upper end of the same side. The result grows
        // downwards from the top of the content, as the expected numbers do.
        const auto middle = [&](const SceneObject& row) {
            return WorldCorners(content)[1].y - (WorldCorners(row)[0].y + WorldCorners(row)[1].y) / 2;
        };
        EXPECT_NEAR(middle(*rows.front()), expected.first, 0.1);
        EXPECT_NEAR(middle(*rows.back()), expected.last, 0.1);

        manager.Clear();
        Frames(1);
        // The list holds references that turn empty when their objects are destroyed, which shows
        // that Clear removes the rows and doesn't just detach them.
        EXPECT_FALSE(rows.front());
        Engine::TheWorld().DestroyNow(view);
    }
}

TEST_F(ScrollingTest, TheLastRowOfSeveralColumnsBeginsAtTheLeft) {
    SceneObject& view = PlaceView(R"("ScrollRect": {"horizontal": false}, "ScrollViewManager": {
        "ScrollContainer": "Content", "HorizontalSpacing": 0.01, "Columns": 2})");
    ScrollViewManager::Items items;
    for (int i = 0; i < 5; ++i) items.emplace_back(&Place(R"({"size": [100, 40]})"));
    view.Get<ScrollViewManager>()->CreateVerticalList(items);
    // The gap is 0.01 of 1280, so the middles of two columns are 112.8 apart, or 56.4 on either
    // side of the centre. The fifth item is alone in its row and still takes the left column
    // instead of 0.
    const float x[] = {-56.4f, 56.4f, -56.4f, 56.4f, -56.4f};
    for (std::size_t i = 0; i < 5; ++i) EXPECT_NEAR(items[i]->WorldPosition().x, x[i], 0.1);
}

TEST_F(ScrollingTest, ARowOfItemsScrollsOnlyIfItHasTo) {
    // The ratios refer to the ruler of 1000 and not to the view: paddings of 50 and gaps of 20.
    SceneObject& view = Place(R"({"size": [500, 200], "ScrollRect": {"vertical": false, "content": "Content"},
        "HorizontalScrollViewManager": {"CanvasTransform": "Ruler", "ScrollContainer": "Content",
            "LeftPaddingRatio": 0.05, "RightPaddingRatio": 0.05, "HorizontalSpacingRatio": 0.02},
        "children": {"Content": {"at": "left tall"}, "Ruler": {"size": [1000, 10]}}})");
    auto& manager = *view.Get<HorizontalScrollViewManager>();
    // The old items are cleared first, so that the second list doesn't join the first.
    const auto create = [&](int count) {
        manager.Clear();
        HorizontalScrollViewManager::Items items;
        while (count-- > 0) items.emplace_back(&Place(R"({"size": [100, 100]})"));
        manager.CreateHorizontalList(items);
        return items;
    };
    const auto three = create(3);
    EXPECT_FALSE(manager.AllowsScrolling());
    // Three items need 100 + 300 + 40 = 440 of the 500. The first middle lies at the left edge,
    // -250, plus the padding of 50 and half an item of 50, and each next one is 100 + 20 further.
    for (std::size_t i = 0; i < 3; ++i) EXPECT_NEAR(three[i]->WorldPosition().x, -150 + 120 * float(i), 0.1);

    const auto ten = create(10);  // they are 1280 wide
    EXPECT_TRUE(manager.AllowsScrolling());
    view.GetInChildren<HorizontalScrollViewManager>()->StartRoutine(
        manager.ScrollToPosition(Vector{1, 0}, 1, Engine::Curve::Linear()));
    // Half of the second that the way takes has passed, and the linear curve makes that half of
    // the way.
    Frames(30);
    EXPECT_NEAR(manager.CurrentScrollPosition(), 0.5, 0.02);
    Frames(40);
    EXPECT_EQ(manager.CurrentScrollPosition(), 1);
    // With a duration of 0 the routine has to finish within StartRoutine, as no frame passes
    // before the check.
    manager.StartRoutine(manager.ScrollToTransform(ten.front(), 0, Engine::Curve::Linear()));
    EXPECT_NEAR(manager.CurrentScrollPosition(), 0, 0.01);
}

TEST_F(ScrollingTest, ArrowsAreOnlyThereWhileAListScrolls) {
    SceneObject& view = PlaceView(R"("ScrollRect": {"horizontal": false},
        "ScrollRectHelper": {"ScrollRect": "View", "ScrollingObjects": "Arrow"})");
    auto& helper = *view.Get<ScrollRectHelper>();
    helper.UpdateScrollingObjects();
    EXPECT_TRUE(view.Find("Arrow")->IsActive());
    helper.ScrollToBottom();
    // The bottom of a content of 1500 in a view of 500 is reached when it has moved up by 1000.
    EXPECT_NEAR(view.Find("Content")->place.position.y, 1000, 0.01);
    helper.ScrollToTop();

    // Now the content is lower than the view. The helper has to be told by the next call, which
    // hides the arrow and also stops the view from scrolling vertically.
    view.Find("Content")->place.size.y = 300;
    helper.UpdateScrollingObjects();
    EXPECT_FALSE(view.Find("Arrow")->IsActive());
    EXPECT_FALSE(view.Get<Engine::ScrollRect>()->Vertical());
}

// ---- More and new data ----

TEST_F(ScrollingTest, AListIsLoadedAnewOnceForEachPull) {
    SceneObject& view = PlaceView(R"("ScrollRect": {"horizontal": false},
        "ScrollRectScrollReload": {"scrollRect": "View"})");
    int reloads = 0;
    std::function<void()> done;
    // The reload is kept open by storing the callback that reports its end, so the test decides
    // how long it takes.
    view.Get<ScrollRectScrollReload>()->Initialize([&](std::function<void()> finished) {
        ++reloads;
        done = std::move(finished);
    });
    Frames(5);
    EXPECT_EQ(reloads, 0);  // the list was only filled
    Drag(view, 100);
    LetGo();
    EXPECT_EQ(reloads, 0);
    // This pulls the list down past its top. The move after it continues the same drag, and one
    // pull must not ask for two reloads.
    Drag(view, -150);
    Move({640, 600});
    LetGo();
    EXPECT_EQ(reloads, 1);
    Drag(view, -50);
    LetGo();
    EXPECT_EQ(reloads, 1);  // the first reload is still running
    // Until this call further pulls are ignored, and from here on the next one counts again.
    done();
    Drag(view, -50);
    LetGo();
    EXPECT_EQ(reloads, 2);
}

// Supplies nothing but the number and height of the rows, which is enough to give the list a
// length. Ten rows of 100 in a view of 500 can be scrolled to 500, and twenty to 1500.
class Members : public Engine::Component, public Engine::IListSource {
public:
    int GetNumberOfCells(Engine::RecyclingList&) override { return rows; }
    float GetCellViewSize(Engine::RecyclingList&, int) override { return 100; }
    Engine::CellView* GetCellView(Engine::RecyclingList&, int, int) override { return nullptr; }
    int rows = 10;
};

TEST_F(ScrollingTest, AnEndlessListAsksForMoreOnceAtItsEnd) {
    SceneObject& view = PlaceView(R"("ScrollRect": {}, "RecyclingList": {},
        "InfiniteScroller": {"scroller": "View"})");
    auto& scroller = *view.Get<InfiniteScroller>();
    auto& members = Engine::TheWorld().Root().Add<Members>();
    int loads = 0;
    scroller.Initialize(&members, {}, [&] { ++loads; });
    // The frames give the scroller the chance to notice the new position before the test counts
    // the loads.
    const auto scrollTo = [&](float position) {
        scroller.Scroller().SetScrollPosition(position);
        Frames(2);
    };
    scrollTo(500);
    EXPECT_EQ(loads, 0);  // the total number is not set yet

    scroller.SetTotalDataCount(160);
    scroller.SetPreloadDataCount(40);
    scrollTo(100);
    // The end is reached twice, but the second time no new data has arrived since the first
    // request.
    scrollTo(500);
    scrollTo(100);
    scrollTo(500);
    EXPECT_EQ(loads, 1);

    // The rows have to be there before the scroller hears of them, because ten rows could be
    // scrolled no further than 500. The ten old rows end at 1000, so the player goes on where the
    // new ones begin.
    members.rows = 20;
    scroller.OnScrollDataReloaded(80, 4, 1);
    EXPECT_EQ(scroller.Scroller().ScrollPosition(), 1000);  // the tenth row
    // The end has moved to 1500, and the arrival of data has made another request possible.
    scrollTo(1500);
    EXPECT_EQ(loads, 2);
    scroller.OnScrollDataReloaded(0, 0, 0);
    EXPECT_EQ(scroller.Scroller().ScrollPosition(), 0);
}

}  // namespace
}  // namespace Slots
