/*
 * Offers linking and merging behind an interface, so that callers need neither the authorization
 * manager nor the API clients. The implementation only stores shared pointers until a method is
 * called, and both methods deliver their outcome through a task.
 */
#pragma once

#include <memory>

#include "game/identity/AuthorizationServiceAccess.h"

namespace Slots {

class IAuthorizationManager;

// Links and merges the player's accounts at the identity service.
class IAccountServiceAccess {
public:
    virtual ~IAccountServiceAccess() = default;

    // The status tells a new link from an old one: Ok stands for a 201 reply,
    // FacebookAccountHasAlreadyBeenLinkedWithThisAccount for a 200. After a 409 the result holds
    // the data that MergeAccounts takes as its decision.
    virtual Task<GetPersonTokenAccessResponse> LinkAccountWithFacebook(const std::string& facebookAccessToken,
                                                                       const Guid& personId,
                                                                       const Guid& sessionId) = 0;
    // Also succeeds if the accounts are merged already.
    virtual Task<> MergeAccounts(const NonReversibleDecisionToDeleteThisAccountAndMergeData& decision,
                                 const Guid& sessionId) = 0;
};

class AccountServiceAccess : public IAccountServiceAccess {
public:
    AccountServiceAccess(std::shared_ptr<IAuthorizationManager> authorizationManager,
                         std::shared_ptr<IPersonTokenApi> personTokenApi,
                         std::shared_ptr<IPersonApi> personApi)
        : _authorizationManager(std::move(authorizationManager)),
          _personTokenApi(std::move(personTokenApi)),
          _personApi(std::move(personApi)) {}

    Task<GetPersonTokenAccessResponse> LinkAccountWithFacebook(const std::string& facebookAccessToken,
                                                               const Guid& personId,
                                                               const Guid& sessionId) override;
    Task<> MergeAccounts(const NonReversibleDecisionToDeleteThisAccountAndMergeData& decision,
                         const Guid& sessionId) override;

private:
    // Must not be null, because both methods call it without a check, as their request lambdas do
    // with the API pointers.
    std::shared_ptr<IAuthorizationManager> _authorizationManager;
    std::shared_ptr<IPersonTokenApi> _personTokenApi;
    std::shared_ptr<IPersonApi> _personApi;
};

}  // namespace Slots
