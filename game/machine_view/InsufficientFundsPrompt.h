#pragma once

#include "game/ui/dialogs/Overlay.h"

namespace Engine {
class Button;
}

namespace Slots {

// The player can't pay the bet, and may buy coins. The machine's view does what he has answered.
class InsufficientFundsPrompt : public Overlay {
public:
    void Show();
    void CloseButtonPressed() { HidePrompt(Close); }
    void BuyButtonPressed() { HidePrompt(RightOrCenter); }

    void OverlayAwake() override;

private:
    Engine::Ref<Engine::Button> CloseButton, BuyButton;
    Engine::Ref<Engine::SceneObject> DarkBackdrop;
    AUTHORED(InsufficientFundsPrompt, CloseButton, BuyButton, DarkBackdrop, Show, CloseButtonPressed,
             BuyButtonPressed)
};

}  // namespace Slots
