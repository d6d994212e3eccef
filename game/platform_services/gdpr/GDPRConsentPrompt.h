#pragma once

#include "game/ui/dialogs/Overlay.h"

namespace Engine {
class Button;
}

namespace Slots {

// Asks the player to agree to what the game does with his data. A player who declines is asked once more, and
// then learns that he cannot play; from there, too, a way leads back to the question.
class GDPRConsentPrompt : public Overlay {
public:
    void Show();

    bool blockSoftBackButton() const override { return true; }  // an answer is needed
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
        HardSellNewUser;  // what the second question says to each
    AUTHORED(GDPRConsentPrompt, DarkBackdrop, HardSellOverlay, DeclineOverlay, AcceptButton, DeclineButton,
             HardAcceptButton, HardDeclineButton, AskAgainButton, PrivacyPolicyButton, TermsOfServiceButton,
             HardSellExistingUser, HardSellNewUser, Show)
};

}  // namespace Slots
