// Reads the largest possible spin reply into records, compared with parsing the same text into a plain JSON
// value.
#include <boost/json.hpp>

#include "bench/Compare.h"
#include "game/core/json/Record.h"
#include "game/spin_service/model/SpinResult.h"

namespace {

using Slots::SpinModel::SpinResult;

// Sets both the promised number of spins and the number of results, so the reply agrees with
// itself.
constexpr int kFreeSpins = 200;

// Depends on the number alone, so every run measures the same text. For number 3, reel 4 and row
// 2, the symbol is (3 + 8) % 7 = 4, a Q. For number 10, the stop of reel 3 is 73 % 48 = 25.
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
    // The same condition as for totalPayout, so that exactly the spins that pay have a payline. Of
    // 200 spins these are 67.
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

// The outer spin has the same fields as the free spins inside it, so the text describes 201 spins.
std::string Reply() {
    boost::json::array freeSpins;
    for (int i = 0; i < kFreeSpins; ++i) freeSpins.push_back(Spin(i));
    boost::json::object spin = Spin(0);
    spin["freeSpinBonusResult"] = {
        {"spinsAwarded", kFreeSpins}, {"multiplier", 2}, {"spinResults", freeSpins}};
    return boost::json::serialize(spin);
}

// Repeats the work so that one measure is long enough for the clock. The returned function owns
// the work, but the work itself may refer to the caller's variables, which have to outlive it.
std::function<void()> Often(std::function<void()> work) {
    return [work = std::move(work)] {
        for (int i = 0; i < 100; ++i) work();
    };
}

}  // namespace

int main(int count, char** arguments) {
    const std::string reply = Reply();
    // Both sides start from the text, so the records' side includes the reading of JSON. The
    // results are dropped at once, and freeing them counts too.
    Bench::Compare("a spin reply with 200 free spins, into records / into plain JSON", 2.5, 15,
                   {[] {}, Often([&] { Slots::FromJson<SpinResult>(reply); })},
                   {[] {}, Often([&] { boost::json::parse(reply); })});
    return Bench::Result(count, arguments);
}
