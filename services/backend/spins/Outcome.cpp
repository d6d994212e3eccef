#include "services/backend/spins/Outcome.h"

#include <algorithm>
#include <numeric>
#include <optional>
#include <stdexcept>

namespace Services {
namespace {

using boost::json::array;
using boost::json::object;
using boost::json::value;

[[noreturn]] void Refuse(const std::string& outcome, const std::string& why) {
    throw std::runtime_error("outcome " + outcome + ": " + why);
}

// The coins of an amount; an amount that an author wrote as {"lineBets": n} grows with the bet.
value Scaled(const value& written, Coins lineBet) {
    if (const auto* list = written.if_array()) {
        array scaled;
        for (const auto& entry : *list) scaled.push_back(Scaled(entry, lineBet));
        return scaled;
    }
    const auto* members = written.if_object();
    if (!members) return written;
    if (const auto* amount = members->if_contains("lineBets"); amount && members->size() == 1)
        return amount->to_number<Coins>() * lineBet;
    object scaled;
    for (const auto& [name, member] : *members) scaled.emplace(name, Scaled(member, lineBet));
    return scaled;
}

std::optional<Coins> Number(const object& result, const char* name) {
    const auto* found = result.if_contains(name);
    return found && found->is_number() ? std::optional(found->to_number<Coins>()) : std::nullopt;
}

std::vector<Coins> Numbers(const object& result, const char* name) {
    const auto* found = result.if_contains(name);
    return found ? boost::json::value_to<std::vector<Coins>>(*found) : std::vector<Coins>();
}

// The picks end at the first 0; later values are what the unpicked ones show.
const char* CheckPickem(const object& result) {
    const auto payouts = Numbers(result, "payouts");
    const auto end = std::ranges::find(payouts, 0);
    if (end == payouts.end()) return "picks without a 0 never end";
    return Number(result, "totalPayout") == std::accumulate(payouts.begin(), end, Coins(0))
               ? nullptr
               : "the total is not the sum of the picks";
}

const char* CheckPickThree(const object& result) {
    const auto payouts = Numbers(result, "payouts");
    return payouts.size() >= 3 ? nullptr : "three values are picked";
}

const char* CheckWheel(const object& result) {
    return Number(result, "prizeIndex") && Number(result, "totalPayout")
               ? nullptr
               : "a wheel needs its prize and total";
}

const char* CheckTieredWheel(const object& result) {
    return Number(result, "tierIndex") && Number(result, "rewardIndex") ? nullptr
                                                                        : "a wheel needs its tier and reward";
}

const char* CheckAdvancingWheel(const object& result) {
    const auto* tiers = result.if_contains("awardedPrizes");
    return tiers && tiers->is_array() && !tiers->get_array().empty() ? nullptr : "a wheel without prizes";
}

const char* CheckGimme(const object& result) {
    return Number(result, "payout") ? nullptr : "an offer needs its payout";
}

const char* CheckBetMultiplier(const object& result) {
    return Number(result, "multiplier") && Number(result, "totalPayout") ? nullptr
                                                                         : "a multiplier and its total";
}

// What the presentations rely on, and hang or show nonsense without.
constexpr struct {
    const char* result;
    const char* (*check)(const object&);
} kChecks[] = {
    {"pickemResult", CheckPickem},
    {"paylineToWeightedPayoutResult", CheckPickThree},
    {"vedozOvAzazovResult", CheckWheel},
    {"weightedTieredBonusResult", CheckTieredWheel},
    {"advancingWheelBonusResult", CheckAdvancingWheel},
    {"gimmeResult", CheckGimme},
    {"multipliedBetResult", CheckBetMultiplier},
};

template <class T>
T MemberOr(const object& json, const char* name, T fallback) {
    const auto* found = json.if_contains(name);
    return found ? boost::json::value_to<T>(*found) : fallback;
}

}  // namespace

boost::json::object Outcome::ResultFor(Coins lineBet) const { return Scaled(result, lineBet).as_object(); }

Outcome ReadOutcome(const object& json) {
    Outcome outcome;
    outcome.name = MemberOr<std::string>(json, "name", "");
    outcome.weight = MemberOr(json, "weight", 0);
    outcome.lineBets = MemberOr<Coins>(json, "lineBets", 0);
    outcome.spin.reelSet = MemberOr<std::string>(json, "reelSetName", "");
    outcome.spin.stops = MemberOr<std::vector<int>>(json, "stops", {});
    outcome.spin.freeSpinReelSet = MemberOr<std::string>(json, "freeSpinReelSetName", "");
    outcome.spin.freeSpinStops = MemberOr<std::vector<std::vector<int>>>(json, "freeSpinStops", {});
    if (const auto* result = json.if_contains("result")) outcome.result = result->as_object();

    if (outcome.name.empty()) Refuse("?", "it needs a name");
    const object shown = outcome.ResultFor(1);
    for (const auto& [name, check] : kChecks)
        if (const auto* result = shown.if_contains(name))
            if (const char* fault = check(result->as_object())) Refuse(outcome.name, fault);
    return outcome;
}

}  // namespace Services
