/*
 * Slides the object between three positions that UpdatePosition derives from its layout: showing,
 * overreached and hiding. Show and Hide jump straight to an end or start a routine, which runs one
 * tween, or two by way of the overreached position. Each routine starts from a stored position,
 * not from where the object is at the time.
 */
#include "game/ui/widgets/TranslateReveal.h"

#include "engine/animation/Tween.h"
#include "engine/object/Described.h"
#include "engine/ui/Rectangle.h"

namespace Slots {

DESCRIBED(TranslateReveal, Engine::Component);

using Engine::Routine;
using Engine::Vector;

// The part of the time between the object's place and the point where it overreaches.
constexpr float DURATION_RATIO = 0.25f;

// Measures the position from the parent's middle, whatever the object was anchored to.
void TranslateReveal::OnStarted() {
    Engine::SceneObject& host = Host();
    // Both are read before the anchors change, so that the size and the place can be put back
    // afterwards.
    const Vector size = Engine::SizeOf(host), place = host.WorldPosition();
    host.place.anchorMin = host.place.anchorMax = {0.5f, 0.5f};
    host.place.size = size;
    host.SetWorldPosition(place);
    UpdatePosition();
}

void TranslateReveal::UpdatePosition() {
    const Vector size = Engine::SizeOf(Host());
    const Vector parent = Host().Holder() ? Engine::SizeOf(*Host().Holder()) : Vector();
    // Call this only while the object is in view: during hiding, it would make the hidden place
    // the showing one.
    showingPosition = Host().place.position;
    // With a width of 200, a direction of 1 and a ratio of 0.1, x overreaches to 20 below its
    // showing value and hides at 200 above it.
    overreachPosition = showingPosition - Direction * size * OverreachRatio;
    hidingPosition = showingPosition + Direction * size;
    if (!MoveOffScreen) return;
    for (const Engine::Axis axis : {Engine::kHorizontal, Engine::kVertical}) {
        // A parent 1000 wide and an object 200 wide give 1000 / 2 + 200 = 700, counted from the
        // parent's middle.
        const float beyond = parent.*axis / 2 + size.*axis;
        hidingPosition.*axis = Direction.*axis > 0   ? beyond
                               : Direction.*axis < 0 ? -beyond
                                                     : showingPosition.*axis;
    }
}

void TranslateReveal::Show(bool animation) {
    if (animation)
        StartRoutine(AnimateShowing());
    else
        Host().SetPosition(showingPosition);
}

void TranslateReveal::Hide(bool animation) {
    if (animation)
        StartRoutine(AnimateHiding());
    else
        Host().SetPosition(hidingPosition);
}

Routine TranslateReveal::AnimateShowing() {
    if (!Overreaches()) co_return co_await AnimateTranslate(hidingPosition, showingPosition, 1, StartCurve);
    // The two shares add up to 1: a Duration of 2 gives 1.5 seconds and then 0.5.
    co_await AnimateTranslate(hidingPosition, overreachPosition, 1 - DURATION_RATIO, StartCurve);
    co_await AnimateTranslate(overreachPosition, showingPosition, DURATION_RATIO, EndCurve);
}

Routine TranslateReveal::AnimateHiding() {
    if (!Overreaches()) co_return co_await AnimateTranslate(showingPosition, hidingPosition, 1, EndCurve);
    co_await AnimateTranslate(showingPosition, overreachPosition, DURATION_RATIO, StartCurve);
    co_await AnimateTranslate(overreachPosition, hidingPosition, 1 - DURATION_RATIO, EndCurve);
}

// The curve may end short of 1; the object has to end at its target all the same.
Routine TranslateReveal::AnimateTranslate(Vector start, Vector target, float share, Engine::Curve curve) {
    co_await Engine::Tween(Duration * share, std::move(curve), [this, start, target](float way) {
        Host().SetPosition(Engine::Lerp(start, target, std::clamp(way, 0.f, 1.f)));
    });
    Host().SetPosition(target);
}

}  // namespace Slots
