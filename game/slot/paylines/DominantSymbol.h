#pragma once

#include <string>

#include "game/spin_service/model/SpinModel.h"

namespace Slots {

// The symbol whose sound is played for a win: the first that is not a wild, or else "WILD".
inline std::string DominantSymbol(const SpinModel::Values<SpinModel::Text>& winningSymbols) {
    static const std::string kWild = "WILD";
    if (winningSymbols)
        for (const SpinModel::Text& symbol : *winningSymbols)
            if (symbol && *symbol != kWild) return *symbol;
    return kWild;
}

}  // namespace Slots
