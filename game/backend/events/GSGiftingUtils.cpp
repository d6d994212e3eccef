/*
 * Loads, collects and sends gifts through the backend. The loaded gifts live in the current player
 * state, and GetGiftingData replaces them as a whole; resetting ends in such a load, while
 * collecting and sending do not start one.
 */
#include "game/backend/events/GSGiftingUtils.h"

#include "game/backend/events/AskBackend.h"
#include "game/backend/events/LogEventRequests.h"
#include "game/state/player/Credit.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/state/social/GiftingRecords.h"

namespace Slots::GSGiftingUtils {

using Services::GSData;

void GetGiftingData(std::function<void(bool)> callback) {
    AskBackend(LogEventRequest_GetGiftingData(), std::move(callback), [](const GSData& scriptData) {
        const auto gifts = RecordOf<GiftingData>(scriptData.GetGSData("giftData"));
        const auto& player = SlotsGSPlayerState::CurPlayerState;
        // Both are needed before anything is stored, so a reply without gifts leaves the old ones
        // in place.
        if (!gifts || !player) return false;
        player->giftingData = gifts;
        return true;
    });
}

void ResetGiftingData(std::function<void(bool)> callback) {
    // After a successful reset the duty to call back passes to GetGiftingData, so the callback
    // reports the result of the load and still runs only once. It may be empty there too, hence
    // the check only in the last branch.
    AskBackend(LogEventRequest_DebugResetGiftData(),
               std::function([callback = std::move(callback)](bool success) {
                   if (success)
                       GetGiftingData(callback);
                   else if (callback)
                       callback(false);
               }),
               Success);
}

void CollectGiftData(const FriendGiftData& gift, std::function<void(std::optional<std::int64_t>)> callback) {
    AskBackend(LogEventRequest_CollectGiftData().Set_GiftRecordId(gift.id), std::move(callback),
               [](const GSData& scriptData) -> std::optional<std::int64_t> {
                   const GSData result = scriptData.GetGSData("result");
                   // `value` throws if the member is missing; the account is then settled.
                   if (!result.GetBoolean("success").value()) return std::nullopt;
                   // Read before crediting, so that a reply without a payout throws while no coins
                   // have been added. A payout of 500 credits 500 coins and hands 500 to the
                   // callback.
                   const std::int64_t payout = result.GetInt("payout").value();
                   Credit({.coins = payout});
                   return payout;
               },
               {.pays = true});
}

void SendGiftData(const std::optional<std::vector<std::string>>& facebookIds,
                  std::function<void(bool)> callback) {
    LogEventRequest_SendGiftData request;
    // Without a list the request has no ids at all, whereas an empty list is still sent as a list.
    if (facebookIds) request.Set_FbIds(ToJson(*facebookIds, {.indented = false}));
    AskBackend(request.Set_SendToAllFriends(0), std::move(callback), Success);
}

}  // namespace Slots::GSGiftingUtils
