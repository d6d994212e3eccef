/*
 * Turns the touches of a frame into the enter, down, up, click, exit, drag and scroll calls of the
 * components under them. Step keeps one Pointer for each finger from its beginning to its release
 * and takes it through Press, MoveOnto, Drag and Release; Tell makes the calls. What was pressed
 * last is remembered in _last, which lets IsTooSoon refuse a second press of a hasty hand on
 * something that has just appeared there. Handlers may change the scene during any call, so
 * objects are held by Ref and looked up anew.
 */
#include "engine/input/Pointers.h"

#include "engine/object/Clock.h"
#include "engine/object/Log.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"

namespace Engine {
namespace {

// How far one step of a wheel scrolls, in units, if the scroll view does not set its own sensitivity.
constexpr float kWheelStep = 30;

// In seconds: what somebody needs to see that a window has gone.
constexpr double kTimeToSee = 0.2;
// A finger that presses twice comes down this near to where it was, in units.
constexpr float kFingertip = 40;

// The threshold is set in units and becomes pixels here, because touches are measured in pixels.
float DragThreshold() { return Pointers::kDragThreshold * Renderer::Current()->PixelsPerUnit(); }

template <class Handler>
std::vector<Ref<Component>> HandlersOn(const SceneObject& object) {
    std::vector<Ref<Component>> handlers;
    for (const auto& component : object.Components())
        if (component->IsActiveAndEnabled() && dynamic_cast<Handler*>(component.get()))
            handlers.emplace_back(component.get());
    return handlers;
}

// The search begins with the touched object itself and ends with null if nothing above it has an
// enabled handler.
template <class Handler>
SceneObject* Nearest(SceneObject* touched) {
    while (touched && HandlersOn<Handler>(*touched).empty()) touched = touched->Parent();
    return touched;
}

// The list is made before the first call, so handlers may add or remove components meanwhile. An
// exception is logged and the remaining handlers still hear of the event.
template <class Handler>
void Tell(SceneObject* object, void (Handler::*hook)(const PointerEvent&), const PointerEvent& event) {
    if (!object) return;
    for (const Ref<Component>& component : HandlersOn<Handler>(*object)) {
        // An earlier handler may have deleted or disabled it.
        if (!component || !component->IsActiveAndEnabled()) continue;
        try {
            (dynamic_cast<Handler&>(*component).*hook)(event);
        } catch (...) {
            LogCurrentException(object->Path() + ": a touch");
        }
    }
}

}  // namespace

bool IsControl(const SceneObject& object) { return !HandlersOn<IPointerHandler>(object).empty(); }
SceneObject* ControlAt(SceneObject* touched) { return Nearest<IPointerHandler>(touched); }

bool IsCarried(const SceneObject& touched) {
    const auto* around = touched.GetInParents<IGlider>();
    return around && around->Carries(touched);
}

SceneObject* TouchedAt(Vector pixel) {
    const Renderer* renderer = Renderer::Current();
    return renderer ? renderer->TouchedAt(TheWorld().Root(), pixel) : nullptr;
}

Vector PointerEvent::PositionIn(const SceneObject& object) const {
    const Renderer* renderer = Renderer::Current();
    return renderer ? renderer->Of(object).area.toWorld.Inverse()(position) : position;
}

void Pointers::Step(const std::vector<Touch>& touches) {
    const bool isBlocked = TheScenes().IsLeaving();
    // Has to run before the presses of this frame, which are judged by what it notes.
    if (!isBlocked) WatchLastPlace();
    for (const Touch& touch : touches) {
        const auto known = std::ranges::find(_pointers, touch.finger, [](auto& p) { return p.event.finger; });
        if (touch.phase == TouchPhase::Began) {
            // The finger is not stored, so its later phases find no pointer and are skipped, even
            // when the new scene is there.
            if (isBlocked) continue;
            _pointers.push_back({{touch.finger, touch.position, touch.position, {}}, {}, {}, {}, {}});
            Press(_pointers.back(), TouchedAt(touch.position));
            continue;
        }
        if (known == _pointers.end()) continue;

        // A leaving scene cancels every finger that is still down, so that handlers hear "up" and
        // "exit" but no click.
        const bool isCancelled = touch.phase == TouchPhase::Cancelled || isBlocked;
        known->event.position = touch.position;
        if (!isCancelled)
            MoveOnto(*known, TouchedBy(*known));  // a window may come before a finger that rests
        if (!isCancelled && touch.delta != Vector()) Drag(*known);
        // A finger that ends has first been moved and dragged to its last position, so Release
        // decides about the click by the place where it was lifted.
        if (!isCancelled && touch.phase != TouchPhase::Ended) continue;
        Release(*known, isCancelled);
        _pointers.erase(known);
    }
}

static bool LeadsOut(const SceneObject& control) {
    return std::ranges::any_of(control.GetAll<IPointerHandler>(), &IPointerHandler::LeadsOut);
}

// Gathers all objects that lead out of a window at this moment. IsTooSoon uses the list to tell
// which of them were there before the press.
static std::vector<Ref<SceneObject>> WaysOut() {
    std::vector<Ref<SceneObject>> all;
    TheWorld().Root().ForEach([&](SceneObject& object) {
        if (LeadsOut(object)) all.emplace_back(&object);
    });
    return all;
}

// Notes when the control at the place of the last press becomes another one, for as long as a
// hasty second press is possible.
void Pointers::WatchLastPlace() {
    if (Time().real > _last.time + kHaste) return;
    SceneObject* there = ControlAt(TouchedAt(_last.place));
    if (there != _last.there) _last.there = there, _last.since = Time().real;
}

// Pressing the same control again, or one that shares a turntable with it, is never too soon. Say
// a press is released at 5.3 and its window is seen to go at 5.4. Another control within 40 units
// is then refused until 6.1, but a way out that was there at the first press is taken from 5.6 on.
bool Pointers::IsTooSoon(const SceneObject& control, Vector place) const {
    const double now = Time().real;
    const auto* turntable = control.GetInParents<ITurntable>();
    const bool isSame =
        _last.control && (_last.control == &control || (turntable && turntable->Holds(*_last.control)));
    if (isSame || now > _last.time + kHaste) return false;
    // A change that WatchLastPlace has not noted yet counts as happening now, so nobody can have
    // seen it.
    const double since = ControlAt(TouchedAt(_last.place)) != _last.there ? now : _last.since;
    const bool wasOpen = std::ranges::count(_last.waysOut, &control, &Ref<SceneObject>::Get) > 0;
    const bool isMeant = since < 0 || (wasOpen && now >= since + kTimeToSee);
    return !isMeant && (place - _last.place).Length() <= kFingertip * Renderer::Current()->PixelsPerUnit();
}

// The handler that follows least decides: for a way of (30, 40) the length is 50, but 30 if one of
// them follows only sideways.
static float DraggedWay(const SceneObject& dragged, const PointerEvent& event) {
    const Vector way = event.position - event.pressPosition;
    float length = way.Length();
    for (Component* handler : HandlersOn<IDragHandler>(dragged))
        length = std::min(length, dynamic_cast<IDragHandler&>(*handler).Followed(way).Length());
    return length;
}

// A hair nearer to the middle than the finger, so that no rounding puts it beside the control.
static Vector GripOn(const SceneObject& control, Vector pixel) {
    // The grip is in the control's own coordinates, so it moves and scales with the control. A
    // finger 100 away from the middle is taken 0.1 nearer.
    const Painter painter = Renderer::Current()->Of(control);
    return Lerp(painter.FromPixel(pixel), (painter.Min() + painter.Max()) * 0.5f, 0.001f);
}

void Pointers::Press(Pointer& pointer, SceneObject* touched) {
    MoveOnto(pointer, touched);
    // What a glider carries is not pressed, but the finger can still drag.
    pointer.pressed = touched && IsCarried(*touched) ? nullptr : Nearest<IPointerHandler>(touched);
    pointer.dragged = Nearest<IDragHandler>(touched);
    // This must come before _last is overwritten, since it compares with the former press. A
    // refused press leaves _last alone and may still become a drag.
    if (pointer.pressed && IsTooSoon(*pointer.pressed, pointer.event.position)) pointer.pressed = nullptr;
    if (pointer.pressed) {
        pointer.grip = GripOn(*pointer.pressed, pointer.event.position);
        // Stored before any handler hears "down", because a handler may close the window and with
        // it the ways out listed here.
        _last = {.time = Time().real,
                 .place = pointer.event.position,
                 .control = pointer.pressed,
                 .there = pointer.pressed,
                 .isDown = true,
                 .waysOut = LeadsOut(*pointer.pressed) ? WaysOut() : std::vector<Ref<SceneObject>>()};
    }
    Tell(pointer.pressed, &IPointerHandler::OnPointerDown, pointer.event);
    Tell(pointer.dragged, &IDragHandler::OnInitializePotentialDrag, pointer.event);
}

void Pointers::Drag(Pointer& pointer) {
    if (!pointer.dragged) return;

    const float distance = DraggedWay(*pointer.dragged, pointer.event), threshold = DragThreshold();
    if (!pointer.isDragging && distance > threshold) {
        pointer.isDragging = true;
        // Both positions were copied from the same touch, so comparing them exactly tells whether
        // this finger made the last press.
        if (pointer.event.pressPosition == _last.place) _last = {};  // it was no press
        // Begins at the threshold, even if a fast finger is far beyond it.
        PointerEvent begin = pointer.event;
        // With a threshold of 10 and a distance of 40 the drag begins after a quarter of the way.
        // The OnDrag below then brings the rest in the same frame.
        begin.position = Lerp(begin.pressPosition, begin.position, threshold / distance);
        Tell(pointer.dragged, &IDragHandler::OnBeginDrag, begin);
        // What is pressed inside hears that the finger is no longer meant for it.
        if (SceneObject* pressed = pointer.pressed; pressed && pressed != pointer.dragged) {
            // Cleared before the call, so that Release sends neither a second "up" nor a click. A
            // control that is dragged itself stays pressed.
            pointer.pressed = nullptr;
            Tell(pressed, &IPointerHandler::OnPointerUp, pointer.event);
        }
    }
    if (pointer.isDragging) Tell(pointer.dragged, &IDragHandler::OnDrag, pointer.event);
}

void Pointers::Release(Pointer& pointer, bool isCancelled) {
    // From here the time of haste counts from the release instead of the press, so a long press
    // does not use it up.
    if (pointer.event.pressPosition == _last.place && std::exchange(_last.isDown, false))
        _last.time = Time().real;
    if (pointer.pressed) {
        Tell(pointer.pressed, &IPointerHandler::OnPointerUp, pointer.event);
        // The click needs the finger to be on the pressed control still, or on something inside
        // it. A drag ends after that, and "exit" comes last.
        if (!isCancelled && ControlAt(pointer.under) == pointer.pressed)
            Tell(pointer.pressed, &IPointerHandler::OnPointerClick, pointer.event);
    }
    if (pointer.isDragging) Tell(pointer.dragged, &IDragHandler::OnEndDrag, pointer.event);
    MoveOnto(pointer, nullptr);
}

// A finger that stays in its place is held to lie where it has pressed the control, though that may have
// shrunk or moved, unless something has come in front of that place.
SceneObject* Pointers::TouchedBy(const Pointer& pointer) {
    // Beyond the threshold the finger counts where it really is, and so it does when the grip no
    // longer leads to the pressed control.
    if (pointer.pressed && pointer.Distance() <= DragThreshold()) {
        const Painter control = Renderer::Current()->Of(*pointer.pressed);
        SceneObject* touched = TouchedAt(control.ToPixel(pointer.grip));
        if (ControlAt(touched) == pointer.pressed) return touched;
    }
    return TouchedAt(pointer.event.position);
}

// A control stays entered while the finger is on anything inside it.
void Pointers::MoveOnto(Pointer& pointer, SceneObject* touched) {
    SceneObject* const before = pointer.under;
    if (touched == before) return;
    // Collects the objects from the inside outwards and stops at the first one that also contains
    // the other place. Going from one button to its neighbour in a panel, the buttons hear "exit"
    // and "enter" and the panel hears nothing. With null as the other place the list goes up to
    // the root.
    const auto upwards = [](SceneObject* from, const SceneObject* unless) {
        std::vector<Ref<SceneObject>> objects;
        for (; from && !(unless && unless->IsBelow(*from)); from = from->Parent()) objects.emplace_back(from);
        return objects;
    };
    // Both lists are complete before the first call, because a handler may move or delete objects.
    const auto left = upwards(before, touched), entered = upwards(touched, before);
    pointer.under = touched;
    for (SceneObject* object : left) Tell(object, &IPointerHandler::OnPointerExit, pointer.event);
    for (SceneObject* object : entered) Tell(object, &IPointerHandler::OnPointerEnter, pointer.event);
}

void Pointers::Scroll(Vector position, Vector steps) {
    if (TheScenes().IsLeaving()) return;
    // A wheel has no Pointer: each scroll looks for its target anew. Two steps upwards arrive as
    // 60 units.
    SceneObject* scrolled = Nearest<IScrollHandler>(TouchedAt(position));
    Tell(scrolled, &IScrollHandler::OnScroll, {kMouse, position, position, steps * kWheelStep});
}

}  // namespace Engine
