/*
 * Passes a backend reply into the current player state, then from there into the game state, and
 * touches the ads data, the clock and the session balance only after that sync has succeeded.
 */
#include "game/identity/PlayerStateSync.h"

#include "game/backend/events/GSPlayerStateUtils.h"
#include "game/platform_services/ads/V4VCDataManager.h"
#include "game/state/GameState.h"
#include "game/state/ServerDateTime.h"
#include "game/state/SlotsGlobals.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "services/backend/client/GSData.h"

namespace Slots {

bool TakeOverPlayerState(const Services::GSData& playerData) {
    GSPlayerStateUtils::UpdatePlayerState(playerData);
    const auto player = SlotsGSPlayerState::CurPlayerState;
    // The order of the tests matters: the sync dereferences the player, so the null check comes
    // first.
    if (!playerData || !player || !TheGameState().SyncWithUserInfoFromServerGS(*player)) return false;
    V4VCDataManager::Instance().Load();
    ServerDateTime::Instance().SetOffset(player->GetServerTime());
    SlotsGlobals::RecordAnalyticsSessionBalance = true;
    SlotsGlobals::PreviousSessionEndingBalance = player->Coins;
    return true;
}

}  // namespace Slots
