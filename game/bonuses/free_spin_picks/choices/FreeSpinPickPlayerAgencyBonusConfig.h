#pragma once

#include "game/free_spins/FreeSpinBonusConfig.h"

namespace Slots {

// The settings of free spins that the player really chooses. Such a machine has a plain `FreeSpinBonusConfig`
// in its own list as well.
class FreeSpinPickPlayerAgencyBonusConfig : public BaseMachineConfig {
public:
    const std::shared_ptr<Slots::FreeSpinBonusConfig>& FreeSpinBonusConfig() const {
        return _freeSpinBonusConfig;
    }

private:
    std::shared_ptr<Slots::FreeSpinBonusConfig> _freeSpinBonusConfig;
    AUTHORED(FreeSpinPickPlayerAgencyBonusConfig, _freeSpinBonusConfig)
};

}  // namespace Slots
