#pragma once

#include "services/backend/events/Event.h"

// The jackpots that a player fills alone, on the machines that have them.
namespace Services {

// Those that he does not have yet begin at their lowest.
void BeginJackpots(const OfferedMachine& machine, MachineState& state, Seconds now);

struct JackpotWin {
    const JackpotTier* tier = nullptr;
    Coins reward = 0;
};

// Each tier that the bet takes part in grows, and is won with a chance that pays back what it gathers. A
// developer's spin wins the tier that it has settled, at any bet.
JackpotWin PlayJackpots(Act& act, const OfferedMachine& machine, MachineState& state, int betIndex, Coins bet,
                        const std::string& settled);

}  // namespace Services
