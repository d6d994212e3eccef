#pragma once

#include <memory>
#include <vector>

#include "engine/scene/Component.h"
#include "game/effects/cameras/CameraIdentifier.h"

namespace Slots {

// Stands beside a virtual camera, and switches it on and off when its identifier is triggered. Works only
// while the component is enabled.
class VirtualCameraTrigger : public Engine::Component {
public:
    // Triggers all cameras with this identifier.
    static void TriggerVirtualCamera(const CameraIdentifier& camera, bool enable);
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
