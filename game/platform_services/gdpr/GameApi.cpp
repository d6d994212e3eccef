/*
 * Turns each operation into a REST request and starts it, handing back the task for the typed
 * reply. The operations on a player's identifiers share `Post`, which builds the request from a
 * name, a path, a token and the model, while the version query builds its own. `Start` then gets
 * the client, a logger and one slot for each expected status code, so the caller finds the reply
 * in the matching member of the response.
 */
#include "game/platform_services/gdpr/GameApi.h"

namespace Slots {
namespace {

const Logger gameLogger("GameApi"), versionLogger("VersionApi");

// Only prepares the call. Nothing is sent until the caller chains `Start` with the slots of its
// own response type.
RestCall Post(const char* operation, const char* path, const TokenProvider& applicationToken,
              const IGameApi::Identifiers& model) {
    RestCall call(operation, "POST", path);
    // `Body` gets an optional that holds a copy of the model, so the body is present in each of
    // these requests.
    call.Token("applicationToken", applicationToken).Body("model", std::optional(model));
    return call;
}

}  // namespace

Engine::Task<PostcheckConsentStatusapiResponse> GameApi::PostcheckConsentStatusapi(
    TokenProvider applicationToken, Identifiers model) {
    return Post("PostcheckConsentStatusapi", "/api/checkConsentStatus", applicationToken, model)
        .Start(_restServiceClient, gameLogger,
               RestSlot{200, &PostcheckConsentStatusapiResponse::ConsentStatusResultModelDTOSlot});
}

Engine::Task<PostconsentapiResponse> GameApi::Postconsentapi(TokenProvider applicationToken,
                                                             Identifiers model) {
    return Post("Postconsentapi", "/api/consent", applicationToken, model)
        .Start(_restServiceClient, gameLogger, RestSlot{200, &PostconsentapiResponse::OkResultDTOSlot});
}

Engine::Task<PostportabilityapiResponse> GameApi::Postportabilityapi(TokenProvider applicationToken,
                                                                     Identifiers model) {
    // `PostportabilityapiResponse` is an alias of `ActivityResponse`, so the slots point to
    // members of that struct. `Postrtbfapi` does the same.
    return Post("Postportabilityapi", "/api/portability", applicationToken, model)
        .Start(_restServiceClient, gameLogger, RestSlot{200, &ActivityResponse::ActivityResultModelDTOSlot},
               RestSlot{404, &ActivityResponse::ErrorDTOSlot});
}

Engine::Task<PostrtbfapiResponse> GameApi::Postrtbfapi(TokenProvider applicationToken, Identifiers model) {
    return Post("Postrtbfapi", "/api/rtbf", applicationToken, model)
        .Start(_restServiceClient, gameLogger, RestSlot{200, &ActivityResponse::ActivityResultModelDTOSlot},
               RestSlot{404, &ActivityResponse::ErrorDTOSlot});
}

Engine::Task<GetversionapiResponse> VersionApi::Getversionapi() {
    // This request carries neither a token nor a body.
    return RestCall("Getversionapi", "GET", "/api/version")
        .Start(_restServiceClient, versionLogger, RestSlot{200, &GetversionapiResponse::ObjectDTOSlot});
}

}  // namespace Slots
