/*
 * Manages the player's Facebook login and what is known through it: the granted permissions and
 * the profile. A login that still stands and one that the player has just confirmed both end in
 * `TakeLogin`. The preference under `kLoggedIn` carries the outcome into the next run: 1 after a
 * login, 0 after a failed one or a logout.
 */
#include "game/core/facebook/Facebook.h"

#include "engine/object/Log.h"
#include "engine/object/OfThisRun.h"
#include "engine/storage/Preferences.h"
#include "game/core/facebook/FacebookOptions.h"
#include "game/core/facebook/PlayerInformation.h"
#include "services/social/FacebookSdk.h"

namespace Slots {

namespace Sdk = Services::FacebookSdk;

constexpr const char* kLoggedIn = "FacebookLoggedIn";

Facebook::Facebook() = default;
// Defined here because the header only declares `PlayerInformation`, and `_playerProfile` needs
// the whole type to delete it.
Facebook::~Facebook() = default;

Facebook& Facebook::Instance() {
    static auto& facebook = Engine::OfThisRun<Facebook>();
    return facebook;
}

// ---- Logging in ----

void Facebook::Initialize() {
    // `Login` asks the SDK, so the saved flag is acted on only once the SDK reports that it is
    // ready.
    Sdk::Initialize([this] {
        if (Engine::Preferences::GetInteger(kLoggedIn) == 1) Login();
    });
}

bool Facebook::UserLoggedIn() const { return Sdk::IsLoggedIn(); }

void Facebook::Login() {
    if (UserLoggedIn()) return TakeLogin();
    const auto* options = FacebookOptions::Options();
    // Without options the login still goes ahead, with an empty list of permissions.
    Sdk::LogInWithReadPermissions(options ? options->Permissions : std::vector<std::string>(),
                                  [this](const Sdk::LoginResult& result) { LoginResultCallback(result); });
}

void Facebook::TakeLogin() {
    // The permissions come first, because the profile leaves out email, gender and birthday unless
    // it finds them in `GrantedPermissions`.
    RetrieveGrantedPermissions();
    LoadPlayerInformation();
    Engine::Preferences::SetInteger(kLoggedIn, 1);
}

// A dialog that was closed may report neither a login nor an error.
void Facebook::LoginResultCallback(const Sdk::LoginResult& result) {
    const bool isSuccess = result.error.empty() && UserLoggedIn();
    if (isSuccess) {
        TakeLogin();
    } else {
        Engine::Preferences::SetInteger(kLoggedIn, 0);
        Engine::LogError(
            "[FACEBOOK LIBRARY]: There was an error logging into Facebook. (Error: " + result.error + ")");
    }
    // Comes last, so that after a success the listeners already find the permissions and the
    // profile object.
    LoginResponse(isSuccess);
}

void Facebook::LogOut() {
    if (!UserLoggedIn())
        return Engine::LogWarning("[FACEBOOK LIBRARY]: Trying to logout without being logged in.");
    Engine::Preferences::SetInteger(kLoggedIn, 0);
    Sdk::LogOut();
}

void Facebook::RefreshAccessToken(std::function<void()> finished) {
    Sdk::RefreshCurrentAccessToken(std::move(finished));
}

// ---- What is known ----

void Facebook::RetrieveGrantedPermissions() {
    // Without a token the previous list stays as it was.
    if (const auto token = Sdk::CurrentAccessToken()) GrantedPermissions = token->permissions;
}
void Facebook::LoadPlayerInformation() {
    if (UserLoggedIn()) _playerProfile = std::make_unique<PlayerInformation>();
}
const PlayerInformation* Facebook::PlayerProfile() const {
    // `LogOut` leaves the profile object in place, so the login decides here, not the pointer. The
    // next login replaces the object.
    return UserLoggedIn() ? _playerProfile.get() : nullptr;
}

void Facebook::GetFriendsListWithoutApp(std::function<void(const Sdk::GraphResult&)> callback) {
    Sdk::Ask({"/me/invitable_friends?fields=id,name,picture.height(128).width(128)"}, std::move(callback));
}

}  // namespace Slots
