#pragma once

#include <vector>

#include "engine/object/Event.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/core/objects/ObjectTools.h"

namespace Slots {

class AdvancedButton;

// What the handlers share: a control on the same object that is switched on and off, and dimmed together with
// the texts and pictures that belong to it.
class DisableHandler : public Engine::Component {
public:
    void SetButtonEnabled(bool enabled) { SetButtonEnabled(enabled, !enabled); }
    void SetButtonEnabled(bool enabled, bool dim);
    void SetDim(bool dim);                                 // only its looks
    bool ButtonEnabled() const { return _buttonEnabled; }  // as it was set last; false before that

    void OnCreated() override { Initialize(); }

protected:
    virtual Engine::Selectable* FindButton() const = 0;
    virtual void Announce(bool /*enabled*/) {}

    std::vector<Engine::Ref<Engine::Label>> AllText;

private:
    void Initialize();

    Engine::Color DisabledColor = GameUtils::DisabledColor;
    bool ChangeButtonColor = true;  // false: only the others are dimmed
    std::vector<Engine::Ref<Engine::Graphic>> AllImages;
    AUTHORED(DisableHandler, AllText, AllImages, DisabledColor, ChangeButtonColor,
             (void(bool))SetButtonEnabled, SetDim)

    struct Dimmed {
        Engine::Ref<Engine::Graphic> graphic;
        Engine::Color color;  // that it had at the beginning
    };
    std::vector<Dimmed> _dimmed;
    Engine::Ref<Engine::Selectable> _button;
    bool _buttonEnabled = false;
};

// For a standard button.
class ButtonDisableHandler : public DisableHandler {
public:
    Engine::Button* Button() const { return Get<Engine::Button>(); }

protected:
    Engine::Selectable* FindButton() const override { return Button(); }
    void Announce(bool enabled) override { enabled ? _onEnable() : _onDisable(); }

private:
    Engine::Event<> _onDisable, _onEnable;
    AUTHORED(ButtonDisableHandler, _onDisable, _onEnable)
};

class AdvancedButtonDisableHandler : public DisableHandler {
public:
    Slots::AdvancedButton* AdvancedButton() const;

protected:
    Engine::Selectable* FindButton() const override;
};

// An older one, for a button with one text.
class ButtonDisable : public DisableHandler {
public:
    void SetEnabled(bool enabled) { SetButtonEnabled(enabled); }

    void OnCreated() override;

protected:
    Engine::Selectable* FindButton() const override { return Get<Engine::Button>(); }

private:
    Engine::OptionalRef<Engine::Label> text;
    AUTHORED(ButtonDisable, text, SetEnabled)
};

}  // namespace Slots
