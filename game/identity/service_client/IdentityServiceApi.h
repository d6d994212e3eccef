/*
 * Declares the operations of the identity service, grouped by what they act on. Application
 * tokens, person tokens and persons have abstract interfaces, so callers can be given another
 * implementation; the classes for tools are used directly. Each concrete class also inherits
 * IdentityServiceClient, which holds the transport. An application token has to be obtained first,
 * since the operations of the other groups take a TokenProvider for it.
 */
#pragma once

#include "game/identity/service_client/IdentityReplies.h"

// The operations of the identity service. Each call sends its request at once, leaves absent values out, and
// returns a task for the reply. For the health check see `HealthCheckApi`, which all services of this company
// share.
namespace Slots {

// Common root of the interfaces and of the classes for tools. It gives them the short names Id and
// Text, and its virtual destructor allows an object to be deleted through a pointer to its
// interface.
struct IIdentityServiceApi {
    using Id = IdentityModel::Id;
    using Text = IdentityModel::Text;
    virtual ~IIdentityServiceApi() = default;
};

// Obtains the token that stands for the game rather than for a player.
class IApplicationTokenApi : public IIdentityServiceApi {
public:
    // The reply carries ExpiresAt beside the token, so a caller that keeps the token has to ask
    // for a new one after that time.
    virtual Task<GetApplicationTokenResponse> GetApplicationToken(Id applicationId, Text semanticVersion,
                                                                  Id sharedKey, Id nonce, Text signature) = 0;
};

// Three ways to a player's token. The reply types are aliases of GetPersonTokenResponse, so one
// handler can deal with success, a merged player and a conflict for all three.
class IPersonTokenApi : public IIdentityServiceApi {
public:
    // A finished task does not mean that there is a token: after a 301 or a 409 the answer is in
    // one of the other slots, so check these too.
    virtual Task<GetFacebookPersonTokenResponse> GetFacebookPersonToken(Text facebookAccessToken,
                                                                        Id sessionId, Id personId, Id nonce,
                                                                        TokenProvider applicationToken) = 0;
    virtual Task<GetGooglePersonTokenResponse> GetGooglePersonToken(Text googleIdToken, Id nonce,
                                                                    TokenProvider applicationToken) = 0;
    // The guest, session and person ids and the nonce have the same type, so the compiler does not
    // notice if two of them are swapped.
    virtual Task<GetGuestPersonTokenResponse> GetGuestPersonToken(Id guestId, Id sessionId, Id personId,
                                                                  Id nonce,
                                                                  TokenProvider applicationToken) = 0;
};

class IPersonApi : public IIdentityServiceApi {
public:
    // Enabled is the only thing that can be changed. personPatch must have a value although its
    // type allows none, because the implementation marks the body as required.
    virtual Task<PatchFromPersonResponse> PatchFromPerson(
        Id personId, std::optional<IdentityModel::PersonPatch> personPatch,
        TokenProvider applicationToken) = 0;
    // Merges the player into the one to whom `successorPersonToken` belongs.
    virtual Task<DeletePersonResponse> DeletePerson(Text successorPersonToken, TokenProvider personToken,
                                                    TokenProvider applicationToken, Id sessionId) = 0;
};

// ---- Implementations, over the transport that all service clients share ----

class IdentityServiceClient {
public:
    // The concrete classes take over this constructor with their `using` lines, so each is created
    // from just a transport.
    explicit IdentityServiceClient(std::shared_ptr<const RestServiceClient> transport)
        : _transport(std::move(transport)) {}

protected:
    // Shared ownership keeps the transport alive as long as a client holds it, and one transport
    // can serve several clients. The derived classes pass it to each request they start.
    std::shared_ptr<const RestServiceClient> _transport;
};

// The second base has no access specifier and is thus private, so callers see only the interface
// and cannot reach the transport. The classes below follow the same pattern.
class ApplicationTokenApi : public IApplicationTokenApi, IdentityServiceClient {
public:
    using IdentityServiceClient::IdentityServiceClient;
    Task<GetApplicationTokenResponse> GetApplicationToken(Id applicationId, Text semanticVersion,
                                                          Id sharedKey, Id nonce, Text signature) override;
};

class PersonTokenApi : public IPersonTokenApi, IdentityServiceClient {
public:
    using IdentityServiceClient::IdentityServiceClient;
    Task<GetFacebookPersonTokenResponse> GetFacebookPersonToken(Text facebookAccessToken, Id sessionId,
                                                                Id personId, Id nonce,
                                                                TokenProvider applicationToken) override;
    Task<GetGooglePersonTokenResponse> GetGooglePersonToken(Text googleIdToken, Id nonce,
                                                            TokenProvider applicationToken) override;
    Task<GetGuestPersonTokenResponse> GetGuestPersonToken(Id guestId, Id sessionId, Id personId, Id nonce,
                                                          TokenProvider applicationToken) override;
};

class PersonApi : public IPersonApi, IdentityServiceClient {
public:
    using IdentityServiceClient::IdentityServiceClient;
    Task<PatchFromPersonResponse> PatchFromPerson(Id personId,
                                                  std::optional<IdentityModel::PersonPatch> personPatch,
                                                  TokenProvider applicationToken) override;
    Task<DeletePersonResponse> DeletePerson(Text successorPersonToken, TokenProvider personToken,
                                            TokenProvider applicationToken, Id sessionId) override;
};

// ---- For tools; not used by the game ----

class CredentialApi : public IIdentityServiceApi, IdentityServiceClient {
public:
    using IdentityServiceClient::IdentityServiceClient;
    // Not virtual, since credentials have no interface of their own; tools call the class itself.
    Task<DeleteFromCredentialResponse> DeleteFromCredential(Id credentialId, TokenProvider applicationToken);
    Task<GetCredentialResponse> GetCredential(Id personId, TokenProvider applicationToken);
};

class LineageApi : public IIdentityServiceApi, IdentityServiceClient {
public:
    using IdentityServiceClient::IdentityServiceClient;
    Task<DeleteLineageFromPersonResponse> DeleteLineageFromPerson(Id personId,
                                                                  TokenProvider applicationToken);
    Task<GetLineageFromPersonResponse> GetLineageFromPerson(Id personId, TokenProvider applicationToken);
};

class ProviderApi : public IIdentityServiceApi, IdentityServiceClient {
public:
    using IdentityServiceClient::IdentityServiceClient;
    Task<GetProviderResponse> GetProvider(TokenProvider applicationToken);
};

}  // namespace Slots
