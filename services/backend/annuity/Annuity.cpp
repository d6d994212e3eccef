/*
 * Sells an annuity and pays it out day by day. A purchase goes through `BeginAnnuity`, which adds
 * its days to the player's `RunningAnnuity` record and delivers the first coins;
 * `CollectAnnuityReward` later takes one day off that record for each payment. Both measure time
 * by the player's day and not by hours since the last payment. The terms of sale come from the
 * good tagged "annuity", read anew at each use.
 */
#include "services/backend/store/Goods.h"
#include "services/backend/store/LeagueBonus.h"

// The annuity: coins for a number of days, which are bought together. Players who miss a day can
// collect for a day longer.
namespace Services {
namespace {

using boost::json::object;

struct RunningAnnuity {
    int daysLeft = 0;
    Seconds nextCollect = 0;
    Coins dailyCoins = 0;  // the amount when it was bought
    std::string orderId;
};
BOOST_DESCRIBE_STRUCT(RunningAnnuity, (), (daysLeft, nextCollect, dailyCoins, orderId))
constexpr Mark<RunningAnnuity> kAnnuity{"annuity"};

struct AnnuityTerms {
    explicit AnnuityTerms(const object& good) {
        const object& written = good.at("propertySet").at("Annuity_Configuration").as_object();
        firstCoins = NumberIn<Coins>(written, "firstCoins");
        dailyCoins = NumberIn<Coins>(written, "dailyCoins");
        days = NumberIn<int>(written, "days");
    }

    Coins firstCoins, dailyCoins;
    int days;
};

// The record keeps the amount without this bonus. It is added when coins are paid, so it follows
// the player's league on the day of collecting.
Coins WithStoreBonus(const Act& act, Coins coins) {
    return coins + LeagueBonus(act, "storeCoinBonus", coins);
}
bool IsCollectDue(const Act& act, const RunningAnnuity& annuity) {
    // `nextCollect` is the end of the day of the purchase or of the last payment. On that same day
    // it lies about 24 hours after the beginning, so nothing is due; on the next day the
    // difference is about 0, and it is.
    return annuity.daysLeft > 0 && act.Today().HasPassed(annuity.nextCollect);
}

Delivery BeginAnnuity(Act& act, const PaidGood& paid) {
    const AnnuityTerms terms(paid.good);
    RunningAnnuity& annuity = act.player.Change(kAnnuity);
    // If an annuity still runs, its time stays, so buying another does not delay a payment that is
    // already due. The days add up: 3 left and 30 bought make 33, all at the new daily amount.
    if (annuity.daysLeft == 0) annuity.nextCollect = act.Today().ends;
    annuity.daysLeft += terms.days;
    annuity.dailyCoins = terms.dailyCoins;
    annuity.orderId = paid.orderId;
    return {WithStoreBonus(act, terms.firstCoins)};
}

object GetAnnuityData(EventCall& call) {
    object reply{{"currentAnnuityData", nullptr}, {"annuityPurchaseData", nullptr}};
    const PlayerDay today = call.Today();
    // If a payment is due, the time told is the beginning of today, which has passed already.
    if (const RunningAnnuity& annuity = call.player.Read(kAnnuity); annuity.daysLeft > 0)
        reply["currentAnnuityData"] = {
            {"nextCollectTime", MomentText(IsCollectDue(call, annuity) ? today.begins : today.ends)},
            {"remainingDays", annuity.daysLeft},
            {"dailyCoinReward", annuity.dailyCoins},
            {"transactionId", annuity.orderId}};
    if (const object* good = FindGood(call.offers, "tags", "annuity")) {
        const AnnuityTerms terms(*good);
        reply["annuityPurchaseData"] = {{"productShortCode", TextIn(*good, "shortCode")},
                                        {"totalDays", terms.days},
                                        {"baseInitialCoinReward", terms.firstCoins},
                                        {"initialCoinReward", WithStoreBonus(call, terms.firstCoins)},
                                        {"baseDailyCoinReward", terms.dailyCoins},
                                        {"dailyCoinReward", WithStoreBonus(call, terms.dailyCoins)}};
    }
    return reply;
}

object CollectAnnuityReward(EventCall& call) {
    RunningAnnuity& annuity = call.player.Change(kAnnuity);
    if (!IsCollectDue(call, annuity)) throw Refusal("annuity", "NOT_READY");
    // Days are used up only here, so a missed day costs nothing and moves the last payment back.
    --annuity.daysLeft;
    annuity.nextCollect = call.Today().ends;
    return {{"coinsAwarded", Pay(call.player, WithStoreBonus(call, annuity.dailyCoins))}};
}

// ---- For developers ----

object DebugClearAnnuityData(EventCall& call) {
    call.player.Change(kAnnuity) = {};
    return {};
}

object DebugResetAnnuityTimer(EventCall& call) {
    // The beginning of today counts as passed, so a payment is due at once if days are left.
    call.player.Change(kAnnuity).nextCollect = call.Today().begins;
    return {};
}

// Begins an annuity if there is none.
object DebugSetAnnuityDaysLeft(EventCall& call) {
    constexpr std::int64_t kMostDays = 10'000;
    RunningAnnuity& annuity = call.player.Change(kAnnuity);
    if (annuity.daysLeft == 0) {
        const object* good = FindGood(call.offers, "tags", "annuity");
        if (!good) throw Refusal("annuity", "NONE");
        annuity = {
            .nextCollect = call.Today().ends, .dailyCoins = AnnuityTerms(*good).dailyCoins, .orderId = {}};
    }
    // A number below 0 becomes 0, which ends the annuity, also one that was begun just above.
    annuity.daysLeft = int(std::clamp<std::int64_t>(call.Number("DaysLeft"), 0, kMostDays));
    return {};
}

[[maybe_unused]] const bool annuities =
    AddGoods("annuity", BeginAnnuity) && AddEvents({{"GetAnnuityData", GetAnnuityData},
                                                    {"CollectAnnuityReward", CollectAnnuityReward},
                                                    {"DebugClearAnnuityData", DebugClearAnnuityData},
                                                    {"DebugResetAnnuityTimer", DebugResetAnnuityTimer},
                                                    {"DebugSetAnnuityDaysLeft", DebugSetAnnuityDaysLeft}});

}  // namespace
}  // namespace Services
