/*
 * Moves a bar towards a target fraction over time. `AnimateXPBar` stores the start, the target and
 * the duration, `OnFrame` advances them along the curve, and `UpdateXPBar` writes each value to
 * the slider and the text.
 */
#include "game/machine_view/ProgressBarController.h"

#include <algorithm>
#include <cmath>

#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"

namespace Slots {

DESCRIBED(ProgressBarController, Engine::Component);

void ProgressBarController::OnCreated() {
    elapsedTime = duration = DefaultDuration;
    if (Button) Button->OnClick().Add(this, &ProgressBarController::ButtonEvent);
    Initialize();
}

void ProgressBarController::AnimateXPBarFromSpin(float newTargetPercent, float /*XPMultiplier*/) {
    AnimateXPBar(newTargetPercent, DefaultDuration);
}

void ProgressBarController::AnimateXPBar(float newTargetPercent, float newDuration) {
    if (newTargetPercent < targetPercent) return;
    targetPercent = newTargetPercent;
    // Starting from the shown value lets a new target take over in the middle of an animation
    // without a jump.
    startPercent = currentPercent;
    duration = newDuration;
    elapsedTime = 0;
    animating = true;
}

void ProgressBarController::StopAnimating() {
    animating = false;
    // A target of 0 lets the next animation end lower than the last one.
    targetPercent = elapsedTime = 0;
}

float ProgressBarController::PercentComplete() const { return duration > 0 ? elapsedTime / duration : 1; }

void ProgressBarController::OnFrame() {
    elapsedTime = std::min(duration, elapsedTime + Engine::Time().delta);
    if (!animating) return;
    if (PercentComplete() < 1)
        return UpdateXPBar(std::lerp(startPercent, targetPercent, Curve.Evaluate(PercentComplete())));

    // Cleared before the callbacks, so that an animation they start isn't cancelled here.
    animating = false;
    UpdateXPBar(targetPercent);
    if (targetPercent >= 1) OnProgressBarFull();
    // The local copy keeps the protocol alive even if its callback replaces the member.
    if (const auto protocol = XPBarControllerProtocol) protocol->FinishedAnimatingXPBarSafe();
}

// "100%" is only shown for a full bar, so smaller fractions are limited to 99%.
static std::string PercentText(float fraction) {
    // 0.125 gives 12.5 and becomes 12%; 0.996 rounds to 100 and is then limited to 99%.
    const long percent = std::lrint(double(fraction) * 100);  // rounds halves to even numbers
    return std::to_string(fraction < 1 ? std::min(percent, 99L) : percent) + "%";
}

void ProgressBarController::UpdateXPBar(float percent, bool forced) {
    if (percent == currentPercent && !forced) return;
    currentPercent = percent;
    if (XPPercentText) XPPercentText->SetText(PercentText(percent));
    slider->SetValue(percent);
    onSliderUpdate();
}

}  // namespace Slots
