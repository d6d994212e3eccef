#include "services/backend/events/Jackpots.h"

#include <cmath>

#include "services/backend/events/Features.h"
#include "services/backend/events/WeekendMachine.h"
#include "services/backend/friends/Profiles.h"
#include "services/backend/town/Townsfolk.h"

namespace Services {
namespace {

constexpr double kShareOfTimedTier = 0.005;

// ---- Jackpots of the whole town ----

// Grows by the second, and with all bets on the machine.
struct SharedJackpot {
    Seconds since = 0;     // the last win, or the beginning
    Coins bets = 0;        // all since then
    std::string winner{};  // empty if nobody has won it yet
    Coins won = 0;
};
BOOST_DESCRIBE_STRUCT(SharedJackpot, (), (since, bets, winner, won))
constexpr Shared<SharedJackpot> kSharedJackpot{"jackpots"};

// Half of what a shared jackpot pays back comes from these bets; the other half is what it begins with.
constexpr Coins kBetsForACoin = 400;
// Each player hands the bets over when they are worth so much. With every spin, the book would have one more
// page to write.
constexpr Coins kBetsAtOnce = 100 * kBetsForACoin;

// Each of the townsfolk plays for a crew, whose bets nobody draws one by one. With this chance of a spin the
// jackpot falls every few days, also in a town that bets little. Each gets such a share of what the crew wins
// that nobody in the town gets richer than by the player's own rules.
constexpr double kChanceOfCrew = 1. / 500;

// Earlier, each player had a Grand of their own, from 500 to 2000 bets, which grew by three bets in a
// thousand seconds. The town's begins with the best of them.
Coins LargestPersonalJackpot(Act& act, const OfferedMachine& machine, const JackpotTier& tier) {
    constexpr double kLowest = 500, kRange = 1500, kPerSecond = 0.003;
    double largest = 0;
    for (const Player* player : act.book.Everybody()) {
        const auto* state = IsOfTheTown(player->Id()) ? nullptr : player->FindMachine(machine.name);
        if (!state || !state->jackpots.contains(tier.name)) continue;
        const auto since = state->jackpots.at(tier.name).since;
        for (int index = tier.minBetIndex; index <= tier.maxBetIndex; ++index) {
            const BetTier& bet = machine.bets[std::size_t(index)];
            if (bet.unlockLevel > player->balances.level) break;
            const double grown = std::fmod(double(act.now - since) * kPerSecond, kRange);
            largest = std::max(largest, (kLowest + grown) * double(bet.betAmount));
        }
    }
    return Coins(largest);
}

// The town has filled some of them before the player came: two that begin alike would read like one number.
Coins HeadStart(const Offers& offers, const OfferedMachine& machine) {
    Coins coins = 0;
    for (const auto& other : offers.Machines()) {
        if (other.name == machine.name) break;
        if (!other.jackpots.empty()) coins += 1'300'000;
    }
    return coins;
}

// Answers under which key the book has it.
std::string BeginShared(Act& act, const OfferedMachine& machine, const JackpotTier& tier) {
    std::string key = machine.name + " " + tier.name;
    if (!act.book.Find(kSharedJackpot, key)) {
        const Coins more =
            std::max(LargestPersonalJackpot(act, machine, tier) - tier.min, HeadStart(act.offers, machine));
        act.book.Change(kSharedJackpot, key) = {.since = act.now, .bets = more * kBetsForACoin};
    }
    return key;
}
const SharedJackpot& ReadShared(Act& act, const OfferedMachine& machine, const JackpotTier& tier) {
    return *act.book.Find(kSharedJackpot, BeginShared(act, machine, tier));
}

// The players' counters know only the time and the growth by the second. So the bets count as additional
// seconds.
Seconds Beginning(const SharedJackpot& jackpot, const JackpotTier& tier) {
    return jackpot.since - Seconds(double(jackpot.bets / kBetsForACoin) / tier.coinsPerSecond);
}

// Only tiers that grow with time get a moment. With one, the counter on the screen follows the clock.
JackpotFill EmptyJackpot(const JackpotTier& tier, Seconds now) {
    return {tier.min, tier.growsWithTime ? now : 0};
}

}  // namespace

void BeginJackpots(const OfferedMachine& machine, MachineState& state, Seconds now) {
    for (const auto& tier : machine.jackpots)
        if (!tier.isShared) state.jackpots.try_emplace(tier.name, EmptyJackpot(tier, now));
}

JackpotWin PlayJackpots(Act& act, const OfferedMachine& machine, MachineState& state, int betIndex, Coins bet,
                        const std::string& settled) {
    JackpotWin won;
    if (machine.jackpots.empty()) return won;
    BeginJackpots(machine, state, act.now);
    state.betsToShare += bet;
    const Coins bets = state.betsToShare >= kBetsAtOnce ? std::exchange(state.betsToShare, 0) : 0;
    for (const auto& tier : machine.jackpots) {
        const std::string key = tier.isShared ? BeginShared(act, machine, tier) : "";
        if (tier.isShared && bets > 0) act.book.Change(kSharedJackpot, key).bets += bets;
        const SharedJackpot* const shared = tier.isShared ? act.book.Find(kSharedJackpot, key) : nullptr;
        const bool hasCrew = shared && IsOfTheTown(act.player.Id());
        const bool takesPart = hasCrew || (betIndex >= tier.minBetIndex && betIndex <= tier.maxBetIndex);
        if (!takesPart && tier.name != settled) continue;

        Coins value = 0;
        double growth = 0;
        if (tier.growsWithTime) {
            const Coins counted = std::max(bet, machine.bets[std::size_t(tier.minBetIndex)].betAmount);
            const Coins lowest = tier.Lowest(counted);
            const double range = std::max(1.0, double(tier.Highest(counted) - lowest));
            const Seconds since = shared ? Beginning(*shared, tier) : state.jackpots[tier.name].since;
            value = lowest + Coins(std::fmod(double(act.now - since) * tier.PerSecond(counted), range));
            growth = kShareOfTimedTier * double(bet);
        } else {
            const Coins step =
                std::size_t(betIndex) < tier.increments.size() ? tier.increments[std::size_t(betIndex)] : 0;
            auto& fill = state.jackpots[tier.name];
            value = fill.coins = std::min(tier.max, fill.coins + step);
            growth = double(step);
        }
        if (won.tier || value <= 0) continue;
        const double chance = hasCrew ? kChanceOfCrew : growth / double(value);
        if (settled.empty() ? !act.chance.Happens(chance) : tier.name != settled) continue;
        won = {&tier, hasCrew ? Coins(growth / chance) : value};
        if (shared)
            act.book.Change(kSharedJackpot, key) = {
                .since = act.now, .winner = act.player.Id(), .won = value};
        else
            state.jackpots[tier.name] = EmptyJackpot(tier, act.now);
    }
    return won;
}

boost::json::object SharedJackpots(Act& act, const OfferedMachine& machine) {
    boost::json::object beginnings;
    for (const auto& tier : machine.jackpots)
        if (tier.isShared)
            beginnings[tier.name] = MomentText(Beginning(ReadShared(act, machine, tier), tier));
    return beginnings;
}

// ---- News ----

namespace {

constexpr Mark<Seconds> kHeardOfJackpots{"heard of jackpots"};

// Tells that a jackpot of the town has fallen, and who has won it, unless that is old news. On machines that
// the player cannot enter, only the counters fall.
void TellWhoHasWon(Act& act) {
    const Seconds heard = std::max(act.player.Read(kHeardOfJackpots), act.now - kDay);
    Seconds latest = heard;
    for (const auto& machine : act.offers.Machines())
        for (const auto& tier : machine.jackpots) {
            if (!tier.isShared) continue;
            const SharedJackpot& jackpot = ReadShared(act, machine, tier);
            if (jackpot.winner.empty() || jackpot.since <= heard) continue;
            const Player* winner = act.book.FindPlayer(jackpot.winner);
            if (!winner || winner == &act.player) continue;
            latest = std::max(latest, jackpot.since);
            boost::json::object data = {{"internalMachineName", machine.name},
                                        {"tierName", tier.name},
                                        {"resetTimestamp", MomentText(Beginning(jackpot, tier))}};
            if (IsOpenTo(act, machine)) {
                const std::string name = NameOf(*winner);
                data["machineTitle"] = machine.profile.at("displayName");
                data["winner"] = IsOfTheTown(winner->Id()) ? name + "'s crew" : name;
                data["coins"] = jackpot.won;
            }
            act.messages.push_back({{"@class", ".ScriptMessage_ProgressiveJackpot"},
                                    {"playerId", act.player.Id()},
                                    {"data", std::move(data)}});
        }
    if (latest > heard) act.player.Change(kHeardOfJackpots) = latest;
}

[[maybe_unused]] const bool jackpotNews = AddFeature("jackpots", {.tellNews = TellWhoHasWon});

}  // namespace
}  // namespace Services
