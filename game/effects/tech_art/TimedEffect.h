#pragma once

#include "engine/animation/Curve.h"
#include "engine/object/Event.h"
#include "engine/scene/Component.h"

namespace Slots {

// The base of effects that run for a time: a delay, the start event, a value in each frame, the end event. If
// an effect is started again while it runs, both runs continue side by side. If its object is deactivated, a
// run ends without the end event.
//
// The curves are functions of seconds, not of a range from 0 to 1. The last value is that of the first frame
// after the duration.
class TimedEffect : public Engine::Component {
public:
    enum class Wrap { once, loop };
    BOOST_DESCRIBE_NESTED_ENUM(Wrap, once, loop)

protected:
    enum class FrameWait { None, BeforeStartEvent, AfterStartEvent };
    explicit TimedEffect(FrameWait wait) : _frameWait(wait) {}

    void Begin();
    void Stop() { play = false; }  // all runs end in their next frame, with the end event
    Engine::Routine Animate();     // runs the steps and the end event, without the delay

    virtual void Prepare() {}
    virtual void Apply(float seconds) = 0;
    virtual bool Loops() const { return false; }

    Engine::Curve Eased(float from, float to) const { return {{0, from}, {_duration, to}}; }
    static void SetWrap(Engine::Curve& curve, Wrap wrap);

    float _duration = 1, _delay = 0;
    Engine::Event<> _onStart, _onEnd;
    bool play = false;

private:
    Engine::Routine DelayAnimate();

    const FrameWait _frameWait;

    AUTHORED(TimedEffect, _duration, _delay, _onStart, _onEnd)
};

}  // namespace Slots
