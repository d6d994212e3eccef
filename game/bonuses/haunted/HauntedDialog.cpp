/*
 * Drives a dialog by animator triggers and turns the ends of its two animations into events.
 * `StartShowing` and `StartHiding` are raised at once, `Showing` and `Hiding` when the animator
 * leaves the matching state.
 */
#include "game/bonuses/haunted/HauntedDialog.h"

#include "engine/object/Described.h"
#include "game/core/events/AnimatorStates.h"

namespace Slots {

using Engine::Component;
DESCRIBED(HauntedDialog, Component);

void HauntedDialog::CheckContent() {
    for (const char* state : {"Show", "Hide"}) RequireStateExit(*_animator, state);
}

void HauntedDialog::OnEnabled() {
    HearStateExits(*_animator, this, [this](const Engine::StateInfo& state) {
        if (state.IsName("Base Layer.Show")) Showing();
        if (!state.IsName("Base Layer.Hide")) return;
        // Runs before the event, so listeners to `Hiding` find the dialog already put away.
        Hidden();
        Hiding();
    });
}
void HauntedDialog::OnDisabled() {
    if (_animator) StopHearingStates(*_animator, this);
}

void HauntedDialog::Show() {
    _isUp = true;
    StartShowing();
    Host().SetActive(true);
    _animator->SetTrigger("triggerShow");
}

void HauntedDialog::Hide() {
    if (!std::exchange(_isUp, false)) return;
    StartHiding();
    _animator->SetTrigger("triggerHide");
}

}  // namespace Slots
