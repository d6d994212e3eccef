/*
 * Advances a number over time and leaves its display and its end to the subclass. `Count` and
 * `OnFrame` both draw first and then end the count if it is complete.
 */
#include "game/ui/widgets/CountingLabel.h"

#include <algorithm>

#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "game/core/numbers/Numbers.h"

namespace Slots {

using Engine::Component;

DESCRIBED(CountingLabel, Component);

void CountingLabel::Count(std::int64_t from, std::int64_t to, float seconds) {
    fromValue = from;
    toValue = to;
    duration = seconds;
    elapsedTime = 0;
    _isAnimating = true;
    DrawCurrent();
    // Nothing is left to animate here, so `Finish` runs before `Count` returns.
    if (seconds <= 0 || from == to) End();
}

void CountingLabel::OnFrame() {
    if (!_isAnimating) return;
    elapsedTime = std::min(duration, elapsedTime + Engine::Time().delta);
    DrawCurrent();
    if (IsFinished()) End();
}

float CountingLabel::PercentComplete() const { return duration > 0 ? elapsedTime / duration : 1; }

// Draws the last value exactly. Interpolated values are rounded beyond 2^53.
void CountingLabel::DrawCurrent() {
    Draw(IsFinished() ? toValue : GameUtils::Lerp(fromValue, toValue, PercentComplete()));
}

void CountingLabel::StopAnimating() {
    if (!_isAnimating) return;
    // Without a duration the count is complete, so `DrawCurrent` draws the goal.
    duration = 0;
    DrawCurrent();
    End();
}

void CountingLabel::End() {
    // Cleared before `Finish`, which may start another count. The reverse order would stop that
    // one.
    _isAnimating = false;
    Finish();
}

}  // namespace Slots
