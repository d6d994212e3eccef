/*
 * Links a player's account with Facebook, merges it with another player's account if that one
 * already owns the Facebook account, and changes this device over to the other player. A conflict
 * found while linking is broadcast; ResolveAccountLinkConflict then merges the accounts, and
 * CompleteResolutionOfUserDataConflict replaces the stored person. These three check their input
 * in the call itself and hand the rest to a private method through a SingleFlight. What they share
 * is the identity record in the data store, which is changed here only through Change.
 */
#include "game/identity/AccountManager.h"

#include "game/identity/AccountServiceAccess.h"
#include "game/identity/FacebookAccess.h"
#include "game/identity/GameSparksAccess.h"
#include "game/identity/ISessionManager.h"
#include "game/identity/IdentityErrors.h"
#include "game/identity/IdentityTokenHandler.h"
#include "game/identity/storage/IDataStoreHandler.h"

namespace Slots {
namespace {

template <class T>
void Require(const std::shared_ptr<T>& service, const std::string& name) {
    if (!service) throw ArgumentNullError(name, name + " cannot be null");
}

}  // namespace

AccountManager::AccountManager(std::shared_ptr<IAccountServiceAccess> accountServiceAccess,
                               std::shared_ptr<IDataStoreHandler> dataStoreHandler,
                               std::shared_ptr<IIdentityTokenHandler> tokenHandler,
                               std::shared_ptr<IIdentityBroadcaster> identityBroadcaster,
                               std::shared_ptr<ISessionManager> sessionManager,
                               std::shared_ptr<IFacebookAccess> facebookAccess,
                               std::shared_ptr<IGameSparksAccess> gameSparksAccess)
    : _accountServiceAccess(std::move(accountServiceAccess)),
      _dataStoreHandler(std::move(dataStoreHandler)),
      _tokenHandler(std::move(tokenHandler)),
      _identityBroadcaster(std::move(identityBroadcaster)),
      _sessionManager(std::move(sessionManager)),
      _facebookAccess(std::move(facebookAccess)),
      _gameSparksAccess(std::move(gameSparksAccess)) {
    // The checks read the members, because the parameters have been moved from. Facebook and
    // GameSparks are not checked: they may be null, and the flows below allow for that.
    Require(_accountServiceAccess, "accountServiceAccess");
    Require(_dataStoreHandler, "dataStoreHandler");
    Require(_tokenHandler, "tokenHandler");
    Require(_identityBroadcaster, "identityBroadcaster");
    Require(_sessionManager, "sessionManager");
}

Guid AccountManager::PersonId() const { return _dataStoreHandler->GetIdentityRecord().PersonId; }

bool AccountManager::HasLinkedWithFacebook() const {
    // A missing id and an empty one both mean that no account is linked.
    return !_dataStoreHandler->GetIdentityRecord().LinkedFacebookId.value_or("").empty();
}

IdentityRecord AccountManager::Change(const std::function<void(IdentityRecord&)>& change) {
    // The lock covers reading as well as saving. Otherwise a link that sets LinkedFacebookId and a
    // change of PersonId could each save a record without the other's change. The function passed
    // in must not call Change itself, because a std::mutex cannot be locked twice by one thread.
    const std::lock_guard lock(_changing);
    IdentityRecord record = _dataStoreHandler->GetIdentityRecord();
    change(record);
    _dataStoreHandler->SaveIdentityRecord(record);
    return record;
}

// ---- Facebook ----

Task<> AccountManager::LinkAccountWithFacebook() {
    if (!_facebookAccess)
        throw std::logic_error(
            "Linking a facebook account cannot occur when the application is not configured to use facebook");
    return _linking.Join(
        [self = shared_from_this(), session = _sessionManager->GetSession()] { self->Link(session); });
}

void AccountManager::Link(const Guid& session) {
    // Comes before the login, so if no tokens can be had, the flow ends before the player is asked
    // to log in.
    const Authorization tokens = _tokenHandler->GetNewTokens(session);
    Await(_facebookAccess->EnsureSDKIsInitialized());
    if (!_facebookAccess->IsLoggedIn()) Await(_facebookAccess->Login());
    // After a conflict, GameSparks is not linked yet. BecomeOtherPerson does that later, with the
    // tokens of the other player.
    if (HasConflictAfterLinking(session) || !_gameSparksAccess) return;
    Await(_gameSparksAccess->EnsureAuthenticatedConnectionWithGameSparks(tokens, false));
    Await(_gameSparksAccess->LinkFacebookAccountToGameSparksAccount(tokens));
}

// Links the account. Returns true if the Facebook account belongs to another player. Even then its id is
// saved here, because the two players will be merged.
bool AccountManager::HasConflictAfterLinking(const Guid& session) {
    using Status = IdentityServiceAccessResponseStatusEnum;
    const std::string facebookId = _facebookAccess->GetFacebookId();
    const IdentityRecord record = _dataStoreHandler->GetIdentityRecord();
    if (facebookId.empty())
        throw ArgumentError("GetFacebookId should not be null now that we've been authorized");
    // A record without an id passes, because the new id is then compared with itself. If "A" is
    // saved and "B" is logged in, this throws before the server is asked to link.
    if (record.LinkedFacebookId.value_or(facebookId) != facebookId)
        throw FacebookAccountDataMismatchException(
            "Facebook and Identity library have mismatching FacebookIds. Prompt user to log in with original "
            "Facebook account.");

    const auto response = Await(_accountServiceAccess->LinkAccountWithFacebook(
        _facebookAccess->GetAccessToken(), record.PersonId, session));
    if (response.ResponseStatus == Status::FailedToFindUserSpecifiedByFacebookAccessToken)
        throw FacebookAccountNotFoundException("Returned Facebook token is invalid at time of linking.");
    const auto& conflict = response.NonReversibleDecisionToDeleteThisAccountAndMergeDataSlot;
    // The answer has to contain a token or a conflict. With neither, the record stays unchanged.
    if (!response.PersonTokenSlot && !conflict)
        throw ArgumentError("Unexpected response status received when trying to link with Facebook");

    // Saved before the broadcast, so that listeners already find the id in the record, and
    // BecomeOtherPerson can later see that GameSparks has to be linked.
    Change([&](IdentityRecord& changed) { changed.LinkedFacebookId = facebookId; });
    if (conflict) _identityBroadcaster->BroadcastAccountLinkConflict(*conflict);
    return conflict.has_value();
}

void AccountManager::GoOnWithDamagedAccount() {
    if (_gameSparksAccess) _gameSparksAccess->GoOnWithDamagedAccount();
}

std::int64_t AccountManager::TakeFacebookAward() {
    return _gameSparksAccess ? _gameSparksAccess->TakeFacebookAward() : 0;
}

// Removes the linked id and logs out of Facebook. If only one of the two were done, the next login would link
// the account again.
void AccountManager::ForgetFacebook() {
    // Each step runs only if there is something to undo, so the record is not saved again without
    // need.
    if (HasLinkedWithFacebook()) Change([](IdentityRecord& record) { record.LinkedFacebookId.reset(); });
    if (_facebookAccess && _facebookAccess->IsLoggedIn()) _facebookAccess->LogOut();
}

// ---- Merging ----

// First the players are merged, then the game moves their data, then this device changes over.
Task<> AccountManager::ResolveAccountLinkConflict(
    const NonReversibleDecisionToDeleteThisAccountAndMergeData& decisionToDeleteAccount) {
    if (decisionToDeleteAccount.OtherAccountsPersonToken.empty())
        throw ArgumentError("decisionToDeleteAccount's OtherAccountsPersonToken cannot be null or empty");
    return _merging.Join(
        [self = shared_from_this(), decisionToDeleteAccount, session = _sessionManager->GetSession()] {
            self->Merge(decisionToDeleteAccount, session);
        });
}

// Here `AccountMovedException` means success: after a merge every request for the old player's tokens ends
// with it, and the data conflict is broadcast. If an earlier merge was interrupted, this already happens in
// the first call.
void AccountManager::Merge(const NonReversibleDecisionToDeleteThisAccountAndMergeData& decision,
                           const Guid& session) try {
    Await(_accountServiceAccess->MergeAccounts(decision, session));
    // The tokens are not used. The request is made for the exception that it provokes, and
    // exceptions of other types still reach the task.
    _tokenHandler->GetNewTokens(session);
} catch (const AccountMovedException&) {
}

Task<> AccountManager::CompleteResolutionOfUserDataConflict(const UserDataTransferKit& userDataTransferKit) {
    // An empty id would otherwise be saved as the player of this device.
    if (userDataTransferKit.OtherAccountsPersonId.IsEmpty())
        throw ArgumentError("UserDataTransferKit's OtherAccountsPersonId cannot be the default value");
    // Only the id is copied from the kit, so the work does not depend on how long the caller keeps
    // the kit.
    return _completion.Join(
        [self = shared_from_this(), person = userDataTransferKit.OtherAccountsPersonId,
         session = _sessionManager->GetSession()] { self->BecomeOtherPerson(person, session); });
}

void AccountManager::BecomeOtherPerson(const Guid& person, const Guid& session) {
    // The new person is saved before tokens are requested, because a request for the old player
    // would end with AccountMovedException.
    const IdentityRecord record = Change([&](IdentityRecord& changed) { changed.PersonId = person; });
    const Authorization tokens = _tokenHandler->GetNewTokens(session);
    if (!_gameSparksAccess) return;
    // This token still belongs to the old player, so it is dropped before the connection is made
    // with the new tokens.
    _gameSparksAccess->InvalidateGameSparksAuthenticationToken();
    Await(_gameSparksAccess->EnsureAuthenticatedConnectionWithGameSparks(tokens, false));
    if (_facebookAccess && record.LinkedFacebookId)
        Await(_gameSparksAccess->LinkFacebookAccountToGameSparksAccount(tokens));
}

}  // namespace Slots
