#pragma once

#include <string>
#include <vector>

#include <boost/json.hpp>

#include "services/backend/spins/MathModel.h"

namespace Services {

// A spin of which some things are settled beforehand; what it leaves open is drawn.
struct GivenSpin {
    std::string modelId;
    std::string reelSet;
    std::vector<int> stops;
    std::string freeSpinReelSet;
    std::vector<std::vector<int>> freeSpinStops;  // one list a free spin; an empty one is drawn
};

// An outcome that an author has written down: a bonus that only this machine has, or a spin that tests and
// developers ask for by its name. It is drawn by its weight, beside the weight of ordinary spins.
struct Outcome {
    std::string name;
    int weight = 0;  // 0: only on request
    GivenSpin spin;
    boost::json::object result;  // laid over the spin's own; {"lineBets": 5} stands for so many coins
    Coins lineBets = 0;          // what the result pays

    boost::json::object ResultFor(Coins lineBet) const;
};

// Throws for an outcome that the client could not present.
Outcome ReadOutcome(const boost::json::object& json);

}  // namespace Services
