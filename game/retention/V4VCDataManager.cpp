/*
 * Passes the question whether a video can be watched on to the backend helper, and works out from
 * past viewings how long the player has to wait.
 */
#include "game/retention/V4VCDataManager.h"

#include "game/backend/events/GSV4VCUtils.h"
#include "game/platform_services/SlotsUtils.h"
#include "game/startup/state/GlobalData.h"
#include "game/startup/state/ServerDateTime.h"
#include "game/store/V4VCData.h"

namespace Slots {

V4VCDataManager& V4VCDataManager::Instance() {
    static V4VCDataManager manager;
    return manager;
}

void V4VCDataManager::Load() {}

void V4VCDataManager::CanWatchV4VC(
    V4VCSource source, std::function<void(std::shared_ptr<GSV4VCUtils::IsV4VCAvailableResponse>)> callback) {
    GSV4VCUtils::isV4VCAvailable(source, std::move(callback));
}

std::string V4VCDataManager::GetTimeWhenReady(const std::vector<Engine::Instant>& watchedTimes) const {
    // Without viewings there is nothing to wait for, and the minimum below needs at least one
    // element.
    if (watchedTimes.empty()) return "";
    const auto rules = GlobalData::Instance()->GetData<V4VCData>(GlobalData::s_Store_NewData_V4VC);
    // The oldest viewing recharges first. After viewings at 12:00 and 12:20 and with a recharge of
    // 3600 seconds, the next video is ready at 13:00. Without rules, the recharge counts as 0.
    const auto ready =
        *std::ranges::min_element(watchedTimes) + std::chrono::seconds(rules ? rules->RechargeSeconds : 0);
    return SlotsUtils::TimeRemainingText(ready - ServerDateTime::Instance().Now());
}

}  // namespace Slots
