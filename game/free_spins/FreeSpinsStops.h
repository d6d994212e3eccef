#pragma once

#include "game/spin_service/model/FreeSpins.h"

namespace Slots {

// Carries the stops that a developer wants for his free spins.
struct FreeSpinsStops {
    std::shared_ptr<SpinModel::FreeSpinsConfiguration> freeSpinsConfiguration;
};

}  // namespace Slots
