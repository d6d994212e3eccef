#pragma once

#include <string>

#include "engine/object/Event.h"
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
    Engine::Event<> _captchaRight, _captchaWrong, _captchaOpen;  // the last: more has to be typed
    std::string _captcha;
    const Engine::Event<>* _verdict = nullptr;  // the one that was raised last

    AUTHORED(DataPageSection, LeftOrCenterButton, RightButton, CaptchaText, ClaimCodeText, CustomCaptcha,
             CaptchaInput, Hyperlink, _captchaRight, _captchaWrong, _captchaOpen)
};

}  // namespace Slots
