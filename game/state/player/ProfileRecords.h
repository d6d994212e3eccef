#pragma once

#include <boost/json/value.hpp>

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

// Players as other players see them.
namespace Slots {

// The short form of a profile, for lists of players.
struct PlayerProfileCardData {
    std::string FriendName;     // chosen by the player
    std::string AvatarURL;      // a picture of the game such as "ProfileImg_Default", or a web address
    std::string PlayerRingURL;  // the picture of the ring around the avatar; "No_Ring" for none
    std::string PlayerID;
    bool IsOnline = false;
    bool RingRotates = false;
};

struct Profile {
    // "male", "female" or "both", ignoring case; other values mean that it is not given.
    std::string Gender;
    std::string AgeRange;  // "unspecified", or one of the choices in the profile's editor
};

// The player's place in the weekly league.
struct League {
    std::string LeagueName() const;  // "Gold"

    std::string LBShortCode;  // the short code of the league's board: "Gold.Week12"
    std::int32_t LeagueRank = 0;
    std::int64_t LeaguePoints = 0;
    std::int32_t LeagueTier = 0, LeagueStars = 0;
    bool IsOver = false;  // these are last week's, whose results the player has not been told yet
};

struct Statistic {
    std::string StatisticID, StatisticName;
    std::string ValueType;  // "number", "date" or "string"
    boost::json::value Value;
};

// The choices that the backend offers. The profile's editor has its own.
struct Metadata {
    struct AgeRange {
        std::string AgeRangeType, AgeRangeValue;
    };
    struct Gender {
        std::string GenderType, GenderValue;
    };
    std::vector<AgeRange> AgeRangeTypes;
    std::vector<Gender> GenderTypes;
};

struct PlayerProfileData {
    std::shared_ptr<PlayerProfileCardData> PlayerProfileCard;
    std::shared_ptr<Profile> PlayerProfile;
    std::int32_t PlayerLevel = 0;
    std::int64_t PlayerXP = 0, NextLevelXP = 0;
    std::optional<std::int32_t> KeyCount;
    std::int64_t CoinCount = 0;
    std::shared_ptr<Slots::League> League;
    std::vector<Statistic> statistics;
    std::shared_ptr<Slots::Metadata> Metadata;
};

// The result of editing a profile.
struct UpdateInfo {
    std::shared_ptr<PlayerProfileCardData> ProfileCardData;
    std::shared_ptr<Profile> PlayerProfile;
    bool BlacklistedDisplayName = false;  // the name is not allowed
    bool Success = true;                  // stays true if the reply doesn't have it
};

// ---- Replies with these records ----

struct PlayerProfileResponse {
    std::shared_ptr<PlayerProfileData> playerProfile;
};
struct PlayerProfileFriendDataList {
    std::vector<std::shared_ptr<PlayerProfileCardData>> PlayerProfileCards;
};
struct PlayerProfileCardListEnvelope {
    std::vector<std::shared_ptr<PlayerProfileCardData>> PlayerProfileCardDataList;
};
struct PlayerProfileCardEnvelope {
    std::shared_ptr<Slots::PlayerProfileCardData> PlayerProfileCardData;
};
struct UpdateInfoResponse {
    std::shared_ptr<UpdateInfo> updateInfo;
};

}  // namespace Slots
