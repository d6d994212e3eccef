#pragma once

#include "engine/animation/Curve.h"
#include "engine/scene/Component.h"

namespace Slots {

// Slides a dialog's view in from the right, and darkens the screen behind it. Every dialog gets such a
// component, with the timing that the overlay manager's template has.
class ShowOverlayView : public Engine::Component {
public:
    void Show(bool animate);
    void Hide(bool animate);

    void TakeTimingOf(const ShowOverlayView& other);

    Engine::OptionalRef<Engine::SceneObject> View, DarkBackdrop;

private:
    void Move(bool show, bool animate);
    Engine::Routine Translate(bool show);
    void Place(bool show, float t);  // `t` is the part of the time that has passed, from 0 to 1

    float Duration = 0;  // seconds
    Engine::Curve ShowCurve{{0, 0}, {1, 1}}, HideCurve{{0, 0}, {1, 1}};
    Engine::RoutineHandle _moving;

    AUTHORED(ShowOverlayView, Duration, ShowCurve, HideCurve, View, DarkBackdrop)
};

}  // namespace Slots
