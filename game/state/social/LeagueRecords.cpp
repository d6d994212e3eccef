/*
 * Lists the members of the league records and derives a few values from their texts. Names and
 * times are worked out at each call, so they follow changes to the stored strings.
 */
#include "game/state/social/LeagueRecords.h"

#include "game/core/json/RecordType.h"
#include "game/core/text/Parse.h"

namespace Slots {

RECORD(LeagueData, (), (LeagueTier, LeagueStars, LeagueRank, LeaguePoints, LBShortCode));
RECORD(PlayerProfileLeagueData, (), (DisplayName, UserName, AvatarURL, PlayerId, Card, League));
RECORD(LeagueBucketInfo, (), (FeatureStatus, IsOver, Bucket));
RECORD(GlobalRankingInfo, (), (FeatureStatus, LeadersDetail));
RECORD(LeagueEndReward, (), (CoinRewardAmount));
RECORD(LeagueStatus, (), (LeagueType, LeagueStartTime, LeagueEndTime, ShowNewPerkText));
RECORD(LeagueEndInfo, (), (FeatureStatus, Reward, LeagueStatus, LeagueBucket, NewBetTierUnlocked));
RECORD(LeagueEndInfoContainer, (), (LeagueEndInfo));

// "Bronze.1" gives "Bronze"; a code without a dot is returned whole, and an empty one stays empty.
std::string LeagueData::LeagueName() const { return LBShortCode.substr(0, LBShortCode.find('.')); }

Engine::Instant LeagueStatus::LeagueStartDateTime() const {
    // The second argument is the result for unreadable text.
    return GameUtils::ParseDateTime(LeagueStartTime, {});
}
Engine::Instant LeagueStatus::LeagueEndDateTime() const {
    return GameUtils::ParseDateTime(LeagueEndTime, {});
}

}  // namespace Slots
