#pragma once

#include "engine/animation/Curve.h"
#include "engine/scene/Component.h"

namespace Slots {

// One of the lobby's views, which slides in and out of the screen.
class FilterViewTransition : public Engine::Component {
public:
    // If `upward` is true, the new view comes from above, and the old one leaves below.
    void TransitionIn(bool upward);
    void TransitionOut(bool upward);

    void ShowAtOnce(bool isShown);

    const Engine::RoutineHandle& CurrentRoutine() const { return _movement; }
    // Active while the view is visible.
    Engine::SceneObject* ObjectToToggle() const { return _objectToToggle; }

private:
    Engine::Routine Slide(float from, float to, Engine::Curve curve, bool isShownAfterwards);

    Engine::Ref<Engine::SceneObject> _objectToToggle;
    float _offsetValue = 900;  // distance of the hidden view from its place
    Engine::Curve _transitionInCurve = Engine::Curve::Linear(), _transitionOutCurve = Engine::Curve::Linear();
    float _transitionTime = 0.35f;  // seconds
    AUTHORED(FilterViewTransition, _objectToToggle, _offsetValue, _transitionInCurve, _transitionOutCurve,
             _transitionTime)

    Engine::RoutineHandle _movement;
};

}  // namespace Slots
