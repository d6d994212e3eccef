/*
 * Passes a request to switch a camera to each registered trigger whose identifier has the same id;
 * triggers register while they are enabled, and each one switches the camera on its own object.
 */
#include "game/effects/cameras/VirtualCameraTrigger.h"

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/render/VirtualCamera.h"
#include "game/core/text/Format.h"

namespace Slots {

using Engine::Component;
DESCRIBED(VirtualCameraTrigger, Component);

void VirtualCameraTrigger::TriggerVirtualCamera(const CameraIdentifier& camera, bool enable) {
    bool isFound = false;
    for (VirtualCameraTrigger* trigger : _cameraListeners) {
        if (!trigger || !trigger->_cameraIdentifier || trigger->_cameraIdentifier->Id() != camera.Id())
            continue;
        trigger->TriggerVirtualCamera(enable);
        isFound = true;
    }
    // Disabled triggers are not in the list, so a camera whose trigger is disabled also leads to
    // this warning.
    if (!isFound)
        Engine::LogWarning(
            Format("There was no ({0}) camera found with the ID of ({1})", camera.Name(), camera.Id()));
}

void VirtualCameraTrigger::TriggerVirtualCamera(bool enable) {
    if (auto* camera = Get<Engine::VirtualCamera>()) camera->SetEnabled(enable);
}

void VirtualCameraTrigger::CheckContent() {
    if (!Get<Engine::VirtualCamera>()) throw std::runtime_error("there is no VirtualCamera beside it");
}

}  // namespace Slots
