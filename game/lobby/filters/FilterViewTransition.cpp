#include "game/lobby/filters/FilterViewTransition.h"

#include "engine/animation/Tween.h"
#include "engine/object/Described.h"

namespace Slots {

using Engine::Component;
DESCRIBED(FilterViewTransition, Component);

void FilterViewTransition::TransitionIn(bool upward) {
    _movement.Stop();
    _objectToToggle->SetActive(true);
    _movement = StartRoutine(Slide(upward ? _offsetValue : -_offsetValue, 0, _transitionInCurve, true));
}

void FilterViewTransition::TransitionOut(bool upward) {
    _movement.Stop();
    _movement = StartRoutine(Slide(0, upward ? -_offsetValue : _offsetValue, _transitionOutCurve, false));
}

Engine::Routine FilterViewTransition::Slide(float from, float to, Engine::Curve curve,
                                            bool isShownAfterwards) {
    co_await Engine::Tween(_transitionTime, std::move(curve),
                           [&](float t) { Host().SetPosition({0, std::lerp(from, to, t)}); });
    Host().SetPosition({0, to});
    _objectToToggle->SetActive(isShownAfterwards);
}

}  // namespace Slots
