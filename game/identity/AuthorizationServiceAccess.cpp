/*
 * Asks the identity service for application and person tokens and turns each HTTP reply into a
 * status with the data that belongs to it. Guest and Facebook replies share one path: Read has
 * StatusOf look up the code in kMeanings, where a pointer to member selects the guest or the
 * Facebook column, and then fills the slot that fits the code. Replies without a meaning become
 * exceptions, which fail the task. Application replies have a short switch of their own.
 */
#include "game/identity/AuthorizationServiceAccess.h"

#include "game/core/Errors.h"
#include "game/identity/CryptoUtils.h"
#include "game/identity/IdentityErrors.h"

namespace Slots {
namespace {

using Status = IdentityServiceAccessResponseStatusEnum;

template <class T>
const T& Given(const std::optional<T>& part) {
    // Turns a missing part into an exception, so that no empty optional is dereferenced. The
    // result refers into `part` and must not outlive it.
    if (!part) throw std::runtime_error("an answer of the identity service lacks what its status announces");
    return *part;
}

AuthorizationToken Token(const std::optional<IdentityModel::TokenResponse>& token) {
    // Braces evaluate from left to right, so Given(token) has already thrown for an empty optional
    // when token->ExpiresAt is read.
    return {Given(Given(token).Token), Given(token->ExpiresAt)};
}

// ---- Persons ----

struct Meaning {
    int httpStatus;
    // None marks a code that has no meaning for this kind of account, and StatusOf turns it into
    // an error.
    Status ofGuest, ofFacebook;
};
// One code can mean different things: 201 is NewPersonCreated for a guest but Ok for a Facebook
// account. 403 has no row because StatusOf throws for it before the search.
constexpr Meaning kMeanings[] = {
    {200, Status::Ok, Status::FacebookAccountHasAlreadyBeenLinkedWithThisAccount},
    {201, Status::NewPersonCreated, Status::Ok},
    {301, Status::PersonsLikelyMergedTryLoginWithDifferentPersonId,
     Status::PersonsLikelyMergedTryLoginWithDifferentPersonId},
    {401, Status::ApplicationTokenHasExpired, Status::ApplicationTokenHasExpired},
    {404, Status::None, Status::FailedToFindUserSpecifiedByFacebookAccessToken},
    {409, Status::GuestIdTiedToDifferentPersonMergeShouldMostLikelyHappen,
     Status::FacebookAccountTiedToDifferentPersonIdMergeShouldMostLikelyHappen},
};

Status StatusOf(const GetPersonTokenResponse& reply, Status Meaning::* who, const char* operation) {
    if (reply.StatusCode == 403)
        throw UserDisabledException("User has been disabled: " + reply.RawHttpResponseBody);
    // Only an expired application token gets past this to the table.
    if (reply.StatusCode == 401 && !IsExpired("ApplicationToken", reply.RawHttpResponseBody))
        throw ArgumentError(
            "GetFacebookPersonToken failed to handle 401 status with the following response body: " +
            reply.RawHttpResponseBody);
    const auto* meaning = std::ranges::find(kMeanings, reply.StatusCode, &Meaning::httpStatus);
    // The end has to be tested first, since an unlisted code such as 500 leaves no row to read. A
    // 404 finds its row, but the guest column holds None and throws, while the Facebook column
    // gives FailedToFindUserSpecifiedByFacebookAccessToken.
    if (meaning == std::end(kMeanings) || meaning->*who == Status::None)
        throw ArgumentError(fmt::format("{} failed to handle status of {}", operation, reply.StatusCode));
    return meaning->*who;
}

GetPersonTokenAccessResponse Read(const GetPersonTokenResponse& reply, Status Meaning::* who,
                                  const char* operation) {
    GetPersonTokenAccessResponse response{StatusOf(reply, who, operation), {}, {}, {}};
    // StatusOf lets only listed codes through, so this means 200 or 201, and both must bring a
    // token. A 401 or 404 matches no branch and leaves the slots empty.
    if (reply.StatusCode < 300) {
        response.PersonTokenSlot = Token(reply.TokenResponseDTOSlot);
    } else if (reply.StatusCode == 301) {
        const auto& moved = Given(reply.AccountMovedDTOSlot);
        response.UserDataTransferKitSlot.emplace();
        // The id is required, because the status tells the player's side to log in with it. The
        // read-only token is optional and becomes an empty string if absent.
        response.UserDataTransferKitSlot->OtherAccountsPersonId = Given(moved.OtherPersonId);
        response.UserDataTransferKitSlot->ThisAccountsReadOnlyPersonToken =
            moved.ReadOnlyPersonToken.value_or("");
    } else if (reply.StatusCode == 409) {
        // A reply without the conflict record throws, but a record without a token gives an empty
        // one.
        response.NonReversibleDecisionToDeleteThisAccountAndMergeDataSlot = {
            Given(reply.PersonConflictDTOSlot).OtherPersonToken.value_or("")};
    }
    return response;
}

// ---- The application ----

GetApplicationTokenAccessResponse ReadApplicationReply(const GetApplicationTokenResponse& reply) {
    switch (reply.StatusCode) {
        // Only a 200 has to bring a token, and Token throws if it is missing. The two refusals
        // below are ordinary results with an empty slot.
        case 200: return {Status::Ok, Token(reply.TokenResponseDTOSlot)};
        case 403: return {Status::ApplicationOrApplicationVersionDisabled, {}};
        case 404: return {Status::ApplicationOrApplicationVersionNotFound, {}};
        default:
            throw ArgumentError(
                fmt::format("GetApplicationToken failed to handle status of{}", reply.StatusCode));
    }
}

}  // namespace

Task<GetApplicationTokenAccessResponse> AuthorizationServiceAccess::GetApplicationToken() {
    const auto& [id, version, sharedKey, secret] = _credentials;
    // The nonce that is signed must be the one that is sent, hence the variable. The signature
    // covers the four parts as one text joined with commas, so their order matters too. The secret
    // serves as the key and is not itself an argument of the request.
    const Guid nonce = Guid::NewGuid();
    const std::string signature = CryptoUtils::GenerateSignature(
        secret, {std::string(id), version, std::string(sharedKey), std::string(nonce)});
    return ThenTryWith(_applicationTokenApi->GetApplicationToken(id, version, sharedKey, nonce, signature),
                       ReadApplicationReply);
}

Task<GetPersonTokenAccessResponse> AuthorizationServiceAccess::GetGuestPersonToken(
    const Guid& guestId, const Guid& personId, const Guid& sessionId, TokenProvider applicationToken) {
    return ThenTryWith(_personTokenApi->GetGuestPersonToken(guestId, sessionId, personId, Guid::NewGuid(),
                                                            std::move(applicationToken)),
                       [](const GetGuestPersonTokenResponse& reply) {
                           return Read(reply, &Meaning::ofGuest, "GetGuestPersonToken");
                       });
}

Task<GetPersonTokenAccessResponse> AuthorizationServiceAccess::GetFacebookPersonToken(
    const std::string& facebookAccessToken, const Guid& personId, const Guid& sessionId,
    TokenProvider wayToEnsureAuthorizedApplicationToken) {
    return ThenTryWith(
        _personTokenApi->GetFacebookPersonToken(facebookAccessToken, sessionId, personId, Guid::NewGuid(),
                                                std::move(wayToEnsureAuthorizedApplicationToken)),
        ReadFacebookReply);
}

// Stands outside the unnamed namespace because the linking of accounts reads its replies with it
// as well.
GetPersonTokenAccessResponse ReadFacebookReply(const GetFacebookPersonTokenResponse& reply) {
    return Read(reply, &Meaning::ofFacebook, "GetFacebookPersonToken");
}

}  // namespace Slots
