#pragma once

#include <cstdint>
#include <numeric>
#include <random>

namespace Services {

// The source of random numbers for spins. The same seed gives the same spins.
class Chance {
public:
    explicit Chance(std::uint64_t seed) : _source(seed) {}

    int Below(int end) { return int(static_cast<unsigned __int128>(_source()) * unsigned(end) >> 64); }
    bool Happens(double probability) { return double(_source() >> 11) * 0x1p-53 < probability; }

    template <class Weights>
    int DrawWeighted(const Weights& weights) {
        int drawn = Below(std::accumulate(weights.begin(), weights.end(), 0));
        int index = 0;
        while (drawn >= weights[index]) drawn -= weights[index++];
        return index;
    }

private:
    std::mt19937_64 _source;
};

}  // namespace Services
