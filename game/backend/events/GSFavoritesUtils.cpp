/*
 * Asks the backend to flip a machine's favourite mark or the lobby's favourites view. Neither
 * request carries the wanted value: the new one is read from the reply.
 */
#include "game/backend/events/GSFavoritesUtils.h"

#include "game/backend/events/AskBackend.h"
#include "game/backend/events/LogEventRequests.h"
#include "game/state/GameState.h"
#include "game/state/machines/MachineProfile.h"
#include "game/state/player/SlotsGSPlayerState.h"

namespace Slots::GSFavoritesUtils {

using Services::GSData;

void ToggleFavoriteMachine(const std::string& machineName, std::function<void(bool, bool)> callback) {
    const auto& current = TheGameState().CurrentMachineProfile;  // null in the lobby
    // This looks at the machine the player is in, not at `machineName`. If that one cannot be
    // played, no request goes out and the callback runs before this function returns.
    if (current && !current->CanPlay()) {
        if (callback) callback(false, false);
        return;
    }
    AskBackend(LogEventRequest_ToggleFavoriteMachine().Set_MachineName(machineName), std::move(callback),
               [](const GSData& scriptData) {
                   // The pair fills the callback's two arguments. A reply without the status gives
                   // (true, false): it worked, and the machine is no favourite.
                   return std::tuple(true, scriptData.GetBoolean("favoriteStatus").value_or(false));
               },
               {.refusal = "ToggleFavoriteMachine GS responsed ERROR : ",
                .retry = std::make_shared<GSRequestErrorRetry>()});
}

void ToggleFavoriteView(std::function<void(bool)> callback) {
    AskBackend(LogEventRequest_ToggleFavoritesMode(), std::move(callback),
               [](const GSData& scriptData) {
                   // Without a player state when the reply arrives, the flag is dropped.
                   if (const auto& player = SlotsGSPlayerState::CurPlayerState)
                       player->isFavoriteView = scriptData.GetBoolean("isFavoriteView").value_or(false);
                   return true;
               },
               {.refusal = "ToggleFavoriteView GS responsed ERROR : ",
                .retry = std::make_shared<GSRequestErrorRetry>()});
}

}  // namespace Slots::GSFavoritesUtils
