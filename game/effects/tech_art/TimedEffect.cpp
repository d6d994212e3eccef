#include "game/effects/tech_art/TimedEffect.h"

#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "game/effects/EffectTools.h"

namespace Slots {

using Engine::Component;
DESCRIBED(TimedEffect, Component);

void TimedEffect::Begin() {
    play = true;
    Effects::Start(*this, DelayAnimate());
}

Engine::Routine TimedEffect::DelayAnimate() {
    co_await Engine::Seconds(_delay);
    if (_frameWait == FrameWait::BeforeStartEvent) co_await Engine::NextFrame();
    _onStart();
    co_await Animate();
}

Engine::Routine TimedEffect::Animate() {
    if (_frameWait == FrameWait::AfterStartEvent) co_await Engine::NextFrame();
    Prepare();
    // Uses `double`, because a lobby can stay open for days. A `float` would soon be too large for the time
    // of a frame to change it.
    for (double seconds = 0; play && (Loops() || seconds < _duration);) {
        seconds += Engine::Time().delta;
        Apply(float(seconds));
        co_await Engine::NextFrame();
    }
    _onEnd();
}

void TimedEffect::SetWrap(Engine::Curve& curve, Wrap wrap) {
    curve.before = curve.after = wrap == Wrap::loop ? Engine::CurveEnd::Loop : Engine::CurveEnd::Hold;
}

}  // namespace Slots
