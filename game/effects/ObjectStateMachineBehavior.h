#pragma once

#include <functional>

#include "engine/animation/SimpleStateMachineBehavior.h"

namespace Engine {
class SceneObject;
}

namespace Slots {

// Does something with one object as the animator enters or leaves the state that carries it.
class ObjectStateMachineBehavior : public Engine::SimpleStateMachineBehavior {
public:
    using ObjectOperator = std::function<void(Engine::SceneObject&, const Engine::StateInfo&)>;

    ObjectOperator ObjectEnterOperator, ObjectExitOperator;  // after the events, while the object exists

    Engine::SceneObject* RegisteredGameObject() const { return _registeredGameObject; }
    void SetRegisteredGameObject(Engine::SceneObject* object);

    void OnStateEnter(Engine::Animator& animator, const Engine::StateInfo& state) override;
    void OnStateExit(Engine::Animator& animator, const Engine::StateInfo& state) override;

private:
    void Operate(const ObjectOperator& operation, const Engine::StateInfo& state) const;

    Engine::Ref<Engine::SceneObject> _registeredGameObject;
};

}  // namespace Slots
