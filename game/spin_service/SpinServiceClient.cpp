/*
 * Sends the requests for health and math models through the authorisation manager and hands the
 * replies to callbacks. Each public method wraps its API call in a function, because the manager
 * may have to run it again with new tokens. Ask starts that function, then chains the callback and
 * the logging of failures. The functions own copies of all they use, so they do not rely on the
 * caller's arguments.
 */
#include "game/spin_service/SpinServiceClient.h"

#include "game/spin_service/model/MathModel.h"

namespace Slots {
namespace {

constexpr int kTimeOut = 10'000;
constexpr JsonSettings kNamedClasses{.typeNames = "Slots::SpinModel"};

const Logger spinServiceLogger("SpinServiceClient");

// The first request starts on this thread. If it has to be repeated with new tokens, that happens on a worker
// thread.
template <class Response>
void Ask(IAuthorizationManager& authorizationManager, std::function<Task<Response>()> request,
         std::function<void(const Response&)> finishedCallback,
         std::function<std::string(const AggregateError&)> describe = &AggregateError::what) {
    // The catch is chained behind the callback step, not directly behind the request. `describe`
    // is captured by value because the handler can run after Ask has returned.
    ThenCatchWith(ThenTryWith(authorizationManager.MakeAuthorizedRequest(std::move(request)),
                              std::move(finishedCallback)),
                  [describe](const AggregateError& error) { spinServiceLogger.Error(describe(error)); });
}

// Reports only the first cause after nested errors are flattened: with a time-out followed by a
// parse error, the log shows the time-out. The list of causes must not be empty.
std::string InnerException(const AggregateError& error) {
    return "InnerException: " + Engine::TextOf(error.Flattened().Causes().front());
}

}  // namespace

SpinServiceClient::SpinServiceClient(std::shared_ptr<IAuthorizationManager> authorizationManager)
    : _authorizationManager(std::move(authorizationManager)) {
    // Both API objects get this one transport, and with it the same address, time-out and JSON
    // settings.
    const auto service = std::make_shared<const RestServiceClient>(
        ServiceBaseUrl, kTimeOut, RestServiceClient::DEFAULT_USER_AGENT, kNamedClasses);
    _healthCheckApi = std::make_shared<HealthCheckApi>(service);
    _mathModelApi = std::make_shared<MathModelApi>(service);
}

void SpinServiceClient::GetHealthCheck(Finished<GetHealthCheckResponse> finishedCallback) {
    Ask<GetHealthCheckResponse>(
        *_authorizationManager, [api = _healthCheckApi] { return api->GetHealthCheck(); },
        std::move(finishedCallback));
}

void SpinServiceClient::GetAllMathModels(Finished<GetMathModelResponse> finishedCallback) {
    // The token provider is fetched once, outside the function, and reused if the request is
    // repeated.
    Ask<GetMathModelResponse>(
        *_authorizationManager,
        [api = _mathModelApi, token = _authorizationManager->WayToEnsureAuthorizedApplicationToken()] {
            return api->GetMathModel(token);
        },
        std::move(finishedCallback));
}

void SpinServiceClient::GetMathModel(std::string mathModelId,
                                     Finished<GetFromMathModelResponse> finishedCallback) {
    Ask<GetFromMathModelResponse>(
        *_authorizationManager,
        [api = _mathModelApi, mathModelId = std::move(mathModelId),
         token = _authorizationManager->WayToEnsureAuthorizedApplicationToken()] {
            // Passes the id as a copy; moving it out would leave nothing for a repeated request.
            return api->GetFromMathModel(mathModelId, token);
        },
        std::move(finishedCallback));
}

void SpinServiceClient::GetMathModels(std::vector<std::string> mathModelIds,
                                      Finished<PutMathModelResponse> finishedCallback) {
    // Unlike the other requests, this one logs failures through InnerException.
    Ask<PutMathModelResponse>(
        *_authorizationManager,
        [api = _mathModelApi, mathModelIds = std::move(mathModelIds),
         token = _authorizationManager->WayToEnsureAuthorizedApplicationToken()] {
            return api->PutMathModel(mathModelIds, token);
        },
        std::move(finishedCallback), InnerException);
}

}  // namespace Slots
