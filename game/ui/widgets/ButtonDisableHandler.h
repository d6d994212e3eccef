#pragma once

#include <vector>

#include "engine/object/Event.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/core/objects/ObjectTools.h"

namespace Slots {

class AdvancedButton;

// The common part of the handlers below. They enable and disable the control on their object, and dim it
// together with the texts and pictures that belong to it.
class DisableHandler : public Engine::Component {
public:
    void SetButtonEnabled(bool enabled) { SetButtonEnabled(enabled, !enabled); }
    void SetButtonEnabled(bool enabled, bool dim);
    void SetDim(bool dim);  // changes only the look

    void OnCreated() override { Initialize(); }

protected:
    virtual Engine::Selectable* FindButton() const = 0;
    virtual void Announce(bool /*enabled*/) {}

    std::vector<Engine::Ref<Engine::Label>> AllText;

private:
    void Initialize();

    Engine::Color DisabledColor = GameUtils::DisabledColor;
    bool ChangeButtonColor = true;  // if false, only the texts and pictures are dimmed
    std::vector<Engine::Ref<Engine::Graphic>> AllImages;
    AUTHORED(DisableHandler, AllText, AllImages, DisabledColor, ChangeButtonColor,
             (void(bool))SetButtonEnabled, SetDim)

    struct Dimmed {
        Engine::Ref<Engine::Graphic> graphic;
        Engine::Color color;  // the original colour
    };
    std::vector<Dimmed> _dimmed;
    Engine::Ref<Engine::Selectable> _button;
};

// Handles a standard button.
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

// An older handler, for a button with a single text.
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
