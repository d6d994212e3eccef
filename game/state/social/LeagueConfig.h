#pragma once

#include <boost/describe/enum.hpp>

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Slots {

struct LeagueData;

// Which of the player's coins a league adds to.
enum class LeagueBenefitType { HOURLY_BONUS, STORE_BONUS, GIFT_BONUS, DAILY_WHEEL_BONUS, VIDEO_AD_BONUS };
BOOST_DESCRIBE_ENUM(LeagueBenefitType, HOURLY_BONUS, STORE_BONUS, GIFT_BONUS, DAILY_WHEEL_BONUS,
                    VIDEO_AD_BONUS)

// What it adds: 0.1 is a tenth more, 0 is nothing.
struct LeagueTierBenefitsData {
    float Of(LeagueBenefitType type) const;

    float hourlyBonusCoins = 0, storeCoinBonus = 0, giftCoinBonus = 0, dailyWheelCoinBonus = 0,
          videoAdBonus = 0;
};

// A comfort that a league brings: a faster spin, a finer lobby.
struct LeaguePerk {
    static constexpr std::string_view LEAGUE_PERK_SUPER_SPIN = "spin_mode_super",
                                      LEAGUE_PERK_TURBO_SPIN = "spin_mode_turbo",
                                      LEAGUE_PERK_PREMIUM_LOBBY = "premium_lobby",
                                      LEAGUE_PERK_GOLD_EARLY_ACCESS = "gold_early_access",
                                      LEAGUE_PERK_COLLECT_ALL_GIFTS = "collect_all_gifts";

    std::string Name;  // one of those above
    std::string DisplayName, FlavorText;
    bool Permanent = false;
    float Value = 0;  // of a spin mode: its speed
};

// Ranks of a group that go up or down when the week ends; 1 is the best.
struct LeagueTierMovementData {
    std::int32_t Positions = 0, RankStart = 0, RankEnd = 0;
};

// What a tier adds with one of its stars.
struct LeagueStarsData {
    int MoveUpRankRequirement() const;    // the last rank that goes up; -1: none does
    int MoveDownRankRequirement() const;  // the first rank that goes down; -1: none does

    float RankPayout = 0;
    LeagueTierBenefitsData Benefits;
    std::optional<std::vector<LeaguePerk>> Perks;
    std::vector<LeagueTierMovementData> MoveUp, MoveDown;
};

struct LeagueTierData {
    std::vector<LeaguePerk> GetLeaguePerks(int starsCount) const;  // up to this star; 0: all of them
    int GetStarIndexForPerk(std::string_view argPerkId) const;     // from 0; -1: it has no such perk

    std::string Name;  // "Bronze"
    std::vector<LeagueStarsData> Stars;
};

// A star of a tier.
struct LeagueTierAndStarEnvelope {
    const Slots::LeagueTierData& LeagueTierData;
    int LeagueStarIndex;  // from 0
};

// What a place in the leagues is worth. Whether the player has one is for `LeaguesSettings` to say.
struct LeagueConfig {
    // As the backend had published it when it was first asked for; none before that.
    static const LeagueConfig* Instance();

    // ---- Tiers, by their names ----

    const LeagueTierData* GetTierDataByTierName(
        std::string_view tierName) const;                     // none: there is no such tier
    int GetTierIndexByName(std::string_view tierName) const;  // -1
    bool IsPlayerQualifiedForLeague(const LeagueData& argLeagueData, std::string_view leagueName,
                                    int starCount) const;  // it is the player's own, or a lower one
    bool IsCurrentLeagueTierAndStars(const LeagueData& argLeagueData, std::string_view leagueName,
                                     int starCount) const;

    // ---- More coins ----

    // That of the lowest star that has one.
    float GetLeagueBenefits(std::string_view leagueName, LeagueBenefitType leagueBenefitType,
                            int starsCount) const;
    float GetLeagueBenefitsForPlayer(LeagueBenefitType leagueBenefitType) const;  // 0.1: a tenth more
    std::string GetPlayerBenefitTier(LeagueBenefitType benefitType) const;  // whose pictures stand for it

    std::int64_t GetLeagueBonus(std::int64_t argOriginalToal, LeagueBenefitType argLeagueBenefitType) const;
    std::int64_t GetLeagueBonusTotalApplied(std::int64_t argOriginalToal,
                                            LeagueBenefitType argLeagueBenefitType) const;

    // ---- Perks ----

    bool IsPlayerPerkUnlocked(std::string_view argPerkId) const;
    std::vector<LeaguePerk> GetLeaguePerksUnlocked() const;
    std::optional<std::vector<LeaguePerk>> GetLeaguePerksForTier(int argLeagueTier, int starIndex) const;
    std::optional<LeagueTierAndStarEnvelope> GetLeagueTierDataForPerk(std::string_view argPerkId) const;

    // ---- Perks that open higher bets ----

    static constexpr std::string_view LEAGUE_BET_TIERS[] = {"bronze_bet_tier", "silver_bet_tier",
                                                            "ruby_bet_tier", "diamond_bet_tier"};
    // Their texts then say what this player gets: "Silver Tier Max Bet available after level 40".
    static void OverrideLeagueBetTier();
    static void ReplaceBetTierString(std::string_view perkName);
    static std::string GetLeagueMaxBetString(std::string_view perkName);

    std::vector<LeagueTierData> Leagues;  // the lowest first
};

// What the player's league adds to some coins, and both together. As long as he is in none, it adds nothing.
std::int64_t LeagueBonus(std::int64_t coins, LeagueBenefitType type);
std::int64_t WithLeagueBonus(std::int64_t coins, LeagueBenefitType type);

}  // namespace Slots
