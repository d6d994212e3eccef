/*
 * Moves a content object behind a view, by finger, by wheel, by scrollbar and by its own momentum.
 * ViewBox and ContentBox bring both into the view's coordinates, and Overshoot tells from them how
 * far a move would pass an edge; drag, wheel and coasting correct themselves with it. Each late
 * frame shows the scrollbars, lets the content coast or measures the finger's speed, and at last
 * reports what changed. Report also stores the position from which the next frame measures the
 * speed, so it has to come last.
 */
#include "engine/ui/ScrollRect.h"

#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Rectangle.h"
#include "engine/ui/Scrollbar.h"

namespace Engine {

DESCRIBED(ScrollRect, Component);

namespace {

constexpr Axis kAxes[] = {kHorizontal, kVertical};
constexpr float kSlowest = 1;   // in units a second; slower content stands still
constexpr float kSeen = 50;     // likewise; whoever taps slower content takes it to stand still
constexpr float kNear = 0.05f;  // in units; the spring would never quite arrive

// A rubber band: the further the content is pulled past its edge, the less it follows.
float Stretched(float over, float viewSize) {
    if (viewSize <= 0) return 0;
    // The result approaches the size of the view but never reaches it. Pulled 100 past the edge of
    // a view of 400, the content follows by about 48.
    return (1 - 1 / (std::abs(over) * 0.55f / viewSize + 1)) * viewSize * (over < 0 ? -1.f : 1.f);
}

// A critically damped spring that comes near its target in the given time and never passes it.
float Spring(float from, float to, float& speed, float smoothTime, float seconds) {
    // The lower limit keeps a smooth time of 0 from dividing by zero. `speed` belongs to the
    // caller and carries the movement from one frame to the next.
    const float omega = 2 / std::max(0.0001f, smoothTime), x = omega * seconds;
    // A cheap approximation of exp(-x), which stays stable in long frames.
    const float decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
    const float change = from - to, step = (speed + omega * change) * seconds;
    speed = (speed - omega * step) * decay;
    const float result = to + (change + step) * decay;
    // True while the result is still on the side it came from; otherwise it is set on the target
    // and the speed is dropped.
    if ((to > from) != (result > to)) return result;
    speed = 0;
    return to;
}

}  // namespace

// ---- Where the content lies ----

SceneObject& ScrollRect::ViewRect() const { return _viewport ? *_viewport : Host(); }

ScrollRect::Box ScrollRect::ViewBox() const {
    // The origin of an object's own coordinates is its pivot: a width of 400 with the pivot at 0.5
    // reaches from -200 to 200.
    const Vector size = SizeOf(ViewRect()), min = size * ViewRect().place.pivot * -1;
    return {min, min + size};
}

ScrollRect::Box ScrollRect::ContentBox() const {
    const Area content = _content->Area();
    const Matrix toView = ViewRect().Area().toWorld.Inverse() * content.toWorld;
    // The content may be turned or scaled against the view, so all four corners are converted and
    // the box around them is taken.
    const Vector a = toView(content.min), b = toView(content.max);
    const Vector c = toView({content.min.x, content.max.y}), d = toView({content.max.x, content.min.y});
    const Box view = ViewBox();
    Box box;
    for (const auto axis : kAxes) {
        std::tie(box.min.*axis, box.max.*axis) = std::minmax({a.*axis, b.*axis, c.*axis, d.*axis});
        // Content that is smaller than the view counts as being as large, and grows away from its pivot.
        const float excess = view.Size().*axis - box.Size().*axis, pivot = _content->place.pivot.*axis;
        if (excess <= 0) continue;
        // A content of 300 in a view of 400 with its pivot at 1 gets all the missing 100 at its
        // lower side. As the box is now never smaller than the view, Overshoot cannot find a gap
        // on both sides.
        box.min.*axis -= excess * pivot;
        box.max.*axis += excess * (1 - pivot);
    }
    return box;
}

// The way from `moved` back to where the content does not pass an edge.
Vector ScrollRect::Overshoot(Vector moved) const {
    Vector way;
    if (_movementType == Engine::MovementType::Unrestricted) return way;
    const Box view = ViewBox(), content = ContentBox();
    for (const auto axis : kAxes) {
        if (!(axis == &Vector::x ? _horizontal : _vertical)) continue;
        // A gap at the lower edge makes `low` negative, one at the upper edge makes `high`
        // positive. With a view from 0 to 400 and content from 0 to 1000, a move of 30 gives `low`
        // -30, the way back.
        const float low = view.min.*axis - content.min.*axis - moved.*axis;
        const float high = view.max.*axis - content.max.*axis - moved.*axis;
        way.*axis = low < 0 ? low : high > 0 ? high : 0;
    }
    return way;
}

// A direction that is switched off keeps its present position, whatever the caller asks for.
void ScrollRect::SetContentPosition(Vector position) {
    if (!_horizontal) position.x = ContentPosition().x;
    if (!_vertical) position.y = ContentPosition().y;
    _content->place.position = position;
}

// ---- Normalized positions ----

Vector ScrollRect::NormalizedPosition() const {
    if (!_content) return {};
    const Box view = ViewBox(), content = ContentBox();
    Vector position;
    for (const auto axis : kAxes) {
        const float hidden = content.Size().*axis - view.Size().*axis,
                    before = view.min.*axis - content.min.*axis;
        // 0 is the left or lower end, 1 the right or upper one. With 1000 of content in a view of
        // 400, 600 are hidden, and 150 of them before the view give 0.25. If nothing is hidden,
        // the division is left out.
        position.*axis = hidden > 0.01f ? before / hidden : before > 0 ? 1 : 0;
    }
    return position;
}

void ScrollRect::SetNormalizedPosition(Vector position) {
    if (!_content) return;
    if (_content->Get<LayoutController>()) RebuildLayouts();  // rows may just have been added
    const Box view = ViewBox(), content = ContentBox();
    for (const auto axis : kAxes) {
        const float hidden = content.Size().*axis - view.Size().*axis;
        // Solves the formula of NormalizedPosition for the place of the content's lower edge. Ways
        // too small to see are skipped, which also leaves the speed along that axis alone.
        const float way = view.min.*axis - position.*axis * hidden - content.min.*axis;
        if (std::abs(way) <= 0.01f) continue;
        MoveContent(axis == kHorizontal ? Vector{way, 0} : Vector{0, way});
        _velocity.*axis = 0;
    }
}
void ScrollRect::SetHorizontalNormalizedPosition(float position) {
    SetNormalizedPosition({position, VerticalNormalizedPosition()});
}
void ScrollRect::SetVerticalNormalizedPosition(float position) {
    SetNormalizedPosition({HorizontalNormalizedPosition(), position});
}

// Needs a content. The start of the drag moves along, since OnDrag reckons from it; otherwise the
// next movement of the finger would undo this one.
void ScrollRect::MoveContent(Vector way) {
    _content->place.position += way;
    _contentStartPosition += way;
}

// ---- The finger and the wheel ----

void ScrollRect::OnInitializePotentialDrag(const PointerEvent&) { _velocity = {}; }

void ScrollRect::OnBeginDrag(const PointerEvent& event) {
    // The first finger keeps the content until it lets go; a second one is ignored.
    if (!_content || _finger) return;
    _finger = event.finger;
    _pointerStartLocalCursor = event.PositionIn(ViewRect());
    _contentStartPosition = ContentPosition();
}

void ScrollRect::OnDrag(const PointerEvent& event) {
    if (!_content || !IsDraggedBy(event)) return;
    // Reckoned from the start of the drag and not from the last event, so that the stretching at
    // an edge does not add up and the content returns with the finger.
    const Vector dragged = (event.PositionIn(ViewRect()) - _pointerStartLocalCursor) * DragMultiplier();
    Vector target = _contentStartPosition + dragged;
    const Vector over = Overshoot(target - ContentPosition()), view = ViewBox().Size();
    // Overshoot expects a move from the present position, hence the difference above. The target
    // is first put back to the edge; elastic content then gets its stretched part outwards again,
    // against the direction of `over`.
    target += over;
    if (_movementType == Engine::MovementType::Elastic)
        target += Vector{Stretched(over.x, view.x), Stretched(over.y, view.y)} * -1;
    SetContentPosition(target);
}

void ScrollRect::OnEndDrag(const PointerEvent& event) {
    if (IsDraggedBy(event)) _finger.reset();
}

bool ScrollRect::Carries(const SceneObject& object) const {
    return _content && object.IsBelow(*_content) && _velocity.Length() > kSeen;
}

Vector ScrollRect::WheelWay(const PointerEvent& event) const {
    // A wheel that is turned down or to the right shows what comes next: the content moves up, or to the
    // left.
    Vector way{-event.wheel.x, -event.wheel.y};
    // If only one direction scrolls, the stronger part of the wheel drives it. A wheel of y = -1
    // moves vertical content up by 1, and in a horizontal view it moves the content left by 1,
    // each times the sensitivity.
    const float onwards = std::abs(way.x) > std::abs(way.y) ? -way.x : way.y;
    if (_vertical && !_horizontal) way = {0, onwards};
    if (_horizontal && !_vertical) way = {-onwards, 0};
    return way * _scrollSensitivity;
}

void ScrollRect::OnScroll(const PointerEvent& event) {
    if (!_content) return;
    const Vector way = WheelWay(event);
    SetContentPosition(ContentPosition() + way + Overshoot(way));  // only a finger stretches the edge
}

// ---- By itself ----

void ScrollRect::OnLateFrame() {
    if (!_content) return;
    // Comes before Overshoot is asked, because a scrollbar that appears or goes can change the
    // size of the view.
    ShowScrollbars();
    const float seconds = Time().realDelta;
    const Vector overshoot = Overshoot();
    if (!_finger && (overshoot != Vector() || _velocity != Vector())) Coast(overshoot, seconds);
    if (_finger && _inertia && seconds > 0) {
        const Vector measured = (ContentPosition() - _prevPosition) * (1 / seconds);
        // Mixes the measured speed in little by little: a frame of 0.02 seconds counts for a
        // fifth. A single jerky frame therefore hardly changes the speed with which the content
        // coasts once it is let go.
        _velocity = Lerp(_velocity, measured, std::min(1.f, seconds * 10));
    }
    Report(overshoot);
}

void ScrollRect::Coast(Vector overshoot, float seconds) {
    Vector position = ContentPosition();
    for (const auto axis : kAxes) {
        float& speed = _velocity.*axis;
        const bool springsBack = _movementType == Engine::MovementType::Elastic && overshoot.*axis != 0;
        if (springsBack) {
            const float edge = position.*axis + overshoot.*axis;
            position.*axis = Spring(position.*axis, edge, speed, _elasticity, seconds);
            // Ends the spring by setting the content exactly on the edge, so that the next
            // Overshoot is 0 for this axis.
            if (std::abs(position.*axis - edge) < kNear) position.*axis = edge, speed = 0;
        } else {
            // The rate is the share of the speed left after one second, whatever the frame rate.
            // With 0.25, a speed of 100 falls to 50 in half a second. Without inertia the content
            // stops at once.
            speed *= _inertia ? std::pow(_decelerationRate, seconds) : 0;
        }
        if (std::abs(speed) < kSlowest) speed = 0;
        // The spring has already moved the position, so the speed must not be added a second time.
        if (!springsBack) position.*axis += speed * seconds;
    }
    // Clamped content may run past the edge within one step, so the whole step is cut back before
    // it is applied.
    if (_movementType == Engine::MovementType::Clamped) position += Overshoot(position - ContentPosition());
    SetContentPosition(position);
}

void ScrollRect::Report(Vector overshoot) {
    const Box view = ViewBox(), content = ContentBox();
    if (view == _reportedView && content == _reportedContent && ContentPosition() == _prevPosition) return;

    const Vector position = NormalizedPosition();
    const auto show = [&](Scrollbar* scrollbar, Axis axis) {
        if (!scrollbar) return;
        // The handle shrinks while the content is pulled over an edge: a view of 400 with 50 of
        // overshoot and 1000 of content gives 0.35 instead of 0.4.
        const float whole = content.Size().*axis, seen = view.Size().*axis - std::abs(overshoot.*axis);
        scrollbar->SetSize(whole > 0 ? seen / whole : 1);
        scrollbar->Set(position.*axis, false);
    };
    show(_horizontalScrollbar, kHorizontal);
    show(_verticalScrollbar, kVertical);
    _onValueChanged(position);
    // Listeners may have moved the content or taken it away, so it is checked again and the boxes
    // are measured anew.
    if (_content)
        _reportedView = ViewBox(), _reportedContent = ContentBox(), _prevPosition = ContentPosition();
}

// ---- Scrollbars ----

void ScrollRect::OnEnabled() { ListenToScrollbars(true); }

// Forgets the finger and the speed, so that the content does not coast on when it is enabled
// again.
void ScrollRect::OnDisabled() {
    ListenToScrollbars(false);
    _finger.reset();
    _velocity = {};
}

void ScrollRect::ListenToScrollbars(bool listen) {
    // Adding and removing name the same pairs of object and method, so each connection made on
    // enabling is undone on disabling.
    const auto connect = [&](Scrollbar* scrollbar, void (ScrollRect::*follow)(float)) {
        if (!scrollbar) return;
        if (listen) {
            scrollbar->OnValueChanged().Add(this, follow);
            scrollbar->OnWheel().Add(this, &ScrollRect::OnScroll);
        } else {
            scrollbar->OnValueChanged().Remove(this, follow);
            scrollbar->OnWheel().Remove(this, &ScrollRect::OnScroll);
        }
    };
    connect(_horizontalScrollbar, &ScrollRect::SetHorizontalNormalizedPosition);
    connect(_verticalScrollbar, &ScrollRect::SetVerticalNormalizedPosition);
}

void ScrollRect::ShowScrollbars() {
    if (!_horizontalScrollbar && !_verticalScrollbar) return;
    const Vector view = ViewBox().Size(), content = ContentBox().Size();
    const auto show = [&](Scrollbar* scrollbar, ScrollbarVisibility visibility, float spacing, Axis axis) {
        if (!scrollbar) return;
        const bool isNeeded = content.*axis > view.*axis + 0.01f;
        // A permanent scrollbar depends on whether its direction may scroll, the others on whether
        // the content is longer than the view.
        const bool isShown = visibility == ScrollbarVisibility::Permanent
                                 ? (axis == kHorizontal ? _horizontal : _vertical)
                                 : isNeeded;
        scrollbar->Host().SetActive(isShown);
        if (visibility != ScrollbarVisibility::AutoHideAndExpandViewport || !_viewport) return;
        // The view and the other scrollbar make room for this one.
        const Axis across = axis == kHorizontal ? kVertical : kHorizontal;
        // A hidden scrollbar takes 0, which gives the view its room back. One that is 20 thick
        // with a spacing of 5 takes 25.
        const float taken = isShown ? SizeOf(scrollbar->Host()).*across + spacing : 0;
        const auto shorten = [&](Placement& place) {
            // A horizontal scrollbar raises the lower edge by that much, a vertical one draws the
            // right edge in. The other edges keep their offsets.
            Vector min = OffsetMin(place), max = OffsetMax(place);
            (axis == kHorizontal ? min.y : max.x) = axis == kHorizontal ? taken : -taken;
            SetOffsets(place, min, max);
        };
        shorten(_viewport->place);
        if (const auto& other = axis == kHorizontal ? _verticalScrollbar : _horizontalScrollbar)
            shorten(other->Host().place);
    };
    show(_horizontalScrollbar, _horizontalScrollbarVisibility, _horizontalScrollbarSpacing, kHorizontal);
    show(_verticalScrollbar, _verticalScrollbarVisibility, _verticalScrollbarSpacing, kVertical);
}

}  // namespace Engine
