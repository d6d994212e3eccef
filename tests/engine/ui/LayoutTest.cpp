/*
 * Lets layouts arrange small trees of objects and compares the result with numbers worked out by
 * hand. Each test builds its tree from JSON and steps a frame so that the layout runs, then
 * measures the children from the upper left corner of their parent. Some go on to change a size, a
 * text or the number of columns and measure again.
 */
#include "engine/ui/GridLayout.h"
#include "engine/ui/Label.h"
#include "engine/ui/LinearLayout.h"
#include "tests/support/ScreenTest.h"

namespace Engine {
namespace {

class LayoutTest : public ScreenTest {
protected:
    // Left, top, width and height of a child, measured from the upper left corner of its parent.
    static std::array<float, 4> Of(const SceneObject& parent, const char* child) {
        const SceneObject& object = *parent.Find(child);
        const Area outer = object.Parent()->Area(), inner = object.Area();
        // Since y grows upwards, the upper left corner is (min.x, max.y). It goes through world
        // space into the space of the parent. Rounding to tenths lets the tests compare the
        // results exactly.
        const Vector corner = outer.toWorld.Inverse()(inner.toWorld({inner.min.x, inner.max.y}));
        const auto rounded = [](float value) { return std::round(value * 10) / 10; };
        return {rounded(corner.x - outer.min.x), rounded(outer.max.y - corner.y), rounded(inner.Size().x),
                rounded(inner.Size().y)};
    }
    using Place4 = std::array<float, 4>;
};

TEST_F(LayoutTest, RowsKeepTheSizesOfTheirChildren) {
    SceneObject& row = Place(R"({
        "size": [500, 100], "HorizontalLayout": {"spacing": 10, "padding": {"left": 20}, "childAlignment": "centre"},
        "children": {
            "A": {"size": [100, 50]}, "Off": {"off": true, "size": [100, 50]},
            "Free": {"at": "top right", "size": [5, 5], "LayoutElement": {"ignoreLayout": true}},
            "B": {"at": "bottom right", "size": [50, 80]}
        }
    })");
    Frames(1);
    // "A" and "B" take 100 + 10 + 50 = 160 of the 480 units beside the padding, so the row starts
    // at 20 + (480 - 160) / 2 = 180. "Off" and "Free" take no part.
    EXPECT_EQ(Of(row, "A"), (Place4{180, 25, 100, 50}));
    EXPECT_EQ(Of(row, "B"), (Place4{290, 10, 50, 80}));
    EXPECT_EQ(Of(row, "Free"), (Place4{495, 0, 5, 5}));

    row.Find("Off")->SetActive(true);  // the layout is not told of this change
    row.Find("B")->place.size.x += 20;
    Frames(1);
    // Three children now need 100 + 100 + 70 + 2 * 10 = 290 units: 20 + (480 - 290) / 2 = 115.
    EXPECT_EQ(Of(row, "A"), (Place4{115, 25, 100, 50}));
}

TEST_F(LayoutTest, ColumnsShareTheRoomThatIsLeft) {
    SceneObject& column = Place(R"({
        "size": [200, 500],
        "VerticalLayout": {"spacing": 20, "padding": 10, "controlWidth": true, "controlHeight": true, "expandWidth": true},
        "children": {
            "Head": {"LayoutElement": {"preferredHeight": 60}},
            "Body": {"LayoutElement": {"minHeight": 40, "flexibleHeight": 3}},
            "Foot": {"LayoutElement": {"minHeight": 40, "flexibleHeight": 1}}
        }
    })");
    Frames(1);
    EXPECT_EQ(Of(column, "Head"), (Place4{10, 10, 180, 60}));
    // Without padding and spacing 440 units remain. The heights asked for take 60 + 40 + 40, and
    // the other 300 are shared 3 to 1, which gives 40 + 225 here and 40 + 75 below.
    EXPECT_EQ(Of(column, "Body"), (Place4{10, 90, 180, 265}));
    EXPECT_EQ(Of(column, "Foot"), (Place4{10, 375, 180, 115}));

    column.place.size.y = 170;  // too little space: preferred sizes shrink before minimum sizes
    Frames(1);
    // Of 170 - 20 - 40 = 110 units the two minimum heights take 80, and "Head", which has no
    // minimum, gets the last 30.
    EXPECT_EQ(Of(column, "Head")[3], 30);
    EXPECT_EQ(Of(column, "Body")[3], 40);
}

TEST_F(LayoutTest, APanelGrowsWithTheTextInside) {
    SceneObject& panel = Place(R"({
        "at": "top", "size": [270, 0], "ContentSizeFitter": "PreferredSize",
        "VerticalLayout": {"padding": 10, "controlWidth": true, "controlHeight": true},
        "children": {
            "Text": {"Label": {"text": "Lit", "style": "Body"}},
            "Row": {"HorizontalLayout": {}, "children": {"Lamp": {"Image": "lantern"}}}
        }
    })");
    Frames(1);
    // Padding, one line of text and the height of the lantern. The text has 270 - 20 = 250 units
    // of width, in which the longer one below needs three lines.
    EXPECT_NEAR(SizeOf(panel).y, 20 + 44.8 + 306, 0.1);
    panel.Find("Text")->Get<Label>()->SetText("The lanterns are lit along the water.");
    RebuildLayouts();  // for code that needs the new size at once
    EXPECT_NEAR(SizeOf(panel).y, 20 + 3 * 44.8 + 306, 0.1);
    EXPECT_NEAR(Of(panel, "Row")[1], 10 + 3 * 44.8, 0.11);
}

TEST_F(LayoutTest, GridsFillTheirRows) {
    SceneObject& grid = Place(R"({
        "size": [350, 400], "GridLayout": {"cellSize": [100, 50], "spacing": [10, 20]},
        "children": {"A": {}, "B": {}, "C": {}, "D": {"at": "fill"}}
    })");
    Frames(1);
    // Three cells need 320 of the 350 units and four would need 430, so "D" begins a second row.
    // The cell size replaces its "fill".
    EXPECT_EQ(Of(grid, "C"), (Place4{220, 0, 100, 50}));
    EXPECT_EQ(Of(grid, "D"), (Place4{0, 70, 100, 50}));
    grid.Get<GridLayout>()->SetColumns(2);
    Frames(1);
    EXPECT_EQ(Of(grid, "C"), (Place4{0, 70, 100, 50}));
    EXPECT_EQ(grid.Get<GridLayout>()->Measure(kVertical).preferred, 120);
}

TEST_F(LayoutTest, ProportionsAreKept) {
    SceneObject& room = Place(R"({
        "size": [400, 300], "children": {
            "Fit": {"AspectRatioFitter": 2},
            "Cover": {"AspectRatioFitter": {"aspectRatio": 2, "aspectMode": "EnvelopeParent"}},
            "High": {"size": [100, 7], "AspectRatioFitter": {"aspectRatio": 0.5, "aspectMode": "WidthControlsHeight"}}
        }
    })");
    Frames(1);
    // At the full height of 300 the width would be 600, so "Fit" takes 400 by 200 and is centred,
    // while "Cover" takes the 600 and sticks out by 100 on either side.
    EXPECT_EQ(Of(room, "Fit"), (Place4{0, 50, 400, 200}));
    EXPECT_EQ(Of(room, "Cover"), (Place4{-100, 0, 600, 300}));
    EXPECT_EQ(SizeOf(*room.Find("High")), (Vector{100, 200}));
}

}  // namespace
}  // namespace Engine
