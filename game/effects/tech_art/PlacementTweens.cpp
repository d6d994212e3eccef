// Effects that move and scale objects. Used by content only.
#include "engine/animation/Tween.h"
#include "engine/object/Described.h"
#include "game/effects/EffectTools.h"
#include "game/effects/tech_art/StartMoments.h"
#include "game/effects/tech_art/TimedEffect.h"

namespace Slots {

using Engine::Component, Engine::Curve, Engine::SceneObject, Engine::Vector, Engine::Vector3;

// Has a curve for each axis. A missing curve is constantly 1.
class ThreeCurveTween : public TimedEffect {
public:
    ThreeCurveTween() : TimedEffect(FrameWait::BeforeStartEvent) {}
    void Tween() { Begin(); }

protected:
    void BuildBetween(Vector3 from, Vector3 to) {
        _xCurve = Eased(from.x, to.x), _yCurve = Eased(from.y, to.y), _zCurve = Eased(from.z, to.z);
    }
    Vector3 At(float seconds) const {
        return {_xCurve.Evaluate(seconds), _yCurve.Evaluate(seconds), _zCurve.Evaluate(seconds)};
    }

    Engine::OptionalRef<SceneObject> _target;
    // True if positions are relative to the anchors, like `move`; false if they are relative to the parent's
    // pivot.
    bool _2D = false;

private:
    Curve _xCurve = Curve::Constant(1), _yCurve = Curve::Constant(1), _zCurve = Curve::Constant(1);
    AUTHORED(ThreeCurveTween, _target, _xCurve, _yCurve, _zCurve, _2D, Tween)
};
DESCRIBED(ThreeCurveTween, TimedEffect);

// Use `"zCurve": 0` to keep the target at the depth of its neighbours.
class TechArtPositionTween : public ThreeCurveTween {
public:
    enum class EnableBehaviors { OnEnable, Trigger };
    BOOST_DESCRIBE_NESTED_ENUM(EnableBehaviors, OnEnable, Trigger)

    void Build() { BuildBetween(_startPosition, _endPosition); }
    bool IsAwayFromEnd(float Vector3::* axis) const {
        return std::islessgreater(Vector3(Anchor() + _target->place.position, _target->place.z).*axis,
                                  _endPosition.*axis);
    }

    void OnEnabled() override {
        if (StartsAt(enableBehavior, Moment::Enabled)) Tween();
    }

private:
    void Apply(float seconds) override {
        const Vector3 position = At(seconds);
        _target->place.position = Vector(position) - (_2D ? Vector() : Anchor());
        _target->place.z = position.z;
    }
    // The position of the target without its offset, relative to the parent's pivot.
    Vector Anchor() const {
        Engine::Area parent = _target->Holder()->Area();
        parent.toWorld = {};
        Engine::Placement unmoved = _target->place;
        unmoved.position = {};
        return parent.Inner(unmoved).toWorld({});
    }

    EnableBehaviors enableBehavior = EnableBehaviors::OnEnable;
    Vector3 _startPosition, _endPosition;  // used by `Build` and by `TechArtPositionTweenSwitch`
    AUTHORED(TechArtPositionTween, enableBehavior, _startPosition, _endPosition, Build)
};
DESCRIBED(TechArtPositionTween, ThreeCurveTween);

// The target has `_startScale` until the tween begins. If none is authored, this is 0, and the target is
// invisible.
class TechArtScaleTween : public ThreeCurveTween {
public:
    enum class EnableBehaviors { OnEnable, Trigger, OnStart, StartEnable, OnAwake };
    BOOST_DESCRIBE_NESTED_ENUM(EnableBehaviors, OnEnable, Trigger, OnStart, StartEnable, OnAwake)

    void Build() { BuildBetween(_startScale, _endScale); }

    void OnCreated() override { Init(Moment::Created); }
    void OnEnabled() override { Init(Moment::Enabled); }
    void OnStarted() override { Init(Moment::Started); }

private:
    void Init(Moment moment) {
        if (_target && !_dontSetScaleOnStart) _target->SetScale(_startScale);
        if (StartsAt(enableBehavior, moment)) Tween();
    }
    void Apply(float seconds) override { _target->SetScale(At(seconds)); }

    EnableBehaviors enableBehavior = EnableBehaviors::OnEnable;
    Vector3 _startScale, _endScale;
    bool _dontSetScaleOnStart = false;
    AUTHORED(TechArtScaleTween, enableBehavior, _startScale, _endScale, _dontSetScaleOnStart, Build)
};
DESCRIBED(TechArtScaleTween, ThreeCurveTween);

// Moves an object between two places. A call does nothing if the switch is already in that position, or if on
// one of the given axes the target is at the end of the tween.
class TechArtPositionTweenSwitch : public Component {
public:
    void HandleOnTweenX() { Switch(true, {&Vector3::x}); }
    void HandleOnTweenY() { Switch(true, {&Vector3::y}); }
    void HandleOnTweenZ() { Switch(true, {&Vector3::z}); }
    void HandleOnTweenAll() { Switch(true, {&Vector3::x, &Vector3::y, &Vector3::z}); }
    void HandleOffTweenX() { Switch(false, {&Vector3::x}); }
    void HandleOffTweenY() { Switch(false, {&Vector3::y}); }
    void HandleOffTweenZ() { Switch(false, {&Vector3::z}); }
    void HandleOffTweenAll() { Switch(false, {&Vector3::x, &Vector3::y, &Vector3::z}); }

private:
    void Switch(bool on, std::initializer_list<float Vector3::*> axes) {
        TechArtPositionTween& tween = on ? *_offPositionTween : *_onPositionTween;
        if (_isOn == on || !std::ranges::all_of(axes, [&](auto axis) { return tween.IsAwayFromEnd(axis); }))
            return;
        _isOn = on;
        tween.Tween();
    }

    // Each tween starts in the position that it is named after.
    Engine::Ref<TechArtPositionTween> _offPositionTween, _onPositionTween;
    bool _isOn = false;
    AUTHORED(TechArtPositionTweenSwitch, _offPositionTween, _onPositionTween, _isOn, HandleOnTweenX,
             HandleOnTweenY, HandleOnTweenZ, HandleOnTweenAll, HandleOffTweenX, HandleOffTweenY,
             HandleOffTweenZ, HandleOffTweenAll)
};
DESCRIBED(TechArtPositionTweenSwitch, Component);

// Scales its object evenly between two sizes: a call starts it, another call reverses it. A call during the
// animation starts again.
class TechArtObjectScale : public Component {
public:
    enum class EnableBehaviors { OnEnable, Trigger };  // it does not start by itself with either value
    BOOST_DESCRIBE_NESTED_ENUM(EnableBehaviors, OnEnable, Trigger)

    void TriggerObjectScaleBehavior() { StartScaleObject(startScale, endScale); }
    void TriggerObjectScaleReset() { StartScaleObject(endScale, startScale); }

private:
    void Init() { StopRoutines(); }
    void StartScaleObject(Vector from, Vector to) {
        Init();
        Effects::Start(*this, Engine::Tween(duration, Curve::Linear(), [this, from, to](float part) {
            Host().SetScale(part < 1 ? Lerp(from, to, part) : to);
        }));
    }

    Vector3 endScale{1, 1, 1}, startScale{1, 1, 1};
    float duration = 1;
    EnableBehaviors enableBehavior = EnableBehaviors::OnEnable;
    AUTHORED(TechArtObjectScale, endScale, startScale, duration, enableBehavior, TriggerObjectScaleBehavior,
             TriggerObjectScaleReset, Init)
};
DESCRIBED(TechArtObjectScale, Component);

}  // namespace Slots
