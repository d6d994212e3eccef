#include "game/identity/PlayerStateSync.h"

#include "game/backend/SlotsGSPlayerState.h"
#include "game/backend/SlotsGlobals.h"
#include "game/backend/events/GSPlayerStateUtils.h"
#include "game/startup/state/GameState.h"
#include "game/startup/state/ServerDateTime.h"
#include "services/backend/client/GSData.h"

namespace Slots {

bool TakeOverPlayerState(const Services::GSData& playerData) {
    GSPlayerStateUtils::UpdatePlayerState(playerData);
    const auto player = SlotsGSPlayerState::CurPlayerState;
    if (!playerData || !player || !TheGameState().SyncWithUserInfoFromServerGS(*player)) return false;
    ServerDateTime::Instance().SetOffset(player->GetServerTime());
    SlotsGlobals::RecordAnalyticsSessionBalance = true;
    SlotsGlobals::PreviousSessionEndingBalance = player->Coins;
    return true;
}

}  // namespace Slots
