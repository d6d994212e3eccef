#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/Label.h"

namespace Slots {

// Shows the frame rate, smoothed, and the lowest one of the second before.
class DebugFPSIndicator : public Engine::Component {
public:
    void OnStarted() override { StartRoutine(Measure()); }

private:
    Engine::Routine Measure();

    Engine::Ref<Engine::Label> TextForFPS;
    float snappiness = 1;  // how fast it follows, per second
    float displayInterval = 0.5f;

    AUTHORED(DebugFPSIndicator, TextForFPS, snappiness, displayInterval)
};

}  // namespace Slots
