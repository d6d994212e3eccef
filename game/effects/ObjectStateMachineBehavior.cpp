/*
 * Passes a registered scene object to an operator when an animator state begins or ends. The base
 * class handles the event first, and then `Operate` calls the matching operator with the object
 * and the state. Both have to be set before the event, or nothing more happens.
 */
#include "game/effects/ObjectStateMachineBehavior.h"

#include "engine/object/Described.h"
#include "engine/scene/SceneObject.h"

namespace Slots {

using Engine::Animator, Engine::SimpleStateMachineBehavior, Engine::StateInfo;
DESCRIBED(ObjectStateMachineBehavior, SimpleStateMachineBehavior);

void ObjectStateMachineBehavior::SetRegisteredGameObject(Engine::SceneObject* object) {
    _registeredGameObject = object;
}

void ObjectStateMachineBehavior::OnStateEnter(Animator& animator, const StateInfo& state) {
    SimpleStateMachineBehavior::OnStateEnter(animator, state);
    Operate(ObjectEnterOperator, state);
}

void ObjectStateMachineBehavior::OnStateExit(Animator& animator, const StateInfo& state) {
    SimpleStateMachineBehavior::OnStateExit(animator, state);
    Operate(ObjectExitOperator, state);
}

void ObjectStateMachineBehavior::Operate(const ObjectOperator& operation, const StateInfo& state) const {
    // Calling an empty operator would throw, and the object may be gone by now.
    if (operation && _registeredGameObject) operation(*_registeredGameObject, state);
}

}  // namespace Slots
