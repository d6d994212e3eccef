#pragma once

#include "engine/scene/Component.h"

namespace Slots {

// Rotates its object continuously.
class ContinuousRotation : public Engine::Component {
public:
    void OnFrame() override;

private:
    float Speed = 0;  // in degrees per second, anticlockwise
    AUTHORED(ContinuousRotation, Speed)
};

}  // namespace Slots
