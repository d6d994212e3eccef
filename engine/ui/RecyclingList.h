#pragma once

#include "engine/ui/CellView.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/ScrollRect.h"

namespace Engine {

class RecyclingList;

// Where a recycling list has its entries from.
class IListSource {
public:
    virtual int GetNumberOfCells(RecyclingList& list) = 0;
    virtual float GetCellViewSize(RecyclingList& list, int dataIndex) = 0;  // along the list
    // One that the list has handed out for it, filled for this entry. None: its place stays empty.
    virtual CellView* GetCellView(RecyclingList& list, int dataIndex, int cellIndex) = 0;

protected:
    ~IListSource() = default;
};

enum class ListDirection { Vertical, Horizontal };
BOOST_DESCRIBE_ENUM(ListDirection, Vertical, Horizontal)

// A list with cells for those entries only that can be seen, however many there are. A scroll view on the
// same object, written before it, moves it. Positions count in units from its beginning.
class RecyclingList : public Component {
public:
    // It loads at once, or as soon as the list is switched on.
    void SetSource(IListSource* source, float scrollPositionFactor = 0);

    // A cell like the template, used or new, for `GetCellView` of the source to fill.
    template <class Cell>
    Cell& GetCellView(const Cell& cellTemplate) {
        return static_cast<Cell&>(TakeCell(cellTemplate));
    }

    // ---- After a change of the data ----

    void ReloadData(float scrollPositionFactor = 0);  // 0: at the beginning, 1: at the end
    void RefreshActiveCellViews();                    // each cell that is shown, without a new one

    // ---- Where it stands ----

    struct Jump {
        float scrollerOffset = 0;  // the place in the view, as a share of its length
        float cellOffset = 0;      // the place of the cell that comes there
        bool useSpacing = true;    // the gap around the cell belongs to it
        float seconds = 0;         // of the way there; 0: at once
    };
    void JumpToDataIndex(int dataIndex, const Jump& jump, std::function<void()> arrived = nullptr);
    void JumpToDataIndex(int dataIndex) { JumpToDataIndex(dataIndex, Jump()); }

    float ScrollPosition() const;
    void SetScrollPosition(float position);
    float ScrollSize() const;                // the last position
    float NormalizedScrollPosition() const;  // from 0 to 1; beyond while the player pulls at an end

    // ---- What it shows ----

    int NumberOfCells() const { return int(_ends.size()); }
    CellView* GetCellViewAtDataIndex(int dataIndex) const;  // none: it cannot be seen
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
    float _spacing = 0;
    Padding _padding;
    AUTHORED(RecyclingList, _direction, _spacing, _padding, ReloadData)

    Ref<IListSource> _source;
    std::optional<float> _reloadAt;  // data have changed; the list will stand there
    std::vector<float> _ends;        // of the cells, as positions
    int _first = 0, _end = 0;        // of the cells that can be seen
    std::vector<Ref<CellView>> _shown, _waiting;
    Ref<CellView> _handedOut;  // until the source gives it back
    bool _isUpdating = false;  // the source or a listener is being asked
    float _reportedPosition = 0;
    RoutineHandle _glide;
    float _destination = 0;  // of the jump
    std::function<void()> _arrived;
};

}  // namespace Engine
