/*
 * Building the object asks the backend for the lobby and passes the reply's script data to
 * TakeOverLobbyReply, so nothing is stored here. A missing response ends quietly, while one with
 * errors is logged.
 */
#include "game/backend/data_retrieval/GameSparksLobbyTileInformation.h"

#include <stdexcept>

#include "engine/object/Log.h"
#include "game/backend/events/AskBackend.h"
#include "game/backend/events/LobbyReply.h"
#include "game/backend/events/LogEventRequests.h"

namespace Slots {

GameSparksLobbyTileInformation::GameSparksLobbyTileInformation() {
    // The callback captures nothing, so it does not need this object to exist when the answer
    // arrives.
    GSUtils::SendGSRequest(LogEventRequest_EnterLobby(), [](const Services::LogEventResponse* response) {
        if (!response) return;
        if (!response->HasErrors()) return TakeOverLobbyReply(response->ScriptData());
        Engine::LogError(
            "GameSparks 'EnterLobby' request error! Look at 'GameSparksLobbyTileInformation'! The Error "
            "is:\n" +
            response->Errors().Json());
    });
}

void GameSparksLobbyTileInformation::KeepsNoMachines() {
    throw std::logic_error("not implemented: the machines are the ILobbyInformation's");
}

}  // namespace Slots
