/*
 * Connects the buttons of debug rows to the callbacks in the row data: a click reaches OnPressed,
 * which runs ButtonPressed if there is one and then refreshes the title, so that a title which
 * depends on the change is not left stale.
 */
#include "game/debug/cells/ButtonCells.h"

#include "engine/object/Described.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Label.h"

namespace Slots {

DESCRIBED(TitleController, DebugBaseCell);
DESCRIBED(SingleButtonController, DebugBaseCell);
DESCRIBED(DoubleButtonController, DebugBaseCell);

void SingleButtonController::OnCreated() {
    SingleButtonHandler->OnClick().Add(this, &SingleButtonController::OnPressed);
}

void SingleButtonController::OnPressed() {
    if (!GetData()) return;
    // Works on a copy of the callback, which stays alive while it runs even if the press gives the
    // cell other data.
    if (const auto pressed = GetData()->ButtonPressed) pressed();
    UpdateText();
}

void DoubleButtonController::OnCreated() {
    Button1Handler->OnClick().Add(this, [this] { OnPressed(true); });
    Button2Handler->OnClick().Add(this, [this] { OnPressed(false); });
}

void DoubleButtonController::UpdateState() {
    DebugBaseCell::UpdateState();
    if (!GetData()) return;
    Button1Handler->GetInChildren<Engine::Label>()->SetText(GetData()->firstCaption);
    Button2Handler->GetInChildren<Engine::Label>()->SetText(GetData()->secondCaption);
}

void DoubleButtonController::OnPressed(bool isFirst) {
    if (!GetData()) return;
    if (const auto pressed = GetData()->ButtonPressed) pressed(isFirst);
    UpdateText();
}

}  // namespace Slots
