#include "engine/object/Described.h"
#include "engine/render/Camera.h"
#include "engine/scene/World.h"
#include "game/core/numbers/Numbers.h"

namespace Slots {

// Zooms out on narrow screens, so that all reels are visible.
class ReelCameraController : public Engine::Component {
public:
    void OnStarted() override;

private:
    Engine::Ref<Engine::Camera> Camera;
    // The size changes between these two aspect ratios.
    float AspectRatioMax = 16.0f / 9, AspectRatioMin = 4.0f / 3;
    float MaxCameraSize = 6;  // at `AspectRatioMin`
    AUTHORED(ReelCameraController, Camera, AspectRatioMax, AspectRatioMin, MaxCameraSize)
};

using Engine::Component;
DESCRIBED(ReelCameraController, Component);

void ReelCameraController::OnStarted() {
    const Engine::Vector screen = Engine::TheWorld().Size();
    const float aspect = screen.x / screen.y;
    const float narrowness = AspectRatioMax < AspectRatioMin ? 0
                             : aspect < AspectRatioMin
                                 ? 1
                                 : (AspectRatioMax - aspect) / (AspectRatioMax - AspectRatioMin);
    Camera->SetOrthographicSize(
        float(GameUtils::Lerp(double(Camera->OrthographicSize()), double(MaxCameraSize), narrowness)));
}

}  // namespace Slots
