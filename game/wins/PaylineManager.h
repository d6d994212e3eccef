#pragma once

#include "engine/scene/Component.h"

namespace Slots {

// Shows the winning lines of a machine, one after another.
class PaylineManager : public Engine::Component {
public:
    float DefaultCycleTime() const { return 0; }  // seconds that each line is shown
    void SetCycleTime(float /*seconds*/) {}
};

}  // namespace Slots
