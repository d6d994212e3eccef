#pragma once

#include <string>
#include <vector>

#include "services/backend/spins/measure/Sample.h"

// Measures what a machine pays back, in parts: each reel set of the base game without bonuses, and each bonus
// by itself. Parts that can be calculated are only checked. The others are played, and more often if they add
// more noise. So a rare, large bonus takes no longer than a common one.
namespace Services {

struct Effort {
    double error = 0.0005;     // standard error of the whole return, at which the measurement ends
    int firstSpins = 400'000;  // for each part, even if it can be calculated
    int threads = 2;
    std::uint64_t seed = 1;
    Coins bet = 0;  // 0 for the lowest
};

struct ReelSetFigures {
    std::string name;
    int weight = 0;
    Figure own;              // a spin's win without its bonuses
    double withBonuses = 0;  // the same with its bonuses
};

struct BonusFigures {
    std::string name;
    double chance = 0;  // of being won on a paid spin
    Figure worth;
    double spinsEach = 0;
};

struct MachineFigures {
    Figure paidBack;
    std::vector<ReelSetFigures> reelSets;  // those that are drawn
    std::vector<BonusFigures> bonuses;
    std::vector<Figure> choices;
    double spinsPlayed = 0;
    // Measured figures that contradict exact ones, and choices that differ in worth.
    std::vector<std::string> faults;
};

MachineFigures MeasureInParts(const SlotMachine& machine, const Effort& effort);

// The total bets from which some bonus has other prizes.
std::vector<Coins> BetStepsOf(const SlotMachine& machine);

// Calculates the weights of all reel sets with which the machine pays back `paidBack`. Only the shares of the
// lean and the rich set are changed. Throws if this is not possible.
constexpr int kWholeWeight = 10'000;
std::map<std::string, int> SolveWeights(const MachineFigures& figures, const std::string& lean,
                                        const std::string& rich, double paidBack);

}  // namespace Services
