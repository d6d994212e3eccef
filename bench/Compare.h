#pragma once

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <ctime>
#include <functional>
#include <string_view>
#include <vector>

// All measures are ratios of two times from the same run, so their limits hold on any machine.
namespace Bench {

inline double Milliseconds(const std::function<void()>& work) {
    const auto start = std::chrono::steady_clock::now();
    work();
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
}

// The processor time of this thread alone, without workers and other programs.
inline double OwnMilliseconds(const std::function<void()>& work) {
    const auto used = [] {
        timespec time;
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
        return double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6;
    };
    const double start = used();
    work();
    return used() - start;
}

struct Side {
    std::function<void()> prepare, work;
};

inline bool isWithinLimits = true;

inline void Hold(const char* what, double limit, double mine, double theirs, const char* unit) {
    const bool isKept = mine <= limit * theirs;
    isWithinLimits &= isKept;
    std::printf("%-66s %7.3f %s / %7.3f %s = %.2f, limit %.2f%s\n", what, mine, unit, theirs, unit,
                mine / theirs, limit, isKept ? "" : ": TOO MUCH");
}

// Measures both sides in turns, so that other load on the machine slows both down.
inline void Compare(const char* what, double limit, int runs, const Side& ours, const Side& reference) {
    std::vector<double> times[2];
    for (int run = 0; run < runs; ++run)
        for (const int side : {0, 1}) {
            const auto& [prepare, work] = side ? reference : ours;
            prepare();
            times[side].push_back(Milliseconds(work));
        }
    for (auto& measured : times) std::ranges::nth_element(measured, measured.begin() + runs / 2);
    Hold(what, limit, times[0][std::size_t(runs / 2)], times[1][std::size_t(runs / 2)], "ms");
}

// With --check, a measure beyond its limit makes the program fail.
inline int Result(int count, char** arguments) {
    const bool isChecked = count > 1 && std::string_view(arguments[1]) == "--check";
    return isChecked && !isWithinLimits;
}

}  // namespace Bench
