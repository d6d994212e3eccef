#pragma once

#include <memory>

#include "engine/render/VirtualCamera.h"
#include "game/ui/retrieval/CameraReference.h"

namespace Slots {

struct VirtualCamPropertySet {
    Engine::Vector3 posOffset;
    float SizeOffset = 0;  // not used by the game: the size of the view does not change
};
BOOST_DESCRIBE_STRUCT(VirtualCamPropertySet, (), (posOffset, SizeOffset))

// Moves a virtual camera by the offset that was authored for the aspect ratio of the screen. There is no
// offset for other ratios.
class VirtualCamAspectRatioOffset : public Engine::Component {
public:
    void OffsetVirtualCam();

    void OnEnabled() override { OffsetVirtualCam(); }
    void OnStarted() override { StartRoutine(OffsetAfterFirstFrame()); }

private:
    Engine::Routine OffsetAfterFirstFrame();

    std::shared_ptr<CameraReference> cameraReference;
    // If not set, the camera on the same object is used.
    Engine::OptionalRef<Engine::VirtualCamera> virtualCamera;
    VirtualCamPropertySet SixteenNine, FourThree, NineteenNine;

    AUTHORED(VirtualCamAspectRatioOffset, cameraReference, virtualCamera, SixteenNine, FourThree,
             NineteenNine, OffsetVirtualCam)
};

}  // namespace Slots
