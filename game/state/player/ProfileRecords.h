#pragma once

#include <boost/json/value.hpp>

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

// Players as others see them.
namespace Slots {

// The public face of a player, wherever players are listed.
struct PlayerProfileCardData {
    std::string FriendName;     // the player's own choice
    std::string AvatarURL;      // a picture of the game ("ProfileImg_Default"), or an address
    std::string PlayerRingURL;  // the picture of the ring around it; "No_Ring": none
    std::string PlayerID;
    bool IsOnline = false;
    bool RingRotates = false;
};

struct Profile {
    std::string Gender;    // "male", "female" or "both", in any case; anything else: not told
    std::string AgeRange;  // "unspecified", or a choice of the profile's editor
};

// The player's place in the weekly league.
struct League {
    std::string LeagueName() const;  // "Gold"

    std::string LBShortCode;  // of the league's board: "Gold.Week12"
    std::int32_t LeagueRank = 0;
    std::int64_t LeaguePoints = 0;
    std::int32_t LeagueTier = 0, LeagueStars = 0;
};

struct Statistic {
    std::string StatisticID, StatisticName;
    std::string ValueType;  // "number", "date" or "string"
    boost::json::value Value;
};

// What a player may choose from. The editor has its own choices.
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

// What has become of an edited profile.
struct UpdateInfo {
    std::shared_ptr<PlayerProfileCardData> ProfileCardData;
    std::shared_ptr<Profile> PlayerProfile;
    bool BlacklistedDisplayName = false;  // the name was refused
    bool Success = true;                  // a reply without errors need not say so
};

// ---- The replies that bring them ----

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
