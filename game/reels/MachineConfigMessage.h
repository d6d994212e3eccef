#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace Slots {

// The bets that a machine offers.
struct MachineConfigMessage {
    std::vector<std::int64_t> AvailableBets;  // in coins, by the index of the bet
    bool IsProgressive = false;               // the machine has a progressive jackpot

    std::string ToString() const;  // as JSON
};

}  // namespace Slots
