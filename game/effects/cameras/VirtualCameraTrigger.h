#pragma once

#include <memory>
#include <vector>

#include "engine/scene/Component.h"
#include "game/effects/cameras/CameraIdentifier.h"

namespace Slots {

// Beside a virtual camera: switches it on and off when its identity is called, as long as it is enabled
// itself.
class VirtualCameraTrigger : public Engine::Component {
public:
    static void TriggerVirtualCamera(const CameraIdentifier& camera, bool enable);  // all that answer to it
    void TriggerVirtualCamera(bool enable);

    void OnEnabled() override { _cameraListeners.emplace_back(this); }
    void OnDisabled() override { std::erase(_cameraListeners, this); }
    void CheckContent() override;

private:
    static inline std::vector<Engine::Ref<VirtualCameraTrigger>> _cameraListeners;

    std::shared_ptr<CameraIdentifier> _cameraIdentifier;

    AUTHORED(VirtualCameraTrigger, _cameraIdentifier, (void(bool))TriggerVirtualCamera)
};

}  // namespace Slots
