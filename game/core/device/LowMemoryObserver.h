#pragma once

#include "game/core/objects/VexelSingleton.h"

namespace Slots {

// Counts how often the device has run short of memory, for the crash reports. It then lets go of the
// data that were only kept to be found sooner; all else is unloaded by itself once nobody uses it.
class LowMemoryObserver : public VexelSingleton<LowMemoryObserver> {
public:
    int ObservationCount = 0;

    void OnCreated() override;

private:
    void OnMemoryIsLow();
};

}  // namespace Slots
