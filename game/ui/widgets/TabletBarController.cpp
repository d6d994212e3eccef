/*
 * Stretches the bar once at the start, by a factor that depends on the screen's aspect ratio.
 */
#include "game/ui/widgets/TabletBarController.h"

#include <algorithm>
#include <cmath>

#include "engine/object/Described.h"
#include "engine/scene/World.h"

namespace Slots {

using Engine::Component;
DESCRIBED(TabletBarController, Component);

void TabletBarController::OnStarted() {
    const Engine::Vector screen = Engine::TheWorld().Size();
    const float aspect = screen.x / screen.y;
    // With the default ratios, 1.5 or wider gives 0, 1.4 gives 0.1 / 0.1667 = 0.6, and 4:3 or
    // narrower gives 1.
    const float share = std::clamp((aspectRatioMax - aspect) / (aspectRatioMax - aspectRatioMin), 0.f, 1.f);
    const float height = Host().Area().Size().y;
    Host().place.size.y += height * (std::lerp(1.f, heightPercentTarget, share) - 1);
}

}  // namespace Slots
