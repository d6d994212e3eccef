/*
 * Ties the profile records to the backend's JSON keys, and takes a league's name out of its short
 * code. `Named` gives the key of a member, and a member without it goes by its own name. The
 * envelopes near the end wrap the same records under the key that each reply uses, so the keys of
 * a card or profile are stated only once.
 */
#include "game/state/player/ProfileRecords.h"

#include "game/core/json/RecordType.h"

namespace Slots {

RECORD(PlayerProfileCardData, (), (FriendName, AvatarURL, PlayerRingURL, PlayerID, IsOnline, RingRotates))
    .Named("FriendName", "displayName")
    .Named("AvatarURL", "avatar")
    .Named("PlayerRingURL", "ring")
    .Named("PlayerID", "playerID")
    .Named("IsOnline", "isOnline")
    .Named("RingRotates", "ringRotates");
RECORD(Profile, (), (Gender, AgeRange)).Named("Gender", "gender").Named("AgeRange", "ageRange");
// There is no `Named` here, so renaming a member also changes the key that is read.
RECORD(League, (), (LBShortCode, LeagueRank, LeaguePoints, LeagueTier, LeagueStars, IsOver));
RECORD(Statistic, (), (StatisticID, StatisticName, ValueType, Value))
    .Named("StatisticID", "id")
    .Named("StatisticName", "name")
    .Named("ValueType", "valueType")
    .Named("Value", "value");
RECORD(Metadata::AgeRange, (), (AgeRangeType, AgeRangeValue))
    .Named("AgeRangeType", "type")
    .Named("AgeRangeValue", "value");
RECORD(Metadata::Gender, (), (GenderType, GenderValue))
    .Named("GenderType", "type")
    .Named("GenderValue", "value");
RECORD(Metadata, (), (AgeRangeTypes, GenderTypes))
    .Named("AgeRangeTypes", "ageRangeTypes")
    .Named("GenderTypes", "genderTypes");
// `statistics` is the one member without `Named`, as its key is spelled the same.
RECORD(PlayerProfileData, (),
       (PlayerProfileCard, PlayerProfile, PlayerLevel, PlayerXP, NextLevelXP, KeyCount, CoinCount, League,
        statistics, Metadata))
    .Named("PlayerProfileCard", "card")
    .Named("PlayerProfile", "profile")
    .Named("PlayerLevel", "playerLevel")
    .Named("PlayerXP", "playerXP")
    .Named("NextLevelXP", "nextLevelXP")
    .Named("KeyCount", "keys")
    .Named("CoinCount", "coins")
    .Named("League", "league")
    .Named("Metadata", "metadata");
RECORD(UpdateInfo, (), (ProfileCardData, PlayerProfile, BlacklistedDisplayName, Success))
    .Named("ProfileCardData", "playerProfileCard")
    .Named("PlayerProfile", "playerProfile")
    .Named("BlacklistedDisplayName", "blackListedName")
    .Named("Success", "success");

RECORD(PlayerProfileResponse, (), (playerProfile));
RECORD(PlayerProfileFriendDataList, (), (PlayerProfileCards))
    .Named("PlayerProfileCards", "playerProfileCards");
// Shares its key with the friends' list above; only the member's name differs.
RECORD(PlayerProfileCardListEnvelope, (), (PlayerProfileCardDataList))
    .Named("PlayerProfileCardDataList", "playerProfileCards");
RECORD(PlayerProfileCardEnvelope, (), (PlayerProfileCardData))
    .Named("PlayerProfileCardData", "playerProfileCard");
RECORD(UpdateInfoResponse, (), (updateInfo)).Named("updateInfo", "result");

// The index of the first dot is also the length of the name: in "Gold.Week12" it is 4, which gives
// "Gold". Without a dot `find` returns `npos`, and `substr` then takes the whole code.
std::string League::LeagueName() const { return LBShortCode.substr(0, LBShortCode.find('.')); }

}  // namespace Slots
