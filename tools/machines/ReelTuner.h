#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include <boost/json.hpp>

// The target for a reel set: the part of the bets that its lines or ways pay back, and the share of spins on
// which any of them pays. Both are measured on the symbols as they land, before any feature. 0 means no
// target.
struct ReelTarget {
    std::string reelSet;
    double paidBack = 0;
    double wins = 0;
    std::vector<std::string> kept{};  // ordinary symbols that must not be moved
};

// Moves and exchanges the ordinary symbols on the strips of a reel set until it meets the target. Wilds and
// special symbols keep their places. Returns the values that were reached.
ReelTarget TuneReels(boost::json::object& model, const ReelTarget& target, int steps, std::uint64_t seed);
