#pragma once

#include <memory>

#include "engine/ui/CellView.h"
#include "game/ui/cells/DebugControllerData.h"

namespace Slots {

// A row of a list: of the settings, and of the debug menu, where most are found. It knows nothing of what it
// controls, but for the record that it is given.
class DebugBaseCell : public Engine::CellView {
public:
    virtual void Setup(std::shared_ptr<DebugControllerData> newData) {
        debugControllerData = std::move(newData);
    }
    virtual void UpdateState() { UpdateText(); }
    void UpdateText();

    Engine::OptionalRef<Engine::Label> Title;

protected:
    std::shared_ptr<DebugControllerData> debugControllerData;

    AUTHORED(DebugBaseCell, Title)
};

}  // namespace Slots
