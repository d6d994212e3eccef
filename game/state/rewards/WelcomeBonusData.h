#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/object/Clock.h"

namespace Slots {

struct WelcomeRewardData {
    std::string RewardType;   // "C": coins
    float RewardPercent = 0;  // of the day's bets: 0.05
};

// One day of the week of wins.
struct WelcomeBonusWeekData {
    enum class WelcomeBonusGiftStatus { None, Collected, Missed, Completed, Current, Future };

    bool IsComplete() const { return DaySpins >= DaySpinsRequired; }
    bool IsCollectable() const { return IsComplete() && !IsCollected; }
    float Progress() const { return IsComplete() ? 1 : float(DaySpins) / float(DaySpinsRequired); }
    std::int64_t CalculateReward() const;  // as shown before it is collected

    std::int32_t DaySpins = 0, DaySpinsRequired = 0;
    std::int64_t CoinIn = 0;  // bet on this day
    std::vector<WelcomeRewardData> Rewards;
    bool IsCollected = false;
};

// Seven days on each of which enough spins earn a gift, to be collected later in the week. Days are counted
// from 0, and begin at the hour at which the week began.
struct WelcomeBonusData {
    using GiftStatus = WelcomeBonusWeekData::WelcomeBonusGiftStatus;

    Engine::Instant StartDateTime() const;  // unreadable: the very first moment
    int GetCurrentDayIndex() const;         // below 0 before the week, 7 and more after it
    int GetCurrentDayIndexPlusOne() const { return GetCurrentDayIndex() + 1; }
    std::shared_ptr<WelcomeBonusWeekData> GetCurrentWelcomeBonusWeekData() const;  // none outside the week

    bool IsRewardReady() const;  // of a day before today
    bool HasADayToCollect() const { return GetCollectingDayIndex() >= 0; }
    bool HasCollectedAllDays() const;
    int GetCollectingDayIndex() const;  // the first; -1: none
    int GetCompletedDayIndex() const;   // the same; 0: none
    GiftStatus GetWelcomeBonusGiftStatus(int day) const;

    // ---- For developers ----

    void UpdateWelcomeBonusStartDate(Engine::Instant start);
    void UpdateCurrentDayWelcomeBonusRequiredSpins(std::int32_t requiredSpins);

    std::string StartDate;
    std::string BonusType;  // "newPlayer" or "lapsedPlayer"
    std::vector<std::shared_ptr<WelcomeBonusWeekData>> WeekData;
    bool DayCompleted = false;  // today's
};

// ---- What collecting brings ----

struct WelcomeBonusWrapper {
    std::shared_ptr<WelcomeBonusData> WelcomeBonus;
};
struct WelcomeBonusReward {
    std::string RewardType;  // "percentCoinIn": coins
    std::int64_t RewardValue = 0;
};
struct WelcomeBonusRewardData {
    std::vector<WelcomeBonusReward> Rewards;
};

}  // namespace Slots
