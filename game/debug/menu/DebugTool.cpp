#include "game/debug/menu/DebugTool.h"

#include "engine/input/Input.h"
#include "engine/object/Described.h"
#include "game/ui/dialogs/OverlayManager.h"

namespace Slots {

DESCRIBED(DebugTool, Overlay);

void DebugTool::OverlayUpdate() {
    if (Engine::TheInput().WentDown(Engine::Key::Back) &&
        OverlayManager::Instance()->TopOverlay().Get() == this)
        LeaveView();
}

}  // namespace Slots
