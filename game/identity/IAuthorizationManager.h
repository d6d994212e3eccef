#pragma once

#include <functional>
#include <memory>

#include "game/core/rest/RestCall.h"
#include "game/core/tasks/TaskExtensions.h"

namespace Slots {

// Sends requests with the tokens of the application and the player, which it keeps valid.
class IAuthorizationManager {
public:
    virtual ~IAuthorizationManager() = default;

    virtual TokenProvider WayToEnsureAuthorizedApplicationToken() = 0;

    // Starts the request, and once more with new tokens if the service finds one of them expired.
    template <class Response>
    Task<Response> MakeAuthorizedRequest(std::function<Task<Response>()> requestToMake);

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

}  // namespace Slots
