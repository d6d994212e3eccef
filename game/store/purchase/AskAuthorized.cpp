#include "game/store/purchase/AskAuthorized.h"

#include "engine/tasks/MainThread.h"
#include "game/backend/GSUtils.h"
#include "game/core/Errors.h"

namespace Slots {

using Services::GSData;

Task<GSData> BookAuthorized(std::shared_ptr<IAuthorizationManager> manager,
                            const Services::GSRequest& request) {
    const Engine::CompletionSource<GSData> reply;
    const auto take = [reply](const GSData* answer) {
        if (!answer) return void(reply.Fail(TimeoutError("the backend does not say what it has booked")));
        const GSData booked = answer->GetGSData("scriptData");
        if (booked.ContainsKey("coinsAwarded") && !booked.GetLong("coinsAwarded"))
            throw GSUtils::UnreadableReply();
        reply.Succeed(*answer);
    };
    Engine::MainThread::Post([manager = std::move(manager), request, take] {
        GSUtils::SendRaw(std::make_shared<Services::GSRequest>(request), take, UntilAnswered(), manager);
    });
    return reply.Task();
}

}  // namespace Slots
