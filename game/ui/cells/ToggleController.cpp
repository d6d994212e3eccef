/*
 * Connects a switch with its record in both directions: `UpdateState` lets the record set the
 * switch, and a change of the switch runs `Toggled` and then refreshes the title.
 */
#include "game/ui/cells/ToggleController.h"

#include "engine/object/Described.h"
#include "engine/ui/Toggle.h"

namespace Slots {

DESCRIBED(ToggleController, DebugBaseCell);

void ToggleController::OnCreated() {
    ToggleHandler->OnValueChanged().Add(this, &ToggleController::OnToggled);
}

void ToggleController::OnToggled(bool) {
    const DebugToggleData* data = GetData();
    // Rows without a toggle record stop here, before `UpdateText` could log an error.
    if (!data) return;
    if (data->Toggled) data->Toggled(*ToggleHandler);
    UpdateText();
}

void ToggleController::UpdateState() {
    DebugBaseCell::UpdateState();
    const DebugToggleData* data = GetData();
    if (data && data->SetToggle) data->SetToggle(*ToggleHandler);
}

}  // namespace Slots
