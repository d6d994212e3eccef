/*
 * Shows a notice and runs the caller's action when the player leaves it. The button and the back
 * key both go through `Leave`, with different results; type and reload flag are stored for screens
 * that ask later.
 */
#include "game/ui/dialogs/ErrorPrompt.h"

#include "engine/object/Described.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/ui/dialogs/Overlays.h"

namespace Slots {

DESCRIBED(ErrorPrompt, Overlay);

void ErrorPrompt::OverlayAwake() {
    OkayButton->OnClick().Add(this, [this] { Leave(RightOrCenter); });
}

void ErrorPrompt::Show(Slots::ErrorPromptType errorPromptType, std::string titleText,
                       std::string descriptionText, std::string buttonText, bool reload,
                       std::function<void()> newAction, float dismissTime) {
    _errorPromptType = errorPromptType;
    _reload = reload;
    action = std::move(newAction);
    TitleText->SetText(std::move(titleText));
    DescriptionText->SetText(std::move(descriptionText));
    OkayButtonText->SetText(std::move(buttonText));
    // The loading that the indicator stood for has failed, so it is taken away before the prompt
    // appears.
    if (errorPromptType == Slots::ErrorPromptType::LoadingFailed) Overlays::HideLoadingIndicatorOverlay();
    AddOverlayAnimation(nullptr, DarkBackdrop);
    ShowPrompt(true, dismissTime);
}

void ErrorPrompt::Leave(OverlayResultButtonType result) {
    HidePrompt(result);
    // The action is taken out before it runs, so a second `Leave` can't run it again. It may also
    // call `Show` on this prompt, whose new action would then be kept.
    if (const auto wayOn = std::exchange(action, nullptr)) wayOn();
}

}  // namespace Slots
