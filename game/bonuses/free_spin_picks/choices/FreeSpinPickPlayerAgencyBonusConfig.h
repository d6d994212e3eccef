#pragma once

#include "game/free_spins/FreeSpinBonusConfig.h"

namespace Slots {

// A machine whose free spins the player really chooses. It has a plain `FreeSpinBonusConfig` as well.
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
