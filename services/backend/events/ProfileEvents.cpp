#include "services/backend/events/Event.h"
#include "services/backend/store/Goods.h"

// What the support desk is told of a player.
namespace Services {
namespace {

using boost::json::object;

object GetHelpshiftData(EventCall& call) {
    constexpr Seconds kNinetyDays = 90 * 24 * 60 * 60;
    const auto& purchases = PurchasesOf(call.player);
    std::int64_t cents = 0, recentCents = 0;
    for (const PastPurchase& purchase : purchases) {
        cents += purchase.cents;
        if (purchase.at + kNinetyDays > call.now) recentCents += purchase.cents;
    }
    return {{"totalSessions", 0},
            {"installDate", call.player.Details().created * 1000},
            {"totalPurchaseAmount", (cents + 50) / 100},
            {"vavurBalance", call.player.balances.vault},
            {"purchaseCount", purchases.size()},
            {"mostRecentPurchaseDate", purchases.empty() ? 0 : purchases.back().at * 1000},
            {"purchaseTotal", double(cents) / 100},
            {"ninetyDayTotal", double(recentCents) / 100},
            {"lastBetAmount", 0},
            {"lastMachine", call.player.Details().currentMachine},
            {"lastSessionDuration", 0}};
}

[[maybe_unused]] const bool profileEvents = AddEvents({{"GetHelpshiftData", GetHelpshiftData}});

}  // namespace
}  // namespace Services
