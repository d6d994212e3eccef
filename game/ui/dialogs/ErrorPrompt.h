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

// Says what went wrong: no network, a failed login, a failed purchase. It also brings any other short notice.
class ErrorPrompt : public Overlay {
public:
    // `action` runs after its button, not when it closes by itself. It is the way on, so the back key takes
    // it too.
    void Show(Slots::ErrorPromptType errorPromptType, std::string titleText, std::string descriptionText,
              std::string buttonText, bool reload, std::function<void()> action, float dismissTime);

    Slots::ErrorPromptType ErrorPromptType() const { return _errorPromptType; }
    bool Reload() const { return _reload; }  // whoever has shown it wants to load the game anew afterwards

    void OverlayAwake() override;
    void OverlayUpdate() override;

private:
    void OnOkayPressed();
    void GoOn();

    Engine::Ref<Engine::Button> OkayButton;
    Engine::Ref<Engine::Label> OkayButtonText, TitleText, DescriptionText;
    Engine::Ref<Engine::SceneObject> DarkBackdrop;
    Slots::ErrorPromptType _errorPromptType = Slots::ErrorPromptType::NoInternet;
    bool _reload = false;
    std::function<void()> action;

    AUTHORED(ErrorPrompt, OkayButton, OkayButtonText, TitleText, DescriptionText, DarkBackdrop)
};

}  // namespace Slots
