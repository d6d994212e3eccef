#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace Slots {

// What a machine has to know of its bets.
struct MachineConfigMessage {
    std::vector<std::int64_t> AvailableBets;  // coins, by bet index
    bool IsProgressive = false;               // it has a jackpot that grows

    std::string ToString() const;  // as JSON
};

}  // namespace Slots
