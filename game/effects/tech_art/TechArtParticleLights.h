#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace Slots {

// Anchors in their order, with the seconds of one step.
struct TransformSet {
    float _offset = 1;
    std::vector<Engine::Ref<Engine::SceneObject>> _transforms;
};
BOOST_DESCRIBE_STRUCT(TransformSet, (), (_offset, _transforms))

// A marquee: it puts flashes on anchors, again and again. A flash removes itself; switched off, the marquee
// removes all children of its anchors.
class TechArtParticleLights : public Engine::Component {
public:
    enum class EnableBehaviors { OnEnable, OnStart, Trigger };
    BOOST_DESCRIBE_NESTED_ENUM(EnableBehaviors, OnEnable, OnStart, Trigger)
    enum class LightBehavior { Chase, Blink };  // one after another; all of a group at once
    BOOST_DESCRIBE_NESTED_ENUM(LightBehavior, Chase, Blink)

    void StartLights();                   // called twice, there are twice the flashes
    void StopLights() { _isOn = false; }  // each group finishes its pass

    void OnEnabled() override;
    void OnStarted() override;
    void OnDisabled() override;
    void CheckContent() override;

private:
    Engine::Routine DelayStartLights();
    Engine::Routine HandleLights(TransformSet group);

    std::vector<TransformSet> _lightGroups;
    Engine::OptionalRef<Engine::SceneObject> _lightObject;
    float _delay = 0, _offset = 0;  // before the first group, and before each
    EnableBehaviors enableBehavior = EnableBehaviors::OnEnable;
    LightBehavior _lightBehavior = LightBehavior::Chase;
    bool _isOn = false;

    AUTHORED(TechArtParticleLights, _lightGroups, _lightObject, _delay, _offset, enableBehavior,
             _lightBehavior, StartLights, StopLights)
};

}  // namespace Slots
