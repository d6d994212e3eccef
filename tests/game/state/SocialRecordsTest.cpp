/*
 * Reads the records behind profiles, inventory, friends and gifts from JSON texts and checks their
 * members and the small questions they answer. The club search goes the other way, from a record
 * to the request that is sent. The tests share no state and need no running backend, because each
 * one builds its record from a literal.
 */
#include <gmock/gmock.h>

#include "game/backend/data_retrieval/InboxRecords.h"
#include "game/core/json/Record.h"
#include "game/state/player/InventoryRecords.h"
#include "game/state/player/ProfileRecords.h"
#include "game/state/social/ClubRecords.h"
#include "game/state/social/FriendRecords.h"
#include "game/state/social/GiftingRecords.h"
#include "services/backend/client/GSData.h"

namespace Slots {
namespace {

// The backend uses other names than the members have.
TEST(SocialRecords, AProfileIsReadAsTheBackendSendsIt) {
    const auto profile = FromJson<PlayerProfileResponse>(R"({"playerProfile": {
        "card": {"displayName": "Ada", "avatar": "ProfileImg_Default", "ring": "No_Ring", "PLAYERID": "1", "ringRotates": true},
        "profile": {"gender": "Female", "ageRange": "unspecified"}, "playerLevel": 7, "playerXP": 120, "nextLevelXP": 500,
        "coins": 5000000000, "league": null, "statistics": [{"id": "s", "name": "Spins", "valueType": "number", "value": 12}],
        "metadata": {"ageRangeTypes": [{"type": "a", "value": "b"}]}}})")
                             .playerProfile;
    ASSERT_TRUE(profile);
    EXPECT_EQ(profile->PlayerProfileCard->FriendName, "Ada");
    EXPECT_EQ(profile->PlayerProfileCard->PlayerID, "1");
    EXPECT_TRUE(profile->PlayerProfileCard->RingRotates);
    EXPECT_EQ(profile->PlayerProfile->Gender, "Female");
    // This number doesn't fit into 32 bits, so the coins have to be read as a 64-bit number.
    EXPECT_EQ(profile->CoinCount, 5'000'000'000);
    // The key count is missing in the text and the league is null. Both read as empty and neither
    // makes the profile fail.
    EXPECT_FALSE(profile->KeyCount);
    EXPECT_FALSE(profile->League);
    EXPECT_EQ(profile->statistics.at(0).Value, 12);
    EXPECT_EQ(profile->Metadata->AgeRangeTypes.at(0).AgeRangeValue, "b");
}

TEST(SocialRecords, AnItemReadsItsPictureOnce) {
    // The response is a temporary that ends with this statement, so the item is copied out of it.
    const auto item =
        FromJson<PlayerInventoryItemResponse>(R"({"items": [{"itemAcquired": "2026-07-30T10:00:00Z",
        "itemType": {"id": "r1", "name": "Rope", "category": "ring", "data": {"assetUrl": "Ring_Rope", "rotate": true}}}]})")
            .Items.at(0);
    const auto ring = item->GetPlayerInventoryRingData();
    EXPECT_EQ(ring->AssetUrl, "Ring_Rope");
    EXPECT_TRUE(ring->Rotate);
    // This compares pointers: the second call returns the very object that the first one made.
    EXPECT_EQ(item->GetPlayerInventoryRingData(), ring);
}

TEST(SocialRecords, FriendsAndThoseWhoWait) {
    const auto info = FromJson<FriendsInfoEnvelope>(R"({"FriendsInfo": {"friendsList": [{"playerId": "ben"}],
        "friendsRequestsOut": [{"recipientPlayerId": "cleo"}], "friendsRequestsIn": [{"senderPlayerId": "dan"}]}})")
                          .FriendsInfo;
    EXPECT_TRUE(info->IsPlayerAFriend("ben"));
    EXPECT_FALSE(info->IsPlayerAFriend("cleo"));
    // A request counts as pending in both directions: the player has asked cleo, and dan has asked
    // the player. A friend such as ben has none.
    EXPECT_TRUE(info->DoesPlayerHavePendingFriendRequest("cleo"));
    EXPECT_TRUE(info->DoesPlayerHavePendingFriendRequest("dan"));
    EXPECT_FALSE(info->DoesPlayerHavePendingFriendRequest("ben"));
}

TEST(SocialRecords, GiftsAreSortedTheNewestFirst) {
    // The unreadable time stands between the two others, so that it has to be moved. It sorts
    // behind each readable one, as if it were the oldest.
    const auto gifts = FromJson<GiftingData>(R"({"gifts": [{"id": "old", "timeSent": "2026-07-01"},
        {"id": "unreadable", "timeSent": "?"}, {"id": "new", "timeSent": "2026-07-02"}]})");
    std::string order;
    for (const auto& gift : gifts.SortedAllFriendsGiftData()) order += gift->id + " ";
    EXPECT_EQ(order, "new old unreadable ");
}

TEST(SocialRecords, AClubSearchTellsItsOrderBackwards) {
    ClubSearchRequest request;
    request.Query = "abc";
    EXPECT_EQ(request.ClubSearchRequestObject().GetInt("order"), 1);
    // The request object is built anew at each call, so the change shows in the next one.
    request.Ascending = true;
    EXPECT_EQ(request.ClubSearchRequestObject().GetInt("order"), -1);
    // The test sets no limit, so 20 is what a fresh request asks for.
    EXPECT_EQ(request.ClubSearchRequestObject().GetInt("limit"), 20);
}

}  // namespace
}  // namespace Slots
