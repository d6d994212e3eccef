/*
 * Sets the dialog's state on its animators and reads it back from them, so the animators hold the
 * state and `PromptScript` keeps none of its own. `SetPromptState` moves a finished zoom on to its
 * resting state.
 */
#include "game/ui/dialogs/PromptScript.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"

namespace Slots {

DESCRIBED(SetPromptState, Engine::StateBehaviour);

constexpr Engine::NameHash kPromptState(PromptScript::PROMPT_STATE_NAME);

PromptScript::PromptScript(const Engine::SceneObject& root) {
    for (Engine::Animator* animator : root.GetAllInChildren<Engine::Animator>(true))
        if (animator->HasParameter(kPromptState)) mAnimators.emplace_back(animator);
}

void PromptScript::ChangeState(int newState) {
    for (const auto& animator : mAnimators)
        if (animator) animator->SetInteger(kPromptState, newState);
}

int PromptScript::PromptState() const {
    int last = eHidden;
    for (const auto& animator : mAnimators) {
        // Disabled animators make no progress and are passed over; if none is active, the result
        // is `eHidden`.
        if (!animator || !animator->IsActiveAndEnabled()) continue;
        last = animator->GetInteger(kPromptState);
        if (last == eZoomIn || last == eZoomOut) break;
    }
    return last;
}

bool PromptScript::HasAnimators() const {
    return std::ranges::any_of(mAnimators, [](const auto& animator) { return bool(animator.Get()); });
}

void SetPromptState::OnStateEnter(Engine::Animator& animator, const Engine::StateInfo&) {
    if (animator.GetInteger(kPromptState) == eZoomIn) animator.SetInteger(kPromptState, eShowing);
    // Each entry makes one step at most: after `eZoomIn` became `eShowing`, this test fails.
    if (animator.GetInteger(kPromptState) == eZoomOut) animator.SetInteger(kPromptState, eHidden);
}

}  // namespace Slots
