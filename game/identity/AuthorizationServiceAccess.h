/*
 * Declares how the game asks the identity service for tokens and what form the answers take. Each
 * request returns a task whose result has a status and optional slots, so callers should look at
 * the status before they open a slot. Some refusals, such as an unknown Facebook user, arrive as a
 * status, whereas a disabled user or an unexpected reply fails the task. ReadFacebookReply is
 * shared with the code that links accounts, so that both read a reply alike.
 */
#pragma once

#include <boost/describe/enum.hpp>

#include <memory>
#include <optional>

#include "game/identity/AuthorizationToken.h"
#include "game/identity/IIdentityBroadcaster.h"
#include "game/identity/IdentityConfiguration.h"
#include "game/identity/service_client/IdentityServiceApi.h"

namespace Slots {

// The results that the identity service can report.
BOOST_DEFINE_ENUM_CLASS(IdentityServiceAccessResponseStatusEnum, None, Ok,
                        ApplicationTokenHasInvalidSignature, ApplicationTokenHasExpired,
                        PersonTokenHasInvalidSignature, PersonTokenHasExpired,
                        PersonTokenHasInsufficientPermissionsToPreformOperation,
                        ApplicationOrApplicationVersionDisabled, ApplicationOrApplicationVersionNotFound,
                        AccountsMerged, PersonAlreadyMerged, InsufficientPermissionsToMerge, NewPersonCreated,
                        UserDisabled, PersonsLikelyMergedTryLoginWithDifferentPersonId,
                        GuestIdTiedToDifferentPersonMergeShouldMostLikelyHappen,
                        FacebookAccountHasAlreadyBeenLinkedWithThisAccount,
                        FacebookAccountTiedToDifferentPersonIdMergeShouldMostLikelyHappen,
                        FailedToFindUserSpecifiedByFacebookAccessToken, FailedToFindUserSpecifiedByGoogleId)

struct GetApplicationTokenAccessResponse {
    IdentityServiceAccessResponseStatusEnum ResponseStatus = {};
    // Filled for Ok alone.
    std::optional<AuthorizationToken> ApplicationTokenSlot;
};

// The status determines which slot is filled.
struct GetPersonTokenAccessResponse {
    // Starts as None, the first enumerator. No reply is read as None, so it means that no result
    // has been set.
    IdentityServiceAccessResponseStatusEnum ResponseStatus = {};
    // Filled after a 200 or 201, thus for Ok, NewPersonCreated and
    // FacebookAccountHasAlreadyBeenLinkedWithThisAccount.
    std::optional<AuthorizationToken> PersonTokenSlot;
    // Filled after a 409, when the guest id or the Facebook account is tied to a different person.
    // The token inside may be empty.
    std::optional<NonReversibleDecisionToDeleteThisAccountAndMergeData>
        NonReversibleDecisionToDeleteThisAccountAndMergeDataSlot;
    // Filled after a 301, with the id of the other person and a read-only token that may be empty.
    std::optional<UserDataTransferKit> UserDataTransferKitSlot;
};

// Throws if the reply is none that a request with a Facebook account can have.
GetPersonTokenAccessResponse ReadFacebookReply(const GetFacebookPersonTokenResponse& reply);

// Requests tokens from the identity service. The task fails if the reply is unexpected.
class IAuthorizationServiceAccess {
public:
    virtual ~IAuthorizationServiceAccess() = default;

    // A disabled or unknown application completes the task normally, so success of the task does
    // not promise a token.
    virtual Task<GetApplicationTokenAccessResponse> GetApplicationToken() = 0;
    // Takes a provider instead of a finished token, so the lookup can wait until the request needs
    // it. A 404 fails the task, as it has no meaning for a guest.
    virtual Task<GetPersonTokenAccessResponse> GetGuestPersonToken(const Guid& guestId, const Guid& personId,
                                                                   const Guid& sessionId,
                                                                   TokenProvider applicationToken) = 0;
    // Here a 404 completes the task with FailedToFindUserSpecifiedByFacebookAccessToken. Ok stems
    // from a 201, not from a 200 as it does for a guest.
    virtual Task<GetPersonTokenAccessResponse> GetFacebookPersonToken(
        const std::string& facebookAccessToken, const Guid& personId, const Guid& sessionId,
        TokenProvider wayToEnsureAuthorizedApplicationToken) = 0;
};

class AuthorizationServiceAccess : public IAuthorizationServiceAccess {
public:
    AuthorizationServiceAccess(std::shared_ptr<IApplicationTokenApi> applicationTokenApi,
                               std::shared_ptr<IPersonTokenApi> personTokenApi,
                               ApplicationCredentials credentials)
        : _applicationTokenApi(std::move(applicationTokenApi)),
          _personTokenApi(std::move(personTokenApi)),
          _credentials(std::move(credentials)) {}

    Task<GetApplicationTokenAccessResponse> GetApplicationToken() override;
    Task<GetPersonTokenAccessResponse> GetGuestPersonToken(const Guid& guestId, const Guid& personId,
                                                           const Guid& sessionId,
                                                           TokenProvider applicationToken) override;
    Task<GetPersonTokenAccessResponse> GetFacebookPersonToken(
        const std::string& facebookAccessToken, const Guid& personId, const Guid& sessionId,
        TokenProvider wayToEnsureAuthorizedApplicationToken) override;

private:
    std::shared_ptr<IApplicationTokenApi> _applicationTokenApi;
    std::shared_ptr<IPersonTokenApi> _personTokenApi;
    // Used for application tokens only, where its parts identify the game and sign the request.
    // Requests for person tokens rely on the provider that the caller passes.
    ApplicationCredentials _credentials;
};

}  // namespace Slots
