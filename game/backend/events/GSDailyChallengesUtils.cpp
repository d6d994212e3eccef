/*
 * Fetches the daily challenges, and lets developers trigger an update message. Neither request
 * sets `pays`, so nothing is settled if it fails.
 */
#include "game/backend/events/GSDailyChallengesUtils.h"

#include "engine/object/Log.h"
#include "game/backend/events/AskBackend.h"
#include "game/backend/events/LogEventRequests.h"
#include "game/core/json/JSON.h"
#include "game/state/rewards/DailyChallengesData.h"

namespace Slots::GSDailyChallengesUtils {

void GetDailyChallengesData(std::function<void(std::shared_ptr<DailyChallengesContainer>)> callback) {
    AskBackend(
        LogEventRequest_GetDailyChallenges(), std::move(callback), [](const Services::GSData& scriptData) {
            // A failed conversion is logged and becomes null. No refusal text is given, so if the
            // backend refuses, the callback gets null without a log entry from here.
            auto challenges = JSON::GetTemplatedTypeForJson<DailyChallengesContainer>(scriptData.Json());
            if (!challenges) Engine::LogError("Could not get daily challenges information.");
            return challenges ? std::make_shared<DailyChallengesContainer>(*std::move(challenges)) : nullptr;
        });
}

void RequestDailyChallengesMessage(
    std::function<void(std::shared_ptr<DailyChallengesUpdateContainer>)> callback, std::int64_t delay) {
    // The reply is ignored; nullptr becomes an empty pointer in the tuple that ReadAnswer builds.
    AskBackend(LogEventRequest_DebugSendDailyChallengeMessage().Set_Delay(delay), std::move(callback),
               [](const Services::GSData&) { return nullptr; });
}

}  // namespace Slots::GSDailyChallengesUtils
