/*
 * Moves the view and the backdrop between hidden and shown. `Show` and `Hide` both lead to `Move`,
 * which either starts `Translate` to call `Place` over time or calls `Place` once with the end
 * value.
 */
#include "game/ui/dialogs/ShowOverlayView.h"

#include "engine/animation/Tween.h"
#include "engine/object/Described.h"
#include "engine/scene/World.h"
#include "engine/ui/CanvasGroup.h"

namespace Slots {

DESCRIBED(ShowOverlayView, Engine::Component);

void ShowOverlayView::TakeTimingOf(const ShowOverlayView& other) {
    Duration = other.Duration;
    ShowCurve = other.ShowCurve;
    HideCurve = other.HideCurve;
}

void ShowOverlayView::Show(bool animate) { Move(true, animate); }
void ShowOverlayView::Hide(bool animate) { Move(false, animate); }

void ShowOverlayView::Move(bool show, bool animate) {
    // An earlier hide that went on running would switch the backdrop off under a new show.
    _moving.Stop();
    if (DarkBackdrop) DarkBackdrop->SetActive(true);
    if (animate) {
        _moving = StartRoutine(Translate(show));
    } else {
        Place(show, 1);
        if (!show && DarkBackdrop) DarkBackdrop->SetActive(false);
    }
}

Engine::Routine ShowOverlayView::Translate(bool show) {
    co_await Engine::Tween(Duration, Engine::Curve::Linear(), [this, show](float t) { Place(show, t); });
    if (!show && DarkBackdrop) DarkBackdrop->SetActive(false);
}

static void SetAlpha(Engine::SceneObject* object, float alpha) {
    if (auto* group = object ? object->Get<Engine::CanvasGroup>() : nullptr) group->SetAlpha(alpha);
}

// The view is only visible in the half of the time in which it is near its place.
void ShowOverlayView::Place(bool show, float t) {
    // With a straight curve, showing at t = 0.75 gives `shown` 0.75: the view is half a world
    // width to the right, its alpha is 0.5 and the backdrop's is 0.75.
    const float way = (show ? ShowCurve : HideCurve).Evaluate(t);
    const float shown = show ? way : 1 - way;
    const Engine::Vector hidden{2 * Engine::TheWorld().Size().x, 0};
    if (View) View->SetPosition(hidden * (1 - shown));
    SetAlpha(View, std::clamp(show ? 2 * t - 1 : 1 - 2 * t, 0.f, 1.f));
    SetAlpha(DarkBackdrop, shown);
}

}  // namespace Slots
