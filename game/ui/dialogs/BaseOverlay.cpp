/*
 * Runs a dialog's life through its animator: hiding reports `WillDismiss` at once, but
 * `DidDismiss` has to wait until the animator enters "HideFinished".
 */
#include "game/ui/dialogs/BaseOverlay.h"

#include "engine/animation/Animator.h"
#include "engine/animation/SimpleStateMachineBehavior.h"
#include "engine/object/Described.h"

namespace Slots {

DESCRIBED(BaseOverlay, Overlay);

void BaseOverlay::OnCreated() {
    if (!Animator) return;
    for (auto* behaviour : Animator->GetBehaviours<Engine::SimpleStateMachineBehavior>())
        behaviour->StateEnter.Add(this, &BaseOverlay::AnimationFinished);
}

void BaseOverlay::ShowOverlay(bool withSound) {
    Animator->Play("Show");
    if (withSound) PlayShowSound();
}

void BaseOverlay::HideOverlay(OverlayResultButtonType resultbuttonType, bool withSound) {
    // The flag is tested and set in one step, so a second call can't restart the animation or
    // report another answer. From here on `IsShowing` is false.
    if (std::exchange(leaving, true)) return;
    SetDeaf(true);
    StartRoutine(HideWorldObjectsAfterDelay());
    Animator->Play("Hide");
    WillDismiss(resultbuttonType);
    if (withSound) PlayHideSound();
}

void BaseOverlay::AnimationFinished(const Engine::StateInfo& stateInfo) {
    if (stateInfo.IsName("HideFinished")) {
        DidFinishHidingPrompt();
        DidDismiss();
    } else if (stateInfo.IsName("ShowFinished")) {
        // Only now can `IsShowing` become true, and it stays false if hiding has begun meanwhile.
        _hasComeIn = true;
        DidFinishShowingPrompt();
    }
}

}  // namespace Slots
