/*
 * Collects the lobby's free coins and brings the bonus timer and the reminders up to date from the
 * reply, before the callback runs.
 */
#include "game/backend/events/GSLobbyCoinUtils.h"

#include "engine/object/Log.h"
#include "game/backend/events/AskBackend.h"
#include "game/backend/events/LogEventRequests.h"
#include "game/state/GameState.h"
#include "game/state/player/SlotsGSPlayerState.h"

namespace Slots {

void GSLobbyCoinUtils::CollectLobbyCoin(
    std::function<void(std::shared_ptr<GSPlayerResponse>, bool, float)> callback) {
    AskBackend(LogEventRequest_CollectLobbyCoins(), std::move(callback),
               [](const Services::GSData& scriptData) {
                   // Has to come first: the timer below is read from the player state that this
                   // call makes current. The result is never null, so a null reward in the
                   // callback means failure.
                   const auto reward = TakeOverPlayer(scriptData);
                   TheGameState().TimeSinceLastBonusTimer =
                       SlotsGSPlayerState::CurPlayerState->GetNextHourlyBonusCollectionTime();
                   GameState::RemindersChanged();
                   return std::tuple(reward, scriptData.GetBoolean("v4vcAvailable").value_or(false),
                                     scriptData.GetFloat("v4vcMultiplier").value_or(0));
               },
               {.pays = true});
}

// Has the signature that CollectLobbyCoin expects, so it can be passed there directly.
void GSLobbyCoinUtils::CollectLobbyCoinCallback(std::shared_ptr<GSPlayerResponse> response, bool, float) {
    if (!response) Engine::LogError("CollectLobby Call failed");
}

}  // namespace Slots
