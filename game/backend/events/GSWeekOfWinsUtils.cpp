/*
 * Collects the gifts of the week of wins, and lets developers create, advance or ease such a week.
 * Collecting replaces the week in the game state, credits the coins and reports to the analytics
 * before the caller hears of it. The developers' functions change the same week in the game state,
 * either from the reply or by repeating the change locally.
 */
#include "game/backend/events/GSWeekOfWinsUtils.h"

#include "game/analytics/AnalyticsDispatcher.h"
#include "game/backend/events/AskBackend.h"
#include "game/backend/events/LogEventRequests.h"
#include "game/state/GameState.h"
#include "game/state/player/Credit.h"
#include "game/state/rewards/WelcomeBonusData.h"

namespace Slots::GSWeekOfWinsUtils {
namespace {

using Services::GSData;

// Adapts an action without arguments to the bool callback that AskBackend is given here. A failure
// is dropped silently, and an empty action is allowed.
std::function<void(bool)> OnSuccess(std::function<void()> action) {
    return [action = std::move(action)](bool success) {
        if (success && action) action();
    };
}

std::tuple<std::shared_ptr<WelcomeBonusRewardData>, int> TakeCollectedGift(const GSData& scriptData) {
    // Days count from 0, so 6 is the seventh.
    constexpr int kLastDay = 6;
    const GSData collected = scriptData.GetGSData("welcomeBonus");
    const auto rewards = RecordOf<WelcomeBonusRewardData>(collected);
    const auto week = RecordOf<WelcomeBonusData>(collected.GetGSData("WelcomeBonus"));
    // Leaves before the state, the coins or the analytics are touched.
    if (!week) throw std::runtime_error("the reply has no week of wins");
    GameState& state = TheGameState();
    // Must be read before UpdateWelcomeBonusData, because the new week already counts this gift as
    // collected. Without an old week the day is -1.
    const int day = state.WelcomeBonusData ? state.WelcomeBonusData->GetCollectingDayIndex() : -1;
    state.UpdateWelcomeBonusData(week);
    const std::int64_t coins = CreditReply(scriptData).value_or(0);
    // Needs both the old day and the new week: after day 6, with all days collected, two events
    // are sent. After day 3 with 500 coins, just the one below is sent, with 500 and 3.
    if (day == kLastDay && week->HasCollectedAllDays())
        AnalyticsDispatcher::Dispatch(AnalyticsDispatcher::CreateBasicEvent("welcomeBonusComplete"));
    AnalyticsDispatcher::Dispatch(AnalyticsDispatcher::CreateWeekOfWinsCollectEvent(coins, day));
    return {rewards, day};
}

}  // namespace

void CollectWeekOfWinsBonus(
    std::function<void(std::shared_ptr<WelcomeBonusRewardData>, int dayIndex)> callback) {
    AskBackend(LogEventRequest_CollectWeekOfWinsBonus(), std::move(callback), TakeCollectedGift,
               {.pays = true});
}

void CreateLapsedWeekOfWinsPlayer(std::function<void()> successAction) {
    AskBackend(LogEventRequest_DebugCreateWeekOfWins().Set_BonusType("lapsedPlayer"),
               OnSuccess(std::move(successAction)), [](const GSData& scriptData) {
                   // This reply brings the new week along, so it replaces the local one, unlike in
                   // the two functions below.
                   TheGameState().UpdateWelcomeBonusData(
                       RecordOf<WelcomeBonusData>(scriptData.GetGSData("welcomeBonus")));
                   return true;
               });
}

void AdvanceWeekOfWinsDay(std::function<void()> successAction) {
    AskBackend(LogEventRequest_DebugAdvanceWeekOfWins(), OnSuccess(std::move(successAction)),
               [](const GSData&) {
                   // The reply isn't used. Moving the start back by a day has the same effect
                   // locally: a start on the 10th becomes the 9th, so today is one day further
                   // into the week. Without a week nothing changes, but the action still runs.
                   if (const auto& week = TheGameState().WelcomeBonusData)
                       week->UpdateWelcomeBonusStartDate(week->StartDateTime() - std::chrono::days(1));
                   return true;
               });
}

void CheatWeekOfWinsSpinsRequired(std::int32_t requiredSpins, std::function<void()> successAction) {
    AskBackend(LogEventRequest_DebugCheatWeekOfWins().Set_RequiredSpins(requiredSpins),
               OnSuccess(std::move(successAction)), [requiredSpins](const GSData&) {
                   // Repeats the change on the local week, since the reply isn't read; the number
                   // is captured by value because the reply comes later.
                   if (const auto& week = TheGameState().WelcomeBonusData)
                       week->UpdateCurrentDayWelcomeBonusRequiredSpins(requiredSpins);
                   return true;
               });
}

}  // namespace Slots::GSWeekOfWinsUtils
