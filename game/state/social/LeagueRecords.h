#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/object/Clock.h"

namespace Slots {

struct PlayerProfileCardData;

// A player's place in the weekly league.
struct LeagueData {
    std::string LeagueName() const;  // "Bronze"

    std::int32_t LeagueTier = 0;   // 0 is the lowest
    std::int32_t LeagueStars = 0;  // from 1 to the number of the tier's stars
    std::int32_t LeagueRank = 0;   // 1 is the top of the group
    std::int64_t LeaguePoints = 0;
    std::string LBShortCode;  // the short code of the group's board: "Bronze.1"
};

// A player in the list of a league.
struct PlayerProfileLeagueData {
    std::string DisplayName, UserName, AvatarURL, PlayerId;
    std::shared_ptr<PlayerProfileCardData> Card;
    std::shared_ptr<LeagueData> League;
};

// In the records below, `FeatureStatus` is 0 while the league runs, and 2 when the week is over.
using LeaguePlayers = std::vector<std::shared_ptr<PlayerProfileLeagueData>>;

struct LeagueBucketInfo {  // the group in which the player is ranked
    std::int32_t FeatureStatus = 0;
    bool IsOver = false;  // this is last week's, whose results the player has not been told yet
    LeaguePlayers Bucket;
};

struct GlobalRankingInfo {
    std::int32_t FeatureStatus = 0;
    LeaguePlayers LeadersDetail;  // the best first
};

// ---- The end of a week ----

struct LeagueEndReward {
    std::int32_t CoinRewardAmount = 0;  // 0 or less means no reward
};

struct LeagueStatus {
    Engine::Instant LeagueStartDateTime() const;  // `Engine::Instant{}` if the text is unreadable
    Engine::Instant LeagueEndDateTime() const;

    std::string LeagueType;  // where the player has finished, such as "Bronze.1"; may be empty
    std::string LeagueStartTime, LeagueEndTime;
    bool ShowNewPerkText = false;
};

struct LeagueEndInfo {
    std::int32_t FeatureStatus = 0;
    std::shared_ptr<LeagueEndReward> Reward;
    std::shared_ptr<Slots::LeagueStatus> LeagueStatus;
    LeaguePlayers LeagueBucket;
    bool NewBetTierUnlocked = false;
};

struct LeagueEndInfoContainer {
    std::shared_ptr<Slots::LeagueEndInfo> LeagueEndInfo;
};

}  // namespace Slots
