#pragma once

#include "game/ui/dialogs/Overlay.h"

namespace Engine {
class Button;
}

namespace Slots {

// Asks players for their consent to the use of their data. Those who decline are asked a second time, and
// then told that they cannot play. Even then they can return to the question.
class GDPRConsentPrompt : public Overlay {
public:
    void Show();

    bool blockSoftBackButton() const override { return true; }  // the player has to answer
    void OverlayAwake() override;

private:
    void DeclineButtonPressed();
    void HardDeclineButtonPressed();
    void AcceptButtonPressed();
    void AskAgainButtonPressed();

    Engine::Ref<Engine::SceneObject> DarkBackdrop, HardSellOverlay, DeclineOverlay;
    Engine::Ref<Engine::Button> AcceptButton, DeclineButton, HardAcceptButton, HardDeclineButton,
        AskAgainButton;
    Engine::Ref<Engine::Button> PrivacyPolicyButton, TermsOfServiceButton;
    Engine::Ref<Engine::SceneObject> HardSellExistingUser,
        HardSellNewUser;  // the texts of the second question for the two kinds of players
    AUTHORED(GDPRConsentPrompt, DarkBackdrop, HardSellOverlay, DeclineOverlay, AcceptButton, DeclineButton,
             HardAcceptButton, HardDeclineButton, AskAgainButton, PrivacyPolicyButton, TermsOfServiceButton,
             HardSellExistingUser, HardSellNewUser, Show)
};

}  // namespace Slots
