/*
 * Hands each call on to the Facebook wrapper. The one decision made here is in Login, which asks
 * for publish or read permissions as the constructor was told; the list of permissions is the same
 * object either way.
 */
#include "game/identity/FacebookAccess.h"

#include "game/core/facebook/IFacebookWrapper.h"

namespace Slots {

FacebookAccess::FacebookAccess(std::shared_ptr<IFacebookWrapper> facebook, bool publishPermissionsRequired,
                               std::vector<std::string> permissions)
    : _facebook(std::move(facebook)),
      _publishPermissionsRequired(publishPermissionsRequired),
      _permissions(std::move(permissions)) {
    // Tests the member, because the parameter has been moved from and is null by now.
    if (!_facebook) throw ArgumentNullError("facebook");
}

Task<> FacebookAccess::Login() {
    return _publishPermissionsRequired ? _facebook->LogInWithPublishPermissions(_permissions)
                                       : _facebook->LogInWithReadPermissions(_permissions);
}

Task<> FacebookAccess::EnsureSDKIsInitialized() { return _facebook->EnsureSDKIsInitialized(); }
bool FacebookAccess::IsLoggedIn() const { return _facebook->IsLoggedIn(); }
std::string FacebookAccess::GetAccessToken() const { return _facebook->GetAccessToken(); }
std::string FacebookAccess::GetFacebookId() const { return _facebook->GetFacebookId(); }
Task<> FacebookAccess::LogOut() { return _facebook->LogOut(); }

}  // namespace Slots
