#pragma once

#include <deque>

#include "engine/animation/AnimatedProperty.h"
#include "engine/animation/AnimatorLayer.h"

namespace Engine {

class SceneObject;

// What belongs to one controller while an animator plays it.
class AnimatorRun {
public:
    AnimatorRun(Animator& animator, SceneObject& host, std::shared_ptr<AnimatorController> controller);

    void Begin();
    bool Step(float seconds);  // false: it is at rest until something is set
    void CoverWithLayers();
    std::vector<StateBehaviour*> Behaviours();
    std::vector<std::string> Check();  // what of the controller does not fit here

    Animator& animator;
    SceneObject& host;
    const Ref<SceneObject> root;  // of what its clips change
    const std::shared_ptr<AnimatorController> controller;
    std::vector<float> values;  // of the parameters
    std::vector<AnimatorLayer> layers;
    bool isPlaying = false;  // false: the animator is off, or plays another one

    // ---- For its layers ----

    struct Property {
        AnimatedProperty own;
        bool isCovered = false;                     // by a layer above the first
        float base = 0;                             // what lies beneath
        std::optional<float> cover = std::nullopt;  // what the layers make of it in this frame
    };
    std::deque<Property> properties;  // of all clips; they stay where they are when more come in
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
