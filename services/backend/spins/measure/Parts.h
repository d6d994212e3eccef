#pragma once

#include <string>
#include <vector>

#include "services/backend/spins/measure/Sample.h"

// What a machine pays back, measured in parts: each reel set of the base game without its bonuses, and each
// bonus by itself. What is known exactly is only checked; the rest is played, each part as much as its share
// of the noise deserves. So a rare, large bonus costs no more than a common one.
namespace Services {

struct Effort {
    double error = 0.0005;     // of the whole return; measuring goes on until it is reached
    int firstSpins = 400'000;  // of each part, also of the exact ones
    int threads = 2;
    std::uint64_t seed = 1;
};

struct ReelSetFigures {
    std::string name;
    int weight = 0;
    Figure own;              // a spin's win without its bonuses
    double withBonuses = 0;  // and with them
};

struct BonusFigures {
    std::string name;
    double chance = 0;  // on a paid spin
    Figure worth;
    double spinsEach = 0;
};

struct MachineFigures {
    Figure paidBack;
    std::vector<ReelSetFigures> reelSets;  // those that are drawn
    std::vector<BonusFigures> bonuses;
    std::vector<Figure> choices;
    double spinsPlayed = 0;
    std::vector<std::string> faults;  // where play contradicts an exact figure, or choices differ
};

MachineFigures MeasureInParts(const SlotMachine& machine, const Effort& effort);

// The weights of all drawn reel sets, out of so many, with which the machine pays back that much. Only those
// of the lean and the rich set change their shares. Throws if no weights will do.
constexpr int kWholeWeight = 10'000;
std::map<std::string, int> SolveWeights(const MachineFigures& figures, const std::string& lean,
                                        const std::string& rich, double paidBack);

}  // namespace Services
