#pragma once

#include "game/ui/cells/DebugBaseCell.h"

namespace Slots {

// A row with a switch. Without a record its owner listens to the switch itself, as the settings do.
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
