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

// Sends requests with the tokens of the application and the player, which it keeps valid. May be asked by any
// thread.
class IAuthorizationManager {
public:
    virtual ~IAuthorizationManager() = default;

    // Their tokens may have to be fetched first, so they are for workers alone.
    virtual TokenProvider WayToEnsureAuthorizedApplicationToken() = 0;
    virtual TokenProvider WayToEnsureAuthorizedPersonToken() = 0;

    // Fetches new tokens, and logs in to the backend if it has to. Fails with all that went wrong.
    virtual Task<> RefreshAuthorizations() = 0;

    // Starts the request on a worker, and once more with new tokens if the service finds one of them expired.
    template <class Response>
    Task<Response> MakeAuthorizedRequest(std::function<Task<Response>()> requestToMake);

    // Sends the request to the backend, and once more with new tokens if it finds one of them expired. The
    // callback gets the reply on the main thread, whatever errors it has. The task ends after the callback;
    // it fails if there was no reply to be had, and with what the callback throws.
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
