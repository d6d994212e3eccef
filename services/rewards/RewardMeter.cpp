// The reward meter. Paid spins fill it, and when it is full it pays bucks, which buy rewards.
#include "services/backend/events/Features.h"
#include "services/backend/town/Townsfolk.h"

namespace Services {
namespace {

using boost::json::object;

struct RewardMeter {
    bool isOpen = false;
    int fillings = 0;
    int spins = 0;  // since the last payment, like the coins
    Coins coinIn = 0;
    bool hasAcceptedTerms = false;
};
BOOST_DESCRIBE_STRUCT(RewardMeter, (), (isOpen, fillings, spins, coinIn, hasAcceptedTerms))
constexpr Mark<RewardMeter> kRewardMeter{"reward meter"};

std::int64_t MeterRule(const Act& act, std::string_view name) {
    return NumberIn<std::int64_t>(act.offers.GameConfig("RewardsConfig"), name);
}

bool AreRewardsOffered(const Act& act) {
    return GSData(act.offers.GameConfig("RewardsConfig")).GetBoolean("enabled").value_or(false);
}

bool IsMeterRunning(const Act& act) { return AreRewardsOffered(act) && act.player.Read(kRewardMeter).isOpen; }

// Tells who may have the meter, not whether it is open. FillMeter relies on the difference to
// count spins before TellMeter has opened it.
bool HasReachedMeter(const Act& act) {
    return AreRewardsOffered(act) && !IsOfTheTown(act.player.Id()) &&
           act.player.balances.level >= MeterRule(act, "unlockLevel");
}

// The first filling has a length of its own. With firstSpins at 10 and spins at 50, the meter asks
// for 10 spins while `fillings` is 0, and for 50 from then on.
std::int64_t SpinsToFill(const Act& act) {
    return MeterRule(act, act.player.Read(kRewardMeter).fillings == 0 ? "firstSpins" : "spins");
}

object MeterProgress(const Act& act) {
    const RewardMeter& meter = act.player.Read(kRewardMeter);
    return {{"spins", meter.spins},
            {"coinIn", meter.coinIn},
            {"meterLevel", meter.fillings},
            {"spinsRequired", SpinsToFill(act)},
            {"ftueCompleted", meter.hasAcceptedTerms}};
}

std::int64_t PayBucks(Player& player, std::int64_t bucks) {
    player.balances.rewardPoints = SaturatingSum(player.balances.rewardPoints, bucks);
    return bucks;
}

// The meter opens only when the lobby is entered. Within a machine the bars would lack it until the next
// visit; the spins until then fill it already.
void TellMeter(EventCall& call, object& reply) {
    // True once for each player, since isOpen is never reset here. Later visits to the lobby leave
    // the terms as they are.
    if (HasReachedMeter(call) && !IsMeterRunning(call)) {
        RewardMeter& meter = call.player.Change(kRewardMeter);
        meter.isOpen = true;
        // Whoever skipped the tutorials up to the unlock level counts as having accepted, so
        // AcceptRewardTerms pays no bonus later.
        meter.hasAcceptedTerms = call.player.Details().tutorialsSkippedTo >= MeterRule(call, "unlockLevel");
    }
    reply["rwrCurrent"] = {{"isEnabled", IsMeterRunning(call)},
                           {"progress", MeterProgress(call)},
                           {"qBucks", call.player.balances.rewardPoints},
                           {"ftueBonus", MeterRule(call, "bucksForTerms")}};
}

void FillMeter(Act& act, PaidSpin& spin) {
    // The first test keeps an open meter going even if unlockLevel is raised above the player's
    // level afterwards.
    if (!IsMeterRunning(act) && !HasReachedMeter(act)) return;
    RewardMeter& meter = act.player.Change(kRewardMeter);
    meter.coinIn = SaturatingSum(meter.coinIn, spin.bet);
    ++meter.spins;
    if (!meter.isOpen) return;  // it pays when the player can see it
    std::int64_t paid = 0;
    // Spins from before the opening may already exceed the goal. The next paid spin then pays
    // once, and the surplus is dropped.
    if (meter.spins >= SpinsToFill(act)) {
        // With coinsForABuck at 1000, bucksForFilling at 20 and a limit of 50, bets of 12500 coins
        // add 12 and pay 32, while 45000 would make 65 and pay 50. The lower bound of 1 prevents a
        // division by zero.
        const std::int64_t forBets = meter.coinIn / std::max<Coins>(1, MeterRule(act, "coinsForABuck"));
        paid = PayBucks(act.player, std::min(SaturatingSum(MeterRule(act, "bucksForFilling"), forBets),
                                             MeterRule(act, "mostBucksForFilling")));
        // Counted before the reply is built, so that its progress shows an empty meter and the
        // length of the next filling.
        ++meter.fillings;
        meter.spins = 0;
        meter.coinIn = 0;
    }
    spin.reply["rwrProgress"] = {{"progress", MeterProgress(act)},
                                 {"dispersal", paid},
                                 {"bonusDispersal", 0},
                                 {"qBucks", act.player.balances.rewardPoints}};
}

object AcceptRewardTerms(EventCall& call) {
    if (call.player.Read(kRewardMeter).fillings == 0) throw Refusal("meterLevel", "NOT_READY");
    // The former value decides about the bonus, so a repeated event still succeeds but pays 0.
    const bool hadAccepted = std::exchange(call.player.Change(kRewardMeter).hasAcceptedTerms, true);
    const std::int64_t bonus = hadAccepted ? 0 : PayBucks(call.player, MeterRule(call, "bucksForTerms"));
    return {{"result", object{{"progress", MeterProgress(call)},
                              {"bonus", bonus},
                              {"qbucks", call.player.balances.rewardPoints}}}};
}

[[maybe_unused]] const bool rewardMeter =
    AddFeature("reward meter", {.enterLobby = TellMeter, .countSpin = FillMeter}) &&
    AddEvents({{"SetRWRFTUEComplete", AcceptRewardTerms}});

}  // namespace
}  // namespace Services
