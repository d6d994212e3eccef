/*
 * Turns the safe area from pixels into fractions of the screen and writes them to the rectangle's
 * anchors. The offsets stay as they are.
 */
#include "game/ui/widgets/RectToSafeArea.h"

#include "engine/object/Described.h"
#include "engine/ui/Rectangle.h"

namespace Slots {

using Engine::Component;

DESCRIBED(RectToSafeArea, Component);

void RectToSafeArea::ApplySafeArea() {
    if (!_canvas || !_safeAreaRectTransform) return;
    const Engine::Rectangle safe = Engine::SafeArea();
    const Engine::Vector screen = Engine::ScreenSize(), end = safe.min + safe.size;
    // With a screen 2000 high and a safe area from 100 to 1900, the y anchors become 0.05 and
    // 0.95.
    _safeAreaRectTransform->place.anchorMin = {safe.min.x / screen.x, safe.min.y / screen.y};
    _safeAreaRectTransform->place.anchorMax = {end.x / screen.x, end.y / screen.y};
}

void RectToSafeArea::ResetAnchors() {
    if (!_safeAreaRectTransform) return;
    _safeAreaRectTransform->place.anchorMin = {0, 0};
    _safeAreaRectTransform->place.anchorMax = {1, 1};
}

}  // namespace Slots
