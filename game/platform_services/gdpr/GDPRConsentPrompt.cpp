/*
 * Leads the player through up to three layers: the question, a second question above it and the
 * final refusal above that. Declining only switches on the next layer, so asking again just has to
 * switch both off to uncover the first question. Either accept button notes the consent and hides
 * the prompt.
 */
#include "game/platform_services/gdpr/GDPRConsentPrompt.h"

#include "engine/object/Described.h"
#include "engine/ui/Button.h"
#include "game/core/device/DeviceManager.h"
#include "game/core/rest/WebAddresses.h"
#include "game/platform_services/gdpr/GDPRUtil.h"
#include "game/state/SlotsGlobals.h"

namespace Slots {

DESCRIBED(GDPRConsentPrompt, Overlay);

void GDPRConsentPrompt::OverlayAwake() {
    DeclineButton->OnClick().Add(this, &GDPRConsentPrompt::DeclineButtonPressed);
    HardDeclineButton->OnClick().Add(this, &GDPRConsentPrompt::HardDeclineButtonPressed);
    // Both questions accept in the same way, so they share one handler.
    for (const auto& accept : {AcceptButton, HardAcceptButton})
        accept->OnClick().Add(this, &GDPRConsentPrompt::AcceptButtonPressed);
    AskAgainButton->OnClick().Add(this, &GDPRConsentPrompt::AskAgainButtonPressed);
    // Looked up once and kept by both link handlers, which run long after this method has
    // returned.
    const auto addresses = WebAddresses::Find();
    PrivacyPolicyButton->OnClick().Add(this,
                                       [addresses] { DeviceManager::LaunchApp(addresses->privacyPolicy); });
    TermsOfServiceButton->OnClick().Add(this,
                                        [addresses] { DeviceManager::LaunchApp(addresses->termsOfService); });

    // Exactly one of the two texts is visible. The choice is made here and not repeated when the
    // prompt is shown.
    const bool isKnown = GDPRUtil::ExistingUser();
    HardSellExistingUser->SetActive(isKnown);
    HardSellNewUser->SetActive(!isKnown);
}

void GDPRConsentPrompt::Show() {
    AddOverlayAnimation(nullptr, DarkBackdrop);
    ShowPrompt(false);
}

void GDPRConsentPrompt::DeclineButtonPressed() { HardSellOverlay->SetActive(true); }
void GDPRConsentPrompt::HardDeclineButtonPressed() { DeclineOverlay->SetActive(true); }

void GDPRConsentPrompt::AskAgainButtonPressed() {
    // Both layers have to go. If only the refusal were hidden, the player would return to the
    // second question and not to the first.
    DeclineOverlay->SetActive(false);
    HardSellOverlay->SetActive(false);
}

// Only notes the consent. The loading sequence sends and saves it.
void GDPRConsentPrompt::AcceptButtonPressed() {
    // The shared object is missing until InitializeGDPRUtil has run. The prompt closes in that
    // case too, but no consent is noted.
    if (const auto& consent = SlotsGlobals::GDPRUtil) consent->Accept();
    HardSellOverlay->SetActive(false);
    HidePrompt(RightOrCenter, false, false, false);
}

}  // namespace Slots
