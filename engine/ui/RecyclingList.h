#pragma once

#include "engine/ui/CellView.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/ScrollRect.h"

namespace Engine {

class RecyclingList;

// Gives a recycling list its entries.
class IListSource {
public:
    virtual int GetNumberOfCells(RecyclingList& list) = 0;
    virtual float GetCellViewSize(RecyclingList& list, int dataIndex) = 0;  // along the list
    // Takes a cell from `list`, fills it for this entry and returns it. Null leaves the place empty.
    virtual CellView* GetCellView(RecyclingList& list, int dataIndex, int cellIndex) = 0;

protected:
    ~IListSource() = default;
};

enum class ListDirection { Vertical, Horizontal };
BOOST_DESCRIBE_ENUM(ListDirection, Vertical, Horizontal)

// A list with cells for those entries only that can be seen, however many there are. A scroll view on the
// same object, written before it, moves it. Positions count in units from its beginning. Entries whose
// content takes a while to come have their cells `ahead`: so many units before they scroll into view.
class RecyclingList : public Component {
public:
    // Loads the entries at once, or as soon as the list is switched on.
    void SetSource(IListSource* source, float scrollPositionFactor = 0);

    // A cell like the template, used or new, for `GetCellView` of the source to fill.
    template <class Cell>
    Cell& GetCellView(const Cell& cellTemplate) {
        return static_cast<Cell&>(TakeCell(cellTemplate));
    }

    // ---- After a change of the data ----

    void ReloadData(float scrollPositionFactor = 0);  // 0 is the beginning, 1 the end
    void RefreshActiveCellViews();                    // keeps the cells, and lets each update itself

    // ---- Where it stands ----

    struct Jump {
        float scrollerOffset = 0;  // where in the view the cell comes to lie, as a share of its length
        float cellOffset = 0;      // which point of the cell comes to lie there, as a share of its length
        bool useSpacing = true;    // the gap around the cell belongs to it
        float seconds = 0;         // for the way; 0 to jump at once
    };
    void JumpToDataIndex(int dataIndex, const Jump& jump, std::function<void()> arrived = nullptr);
    void JumpToDataIndex(int dataIndex) { JumpToDataIndex(dataIndex, Jump()); }

    float ScrollPosition() const;
    void SetScrollPosition(float position);
    float ScrollSize() const;                // the largest position
    float NormalizedScrollPosition() const;  // from 0 to 1; beyond while the player pulls at an end

    // ---- What it shows ----

    int NumberOfCells() const { return int(_ends.size()); }
    CellView* GetCellViewAtDataIndex(int dataIndex) const;  // null if it has none now
    std::vector<CellView*> ActiveCellViews() const;         // in the order of the list
    Engine::ScrollRect& ScrollRect() const;

    Event<CellView&> CellViewWillRecycle;        // while the cell still has its entry
    Event<CellView&> CellViewVisibilityChanged;  // see CellView::IsShown
    Event<RecyclingList&> Scrolled;

    void OnEnabled() override;
    void OnLateFrame() override;
    void OnDisabled() override;
    void CheckContent() override;

private:
    void Load();
    void Measure();
    void Update();
    void ShowCell(int dataIndex);
    CellView& TakeCell(const CellView& cellTemplate);
    void RecycleUnseen();
    void PutAside(CellView& cell);
    Routine Glide(float seconds);
    void FinishJump();

    Axis Along() const { return _direction == ListDirection::Vertical ? kVertical : kHorizontal; }
    float ViewLength() const;
    float StartOf(int dataIndex) const;

    ListDirection _direction = ListDirection::Vertical;
    float _spacing = 0, _ahead = 0;
    Padding _padding;
    AUTHORED(RecyclingList, _direction, _spacing, _ahead, _padding, ReloadData)

    Ref<IListSource> _source;
    std::optional<float> _reloadAt;  // set when the data have changed: where the list will stand
    std::vector<float> _ends;        // of the cells, as positions
    int _first = 0, _end = 0;        // of the entries that have a cell
    std::vector<Ref<CellView>> _shown, _waiting;
    Ref<CellView> _handedOut;  // until the source gives it back
    bool _isUpdating = false;  // while the source or a listener is called
    float _reportedPosition = 0;
    RoutineHandle _glide;
    float _destination = 0;  // of the jump
    std::function<void()> _arrived;
};

}  // namespace Engine
