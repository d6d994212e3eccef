/*
 * Runs a routine that alternates, a tenth of a second apart, between checking whether the effect
 * is over and adjusting the particle system. Once the check succeeds, the loop ends and the whole
 * host object is destroyed.
 */
#include "game/effects/particles/ParticleEffectHandler.h"

#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/scene/World.h"

namespace Slots {

using Engine::Component;
DESCRIBED(ParticleEffectHandler, Component);
DESCRIBED(ParticleLayoutScript, Component);

void ParticleEffectHandler::OnEnabled() {
    _isScaled = false;
    // Enabling the object again would otherwise leave two cycles running side by side.
    _cycle.Stop();
    _cycle = StartRoutine(Cycle());
}

Engine::Routine ParticleEffectHandler::Cycle() {
    constexpr float kHalfCycle = 0.1f;
    while (true) {
        co_await Engine::Seconds(kHalfCycle);
        if (IsOver()) break;
        co_await Engine::Seconds(kHalfCycle);
        TransformHandler();
    }
    Engine::Destroy(&Host());
}

bool ParticleEffectHandler::IsOver() {
    // For a `Burst` the life span is merely a switch: any value from 0 up lets the object go with
    // its last particle.
    if (LifeSpan < 0) return false;
    if (Type == Types::Flow) return LifeSpanComplete();
    const auto* system = Get<Engine::ParticleSystem>();
    return !system || !system->IsAlive();
}

bool ParticleEffectHandler::LifeSpanComplete() {
    // Uses up the field itself, so each additional call shortens the life of the effect.
    LifeSpan -= Engine::Time().delta;
    return LifeSpan <= 0;
}

void ParticleEffectHandler::TransformHandler() {
    auto* system = Get<Engine::ParticleSystem>();
    if (keepSettings || !system) return;
    using enum Slots::ParticleTransform::Types;
    const auto type = ParticleTransform.Type;
    // Scaling multiplies the shape's size, so it may run just once per cycle; the other types are
    // applied anew each time.
    if (type == Scale && !std::exchange(_isScaled, true)) ParticleTransform.ScaleParticleEffect(*system);
    if (type == Orbit || type == Line || type == TrailLine) ParticleTransform.Update(*system);
}

}  // namespace Slots
