/*
 * Opens and closes the rewards dialogs with their sounds, and joins the close button and the back
 * key in one virtual method that each dialog can override.
 */
#include "game/retention/rewards/dialogs/RewardDialog.h"

#include "engine/object/Described.h"
#include "engine/ui/Button.h"
#include "game/retention/rewards/RewardTools.h"
#include "game/ui/dialogs/OverlayManager.h"

namespace Slots {

DESCRIBED(RewardDialog, Overlay);

void RewardDialog::OnCreated() {
    Overlay::OnCreated();
    CloseButton->OnClick().Add(this, &RewardDialog::CloseButtonPressed);
}

void RewardDialog::OnFrame() {
    // The key is taken last, so a hidden or leaving dialog does not consume it.
    if (IsShowing() && !_isLeaving && TakeBackKey()) CloseButtonPressed();
    Overlay::OnFrame();
}

void RewardDialog::Open(std::string_view sound, bool withUsualSound) {
    AddOverlayAnimation(nullptr, DarkBackdrop);
    if (!sound.empty()) RewardTools::PlaySound(sound);
    ShowPrompt(withUsualSound);
}

void RewardDialog::Leave(OverlayResultButtonType result, std::string_view sound) {
    // Only the first call has an effect. The flag is never cleared, so later calls neither play a
    // sound nor change the result.
    if (std::exchange(_isLeaving, true)) return;
    if (!sound.empty()) RewardTools::PlaySound(sound);
    HidePrompt(result, false, true, false);
}

bool RewardDialog::IsOnTop() const { return OverlayManager::Instance()->TopOverlay().Get() == this; }

}  // namespace Slots
