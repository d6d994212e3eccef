#pragma once

#include "game/ui/cells/DebugBaseCell.h"

namespace Slots {

// A row with a switch. Without a record, as in the settings, the owner has to listen to the switch itself.
class ToggleController : public DebugBaseCell {
public:
    void OnCreated() override;
    void UpdateState() override;

    Engine::Ref<Engine::Toggle> ToggleHandler;

private:
    DebugToggleData* GetData() const { return dynamic_cast<DebugToggleData*>(debugControllerData.get()); }
    void OnToggled(bool isOn);

    AUTHORED(ToggleController, ToggleHandler)
};

}  // namespace Slots
