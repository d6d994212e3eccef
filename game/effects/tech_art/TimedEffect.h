#pragma once

#include "engine/animation/Curve.h"
#include "engine/object/Event.h"
#include "engine/scene/Component.h"

namespace Slots {

// A run: a delay, the start event, a value in each frame, the end event. Started again meanwhile, it runs
// twice side by side; with its object it ends without the event.
//
// Its curves go over seconds, not from 0 to 1. The last value is that of the first frame past its duration.
class TimedEffect : public Engine::Component {
public:
    enum class Wrap { once, loop };
    BOOST_DESCRIBE_NESTED_ENUM(Wrap, once, loop)

protected:
    enum class FrameWait { None, BeforeStartEvent, AfterStartEvent };
    explicit TimedEffect(FrameWait wait) : _frameWait(wait) {}

    void Begin();
    void Stop() { play = false; }  // all runs end at their next step, with the event
    Engine::Routine Animate();     // the steps and the end event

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
