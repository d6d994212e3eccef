/*
 * Shows a long list with few cells by moving them between the entries in view and a waiting pool.
 * A reload is noted in `_reloadAt`; Load then asks the source for all sizes, sets the length of
 * the content and calls Update, which compares the visible range with the last one and lets
 * ShowCell fetch what is new. While the source runs, `_isUpdating` holds further reloads back
 * until the next late frame. Jumps move the same content, at once or in a routine, and FinishJump
 * ends them.
 */
#include "engine/ui/RecyclingList.h"

#include "engine/animation/Tween.h"
#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/scene/Content.h"

namespace Engine {

DESCRIBED(CellView, Component);
DESCRIBED(RecyclingList, Component);

Engine::ScrollRect& RecyclingList::ScrollRect() const {
    if (auto* scroll = Get<Engine::ScrollRect>(); scroll && scroll->Content()) return *scroll;
    throw std::logic_error(Host().Path() + ": a recycling list needs a scroll view with a content");
}

// ---- The data ----

void RecyclingList::SetSource(IListSource* source, float scrollPositionFactor) {
    _source = source;
    ReloadData(scrollPositionFactor);
}

void RecyclingList::ReloadData(float scrollPositionFactor) {
    _reloadAt = scrollPositionFactor;
    // If the list is off or the source is being asked, the request stays in `_reloadAt`, and
    // OnEnabled or OnLateFrame picks it up.
    if (IsActiveAndEnabled() && !_isUpdating) Load();
}

void RecyclingList::OnEnabled() {
    Engine::ScrollRect& scroll = ScrollRect();
    scroll.SetVertical(_direction == ListDirection::Vertical);
    scroll.SetHorizontal(_direction == ListDirection::Horizontal);
    // The content hangs from the beginning of the view and fills it across.
    const float beginning = _direction == ListDirection::Vertical ? 1 : 0;
    // A vertical list gets the anchors (0, 1) and (1, 1), the top edge; a horizontal one (0, 0)
    // and (0, 1), the left edge. With the pivot in the upper left corner, the position is 0 at the
    // beginning.
    Placement& place = scroll.Content()->place;
    place.anchorMin = {0, beginning};
    place.anchorMax = {beginning, 1};
    place.pivot = {0, 1};
    if (_reloadAt) Load();
}

void RecyclingList::Load() {
    // Needs a pending request. It is taken out before the source is called, so that a reload asked
    // for meanwhile is kept as a new one.
    const float factor = *std::exchange(_reloadAt, std::nullopt);
    // An empty range makes RecycleUnseen put all cells aside, and Update later sees every entry in
    // view as new.
    _first = _end = 0;
    RecycleUnseen();
    Measure();

    const float length = (_ends.empty() ? 0 : _ends.back()) + _padding.Both(Along());
    ScrollRect().Content()->place.size =
        _direction == ListDirection::Vertical ? Vector{0, length} : Vector{length, 0};
    ScrollRect().StopMovement();
    // ScrollSize reads the size of the content, so the new length has to be set before.
    SetScrollPosition(std::clamp(factor, 0.f, 1.f) * ScrollSize());
    Update();
}

void RecyclingList::Measure() {
    _ends.clear();
    _isUpdating = true;
    try {
        // StartOf(i) reads the end of the entry before, so the ends are filled in order. Sizes of
        // 100 and 50 with a spacing of 10 give the ends 100 and 160. If the source throws, the
        // list keeps the entries measured so far.
        const int count = _source ? _source->GetNumberOfCells(*this) : 0;
        for (int i = 0; i < count; ++i)
            _ends.push_back(StartOf(i) + std::max(0.f, _source->GetCellViewSize(*this, i)));
    } catch (...) {
        LogCurrentException(Host().Path() + ": the source of the list");
    }
    _isUpdating = false;
}

void RecyclingList::RefreshActiveCellViews() {
    for (CellView* cell : ActiveCellViews()) cell->RefreshCellView();
}

// ---- Where it stands ----

float RecyclingList::ViewLength() const { return SizeOf(ScrollRect().ViewRect()).*Along(); }

float RecyclingList::ScrollPosition() const {
    const Vector position = ScrollRect().Content()->place.position;
    // Scrolling on moves vertical content up, but horizontal content to the left, where x is
    // negative.
    return _direction == ListDirection::Vertical ? position.y : -position.x;
}

void RecyclingList::SetScrollPosition(float position) {
    const float way = position - ScrollPosition();
    ScrollRect().MoveContent(_direction == ListDirection::Vertical ? Vector{0, way} : Vector{-way, 0});
}

float RecyclingList::ScrollSize() const {
    return std::max(0.f, SizeOf(*ScrollRect().Content()).*Along() - ViewLength());
}

float RecyclingList::NormalizedScrollPosition() const {
    if (_reloadAt) return *_reloadAt;  // the list will stand there when it is next seen
    const float size = ScrollSize(), position = ScrollPosition();
    if (size <= 0) return 0;
    return std::abs(position - size) < 0.01f ? 1 : position / size;
}

void RecyclingList::JumpToDataIndex(int dataIndex, const Jump& jump, std::function<void()> arrived) {
    FinishJump();
    // The index is meant for the new data, so a waiting reload has to be done before it is
    // checked.
    if (_reloadAt && IsActiveAndEnabled()) Load();
    _arrived = std::move(arrived);
    // An index outside the list moves nothing, but `arrived` is still called.
    if (dataIndex < 0 || dataIndex >= NumberOfCells()) return FinishJump();

    const float gap = jump.useSpacing ? _spacing : 0;
    const float start = _padding.Before(Along()) + StartOf(dataIndex) - (dataIndex > 0 ? gap : 0);
    const float end = _padding.Before(Along()) + _ends[std::size_t(dataIndex)] + gap;
    // Both offsets at 0.5 centre the cell: from 200 to 300 in a view of 400, the point 250 less
    // 200 gives position 50.
    const float place = std::lerp(start, end, jump.cellOffset) - jump.scrollerOffset * ViewLength();
    _destination = std::clamp(place, 0.f, ScrollSize());
    ScrollRect().StopMovement();
    if (jump.seconds > 0 && IsActiveAndEnabled())
        _glide = StartRoutine(Glide(jump.seconds));
    else
        SetScrollPosition(_destination), Update(), FinishJump();
}

Routine RecyclingList::Glide(float seconds) {
    const float from = ScrollPosition();
    co_await Tween(seconds, [&](float t) { SetScrollPosition(std::lerp(from, _destination, t)); });
    FinishJump();
}

// Calls `arrived` of the last jump once, even if the jump was interrupted.
void RecyclingList::FinishJump() {
    _glide.Stop();
    // `_arrived` is emptied before the call, so the callback can start another jump without being
    // called again for this one.
    if (const auto arrived = std::exchange(_arrived, nullptr)) arrived();
}

void RecyclingList::OnDisabled() {
    // A glide that is cut short still ends where it was going, before `arrived` is told.
    if (_glide) SetScrollPosition(_destination);
    FinishJump();
}

// ---- The cells ----

float RecyclingList::StartOf(int dataIndex) const {
    return dataIndex > 0 ? _ends[std::size_t(dataIndex) - 1] + _spacing : 0;
}

void RecyclingList::OnLateFrame() {
    // A finger on the view takes over from a glide that is under way.
    if (ScrollRect().IsDragged()) FinishJump();
    if (_reloadAt) Load();
    Update();
    if (std::exchange(_reportedPosition, ScrollPosition()) != ScrollPosition()) Scrolled(*this);
}

void RecyclingList::Update() {
    // `_ends` counts without the padding, so it is taken off here and added again where cells are
    // placed.
    const float start = ScrollPosition() - _padding.Before(Along());
    const float from = start - _ahead, to = start + ViewLength() + _ahead;
    const int knownFirst = _first, knownEnd = _end;
    // The first entry is the one whose end lies past `from`. Ends of 100, 210 and 320 with a
    // spacing of 10, seen from 150 to 215, give `_first` 1; entry 2 starts at 220, so `_end` is 2.
    _first = _end = int(std::ranges::upper_bound(_ends, from) - _ends.begin());
    while (_end < NumberOfCells() && StartOf(_end) < to) ++_end;
    if (_first == knownFirst && _end == knownEnd) return;

    RecycleUnseen();
    for (int i = _first; i < _end; ++i)
        if (i < knownFirst || i >= knownEnd) ShowCell(i);
}

void RecyclingList::ShowCell(int dataIndex) {
    CellView* cell = nullptr;
    _isUpdating = true;
    try {
        cell = _source ? _source->GetCellView(*this, dataIndex, dataIndex) : nullptr;
    } catch (...) {
        LogCurrentException(Host().Path() + ": cell " + std::to_string(dataIndex));
    }
    _isUpdating = false;
    // A cell that the source took but did not return, perhaps because it threw, goes back to the
    // waiting ones instead of staying in the view without an entry.
    if (_handedOut && _handedOut != cell) PutAside(*_handedOut);
    _handedOut = nullptr;
    if (!cell) return;

    cell->_dataIndex = dataIndex;
    _shown.emplace_back(cell);
    const float start = _padding.Before(Along()) + StartOf(dataIndex);
    const Vector room = SizeOf(*ScrollRect().Content());
    for (const Axis axis : {kHorizontal, kVertical}) {
        const bool isAlong = axis == Along();
        const float from = isAlong ? start : _padding.Before(axis);
        const float size =
            isAlong ? _ends[std::size_t(dataIndex)] - StartOf(dataIndex) : room.*axis - _padding.Both(axis);
        // PlaceInParent measures from the bottom, the list from the top: in a room 1000 high, a
        // cell 100 high that starts at 110 goes to 790.
        PlaceInParent(cell->Host(), axis, axis == kHorizontal ? from : room.y - from - size, size);
    }
    CellViewVisibilityChanged(*cell);
}

CellView& RecyclingList::TakeCell(const CellView& cellTemplate) {
    if (_handedOut) PutAside(*_handedOut);
    // Cells fit if they were copied from the very same template object; an equal one elsewhere
    // does not count.
    const auto isLike = [&](const CellView* cell) { return cell && cell->_template == &cellTemplate; };
    if (const auto used = std::ranges::find_if(_waiting, isLike); used != _waiting.end()) {
        _handedOut = *used;
        _waiting.erase(used);
        _handedOut->Host().SetActive(true);
    } else {
        _handedOut = &Content::Copy(cellTemplate, ScrollRect().Content());
        _handedOut->_template = &cellTemplate;
    }
    return *_handedOut;
}

// Expects `_first` and `_end` to hold the new range already. Listeners are called in the middle of
// the erasure, so `_isUpdating` keeps a reload from changing `_shown` under it.
void RecyclingList::RecycleUnseen() {
    _isUpdating = true;
    std::erase_if(_shown, [this](CellView* cell) {
        if (cell && cell->_dataIndex >= _first && cell->_dataIndex < _end) return false;
        if (!cell) return true;  // the cell was destroyed from outside
        CellViewWillRecycle(*cell);
        cell->_dataIndex = -1;
        PutAside(*cell);
        CellViewVisibilityChanged(*cell);
        return true;
    });
    _isUpdating = false;
}

void RecyclingList::PutAside(CellView& cell) {
    cell.Host().SetActive(false);
    _waiting.emplace_back(&cell);
}

CellView* RecyclingList::GetCellViewAtDataIndex(int dataIndex) const {
    for (CellView* cell : _shown)
        if (cell && cell->_dataIndex == dataIndex) return cell;
    return nullptr;
}

std::vector<CellView*> RecyclingList::ActiveCellViews() const {
    std::vector<CellView*> cells;
    for (CellView* cell : _shown)
        if (cell) cells.push_back(cell);
    std::ranges::sort(cells, {}, &CellView::_dataIndex);
    return cells;
}

// Goes through the components in their written order, so a ScrollRect that comes after the list is
// not found.
void RecyclingList::CheckContent() {
    for (const auto& component : Host().Components()) {
        if (dynamic_cast<Engine::ScrollRect*>(component.get())) return;
        if (component.get() == this) throw std::runtime_error("there is no ScrollRect before it");
    }
}

}  // namespace Engine
