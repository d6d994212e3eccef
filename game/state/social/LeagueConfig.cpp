/*
 * Answers questions about the published leagues: which tier a name means, what bonus and perks a
 * place brings, and which ranks move. Tiers are stored lowest first, and both the comparisons with
 * the player's tier and the searches through lower tiers depend on that order. Coins enter through
 * LeagueBonus or WithLeagueBonus, which check that leagues are open before the player's benefit is
 * looked up and multiplied. The configuration is one shared object; rewriting the bet perk texts
 * changes it in place, so later readers of the perks get the new texts.
 */
#include "game/state/social/LeagueConfig.h"

#include <boost/algorithm/string/predicate.hpp>

#include <algorithm>
#include <cmath>

#include "engine/object/OfThisRun.h"
#include "game/core/json/RecordType.h"
#include "game/core/numbers/Numbers.h"
#include "game/state/EconomyRecords.h"
#include "game/state/GlobalData.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/state/social/LeagueRecords.h"
#include "game/state/social/LeaguesSettings.h"

namespace Slots {

RECORD(LeagueTierBenefitsData, (),
       (hourlyBonusCoins, storeCoinBonus, giftCoinBonus, dailyWheelCoinBonus, videoAdBonus));
RECORD(LeaguePerk, (), (Name, DisplayName, FlavorText, Permanent, Value));
RECORD(LeagueTierMovementData, (), (Positions, RankStart, RankEnd));
RECORD(LeagueStarsData, (), (RankPayout, Benefits, Perks, MoveUp, MoveDown));
RECORD(LeagueTierData, (), (Name, Stars));
RECORD(LeagueConfig, (), (Leagues));

// Asks for the configuration at each call until there is one, then keeps that one for the rest of
// the run. Returns it as mutable because ReplaceBetTierString edits it; others get it as const
// through Instance.
static LeagueConfig* PublishedLeagues() {
    static auto& config = Engine::OfThisRun<std::shared_ptr<LeagueConfig>>();
    if (const auto& data = GlobalData::Instance(); !config && data)
        config = data->GetData<LeagueConfig>(GlobalData::s_LeaguesConfig);
    return config.get();
}

const LeagueConfig* LeagueConfig::Instance() { return PublishedLeagues(); }

// The pointer is borrowed from the player's state, so use it at once and don't store it. Null
// without a player or without league data.
static const LeagueData* PlayersPlace() {
    const auto& player = SlotsGSPlayerState::CurPlayerState;
    return player ? player->LeagueData.get() : nullptr;
}

// ---- Tiers ----

int LeagueConfig::GetTierIndexByName(std::string_view tierName) const {
    // The comparison is exact, including upper and lower case.
    const auto tier = std::ranges::find(Leagues, tierName, &LeagueTierData::Name);
    return tier == Leagues.end() ? -1 : int(tier - Leagues.begin());
}
const LeagueTierData* LeagueConfig::GetTierDataByTierName(std::string_view tierName) const {
    // The result points into Leagues and is valid only as long as that vector isn't changed.
    const int index = GetTierIndexByName(tierName);
    return index < 0 ? nullptr : &Leagues[std::size_t(index)];
}

bool LeagueConfig::IsPlayerQualifiedForLeague(const LeagueData& argLeagueData, std::string_view leagueName,
                                              int starCount) const {
    const int tier = GetTierIndexByName(leagueName);
    // An unknown name gives -1, which is below each real tier, so it has to be rejected
    // separately. For a player in tier 2 with 3 stars, tier 1 qualifies with any star count, tier
    // 2 with up to 3 stars, and tier 3 not at all.
    return tier < argLeagueData.LeagueTier
               ? tier >= 0
               : tier == argLeagueData.LeagueTier && argLeagueData.LeagueStars >= starCount;
}
bool LeagueConfig::IsCurrentLeagueTierAndStars(const LeagueData& argLeagueData, std::string_view leagueName,
                                               int starCount) const {
    return GetTierIndexByName(leagueName) == argLeagueData.LeagueTier &&
           starCount == argLeagueData.LeagueStars;
}

// ---- Bonuses ----

float LeagueTierBenefitsData::Of(LeagueBenefitType type) const {
    switch (type) {
        case LeagueBenefitType::HOURLY_BONUS: return hourlyBonusCoins;
        case LeagueBenefitType::STORE_BONUS: return storeCoinBonus;
        case LeagueBenefitType::GIFT_BONUS: return giftCoinBonus;
        case LeagueBenefitType::DAILY_WHEEL_BONUS: return dailyWheelCoinBonus;
        case LeagueBenefitType::VIDEO_AD_BONUS: return videoAdBonus;
    }
    return 0;
}

// The bonus of the lowest star that has one. Looks at no more stars than the tier has.
static float FirstBenefit(const LeagueTierData& tier, LeagueBenefitType type, int stars) {
    // With the bonuses 0, 0.1 and 0.2 and three stars, the result is 0.1, not the highest. A star
    // count of 0 or less gives 0.
    for (int star = 0; star < std::min(stars, int(tier.Stars.size())); ++star)
        if (const float benefit = tier.Stars[std::size_t(star)].Benefits.Of(type); benefit > 0)
            return benefit;
    return 0;
}

float LeagueConfig::GetLeagueBenefits(std::string_view leagueName, LeagueBenefitType leagueBenefitType,
                                      int starsCount) const {
    const LeagueTierData* tier = GetTierDataByTierName(leagueName);
    return tier ? FirstBenefit(*tier, leagueBenefitType, starsCount) : 0;
}

// If the player's own tier has no such bonus, the highest one of the lower tiers holds.
float LeagueConfig::GetLeagueBenefitsForPlayer(LeagueBenefitType leagueBenefitType) const {
    // Lower tiers count with all their stars, not with the player's star count. FirstBenefit cuts
    // this down for a tier that has fewer.
    constexpr int kAllStars = 5;
    const LeagueData* place = PlayersPlace();
    if (!place) return 0;
    float benefit = GetLeagueBenefits(place->LeagueName(), leagueBenefitType, place->LeagueStars);
    if (benefit > 0) return benefit;
    for (const LeagueTierData& tier : Leagues) {
        // Ends the search at the player's own tier, which was already looked at above; higher
        // tiers must not count.
        if (tier.Name == place->LeagueName()) break;
        benefit = std::max(benefit, FirstBenefit(tier, leagueBenefitType, kAllStars));
    }
    return benefit;
}

std::string LeagueConfig::GetPlayerBenefitTier(LeagueBenefitType benefitType) const {
    std::string highest;
    const LeagueData* place = PlayersPlace();
    if (!place) return highest;
    for (const LeagueTierData& tier : Leagues) {
        // Each later match replaces the earlier one, so the highest tier wins. The test comes
        // before the break so that the player's own tier is included.
        if (FirstBenefit(tier, benefitType, place->LeagueStars) > 0) highest = tier.Name;
        if (tier.Name == place->LeagueName()) break;
    }
    return highest;
}

// Uses `float` because the backend does, so that both round to the same number.
std::int64_t LeagueConfig::GetLeagueBonus(std::int64_t argOriginalToal,
                                          LeagueBenefitType argLeagueBenefitType) const {
    // A float holds whole numbers exactly only up to 16,777,216, so larger amounts may already be
    // rounded here. In the default rounding mode, halves go to the even number: 0.25 of 10 coins
    // is 2.5 and gives 2, 0.25 of 14 is 3.5 and gives 4.
    const float bonus = GetLeagueBenefitsForPlayer(argLeagueBenefitType) * float(argOriginalToal);
    return GameUtils::ToWhole(std::nearbyint(bonus));
}
std::int64_t LeagueConfig::GetLeagueBonusTotalApplied(std::int64_t argOriginalToal,
                                                      LeagueBenefitType argLeagueBenefitType) const {
    const float bonus = GetLeagueBenefitsForPlayer(argLeagueBenefitType) * float(argOriginalToal);
    // The sum is rounded once, so it can differ from the coins plus GetLeagueBonus. With a benefit
    // of 0.5 and 3 coins, the total 4.5 gives 4, while the bonus alone, 1.5, gives 2.
    const float total = bonus + float(argOriginalToal);
    return GameUtils::ToWhole(std::nearbyint(total));
}

// The settings are fetched at each call, so leagues can open or close during a run although the
// configuration itself is kept.
static const LeagueConfig* OpenLeagues() {
    const auto settings = LeaguesSettings::Instance();
    return settings && settings->LeagueEnabledAndUnlocked() ? LeagueConfig::Instance() : nullptr;
}
std::int64_t LeagueBonus(std::int64_t coins, LeagueBenefitType type) {
    const LeagueConfig* leagues = OpenLeagues();
    return leagues ? leagues->GetLeagueBonus(coins, type) : 0;
}
// While leagues are closed, the coins come back unchanged, without the detour through float.
std::int64_t WithLeagueBonus(std::int64_t coins, LeagueBenefitType type) {
    const LeagueConfig* leagues = OpenLeagues();
    return leagues ? leagues->GetLeagueBonusTotalApplied(coins, type) : coins;
}

// ---- Perks ----

bool LeagueConfig::IsPlayerPerkUnlocked(std::string_view argPerkId) const {
    const auto& player = SlotsGSPlayerState::CurPlayerState;
    return player && std::ranges::count(player->PerksUnlocked, argPerkId) > 0;
}

std::vector<LeaguePerk> LeagueTierData::GetLeaguePerks(int starsCount) const {
    std::vector<LeaguePerk> perks;
    // For a tier of three stars, 2 takes the first two, while 0 and 5 take all three.
    const std::size_t count =
        starsCount == 0 ? Stars.size() : std::min(Stars.size(), std::size_t(starsCount));
    for (std::size_t star = 0; star < count; ++star)
        if (const auto& more = Stars[star].Perks) perks.insert(perks.end(), more->begin(), more->end());
    return perks;
}
// Finds the lowest star that lists the perk; stars without a perk list are passed over.
int LeagueTierData::GetStarIndexForPerk(std::string_view argPerkId) const {
    const auto has = [&](const LeagueStarsData& star) {
        return star.Perks && std::ranges::count(*star.Perks, argPerkId, &LeaguePerk::Name) > 0;
    };
    const auto star = std::ranges::find_if(Stars, has);
    return star == Stars.end() ? -1 : int(star - Stars.begin());
}

// Goes through all tiers, even those above the player's, because the player's state decides what
// is unlocked, not the current place. A perk that several stars list appears once for each.
std::vector<LeaguePerk> LeagueConfig::GetLeaguePerksUnlocked() const {
    std::vector<LeaguePerk> unlocked;
    for (const LeagueTierData& tier : Leagues)
        for (const LeaguePerk& perk : tier.GetLeaguePerks(0))
            if (IsPlayerPerkUnlocked(perk.Name)) unlocked.push_back(perk);
    return unlocked;
}

std::optional<std::vector<LeaguePerk>> LeagueConfig::GetLeaguePerksForTier(int argLeagueTier,
                                                                           int starIndex) const {
    // Both indexes start at 0, and one outside its list throws std::out_of_range. The result is a
    // copy, empty if the star has no perk list.
    return Leagues.at(std::size_t(argLeagueTier)).Stars.at(std::size_t(starIndex)).Perks;
}

std::optional<LeagueTierAndStarEnvelope> LeagueConfig::GetLeagueTierDataForPerk(
    std::string_view argPerkId) const {
    // The envelope refers to the tier inside Leagues, so it must not outlive this configuration.
    for (const LeagueTierData& tier : Leagues)
        if (const int star = tier.GetStarIndexForPerk(argPerkId); star >= 0) return {{tier, star}};
    return {};
}

// ---- Higher bets ----

void LeagueConfig::OverrideLeagueBetTier() {
    for (const std::string_view perkName : LEAGUE_BET_TIERS) ReplaceBetTierString(perkName);
}

// Does nothing before the configuration is published. The text reflects the player's level at the
// time of the call. Unlike the other perk searches, this one ignores case.
void LeagueConfig::ReplaceBetTierString(std::string_view perkName) {
    LeagueConfig* config = PublishedLeagues();
    if (!config) return;
    for (LeagueTierData& tier : config->Leagues)
        for (LeagueStarsData& star : tier.Stars)
            if (star.Perks)
                for (LeaguePerk& perk : *star.Perks)
                    if (boost::algorithm::iequals(perk.Name, perkName))
                        perk.FlavorText = GetLeagueMaxBetString(perkName);
}

// The lowest level at which all bets are open.
static int GetMaxBetTierLevel() {
    int level = 0;
    if (const auto bets = GlobalData::Instance()->GetData<POCO_BetMultipliers>(GlobalData::s_BetMultipliers))
        for (const POCO_OneBetMultiplier& bet : bets->BetMultipliers) level = std::max(level, int(bet.level));
    return level;
}

std::string LeagueConfig::GetLeagueMaxBetString(std::string_view perkName) {
    // "silver_bet_tier" becomes "silver", then "Silver". A name without an underscore is used
    // whole.
    std::string text(perkName.substr(0, perkName.find('_')));
    if (!text.empty()) text.front() = char(std::toupper(static_cast<unsigned char>(text.front())));
    text += " Tier Max Bet ";
    const auto& player = SlotsGSPlayerState::CurPlayerState;
    const int allBets = GetMaxBetTierLevel();
    // Without a player, at level 0, or once all bets are open, the text ends after "Max Bet ".
    if (player && player->Level != 0 && player->Level < allBets)
        text += "available after level " + std::to_string(allBets);
    return text;
}

// ---- Ranks ----

int LeagueStarsData::MoveUpRankRequirement() const {
    // The maximum of an empty list is undefined, hence the check first. The ranges 1 to 3 and 4 to
    // 10 give 10; the result is never below 1 otherwise.
    if (MoveUp.empty()) return -1;
    return std::max(1, std::ranges::max(MoveUp, {}, &LeagueTierMovementData::RankEnd).RankEnd);
}
int LeagueStarsData::MoveDownRankRequirement() const {
    constexpr int kLargestGroup = 100;
    if (MoveDown.empty()) return -1;
    // The ranges 80 to 90 and 91 to 100 give 80. A start beyond the largest group is cut to 100.
    return std::min(kLargestGroup,
                    std::ranges::min(MoveDown, {}, &LeagueTierMovementData::RankStart).RankStart);
}

}  // namespace Slots
