/*
 * Runs a list of up to 10,000 rows in a view with room for five, fed by a source that the tests
 * control. The list asks the source for the count, the sizes and the cells; the source gets a cell
 * object from the list, fills it and hands it back. The tests scroll, jump or reload, then compare
 * the text of the active cells, the number of objects and the number of requests.
 */
#include "engine/ui/RecyclingList.h"

#include "engine/object/Described.h"
#include "engine/ui/Label.h"
#include "tests/support/ScreenTest.h"

namespace Engine {
namespace {

class Row : public CellView {
public:
    // The index of the row, followed by one "!" for each refresh since the source last filled the
    // cell.
    std::string shown;
    void RefreshCellView() override { shown += '!'; }
};
DESCRIBED(Row, CellView);

class Divider : public CellView {};
DESCRIBED(Divider, CellView);

class Source : public Component, public IListSource {
public:
    int GetNumberOfCells(RecyclingList&) override { return count; }
    float GetCellViewSize(RecyclingList&, int dataIndex) override { return IsDivider(dataIndex) ? 20 : 100; }
    CellView* GetCellView(RecyclingList& list, int dataIndex, int) override {
        ++asked;
        if (dataIndex == failing) throw std::runtime_error("as asked");
        if (IsDivider(dataIndex)) return &list.GetCellView(*divider);
        Row& cell = list.GetCellView(*row);
        // A reused cell still has the text of an earlier row, so the text is replaced, and old "!"
        // marks go with it.
        cell.shown = std::to_string(dataIndex);
        return &cell;
    }
    // With dividers on, these are the indices 3, 7, 11 and so on.
    bool IsDivider(int dataIndex) const { return dividers && dataIndex % 4 == 3; }

    Ref<Row> row;
    Ref<Divider> divider;
    // "asked" also counts requests that end in the exception; -1 for "failing" matches no row.
    int count = 10'000, asked = 0, failing = -1;
    bool dividers = false;
    AUTHORED(Source, row, divider)
};
DESCRIBED(Source, Component);

// A view of 400 by 500 units with rows of 100.
class RecyclingListTest : public ScreenTest {
protected:
    RecyclingListTest() {
        _list.SetSource(&_source);
        Frames(1);
    }

    std::string Shown() const {
        std::string all;
        for (CellView* cell : _list.ActiveCellViews()) {
            // The cast gives null for a divider, which is then shown as "-".
            const Row* row = dynamic_cast<Row*>(cell);
            all += (row ? row->shown : "-") + ' ';
        }
        return all;
    }
    // Objects made anew instead of being reused would raise this number.
    std::size_t Objects() const { return _view.Get<ScrollRect>()->Content()->Children().size(); }

