#pragma once

#include "services/backend/events/Event.h"

// Each weekend everybody may enter a machine that is still locked for them. Players of the higher leagues are
// let in as soon as the weekend before is over: their perk is "gold_early_access". What they win there, and
// how far they fill its jackpots, stays theirs; the machine itself closes again.
namespace Services {

struct WeekendMachine {
    const OfferedMachine* machine = nullptr;  // null if the player has all, or has only just come to the quay
    Seconds opens = 0, closes = 0;            // for everybody
    bool isOpen = false, isEarly = false;     // for this player; early is before it opens for everybody
};
WeekendMachine WeekendMachineOf(const Act& act);

// Whether the player may enter a machine now, for good or for a while. Whoever asks for several finds the
// machine of the weekend once.
bool IsOpenTo(const Act& act, const OfferedMachine& machine);
bool IsOpenTo(const Act& act, const OfferedMachine& machine, const WeekendMachine& weekend);

}  // namespace Services
