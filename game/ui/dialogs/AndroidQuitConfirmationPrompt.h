/*
 * Declares a dialog that leaves the meaning of its two buttons to the caller, who passes a
 * callback for each to `Show`.
 */
#pragma once

#include <functional>

#include "game/ui/dialogs/Overlay.h"

namespace Engine {
class Button;
}

namespace Slots {

// Asks whether the player really wants to quit.
class AndroidQuitConfirmationPrompt : public Overlay {
public:
    // Both callbacks are stored until the next call replaces them; either may be empty.
    void Show(std::function<void()> confirmAction, std::function<void()> cancelAction);

    void OnCreated() override;

private:
    void OnConfirmPressed();
    void OnCancelPressed();

    Engine::Ref<Engine::Button> _confirmButton, _cancelButton;
    std::function<void()> _confirmAction, _cancelAction;

    AUTHORED(AndroidQuitConfirmationPrompt, _confirmButton, _cancelButton)
};

}  // namespace Slots
