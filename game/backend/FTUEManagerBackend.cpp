#include "game/analytics/AnalyticsDispatcher.h"
#include "game/backend/events/GSFTUEUtils.h"
#include "game/state/player/FTUEManager.h"

// The steps of the tutorial of which others are told.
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
