#include "game/backend/events/GSWeekOfWinsUtils.h"

#include "game/backend/events/AskBackend.h"
#include "game/backend/events/LogEventRequests.h"
#include "game/retention/week_of_wins/WelcomeBonusData.h"
#include "game/startup/state/GameState.h"

namespace Slots::GSWeekOfWinsUtils {
namespace {

using Services::GSData;

std::function<void(bool)> OnSuccess(std::function<void()> action) {
    return [action = std::move(action)](bool success) {
        if (success && action) action();
    };
}

}  // namespace

void CreateLapsedWeekOfWinsPlayer(std::function<void()> successAction) {
    AskBackend(LogEventRequest_DebugCreateWeekOfWins().Set_BonusType("lapsedPlayer"),
               OnSuccess(std::move(successAction)), [](const GSData& scriptData) {
                   TheGameState().UpdateWelcomeBonusData(
                       RecordOf<WelcomeBonusData>(scriptData.GetGSData("welcomeBonus")));
                   return true;
               });
}

void AdvanceWeekOfWinsDay(std::function<void()> successAction) {
    AskBackend(LogEventRequest_DebugAdvanceWeekOfWins(), OnSuccess(std::move(successAction)),
               [](const GSData&) {
                   if (const auto& week = TheGameState().WelcomeBonusData)
                       week->UpdateWelcomeBonusStartDate(week->StartDateTime() - std::chrono::days(1));
                   return true;
               });
}

void CheatWeekOfWinsSpinsRequired(std::int32_t requiredSpins, std::function<void()> successAction) {
    AskBackend(LogEventRequest_DebugCheatWeekOfWins().Set_RequiredSpins(requiredSpins),
               OnSuccess(std::move(successAction)), [requiredSpins](const GSData&) {
                   if (const auto& week = TheGameState().WelcomeBonusData)
                       week->UpdateCurrentDayWelcomeBonusRequiredSpins(requiredSpins);
                   return true;
               });
}

}  // namespace Slots::GSWeekOfWinsUtils
