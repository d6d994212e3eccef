#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace Slots {

struct FriendsInfo;
struct PlayerProfileCardData;
struct PlayerProfileCardListEnvelope;
struct PlayerProfileData;
struct PlayerProfileFriendDataList;
struct UpdateInfo;

// Friends, friend codes and the profiles of other players. Every callback is called once. If the backend
// fails, it gets null or an empty text.
class ISocialAccess {
public:
    virtual ~ISocialAccess() = default;

    template <class Record>
    using Receive = std::function<void(std::shared_ptr<Record>)>;

    virtual void GetRandomOnlinePlayers(std::int32_t argPlayerCount,
                                        Receive<PlayerProfileCardListEnvelope> argCallback) = 0;
    virtual void GetPlayerFriends(const std::string& argPlayerId, Receive<FriendsInfo> argCallback) = 0;
    virtual void GetPlayerCardFromFriendCode(const std::string& argFriendCode,
                                             Receive<PlayerProfileCardData> argResponseCallback) = 0;
    virtual void GetPlayerFriendCode(const std::string& argPlayerId,
                                     const std::string& argRefreshFriendCode = "",
                                     std::function<void(const std::string&)> argResponseCallback = {}) = 0;
    virtual void GetPlayerProfile(const std::string& argPlayerProfileId,
                                  Receive<PlayerProfileData> argResponseCallback) = 0;
    virtual void GetPlayerProfileCards(const std::vector<std::string>& argPlayerProfileIds,
                                       Receive<PlayerProfileFriendDataList> argResponseCallback) = 0;
    // The callback gets the result, or null and the backend's reason, such as "Blacklisted name".
    virtual void UpdatePlayerProfileCard(
        std::shared_ptr<PlayerProfileData> argUpdateData, const std::string& argAvartarTypeId,
        const std::string& argAvatarRingTypeId,
        std::function<void(std::shared_ptr<UpdateInfo>, const std::string&)> argResponseCallback) = 0;
};

}  // namespace Slots