    // Members are initialised in the order of their declaration: both templates must exist before
    // the view that names them is placed, and the list and the source are then taken from that
    // view.
    const std::string _rowTemplate =
        Write("templates", R"({"size": [300, 100], "Image": "button", "Row": {}})", "RowCell");
    const std::string _dividerTemplate =
        Write("templates", R"({"size": [300, 20], "Divider": {}})", "DividerCell");
    SceneObject& _view = Place(R"({
        "size": [400, 500], "Image": "panel", "Mask": {}, "ScrollRect": {}, "RecyclingList": {},
        "Source": {"row": "@RowCell", "divider": "@DividerCell"}, "children": {"Content": {}}
    })");
    RecyclingList& _list = *_view.Get<RecyclingList>();
    Source& _source = *_view.Get<Source>();
    const Vector _middle = PixelOf(_view);
};

TEST_F(RecyclingListTest, ShowsOnlyWhatCanBeSeenHoweverFarItJumps) {
    EXPECT_EQ(Shown(), "0 1 2 3 4 ");
    for (const int index : {5000, 9999, 17, 0}) _list.JumpToDataIndex(index);
    EXPECT_EQ(Shown(), "0 1 2 3 4 ");
    _list.SetScrollPosition(_list.ScrollSize());
    Frames(1);
    EXPECT_EQ(Shown(), "9995 9996 9997 9998 9999 ");
    EXPECT_EQ(_list.NormalizedScrollPosition(), 1);
    EXPECT_EQ(Objects(), 5u);
    int moves = 0;
    _list.ScrollRect().OnValueChanged().Add(&_list, [&](Vector) { ++moves; });
    Frames(100);
    EXPECT_LE(moves, 1);  // the list has stopped there

    _list.SetScrollPosition(123'450);
    Frames(1);
    // The view starts and ends in the middle of a row, so a sixth row is in sight and a sixth
    // object is needed.
    EXPECT_EQ(Shown(), "1234 1235 1236 1237 1238 1239 ");
    EXPECT_EQ(Objects(), 6u);
    _source.asked = 0;
    Frames(100);
    EXPECT_EQ(_source.asked, 0);
}

TEST_F(RecyclingListTest, AFingerScrollsItAndGoesOnAfterAReload) {
    Press(_middle);
    // Pixels are counted downwards, so the finger moves up and takes the list to position 260.
    Move(_middle - Vector{0, 260});
    EXPECT_EQ(Shown(), "2 3 4 5 6 7 ");
    _source.count = 8;
    _list.ReloadData(1);
    // Eight rows are 800 units long, so the end of the list lies at 800 - 500 = 300. Moving the
    // finger back by 100 then leads to 200.
    EXPECT_EQ(Shown(), "3 4 5 6 7 ");
    Move(_middle - Vector{0, 160});  // the drag continues from the place after the reload
    EXPECT_EQ(Shown(), "2 3 4 5 6 ");
    Release(_middle - Vector{0, 160});
    Frames(120);
    EXPECT_GE(_list.ScrollPosition(), -0.01);
    EXPECT_LE(_list.ScrollPosition(), _list.ScrollSize() + 0.01);

    _source.count = 0;
    _list.ReloadData();
    EXPECT_EQ(Shown(), "");
    Frames(10);
}

TEST_F(RecyclingListTest, CellsOfSeveralKindsAndSizes) {
    _source.dividers = true;
    _list.ReloadData();
    EXPECT_EQ(Shown(), "0 1 2 - 4 5 ");
    const CellView& divider = *_list.GetCellViewAtDataIndex(3);
    EXPECT_EQ(SizeOf(divider.Host()), (Vector{400, 20}));
    // The centre of the divider lies 3 * 100 + 10 = 310 units below the upper edge, the centre of
    // the view 250.
    EXPECT_NEAR(PixelOf(_view).y - PixelOf(divider.Host()).y, 250 - 310, 0.51);

    _list.JumpToDataIndex(3, {.scrollerOffset = 0.5f, .cellOffset = 0.5f});
    // The middle of the divider goes to the middle of the view: 310 - 250 = 60.
    EXPECT_NEAR(_list.ScrollPosition(), 60, 0.01);
}

TEST_F(RecyclingListTest, TellsWhatBecomesOfItsCells) {
    std::string notices;
    _list.CellViewWillRecycle.Add(
        &_list, [&](CellView& cell) { notices += 'r' + std::to_string(cell.DataIndex()) + ' '; });
    _list.CellViewVisibilityChanged.Add(&_list, [&](CellView& cell) {
        notices += cell.IsShown() ? 's' + std::to_string(cell.DataIndex()) + ' ' : "hidden ";
    });
    _list.JumpToDataIndex(1);
    // Row 0 is announced while it still knows its index. The second notice comes when it is no
    // longer shown, so the listener writes no number.
    EXPECT_EQ(notices, "r0 hidden s5 ");
    _list.RefreshActiveCellViews();
    EXPECT_EQ(Shown(), "1! 2! 3! 4! 5! ");

    // If a listener asks for a reload, it happens after the list has finished.
    _source.count = 3;
    // The listeners are removed first, so cells recycled by the reload do not ask for yet another
    // one.
    _list.CellViewWillRecycle.Add(
        &_list, [&](CellView&) { _list.CellViewWillRecycle.RemoveAllListeners(), _list.ReloadData(); });
    _list.JumpToDataIndex(2);
    Frames(1);
    EXPECT_EQ(Shown(), "0 1 2 ");
}

TEST_F(RecyclingListTest, AJumpTakesItsTimeAndAlwaysArrives) {
    int arrived = 0;
    const auto count = [&] { ++arrived; };
    _list.JumpToDataIndex(5000, {.seconds = 0.5f}, count);
    Frames(15);
    EXPECT_GT(_list.ScrollPosition(), 100'000);
    EXPECT_LT(_list.ScrollPosition(), 400'000);
    EXPECT_EQ(arrived, 0);
    Frames(17);
    EXPECT_EQ(_list.ScrollPosition(), 500'000);
    EXPECT_EQ(arrived, 1);

    _list.JumpToDataIndex(0, {.seconds = 0.5f}, count);
    Frames(2);
    Press(_middle);
    Move(_middle + Vector{0, 50});  // the player stops the movement
    // A jump that is cut short still calls back, and just once: here because of the finger,
    // further down because the view is switched off. An index of -1 calls back at once.
    EXPECT_EQ(arrived, 2);
    Release(_middle + Vector{0, 50});
    _list.JumpToDataIndex(0, {.seconds = 0.5f}, count);
    _view.SetActive(false);
    EXPECT_EQ(arrived, 3);
    _list.JumpToDataIndex(-1, {}, count);
    EXPECT_EQ(arrived, 4);
}

TEST_F(RecyclingListTest, ReloadsOnceItIsSwitchedOn) {
    _view.SetActive(false);
    _source.count = 2;
    _list.ReloadData();
    // These are the five requests from the constructor; while the list is off, the reload asks for
    // no cells.
    EXPECT_EQ(_source.asked, 5);
    _view.SetActive(true);
    EXPECT_EQ(Shown(), "0 1 ");
}

TEST_F(RecyclingListTest, ACellThatFailsLeavesItsPlaceEmpty) {
    _source.failing = 1;
    _list.ReloadData();
    Frames(10);
    // Row 4 is still the last, so the others have not moved up into the gap. A single problem
    // after ten frames shows that the failure is not reported anew in each frame.
    EXPECT_EQ(Shown(), "0 2 3 4 ");
    EXPECT_EQ(LoggedProblems().size(), 1u);
}

TEST_F(RecyclingListTest, HasCellsBeforeTheyScrollIntoView) {
    SceneObject& view = Place(R"({
        "size": [400, 500], "ScrollRect": {}, "RecyclingList": {"ahead": 150},
        "Source": {"row": "@RowCell", "divider": "@DividerCell"}, "children": {"Content": {}}
    })");
    RecyclingList& list = *view.Get<RecyclingList>();
    list.SetSource(view.Get<Source>());
    // 500 + 150 units reach into row 6, which makes seven cells.
    EXPECT_EQ(list.ActiveCellViews().size(), 7u) << "two below";
    list.JumpToDataIndex(10);
    // From 1000 - 150 = 850 to 1500 + 150 = 1650 these are rows 8 to 16.
    EXPECT_EQ(list.ActiveCellViews().size(), 9u) << "two on either side";
}

TEST_F(RecyclingListTest, RunsHorizontallyToo) {
    SceneObject& view = Place(R"({
        "size": [450, 200], "ScrollRect": {}, "RecyclingList": {"direction": "Horizontal", "spacing": 10, "padding": 20},
        "Source": {"row": "@RowCell", "divider": "@DividerCell"}, "children": {"Content": {}}
    })");
    RecyclingList& list = *view.Get<RecyclingList>();
    list.SetSource(view.Get<Source>());
    // Cells start at 20, 130, 240 and 350; a fifth would start at 460, beyond the width of 450.
    EXPECT_EQ(list.ActiveCellViews().size(), 4u);
    const CellView& second = *list.GetCellViewAtDataIndex(1);
    // The source sets the size along the list; across it the cell fills the view without its
    // padding, 200 - 2 * 20.
    EXPECT_EQ(SizeOf(second.Host()), (Vector{100, 160}));
    EXPECT_NEAR(PixelOf(second.Host()).x - PixelOf(view).x, -225 + 20 + 110 + 50, 0.51);
    list.JumpToDataIndex(10);
    // Cell 10 starts at 1120, and the jump stops one spacing before it, so the gap stays in sight.
    EXPECT_EQ(list.ScrollPosition(), 20 + 10 * 110 - 10);
}

}  // namespace
}  // namespace Engine
