#pragma once

#include <functional>
#include <string>

#include "game/ui/dialogs/ErrorPromptType.h"
#include "game/ui/dialogs/Overlay.h"

namespace Engine {
class Button;
class Label;
}  // namespace Engine

namespace Slots {

// Tells the player what went wrong, for example with the network, the login or a purchase. Also used for
// other short notices.
class ErrorPrompt : public Overlay {
public:
    // `action` runs when the player presses the button or the back key, but not when the dialog closes by
    // itself.
    void Show(Slots::ErrorPromptType errorPromptType, std::string titleText, std::string descriptionText,
              std::string buttonText, bool reload, std::function<void()> action, float dismissTime);

    Slots::ErrorPromptType ErrorPromptType() const { return _errorPromptType; }
    bool Reload() const { return _reload; }  // the game is to be loaded anew afterwards

    void OverlayAwake() override;
    void OnBackKey() override { Leave(Close); }

private:
    void Leave(OverlayResultButtonType result);

    Engine::Ref<Engine::Button> OkayButton;
    Engine::Ref<Engine::Label> OkayButtonText, TitleText, DescriptionText;
    Engine::Ref<Engine::SceneObject> DarkBackdrop;
    Slots::ErrorPromptType _errorPromptType = Slots::ErrorPromptType::NoInternet;
    bool _reload = false;
    std::function<void()> action;

    AUTHORED(ErrorPrompt, OkayButton, OkayButtonText, TitleText, DescriptionText, DarkBackdrop)
};

}  // namespace Slots
