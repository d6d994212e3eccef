#pragma once

#include "game/core/rest/IAuthorizationManager.h"
#include "services/backend/client/GSData.h"

namespace Slots {

// The backend's reply as a task, whatever errors it has. The task fails if there was no reply to be had.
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
                reply.Fail(Engine::TaskCancelled());  // too late, if there was a reply
        });
    return reply.Task();
}

// The same for what books a purchase. A lost answer is asked for again, like that of any payment.
Task<Services::GSData> BookAuthorized(std::shared_ptr<IAuthorizationManager> manager,
                                      const Services::GSRequest& request);

}  // namespace Slots
