#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include <boost/json.hpp>

#include "engine/object/Clock.h"
#include "services/backend/book/Days.h"
#include "services/backend/book/PlayerBook.h"
#include "services/backend/client/GSData.h"
#include "services/backend/offers/Offers.h"
#include "services/backend/spins/Chance.h"

namespace Services {

class Accounts;

// What a developer has fixed for the next spin: its stops, a named outcome, or the jackpot tier that it wins.
struct DebugSpin {
    GivenSpin given{};
    std::string outcome{};
    std::string jackpot{};
};

// Something that a player does at a moment, with all that a rule needs. Rules are the same for the player of
// this device and for the townsfolk.
struct Act {
    Player& player;
    PlayerBook& book;
    const Offers& offers;
    Chance& chance;        // for the machines
    Chance& rewardChance;  // for wheels and challenges, which so don't change the spins of a seed
    Seconds now;           // never goes back
    bool isTestAccount = false;
    std::vector<boost::json::object> messages{};  // are pushed after the answer

    PlayerDay Today() const { return DayIn(book, now); }
};

// An event of a player who is logged in. Its changes in the book are written together with the answer.
struct EventCall : Act {
    const GSData& request;
    Accounts& accounts;
    std::optional<DebugSpin>& nextSpin;

    std::string Text(std::string_view attribute) const;  // refuses the request if it is absent
    std::int64_t Number(std::string_view attribute) const;
};

// Thrown to refuse a request. Its changes are undone, and the answer is {name: reason}.
class Refusal : public std::exception {
public:
    Refusal(std::string_view name, std::string_view reason) : Refusal({{name, reason}}) {}
    explicit Refusal(boost::json::object errors) : _errors(std::move(errors)) {}
    const boost::json::object& Errors() const { return _errors; }
    const char* what() const noexcept override { return "refused"; }

private:
    boost::json::object _errors;
};

// The custom events, each with the script data that it answers. A feature adds its own beside its code:
// `const bool wheelEvents = AddEvents({{"GetDailySpin", GetDailySpin}});`
using EventHandler = boost::json::object (*)(EventCall& call);
bool AddEvents(std::initializer_list<std::pair<const char*, EventHandler>> events);

// Null if there is no such event. Throws a `Refusal` for keys that begin with "Debug", unless a test account
// asks.
EventHandler FindEvent(std::string_view key, bool isTestAccount = false);

// Opens the machines that come with the player's level. False if none is new.
bool OpenMachinesOfLevel(Player& player, const Offers& offers, Seconds now);

// The block "player" that every reply has.
boost::json::object PlayerBlock(const Act& act);

// Adds the coins and answers them, because every reply that pays has to name them: `{{"coinsAwarded",
// Pay(call.player, 500)}}`.
Coins Pay(Player& player, Coins coins);

using Engine::SecondsNow;  // the device's clock; rules use `Act::now`

// "2026-07-30T14:05:00Z"; empty for never.
std::string MomentText(Seconds moment);

Coins SaturatingSum(Coins a, Coins b);

}  // namespace Services
