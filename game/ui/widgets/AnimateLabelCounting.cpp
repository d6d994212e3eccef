/*
 * Writes the values of a running count into a label and reports the end of the count. The base
 * class keeps the time: it calls `Draw` at the start and in the frames after it, then `Finish`
 * once. A protocol and a callback are stored separately, so starting a count with one of them
 * leaves the other in place. While the count runs, `Draw` also starts one short pulse after
 * another.
 */
#include "game/ui/widgets/AnimateLabelCounting.h"

#include "engine/animation/Tween.h"
#include "engine/object/Described.h"
#include "engine/ui/Label.h"
#include "game/core/text/Format.h"

namespace Slots {

using Engine::Label;

DESCRIBED(AnimateLabelCounting, CountingLabel);

void AnimateLabelCounting::StartAnimating(std::int64_t from, std::int64_t to,
                                          IAnimateLabelCountingProtocol* protocol) {
    StartAnimating(from, to, DEFAULT_DURATION, protocol);
}
void AnimateLabelCounting::StartAnimating(std::int64_t from, std::int64_t to, float seconds,
                                          IAnimateLabelCountingProtocol* protocol) {
    // Has to be stored before `Count`, which draws the first value at once and, for a count
    // without length, also finishes at once.
    _protocol = protocol;
    Count(from, to, seconds);
}
void AnimateLabelCounting::StartAnimatingWithCallback(std::int64_t from, std::int64_t to, float seconds,
                                                      std::function<void()> finishCallback) {
    _onFinishCounting = std::move(finishCallback);
    Count(from, to, seconds);
}

void AnimateLabelCounting::Draw(std::int64_t value) {
    Label* label = Get<Label>();
    if (!label) return;
    const auto written = _protocol ? _protocol->UpdateFormatText(*this, value) : std::nullopt;
    label->SetText(written ? *written : ToText(value, "n0"));
    // `_restScale` doubles as the sign that a pulse is running, so pulses never overlap and a new
    // one starts only after the last has ended.
    if (TotalTextBounceScaleDuration > 0 && IsAnimating() && !_restScale && IsActiveAndEnabled())
        _bounce = StartRoutine(Bounce());
}

Engine::Routine AnimateLabelCounting::Bounce() {
    _restScale = Host().place.scale;
    // The factors apply to the scale at the start of the pulse: from 2, a maximum of 1.075 leads
    // to 2.15 halfway and back to 2.
    co_await Engine::Tween(TotalTextBounceScaleDuration, {{0, 1}, {0.5f, MaxTextBounceScale}, {1, 1}},
                           [this](float factor) { Host().SetScale(*_restScale * factor); });
    _restScale.reset();
}

// A pulse cut off in the middle would leave the object enlarged, and a `_restScale` that stays set
// would prevent all later pulses.
void AnimateLabelCounting::OnDisabled() {
    _bounce.Stop();
    if (_restScale) Host().SetScale(*_restScale);
    _restScale.reset();
}

void AnimateLabelCounting::Finish() {
    if (_protocol) _protocol->AnimateTextFinished(*this);
    // A copy, because the callback may start the next count with another callback.
    const auto callback = _onFinishCounting;
    if (callback) callback();
}

void AnimateLabelCounting::SetTextColor(Engine::Color color) {
    if (Label* label = Get<Label>()) label->SetColor(color);
}
void AnimateLabelCounting::SetInitialText(std::string text) {
    if (Label* label = Get<Label>()) label->SetText(std::move(text));
}

}  // namespace Slots
