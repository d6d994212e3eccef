#pragma once

#include <memory>

#include "engine/ui/CellView.h"
#include "game/ui/cells/DebugControllerData.h"

namespace Slots {

// A row in a list of settings or in the debug menu, from which it has its name. The row doesn't know what it
// controls: the record that it is given does the work.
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
