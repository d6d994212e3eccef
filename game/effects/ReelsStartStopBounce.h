#pragma once

#include "engine/animation/Curve.h"
#include "engine/scene/Component.h"

namespace Slots {

// Two curves that a scene keeps beside its reels.
class ReelsStartStopBounce : public Engine::Component {
    Engine::Curve StartCurve, FinishCurve;
    AUTHORED(ReelsStartStopBounce, StartCurve, FinishCurve)
};

}  // namespace Slots
