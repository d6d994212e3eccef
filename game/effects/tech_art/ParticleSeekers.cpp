// Effects that pull the particles of a system to a point in the world. The system needs `inWorld`. Used by
// content only.
#include "engine/object/Described.h"
#include "engine/particles/ParticleSystem.h"
#include "game/effects/EffectTools.h"
#include "game/effects/tech_art/TimedEffect.h"

namespace Slots {

using Engine::Component, Engine::OptionalRef, Engine::Particle, Engine::ParticleSystem, Engine::SceneObject;
using Engine::Vector, Engine::Vector3;

// Returns the target's position if `factor` is 0. Otherwise that fraction of its world position is added.
static Vector SeekPoint(const SceneObject& target, Vector factor) {
    return target.Area().toWorld(target.WorldPosition() * factor);
}

static void Pull(Particle& particle, Vector point, float part) {
    particle.position = Lerp(particle.position, point, std::clamp(part, 0.f, 1.f));
}

// In each frame all particles cover a part of their remaining distance. The part is the elapsed fraction of
// the duration, which includes the delay.
class TechArtParticleSeek : public Component {
public:
    enum class Behavior { Target, Trigger };  // `Trigger` uses the position from `SetTargetPosition`
    BOOST_DESCRIBE_NESTED_ENUM(Behavior, Target, Trigger)

    void SetTargetPosition(Vector3 positon) { _targetPosition = positon; }

    void OnEnabled() override {
        _animFloat = {};
        _animFloat.duration = duration;
        _animFloat.goal = 1;
        if (!particleSystem) return;
        _animFloat.StartLerp();
        StartRoutine(SeekParticlesToTarget());
    }

private:
    Engine::Routine SeekParticlesToTarget() {
        co_await Engine::Seconds(delay);
        _onStart();
        do {
            co_await Engine::NextFrame();
            const Vector point =
                behavior == Behavior::Target ? SeekPoint(*target, offsetTarget) : _targetPosition;
            if (_animFloat.inTransition)
                for (Particle& particle : particleSystem->Particles())
                    Pull(particle, point, _animFloat.value);
            _animFloat.Update();
        } while (_animFloat.inTransition);
        _onEnd();
    }

    OptionalRef<ParticleSystem> particleSystem;
    Behavior behavior = Behavior::Target;
    float duration = 1, delay = 0;
    OptionalRef<SceneObject> target;
    Vector3 offsetTarget{1, 1, 1};
    Engine::Event<> _onStart, _onEnd;
    AnimFloat _animFloat;
    Vector _targetPosition;
    AUTHORED(TechArtParticleSeek, particleSystem, behavior, duration, delay, target, offsetTarget, _onStart,
             _onEnd, SetTargetPosition)
};
DESCRIBED(TechArtParticleSeek, Component);

// Like `TechArtParticleSeek`, but along a curve, and only with the particles that exist at the beginning.
// Meanwhile they neither age nor move by themselves. Towards a position from `SetTargetPosition` each
// particle stays behind the previous one.
class TechArtParticleSeekCurve : public TimedEffect {
public:
    enum class Behavior { Target, Trigger };
    BOOST_DESCRIBE_NESTED_ENUM(Behavior, Target, Trigger)

    TechArtParticleSeekCurve() : TimedEffect(FrameWait::AfterStartEvent) {}

    void SetTargetPosition(Vector3 positon) {
        _targetPosition = positon;
        Effects::Tell(fmt::format("({:.2f}, {:.2f}, {:.2f})", positon.x, positon.y, positon.z));
    }
    void Build() { _curve = Eased(start, end); }

    void OnEnabled() override {
        if (_particleSystem) Begin();
    }

private:
    void Prepare() override { _particles = _particleSystem->Particles(); }
    void Apply(float seconds) override {
        const float part = _curve.Evaluate(seconds);
        const bool hasTarget = behavior == Behavior::Target;
        const Vector point = hasTarget ? SeekPoint(*_target, _offsetTarget) : _targetPosition;
        for (float index = 0; Particle & particle : _particles) {
            Pull(particle, point, hasTarget ? part : index > 0 ? part / index : float(part > 0));
            ++index;
        }
        _particleSystem->Particles() = _particles;
    }

    OptionalRef<ParticleSystem> _particleSystem;
    Behavior behavior = Behavior::Target;
    Engine::Curve _curve = Engine::Curve::Constant(1);
    OptionalRef<SceneObject> _target;
    Vector3 _offsetTarget;
    float start = 0, end = 1;  // used by `Build` only
    std::vector<Particle> _particles;
    Vector _targetPosition;
    AUTHORED(TechArtParticleSeekCurve, _particleSystem, behavior, _curve, _target, _offsetTarget, start, end,
             SetTargetPosition, Build)
};
DESCRIBED(TechArtParticleSeekCurve, TimedEffect);

}  // namespace Slots
