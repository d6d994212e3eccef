#pragma once

#include "game/core/rest/IAuthorizationManager.h"
#include "services/backend/client/GSData.h"

namespace Slots {

// Sends a request and returns the backend's reply as a task. A reply that reports errors is a reply, too: the
// task fails only if no reply has come.
inline Task<Services::GSData> AskAuthorized(IAuthorizationManager& manager,
                                            const Services::GSRequest& request) {
    const Engine::CompletionSource<Services::GSData> reply;
    manager
        .MakeAuthorizedGameSparksRequest(request,
                                         [reply](const Services::GSData& data) { reply.Succeed(data); })
        .ContinueWith([reply](const Task<>& sent) {
            if (sent.Status() == Engine::TaskStatus::kFaulted)
                reply.Fail(sent.Error().Causes());
            else
                reply.Fail(Engine::TaskCancelled());  // has no effect if a reply has already come
        });
    return reply.Task();
}

// Like `AskAuthorized`, for requests that book a purchase. If the answer is lost, it is requested again, as
// for any payment.
Task<Services::GSData> BookAuthorized(std::shared_ptr<IAuthorizationManager> manager,
                                      const Services::GSRequest& request);

}  // namespace Slots
