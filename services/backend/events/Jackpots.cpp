#include "services/backend/events/Jackpots.h"

#include <cmath>

namespace Services {

// Only tiers that grow with time get a moment. With one, the counter on the screen follows the clock.
static JackpotFill EmptyJackpot(const JackpotTier& tier, Seconds now) {
    return {tier.min, tier.growsWithTime ? now : 0};
}

void BeginJackpots(const OfferedMachine& machine, MachineState& state, Seconds now) {
    for (const auto& tier : machine.jackpots) state.jackpots.try_emplace(tier.name, EmptyJackpot(tier, now));
}

JackpotWin PlayJackpots(Act& act, const OfferedMachine& machine, MachineState& state, int betIndex, Coins bet,
                        const std::string& settled) {
    constexpr double kShareOfTimedTier = 0.005;
    BeginJackpots(machine, state, act.now);
    JackpotWin won;
    for (const auto& tier : machine.jackpots) {
        const bool takesPart = betIndex >= tier.minBetIndex && betIndex <= tier.maxBetIndex;
        if (!takesPart && tier.name != settled) continue;

        auto& fill = state.jackpots[tier.name];
        Coins value = 0;
        double growth = 0;
        if (tier.growsWithTime) {
            const Coins counted = std::max(bet, machine.bets[std::size_t(tier.minBetIndex)].betAmount);
            const Coins lowest = tier.Lowest(counted);
            const double range = std::max(1.0, double(tier.Highest(counted) - lowest));
            value = lowest + Coins(std::fmod(double(act.now - fill.since) * tier.PerSecond(counted), range));
            growth = kShareOfTimedTier * double(bet);
        } else {
            const Coins step =
                std::size_t(betIndex) < tier.increments.size() ? tier.increments[std::size_t(betIndex)] : 0;
            value = fill.coins = std::min(tier.max, fill.coins + step);
            growth = double(step);
        }
        if (won.tier || value <= 0) continue;
        if (settled.empty() ? !act.chance.Happens(growth / double(value)) : tier.name != settled) continue;
        won = {&tier, value};
        fill = EmptyJackpot(tier, act.now);
    }
    return won;
}

}  // namespace Services
