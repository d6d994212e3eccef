#pragma once

#include <array>

#include "services/backend/spins/measure/Sample.h"

// Plays whole spins, like players do. This checks the measurement in parts, and shows how a machine feels.
namespace Services {

constexpr std::array kWinSteps = {1, 5, 10, 20, 50, 100, 200, 500, 1000};  // in bets

struct PlayedFigures {
    Sample wins;
    double spinsThatWin = 0;  // share of spins that win something without their bonuses
    double highest = 0;
    std::array<double, kWinSteps.size()> spinsThatReach{};
};
PlayedFigures PlayWhole(const SlotMachine& machine, std::int64_t spins, std::uint64_t seed, int threads);

// The median number of spins until a player has lost `purse` bets.
int SpinsUntilBroke(const SlotMachine& machine, int purse, std::uint64_t seed);

}  // namespace Services
