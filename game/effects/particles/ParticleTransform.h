#pragma once

#include <string>

#include "engine/render/Color.h"
#include "engine/scene/SceneObject.h"

namespace Engine {
class ParticleSystem;
}

namespace Slots {

// Shapes a particle system, or lines up and steers its particles.
struct ParticleTransform {
    enum class Types {
        Scale,
        Orbit,
        Line,       // always new ones, `offset` apart
        TrailLine,  // the same with those that its rate brings
        Offset,     // these two only for the effects of a rig
        Override
    };
    BOOST_DESCRIBE_NESTED_ENUM(Types, Scale, Orbit, Line, TrailLine, Offset, Override)
    enum class AxisType { Up, Down, Left, Right };
    BOOST_DESCRIBE_NESTED_ENUM(AxisType, Up, Down, Left, Right)

    void ScaleParticleEffect(Engine::ParticleSystem& system) const;  // its shape grows with each call
    void Update(Engine::ParticleSystem& system) const;

    std::string name;  // of the effect that an override is for
    Types Type = Types::Scale;
    AxisType Axis = AxisType::Up;
    Engine::Ref<Engine::SceneObject> target;  // where a line begins; the middle of an orbit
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
