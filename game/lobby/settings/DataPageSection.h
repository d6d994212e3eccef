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

// A step on the data page. For steps that cannot be undone, the player first has to type a code.
class DataPageSection : public Engine::Component {
public:
    bool CaptchaMatches() const;  // false if there is no code to type

    Engine::OptionalRef<Engine::Button> LeftOrCenterButton, RightButton;

    void OnEnabled() override;
    void OnDisabled() override;

private:
    void CaptchaInputChanged(std::string value);
    void HyperlinkClicked();

    Engine::OptionalRef<Engine::Label> CaptchaText, ClaimCodeText, _fileText;
    std::string CustomCaptcha;  // a word that is used instead of digits
    Engine::OptionalRef<Engine::InputField> CaptchaInput;
    Engine::OptionalRef<SceneObjectClicked> Hyperlink;
    // The third is raised while the code is incomplete.
    Engine::Event<> _captchaRight, _captchaWrong, _captchaOpen;
    std::string _captcha;
    const Engine::Event<>* _verdict = nullptr;  // the event that was raised last

    AUTHORED(DataPageSection, LeftOrCenterButton, RightButton, CaptchaText, ClaimCodeText, _fileText,
             CustomCaptcha, CaptchaInput, Hyperlink, _captchaRight, _captchaWrong, _captchaOpen,
             HyperlinkClicked)
};

}  // namespace Slots
