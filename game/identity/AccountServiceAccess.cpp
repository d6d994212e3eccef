/*
 * Turns two account operations into authorized calls to the identity service and judges their
 * replies. Each operation packs its arguments into a request lambda, hands it to the authorization
 * manager and passes the reply to a reader, ReadLink or CheckMerge, which returns normally or
 * throws. Callers learn of a failure through the returned task.
 */
#include "game/identity/AccountServiceAccess.h"

#include "game/core/rest/IAuthorizationManager.h"
#include "game/identity/IdentityErrors.h"

namespace Slots {
namespace {

const Logger accountLogger("AccountServiceAccess");

constexpr const char* ACCOUNT_ALREADY_MERGED_INDICATOR = "already merged";

// Reads the reply. A player whose account is disabled gets the same error as at a login.
GetPersonTokenAccessResponse ReadLink(const GetFacebookPersonTokenResponse& reply) {
    // Narrower than the table behind ReadFacebookReply, which would also accept a 301 and a 401
    // for an expired application token: here these two end in the error below. A 200 passes and is
    // read as FacebookAccountHasAlreadyBeenLinkedWithThisAccount.
    constexpr int kKnown[] = {200, 201, 403, 404, 409};
    if (std::ranges::count(kKnown, reply.StatusCode)) return ReadFacebookReply(reply);
    throw ArgumentError(
        fmt::format("LinkAccountWithFacebook failed to handle response status of {}", reply.StatusCode));
}

void CheckMerge(const DeletePersonResponse& reply) {
    const std::string& body = reply.RawHttpResponseBody;
    if (reply.StatusCode == 204) return;
    // Has to come before the general 400 case, which would turn a repeated merge into an
    // exception.
    if (reply.StatusCode == 400 && body.find(ACCOUNT_ALREADY_MERGED_INDICATOR) != body.npos)
        return accountLogger.Warn("The accounts have already been merged!");
    if (reply.StatusCode == 400 || reply.StatusCode == 403)
        throw FailedToMergeAccountsException("Merge failed for the following reasons: " + body);
    throw ArgumentError(fmt::format("Merge Accounts failed to handle status of: {}", reply.StatusCode));
}

}  // namespace

Task<GetPersonTokenAccessResponse> AccountServiceAccess::LinkAccountWithFacebook(
    const std::string& facebookAccessToken, const Guid& personId, const Guid& sessionId) {
    // Copies its arguments, since the request can run after this method has returned, and a second
    // time once tokens are renewed. Naming the API pointer in the capture keeps the lambda
    // independent of this object.
    const auto request = [=, api = _personTokenApi,
                          application = _authorizationManager->WayToEnsureAuthorizedApplicationToken()] {
        return api->GetFacebookPersonToken(facebookAccessToken, sessionId, personId, Guid::NewGuid(),
                                           application);
    };
    return ThenTryWith(_authorizationManager->MakeAuthorizedRequest<GetFacebookPersonTokenResponse>(request),
                       ReadLink);
}

Task<> AccountServiceAccess::MergeAccounts(
    const NonReversibleDecisionToDeleteThisAccountAndMergeData& decision, const Guid& sessionId) {
    // A repeated run asks both providers again, but the other account's token is fixed by the
    // decision and stays the same.
    const auto request = [=, api = _personApi,
                          person = _authorizationManager->WayToEnsureAuthorizedPersonToken(),
                          application = _authorizationManager->WayToEnsureAuthorizedApplicationToken()] {
        return api->DeletePerson(decision.OtherAccountsPersonToken, person, application, sessionId);
    };
    return ThenTryWith(_authorizationManager->MakeAuthorizedRequest<DeletePersonResponse>(request),
                       CheckMerge);
}

}  // namespace Slots
