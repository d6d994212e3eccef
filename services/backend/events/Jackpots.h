#pragma once

#include "services/backend/events/Event.h"

// On the machines that have them, players fill a set of jackpots. Nobody else can win the personal tiers; a
// shared one belongs to the whole town. Each bet has its chance of each tier in which it takes part, and the
// larger a jackpot is, the smaller is that chance: on average a tier always pays back the same share of the
// bet, whoever has filled it or won it last, and however long one waits.
namespace Services {

// Adds the personal tiers that the player does not have yet, at their lowest value.
void BeginJackpots(const OfferedMachine& machine, MachineState& state, Seconds now);

struct JackpotWin {
    const JackpotTier* tier = nullptr;
    Coins reward = 0;
};

// Lets each tier grow in which the bet takes part, and draws whether it is won. `settled` names a tier that a
// developer's spin wins at any bet.
JackpotWin PlayJackpots(Act& act, const OfferedMachine& machine, MachineState& state, int betIndex, Coins bet,
                        const std::string& settled);

// From when each shared jackpot of the machine has grown to what it holds, by the name of its tier.
boost::json::object SharedJackpots(Act& act, const OfferedMachine& machine);

}  // namespace Services
