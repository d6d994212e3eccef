#pragma once

#include "engine/scene/Component.h"

namespace Slots {

// Turns its object all the time.
class ContinuousRotation : public Engine::Component {
public:
    void OnFrame() override;

private:
    float Speed = 0;  // degrees a second, anticlockwise
    AUTHORED(ContinuousRotation, Speed)
};

}  // namespace Slots
