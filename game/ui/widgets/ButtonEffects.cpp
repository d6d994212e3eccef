/*
 * Plays a sliding glow and a row of sparkles as independent routines. `ResetAnimation` is the
 * common starting point: it stops the routines and hides the graphics, the glow by its opacity and
 * the sparkles by their scale. `Animate` can therefore be called again in the middle of a run.
 */
#include "game/ui/widgets/ButtonEffects.h"

#include <algorithm>

#include "engine/animation/Tween.h"
#include "engine/object/Described.h"
#include "engine/ui/Rectangle.h"

namespace Slots {

using Engine::Component;
using Engine::Routine;

DESCRIBED(ButtonEffects, Component);

void ButtonEffects::OnCreated() {
    // Has to be read before the reset, which sets the opacity to 0.
    if (SlidingGlow) _maximumAlpha = SlidingGlow->Alpha();
    ResetAnimation();
}

void ButtonEffects::Animate() {
    ResetAnimation(true);
    if (SlidingGlow) StartRoutine(Glow());
    for (std::size_t i = 0; i < Sparkles.size(); ++i) StartRoutine(Sparkle(i));
}

void ButtonEffects::ResetAnimation(bool isOn) {
    StopRoutines();
    if (SlidingGlow) {
        SlidingGlow->Host().SetActive(isOn);
        SlidingGlow->SetAlpha(0);
    }
    for (const auto& sparkle : Sparkles) {
        sparkle->Host().SetActive(isOn);
        sparkle->Host().SetScale({0, 0});
        sparkle->SetAlpha(1);
    }
}

// Goes from 0 to 1 and back over `time`. The curve decides when it turns around.
static float Swell(float time, float curve) {
    // With a linear curve, a time of 0.25 gives 0.5, 0.5 gives 1, and 0.75 gives 0.5 again.
    return std::clamp(curve < 0.5f ? time * 2 : 2 - time * 2, 0.f, 1.f);
}

Routine ButtonEffects::Glow() {
    co_await Engine::Seconds(SlidingDelay);
    co_await Engine::Tween(SlidingDuration, Engine::Curve::Linear(), [this](float time) {
        // The start is calculated anew in each step, so the path follows a panel that changes its
        // size.
        const float progress = SlidingCurve.Evaluate(time), start = SlidingGlowStartingX();
        SlidingGlow->Host().place.position.x = std::lerp(start, -start, progress);
        SlidingGlow->SetAlpha(_maximumAlpha * Swell(time, progress));
    });
}

// The glow starts completely outside the panel on one side, and ends outside on the other.
float ButtonEffects::SlidingGlowStartingX() const {
    // For a panel of 300 and a glow of 100, the glow goes from -200 to 200.
    return -(SizeOf(*SlidingPanel).x + SizeOf(SlidingGlow->Host()).x) / 2;
}

Routine ButtonEffects::Sparkle(std::size_t index) {
    // The first sparkle does not wait. With a delay of 0.1, the third one starts after 0.2
    // seconds.
    co_await Engine::Seconds(SparkleDelay * float(index));
    Engine::SceneObject& sparkle = Sparkles[index]->Host();
    co_await Engine::Tween(SparkleDuration, Engine::Curve::Linear(), [&](float time) {
        const float progress = SparkleCurve.Evaluate(time), scale = Swell(time, progress);
        sparkle.SetTurn(SparkleRotation * progress);
        sparkle.SetScale({scale, scale});
    });
}

}  // namespace Slots
