/*
 * Remembers the original colours of a control and of the graphics around it, so that they can be
 * dimmed and restored. Each public call first makes sure that this has happened, so it also works
 * before `OnCreated`. The subclasses only decide which control is found and who is told of a
 * change.
 */
#include "game/ui/widgets/ButtonDisableHandler.h"

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "game/ui/widgets/AdvancedButton.h"

namespace Slots {

using Engine::Component;

DESCRIBED(DisableHandler, Component);
DESCRIBED(ButtonDisableHandler, DisableHandler);
DESCRIBED(AdvancedButtonDisableHandler, DisableHandler);
DESCRIBED(ButtonDisable, DisableHandler);

void DisableHandler::Initialize() {
    // The colours are collected only once, since a later pass could take dimmed colours for the
    // originals. If no control is found, the next call tries again.
    if (_button) return;
    _button = FindButton();
    if (!_button) return;
    _button->SetDisabledColor({});  // otherwise the button would be dimmed twice
    const auto take = [this](Engine::Graphic* graphic) {
        if (graphic) _dimmed.push_back({graphic, graphic->Color()});
    };
    if (ChangeButtonColor) take(_button->TargetGraphic());
    for (Engine::Label* text : AllText) take(text);
    for (Engine::Graphic* image : AllImages) take(image);
}

void DisableHandler::SetButtonEnabled(bool enabled, bool dim) {
    Initialize();
    // Listeners are told before the control and its colours change.
    Announce(enabled);
    if (_button) _button->SetInteractable(enabled);
    SetDim(dim);
}

void DisableHandler::SetDim(bool dim) {
    Initialize();
    for (const Dimmed& dimmed : _dimmed)
        if (dimmed.graphic) dimmed.graphic->SetColor(dim ? DisabledColor : dimmed.color);
}

AdvancedButton* AdvancedButtonDisableHandler::AdvancedButton() const { return Get<Slots::AdvancedButton>(); }
Engine::Selectable* AdvancedButtonDisableHandler::FindButton() const { return AdvancedButton(); }

void ButtonDisable::OnCreated() {
    // Has to come before the base's `OnCreated`, which collects the texts. One added later would
    // not be dimmed.
    if (text) AllText.emplace_back(text.Get());
    if (!Get<Engine::Image>() || !Get<Engine::Button>())
        Engine::LogError("ButtonDisable() awake(), your probably using this wrong");
    DisableHandler::OnCreated();
}

}  // namespace Slots
