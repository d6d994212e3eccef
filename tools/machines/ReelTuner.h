#pragma once

#include <cstdint>
#include <string>

#include <boost/json.hpp>

// What one reel set shall be like: the bets that its lines or ways pay back a spin, and the share of spins on
// which one of them pays.
struct ReelTarget {
    std::string reelSet;
    double paidBack = 0;
    double wins = 0;
};

// Rearranges and exchanges the ordinary symbols on the strips of a reel set until it meets the target. Wilds
// and scatters keep their places. Answers what it has reached.
ReelTarget TuneReels(boost::json::object& model, const ReelTarget& target, int steps, std::uint64_t seed);

// A model as text that a person can read: one strip, line or award a row.
std::string ReadableText(const boost::json::value& value, int indent = 0);
