#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace Slots {

// A task for today. The backend counts the progress.
struct DailyChallengesDetails {
    std::string challengeKey;  // its kind: "SPINMACHINE"
    std::string title, description;
    std::int64_t coinReward = 0, xpReward = 0, vipPointsReward = 0;
    std::int64_t currentProgress = 0, goal = 0;
    std::string imgShortCode, imageUrl;
    std::string navigate;  // the machine that it is about; empty: none
    std::int64_t tier = 0;
    std::int64_t leagueReward = 0;
    std::int32_t leagueRank = 0;  // 0: not shown
};
using DailyChallengesList = std::vector<std::shared_ptr<DailyChallengesDetails>>;

struct DailyChallengesData {
    std::string expirationDate;
    DailyChallengesList dailyChallenges;
};
struct DailyChallengesContainer {
    std::shared_ptr<DailyChallengesData> dailyChallengesData;
};

// ---- What the backend pushes after progress ----

struct CompletedChallenge {
    std::shared_ptr<DailyChallengesDetails> completedChallenge;
    std::shared_ptr<DailyChallengesDetails> newChallenge;  // in its place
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
