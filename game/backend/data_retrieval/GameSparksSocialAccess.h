/*
 * Declares the social requests as a class without members of its own. Each method returns nothing
 * and delivers its result through the callback.
 */
#pragma once

#include "game/backend/data_retrieval/ISocialAccess.h"

namespace Slots {

class GameSparksSocialAccess : public ISocialAccess {
public:
    void GetRandomOnlinePlayers(std::int32_t argPlayerCount,
                                Receive<PlayerProfileCardListEnvelope> argCallback) override;
    void GetPlayerFriends(const std::string& argPlayerId, Receive<FriendsInfo> argCallback) override;
    void GetPlayerCardFromFriendCode(const std::string& argFriendCode,
                                     Receive<PlayerProfileCardData> argResponseCallback) override;
    // Default arguments are chosen by the static type of the call, so these apply only to calls
    // made through this class, not through the interface.
    void GetPlayerFriendCode(const std::string& argPlayerId, const std::string& argRefreshFriendCode = "",
                             std::function<void(const std::string&)> argResponseCallback = {}) override;
    void GetPlayerProfile(const std::string& argPlayerProfileId,
                          Receive<PlayerProfileData> argResponseCallback) override;
    void GetPlayerProfileCards(const std::vector<std::string>& argPlayerProfileIds,
                               Receive<PlayerProfileFriendDataList> argResponseCallback) override;
    // The first argument must hold both a card and a profile. The callback receives the update's
    // result together with a string.
    void UpdatePlayerProfileCard(
        std::shared_ptr<PlayerProfileData> argUpdateData, const std::string& argAvartarTypeId,
        const std::string& argAvatarRingTypeId,
        std::function<void(std::shared_ptr<UpdateInfo>, const std::string&)> argResponseCallback) override;
};

}  // namespace Slots
