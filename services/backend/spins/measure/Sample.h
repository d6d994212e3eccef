#pragma once

#include <algorithm>
#include <atomic>
#include <cmath>
#include <cstdint>
#include <exception>
#include <thread>
#include <vector>

#include "services/backend/spins/SlotMachine.h"

namespace Services {

// A mean in bets with its standard error, which is 0 for exact values.
struct Figure {
    double mean = 0;
    double error = 0;

    bool AgreesWith(Figure other, double errors) const {
        return std::abs(mean - other.mean) <= errors * std::hypot(error, other.error) + 1e-9;
    }
};

// The wins of many spins or bonuses.
struct Sample {
    void Add(double win) {
        ++count;
        sum += win;
        squares += win * win;
    }
    void Add(const Sample& other) {
        count += other.count;
        sum += other.sum;
        squares += other.squares;
    }

    double Mean() const { return count > 0 ? sum / count : 0; }
    double Variance() const { return count > 0 ? std::max(squares / count - Mean() * Mean(), 0.0) : 0; }
    Figure AsFigure() const { return {Mean(), count > 0 ? std::sqrt(Variance() / count) : 0}; }

    double count = 0, sum = 0, squares = 0;
};

// The number of further spins that a spin has started.
inline int FurtherSpins(const SpinResult& spin) {
    int count = 0;
    for (const SpinRun& run : spin.runs)
        for (const SpinResult& further : run.spins) count += 1 + FurtherSpins(further);
    return count;
}

// The whole win of a spin, in bets. If it has opened a choice, this is played first.
inline double SettledWin(const SlotMachine& machine, const SpinResult& spin, Chance& chance,
                         SpinResult& chosen) {
    if (spin.opensChoice) machine.Continue(spin.bet, 0, chance, chosen);
    return double(spin.totalPayout + (spin.opensChoice ? chosen.totalPayout : 0)) / double(spin.bet);
}

// Work is cut into the same pieces for any number of threads, and each piece has its own source of chance. So
// a seed gives the same figures on every device.
inline Chance ChanceOfPiece(std::uint64_t seed, std::uint64_t piece) {
    return Chance(seed * 0xD1342543DE82EF95u + (piece + 1) * 0x9E3779B97F4A7C15u);
}

template <class Job>
void InPieces(int pieces, int threads, Job job) {
    std::atomic<int> next = 0;
    std::vector<std::exception_ptr> faults(std::max(threads, 1));
    {
        std::vector<std::jthread> workers;
        for (auto& fault : faults)
            workers.emplace_back([&] {
                try {
                    for (int piece; (piece = next++) < pieces;) job(piece);
                } catch (...) {
                    fault = std::current_exception();
                }
            });
    }
    for (const auto& fault : faults)
        if (fault) std::rethrow_exception(fault);
}

}  // namespace Services
