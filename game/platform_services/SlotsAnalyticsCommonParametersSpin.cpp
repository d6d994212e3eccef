/*
 * Fills an analytics event with what is known about one spin: coins, stops, wins, bonus, jackpot,
 * machine and perks. AddSpinParameters takes the wins from the spin result and the rest from
 * global game state as it stands at the call, so it belongs after the spin has been booked but
 * before the state moves on. The helpers before it reduce the differently shaped bonus results to
 * one name and one payout, and turn stops and perks into plain values. Some parameters are left
 * out when the result has no such part, while others fall back to zero or a fixed word.
 */
#include <boost/algorithm/string/join.hpp>

#include "engine/object/Class.h"
#include "engine/object/Clock.h"
#include "game/analytics/SlotsAnalyticsCommonParameters.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/ILobbyInformation.h"
#include "game/backend/data_retrieval/IMachineInformation.h"
#include "game/machine_view/GameViewJackpots.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/slot/ReelResultInfo.h"
#include "game/slot/SlotGod.h"
#include "game/spin_service/model/FreeSpins.h"
#include "game/spin_service/model/GenieGateway.h"
#include "game/spin_service/model/Multipliers.h"
#include "game/spin_service/model/MysteryDoors.h"
#include "game/spin_service/model/PickemBonus.h"
#include "game/spin_service/model/SpinResult.h"
#include "game/spin_service/model/Wheels.h"
#include "game/spin_service/model/Wins.h"
#include "game/spin_service/model/ZandrelBonus.h"
#include "game/spin_service/model/ZaviruProgressive.h"
#include "game/state/GameState.h"
#include "game/state/machines/MachineProfile.h"
#include "game/state/machines/ProgressiveRecords.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/state/player/VavurEngine.h"
#include "game/state/rewards/RealWorldRewards.h"
#include "game/state/social/LeagueConfig.h"

