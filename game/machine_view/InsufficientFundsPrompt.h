#pragma once

#include "game/ui/dialogs/Overlay.h"

namespace Engine {
class Button;
class Label;
}  // namespace Engine

namespace Slots {

// Tells players that they can't pay the bet, and offers them coins. The machine's view carries out the
// choice.
class InsufficientFundsPrompt : public Overlay {
public:
    void Show();
    void CloseButtonPressed() { HidePrompt(Close); }
    void BuyButtonPressed() { HidePrompt(RightOrCenter); }
    void LobbyButtonPressed() { HidePrompt(Left); }

    void OverlayAwake() override;

private:
    Engine::Ref<Engine::Button> CloseButton, BuyButton;
    Engine::Ref<Engine::SceneObject> DarkBackdrop;
    // If even the smallest bet is too high, the button for a lower bet is replaced by one that leads to the
    // free coins in the lobby.
    Engine::Ref<Engine::SceneObject> _betLessButton, _lobbyButton;
    Engine::Ref<Engine::Label> _titleText, _descriptionText;
    std::string _belowSmallestBetTitle, _belowSmallestBetText;
    AUTHORED(InsufficientFundsPrompt, CloseButton, BuyButton, DarkBackdrop, Show, CloseButtonPressed,
             BuyButtonPressed, LobbyButtonPressed, _betLessButton, _lobbyButton, _titleText, _descriptionText,
             _belowSmallestBetTitle, _belowSmallestBetText)
};

}  // namespace Slots
