/*
 * Shows a prompt with one input field and gives the answer to a callback. The Show variants store
 * the callback and open the prompt; the confirm button and the field's submit event both lead to
 * ConfirmButtonPressed. Text is passed on as typed, while numbers are parsed and clamped.
 */
#include "game/debug/menu/DebugInputOverlay.h"

#include <sstream>
#include "engine/object/Described.h"
#include "engine/scene/SceneObject.h"

namespace Slots {

DESCRIBED(DebugInputOverlay, Overlay);

void DebugInputOverlay::Show(TextAction argAction) {
    SetTexts("Input a String", "Input a valid string", "Input String");
    finishAction = std::move(argAction);
    Open();
}

void DebugInputOverlay::ShowDebugLeagueInput(TextAction argAction) {
    Show(std::move(argAction));
    // Show writes its general texts, so the special ones must be set after it.
    SetTexts("Input a League", "Input a valid League ID", "Bronze.1");
}

void DebugInputOverlay::ShowDateTimeInput(TextAction argAction) {
    Show(std::move(argAction));
    SetTexts("Input a Date", "YYYY-MM-DDTHH (Year Month Day Hour)", "2019-02-21T01");
}

void DebugInputOverlay::Show(std::int64_t argMin, std::int64_t argMax, NumberAction argAction) {
    min = argMin;
    max = argMax;
    action = std::move(argAction);
    Open();
}

void DebugInputOverlay::SetTexts(std::string header, std::string body, std::string placeholder) {
    HeaderText->SetText(std::move(header));
    BodyText->SetText(std::move(body));
    PlaceholderText->SetText(std::move(placeholder));
}

void DebugInputOverlay::Open() {
    ConfirmButton->OnClick().Add(this, &DebugInputOverlay::ConfirmButtonPressed);
    // A submit event that comes when the prompt is already hidden must not give an answer.
    InputField->OnSubmit().Add(this, [this](const std::string&) {
        if (IsShowing()) ConfirmButtonPressed();
    });
    CloseButton->OnClick().Add(this, [this] {
        InputField->SetText("");
        CloseButtonPressed();
    });
    AddOverlayAnimation(nullptr, Host().Find("DarkBackdrop"));
    ShowPrompt();
    InputField->Select();
}

void DebugInputOverlay::ConfirmButtonPressed() {
    std::istringstream line(InputField->Text());
    std::int64_t number = 0;
    std::string rest;
    // The whole line must be one integer: "12 abc" and an empty line give no number, and neither
    // does a value too large for 64 bits. With a range of 1 to 50, "75" becomes 50.
    const bool isNumber = line >> number && !(line >> rest);
    if (action) action(isNumber ? std::optional(std::max(min, std::min(number, max))) : std::nullopt);
    if (finishAction) finishAction(InputField->Text());
    HidePrompt(RightOrCenter);
}

}  // namespace Slots
