#pragma once

#include <boost/describe/enum.hpp>

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Slots {

struct LeagueData;

// Sources of coins to which a league adds a bonus.
enum class LeagueBenefitType { HOURLY_BONUS, STORE_BONUS, GIFT_BONUS, DAILY_WHEEL_BONUS, VIDEO_AD_BONUS };
BOOST_DESCRIBE_ENUM(LeagueBenefitType, HOURLY_BONUS, STORE_BONUS, GIFT_BONUS, DAILY_WHEEL_BONUS,
                    VIDEO_AD_BONUS)

// Bonuses as parts of the original coins: 0.1 adds a tenth, 0 adds nothing.
struct LeagueTierBenefitsData {
    float Of(LeagueBenefitType type) const;

    float hourlyBonusCoins = 0, storeCoinBonus = 0, giftCoinBonus = 0, dailyWheelCoinBonus = 0,
          videoAdBonus = 0;
};

// A privilege that comes with a league, such as a faster spin or a nicer lobby.
struct LeaguePerk {
    static constexpr std::string_view LEAGUE_PERK_SUPER_SPIN = "spin_mode_super",
                                      LEAGUE_PERK_TURBO_SPIN = "spin_mode_turbo",
                                      LEAGUE_PERK_PREMIUM_LOBBY = "premium_lobby",
                                      LEAGUE_PERK_GOLD_EARLY_ACCESS = "gold_early_access",
                                      LEAGUE_PERK_COLLECT_ALL_GIFTS = "collect_all_gifts";

    std::string Name;  // one of the names above
    std::string DisplayName, FlavorText;
    bool Permanent = false;
    float Value = 0;  // the speed, if it is a spin mode
};

// A range of ranks that move up or down at the end of the week; 1 is the best rank.
struct LeagueTierMovementData {
    std::int32_t Positions = 0, RankStart = 0, RankEnd = 0;
};

// The benefits and rules of one star in a tier.
struct LeagueStarsData {
    int MoveUpRankRequirement() const;    // the last rank that moves up; -1 if none does
    int MoveDownRankRequirement() const;  // the first rank that moves down; -1 if none does

    float RankPayout = 0;
    LeagueTierBenefitsData Benefits;
    std::optional<std::vector<LeaguePerk>> Perks;
    std::vector<LeagueTierMovementData> MoveUp, MoveDown;
};

struct LeagueTierData {
    // The perks up to this star; 0 for all stars.
    std::vector<LeaguePerk> GetLeaguePerks(int starsCount) const;
    // Starts at 0; -1 if the tier doesn't have this perk.
    int GetStarIndexForPerk(std::string_view argPerkId) const;

    std::string Name;  // "Bronze"
    std::vector<LeagueStarsData> Stars;
};

// One star of a tier.
struct LeagueTierAndStarEnvelope {
    const Slots::LeagueTierData& LeagueTierData;
    int LeagueStarIndex;  // starts at 0
};

// The benefits of each place in the leagues. Whether the player takes part in them is decided by
// `LeaguesSettings`.
struct LeagueConfig {
    // The configuration that the backend had published at the first call; null before.
    static const LeagueConfig* Instance();

    // ---- Tiers, by their names ----

    // Null if there is no such tier.
    const LeagueTierData* GetTierDataByTierName(std::string_view tierName) const;
    int GetTierIndexByName(std::string_view tierName) const;  // -1 if there is no such tier
    // True for the player's own place and all lower ones.
    bool IsPlayerQualifiedForLeague(const LeagueData& argLeagueData, std::string_view leagueName,
                                    int starCount) const;
    bool IsCurrentLeagueTierAndStars(const LeagueData& argLeagueData, std::string_view leagueName,
                                     int starCount) const;

    // ---- Bonuses ----

    // The bonus of the lowest star that has one.
    float GetLeagueBenefits(std::string_view leagueName, LeagueBenefitType leagueBenefitType,
                            int starsCount) const;
    float GetLeagueBenefitsForPlayer(LeagueBenefitType leagueBenefitType) const;  // 0.1 adds a tenth
    // The tier whose pictures represent this bonus.
    std::string GetPlayerBenefitTier(LeagueBenefitType benefitType) const;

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
    // Rewrites their texts for this player: "Silver Tier Max Bet available after level 40".
    static void OverrideLeagueBetTier();
    static void ReplaceBetTierString(std::string_view perkName);
    static std::string GetLeagueMaxBetString(std::string_view perkName);

    std::vector<LeagueTierData> Leagues;  // the lowest first
};

// The bonus that the player's league adds to these coins, and the coins including it. Without a league the
// bonus is 0.
std::int64_t LeagueBonus(std::int64_t coins, LeagueBenefitType type);
std::int64_t WithLeagueBonus(std::int64_t coins, LeagueBenefitType type);

}  // namespace Slots
