#pragma once

#include <memory>
#include <string>

namespace Slots {

class IClubSettings;
class IClubsAccess;
class IInboxAccess;
class ILobbyInformation;
class IPlayerInformation;
class ISocialAccess;
class IStoreInformation;
class IVideoForVirtualCurrencyInformation;

// Where screens get what the backend knows: each kind of data behind its own interface, made at the first
// question and there until the game ends.
//
//     for (const auto& machine : ExternalDataRepository::Instance().LobbyInformation().AllMachines()) ...
class ExternalDataRepository {
public:
    static ExternalDataRepository& Instance();
    static void ShutDown();  // the game ends, or a test: everything is made anew afterwards
    ~ExternalDataRepository();

    ILobbyInformation& LobbyInformation();  // asks the backend at once
    IPlayerInformation& PlayerInformation();
    IVideoForVirtualCurrencyInformation& VideoForVirtualCurrencyInformation();  // asks the backend at once
    IClubSettings& ClubSettings();
    IClubsAccess& ClubsAccess();
    IStoreInformation& StoreInformation();
    IInboxAccess& InboxAccess();
    ISocialAccess& SocialAccess();

    std::string PlayerFriendCode;  // the player's own; empty before it is known

private:
    ExternalDataRepository();

    std::unique_ptr<ILobbyInformation> _lobbyInformation;
    std::unique_ptr<IPlayerInformation> _playerInformation;
    std::unique_ptr<IVideoForVirtualCurrencyInformation> _videoForVirtualCurrencyInformation;
    std::unique_ptr<IClubSettings> _clubSettings;
    std::unique_ptr<IClubsAccess> _clubsAccess;
    std::unique_ptr<IStoreInformation> _storeInformation;
    std::unique_ptr<IInboxAccess> _inboxAccess;
    std::unique_ptr<ISocialAccess> _socialAccess;
};

}  // namespace Slots
