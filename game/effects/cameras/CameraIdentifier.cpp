/*
 * Switches virtual cameras on or off by handing this asset to the triggers registered under its
 * id.
 */
#include "game/effects/cameras/CameraIdentifier.h"

#include "engine/object/Described.h"
#include "game/effects/cameras/VirtualCameraTrigger.h"

namespace Slots {

using Engine::Asset;
DESCRIBED(CameraIdentifier, Asset);

void CameraIdentifier::TriggerVirtualCamera(bool enable) const {
    VirtualCameraTrigger::TriggerVirtualCamera(*this, enable);
}

}  // namespace Slots
