#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace Slots {

// One of today's tasks. The backend counts the progress.
struct DailyChallengesDetails {
    std::string challengeKey;  // the kind of task: "SPINMACHINE"
    std::string title, description;
    std::int64_t coinReward = 0, xpReward = 0, vipPointsReward = 0;
    std::int64_t currentProgress = 0, goal = 0;
    std::string imgShortCode, imageUrl;
    std::string navigate;  // the machine to play, if the task needs a certain one
    std::int64_t tier = 0;
    std::int64_t leagueReward = 0;
    std::int32_t leagueRank = 0;  // 0 if it is not shown
};
using DailyChallengesList = std::vector<std::shared_ptr<DailyChallengesDetails>>;

struct DailyChallengesData {
    std::string expirationDate;
    DailyChallengesList dailyChallenges;
};
struct DailyChallengesContainer {
    std::shared_ptr<DailyChallengesData> dailyChallengesData;
};

// ---- Messages from the backend about progress ----

struct CompletedChallenge {
    std::shared_ptr<DailyChallengesDetails> completedChallenge;
    std::shared_ptr<DailyChallengesDetails> newChallenge;  // replaces the completed one
};
struct DailyChallengesUpdateData {
    std::vector<CompletedChallenge> completedChallenges;
    DailyChallengesList updatedChallenges;
    std::int64_t coinBalance = 0, xpBalance = 0, vipPointsBalance = 0;
    std::int32_t leagueRank = 0;
};
struct DailyChallengesUpdateContainer {
    std::string scriptClass;
    std::shared_ptr<DailyChallengesUpdateData> data;
    std::string extCode, messageId;
    bool notification = false;
    std::string playerId, summary, title;
};

}  // namespace Slots
