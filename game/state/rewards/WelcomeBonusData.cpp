/*
 * Describes the welcome bonus for JSON and derives the state of its days from the start date, the
 * server's time and the spins. `GetCurrentDayIndex` gives today's place in `WeekData`, and
 * `GetCollectingDayIndex` the first gift still open. The other questions are answered from these
 * two and the flags of the days, and nothing is cached, so a changed date or spin count takes
 * effect at once.
 */
#include "game/state/rewards/WelcomeBonusData.h"

#include <algorithm>
#include <cmath>

#include "game/core/json/RecordType.h"
#include "game/core/text/Format.h"
#include "game/core/text/Parse.h"
#include "game/state/ServerDateTime.h"

namespace Slots {

RECORD(WelcomeRewardData, (), (RewardType, RewardPercent));
RECORD(WelcomeBonusWeekData, (), (DaySpins, DaySpinsRequired, CoinIn, Rewards, IsCollected));
RECORD(WelcomeBonusData, (), (StartDate, BonusType, WeekData, DayCompleted));
RECORD(WelcomeBonusWrapper, (), (WelcomeBonus));
RECORD(WelcomeBonusReward, (), (RewardType, RewardValue));
RECORD(WelcomeBonusRewardData, (), (Rewards));

// Rewards of types other than "C" are skipped. Each part is rounded by itself before it is added:
// 0.05 of 1025 is 51.25 and gives 51 coins.
std::int64_t WelcomeBonusWeekData::CalculateReward() const {
    std::int64_t coins = 0;
    for (const auto& reward : Rewards)
        if (reward.RewardType == "C") coins += std::llrint(double(reward.RewardPercent * float(CoinIn)));
    return coins;
}

Engine::Instant WelcomeBonusData::StartDateTime() const { return GameUtils::ParseDateTime(StartDate, {}); }

int WelcomeBonusData::GetCurrentDayIndex() const {
    // Counts whole periods of 24 hours, not calendar days: 50 hours after the start it is day 2.
    return int((ServerDateTime::Instance().Now() - StartDateTime()) / std::chrono::days(1));
}

std::shared_ptr<WelcomeBonusWeekData> WelcomeBonusData::GetCurrentWelcomeBonusWeekData() const {
    const int today = GetCurrentDayIndex();
    return today >= 0 && today < std::ssize(WeekData) ? WeekData[today] : nullptr;
}

bool WelcomeBonusData::IsRewardReady() const {
    const int day = GetCollectingDayIndex();
    // Looking at the first open gift is enough: if that one is not before today, no later one is.
    return day >= 0 && day < GetCurrentDayIndex();
}

bool WelcomeBonusData::HasCollectedAllDays() const {
    // Also true if `WeekData` is empty.
    return std::ranges::all_of(WeekData, [](const auto& day) { return day->IsCollected; });
}

int WelcomeBonusData::GetCollectingDayIndex() const {
    const auto day = std::ranges::find_if(WeekData, [](const auto& one) { return one->IsCollectable(); });
    return day == WeekData.end() ? -1 : int(day - WeekData.begin());
}

int WelcomeBonusData::GetCompletedDayIndex() const { return std::max(0, GetCollectingDayIndex()); }

WelcomeBonusData::GiftStatus WelcomeBonusData::GetWelcomeBonusGiftStatus(int day) const {
    const int today = GetCurrentDayIndex();
    // Today and later days are answered before `WeekData` is read. For a past day outside the
    // list, `at` throws.
    if (day >= today) return day == today ? GiftStatus::Current : GiftStatus::Future;
    const auto& past = *WeekData.at(day);
    if (!past.IsComplete()) return GiftStatus::Missed;
    return past.IsCollected ? GiftStatus::Collected : GiftStatus::Completed;
}

void WelcomeBonusData::UpdateWelcomeBonusStartDate(Engine::Instant start) { StartDate = ToText(start, "o"); }

void WelcomeBonusData::UpdateCurrentDayWelcomeBonusRequiredSpins(std::int32_t requiredSpins) {
    if (const auto today = GetCurrentWelcomeBonusWeekData()) today->DaySpinsRequired = requiredSpins;
}

}  // namespace Slots
