#pragma once

#include <memory>

#include "engine/render/VirtualCamera.h"
#include "game/ui/retrieval/CameraReference.h"

namespace Slots {

struct VirtualCamPropertySet {
    Engine::Vector3 posOffset;
    float SizeOffset = 0;  // a note for authors: the lens stays as it is
};
BOOST_DESCRIBE_STRUCT(VirtualCamPropertySet, (), (posOffset, SizeOffset))

// Moves a virtual camera aside by what was authored for the screen's shape. Other shapes leave it as it is.
class VirtualCamAspectRatioOffset : public Engine::Component {
public:
    void OffsetVirtualCam();

    void OnEnabled() override { OffsetVirtualCam(); }
    void OnStarted() override { StartRoutine(OffsetAfterFirstFrame()); }

private:
    Engine::Routine OffsetAfterFirstFrame();

    std::shared_ptr<CameraReference> cameraReference;
    Engine::OptionalRef<Engine::VirtualCamera> virtualCamera;  // none: the one beside it
    VirtualCamPropertySet SixteenNine, FourThree, NineteenNine;

    AUTHORED(VirtualCamAspectRatioOffset, cameraReference, virtualCamera, SixteenNine, FourThree,
             NineteenNine, OffsetVirtualCam)
};

}  // namespace Slots
