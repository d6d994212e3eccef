/*
 * Moves a number from a start to an end value over a set time and publishes each step as formatted
 * text. `StartCounting` stops the previous routine before it keeps the handle of the new one, so
 * two counts never publish in turn. `OnStarted` shows the start value unless a count already runs.
 */
#include "game/ui/widgets/CountingText.h"

#include "engine/object/Described.h"
#include "game/core/numbers/Numbers.h"
#include "game/core/text/Format.h"

namespace Slots {

using Engine::Component;

DESCRIBED(CountingText, Component);

void CountingText::OnEnabled() {
    if (_startAnimatingWhenEnabled) StartCounting();
}
void CountingText::OnStarted() {
    if (!CurrentlyCounting()) Publish(_startValue);
}

void CountingText::StartCounting() {
    _count.Stop();
    _count = StartRoutine(Count());
}

Engine::Routine CountingText::Count() {
    Publish(_startValue);
    co_await Engine::NextFrame();
    // A duration of 0 skips the loop, and with it the division by `_duration`; listeners then get
    // the start value and, a frame later, the end value.
    for (float passed = 0; passed < _duration;) {
        passed += _secondsBetweenCountUpdate > 0 ? _secondsBetweenCountUpdate : Engine::Time().delta;
        const float progress = _countingCurve.Evaluate(passed / _duration);
        Publish(GameUtils::ToWhole(GameUtils::Lerp(double(_startValue), double(_endValue), progress)));
        co_await Engine::Seconds(_secondsBetweenCountUpdate);
    }
    _count = {};  // reset first, because a listener may start the next count
    Publish(_endValue);
    _finishedCounting();
}

void CountingText::FinishCounting() {
    _count.Stop();
    _count = {};
    Publish(_endValue);
}

void CountingText::Publish(std::int64_t value) { _textUpdated(ToText(value, _displayTextFormat)); }

}  // namespace Slots
