#include "services/backend/events/WeekendMachine.h"

#include <algorithm>
#include <tuple>

#include "services/backend/leagues/Leagues.h"
#include "services/backend/offers/Occasion.h"

namespace Services {
namespace {

// The first evening belongs to the tutorial and the first machine.
bool IsNewcomer(const Act& act) {
    const PlayerDetails& details = act.player.Details();
    return !details.tutorialComplete || act.now < details.created + kDay;
}

bool HasEarlyAccess(const Act& act) {
    if (!HasLeagues(act.player, act.offers)) return false;
    const auto perks = LeagueTable(act.offers).Perks(act.player.Read(kLeaguePlace).standing);
    return std::ranges::count(perks, "gold_early_access") > 0;
}

// What opens for good during the weekend doesn't bring another one.
bool IsLockedFor(const Player& player, const OfferedMachine& machine, const Occasion& weekend) {
    const MachineState* state = player.FindMachine(machine.name);
    return !state || !state->unlocked || (weekend.isRunning && state->unlockedAt >= weekend.begin);
}

// Neighbours in the lobby's list take turns. So who opens them in line doesn't meet the same machine on two
// weekends in a row, as long as two are left. Near ones and distant ones are mixed: some will open soon,
// others are worth a key.
auto RankOf(std::int64_t place, std::int64_t week) {
    return std::tuple((place + week) % 2, (place * 5 + week * 7) % 11, place);
}

bool AreAllUnlocked(const Offers& offers) {
    const auto* config = offers.PropertySet("MachinesConfig").if_contains("ShowAllMachinesUnlocked");
    return config && config->at("showAllMachinesUnlocked") == true;
}

}  // namespace

WeekendMachine WeekendMachineOf(const Act& act) {
    const auto* when = act.offers.Document("machines").if_contains("weekend");
    if (!when || IsNewcomer(act) || AreAllUnlocked(act.offers)) return {};
    const Occasion weekend(when->as_object(), act.now);
    const auto& machines = act.offers.Machines();
    const std::int64_t week = weekend.begin / (7 * kDay);

    WeekendMachine chosen{.opens = weekend.begin, .closes = weekend.end};
    for (const auto& machine : machines) {
        if (!machine.slots || !IsLockedFor(act.player, machine, weekend)) continue;
        const auto rank = [&](const OfferedMachine& one) { return RankOf(&one - machines.data(), week); };
        if (!chosen.machine || rank(machine) < rank(*chosen.machine)) chosen.machine = &machine;
    }
    if (!chosen.machine || act.player.HasUnlocked(chosen.machine->name)) return {};
    chosen.isEarly = !weekend.isRunning;
    chosen.isOpen = weekend.isRunning || HasEarlyAccess(act);
    return chosen;
}

bool IsOpenTo(const Act& act, const OfferedMachine& machine) {
    return IsOpenTo(act, machine, {}) || IsOpenTo(act, machine, WeekendMachineOf(act));
}

bool IsOpenTo(const Act& act, const OfferedMachine& machine, const WeekendMachine& weekend) {
    return machine.slots && (act.player.HasUnlocked(machine.name) || AreAllUnlocked(act.offers) ||
                             (weekend.isOpen && weekend.machine == &machine));
}

}  // namespace Services
