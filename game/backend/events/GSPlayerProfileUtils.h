#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace Services {
class GSData;
}

namespace Slots {

struct FriendsInfo;
struct FriendsList;
struct PlayerProfileCardData;
struct PlayerProfileData;
struct PlayerProfileFriendDataList;
struct UpdateInfo;

// Profiles and friends. Callbacks may be empty, and are called exactly once. If the backend fails, they get
// null or an empty text.
namespace GSPlayerProfileUtils {

void GetPlayerFriends(const std::string& playerId,
                      std::function<void(std::shared_ptr<FriendsInfo>)> callback);
void GetPlayerFriendCode(const std::string& playerId, const std::string& refreshFriendCode,
                         std::function<void(const std::string&)> callback);
void GetPlayerCardFromFriendCode(const std::string& friendCode,
                                 std::function<void(std::shared_ptr<PlayerProfileCardData>)> callback);
void GetPlayerProfileCards(const std::vector<std::string>& playerIds,
                           std::function<void(std::shared_ptr<PlayerProfileFriendDataList>)> callback);
void UpdatePlayerProfileCard(const PlayerProfileData& updateData,
                             std::function<void(std::shared_ptr<UpdateInfo>)> callback);

// Like `UpdatePlayerProfileCard`, with a profile in the backend's own form. The callback gets the result, or
// null and the reason.
void SendProfile(const Services::GSData& playerProfile, const std::string& playerId,
                 std::function<void(std::shared_ptr<UpdateInfo>, const std::string&)> callback);

// For developers.
void ForceOtherPlayerToBeFriends(
    const std::string& sendingPlayerId, const std::string& playerId,
    std::function<void(std::optional<std::vector<std::shared_ptr<FriendsList>>>)> callback);

}  // namespace GSPlayerProfileUtils
}  // namespace Slots
