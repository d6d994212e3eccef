/*
 * Applies a reward reply to the player and sums up the outcome for the caller.
 */
#include "game/backend/events/GSPlayerResponse.h"

#include "game/core/json/RecordType.h"
#include "game/state/player/Credit.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "services/backend/client/GSData.h"

namespace Slots {

// `coinsAwarded` is not among the record's members; TakeOverPlayer fills it in.
RECORD(GSPlayerResponse, (), (player, balanceUpdates));

std::shared_ptr<GSPlayerResponse> TakeOverPlayer(const Services::GSData& scriptData) {
    const auto response = std::make_shared<GSPlayerResponse>();
    // A copy, not a reference: it keeps the old state alive, so a new one cannot have the same
    // address and the comparison below is reliable.
    const auto before = SlotsGSPlayerState::CurPlayerState;
    response->coinsAwarded = CreditReply(scriptData).value_or(0);
    if (SlotsGSPlayerState::CurPlayerState != before) response->player = SlotsGSPlayerState::CurPlayerState;
    return response;
}

}  // namespace Slots
