#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include <boost/json.hpp>

namespace Services {

// A spin of which some things are settled beforehand; what it leaves open is drawn.
struct GivenSpin {
    std::string modelId;
    std::string reelSet;
    std::vector<int> stops;
    std::string freeSpinReelSet;
    std::vector<std::vector<int>> freeSpinStops;  // one list a free spin; an empty one is drawn
    boost::json::object forced;         // members such as "vedozOvAzazovBonusIndex", which rules look up
    std::string jackpot;                // the personal tier that it wins, which is drawn before the reels
    std::optional<std::uint64_t> seed;  // of a source of chance of its own
};

// A spin that tests and developers ask for by its name: a seed that `machines find` has searched, or stops
// and forcing members. The rules do the rest.
struct Outcome {
    // Throws for one that would decide anything by hand.
    explicit Outcome(const boost::json::object& json);

    std::string name;
    std::string when;  // the terms of a Wish
    GivenSpin spin;
};

}  // namespace Services
