#pragma once

#include <string>
#include <vector>

#include <boost/json.hpp>

#include "services/backend/spins/measure/Sample.h"
#include "tests/services/backend/spins/reader/ClientReader.h"

// What holds for every machine, shipped or made up for a test.
namespace Services {

#if defined(__OPTIMIZE__) && !defined(__SANITIZE_ADDRESS__) && !__has_feature(address_sanitizer)
constexpr bool kIsFast = true;
#else
constexpr bool kIsFast = false;
#endif

using Models = std::vector<boost::json::object>;

// The client's own reading of that spin, and of each choice that it opens, books what the account gets.
void ExpectShownIsPaid(const SlotMachine& machine, Reading::ClientReader& client, const SpinResult& spin,
                       Chance& chance);
void ExpectShownIsPaid(const Models& models, int spins);

// What the rules tell exactly is what play finds, and whole spins pay what the parts do. Answers the return.
Figure ExpectPartsAddUp(const SlotMachine& machine, int spins = 50'000);

// ---- Small machines ----

// Three rows, with the five lines middle, top, bottom, V and roof; A, K and Q pay 10, 5 and 2 for three,
// twice and five times that for four and five. It also knows WILD, SCATTER and MYSTERY. A strip is written
// as "A K WILD Q"; `evaluations` is a list in JSON.
boost::json::object SmallModel(const std::string& kind, const std::vector<std::string>& strips,
                               std::string_view evaluations = "[]");
// A base game with these free spins: three scatters, which its stops 0 show, win five of them.
// `members` are added to the award's record.
Models WithFreeSpins(boost::json::object freeSpins, std::string_view members = "{}");

// The reply to a spin at one coin a line, which the second reader has checked.
boost::json::value ReplyTo(const Models& models, const GivenSpin& given);
GivenSpin AtStops(std::vector<int> stops, std::vector<std::vector<int>> freeSpinStops = {});
// Why the machine is refused; empty if it is not.
std::string RefusalOf(const Models& models);

}  // namespace Services
