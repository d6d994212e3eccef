#pragma once

#include <string>

#include "engine/render/Color.h"
#include "engine/scene/SceneObject.h"

namespace Engine {
class ParticleSystem;
}

namespace Slots {

// Scales a particle system, or arranges and steers its particles.
struct ParticleTransform {
    enum class Types {
        Scale,
        Orbit,
        Line,       // emits new particles all the time, and places them `offset` apart
        TrailLine,  // the same, but only with the particles that the system emits by itself
        Offset,     // this type and the next work only for the effects of a rig
        Override
    };
    BOOST_DESCRIBE_NESTED_ENUM(Types, Scale, Orbit, Line, TrailLine, Offset, Override)
    enum class AxisType { Up, Down, Left, Right };
    BOOST_DESCRIBE_NESTED_ENUM(AxisType, Up, Down, Left, Right)

    // Each call enlarges the emitter's shape again.
    void ScaleParticleEffect(Engine::ParticleSystem& system) const;
    void Update(Engine::ParticleSystem& system) const;

    std::string name;  // the name of the effect to which an `Override` applies
    Types Type = Types::Scale;
    AxisType Axis = AxisType::Up;
    Engine::Ref<Engine::SceneObject> target;  // the start of a line, or the centre of an orbit
    float sizeScale = 1, speed = 1;
    Engine::Vector3 offset;
    int particleCount = 1;
    Engine::Color color;
    std::string layer;
    int order = 0;
};
BOOST_DESCRIBE_STRUCT(ParticleTransform, (),
                      (name, Type, Axis, target, sizeScale, speed, offset, particleCount, color, layer,
                       order))

}  // namespace Slots
