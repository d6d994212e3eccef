#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace Slots {

// A series of anchors, and the seconds between them.
struct TransformSet {
    float _offset = 1;
    std::vector<Engine::Ref<Engine::SceneObject>> _transforms;
};
BOOST_DESCRIBE_STRUCT(TransformSet, (), (_offset, _transforms))

// A marquee light: shows flashes at the anchors, again and again. Each flash removes itself. When the
// component is disabled, it removes all children of the anchors.
class TechArtParticleLights : public Engine::Component {
public:
    enum class EnableBehaviors { OnEnable, OnStart, Trigger };
    BOOST_DESCRIBE_NESTED_ENUM(EnableBehaviors, OnEnable, OnStart, Trigger)
    // `Chase` lights the anchors one after another, `Blink` all anchors of a group at once.
    enum class LightBehavior { Chase, Blink };
    BOOST_DESCRIBE_NESTED_ENUM(LightBehavior, Chase, Blink)

    void StartLights();                   // a second call doubles the flashes
    void StopLights() { _isOn = false; }  // each group still completes its current pass

    void OnEnabled() override;
    void OnStarted() override;
    void OnDisabled() override;
    void CheckContent() override;

private:
    Engine::Routine DelayStartLights();
    Engine::Routine HandleLights(TransformSet group);

    std::vector<TransformSet> _lightGroups;
    Engine::OptionalRef<Engine::SceneObject> _lightObject;
    float _delay = 0, _offset = 0;  // in seconds: before the first group, and before each group
    EnableBehaviors enableBehavior = EnableBehaviors::OnEnable;
    LightBehavior _lightBehavior = LightBehavior::Chase;
    bool _isOn = false;

    AUTHORED(TechArtParticleLights, _lightGroups, _lightObject, _delay, _offset, enableBehavior,
             _lightBehavior, StartLights, StopLights)
};

}  // namespace Slots
