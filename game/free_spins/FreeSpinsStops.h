#pragma once

#include "game/spin_service/model/FreeSpins.h"

namespace Slots {

// The reel stops that a developer has chosen for the free spins.
struct FreeSpinsStops {
    std::shared_ptr<SpinModel::FreeSpinsConfiguration> freeSpinsConfiguration;
};

}  // namespace Slots
