/*
 * Fetches, keeps and replaces the application token and the person token. A request for a token is
 * answered from memory if possible, and otherwise joins a fetch that asks the authorization
 * service and stores the result. Fetching a person token needs an application token, so the second
 * fetch may start the first. If the service says that the player was merged into another one, the
 * handler collects tokens for both accounts, then either starts over once or broadcasts the
 * conflict and throws.
 */
#include "game/identity/IdentityTokenHandler.h"

#include <boost/describe/enum_to_string.hpp>

#include "game/core/logging/Logger.h"
#include "game/identity/AuthorizationServiceAccess.h"
#include "game/identity/GameSparksAccess.h"
#include "game/identity/IdentityErrors.h"
#include "game/identity/storage/IDataStoreHandler.h"

namespace Slots {
namespace {

const Logger tokenLogger("IdentityTokenHandler");

using Status = IdentityServiceAccessResponseStatusEnum;

}  // namespace

IdentityTokenHandler::IdentityTokenHandler(
    std::shared_ptr<IAuthorizationServiceAccess> authorizationServiceAccess,
    std::shared_ptr<IDataStoreHandler> dataStoreHandler,
    std::shared_ptr<IIdentityBroadcaster> identityBroadcaster,
    std::shared_ptr<IGameSparksAccess> gameSparksAccess)
    : _authorizationServiceAccess(std::move(authorizationServiceAccess)),
      _dataStoreHandler(std::move(dataStoreHandler)),
      _identityBroadcaster(std::move(identityBroadcaster)),
      _gameSparksAccess(std::move(gameSparksAccess)) {
    // The parameters have been moved from, so the checks look at the members. Only
    // gameSparksAccess may be null; HasPersonChanged handles that case.
    if (!_authorizationServiceAccess)
        throw ArgumentNullError("authorizationServiceAccess",
                                "authorizationServiceAccess should not be null.");
    if (!_dataStoreHandler)
        throw ArgumentNullError("dataStoreHandler", "dataStoreHandler should not be null.");
    if (!_identityBroadcaster)
        throw ArgumentNullError("identityBroadcaster", "identityBroadcaster should not be null.");
}

// ---- For worker threads, because these functions block ----

Authorization IIdentityTokenHandler::GetNewTokens(const Guid& sessionId) {
    // Braces evaluate from left to right, so the new application token is stored before the person
    // token is requested with it.
    return {Await(GetApplicationToken(true)).TokenString, Await(GetPersonToken(sessionId, true)).TokenString,
            sessionId};
}

// Each token is compared by itself, so if only the person token is out of date, the application
// token is not requested again.
Authorization IIdentityTokenHandler::GetTokensAfter(const Authorization& refused) {
    return {GetApplicationTokenAfter(refused.ApplicationToken),
            GetPersonTokenAfter(refused.PersonToken, refused.SessionId), refused.SessionId};
}

std::string IIdentityTokenHandler::GetApplicationTokenAfter(const std::string& refused) {
    std::string token = Await(GetApplicationToken(false)).TokenString;
    // If "A" was refused and "A" is still stored, a new token is requested. If another caller has
    // already stored "B", then "B" is returned without a forced request.
    return token == refused ? Await(GetApplicationToken(true)).TokenString : token;
}

std::string IIdentityTokenHandler::GetPersonTokenAfter(const std::string& refused, const Guid& sessionId) {
    std::string token = Await(GetPersonToken(sessionId, false)).TokenString;
    // The same comparison as for the application token, so a late caller does not discard a token
    // that was just fetched.
    return token == refused ? Await(GetPersonToken(sessionId, true)).TokenString : token;
}

// ---- Stored tokens ----

std::optional<Authorization> IdentityTokenHandler::KnownTokens(const Guid& sessionId) const {
    const auto application = _applicationToken.Known();
    const auto person = _personToken.Known();
    if (!application || !person) return std::nullopt;
    return Authorization{application->TokenString, person->TokenString, sessionId};
}

// Returns a copy, so the caller can use the token after the lock is released.
std::optional<AuthorizationToken> IdentityTokenHandler::Kept::Known() const {
    const std::lock_guard lock(_mutex);
    return _token;
}

// An empty value forgets the token, and the next Get has to fetch.
void IdentityTokenHandler::Kept::Keep(std::optional<AuthorizationToken> token) {
    const std::lock_guard lock(_mutex);
    _token = std::move(token);
}

Task<AuthorizationToken> IdentityTokenHandler::Kept::Get(bool forceRefresh,
                                                         std::function<AuthorizationToken()> fetch) {
    // The old token must go first, or both the check below and the one inside the request would
    // return it again.
    if (forceRefresh) Keep(std::nullopt);
    if (const auto known = Known()) return Task<AuthorizationToken>::Completed(*known);
    // Capturing this is enough here, because the fetch functions passed in hold a shared pointer
    // to the handler that owns this object.
    return _request.Join([this, fetch = std::move(fetch)] {
        const auto known = Known();  // another request may have fetched the token meanwhile
        return known ? *known : fetch();
    });
}

// ---- The application ----

Task<AuthorizationToken> IdentityTokenHandler::GetApplicationToken(bool forceRefresh) {
    return _applicationToken.Get(forceRefresh,
                                 [self = shared_from_this()] { return self->FetchApplicationToken(); });
}

AuthorizationToken IdentityTokenHandler::FetchApplicationToken() {
    // Blocks until the service answers, so this belongs inside the joined request and not on the
    // caller's thread.
    const auto response = Await(_authorizationServiceAccess->GetApplicationToken());
    switch (response.ResponseStatus) {
        case Status::Ok:
            // Stored before returning, so later callers find it without a request. The failing
            // cases store nothing, and the next call tries again.
            _applicationToken.Keep(response.ApplicationTokenSlot);
            return *response.ApplicationTokenSlot;
        case Status::ApplicationOrApplicationVersionDisabled:
            _identityBroadcaster->BroadcastApplicationOrVersionDisabled();
            throw ApplicationOrVersionDisabledException(
                "Application or application version has been disabled.");
        case Status::ApplicationOrApplicationVersionNotFound:
            throw ApplicationOrVersionNotFoundException(
                "Identity server rejected application token request because Application or this version not "
                "found");
        default:
            // A value without a described name appears in the message as an empty string.
            throw ArgumentError(
                fmt::format("Identity token handler failed to handle Service Access Response of: {}",
                            boost::describe::enum_to_string(response.ResponseStatus, "")));
    }
}

// ---- The player ----

Task<AuthorizationToken> IdentityTokenHandler::GetPersonToken(const Guid& sessionId, bool forceRefresh) {
    // The session ID is copied, because the request may run after the caller's reference is gone.
    return _personToken.Get(forceRefresh, [self = shared_from_this(), sessionId] {
        return self->FetchPersonToken(sessionId, true);
    });
}

// mayBeginAnew is true for a normal request and false for the one restart after a merge, which
// keeps the recursion finite.
AuthorizationToken IdentityTokenHandler::FetchPersonToken(const Guid& session, bool mayBeginAnew) {
    // The stored application token is tried first. If it has expired, exactly one more attempt is
    // made with a new one, and a second expiry ends in AuthenticationError.
    auto response = AskForPersonToken(session, false);
    if (response.ResponseStatus == Status::ApplicationTokenHasExpired)
        response = AskForPersonToken(session, true);

    switch (response.ResponseStatus) {
        // A new player also comes with a token, so after the broadcast this continues as Ok does.
        case Status::NewPersonCreated:
            _identityBroadcaster->BroadcastNewKorvaneAccountCreated();
            [[fallthrough]];
        case Status::Ok: _personToken.Keep(response.PersonTokenSlot); return *response.PersonTokenSlot;
        case Status::ApplicationTokenHasExpired:
            throw AuthenticationError("Application token has expired even after successfully refreshing.");
        case Status::PersonsLikelyMergedTryLoginWithDifferentPersonId:
            return FollowMovedAccount(*response.UserDataTransferKitSlot, session, mayBeginAnew);
        case Status::GuestIdTiedToDifferentPersonMergeShouldMostLikelyHappen:
            // Listeners get the data for the decision before the exception ends the request. No
            // person token is stored.
            _identityBroadcaster->BroadcastAccountLinkConflict(
                *response.NonReversibleDecisionToDeleteThisAccountAndMergeDataSlot);
            throw UserDataConflictException(
                "Guest ID tied to different person. Merge should most likely occur.");
        default: throw ArgumentError("HandlePersonTokenAccessResponse Enum value received was unexpected");
    }
}

GetPersonTokenAccessResponse IdentityTokenHandler::AskForPersonToken(const Guid& session,
                                                                     bool withNewApplicationToken) {
    // The record is read for each attempt, so the IDs sent are the ones stored at that moment.
    const IdentityRecord record = _dataStoreHandler->GetIdentityRecord();
    const AuthorizationToken application = Await(GetApplicationToken(withNewApplicationToken));
    return Await(_authorizationServiceAccess->GetGuestPersonToken(
        record.GuestId, record.PersonId, session, [application] { return application.TokenString; }));
}

// ---- A player who was merged into another one ----

// After the merge this player still has a token that can read the old data. The game moves the data with it,
// and then continues as the other player.
AuthorizationToken IdentityTokenHandler::FollowMovedAccount(UserDataTransferKit kit, const Guid& session,
                                                            bool mayBeginAnew) {
    // The kit is a copy that is completed here with this player's ID, a new application token and
    // the other player's token.
    const IdentityRecord record = _dataStoreHandler->GetIdentityRecord();
    kit.ThisAccountsPersonId = record.PersonId;
    kit.ApplicationToken = Await(GetApplicationToken(true)).TokenString;
    const auto other = Await(
        _authorizationServiceAccess->GetGuestPersonToken(record.GuestId, kit.OtherAccountsPersonId, session,
                                                         [token = kit.ApplicationToken] { return token; }));
    // Stricter than FetchPersonToken: NewPersonCreated counts as a failure too, because the other
    // player must already exist.
    if (other.ResponseStatus != Status::Ok)
        throw UnableToCollectDataToResolveUserDataConflictException(
            "Failed to retrieve details for Other Person");
    kit.OtherAccountsPersonToken = other.PersonTokenSlot->TokenString;

    // The check runs even when no restart is allowed. The longest path is FetchPersonToken(true),
    // this function, FetchPersonToken(false), this function again, and then the exception below.
    if (HasPersonChanged(kit, session) && mayBeginAnew) return FetchPersonToken(session, false);
    // Without both tokens the conflict is not broadcast, but the exception is thrown all the same.
    if (!kit.ApplicationToken.empty() && !kit.OtherAccountsPersonToken.empty())
        _identityBroadcaster->BroadcastUserDataConflict(kit);
    throw AccountMovedException(fmt::format(
        "Old account has been deactivated. Resolve any data conflicts between old account: {} and new "
        "account: {} and then start using new person Id.",
        Masked(kit.ThisAccountsPersonId), Masked(kit.OtherAccountsPersonId)));
}

// Returns whether this device has changed to the other player since the token was requested. To find out, it
// logs in to the backend once more as the old player.
bool IdentityTokenHandler::HasPersonChanged(const UserDataTransferKit& kit, const Guid& session) try {
    // Without GameSparks there is nothing to ask, so the caller goes on to report the conflict.
    if (!_gameSparksAccess) return false;
    // Exceptions other than the three types caught below leave this function, and the conflict is
    // then not broadcast.
    _gameSparksAccess->InvalidateGameSparksAuthenticationToken();
    Await(_gameSparksAccess->EnsureAuthenticatedConnectionWithGameSparks(
        {kit.ApplicationToken, kit.ThisAccountsReadOnlyPersonToken, session}, false));
    return false;
} catch (const GameSparksMismatchedPersonIdAndTokenException&) {
    tokenLogger.Info(
        "Absorbing exception when trying to authenticate with GameSparks. Mismatched person Id and person "
        "token.");
    // The only answer that lets the caller start over with the IDs that are stored now.
    return true;
} catch (const GameSparksAccountDeactivatedException&) {
    tokenLogger.Warn(
        "Absorbing exception when trying to authenticate with GameSparks! Merge has already taken place in "
        "GameSparks. Switch to using new person Id.");
    // The merge is already done in the backend, but the data conflict still has to be reported, so
    // this is not a reason to start over.
    return false;
} catch (const GameSparksAccountsMergedException&) {
    tokenLogger.Warn(
        "Absorbing exception when trying to authenticate with GameSparks! We just finished a merge in "
        "GameSparks and now need to start using the new person Id.");
    return false;
}

}  // namespace Slots
