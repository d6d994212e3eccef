#pragma once

#include <functional>
#include <optional>
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Label.h"
#include "game/ui/dialogs/Overlay.h"

namespace Slots {

// Asks the developer for a line of text or an integer. If it is closed without an answer, no callback runs.
class DebugInputOverlay : public Overlay {
public:
    using TextAction = std::function<void(std::string)>;
    // Empty if the input is not a number.
    using NumberAction = std::function<void(std::optional<std::int64_t>)>;

    void Show(TextAction argAction);
    void ShowDebugLeagueInput(TextAction argAction);
    void ShowDateTimeInput(TextAction argAction);
    void Show(std::int64_t argMin, std::int64_t argMax,
              NumberAction argAction);  // numbers outside of the range are clamped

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
