#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace Engine {
class Button;
class InputField;
class Label;
}  // namespace Engine

namespace Slots {

class SceneObjectClicked;

// One step on the data page. Where it cannot be taken back, the player first has to type a code.
class DataPageSection : public Engine::Component {
public:
    bool CaptchaMatches() const;  // false where there is nothing to type

    Engine::OptionalRef<Engine::Button> LeftOrCenterButton, RightButton;

    void OnEnabled() override;
    void OnDisabled() override;

private:
    void CaptchaInputChanged(std::string value);
    void HyperlinkClicked();

    Engine::OptionalRef<Engine::Label> CaptchaText, ClaimCodeText;
    std::string CustomCaptcha;  // a word, in the place of digits
    Engine::OptionalRef<Engine::InputField> CaptchaInput;
    Engine::OptionalRef<SceneObjectClicked> Hyperlink;
    std::string _captcha;

    AUTHORED(DataPageSection, LeftOrCenterButton, RightButton, CaptchaText, ClaimCodeText, CustomCaptcha,
             CaptchaInput, Hyperlink)
};

}  // namespace Slots
