#pragma once

#include "engine/animation/Curve.h"
#include "engine/scene/SceneObject.h"

namespace Slots {

class ParticleEarnAnimation;

// A coin, star or key of a ParticleEarnAnimation, which flies from a win to a counter.
class AnimateParticle {
public:
    AnimateParticle(const ParticleEarnAnimation& particleEarnAnimation, Engine::SceneObject& particle);

    // ---- Set for each flight ----

    void SetStartPosition(Engine::Vector position);  // also moves the particle there
    void SetTargetPosition(Engine::Vector position) { _targetPosition = position; }
    float Duration = 0;  // seconds
    float StartingPercent = 0;
    float LifetimeRotationDegrees = 0;  // the rotation at the start; the particle arrives upright
    float StartingAlpha = 1, EndingAlpha = 1;
    Engine::Curve AlphaAnimationCurve = Engine::Curve::Linear();
    bool WillStartAnimating = false;  // the particle is reserved, but has not started yet

    // ---- The flight ----

    void StartAnimating();
    void UpdatePosition();  // has to be called once a frame
    void StopAnimating();   // jumps to the end
    float PercentCompleted() const;
    bool IsFinishedAnimating() const { return PercentCompleted() >= 1 && !WillStartAnimating; }

    bool Active() const { return _particle->IsActive(); }
    void SetActive(bool active);

private:
    void SetPosition(Engine::Vector position);
    void SetAlpha(float alpha);

    const ParticleEarnAnimation& particleEarnAnimation;
    Engine::Ref<Engine::SceneObject> _particle;
    Engine::Vector startingScale;  // the particle's normal scale
    Engine::Vector _startPosition, _targetPosition;
    float elapsedTime = 0, bendingLength = 0;
};

}  // namespace Slots
