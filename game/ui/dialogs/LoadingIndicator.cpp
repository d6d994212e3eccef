/*
 * Fades a loading icon's gradients in and out. `Show` and `Hide` only set up a fade, and `OnFrame`
 * carries it out and dismisses the overlay once a fade to 0 has ended. The progress bar is
 * separate: it is driven by two named values.
 */
#include "game/ui/dialogs/LoadingIndicator.h"

#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "game/ui/properties/MiscTools.h"

namespace Slots {

DESCRIBED(LoadingIndicator, Overlay);

namespace {

// Named values, which the template's progress bar shows.
constexpr const char *s_LoadingIndicatorOverlayProgressEnabled = "LoadingIndicatorOverlayProgressEnabled",
                     *s_LoadingIndicatorOverlayProgressValue = "LoadingIndicatorOverlayProgressValue";

}  // namespace

void LoadingIndicator::SetProgressBarEnabled(bool enabled) {
    MiscTools::EZPropertyInt::Add(s_LoadingIndicatorOverlayProgressEnabled, enabled);
    // The bar starts from 0 whenever it is switched on or off, so an earlier progress doesn't show
    // again.
    SetProgressBarValue(0);
}
void LoadingIndicator::SetProgressBarValue(float value) {
    MiscTools::EZPropertyFloat::Add(s_LoadingIndicatorOverlayProgressValue, value);
}

void LoadingIndicator::Show() {
    auto* canvas = Get<Engine::Canvas>();
    // The canvas is added only if there is none, so repeated calls reuse it.
    if (!canvas) canvas = &Host().Add<Engine::Canvas>();
    canvas->SetSortingLayerName("Particles");
    Host().SetAsFirstSibling();
    loadingIcon->SetActive(true);
    StartFade(1, fadeInTime);
}

void LoadingIndicator::Hide() {
    loadingIcon->SetActive(false);
    StartFade(0, fadeOutTime);
}

void LoadingIndicator::StartFade(float alpha, float seconds) {
    // Starting from the current alpha avoids a jump when a fade is interrupted: `Hide` at 0.4 goes
    // from 0.4 down to 0. The bottom gradient can stand for both, since `OnFrame` gives them the
    // same alpha.
    startAlpha = bottomGradient->Alpha();
    targetAlpha = alpha;
    fadeTime = seconds;
    elapsedTime = 0;
}

void LoadingIndicator::OnFrame() {
    // This also keeps a fade time of 0 from being used as a divisor below.
    if (elapsedTime < fadeTime) {
        elapsedTime += Engine::Time().delta;
        // The last frame usually overshoots, and the minimum stops it at the target: 0.55 of 0.5
        // seconds counts as 1, not 1.1.
        const float alpha = std::lerp(startAlpha, targetAlpha, std::min(elapsedTime / fadeTime, 1.f));
        topGradient->SetAlpha(alpha);
        bottomGradient->SetAlpha(alpha);
    }
    // A call of `Show` during the fade-out sets the target back to 1, so the overlay isn't
    // dismissed.
    if (elapsedTime >= fadeTime && targetAlpha == 0) DidDismiss();
}

}  // namespace Slots
