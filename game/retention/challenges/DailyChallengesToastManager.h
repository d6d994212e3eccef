#pragma once

#include <memory>

namespace Slots {

struct DailyChallengesContainer;

// Tells the player of daily challenges, each in a toast of its own.
class DailyChallengesToastManager {
public:
    static DailyChallengesToastManager& Instance() {
        static DailyChallengesToastManager manager;
        return manager;
    }

    void ShowAllDailyChallengesAsToasts(std::shared_ptr<DailyChallengesContainer> /*challenges*/) {}
};

}  // namespace Slots
