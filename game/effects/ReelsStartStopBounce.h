#pragma once

#include "engine/animation/Curve.h"
#include "engine/scene/Component.h"

namespace Slots {

// Holds two curves for the movement of the reels. The game does not read them; existing scenes contain them.
class ReelsStartStopBounce : public Engine::Component {
    Engine::Curve StartCurve, FinishCurve;
    AUTHORED(ReelsStartStopBounce, StartCurve, FinishCurve)
};

}  // namespace Slots
