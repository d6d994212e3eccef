/*
 * Declares the manager that ties the stored identity of a player to Facebook and GameSparks. The
 * methods that return a Task start the longer flows, whose steps are in the private methods, while
 * the others finish within the call. An instance must be owned by a shared_ptr, because each flow
 * keeps it alive through shared_from_this.
 */
#pragma once

#include <memory>

#include "game/identity/SingleFlight.h"
#include "game/state/player/IAccountManager.h"

namespace Slots {

class IAccountServiceAccess;
class IDataStoreHandler;
class IFacebookAccess;
class IGameSparksAccess;
class IIdentityBroadcaster;
class IIdentityTokenHandler;
class ISessionManager;
struct IdentityRecord;

class AccountManager : public IAccountManager, public std::enable_shared_from_this<AccountManager> {
public:
    // Throws ArgumentNullError if one of the first five services is null. The last two are
    // optional.
    AccountManager(std::shared_ptr<IAccountServiceAccess> accountServiceAccess,
                   std::shared_ptr<IDataStoreHandler> dataStoreHandler,
                   std::shared_ptr<IIdentityTokenHandler> tokenHandler,
                   std::shared_ptr<IIdentityBroadcaster> identityBroadcaster,
                   std::shared_ptr<ISessionManager> sessionManager,
                   std::shared_ptr<IFacebookAccess> facebookAccess,
                   std::shared_ptr<IGameSparksAccess> gameSparksAccess);

    Guid PersonId() const override;
    bool HasLinkedWithFacebook() const override;

    // Without Facebook access, the call itself throws std::logic_error and no task is returned.
    Task<> LinkAccountWithFacebook() override;
    void GoOnWithDamagedAccount() override;
    std::int64_t TakeFacebookAward() override;
    void ForgetFacebook() override;
    Task<> ResolveAccountLinkConflict(
        const NonReversibleDecisionToDeleteThisAccountAndMergeData& decisionToDeleteAccount) override;
    // Meant to follow the merge and the transfer of the game's data. Once the new person is saved,
    // PersonId returns the other player's id.
    Task<> CompleteResolutionOfUserDataConflict(const UserDataTransferKit& userDataTransferKit) override;

private:
    void Link(const Guid& session);
    bool HasConflictAfterLinking(const Guid& session);
    void Merge(const NonReversibleDecisionToDeleteThisAccountAndMergeData& decision, const Guid& session);
    void BecomeOtherPerson(const Guid& person, const Guid& session);
    // Returns the record as it was saved, so the caller need not read it again.
    IdentityRecord Change(const std::function<void(IdentityRecord&)>& change);

    std::shared_ptr<IAccountServiceAccess> _accountServiceAccess;
    std::shared_ptr<IDataStoreHandler> _dataStoreHandler;
    std::shared_ptr<IIdentityTokenHandler> _tokenHandler;
    std::shared_ptr<IIdentityBroadcaster> _identityBroadcaster;
    std::shared_ptr<ISessionManager> _sessionManager;
    std::shared_ptr<IFacebookAccess> _facebookAccess;
    std::shared_ptr<IGameSparksAccess> _gameSparksAccess;

    // One for each flow, so that a merge does not join a link that is still running.
    SingleFlight<> _linking, _merging, _completion;
    std::mutex _changing;  // two flows may change the identity record
};

}  // namespace Slots
