#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/object/Clock.h"

namespace Slots {

struct WelcomeRewardData {
    std::string RewardType;   // "C" for coins
    float RewardPercent = 0;  // a part of the day's bets, such as 0.05
};

// One day of the welcome bonus.
struct WelcomeBonusWeekData {
    enum class WelcomeBonusGiftStatus { None, Collected, Missed, Completed, Current, Future };

    bool IsComplete() const { return DaySpins >= DaySpinsRequired; }
    bool IsCollectable() const { return IsComplete() && !IsCollected; }
    float Progress() const { return IsComplete() ? 1 : float(DaySpins) / float(DaySpinsRequired); }
    std::int64_t CalculateReward() const;  // an estimate, shown until the backend pays the reward

    std::int32_t DaySpins = 0, DaySpinsRequired = 0;
    std::int64_t CoinIn = 0;  // the sum of this day's bets
    std::vector<WelcomeRewardData> Rewards;
    bool IsCollected = false;
};

// The welcome bonus lasts seven days. A day with enough spins earns a gift, which can be collected later in
// the week. Days are counted from 0, and start at the time of day at which the week has started.
struct WelcomeBonusData {
    using GiftStatus = WelcomeBonusWeekData::WelcomeBonusGiftStatus;

    Engine::Instant StartDateTime() const;  // `Engine::Instant{}` if the date is unreadable
    int GetCurrentDayIndex() const;         // negative before the week, 7 or more after it
    int GetCurrentDayIndexPlusOne() const { return GetCurrentDayIndex() + 1; }
    std::shared_ptr<WelcomeBonusWeekData> GetCurrentWelcomeBonusWeekData() const;  // null outside the week

    bool IsRewardReady() const;  // whether a day before today has a gift to collect
    bool HasADayToCollect() const { return GetCollectingDayIndex() >= 0; }
    bool HasCollectedAllDays() const;
    int GetCollectingDayIndex() const;  // the first day with a gift to collect; -1 if there is none
    int GetCompletedDayIndex() const;   // like `GetCollectingDayIndex`, but 0 if there is none
    GiftStatus GetWelcomeBonusGiftStatus(int day) const;

    // ---- For developers ----

    void UpdateWelcomeBonusStartDate(Engine::Instant start);
    void UpdateCurrentDayWelcomeBonusRequiredSpins(std::int32_t requiredSpins);

    std::string StartDate;
    std::string BonusType;  // "newPlayer" or "lapsedPlayer"
    std::vector<std::shared_ptr<WelcomeBonusWeekData>> WeekData;
    bool DayCompleted = false;  // whether today's spins are done
};

// ---- The reply to collecting a gift ----

struct WelcomeBonusWrapper {
    std::shared_ptr<WelcomeBonusData> WelcomeBonus;
};
struct WelcomeBonusReward {
    std::string RewardType;  // "percentCoinIn" for coins
    std::int64_t RewardValue = 0;
};
struct WelcomeBonusRewardData {
    std::vector<WelcomeBonusReward> Rewards;
};

}  // namespace Slots
