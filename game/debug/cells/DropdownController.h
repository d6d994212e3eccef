#pragma once

#include "engine/ui/Dropdown.h"
#include "game/debug/cells/DebugRows.h"
#include "game/ui/cells/DebugBaseCell.h"

namespace Slots {

// A row in which the developer chooses a spin track: a series of prepared spins. It shows the player's
// current track.
class DropdownController : public DebugBaseCell {
public:
    void Initialize();
    void UpdateState() override;

    void OnEnabled() override { Initialize(); }
    void OnStarted() override { Initialize(); }

private:
    DebugDropdownData* GetData() const { return dynamic_cast<DebugDropdownData*>(debugControllerData.get()); }
    void OnDropdownValueChange(int argIndex);

    Engine::Ref<Engine::Dropdown> dropdown;

    AUTHORED(DropdownController, dropdown)
};

}  // namespace Slots
