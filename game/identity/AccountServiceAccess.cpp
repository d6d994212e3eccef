#include "game/identity/AccountServiceAccess.h"

#include "game/identity/IAuthorizationManager.h"
#include "game/identity/IdentityErrors.h"

namespace Slots {
namespace {

const Logger classLogger("AccountServiceAccess");

constexpr const char* ACCOUNT_ALREADY_MERGED_INDICATOR = "already merged";

void CheckMerge(const DeletePersonResponse& reply) {
    const std::string& body = reply.RawHttpResponseBody;
    if (reply.StatusCode == 204) return;
    if (reply.StatusCode == 400 && body.find(ACCOUNT_ALREADY_MERGED_INDICATOR) != body.npos)
        return classLogger.Warn("The accounts have already been merged!");
    if (reply.StatusCode == 400 || reply.StatusCode == 403)
        throw FailedToMergeAccountsException("Merge failed for the following reasons: " + body);
    throw ArgumentError(fmt::format("Merge Accounts failed to handle status of: {}", reply.StatusCode));
}

}  // namespace

Task<GetPersonTokenAccessResponse> AccountServiceAccess::LinkAccountWithFacebook(
    const std::string& facebookAccessToken, const Guid& personId, const Guid& sessionId) {
    return ThenTryWith(
        _authorizationManager->MakeAuthorizedRequest<GetFacebookPersonTokenResponse>([=, this] {
            return _personTokenApi->GetFacebookPersonToken(
                facebookAccessToken, sessionId, personId, Guid::NewGuid(),
                _authorizationManager->WayToEnsureAuthorizedApplicationToken());
        }),
        ReadFacebookReply);
}

Task<> AccountServiceAccess::MergeAccounts(
    const NonReversibleDecisionToDeleteThisAccountAndMergeData& decision, const Guid& sessionId) {
    return ThenTryWith(_authorizationManager->MakeAuthorizedRequest<DeletePersonResponse>([=, this] {
        return _personApi->DeletePerson(
            decision.OtherAccountsPersonToken, _authorizationManager->WayToEnsureAuthorizedPersonToken(),
            _authorizationManager->WayToEnsureAuthorizedApplicationToken(), sessionId);
    }),
                       CheckMerge);
}

}  // namespace Slots
