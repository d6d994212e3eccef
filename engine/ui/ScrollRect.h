#pragma once

#include "engine/input/Pointers.h"
#include "engine/object/Event.h"
#include "engine/scene/Component.h"

namespace Engine {

class Scrollbar;

enum class MovementType {
    Unrestricted,  // no edges
    Elastic,       // the content may pass an edge and springs back
    Clamped,       // the content never passes an edge
};
BOOST_DESCRIBE_ENUM(MovementType, Unrestricted, Elastic, Clamped)

enum class ScrollbarVisibility {
    Permanent,
    AutoHide,                   // only while there is something to scroll
    AutoHideAndExpandViewport,  // the view takes the place of a hidden scrollbar
};
BOOST_DESCRIBE_ENUM(ScrollbarVisibility, Permanent, AutoHide, AutoHideAndExpandViewport)

// A view on something larger, which the player moves with a finger, the wheel or a scrollbar. Positions count
// from 0, at the left or the bottom, to 1.
class ScrollRect : public Component, public IDragHandler, public IScrollHandler, public IGlider {
public:
    Vector NormalizedPosition() const;
    void SetNormalizedPosition(Vector position);
    float HorizontalNormalizedPosition() const { return NormalizedPosition().x; }
    float VerticalNormalizedPosition() const { return NormalizedPosition().y; }
    void SetHorizontalNormalizedPosition(float position);
    void SetVerticalNormalizedPosition(float position);
    Event<Vector>& OnValueChanged() { return _onValueChanged; }  // with the normalized position

    Vector Velocity() const { return _velocity; }  // in units a second
    void SetVelocity(Vector velocity) { _velocity = velocity; }
    virtual void StopMovement() { _velocity = {}; }
    bool IsDragged() const { return _finger.has_value(); }
    // Puts the content somewhere else at once; a finger that drags it goes on from there.
    void MoveContent(Vector way);

    // ---- Settings ----

    SceneObject* Content() const { return _content; }  // without it nothing scrolls
    SceneObject& ViewRect() const;  // the viewport if there is one, else its own rectangle
    bool Horizontal() const { return _horizontal; }
    void SetHorizontal(bool horizontal) { _horizontal = horizontal; }
    bool Vertical() const { return _vertical; }
    void SetVertical(bool vertical) { _vertical = vertical; }
    void SetMovementType(Engine::MovementType type) { _movementType = type; }
    void SetDecelerationRate(float rate) { _decelerationRate = rate; }
    void SetScrollSensitivity(float factor) { _scrollSensitivity = factor; }

    bool TakesTouches() const override { return true; }
    void OnInitializePotentialDrag(const PointerEvent& event) override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;
    Vector Followed(Vector way) const override { return {_horizontal ? way.x : 0, _vertical ? way.y : 0}; }
    bool Carries(const SceneObject& object) const override;
    void OnScroll(const PointerEvent& event) override;
    void OnEnabled() override;
    void OnLateFrame() override;
    void OnDisabled() override;

protected:
    virtual float DragMultiplier() const { return 1; }  // how far the content goes for a unit of the finger
    virtual void SetContentPosition(Vector position);   // a disabled axis stays
    Vector ContentPosition() const { return _content->place.position; }
    bool IsDraggedBy(const PointerEvent& event) const { return _finger == event.finger; }
    Vector WheelWay(const PointerEvent& event) const;  // how far the wheel moves the content

    Vector _pointerStartLocalCursor;  // in the view's coordinates, when the drag began
    Vector _contentStartPosition;     // at that time
    Vector _prevPosition;             // of the content, when it was last reported
    Vector _velocity;

private:
    struct Box {  // in the view's coordinates
        Vector min, max;
        Vector Size() const { return max - min; }
        bool operator==(const Box&) const = default;
    };
    Box ViewBox() const;
    Box ContentBox() const;  // never smaller than the view
    Vector Overshoot(Vector moved = {}) const;
    void Coast(Vector overshoot, float seconds);
    void Report(Vector overshoot);
    void ListenToScrollbars(bool listen);
    void ShowScrollbars();

    Ref<SceneObject> _content;
    bool _horizontal = true, _vertical = true;
    Engine::MovementType _movementType = Engine::MovementType::Elastic;
    float _elasticity = 0.1f;  // seconds in which the content springs back
    bool _inertia = true;
    float _decelerationRate = 0.135f;  // the share of its speed that the content still has after a second
    float _scrollSensitivity = 3;      // factor for the wheel
    OptionalRef<SceneObject> _viewport;
    OptionalRef<Scrollbar> _horizontalScrollbar, _verticalScrollbar;
    ScrollbarVisibility _horizontalScrollbarVisibility = ScrollbarVisibility::Permanent;
    ScrollbarVisibility _verticalScrollbarVisibility = ScrollbarVisibility::Permanent;
    float _horizontalScrollbarSpacing = 0, _verticalScrollbarSpacing = 0;
    Event<Vector> _onValueChanged;
    AUTHORED(ScrollRect, _content, _horizontal, _vertical, _movementType, _elasticity, _inertia,
             _decelerationRate, _scrollSensitivity, _viewport, _horizontalScrollbar, _verticalScrollbar,
             _horizontalScrollbarVisibility, _verticalScrollbarVisibility, _horizontalScrollbarSpacing,
             _verticalScrollbarSpacing, _onValueChanged, SetHorizontalNormalizedPosition,
             SetVerticalNormalizedPosition)

    std::optional<std::int64_t> _finger;  // the finger that drags; others are ignored meanwhile
    Box _reportedView, _reportedContent;
};

}  // namespace Engine
