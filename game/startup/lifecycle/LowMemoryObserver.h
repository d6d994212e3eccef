#pragma once

#include "game/core/objects/VexelSingleton.h"

namespace Slots {

// Counts how often the device has run short of memory, for the crash reports. What nobody uses any more is
// unloaded by itself.
class LowMemoryObserver : public VexelSingleton<LowMemoryObserver> {
public:
    int ObservationCount = 0;

    void OnCreated() override;

private:
    void OnMemoryIsLow() { ++ObservationCount; }
};

}  // namespace Slots
