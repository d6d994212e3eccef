#pragma once

#include <functional>
#include <memory>

#include "game/core/rest/RestCall.h"
#include "game/core/tasks/TaskExtensions.h"

namespace Services {
class GSData;
class GSRequest;
}  // namespace Services

namespace Slots {

// Sends requests with the tokens of the application and the player, and keeps these tokens valid. Any thread
// may use it.
class IAuthorizationManager {
public:
    virtual ~IAuthorizationManager() = default;

    // These providers may have to wait for a new token, so only workers may call them.
    virtual TokenProvider WayToEnsureAuthorizedApplicationToken() = 0;
    virtual TokenProvider WayToEnsureAuthorizedPersonToken() = 0;

    // Fetches new tokens, and logs in to the backend if necessary. The task fails with all errors that
    // occurred.
    virtual Task<> RefreshAuthorizations() = 0;

    // Starts the request on a worker. If the service reports an expired token, the request is sent once more
    // with new ones.
    template <class Response>
    Task<Response> MakeAuthorizedRequest(std::function<Task<Response>()> requestToMake);

    // Sends the request to the backend, and once more with new tokens if one has expired. The callback runs
    // on the main thread, also for a reply that holds errors, and the task ends after it. The task fails if
    // no reply came, or if the callback throws.
    virtual Task<> MakeAuthorizedGameSparksRequest(
        const Services::GSRequest& request, std::function<void(const Services::GSData& reply)> callBack) = 0;
    template <class Request>
    Task<> MakeAuthorizedGameSparksRequest(const Request& request,
                                           std::function<void(const typename Request::Response&)> callBack);

protected:
    using AnyResponse = std::shared_ptr<const IRestServiceResponse>;
    virtual Task<AnyResponse> MakeAuthorized(std::function<Task<AnyResponse>()> requestToMake) = 0;
};

template <class Response>
Task<Response> IAuthorizationManager::MakeAuthorizedRequest(std::function<Task<Response>()> requestToMake) {
    const Task<AnyResponse> authorized = MakeAuthorized([requestToMake = std::move(requestToMake)] {
        return ThenTryWith(requestToMake(), [](const Response& response) -> AnyResponse {
            return std::make_shared<const Response>(response);
        });
    });
    return ThenTryWith(authorized, [](const AnyResponse& response) -> Response {
        return static_cast<const Response&>(*response);
    });
}

template <class Request>
Task<> IAuthorizationManager::MakeAuthorizedGameSparksRequest(
    const Request& request, std::function<void(const typename Request::Response&)> callBack) {
    return MakeAuthorizedGameSparksRequest(
        static_cast<const Services::GSRequest&>(request),
        std::function<void(const Services::GSData&)>(
            [request, callBack = std::move(callBack)](const Services::GSData& reply) {
                callBack(request.BuildResponse(reply));
            }));
}

}  // namespace Slots
