#pragma once

#include <functional>
#include <optional>
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Label.h"
#include "game/ui/dialogs/Overlay.h"

namespace Slots {

// Asks a developer for a line of text, or for a whole number. Closed without an answer, it calls nobody.
class DebugInputOverlay : public Overlay {
public:
    using TextAction = std::function<void(std::string)>;
    using NumberAction = std::function<void(std::optional<std::int64_t>)>;  // none: it was no number

    void Show(TextAction argAction);
    void ShowDebugLeagueInput(TextAction argAction);
    void ShowDateTimeInput(TextAction argAction);
    void Show(std::int64_t argMin, std::int64_t argMax,
              NumberAction argAction);  // beyond them: the nearer one

    void ConfirmButtonPressed();
    void CloseButtonPressed() { HidePrompt(Close); }

private:
    void Open();
    void SetTexts(std::string header, std::string body, std::string placeholder);

    Engine::Ref<Engine::Button> ConfirmButton, CloseButton;
    Engine::Ref<Engine::Label> HeaderText, BodyText, PlaceholderText;
    Engine::Ref<Engine::InputField> InputField;
    TextAction finishAction;
    NumberAction action;
    std::int64_t min = 0, max = 0;

    AUTHORED(DebugInputOverlay, ConfirmButton, CloseButton, HeaderText, BodyText, PlaceholderText, InputField,
             (void(TextAction))Show, (void(std::int64_t, std::int64_t, NumberAction))Show,
             ShowDebugLeagueInput, ShowDateTimeInput, CloseButtonPressed)
};

}  // namespace Slots