// The analytics parameters that describe a spin.
namespace Slots::SlotsAnalyticsCommonParameters {
namespace {

using SpinModel::SpinResult;

// The name "None" doubles as the sign that no bonus has been found yet, which BonusOf relies on.
struct BonusPayout {
    std::string name = "None";
    std::int64_t coins = 0;
};

// Picks the payout field at compile time, by which members the bonus type has, with the multiplied
// total first. There is no fallback at run time: if the chosen field exists but is unset, the
// payout is 0 even when another field holds a number.
template <class Bonus>
std::int64_t PayoutOf(const Bonus& bonus) {
    if constexpr (requires { bonus.MultipliedTotalPayout; })
        return bonus.MultipliedTotalPayout.value_or(0);
    else if constexpr (requires { bonus.CompoundPayout; })
        return bonus.CompoundPayout.value_or(0);
    else if constexpr (requires { bonus.TotalPayout; })
        return bonus.TotalPayout.value_or(0);
    else
        return bonus.Payout.value_or(0);
}
// This result has a list of payouts instead of a single one, so it needs its own overload. Unset
// entries count as 0: 100, unset and 50 give 150.
std::int64_t PayoutOf(const SpinModel::PaylineToWeightedPayoutResult& bonus) {
    std::int64_t sum = 0;
    if (bonus.Payouts)
        for (const auto& payout : *bonus.Payouts) sum += payout.value_or(0);
    return sum;
}

// Returns the bonus that is reported for the spin. A result may contain several; the first in this order
// counts.
BonusPayout BonusOf(const SpinResult& result) {
    BonusPayout first;
    const auto take = [&first](const auto& bonus) {
        // The first bonus present wins, even with a payout of 0, because the test looks at the
        // name and not at the coins.
        if (!bonus || first.name != "None") return;
        const std::string name = Engine::NameOf(typeid(*bonus));
        // Keeps what follows the last colon, so "A::B" becomes "B". Without a colon, rfind returns
        // npos, and adding 1 wraps to 0, which keeps the whole name. Renaming a result type
        // therefore changes the reported bonusName.
        first = {name.substr(name.rfind(':') + 1), PayoutOf(*bonus)};
    };
    // The order of these calls is the order of precedence; moving one changes which bonus is
    // reported when a spin has several.
    take(result.PaylineToWeightedPayoutResult);
    take(result.ZaviruProgressiveResult);
    take(result.MultipliedBetResult);
    take(result.WeightedWindowMultiplierResult);
    take(result.GimmeResult);
    take(result.MysteryDoorPickResult);
    take(result.VedozOvAzazovResult);
    take(result.PickemResult);
    take(result.MultiplierResult);
    take(result.ZandrelBonusResult);
    take(result.GeniePickemResult);
    return first;
}

// An unset stop is written as -1 so that the other stops keep their positions: 3, unset and 12
// give "3,-1,12".
std::string StopsOf(const std::vector<SpinModel::Int32>& stops) {
    std::vector<std::string> texts;
    for (const auto& stop : stops) texts.push_back(std::to_string(stop.value_or(-1)));
    return boost::algorithm::join(texts, ",");
}

// A perk that speeds the game up sets the time scale to exactly its value, so an equal value means that the
// perk is in use.
bool PlaysAtSpeedOf(std::string_view perk) {
    const LeagueConfig* leagues = LeagueConfig::Instance();
    if (!leagues) return false;
    const auto perks = leagues->GetLeaguePerksUnlocked();
    return std::ranges::any_of(perks, [perk](const LeaguePerk& unlocked) {
        return unlocked.Name == perk && unlocked.Value == Engine::Time().scale;
    });
}

}  // namespace

AnalyticsEvent& AddSpinParameters(AnalyticsEvent& analyticsEvent, const SpinResult& spinResult,
                                  std::int64_t xpFromSpin, bool allReelsMatch, bool isFreeSpinning,
                                  const std::string& spinTrackId) {
    const GameState& state = TheGameState();
    // Instance() is asked only after HasInitialized(). Without a machine the bet is reported as 0.
    SlotGame* machine = SlotGod::HasInitialized() ? SlotGod::Instance()->CurrentSlotGame() : nullptr;
    const auto bet = machine ? std::int64_t(machine->CurrentBetAmount()) : 0;
    const std::int64_t payout = spinResult.TotalPayout.value_or(0);
    const auto view = GameViewUIController::Instance();
    // During free spins the jackpot is left out on purpose of the sums below, and is reported as
    // "No Jackpot" with a payout of 0.
    const auto jackpot = view && !isFreeSpinning ? view->Jackpots()->ProgressiveJackpot() : nullptr;
    // The jackpot is not part of TotalPayout, so it is added here for the balance, while
    // totalPayout and jackpotPayout report the two separately.
    const std::int64_t won = payout + (jackpot ? std::int64_t(jackpot->Reward) : 0);
    // The balance before the spin is worked out backwards from the present one, which must already
    // include the bet and the win. With 1,400 coins now, a bet of 100 and 500 won, it is 100 +
    // 1,400 - 500 = 1,000.
    analyticsEvent.AddParameter("preeventCoins", bet + (state.w ? state.w->GetCoins() : 0) - won)
        .AddParameter("totalPayout", payout)
        .AddParameter("mathModelId", spinResult.MathModelId.value_or(""))
        .AddParameter("reelSetName", spinResult.ReelSetName.value_or(""))
        .AddParameter("betAmount", bet)
        .AddParameter("xpFromSpin", xpFromSpin)
        .AddParameter("isFreeSpin", isFreeSpinning)
        .AddParameter("isAutoSpin", isFreeSpinning || state.IsAutoSpinMode)
        .AddParameter("allReelsMatch", allReelsMatch)
        .AddParameter("isDailyChallengeMachine", state.IsDailyChallengeMachine)
        .AddParameter("rtpOnRailsId", spinTrackId.empty() ? "None" : spinTrackId);
    if (spinResult.InitialReelStops)
        analyticsEvent.AddParameter("reelStops", StopsOf(*spinResult.InitialReelStops));

    // ---- The wins ----

    const std::int64_t linesPayout =
        Total(spinResult.PaylineResults, &SpinModel::PaylineResult::CompoundPayout);
    // Only a paid spin contributes to the vault, and the contribution depends on the bet, not on
    // the win.
    const bool paysVault = !isFreeSpinning && state.VavurEngine;
    analyticsEvent
        .AddParameter("vaultCoinsEarned",
                      paysVault ? state.VavurEngine->GetAdjustedVavurContribution(bet) : 0)
        .AddParameter("paylinePayout", linesPayout)
        .AddParameter("reelResultType", ReelResultInfo::GetReelsResultPayoutType(linesPayout, bet));
    // The scatter, cascading and free spin payouts are added only if the result has that part, so
    // a missing parameter differs from a payout of 0. The payline payout above is always added.
    if (spinResult.ScatterResults)
        analyticsEvent.AddParameter(
            "scatterPayout", Total(spinResult.ScatterResults, &SpinModel::ScatterResult::CompoundPayout));
    if (spinResult.CascadingPaylineResults)
        analyticsEvent.AddParameter(
            "cascadingPaylinePayout",
            Total(spinResult.CascadingPaylineResults, &SpinModel::CascadingPaylineResult::TotalPayout));
    if (const auto& freeSpins = spinResult.FreeSpinBonusResult)
        analyticsEvent.AddParameter("freeSpinPayout", freeSpins->TotalPayout.value_or(0));
    const BonusPayout bonus = BonusOf(spinResult);
    analyticsEvent.AddParameter("bonusName", bonus.name).AddParameter("bonusPayout", bonus.coins);

    // ---- The machine and the player's perks ----

    const auto& lobby = ExternalDataRepository::Instance().LobbyInformation();
    // These two lookups use different keys: the favourite flag follows the current theme in the
    // game state, the early access flag the name of the machine in play. Either may find nothing,
    // which reports false.
    const auto played = lobby.GetMachineInformation(state.GetCurrentTheme());
    const auto entered = machine ? lobby.GetMachineInformation(machine->MachineName()) : nullptr;
    const auto& profile = state.CurrentMachineProfile;
    const auto& rewards = RealWorldRewardUtils::CurrentProgress;
    // Also guards the division below against a requirement of zero spins.
    const bool hasMeter = rewards && rewards->spinsRequired > 0;
    // Levels are stored from 0 but reported from 1, which leaves 0 to mean that there is no reward
    // progress. Despite its name, meterPercentage is a fraction: 30 of 120 spins give 0.25.
    return analyticsEvent
        .AddParameter("isFavoriteMachine", played && SlotsGSPlayerState::CurPlayerState && played->Favorite())
        .AddParameter("jackpotEnabled", profile && profile->IsJackpotEnabled())
        .AddParameter("jackpotPayout", jackpot ? jackpot->Reward : 0)
        .AddParameter("jackpotAwarded", jackpot ? jackpot->TierName : "No Jackpot")
        .AddParameter("superSpinMode", PlaysAtSpeedOf(LeaguePerk::LEAGUE_PERK_SUPER_SPIN))
        .AddParameter("turboSpinMode", PlaysAtSpeedOf(LeaguePerk::LEAGUE_PERK_TURBO_SPIN))
        .AddParameter("isGoldEarlyAccess", entered && entered->GoldEarlyAccess())
        .AddParameter("meterLevel", rewards ? rewards->meterLevel + 1 : 0)
        .AddParameter("meterPercentage",
                      hasMeter ? float(rewards->spins) / float(rewards->spinsRequired) : 0.f);
}

}  // namespace Slots::SlotsAnalyticsCommonParameters
