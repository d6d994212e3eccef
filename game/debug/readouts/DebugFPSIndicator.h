#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/Label.h"

namespace Slots {

// Shows the smoothed frame rate, and the lowest one of the last second.
class DebugFPSIndicator : public Engine::Component {
public:
    void OnStarted() override { StartRoutine(Measure()); }

private:
    Engine::Routine Measure();

    Engine::Ref<Engine::Label> TextForFPS;
    float snappiness = 1;  // how fast the displayed value adapts, per second
    float displayInterval = 0.5f;

    AUTHORED(DebugFPSIndicator, TextForFPS, snappiness, displayInterval)
};

}  // namespace Slots
