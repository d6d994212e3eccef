#pragma once

#include <deque>

#include "engine/animation/AnimatedProperty.h"
#include "engine/animation/AnimatorLayer.h"

namespace Engine {

class SceneObject;

// A controller that is played by an animator: its parameters, layers and bound properties.
class AnimatorRun {
public:
    AnimatorRun(Animator& animator, SceneObject& host, std::shared_ptr<AnimatorController> controller);

    void Begin();
    bool Step(float seconds);  // false while at rest, until something is set
    void CoverWithLayers();
    std::vector<StateBehaviour*> Behaviours();
    // The objects and properties that the controller names and the animator lacks.
    std::vector<std::string> Check();

    Animator& animator;
    SceneObject& host;
    const Ref<SceneObject> root;  // of the objects that the clips change
    const std::shared_ptr<AnimatorController> controller;
    std::vector<float> values;  // of the parameters
    std::vector<AnimatorLayer> layers;
    bool isPlaying = false;  // false while the animator is off or plays another controller

    // ---- For its layers ----

    struct Property {
        AnimatedProperty own;
        bool isCovered = false;                     // by a layer above the first
        float base = 0;                             // the value of the first layer
        std::optional<float> cover = std::nullopt;  // the value of the layers above, in this frame
    };
    std::deque<Property> properties;  // of all clips; a deque, because layers keep references
    std::size_t IndexOf(AnimatedProperty property);
    void MakeBehaviours();
    void Report(const std::string& fault);

private:
    void AddBehaviours(AnimatorLayer& layer, std::size_t state);

    bool _hasBehaviours = false;
    std::uint64_t _coverings = 0;
    std::vector<std::string>* _faults = nullptr;  // while it is checked
};

}  // namespace Engine
