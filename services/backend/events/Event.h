#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include <boost/json.hpp>

#include "engine/object/Clock.h"
#include "services/backend/book/PlayerBook.h"
#include "services/backend/client/GSData.h"
#include "services/backend/offers/Offers.h"
#include "services/backend/spins/Chance.h"

namespace Services {

class Accounts;

// What a developer has settled beforehand about the next spin: its stops, the name of an authored outcome, or
// the jackpot tier that it wins.
struct DebugSpin {
    GivenSpin given{};
    std::string outcome{};
    std::string jackpot{};
};

// A player does something at a moment: all that a rule needs. No rule asks whether he holds this device.
struct Act {
    Player& player;
    PlayerBook& book;
    const Offers& offers;
    Chance& chance;        // of the machines
    Chance& rewardChance;  // of wheels and challenges, so that they leave a seed's spins as they are
    Seconds now;           // never earlier than before
    bool isTestAccount = false;
    std::vector<boost::json::object> messages{};  // to push after the answer
};

// A request of a player who is logged in, with everything that answering it takes. What it changes in the
// book is kept together with the answer.
struct EventCall : Act {
    const GSData& request;
    Accounts& accounts;
    std::optional<DebugSpin>& nextSpin;

    std::string Text(std::string_view attribute) const;  // refuses the request if it is absent
    std::int64_t Number(std::string_view attribute) const;
};

// Refuses a request: nothing that it has changed stays, and the answer is {name: reason}.
class Refusal : public std::exception {
public:
    Refusal(std::string_view name, std::string_view reason) : _errors({{name, reason}}) {}
    const boost::json::object& Errors() const { return _errors; }
    const char* what() const noexcept override { return "refused"; }

private:
    boost::json::object _errors;
};

// The custom events, each with the script data that it answers. A feature adds its own beside its code:
// `const bool wheelEvents = AddEvents({{"GetDailySpin", GetDailySpin}});`
using EventHandler = boost::json::object (*)(EventCall& call);
bool AddEvents(std::initializer_list<std::pair<const char*, EventHandler>> events);

// None if there is no such event. One whose key begins with "Debug" is refused here, for all handlers, unless
// a test account asks.
EventHandler FindEvent(std::string_view key, bool isTestAccount = false);

// Opens the machines that come with the player's level. False: there is no new one.
bool OpenMachinesOfLevel(Player& player, const Offers& offers, Seconds now);

// What players earn and do as every reply shows it: the block "player".
boost::json::object PlayerBlock(const Act& act);

// Answers the coins, which every reply that pays has to name: `{{"coinsAwarded", Pay(call.player, 500)}}`.
Coins Pay(Player& player, Coins coins);

using Engine::SecondsNow;  // by the device's clock, which rules don't read

// "2026-07-30T14:05:00Z"; empty for never.
std::string MomentText(Seconds moment);

Coins SaturatingSum(Coins a, Coins b);

}  // namespace Services
