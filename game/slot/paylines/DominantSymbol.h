#pragma once

#include <string>

#include "game/spin_service/model/SpinModel.h"

namespace Slots {

// The symbol that a win is about, and whose sound it has: wilds count only among themselves.
inline std::string DominantSymbol(const SpinModel::Values<SpinModel::Text>& winningSymbols) {
    static const std::string kWild = "WILD";
    if (winningSymbols)
        for (const SpinModel::Text& symbol : *winningSymbols)
            if (symbol && *symbol != kWild) return *symbol;
    return kWild;
}

}  // namespace Slots
