#pragma once

#include <string>
#include <vector>

#include "game/reels/BaseMachineConfig.h"

namespace Slots {

// The names of a machine's symbols, in the order in which lists show them.
class SymbolDisplayOrder : public BaseMachineConfig {
public:
    const std::vector<std::string>& DisplayOrder() const { return _displayOrder; }

private:
    std::vector<std::string> _displayOrder;

    AUTHORED(SymbolDisplayOrder, _displayOrder)
};

}  // namespace Slots
