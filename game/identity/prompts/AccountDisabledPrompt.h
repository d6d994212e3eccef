#pragma once

#include "game/ui/dialogs/Overlay.h"

namespace Engine {
class Button;
class Label;
}  // namespace Engine

namespace Slots {

// Tells the player that the account is disabled, and offers an e-mail to the support.
class AccountDisabledPrompt : public Overlay {
public:
    void Show();

    void OverlayAwake() override;

private:
    Engine::Ref<Engine::Button> CloseButton, EmailButton;
    Engine::Ref<Engine::Label> EmailText, TitleText, DescriptionText;
    Engine::Ref<Engine::SceneObject> DarkBackdrop;

    AUTHORED(AccountDisabledPrompt, CloseButton, EmailButton, EmailText, TitleText, DescriptionText,
             DarkBackdrop, Show)
};

}  // namespace Slots
