/*
 * Fills the labels, hides a body whose text is empty, and on confirmation returns the stored index
 * through the callback.
 */
#include "game/ui/dialogs/MessageModalBasePrompt.h"

#include "engine/object/Described.h"
#include "engine/ui/Label.h"

namespace Slots {

DESCRIBED(MessageModalBasePrompt, Overlay);

void MessageModalBasePrompt::Show(std::string argHeader, int argMessageIndex,
                                  std::function<void(int)> argOkCallback, std::string argBody1,
                                  std::string argBody2) {
    _headerText->SetText(std::move(argHeader));
    _messageIndex = argMessageIndex;
    _okCallback = std::move(argOkCallback);
    _bodyText1->Host().SetActive(!argBody1.empty());
    _bodyText1->SetText(std::move(argBody1));
    _bodyText2->Host().SetActive(!argBody2.empty());
    _bodyText2->SetText(std::move(argBody2));
}

void MessageModalBasePrompt::OnOkPressed() {
    // Runs before Dismiss, so the dialog is still open during the callback; without a callback,
    // confirming just closes it.
    if (_okCallback) _okCallback(_messageIndex);
    Dismiss();
}

}  // namespace Slots
