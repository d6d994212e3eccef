#include <boost/json.hpp>

#include <algorithm>
#include <chrono>
#include <cstdio>

#include "game/core/json/Record.h"
#include "game/spin_service/model/SpinResult.h"

// The largest spin reply there is, read into records, against the same text parsed into a plain JSON value.

namespace {

using Slots::SpinModel::SpinResult;

constexpr int kFreeSpins = 200;
constexpr int kRounds = 15, kReadingsPerRound = 100;
constexpr double kMostRatio = 2.5;

boost::json::object Spin(int number) {
    const std::string symbols[] = {"PIC1", "PIC2", "A", "K", "Q", "WILD", "SCATTER"};
    boost::json::array window, stops;
    for (int reel = 0; reel < 5; ++reel) {
        boost::json::array column;
        for (int row = 0; row < 3; ++row)
            column.push_back(boost::json::string(symbols[(number + reel * row) % 7]));
        window.push_back(std::move(column));
        stops.push_back((number * 7 + reel) % 48);
    }
    boost::json::object spin = {{"mathModelId", "HarbourLights.FreeSpins.1"},
                                {"reelSetName", "Night"},
                                {"reelWindow", window},
                                {"initialReelStops", stops},
                                {"totalPayout", number % 3 ? 0 : 4000},
                                {"paylineResults", boost::json::array()}};
    if (number % 3 == 0)
        spin["paylineResults"].as_array().push_back({{"symbolCount", 4},
                                                     {"payline", {2, 2, 2, 2, 2}},
                                                     {"paylineIndex", 2},
                                                     {"payout", 2000},
                                                     {"compoundPayout", 4000},
                                                     {"paylineSymbols", {"A", "A", "A", "A"}},
                                                     {"direction", "LeftToRight"}});
    return spin;
}

std::string Reply() {
    boost::json::array freeSpins;
    for (int i = 0; i < kFreeSpins; ++i) freeSpins.push_back(Spin(i));
    boost::json::object spin = Spin(0);
    spin["freeSpinBonusResult"] = {
        {"spinsAwarded", kFreeSpins}, {"multiplier", 2}, {"spinResults", freeSpins}};
    return boost::json::serialize(spin);
}

template <class Work>
double Microseconds(Work work) {
    const auto start = std::chrono::steady_clock::now();
    for (int i = 0; i < kReadingsPerRound; ++i) work();
    return std::chrono::duration<double, std::micro>(std::chrono::steady_clock::now() - start).count() /
           kReadingsPerRound;
}

}  // namespace

int main() {
    const std::string reply = Reply();
    double parsing = 1e9, reading = 1e9;
    for (int round = 0; round < kRounds; ++round) {
        parsing = std::min(parsing, Microseconds([&] { boost::json::parse(reply); }));
        reading = std::min(reading, Microseconds([&] { Slots::FromJson<SpinResult>(reply); }));
    }
    std::printf("a spin reply of %zu bytes: plain JSON %.0f us, records %.0f us, ratio %.2f (at most %.1f)\n",
                reply.size(), parsing, reading, reading / parsing, kMostRatio);
    return reading / parsing <= kMostRatio ? 0 : 1;
}
