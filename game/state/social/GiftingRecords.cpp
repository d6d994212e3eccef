/*
 * Describes gifts and their settings for JSON, reads the settings from the global data, and orders
 * gifts by time. Both `Read` methods return a copy, so changing the result doesn't change the
 * global data.
 */
#include "game/state/social/GiftingRecords.h"

#include <algorithm>

#include "game/core/device/PerformanceDetection.h"
#include "game/core/json/RecordType.h"
#include "game/core/text/Parse.h"
#include "game/state/GlobalData.h"

namespace Slots {

RECORD(FriendGiftData, (), (id, collected, senderName, senderProfileUrl, timeSent, coins));
RECORD(SendableFriendData, (), (fbId, profilePic, displayName));
RECORD(GiftingData, (),
       (giftsAvailable, canRedeemVavur, sendGiftsFriendsLimit, totalFriends, sendableFriends, gifts));
RECORD(GiftingDataContainer, (), (giftData));
RECORD(GiftingConfig, (), (enabled, friendGiftsCollectLimit, giftingSendText, giftingInviteText));
RECORD(FriendPickerConfig, (),
       (inviteDefaultSelected, sendGiftsDefaultSelected, slowFriendsLimit, normalFriendsLimit));

GiftingConfig GiftingConfig::Read() {
    const auto config = GlobalData::Instance()->GetData<GiftingConfig>(GlobalData::s_GiftingConfig);
    // Without an entry in the global data, the defaults of the struct apply.
    return config ? *config : GiftingConfig();
}

FriendPickerConfig FriendPickerConfig::Read() {
    const auto config = GlobalData::Instance()->GetData<FriendPickerConfig>(GlobalData::s_FriendPickerConfig);
    return config ? *config : FriendPickerConfig();
}

// A device rated as slow gets its own limit; any other rating gets the normal one.
std::int32_t FriendPickerConfig::GetFriendsLimit() const {
    const bool isSlow = PerformanceDetection::Instance()->GetDevicePerformance() == DevicePerformance::Slow;
    return isSlow ? slowFriendsLimit : normalFriendsLimit;
}

// An unreadable time gives `Engine::Instant{}`.
Engine::Instant FriendGiftData::GetDateTime() const { return GameUtils::ParseDateTime(timeSent, {}); }

// Newest first, with gifts of the same time in their old order. The list is a copy, so `gifts`
// keeps its order, but its pointers lead to the same gifts.
std::vector<std::shared_ptr<FriendGiftData>> GiftingData::SortedAllFriendsGiftData() const {
    auto sorted = gifts;
    std::ranges::stable_sort(sorted, std::ranges::greater(),
                             [](const auto& gift) { return gift->GetDateTime(); });
    return sorted;
}

}  // namespace Slots
