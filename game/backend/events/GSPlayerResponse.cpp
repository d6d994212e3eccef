#include "game/backend/events/GSPlayerResponse.h"

#include "game/backend/SlotsGSPlayerState.h"
#include "game/core/json/RecordType.h"
#include "services/backend/client/GSData.h"

namespace Slots {

RECORD(GSPlayerResponse, (), (player, balanceUpdates));

std::shared_ptr<GSPlayerResponse> TakeOverPlayer(const Services::GSData& scriptData) {
    const auto response = std::make_shared<GSPlayerResponse>();
    response->player = SlotsGSPlayerState::UpdatePlayerStateFromGameSparksResponse(scriptData);
    return response;
}

}  // namespace Slots
