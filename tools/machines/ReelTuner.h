#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include <boost/json.hpp>

// What one reel set shall be like: the bets that its lines or ways pay back a spin, and the share of spins on
// which one of them pays, as they land and before any feature. A target of 0 is none.
struct ReelTarget {
    std::string reelSet;
    double paidBack = 0;
    double wins = 0;
    std::vector<std::string> kept{};  // ordinary symbols that stay where they are
};

// Rearranges and exchanges the ordinary symbols on the strips of a reel set until it meets the target. Wilds
// and special symbols keep their places. Answers what it has reached.
ReelTarget TuneReels(boost::json::object& model, const ReelTarget& target, int steps, std::uint64_t seed);
