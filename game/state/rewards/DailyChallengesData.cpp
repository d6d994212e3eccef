/*
 * Describes the daily challenges for JSON, in two trees that share `DailyChallengesDetails`: the
 * day's list, and the backend's messages about progress.
 */
#include "game/state/rewards/DailyChallengesData.h"

#include "game/core/json/RecordType.h"

namespace Slots {

RECORD(DailyChallengesDetails, (),
       (challengeKey, title, description, coinReward, xpReward, vipPointsReward, currentProgress, goal,
        imgShortCode, imageUrl, navigate, tier, leagueReward, leagueRank));
RECORD(DailyChallengesData, (), (expirationDate, dailyChallenges));
RECORD(DailyChallengesContainer, (), (dailyChallengesData));
// Both members are whole challenges, so the replacement arrives with its own goal and rewards.
RECORD(CompletedChallenge, (), (completedChallenge, newChallenge));
RECORD(DailyChallengesUpdateData, (),
       (completedChallenges, updatedChallenges, coinBalance, xpBalance, vipPointsBalance, leagueRank));
RECORD(DailyChallengesUpdateContainer, (),
       (scriptClass, data, extCode, messageId, notification, playerId, summary, title));

}  // namespace Slots
