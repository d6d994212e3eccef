#pragma once

#include <cstdint>
#include <vector>

namespace Slots {

// What a machine has to know of its bets.
struct MachineConfigMessage {
    std::vector<std::int64_t> AvailableBets;  // coins, by bet index
    bool IsProgressive = false;               // it has a jackpot that grows
};

}  // namespace Slots
