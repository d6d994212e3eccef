/*
 * Binds the two buttons once at creation, while `Show` supplies new callbacks each time. The
 * handlers read the stored callbacks only when a button is pressed, so the latest `Show` counts.
 */
#include "game/ui/dialogs/AndroidQuitConfirmationPrompt.h"

#include "engine/object/Described.h"
#include "engine/ui/Button.h"

namespace Slots {

DESCRIBED(AndroidQuitConfirmationPrompt, Overlay);

void AndroidQuitConfirmationPrompt::OnCreated() {
    Overlay::OnCreated();
    _confirmButton->OnClick().Add(this, &AndroidQuitConfirmationPrompt::OnConfirmPressed);
    _cancelButton->OnClick().Add(this, &AndroidQuitConfirmationPrompt::OnCancelPressed);
}

void AndroidQuitConfirmationPrompt::Show(std::function<void()> confirmAction,
                                         std::function<void()> cancelAction) {
    ShowPrompt();
    _confirmAction = std::move(confirmAction);
    _cancelAction = std::move(cancelAction);
}

// The dialog stays open, because the game quits.
void AndroidQuitConfirmationPrompt::OnConfirmPressed() {
    // An empty callback is allowed, and calling it unchecked would throw.
    if (_confirmAction) _confirmAction();
}

void AndroidQuitConfirmationPrompt::OnCancelPressed() {
    // The caller's action runs first, while the dialog has not yet been told to hide.
    if (_cancelAction) _cancelAction();
    HidePrompt(Close);
}

}  // namespace Slots
