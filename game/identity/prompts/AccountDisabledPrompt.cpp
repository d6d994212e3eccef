/*
 * Connects the two buttons of the prompt and shows it over a dark backdrop.
 */
#include "game/identity/prompts/AccountDisabledPrompt.h"

#include "engine/object/Described.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/ui/SlotsUtils.h"

namespace Slots {

DESCRIBED(AccountDisabledPrompt, Overlay);

void AccountDisabledPrompt::OverlayAwake() {
    CloseButton->OnClick().Add(this, [this] { HidePrompt(Close); });
    // Does not hide the prompt, so it is still there when the player returns from the e-mail.
    EmailButton->OnClick().Add(this, [] { SlotsUtils::OpenEmailToSupport(EmailType::DisabledAccount); });
}

void AccountDisabledPrompt::Show() {
    AddOverlayAnimation(nullptr, DarkBackdrop);
    ShowPrompt();
}

}  // namespace Slots
