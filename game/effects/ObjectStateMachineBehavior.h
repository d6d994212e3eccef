#pragma once

#include <functional>

#include "engine/animation/SimpleStateMachineBehavior.h"

namespace Engine {
class SceneObject;
}

namespace Slots {

// Calls an operation with a registered object when the animator enters or leaves the state that carries this
// behaviour.
class ObjectStateMachineBehavior : public Engine::SimpleStateMachineBehavior {
public:
    using ObjectOperator = std::function<void(Engine::SceneObject&, const Engine::StateInfo&)>;

    // Called after the events of the state, if the object still exists.
    ObjectOperator ObjectEnterOperator, ObjectExitOperator;

    Engine::SceneObject* RegisteredGameObject() const { return _registeredGameObject; }
    void SetRegisteredGameObject(Engine::SceneObject* object);

    void OnStateEnter(Engine::Animator& animator, const Engine::StateInfo& state) override;
    void OnStateExit(Engine::Animator& animator, const Engine::StateInfo& state) override;

private:
    void Operate(const ObjectOperator& operation, const Engine::StateInfo& state) const;

    Engine::Ref<Engine::SceneObject> _registeredGameObject;
};

}  // namespace Slots
