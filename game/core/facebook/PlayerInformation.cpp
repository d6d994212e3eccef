/*
 * Gathers the profile of the player who is logged in. Construction asks the graph for the texts
 * and takes the portrait from the device's cache, or downloads it if the cache has none; callbacks
 * fill in what comes later. The login must exist before that, because the portrait is looked up by
 * `UserId`. Details of the token are not stored but read from the SDK at each call.
 */
#include "game/core/facebook/PlayerInformation.h"

#include <algorithm>

#include "engine/object/Log.h"
#include "game/core/facebook/Facebook.h"
#include "game/core/text/Parse.h"
#include "services/social/FacebookSdk.h"

namespace Slots {

namespace Sdk = Services::FacebookSdk;

PlayerInformation::PlayerInformation() {
    // The callback uses `this`, and the next login destroys this object, so it is wrapped in
    // `Tied`.
    Sdk::Ask({"/me?fields=short_name,first_name,last_name,email,birthday,gender"},
             Tied(this, [this](const Sdk::GraphResult& result) { PopulatePlayerInformation(result); }));
    ProfilePicture = Facebook::Instance().ImageAssetCache.RetrieveAsset(UserId());
    if (!ProfilePicture) ForceUpdateProfileImage();
}

void PlayerInformation::ForceUpdateProfileImage() {
    Facebook::Instance().DataRequestManager.DownloadImage(
        {UserId(), Tied(this, [this](auto picture) { PopulatePlayerProfilePicture(std::move(picture)); }),
         true});
}
// After a failed download the portrait that was there before stays.
void PlayerInformation::PopulatePlayerProfilePicture(std::shared_ptr<Engine::Picture> picture) {
    if (picture)
        ProfilePicture = std::move(picture);
    else
        Engine::LogError("[FACEBOOK LIBRARY]: We received a null texture for the player profile image!");
}

// ---- The profile ----

static std::string TextIn(const boost::json::object& reply, const char* member) {
    // A member that is missing or is not a string gives an empty text: `{"email": 5}` yields "".
    const auto* value = reply.if_contains(member);
    return value && value->is_string() ? std::string(value->as_string()) : std::string();
}

// A reply may hold more than the player has granted. Such members are ignored.
void PlayerInformation::PopulatePlayerInformation(const Sdk::GraphResult& result) {
    // After an error the members keep their values, as nothing below runs.
    if (!result.error.empty())
        return Engine::LogError("[FACEBOOK LIBRARY]: Facebook Response Error: " + result.error);
    // Read when the reply arrives, not when the request was sent.
    const auto& granted = Facebook::Instance().GrantedPermissions;
    // The permission and the member can have different names. If only "email" is granted, `Gender`
    // becomes empty even when the reply holds "gender", because "user_gender" is not in the list.
    const auto ifGranted = [&](const char* permission, const char* member) {
        return std::ranges::count(granted, permission) > 0 ? TextIn(result.members, member) : std::string();
    };
    ShortName = TextIn(result.members, "short_name");
    FirstName = TextIn(result.members, "first_name");
    LastName = TextIn(result.members, "last_name");
    Email = ifGranted("email", "email");
    Gender = ifGranted("user_gender", "gender");
    Birthday = GameUtils::ParseDateTime(ifGranted("user_birthday", "birthday"));
}

// ---- The login ----

static Sdk::AccessToken Token() { return Sdk::CurrentAccessToken().value_or(Sdk::AccessToken()); }
// Without a login these four read from a default `AccessToken`, so callers get its initial values
// instead of an error.
Engine::Instant PlayerInformation::AccessExpiration() const { return Token().expires; }
std::optional<Engine::Instant> PlayerInformation::LastRefresh() const { return Token().lastRefresh; }
std::string PlayerInformation::AccessTokenId() const { return Token().text; }
std::string PlayerInformation::UserId() const { return Token().userId; }

}  // namespace Slots
