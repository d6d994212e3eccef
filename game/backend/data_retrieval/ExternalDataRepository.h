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

// Gives screens the data of the backend. Each kind of data has its own interface, which is made on first use
// and stays until the game ends.
//
//     for (const auto& machine : ExternalDataRepository::Instance().LobbyInformation().AllMachines()) ...
class ExternalDataRepository {
public:
    static ExternalDataRepository& Instance();
    ExternalDataRepository();
    ~ExternalDataRepository();

    ILobbyInformation& LobbyInformation();  // its first use sends a request
    IPlayerInformation& PlayerInformation();
    // Its first use sends a request.
    IVideoForVirtualCurrencyInformation& VideoForVirtualCurrencyInformation();
    IClubSettings& ClubSettings();
    IClubsAccess& ClubsAccess();
    IStoreInformation& StoreInformation();
    IInboxAccess& InboxAccess();
    ISocialAccess& SocialAccess();

    // The code with which others can add this player as a friend; empty until it is known.
    std::string PlayerFriendCode;

private:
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
