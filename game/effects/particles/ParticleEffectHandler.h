#pragma once

#include "engine/scene/Component.h"
#include "game/effects/particles/ParticleTransform.h"

namespace Slots {

// Stands beside a particle system. Adjusts the system five times a second, and removes the object when the
// effect has ended.
class ParticleEffectHandler : public Engine::Component {
public:
    enum class Types {
        Burst,  // ends with its last particle
        Flow    // ends after its life span; each check subtracts the time of one frame only
    };
    BOOST_DESCRIBE_NESTED_ENUM(Types, Burst, Flow)

    bool LifeSpanComplete();
    void TransformHandler();

    void OnEnabled() override;

private:
    Engine::Routine Cycle();
    bool IsOver();

    float LifeSpan = -1;  // if negative, the object is never removed
    Types Type = Types::Burst;
    bool keepSettings = false;
    Slots::ParticleTransform ParticleTransform;

    Engine::RoutineHandle _cycle;
    bool _isScaled = false;

    AUTHORED(ParticleEffectHandler, LifeSpan, Type, keepSettings, ParticleTransform, LifeSpanComplete,
             TransformHandler)
};

// Marks an object that only groups particle systems.
class ParticleLayoutScript : public Engine::Component {};

}  // namespace Slots
