/*
 * Keeps a growth value that `Grow` raises and each frame lowers, and maps it through the curve to
 * the scale of the icon.
 */
#include "game/effects/GrowIcon.h"

#include <algorithm>

#include "engine/object/Clock.h"
#include "engine/object/Described.h"

namespace Slots {

using Engine::Component;
DESCRIBED(GrowIcon, Component);

void GrowIcon::Grow(float value) {
    currentValue = std::clamp(currentValue + GrowthMultiplier * value, 0.f, 1.f);
}

void GrowIcon::StopAnimating() {
    currentValue = 0;
    Apply();
}

void GrowIcon::OnFrame() {
    // With a TimeUntilNormal of 2, a frame of 0.1 seconds takes off 0.05; with 0, one frame takes
    // off everything.
    const float shrunk = TimeUntilNormal > 0 ? Engine::Time().delta / TimeUntilNormal : 1;
    currentValue = std::max(0.f, currentValue - shrunk);
    Apply();
}

void GrowIcon::Apply() {
    const float scale = MinScale + (MaxScale - MinScale) * Curve.Evaluate(currentValue);
    Icon->SetScale({scale, scale});
}

}  // namespace Slots
