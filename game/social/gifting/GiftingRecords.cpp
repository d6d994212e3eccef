/*
 * Registers the fields of the gifting records with the JSON record code, and sorts gifts by the
 * moment read from their time text.
 */
#include "game/social/gifting/GiftingRecords.h"

#include <algorithm>

#include "game/core/json/RecordType.h"
#include "game/core/text/Parse.h"

namespace Slots {

RECORD(FriendGiftData, (), (id, collected, senderName, senderProfileUrl, timeSent, coins));
RECORD(SendableFriendData, (), (fbId, profilePic, displayName));
RECORD(GiftingData, (),
       (giftsAvailable, canRedeemVavur, sendGiftsFriendsLimit, totalFriends, sendableFriends, gifts));
RECORD(GiftingDataContainer, (), (giftData));

Engine::Instant FriendGiftData::GetDateTime() const { return GameUtils::ParseDateTime(timeSent, {}); }

std::vector<std::shared_ptr<FriendGiftData>> GiftingData::SortedAllFriendsGiftData() const {
    // A copy is sorted, so gifts keeps its own order.
    auto sorted = gifts;
    // Stable: gifts sent at the same moment stay in their order in gifts.
    std::ranges::stable_sort(sorted, std::ranges::greater(),
                             [](const auto& gift) { return gift->GetDateTime(); });
    return sorted;
}

}  // namespace Slots
