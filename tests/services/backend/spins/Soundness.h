#pragma once

#include <string>
#include <vector>

#include <boost/json.hpp>

#include "services/backend/spins/measure/Sample.h"
#include "tests/services/backend/spins/reader/ClientReader.h"

// Checks for every machine, whether it belongs to the game or was made for a test.
namespace Services {

#if defined(__OPTIMIZE__) && !defined(__SANITIZE_ADDRESS__) && !__has_feature(address_sanitizer)
constexpr bool kIsFast = true;
#else
constexpr bool kIsFast = false;
#endif

using Models = std::vector<boost::json::object>;

// Checks that a second reader, which reads the reply like the client, books the same coins as the backend,
// also for each choice that the spin offers.
void ExpectShownIsPaid(const SlotMachine& machine, Reading::ClientReader& client, const SpinResult& spin,
                       Chance& chance);
void ExpectShownIsPaid(const Models& models, int spins);

// Checks that play confirms the values which the rules calculate exactly, and that whole spins pay the same
// as their parts. Returns the part of the bets that is paid back.
Figure ExpectPartsAddUp(const SlotMachine& machine, int spins = 50'000);

// ---- Small machines ----

// A machine with three rows and five lines: middle, top, bottom, V and roof. Three of A, K and Q pay 10, 5
// and 2; four pay twice and five pay five times as much. It also has WILD, SCATTER and MYSTERY. A strip is
// written as "A K WILD Q", and `evaluations` is a JSON list.
boost::json::object SmallModel(const std::string& kind, const std::vector<std::string>& strips,
                               std::string_view evaluations = "[]");
// A base game whose three scatters win five of these free spins; stops 0 show them. `members` are added to
// the record of the award.
Models WithFreeSpins(boost::json::object freeSpins, std::string_view members = "{}");

// The reply to a spin with one coin per line, after the second reader has checked it.
boost::json::value ReplyTo(const Models& models, const GivenSpin& given);
GivenSpin AtStops(std::vector<int> stops, std::vector<std::vector<int>> freeSpinStops = {});
// The reason why the machine is refused; empty if it is accepted.
std::string RefusalOf(const Models& models);

}  // namespace Services
