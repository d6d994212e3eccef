/*
 * Sends two debug requests that change the player's friends and calls back only when they succeed.
 */
#include "game/backend/data_retrieval/GameSparksFriendInformation.h"

#include "game/backend/events/AskBackend.h"
#include "game/backend/events/LogEventRequests.h"
#include "game/state/player/SlotsGSPlayerState.h"

namespace Slots::GameSparksFriendInformation {

// Adapts a callback without arguments to one that takes a bool. On false it does nothing, so a
// caller who waits for the callback hears nothing of a failure; an empty callback is allowed.
static std::function<void(bool)> IfDone(std::function<void()> callback) {
    return [callback = std::move(callback)](bool isDone) {
        if (isDone && callback) callback();
    };
}

void DebugAddRandomPlayersAsFriends(int argFriendCount, std::function<void()> argCallback) {
    AskBackend(
        LogEventRequest_DebugAddRandomFriends().Set_PlayerCount(argFriendCount).Set_PlayerId(OwnPlayerId()),
        IfDone(std::move(argCallback)), Success);
}

void DebugClearFriends(std::function<void()> argCallback) {
    AskBackend(LogEventRequest_DebugClearFriends(), IfDone(std::move(argCallback)), Success);
}

}  // namespace Slots::GameSparksFriendInformation
