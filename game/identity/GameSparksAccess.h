#pragma once

#include <atomic>
#include <cstdint>
#include <functional>
#include <memory>

#include "game/core/tasks/TaskExtensions.h"
#include "game/identity/AuthorizedGameSparksRequest.h"
#include "services/backend/client/GSResponse.h"

namespace Slots {

class IDataStoreHandler;
class IFacebookAccess;
class IKorvanePlatform;

using BackendReply = std::function<void(const Services::GSData& reply)>;

class IGameSparksWrapper {
public:
    virtual ~IGameSparksWrapper() = default;

    virtual bool ConnectionIsAuthenticated() const = 0;
    virtual void MakeGameSparksRequest(const Services::GSRequest& request, BackendReply callBack) = 0;
};

class GameSparksWrapper : public IGameSparksWrapper {
public:
    bool ConnectionIsAuthenticated() const override;
    void MakeGameSparksRequest(const Services::GSRequest& request, BackendReply callBack) override;
};

// Logs this device in to the backend, with the person id of the identity record.
class IGameSparksAccess {
public:
    virtual ~IGameSparksAccess() = default;

    virtual bool ConnectionIsAuthenticated() const = 0;
    // Logs in if necessary. With `enforceFacebookMatch` the backend is also told of the linked Facebook
    // account if it does not know it yet.
    virtual Task<> EnsureAuthenticatedConnectionWithGameSparks(const Authorization& authorization,
                                                               bool enforceFacebookMatch) = 0;
    // Applies to the next login; without this call the login of a damaged account is refused.
    virtual void GoOnWithDamagedAccount() = 0;
    virtual Task<> LinkFacebookAccountToGameSparksAccount(const Authorization& authorization) = 0;
    virtual std::int64_t TakeFacebookAward() = 0;  // returns the coins that the last link has paid, once
    virtual void InvalidateGameSparksAuthenticationToken() = 0;  // forces a new login before the next request

    virtual void MakeGameSparksRequest(const Services::GSRequest& request, BackendReply callBack) = 0;
    virtual AuthorizedGameSparksRequest ComposeAuthorizedRequest(const Services::GSRequest& clientRequest,
                                                                 const Authorization& authorization) = 0;
};

class GameSparksAccess : public IGameSparksAccess, public std::enable_shared_from_this<GameSparksAccess> {
public:
    GameSparksAccess(std::shared_ptr<IGameSparksWrapper> gameSparksWrapper,
                     std::shared_ptr<IKorvanePlatform> platform,
                     std::shared_ptr<IDataStoreHandler> dataStoreHandler,
                     std::shared_ptr<IFacebookAccess> facebookAccess = nullptr);

    bool ConnectionIsAuthenticated() const override;
    Task<> EnsureAuthenticatedConnectionWithGameSparks(const Authorization& authorization,
                                                       bool enforceFacebookMatch) override;
    void GoOnWithDamagedAccount() override { _goesOnWithDamagedAccount = true; }
    Task<> LinkFacebookAccountToGameSparksAccount(const Authorization& authorization) override;
    std::int64_t TakeFacebookAward() override { return _facebookAward.exchange(0); }
    void InvalidateGameSparksAuthenticationToken() override;
    void MakeGameSparksRequest(const Services::GSRequest& request, BackendReply callBack) override;
    AuthorizedGameSparksRequest ComposeAuthorizedRequest(const Services::GSRequest& clientRequest,
                                                         const Authorization& authorization) override;

private:
    void LogIn(const Authorization& authorization, bool enforceFacebookMatch);
    void ConnectFacebook(const Authorization& authorization);
    Services::AuthenticationResponse Ask(const Services::GSRequest& request,
                                         const Authorization& authorization);

    std::shared_ptr<IGameSparksWrapper> _gameSparksWrapper;
    std::shared_ptr<IKorvanePlatform> _platform;
    std::shared_ptr<IDataStoreHandler> _dataStoreHandler;
    std::shared_ptr<IFacebookAccess> _facebookAccess;
    std::atomic<std::int64_t> _facebookAward = 0;
    std::atomic<bool> _goesOnWithDamagedAccount = false;
};

}  // namespace Slots
