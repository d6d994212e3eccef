/*
 * Gathers a player's play and purchases for support. The game reports the length of a session,
 * each spin reports its bet through the support feature, and both are kept in one LatestPlay
 * record. GetHelpshiftData combines that record with the purchases, the balances and the times of
 * the machines.
 */
#include "services/backend/events/Features.h"
#include "services/backend/store/Goods.h"

// Data of the player for the support desk.
namespace Services {
namespace {

using boost::json::object;

// The last time at a machine, as the game reports it when the player leaves it or turns to another program.
struct LatestPlay {
    std::int64_t sessions = 0;
    Seconds sessionDuration = 0;
    Coins bet = 0;
};
BOOST_DESCRIBE_STRUCT(LatestPlay, (), (sessions, sessionDuration, bet))
constexpr Mark<LatestPlay> kLatestPlay{"latest play"};

object SetMachineSessionData(EventCall& call) {
    // A missing, zero or negative duration is ignored and does not count as a session.
    if (const Seconds duration = call.request.GetLong("duration").value_or(0); duration > 0) {
        LatestPlay& play = call.player.Change(kLatestPlay);
        ++play.sessions;
        play.sessionDuration = duration;
    }
    return {};
}

void KeepLatestBet(Act& act, PaidSpin& spin) {
    if (act.player.Read(kLatestPlay).bet != spin.bet) act.player.Change(kLatestPlay).bet = spin.bet;
}

std::string LastMachineOf(const Player& player) {
    const auto& machines = player.Machines();
    const auto last = std::ranges::max_element(
        machines, {}, [](const auto& machine) { return machine.second.lastEntered; });
    // A machine can have a state without having been entered, for example as a favorite; its time
    // is 0 then and it does not count.
    return last == machines.end() || last->second.lastEntered == 0 ? "" : last->first;
}

object GetHelpshiftData(EventCall& call) {
    constexpr Seconds kNinetyDays = 90 * 24 * 60 * 60;
    const auto& purchases = PurchasesOf(call.player);
    std::int64_t cents = 0, recentCents = 0;
    for (const PastPurchase& purchase : purchases) {
        cents += purchase.cents;
        // A purchase that is exactly ninety days old is no longer recent.
        if (purchase.at + kNinetyDays > call.now) recentCents += purchase.cents;
    }
    const LatestPlay& play = call.player.Read(kLatestPlay);
    // Dates go out in milliseconds. For 1250 cents, totalPurchaseAmount is rounded to 13 while
    // purchaseTotal is 12.5. The most recent purchase is read from the end of the list, which must
    // therefore be in order of time.
    return {{"totalSessions", play.sessions},
            {"installDate", call.player.Details().created * 1000},
            {"totalPurchaseAmount", (cents + 50) / 100},
            {"vavurBalance", call.player.balances.vault},
            {"purchaseCount", purchases.size()},
            {"mostRecentPurchaseDate", purchases.empty() ? 0 : purchases.back().at * 1000},
            {"purchaseTotal", double(cents) / 100},
            {"ninetyDayTotal", double(recentCents) / 100},
            {"lastBetAmount", play.bet},
            {"lastMachine", LastMachineOf(call.player)},
            {"lastSessionDuration", play.sessionDuration}};
}

[[maybe_unused]] const bool profileEvents =
    AddEvents({{"GetHelpshiftData", GetHelpshiftData}, {"SetMachineSessionData", SetMachineSessionData}});
[[maybe_unused]] const bool supportFeature = AddFeature("support", {.countSpin = KeepLatestBet});

}  // namespace
}  // namespace Services
