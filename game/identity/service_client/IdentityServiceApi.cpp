/*
 * Turns each operation of the identity service into one HTTP request. A RestCall is given a name,
 * a method and a path, then the values, body and tokens that go with it, and Start sends it over
 * the client's transport. The RestSlot entries tell which status code fills which member of the
 * reply. The three person token requests expect the same replies, so they share one helper for
 * that last step.
 */
#include "game/identity/service_client/IdentityServiceApi.h"

namespace Slots {
namespace {

// One logger for each API class, under the name of the class, so the log shows to which group a
// request belongs.
const Logger applicationTokenLogger("ApplicationTokenApi"), personTokenLogger("PersonTokenApi"),
    personLogger("PersonApi"), credentialLogger("CredentialApi"), lineageLogger("LineageApi"),
    providerLogger("ProviderApi");

// Starts a request for a player's token, whichever way the player logs in. The caller has already
// added the path, the query values and the application token; only the handling of the reply is
// set here, so a change to it reaches guests, Facebook and Google alike.
Task<GetPersonTokenResponse> StartForPersonToken(RestCall call,
                                                 std::shared_ptr<const RestServiceClient> transport) {
    // 200 and 201 fill the same slot, so the slot alone does not tell whether the player is new.
    // After a 301 or a 409 the token slot stays empty and the slot of that status code is filled
    // instead. The reply type follows from the member pointers.
    return call.Start(std::move(transport), personTokenLogger,
                      RestSlot{200, &GetPersonTokenResponse::TokenResponseDTOSlot},
                      RestSlot{201, &GetPersonTokenResponse::TokenResponseDTOSlot},
                      RestSlot{301, &GetPersonTokenResponse::AccountMovedDTOSlot},
                      RestSlot{409, &GetPersonTokenResponse::PersonConflictDTOSlot});
}

}  // namespace

// ---- Tokens ----

Task<GetApplicationTokenResponse> ApplicationTokenApi::GetApplicationToken(Id applicationId,
                                                                           Text semanticVersion, Id sharedKey,
                                                                           Id nonce, Text signature) {
    // This request carries no Token; the caller is identified by the query values, the signature
    // among them. The other requests in this file need an application token, so this one must be
    // able to run before there is one.
    return RestCall("GetApplicationToken", "GET", "/ApplicationToken")
        .Query("applicationId", applicationId)
        .Query("semanticVersion", semanticVersion)
        .Query("sharedKey", sharedKey)
        .Query("nonce", nonce)
        .Query("signature", signature)
        .Start(_transport, applicationTokenLogger,
               RestSlot{200, &GetApplicationTokenResponse::TokenResponseDTOSlot});
}

// Facebook's access token says who the player is; personId and sessionId are sent beside it. A
// caller that has no player yet can pass no personId, and the query then lacks it.
Task<GetFacebookPersonTokenResponse> PersonTokenApi::GetFacebookPersonToken(Text facebookAccessToken,
                                                                            Id sessionId, Id personId,
                                                                            Id nonce,
                                                                            TokenProvider applicationToken) {
    return StartForPersonToken(RestCall("GetFacebookPersonToken", "GET", "/PersonToken/Facebook")
                                   .Query("facebookAccessToken", facebookAccessToken)
                                   .Query("sessionId", sessionId)
                                   .Query("personId", personId)
                                   .Query("nonce", nonce)
                                   .Token("applicationToken", applicationToken),
                               _transport);
}

// Sends neither a session id nor a person id, unlike the Facebook and guest requests. The reply is
// nevertheless the same type, with the same slots.
Task<GetGooglePersonTokenResponse> PersonTokenApi::GetGooglePersonToken(Text googleIdToken, Id nonce,
                                                                        TokenProvider applicationToken) {
    return StartForPersonToken(RestCall("GetGooglePersonToken", "GET", "/PersonToken/Google")
                                   .Query("googleIdToken", googleIdToken)
                                   .Query("nonce", nonce)
                                   .Token("applicationToken", applicationToken),
                               _transport);
}

// The guest id takes the place that a provider's token has in the other two requests. Callers can
// handle the reply with the same code as for Facebook, because the reply names are aliases of one
// type.
Task<GetGuestPersonTokenResponse> PersonTokenApi::GetGuestPersonToken(Id guestId, Id sessionId, Id personId,
                                                                      Id nonce,
                                                                      TokenProvider applicationToken) {
    return StartForPersonToken(RestCall("GetGuestPersonToken", "GET", "/PersonToken/Guest")
                                   .Query("guestId", guestId)
                                   .Query("sessionId", sessionId)
                                   .Query("personId", personId)
                                   .Query("nonce", nonce)
                                   .Token("applicationToken", applicationToken),
                               _transport);
}

// ---- Persons ----

Task<PatchFromPersonResponse> PersonApi::PatchFromPerson(
    Id personId, std::optional<IdentityModel::PersonPatch> personPatch, TokenProvider applicationToken) {
    // Path fills the placeholder of the same name, so "personId" must be spelled alike in both
    // places. The body is marked as required, unlike the query values, which may be absent:
    // without a patch there would be nothing to change.
    return RestCall("PatchFromPerson", "PATCH", "/Person/{personId}")
        .Path("personId", personId)
        .Body("personPatch", personPatch, RestCall::kRequired)
        .Token("applicationToken", applicationToken)
        .Start(_transport, personLogger, RestSlot{200, &PatchFromPersonResponse::PersonDTOSlot});
}

// The two person tokens must not be swapped: the player of successorPersonToken, sent in the
// query, remains, while the player of personToken is given up.
Task<DeletePersonResponse> PersonApi::DeletePerson(Text successorPersonToken, TokenProvider personToken,
                                                   TokenProvider applicationToken, Id sessionId) {
    // The reply has no slots, so there is no member pointer from which Start could take the reply
    // type. It is therefore named as a template argument, here and in the other deletions.
    return RestCall("DeletePerson", "DELETE", "/Person")
        .Query("successorPersonToken", successorPersonToken)
        .Token("personToken", personToken)
        .Token("applicationToken", applicationToken)
        .Query("sessionId", sessionId)
        .Start<DeletePersonResponse>(_transport, personLogger);
}

// Expects the credential's own id, not the person's id and not ExternalId. To unlink a player's
// account, call GetCredential with the person id first and take the Id of the entry that has the
// right ProviderId.
Task<DeleteFromCredentialResponse> CredentialApi::DeleteFromCredential(Id credentialId,
                                                                       TokenProvider applicationToken) {
    return RestCall("DeleteFromCredential", "DELETE", "/Credential/{credentialId}")
        .Path("credentialId", credentialId)
        .Token("applicationToken", applicationToken)
        .Start<DeleteFromCredentialResponse>(_transport, credentialLogger);
}

// The person id is a query value here, not a part of the path. An empty list in the slot means
// that the service answered 200 and knows no credentials; an unfilled slot means that no list
// came.
Task<GetCredentialResponse> CredentialApi::GetCredential(Id personId, TokenProvider applicationToken) {
    return RestCall("GetCredential", "GET", "/Credential")
        .Query("personId", personId)
        .Token("applicationToken", applicationToken)
        .Start(_transport, credentialLogger, RestSlot{200, &GetCredentialResponse::ListOfCredentialsDTOSlot});
}

// Uses the same path as GetLineageFromPerson; only the HTTP method decides between reading and
// deleting.
Task<DeleteLineageFromPersonResponse> LineageApi::DeleteLineageFromPerson(Id personId,
                                                                          TokenProvider applicationToken) {
    return RestCall("DeleteLineageFromPerson", "DELETE", "/Person/{personId}/Lineage")
        .Path("personId", personId)
        .Token("applicationToken", applicationToken)
        .Start<DeleteLineageFromPersonResponse>(_transport, lineageLogger);
}

// Even after a 200, Relatives and TerminalDescendant may each be absent, so test them separately
// from the slot.
Task<GetLineageFromPersonResponse> LineageApi::GetLineageFromPerson(Id personId,
                                                                    TokenProvider applicationToken) {
    return RestCall("GetLineageFromPerson", "GET", "/Person/{personId}/Lineage")
        .Path("personId", personId)
        .Token("applicationToken", applicationToken)
        .Start(_transport, lineageLogger, RestSlot{200, &GetLineageFromPersonResponse::LineageDTOSlot});
}

// Needs no person. The Id of an entry is the number that Credential holds as ProviderId, and
// DisplayName is its readable form.
Task<GetProviderResponse> ProviderApi::GetProvider(TokenProvider applicationToken) {
    return RestCall("GetProvider", "GET", "/Provider")
        .Token("applicationToken", applicationToken)
        .Start(_transport, providerLogger, RestSlot{200, &GetProviderResponse::ListOfProvidersDTOSlot});
}

}  // namespace Slots
