#pragma once

#include "services/backend/events/Event.h"

// Personal jackpots: on the machines that have them, each player fills a set that nobody else can win.
namespace Services {

// Adds the tiers that the player does not have yet, at their lowest value.
void BeginJackpots(const OfferedMachine& machine, MachineState& state, Seconds now);

struct JackpotWin {
    const JackpotTier* tier = nullptr;
    Coins reward = 0;
};

// Lets each tier grow in which the bet takes part, and draws whether it is won. The chance is such that a
// tier pays back what it gathers. `given` names a tier that a developer's spin wins at any bet.
JackpotWin PlayJackpots(Act& act, const OfferedMachine& machine, MachineState& state, int betIndex, Coins bet,
                        const std::string& settled);

}  // namespace Services
