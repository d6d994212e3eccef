/*
 * Keeps the table of custom events and gives their handlers common tools: required attributes, the
 * player block, payment and texts for moments. `AddEvents` fills the table while static variables
 * are initialized, and `FindEvent` later looks a handler up by its key. `PlayerBlock` builds the
 * common members first and then lets the features add theirs.
 */
#include "services/backend/events/Event.h"

#include <ctime>
#include <limits>

#include "engine/object/Clock.h"
#include "services/backend/events/Features.h"
#include "services/backend/events/Jackpots.h"

namespace Services {
namespace {

using boost::json::object;

std::map<std::string, EventHandler, std::less<>>& Events() {
    // Made at first use, because the files add their events in no fixed order during static
    // initialization, when a global map might not exist yet.
    static std::map<std::string, EventHandler, std::less<>> events;
    return events;
}

std::string Moment(Seconds moment, const char* format) {
    if (moment == 0) return {};
    const std::time_t time = moment;
    std::tm parts{};
    // `gmtime_r` gives UTC, which the "Z" and "GMT+0000" in the formats promise.
    gmtime_r(&time, &parts);
    char text[64];
    // `strftime` answers the length, which is 0 if the text does not fit, so the result is then
    // empty.
    return {text, std::strftime(text, sizeof text, format, &parts)};
}

// The jackpots that all players share are told by `GetGlobalMachineStates`.
object MachineBlock(const OfferedMachine* machine, const MachineState& state) {
    object block = {{"unlocked", state.unlocked ? "true" : ""}, {"spinCount", state.spins}};
    if (state.favoriteSince) {
        block["IsFavorite"] = true;
        block["FavoriteDate"] = Moment(state.favoriteSince, "%a %b %d %Y %H:%M:%S GMT+0000");
    }
    // The tiers are known only from the offer, so a machine that is no longer offered gets just
    // the members above.
    if (!machine || state.jackpots.empty()) return block;
    for (const auto& tier : machine->jackpots) {
        const auto fill = state.jackpots.find(tier.name);
        if (tier.isShared || fill == state.jackpots.end()) continue;
        block[tier.name] = MomentText(fill->second.since);
        if (tier.name != "Grand") block[tier.name + "_coin"] = std::to_string(fill->second.coins);
    }
    return block;
}

}  // namespace

std::string EventCall::Text(std::string_view attribute) const {
    auto text = request.GetString(attribute);
    if (!text) throw Refusal(attribute, "REQUIRED");
    return std::move(*text);
}

std::int64_t EventCall::Number(std::string_view attribute) const {
    const auto number = request.GetLong(attribute);
    if (!number) throw Refusal(attribute, "REQUIRED");
    return *number;
}

bool AddEvents(std::initializer_list<std::pair<const char*, EventHandler>> events) {
    // A key that is added twice keeps the later handler.
    for (const auto& [key, handler] : events) Events().insert_or_assign(key, handler);
    return true;
}

EventHandler FindEvent(std::string_view key, bool isTestAccount) {
    // Comes before the lookup, so unknown keys that begin with "Debug" are refused as well.
    if (key.starts_with("Debug") && !isTestAccount) throw Refusal("account", "NO_TEST_ACCOUNT");
    const auto found = Events().find(key);
    return found == Events().end() ? nullptr : found->second;
}

bool OpenMachinesOfLevel(Player& player, const Offers& offers, Seconds now) {
    bool hasOpened = false;
    for (const auto& machine : offers.Machines()) {
        const bool isDue =
            machine.slots && machine.opensAtLevel && *machine.opensAtLevel <= player.balances.level;
        // Skips machines that are already open, so a second call at the same level changes nothing
        // and answers false.
        if (!isDue || player.HasUnlocked(machine.name)) continue;
        player.Unlock(machine.name, now);
        BeginJackpots(machine, player.ChangeMachine(machine.name), now);
        hasOpened = true;
    }
    return hasOpened;
}

object PlayerBlock(const Act& act) {
    const Player& player = act.player;
    const auto& has = player.balances;
    const auto& details = player.Details();
    object machines(player.Machines().size());
    for (const auto& [name, state] : player.Machines())
        machines[name] = MachineBlock(act.offers.FindMachine(name), state);
    // A last collection at 1000 and a wait of 3600 seconds give 4600. For a player who has never
    // collected, the wait counts from the start of 1970.
    const Seconds collect = details.lastLobbyCollect + act.offers.Money().secondsToLobbyCoins;

    object block = {{"userId", player.Id()},
                    {"displayName", details.displayName},
                    {"currency1", has.coins},
                    {"currency2", has.experience},
                    {"currency3", has.level},
                    {"currency4", has.vault},
                    {"currencies",
                     {{"league_points", has.leaguePoints}, {"keys", has.keys}, {"qbucks", has.rewardPoints}}},
                    {"virtualGoods", {{"Vavur", has.vaultsOpened}}},
                    {"v4vcMultiplier", 1.0},
                    {"scriptData",
                     {{"machineStates", std::move(machines)},
                      {"activePerks", boost::json::array()},
                      {"serverTime", MomentText(act.now)},
                      {"lastLobbyCollectTime", MomentText(details.lastLobbyCollect)},
                      {"lobbyCollectTime", MomentText(collect)},
                      {"currentMachineName", details.currentMachine},
                      {"onboardingComplete", details.onboardingComplete},
                      {"ClientFTUECompleted", details.tutorialComplete},
                      {"facebookAuthenticated", !details.facebookId.empty()},
                      {"isFavoriteView", details.showsFavorites},
                      {"GDPRClaimCode", TextIn(details.features, "claimCode")},
                      {"isQAAccount", int(act.isTestAccount)}}}};
    // Comes last, because features such as the daily wheel write into "scriptData", which has to
    // exist by then.
    TellFeatures(&Feature::describePlayer, act, block);
    return block;
}

Coins Pay(Player& player, Coins coins) {
    player.balances.coins = SaturatingSum(player.balances.coins, coins);
    return coins;
}

std::string MomentText(Seconds moment) { return Moment(moment, "%Y-%m-%dT%H:%M:%SZ"); }

Coins SaturatingSum(Coins a, Coins b) {
    Coins sum;
    if (!__builtin_add_overflow(a, b, &sum)) return sum;
    // A sum overflows only if both numbers have the same sign, so that of `a` tells the limit: the
    // maximum plus 1 stays the maximum, and the minimum minus 1 the minimum.
    return a > 0 ? std::numeric_limits<Coins>::max() : std::numeric_limits<Coins>::min();
}

}  // namespace Services
