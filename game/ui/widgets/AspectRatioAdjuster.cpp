/*
 * Turns the screen's width divided by its height into a value between two authored limits, and
 * applies it to an object's scale or a camera's size. Both users do this in `OnStarted`, and
 * nothing here repeats it when the screen changes.
 */
#include "game/ui/widgets/AspectRatioAdjuster.h"

#include <algorithm>
#include <cmath>

#include "engine/object/Described.h"
#include "engine/render/Camera.h"
#include "engine/ui/Rectangle.h"

namespace Slots {

using Engine::Component;

DESCRIBED(AspectRatioAdjuster, Component);

float AspectRatioAdjuster::Calculate() const {
    const Engine::Vector screen = Engine::ScreenSize();
    const float aspect = screen.x / screen.y, range = AspectRatioMax - AspectRatioMin;
    float share = 0;
    // With limits of 1.5 and 2, an aspect of 1.75 gives 0.5, and 2.5 gives -1, which the clamp
    // turns into 0. A range of 0 is caught before the division.
    if (range >= 0) share = aspect < AspectRatioMin || range == 0 ? 1 : (AspectRatioMax - aspect) / range;
    return std::lerp(ValueMin, ValueMax, std::clamp(share, 0.f, 1.f));
}

class ScaleAspectRatioAdjuster : public AspectRatioAdjuster {
public:
    void OnStarted() override {
        const float scale = Calculate();
        Host().SetScale({scale, scale});
    }
};
DESCRIBED(ScaleAspectRatioAdjuster, AspectRatioAdjuster);

class CameraAspectRatioAdjuster : public AspectRatioAdjuster {
public:
    void OnStarted() override { Camera->SetOrthographicSize(Calculate()); }

private:
    Engine::Ref<Engine::Camera> Camera;
    AUTHORED(CameraAspectRatioAdjuster, Camera)
};
DESCRIBED(CameraAspectRatioAdjuster, AspectRatioAdjuster);

}  // namespace Slots
