/*
 * Declares the manager that supplies tokens for requests and repeats those that were refused
 * because of expired ones. The public methods hand out token providers or tasks, and the private
 * ones are the steps behind those tasks. A full refresh goes through _refresh, a first backend
 * login through _login, and a renewal after a refused backend request through _renewal.
 */
#pragma once

#include "game/core/rest/IAuthorizationManager.h"
#include "game/identity/AuthorizationToken.h"
#include "game/identity/SingleFlight.h"

namespace Slots {

class IDataStoreHandler;
class IFacebookAccess;
class IGameSparksAccess;
class IIdentityBroadcaster;
class IIdentityTokenHandler;
class ISessionManager;

// Must be owned by a shared_ptr before a refresh or a backend request starts: their tasks and
// reply callbacks hold shared_from_this() to keep the manager alive, and that call throws if there
// is no owner.
class AuthorizationManager : public IAuthorizationManager,
                             public std::enable_shared_from_this<AuthorizationManager> {
public:
    // `facebookAccess` and `gameSparksAccess` may be null, for games without Facebook or the backend.
    AuthorizationManager(std::shared_ptr<IIdentityTokenHandler> identityTokenHandler,
                         std::shared_ptr<IIdentityBroadcaster> identityBroadcaster,
                         std::shared_ptr<ISessionManager> sessionManager,
                         std::shared_ptr<IDataStoreHandler> dataStoreHandler,
                         std::shared_ptr<IFacebookAccess> facebookAccess,
                         std::shared_ptr<IGameSparksAccess> gameSparksAccess);

    TokenProvider WayToEnsureAuthorizedApplicationToken() override;
    TokenProvider WayToEnsureAuthorizedPersonToken() override;
    Task<> RefreshAuthorizations() override;

    using IAuthorizationManager::MakeAuthorizedGameSparksRequest;
    Task<> MakeAuthorizedGameSparksRequest(const Services::GSRequest& request,
                                           std::function<void(const Services::GSData&)> callBack) override;

protected:
    Task<AnyResponse> MakeAuthorized(std::function<Task<AnyResponse>()> requestToMake) override;

private:
    struct Delivery;
    using SharedDelivery = std::shared_ptr<const Delivery>;

    void RefreshLogin(const Guid& session);
    void CheckFacebookAccount();
    Authorization LogIn(const Authorization& refused);
    // `mayRepeat` is true for the first attempt and false for the one after a renewal, which ends
    // the cycle between this method and Send.
    void SendAfter(const Task<Authorization>& login, const SharedDelivery& delivery, bool mayRepeat);
    void Send(const SharedDelivery& delivery, const Authorization& authorization, bool mayRepeat);

    std::shared_ptr<IIdentityTokenHandler> _tokenHandler;
    std::shared_ptr<IIdentityBroadcaster> _broadcaster;
    std::shared_ptr<ISessionManager> _sessionManager;
    std::shared_ptr<IDataStoreHandler> _dataStoreHandler;
    std::shared_ptr<IFacebookAccess> _facebookAccess;
    std::shared_ptr<IGameSparksAccess> _gameSparksAccess;
    SingleFlight<> _refresh;
    // Kept apart because they call LogIn with different arguments: empty tokens for _login, the
    // refused ones for _renewal. A first login may replace expired tokens once by itself, a
    // renewal may not.
    SingleFlight<Authorization> _login, _renewal;
};

}  // namespace Slots
