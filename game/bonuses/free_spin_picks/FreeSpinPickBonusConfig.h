#pragma once

#include "game/free_spins/FreeSpinBonusConfig.h"

namespace Slots {

// A machine whose free spins begin with a pick.
class FreeSpinPickBonusConfig : public BaseMachineConfig {
public:
    bool DisplayMultiplierText() const { return _displayMultiplierText; }  // on the choices
    const std::shared_ptr<Slots::FreeSpinBonusConfig>& FreeSpinBonusConfig() const {
        return _freeSpinBonusConfig;
    }

private:
    bool _displayMultiplierText = false;
    std::shared_ptr<Slots::FreeSpinBonusConfig> _freeSpinBonusConfig;
    AUTHORED(FreeSpinPickBonusConfig, _displayMultiplierText, _freeSpinBonusConfig)
};

}  // namespace Slots
