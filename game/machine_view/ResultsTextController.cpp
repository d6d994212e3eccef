/*
 * Shows a text that starts from the authored position on each call, however far an earlier one had
 * risen. Both public paths, the text and its colour, first pass through the same one-time capture
 * of position and colour. A new showing stops the running rise before it starts its own.
 */
#include "game/machine_view/ResultsTextController.h"

#include <algorithm>

#include "engine/animation/Tween.h"
#include "engine/object/Described.h"
#include "engine/scene/World.h"
#include "engine/ui/Label.h"

namespace Slots {

using Engine::Component, Engine::Vector;
DESCRIBED(ResultsTextController, Component);

// Called before every use, because the object may be inactive until the first text is shown.
void ResultsTextController::Prepare() {
    // Only the first call records anything. A later one could come halfway up and would take the
    // raised position, or the colour for points, as the authored one.
    if (_startingPosition) return;
    _startingPosition = Host().place.position;
    _defaultColor = Get<Engine::Label>()->Color();
}

void ResultsTextController::ShowResultsTextColor(bool pointsMode) {
    Prepare();
    auto& label = *Get<Engine::Label>();
    // The alpha is kept across the change of colour, so that a call in the middle of the fade
    // doesn't make the text opaque again.
    const float alpha = label.Alpha();
    label.SetColor(pointsMode ? PointsColor : _defaultColor);
    label.SetAlpha(alpha);
}

void ResultsTextController::ShowSpinResultsText(const std::string& newText, float duration) {
    Prepare();
    Host().SetActive(true);
    Get<Engine::Label>()->SetText(newText);
    // Two rises at once would both write position and alpha in each frame.
    _rise.Stop();
    _rise = StartRoutine(Rise(duration));
}

Engine::Routine ResultsTextController::Rise(float duration) {
    constexpr float kFadeStart = 0.45f;  // fraction of the way
    const Vector start = *_startingPosition, way{0, Host().Area().Size().y * HeightRatio};
    co_await Engine::Tween(duration, Engine::Curve::Linear(), [&](float t) {
        Host().SetPosition(start + way * ResultsTextCurve.Evaluate(t));
        // The text stays opaque up to t = 0.45 and then fades evenly: at t = 0.725, alpha is 1 -
        // 0.275 / 0.55 = 0.5, and at t = 1 it is 0.
        Get<Engine::Label>()->SetAlpha(1 - std::max(0.f, t - kFadeStart) / (1 - kFadeStart));
    });
    if (DestroyOnCompletion) Engine::Destroy(&Host());
}

}  // namespace Slots
