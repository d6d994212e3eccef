#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include <boost/json.hpp>

namespace Services {

// A spin that is partly fixed beforehand. Everything else is drawn.
struct GivenSpin {
    std::string modelId;
    std::string reelSet;
    std::vector<int> stops;
    std::string freeSpinReelSet;
    std::vector<std::vector<int>> freeSpinStops;  // for each free spin; an empty list is drawn
    boost::json::object forced;                   // read by rules, such as "vedozOvAzazovBonusIndex"
    std::string jackpot;                          // the tier of the jackpot that the spin wins
    std::optional<std::uint64_t> seed;            // if set, the spin has a source of chance of its own
};

// A spin that tests and developers ask for by name. It is given by a seed that `machines find` has found, or
// by stops and forced values. The rules then play it like any other.
struct Outcome {
    // Throws for one that would decide anything by hand.
    explicit Outcome(const boost::json::object& json);

    std::string name;
    std::string when;  // the terms of a `Wish`
    GivenSpin spin;
};

}  // namespace Services
