/*
 * Picks an authored offset by the camera's aspect ratio, first on enabling and again after the
 * first frame, because the first attempt does nothing if the camera is not there yet.
 */
#include "game/effects/cameras/VirtualCamAspectRatioOffset.h"

#include "engine/object/Described.h"
#include "engine/render/Camera.h"
#include "game/core/text/Format.h"

namespace Slots {

using Engine::Component;
DESCRIBED(VirtualCamAspectRatioOffset, Component);

// The scene's camera registers itself during the first frame.
Engine::Routine VirtualCamAspectRatioOffset::OffsetAfterFirstFrame() {
    co_await Engine::EndOfFrame();
    OffsetVirtualCam();
}

void VirtualCamAspectRatioOffset::OffsetVirtualCam() {
    const Engine::Camera* camera = cameraReference ? cameraReference->Camera() : nullptr;
    Engine::VirtualCamera* moved = virtualCamera ? virtualCamera.Get() : Get<Engine::VirtualCamera>();
    if (!camera || !moved) return;
    // Rounding to text makes the match tolerant: 1920 by 1080 is 1.777..., which becomes "1.78".
    const std::string aspectRatio = ToText(camera->Aspect(), "N2");
    for (const auto& [shape, set] :
         {std::pair{"1.78", &SixteenNine}, {"1.33", &FourThree}, {"2.17", &NineteenNine}})
        if (aspectRatio == shape) moved->SetOffset(set->posOffset);
}

}  // namespace Slots
