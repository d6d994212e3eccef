/*
 * Changes a particle system directly, either by scaling it or by moving its living particles.
 * `Update` first sets the limit and the rate from `particleCount`, then steers the particles
 * around a centre or puts them in a row. It keeps no state, so a lasting arrangement needs
 * repeated calls.
 */
#include "game/effects/particles/ParticleTransform.h"

#include "engine/particles/ParticleSystem.h"
#include "game/effects/EffectTools.h"

namespace Slots {

using Engine::Particle, Engine::ParticleSystem, Engine::Vector;

void ParticleTransform::ScaleParticleEffect(ParticleSystem& system) const {
    system.SetSizeFactor(sizeScale);
    // The size factor is set outright, but the shape is multiplied: with a `sizeScale` of 2, a
    // radius of 3 becomes 6, and 12 after a second call.
    if (system.Shape() == Engine::ParticleShape::Box) system.SetBoxSize(system.BoxSize() * sizeScale);
    if (system.Shape() == Engine::ParticleShape::Circle) system.SetRadius(system.Radius() * sizeScale);
}

static void Orbit(const ParticleTransform& transform, ParticleSystem& system) {
    Engine::Placement turned;
    turned.tilt = transform.offset;
    turned.turn = transform.offset.z;
    const Engine::Matrix rotation = Engine::Area().Inner(turned).toWorld;
    const Vector middle = (transform.target ? *transform.target : system.Host()).WorldPosition();
    for (Particle& particle : system.Particles()) {
        const Vector way = middle - particle.position;
        // The pull has the same length at any distance. A particle exactly at the centre gets
        // none, which avoids a division by zero.
        const Vector pull = way == Vector() ? way : way * (Effects::kWorldUnit / way.Length());
        // `speed` multiplies the offset alone. The sum is added to the velocity, so it builds up
        // from call to call.
        particle.velocity += rotation(way) + pull + Vector(transform.offset) * transform.speed;
    }
}

static void LineUp(const ParticleTransform& transform, ParticleSystem& system, Engine::ParticleBurst burst) {
    auto& bursts = system.Bursts();
    // Silences all bursts that the system had, and makes sure that there is a first one to
    // overwrite.
    bursts.assign(std::max<std::size_t>(bursts.size(), 1), {.count = 0});
    bursts.front() = burst;
    const Vector first = transform.target ? transform.target->WorldPosition() : Vector();
    // Overwrites whatever movement the particles made since the last call. With an offset of 2
    // along x, the third particle stands 4 from the start.
    for (float place = 0; Particle & particle : system.Particles())
        particle.position = first + Vector(transform.offset) * place++;
}

void ParticleTransform::Update(ParticleSystem& system) const {
    constexpr int kLargestBurst = std::numeric_limits<std::int16_t>::max();
    system.SetMaxParticles(particleCount);
    system.SetRate(float(particleCount));
    if (Type == Types::Orbit) Orbit(*this, system);
    // A negative count becomes 0 here.
    if (Type == Types::Line)
        LineUp(*this, system, {.count = float(std::clamp(particleCount, 0, kLargestBurst)), .cycles = 0});
    if (Type == Types::TrailLine) LineUp(*this, system, {.count = 0, .interval = system.Duration()});
}

}  // namespace Slots
