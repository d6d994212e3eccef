#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "services/backend/spins/SlotMachine.h"

namespace Services {

// How a machine feels: what it pays back, how often, and in which portions. Wins are in bets.
constexpr std::array kWinSteps = {1, 5, 10, 20, 50, 100, 200, 500, 1000};
using WinShares = std::array<double, kWinSteps.size()>;  // of the spins that win so much or more

// Exact figures of one model's spins, over every stop of every reel set.
struct ModelFigures {
    double paidBack = 0;          // without the free spins it wins
    double scattersPay = 0;       // the part of it that scatters pay
    double wins = 0;              // share of spins that pay
    double triggers = 0;          // share of spins that win free spins
    std::vector<double> awarded;  // for each free-spin award of the model
    WinShares atLeast{};
};
ModelFigures Enumerate(const MathModel& model);

// The free spins that an award brings on average, retriggers and the limit included.
double ExpectedFreeSpins(const ModelFigures& freeSpin, const MathModel& model, int awarded);

struct MachineFigures {
    ModelFigures base;
    ModelFigures freeSpin;
    double freeSpinsPay = 0;  // what the free spins add
    double spinsEach = 0;     // free spins in a bonus
    double outcomesPay = 0;   // what the authored outcomes pay, in place of the spins they replace
    double ordinary = 1;      // share of the spins that no author has written down

    double PaidBack() const { return ordinary * (base.paidBack + freeSpinsPay) + outcomesPay; }
};
MachineFigures Enumerate(const SlotMachine& machine);

// The same by play.
struct PlayedFigures {
    std::int64_t spins = 0;
    double paidBack = 0, error = 0;  // the error is one standard deviation of the mean
    double wins = 0, triggers = 0;
    double deviation = 0;     // of one spin's win
    double averageBonus = 0;  // win of the free spins
    double spinsEach = 0;
    double highest = 0;
    WinShares atLeast{};
};
PlayedFigures Play(const SlotMachine& machine, std::int64_t spins, std::uint64_t seed);

// The middle player's number of spins with a purse of so many bets.
int SpinsUntilBroke(const SlotMachine& machine, int purse, int limit, std::uint64_t seed);

}  // namespace Services
