// Effects that colour images and texts, or replace pictures. Used by content only.
#include "engine/animation/Tween.h"
#include "engine/object/Described.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/effects/EffectTools.h"
#include "game/effects/tech_art/StartMoments.h"

namespace Slots {

using Engine::Color, Engine::Component, Engine::Event, Engine::OptionalRef;

// `onStart` and `onEnd` are members of the component that runs this routine, so they outlive it.
static Engine::Routine DoColorFade(Engine::Ref<Engine::Image> image, Color from, Color to, float seconds,
                                   Event<>* onStart, Event<>* onEnd) {
    (*onStart)();
    co_await Engine::Tween(seconds, Engine::Curve::Linear(), [&](float part) {
        if (image) image->SetColor(Lerp(from, to, part));
    });
    (*onEnd)();
}

// Changes the colour of an image gradually when it is called.
class TechArtImageColorTween : public Component {
public:
    void TweenColor() {
        Effects::Start(*this,
                       DoColorFade(_image, _startColor, _endColor, _duration, &_onFadeStart, &_onFadeEnd));
    }

private:
    OptionalRef<Engine::Image> _image;
    float _duration = 0;
    Color _startColor, _endColor{128, 128, 128};
    Event<> _onFadeStart, _onFadeEnd;
    AUTHORED(TechArtImageColorTween, _image, _duration, _startColor, _endColor, _onFadeStart, _onFadeEnd,
             TweenColor)
};
DESCRIBED(TechArtImageColorTween, Component);

// Colours the background of an input field according to the validity of its text.
class TechArtTextFieldColor : public Component {
public:
    enum class ValidateBehaviors { None, Valid, Invalid };
    BOOST_DESCRIBE_NESTED_ENUM(ValidateBehaviors, None, Valid, Invalid)

    void Valid() {
        validateBehavior = ValidateBehaviors::Valid;
        Fade(_defaultColor, _validColor, _onValid);
    }
    void Invalid() {
        validateBehavior = ValidateBehaviors::Invalid;
        Fade(_defaultColor, _invalidColor, _onInvalid);
    }
    void Reset() {
        const bool isTinted = validateBehavior != ValidateBehaviors::None && _textFieldImageBG;
        Fade(isTinted ? _textFieldImageBG->Color() : _defaultColor, _defaultColor, _onReset);
    }

private:
    void Fade(Color from, Color to, Event<>& onEnd) {
        Effects::Start(*this, DoColorFade(_textFieldImageBG, from, to, _duration, &_onFadeStart, &onEnd));
    }

    OptionalRef<Engine::Image> _textFieldImageBG;
    float _duration = 0.25f;
    Color _defaultColor, _validColor{0, 255, 0}, _invalidColor{255, 0, 0};
    Event<> _onFadeStart, _onValid, _onInvalid, _onReset;
    ValidateBehaviors validateBehavior = ValidateBehaviors::None;  // the result of the last validation
    AUTHORED(TechArtTextFieldColor, _textFieldImageBG, _duration, _defaultColor, _validColor, _invalidColor,
             _onFadeStart, _onValid, _onInvalid, _onReset, validateBehavior, Valid, Invalid, Reset)
};
DESCRIBED(TechArtTextFieldColor, Component);

// Gives a label a colour at the start, and another one when it is called.
class TechArtTextColorize : public Component {
public:
    void SetColor() { Show(_setColor); }
    void OnStarted() override { Show(_startColor); }

private:
    void Show(Color color) {
        if (_text) _text->SetColor(color);
    }

    OptionalRef<Engine::Label> _text;
    Color _startColor{0, 0, 0, 0}, _setColor{0, 0, 0, 0};
    AUTHORED(TechArtTextColorize, _text, _startColor, _setColor, SetColor)
};
DESCRIBED(TechArtTextColorize, Component);

// Raises an event, to which content can bind the setting of a text.
class TechArtTextTrigger : public Component {
public:
    void SetText() { _setText(); }

private:
    Event<> _setText;
    AUTHORED(TechArtTextTrigger, _setText, SetText)
};
DESCRIBED(TechArtTextTrigger, Component);

// Switches an image between two pictures.
class TechArtImageToggle : public Component {
public:
    enum class EnableBehaviors { OnEnable, Trigger };
    BOOST_DESCRIBE_NESTED_ENUM(EnableBehaviors, OnEnable, Trigger)

    void ToggleSprite() {
        _isOn = !_isOn;
        Show(_isOn ? _onSprite : _offSprite);
    }
    void SetSpriteOn() { Show(_onSprite); }  // these two functions do not affect the next toggle
    void SetSpriteOff() { Show(_offSprite); }

    void OnEnabled() override {
        if (StartsAt(enableBehavior, Moment::Enabled)) ToggleSprite();
    }

private:
    void Show(const std::shared_ptr<Engine::Picture>& sprite) {
        if (_image && sprite) _image->SetPicture(sprite);
    }

    OptionalRef<Engine::Image> _image;
    EnableBehaviors enableBehavior = EnableBehaviors::OnEnable;
    std::shared_ptr<Engine::Picture> _onSprite, _offSprite;
    bool _isOn = false;  // named differently in content, because "on" is the switch of every component
    AUTHORED(TechArtImageToggle, _image, enableBehavior, _onSprite, _offSprite, _isOn, ToggleSprite,
             SetSpriteOn, SetSpriteOff)
};
DESCRIBED(TechArtImageToggle, Component);

}  // namespace Slots
