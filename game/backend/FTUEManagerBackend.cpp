#include "game/analytics/AnalyticsDispatcher.h"
#include "game/backend/events/GSFTUEUtils.h"
#include "game/state/player/FTUEManager.h"

// Steps of the tutorial that are reported to the backend and the analytics.
namespace Slots {

void FTUEManager::EnteredMachine() {
    if (FunnelMachineId().empty()) return;
    AnalyticsDispatcher::Dispatch(AnalyticsDispatcher::CreateFTUEEvent("EnterMachine", "", "", "1"));
    NextFTUEPayload();
}

void FTUEManager::FinishFTUE() {
    AnalyticsDispatcher::Dispatch(AnalyticsDispatcher::CreateFTUEEvent("Exit", "", "", "1"));
    GSFTUEUtils::ClientFTUEComplete({});
}

}  // namespace Slots
