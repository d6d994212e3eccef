/*
 * Declares the requests about a player's data and the query for the service's version, each as an
 * interface with one implementation. A caller passes a token provider and the player's
 * identifiers, waits for the task and then looks at the optional slots of the response. An empty
 * slot means that the reply did not have the status code of that slot. Both implementations keep
 * nothing but a shared REST client, so calls do not depend on each other or on an order.
 */
#pragma once

#include "game/core/rest/RestCall.h"
#include "game/platform_services/gdpr/GdprModel.h"

// The operations of the data-protection service. Each call sends its request at once and returns a task for
// the reply. The status code, given behind each slot, determines which slot is filled.
namespace Slots {

struct PostcheckConsentStatusapiResponse : IRestServiceResponse {
    // Two checks are needed before the answer can be read, because `Granted` is optional as well.
    // A filled slot with an empty `Granted` means that the service replied without saying yes or
    // no.
    std::optional<GdprModel::ConsentStatusResultModel> ConsentStatusResultModelDTOSlot;  // 200
};
struct PostconsentapiResponse : IRestServiceResponse {
    std::optional<GdprModel::OkResult> OkResultDTOSlot;  // 200
};
// Shared by two operations through the aliases below, which name one and the same type, so
// functions cannot be overloaded on them. A reply has a single status code, so at most one of the
// two slots is filled: after a 404, `ErrorDTOSlot` may hold the reason and the result stays empty.
struct ActivityResponse : IRestServiceResponse {
    std::optional<GdprModel::ActivityResultModel> ActivityResultModelDTOSlot;  // 200
    std::optional<GdprModel::Error> ErrorDTOSlot;                              // 404
};
using PostportabilityapiResponse = ActivityResponse;
using PostrtbfapiResponse = ActivityResponse;
struct GetversionapiResponse : IRestServiceResponse {
    // Kept as plain JSON, so the caller must check its shape before reading from it.
    std::optional<boost::json::value> ObjectDTOSlot;  // 200
};

class IGameApi {
public:
    using Identifiers = GdprModel::IdentifiersViewModel;
    virtual ~IGameApi() = default;

    // The model is taken by value in each operation, so later changes to the caller's own object
    // do not reach the request.
    virtual Engine::Task<PostcheckConsentStatusapiResponse> PostcheckConsentStatusapi(
        TokenProvider applicationToken, Identifiers model) = 0;
    virtual Engine::Task<PostconsentapiResponse> Postconsentapi(TokenProvider applicationToken,
                                                                Identifiers model) = 0;
    virtual Engine::Task<PostportabilityapiResponse> Postportabilityapi(TokenProvider applicationToken,
                                                                        Identifiers model) = 0;
    virtual Engine::Task<PostrtbfapiResponse> Postrtbfapi(TokenProvider applicationToken,
                                                          Identifiers model) = 0;
};

class IVersionApi {
public:
    // Virtual, so that an implementation can be destroyed through a pointer to the interface.
    virtual ~IVersionApi() = default;
    virtual Engine::Task<GetversionapiResponse> Getversionapi() = 0;
};

// ---- Implementations ----

class GameApi : public IGameApi {
public:
    explicit GameApi(std::shared_ptr<const RestServiceClient> restServiceClient)
        : _restServiceClient(std::move(restServiceClient)) {}

    Engine::Task<PostcheckConsentStatusapiResponse> PostcheckConsentStatusapi(TokenProvider applicationToken,
                                                                              Identifiers model) override;
    Engine::Task<PostconsentapiResponse> Postconsentapi(TokenProvider applicationToken,
                                                        Identifiers model) override;
    Engine::Task<PostportabilityapiResponse> Postportabilityapi(TokenProvider applicationToken,
                                                                Identifiers model) override;
    Engine::Task<PostrtbfapiResponse> Postrtbfapi(TokenProvider applicationToken, Identifiers model) override;

private:
    // Shared ownership keeps the client alive at least as long as this object.
    std::shared_ptr<const RestServiceClient> _restServiceClient;
};

class VersionApi : public IVersionApi {
public:
    explicit VersionApi(std::shared_ptr<const RestServiceClient> restServiceClient)
        : _restServiceClient(std::move(restServiceClient)) {}

    Engine::Task<GetversionapiResponse> Getversionapi() override;

private:
    std::shared_ptr<const RestServiceClient> _restServiceClient;
};

}  // namespace Slots
