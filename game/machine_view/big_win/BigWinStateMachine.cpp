/*
 * Starts the intro sound and a count as long as the state when the showing state is entered, plays
 * the outro on entering the zoom-out state, and ends the celebration on leaving it.
 */
#include "game/machine_view/big_win/BigWinStateMachine.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "engine/scene/SceneObject.h"
#include "game/machine_view/big_win/BigWinController.h"

namespace Slots {

using Engine::StateBehaviour;
DESCRIBED(BigWinStateMachine, StateBehaviour);

void BigWinStateMachine::OnStateEnter(Engine::Animator& animator, const Engine::StateInfo& state) {
    auto* celebration = animator.GetInParents<BigWinController>();
    if (!celebration) return;
    if (state.IsName("EpicWinShowing")) {
        celebration->TriggerIntroAudio();
        celebration->StartBigWinCounting(state.length);
    }
    if (state.IsName("EpicWinZoomOut")) celebration->TriggerOutroAudio();
}

void BigWinStateMachine::OnStateExit(Engine::Animator& animator, const Engine::StateInfo& state) {
    if (!state.IsName("EpicWinZoomOut")) return;
    if (auto* celebration = animator.GetInParents<BigWinController>()) celebration->ExitBigWin();
    // Runs even when no controller is found; the animator stays frozen here until its speed is
    // raised again.
    animator.SetSpeed(0);
}

}  // namespace Slots
