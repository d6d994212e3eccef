/*
 * Asks for the final yes before one account's progress replaces the other's. Only the okay
 * button's result makes the login screen start the merge; closing leads back to the choice.
 */
#include "game/identity/prompts/ConflictConfirmationPrompt.h"

#include "engine/object/Described.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"

namespace Slots {

DESCRIBED(ConflictConfirmationPrompt, Overlay);

void ConflictConfirmationPrompt::OverlayAwake() {
    OkayButton->OnClick().Add(this, [this] { HidePrompt(RightOrCenter); });
    CloseButton->OnClick().Add(this, [this] { HidePrompt(Close); });
}

void ConflictConfirmationPrompt::Show(bool guest) {
    AddOverlayAnimation(nullptr, DarkBackdrop);
    // Names the loss first: if the guest is kept, the Facebook info goes.
    DescriptionText->SetText(
        guest ? "This will remove your Facebook account info and replace it with your Guest account info."
              : "This will remove your Guest account info and replace it with your Facebook account info.");
    ShowPrompt();
}

}  // namespace Slots
