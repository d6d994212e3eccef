#pragma once

#include "game/free_spins/FreeSpinBonusConfig.h"

namespace Slots {

// The settings of free spins that begin with a pick.
class FreeSpinPickBonusConfig : public BaseMachineConfig {
public:
    bool DisplayMultiplierText() const { return _displayMultiplierText; }  // shown on the choices
    const std::shared_ptr<Slots::FreeSpinBonusConfig>& FreeSpinBonusConfig() const {
        return _freeSpinBonusConfig;
    }

private:
    bool _displayMultiplierText = false;
    std::shared_ptr<Slots::FreeSpinBonusConfig> _freeSpinBonusConfig;
    AUTHORED(FreeSpinPickBonusConfig, _displayMultiplierText, _freeSpinBonusConfig)
};

}  // namespace Slots
