/*
 * Reads the animator's dialog state when the behaviour's state is entered, and raises the matching
 * event; values other than 0 and 1 raise none.
 */
#include "game/slot/dialogs/DialogStateMachineBehaviour.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"

namespace Slots {

using Engine::StateBehaviour;
DESCRIBED(DialogStateMachineBehaviour, StateBehaviour);

void DialogStateMachineBehaviour::OnStateEnter(Engine::Animator& animator, const Engine::StateInfo&) {
    const int state = animator.GetInteger(DialogStateHash);
    if (state == 0) ShowingFinished();
    if (state == 1) HidingFinished();
}

}  // namespace Slots
