#pragma once

#include "engine/scene/Component.h"
#include "game/effects/particles/ParticleTransform.h"

namespace Slots {

// Beside a particle system: keeps it in shape, and removes its object when it is over. It looks five times a
// second.
class ParticleEffectHandler : public Engine::Component {
public:
    enum class Types {
        Burst,  // is over with its last particle
        Flow    // is over when its life span is; each look takes one frame's time from it
    };
    BOOST_DESCRIBE_NESTED_ENUM(Types, Burst, Flow)

    bool LifeSpanComplete();
    void TransformHandler();

    void OnEnabled() override;

private:
    Engine::Routine Cycle();
    bool IsOver();

    float LifeSpan = -1;  // below 0: it is never removed
    Types Type = Types::Burst;
    bool keepSettings = false;
    Slots::ParticleTransform ParticleTransform;

    Engine::RoutineHandle _cycle;
    bool _isScaled = false;

    AUTHORED(ParticleEffectHandler, LifeSpan, Type, keepSettings, ParticleTransform, LifeSpanComplete,
             TransformHandler)
};

// Marks an object that only arranges particle systems.
class ParticleLayoutScript : public Engine::Component {};

}  // namespace Slots
