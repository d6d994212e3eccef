// Effects that multiply a property of their target with a curve. The original value is read when the effect
// is enabled. Used by content only.
#include "engine/object/Described.h"
#include "game/effects/EffectTools.h"
#include "game/effects/tech_art/StartMoments.h"
#include "game/effects/tech_art/TimedEffect.h"

namespace Slots {

using Engine::Vector, Engine::Vector3;

// The original value is read again at each enabling. If the curve does not end at 1, the changes add up.
class CurvePulse : public TimedEffect {
public:
    // `TriggerInt` is like `Trigger`, but its curve never repeats.
    enum class EnableBehaviors { OnEnable, Trigger, TriggerInt };
    BOOST_DESCRIBE_NESTED_ENUM(EnableBehaviors, OnEnable, Trigger, TriggerInt)

    using TimedEffect::Stop;
    virtual void Build() { _curve = Eased(1, 1); }

    void OnEnabled() override {
        if (!_target) return;
        Capture(*_target);
        SetWrap(_curve, enableBehavior == EnableBehaviors::TriggerInt ? Wrap::once : wrapMode);
        if (StartsAt(enableBehavior, Moment::Enabled)) Begin();
    }
    void CheckContent() override {
        if (!_target) throw std::runtime_error("its target is missing");
    }

protected:
    using TimedEffect::TimedEffect;

    virtual void Capture(const Engine::SceneObject& target) = 0;
    virtual void Write(Engine::SceneObject& target, float factor) = 0;

    // Called by animation clips. Runs the effect again without delay and start event, or raises the end
    // event.
    void RepeatAnimation(float value) {
        if (Loops() || (value < _duration && play))
            Effects::Start(*this, Animate());
        else
            _onEnd();
    }

    Engine::Curve _curve = Engine::Curve::Constant(1);

private:
    void Apply(float seconds) final { Write(*_target, _curve.Evaluate(seconds)); }
    bool Loops() const final { return wrapMode == Wrap::loop; }

    Engine::OptionalRef<Engine::SceneObject> _target;
    EnableBehaviors enableBehavior = EnableBehaviors::OnEnable;
    Wrap wrapMode = Wrap::once;
    AUTHORED(CurvePulse, _target, _curve, enableBehavior, wrapMode, Stop, Build, RepeatAnimation)
};
DESCRIBED(CurvePulse, TimedEffect);

class TechArtPositionBounce : public CurvePulse {
public:
    TechArtPositionBounce() : CurvePulse(FrameWait::AfterStartEvent) {}
    void Bounce() { Begin(); }

private:
    void Capture(const Engine::SceneObject& target) override { startPosition = target.place.position; }
    void Write(Engine::SceneObject& target, float factor) override {
        target.SetPosition(startPosition * factor);
    }

    Vector startPosition;
    AUTHORED(TechArtPositionBounce, Bounce)
};
DESCRIBED(TechArtPositionBounce, CurvePulse);

class TechArtScalePulse : public CurvePulse {
public:
    TechArtScalePulse() : CurvePulse(FrameWait::None) {}
    void Pulse() { Begin(); }

private:
    void Capture(const Engine::SceneObject& target) override { startScale = target.place.scale; }
    void Write(Engine::SceneObject& target, float factor) override { target.SetScale(startScale * factor); }

    Vector startScale;
    AUTHORED(TechArtScalePulse, Pulse)
};
DESCRIBED(TechArtScalePulse, CurvePulse);

// The values of the curve are degrees. With the axis [0, 1, 0] the target turns like a coin, with [0, 0, 1]
// like a wheel.
class TechArtSpinner : public CurvePulse {
public:
    TechArtSpinner() : CurvePulse(FrameWait::None) { _curve = Eased(0, _angle); }
    void Spin() { Begin(); }
    void Build() override { _curve = Eased(0, _angle); }

private:
    void Capture(const Engine::SceneObject& target) override {
        startAngles = {target.place.tilt, Effects::WorldTurnOf(&target)};
    }
    void Write(Engine::SceneObject& target, float factor) override {
        target.place.tilt = (Vector(startAngles) + _axisAffect) * factor;
        target.place.turn = (startAngles.z + _axisAffect.z) * factor - Effects::WorldTurnOf(target.Parent());
    }

    Vector3 _axisAffect{0, 1, 0};
    float _angle = 360;  // used by `Build` only
    Vector3 startAngles;
    AUTHORED(TechArtSpinner, _axisAffect, _angle, Spin)
};
DESCRIBED(TechArtSpinner, CurvePulse);

}  // namespace Slots
