/*
 * Moves one particle along a straight or bent path and derives its place, rotation, scale and
 * opacity from the share of the flight that has passed. The owner's curves and scales are read in
 * each update, while the duration, rotation and opacities belong to the particle. Start and target
 * have to be set before `StartAnimating`, and `UpdatePosition` then advances the time. The owner
 * is held by reference, so it has to outlive this object.
 */
#include "game/ui/widgets/AnimateParticle.h"

#include <algorithm>

#include "engine/object/Clock.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/ui/Image.h"
#include "game/core/numbers/Curves.h"
#include "game/core/objects/ObjectTools.h"
#include "game/ui/widgets/ParticleEarnAnimation.h"

namespace Slots {

using Engine::Vector;

// The scale is read here once and serves as the base of all flights, so the particle must have its
// normal size at this moment.
AnimateParticle::AnimateParticle(const ParticleEarnAnimation& owner, Engine::SceneObject& particle)
    : particleEarnAnimation(owner), _particle(&particle), startingScale(particle.place.scale) {}

void AnimateParticle::SetStartPosition(Vector position) {
    _startPosition = position;
    SetPosition(position);
}
void AnimateParticle::SetPosition(Vector position) {
    _particle->SetWorldPosition(position);
    _particle->place.z = 0;
}

// A flight leaves the particle at the owner's ending scale, so hiding it restores the normal one
// for the next use.
void AnimateParticle::SetActive(bool active) {
    _particle->SetActive(active);
    if (!active) _particle->SetScale(startingScale);
}

void AnimateParticle::StartAnimating() {
    const float bend = particleEarnAnimation.bendingValue;
    // A `StartingPercent` of 0.25 with a `Duration` of 2 starts the flight 0.5 seconds in.
    elapsedTime = StartingPercent * Duration;
    bendingLength = Engine::RandomNumber(-bend, bend);
    _particle->SetTurn(LifetimeRotationDegrees);
    WillStartAnimating = false;
}

// A flight without distance or duration counts as complete, which also avoids a division by zero.
float AnimateParticle::PercentCompleted() const {
    return _startPosition == _targetPosition || Duration <= 0 ? 1 : elapsedTime / Duration;
}

void AnimateParticle::UpdatePosition() {
    const ParticleEarnAnimation& owner = particleEarnAnimation;
    elapsedTime = std::min(Duration, elapsedTime + Engine::Time().delta);
    const float time = PercentCompleted(), way = owner.Curve.Evaluate(time);

    Vector position = Lerp(_startPosition, _targetPosition, std::clamp(way, 0.f, 1.f));
    // A bend replaces the straight position. With a `bendingValue` of 2000, the factor passed on
    // lies between -0.2 and 0.2.
    if (bendingLength != 0)
        position =
            GameUtils::ApplyBendingValue(_startPosition, _targetPosition, bendingLength * 0.0001f, time);
    // The offset curves are factors of the whole world position, so a value of 1 leaves it
    // unchanged.
    SetPosition(position * Vector{owner.xOffsetCurve.Evaluate(time), owner.yOffsetCurve.Evaluate(time)});
    // With 360 degrees, a `way` of 0.75 leaves 90 degrees, and a `way` of 1 leaves none.
    _particle->SetTurn((1 - way) * LifetimeRotationDegrees);
    const float grown = std::clamp(owner.ScaleAnimationCurve.Evaluate(time), 0.f, 1.f);
    _particle->SetScale(startingScale * Lerp(owner.StartingScale, owner.EndingScale, grown));
    SetAlpha(std::lerp(StartingAlpha, EndingAlpha, std::clamp(AlphaAnimationCurve.Evaluate(time), 0.f, 1.f)));
}

void AnimateParticle::SetAlpha(float alpha) {
    if (auto* image = _particle->Get<Engine::Image>()) image->SetAlpha(alpha);
    if (auto* sprite = _particle->Get<Engine::SpriteRenderer>())
        sprite->SetColor(GameUtils::SetAlpha(sprite->GetColor(), alpha));
}

void AnimateParticle::StopAnimating() {
    // The update adds the frame's time again, but its limit keeps the sum at `Duration`.
    elapsedTime = Duration;
    UpdatePosition();
}

}  // namespace Slots
