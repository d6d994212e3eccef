/*
 * Shows the dialog with its backdrop and ties buttons to answers. Each handler holds its own copy
 * of `result`, which it passes to `HidePrompt`.
 */
#include "game/ui/dialogs/AnswerPrompt.h"

#include "engine/object/Described.h"
#include "engine/ui/Button.h"

namespace Slots {

DESCRIBED(AnswerPrompt, Overlay);

void AnswerPrompt::Show() {
    AddOverlayAnimation(nullptr, DarkBackdrop);
    ShowPrompt();
}

void AnswerPrompt::CloseBy(const Engine::Ref<Engine::Button>& button, OverlayResultButtonType result) {
    button->OnClick().Add(this, [this, result] { HidePrompt(result); });
}

}  // namespace Slots
