/*
 * Changes a group's opacity frame by frame after a delay, then raises an event and can switch off
 * its object. `StartFade` sets the opening opacity and the routine moves on from whatever opacity
 * it finds.
 */
#include "game/ui/widgets/FadeElement.h"

#include <algorithm>
#include <stdexcept>

#include "engine/object/Clock.h"
#include "engine/object/Described.h"

namespace Slots {

using Engine::Component;

DESCRIBED(FadeElement, Component);

void FadeElement::OnEnabled() {
    if (_fadeOnEnable) StartFade();
}

void FadeElement::StartFade() {
    Group().SetAlpha(_fadeIn ? 0 : 1);
    if (!_fade) _fade = StartRoutine(Fade());
}

Engine::Routine FadeElement::Fade() {
    co_await Engine::Seconds(_fadeDelay);
    // Continues from the group's present opacity, because `StartFade` may reset it during the fade.
    const float end = _fadeIn ? 1 : 0;
    // The exact comparison ends reliably, because the clamp yields precisely 0 or 1 at the limits.
    // A `_fadeTime` of 0 makes the step 1, which finishes at once.
    while (Group().Alpha() != end) {
        const float step = _fadeTime > 0 ? Engine::Time().delta / _fadeTime : 1;
        Group().SetAlpha(std::clamp(Group().Alpha() + (_fadeIn ? step : -step), 0.f, 1.f));
        co_await Engine::NextFrame();
    }
    _finishedFade();
    if (_disableUponCompletion) Host().SetActive(false);
}

Engine::CanvasGroup& FadeElement::Group() const {
    if (auto* group = Get<Engine::CanvasGroup>()) return *group;
    throw std::logic_error(Host().Path() + ": only a CanvasGroup fades");
}

}  // namespace Slots
