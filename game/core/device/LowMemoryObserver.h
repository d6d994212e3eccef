#pragma once

#include "game/core/objects/VexelSingleton.h"

namespace Slots {

// Counts for the crash reports how often the device has run short of memory. Each time it also drops the data
// assets that are only kept for speed. Other content is unloaded by itself when it is no longer used.
class LowMemoryObserver : public VexelSingleton<LowMemoryObserver> {
public:
    int ObservationCount = 0;

    void OnCreated() override;

private:
    void OnMemoryIsLow();
};

}  // namespace Slots
