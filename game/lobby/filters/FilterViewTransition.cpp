/*
 * Slides a view vertically between its place and an offset, and switches its object on before it
 * enters and off after it has left. One routine handle holds the movement, so a new request stops
 * the one before it.
 */
#include "game/lobby/filters/FilterViewTransition.h"

#include "engine/animation/Tween.h"
#include "engine/object/Described.h"
#include "game/lobby/tiles/LobbyTileVisible.h"

namespace Slots {

using Engine::Component;
DESCRIBED(FilterViewTransition, Component);

void FilterViewTransition::TransitionIn(bool upward) {
    _movement.Stop();
    _objectToToggle->SetActive(true);
    // With the default offset of 900, an upward entry runs from y = 900 to 0 and the matching exit
    // from 0 to -900, so both views move down together.
    _movement = StartRoutine(Slide(upward ? _offsetValue : -_offsetValue, 0, _transitionInCurve, true));
}

void FilterViewTransition::TransitionOut(bool upward) {
    _movement.Stop();
    _movement = StartRoutine(Slide(0, upward ? -_offsetValue : _offsetValue, _transitionOutCurve, false));
}

void FilterViewTransition::ShowAtOnce(bool isShown) {
    _movement.Stop();
    Host().SetPosition({});
    _objectToToggle->SetActive(isShown);
}

Engine::Routine FilterViewTransition::Slide(float from, float to, Engine::Curve curve,
                                            bool isShownAfterwards) {
    const auto moveTo = [this](float y) {
        Host().SetPosition({0, y});
        for (auto* tile : Host().GetAllInChildren<LobbyTileVisible>()) tile->CheckForVisibility();
    };
    co_await Engine::Tween(_transitionTime, std::move(curve),
                           [&](float t) { moveTo(std::lerp(from, to, t)); });
    // Puts the view exactly at its end, whatever value the curve gave last.
    moveTo(to);
    _objectToToggle->SetActive(isShownAfterwards);
}

}  // namespace Slots
