#pragma once

#include <memory>
#include <mutex>
#include <optional>

#include "game/identity/AuthorizationToken.h"
#include "game/identity/SingleFlight.h"

namespace Slots {

class IAuthorizationServiceAccess;
class IDataStoreHandler;
class IGameSparksAccess;
class IIdentityBroadcaster;
struct GetPersonTokenAccessResponse;
struct UserDataTransferKit;

// Keeps the two tokens that requests carry: one for the application, one for the player. Simultaneous callers
// share one request for a token, and the token is kept until a caller asks for a new one.
class IIdentityTokenHandler {
public:
    virtual ~IIdentityTokenHandler() = default;

    virtual Task<AuthorizationToken> GetApplicationToken(bool forceRefresh) = 0;
    virtual Task<AuthorizationToken> GetPersonToken(const Guid& sessionId, bool forceRefresh) = 0;

    // Empty if one of the two would have to be fetched.
    virtual std::optional<Authorization> KnownTokens(const Guid& sessionId) const = 0;

    // ---- For worker threads, because these functions block ----

    Authorization GetNewTokens(const Guid& sessionId);
    // Returns tokens that replace refused ones. New tokens are requested only if another caller has not done
    // so already.
    Authorization GetTokensAfter(const Authorization& refused);
    std::string GetApplicationTokenAfter(const std::string& refused);
    std::string GetPersonTokenAfter(const std::string& refused, const Guid& sessionId);
};

class IdentityTokenHandler : public IIdentityTokenHandler,
                             public std::enable_shared_from_this<IdentityTokenHandler> {
public:
    IdentityTokenHandler(std::shared_ptr<IAuthorizationServiceAccess> authorizationServiceAccess,
                         std::shared_ptr<IDataStoreHandler> dataStoreHandler,
                         std::shared_ptr<IIdentityBroadcaster> identityBroadcaster,
                         std::shared_ptr<IGameSparksAccess> gameSparksAccess = nullptr);

    Task<AuthorizationToken> GetApplicationToken(bool forceRefresh) override;
    Task<AuthorizationToken> GetPersonToken(const Guid& sessionId, bool forceRefresh) override;
    std::optional<Authorization> KnownTokens(const Guid& sessionId) const override;

private:
    // A token, and the request that fetches it.
    class Kept {
    public:
        std::optional<AuthorizationToken> Known() const;
        void Keep(std::optional<AuthorizationToken> token);
        Task<AuthorizationToken> Get(bool forceRefresh, std::function<AuthorizationToken()> fetch);

    private:
        mutable std::mutex _mutex;
        std::optional<AuthorizationToken> _token;
        SingleFlight<AuthorizationToken> _request;
    };

    AuthorizationToken FetchApplicationToken();
    AuthorizationToken FetchPersonToken(const Guid& session, bool mayBeginAnew);
    GetPersonTokenAccessResponse AskForPersonToken(const Guid& session, bool withNewApplicationToken);
    AuthorizationToken FollowMovedAccount(UserDataTransferKit kit, const Guid& session, bool mayBeginAnew);
    bool HasPersonChanged(const UserDataTransferKit& kit, const Guid& session);

    std::shared_ptr<IAuthorizationServiceAccess> _authorizationServiceAccess;
    std::shared_ptr<IDataStoreHandler> _dataStoreHandler;
    std::shared_ptr<IIdentityBroadcaster> _identityBroadcaster;
    std::shared_ptr<IGameSparksAccess> _gameSparksAccess;
    Kept _applicationToken, _personToken;
};

}  // namespace Slots
