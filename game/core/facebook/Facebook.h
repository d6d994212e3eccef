#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/object/Event.h"
#include "game/core/facebook/ProfileImageCaching.h"
#include "game/core/facebook/UserDataRequestManager.h"

namespace Services::FacebookSdk {
struct GraphResult;
struct LoginResult;
}  // namespace Services::FacebookSdk

namespace Slots {

class PlayerInformation;

// The player's Facebook account: the name there, the portrait and the friends. Logging in to the game with it
// is not done here.
class Facebook : public Engine::Object {
public:
    static Facebook& Instance();
    Facebook();
    ~Facebook() override;

    void Initialize();  // takes up the login of the last game, if there was one
    void Login();       // asks for the permissions that the game's options name
    void LogOut();
    bool UserLoggedIn() const;
    Engine::Event<bool> LoginResponse;  // only for logins that had to ask the player
    void RefreshAccessToken(std::function<void()> finished);

    // ---- What is known after a login ----

    void RetrieveGrantedPermissions();
    void LoadPlayerInformation();
    std::vector<std::string> GrantedPermissions;
    const PlayerInformation* PlayerProfile() const;  // null if nobody is logged in

    void GetFriendsListWithoutApp(std::function<void(const Services::FacebookSdk::GraphResult&)> callback);

    const ProfileImageCaching ImageAssetCache;
    const UserDataRequestManager DataRequestManager{ImageAssetCache};

private:
    void TakeLogin();
    void LoginResultCallback(const Services::FacebookSdk::LoginResult& result);

    std::unique_ptr<PlayerInformation> _playerProfile;
};

}  // namespace Slots
