#include "game/store/purchase/AskAuthorized.h"

#include "engine/tasks/MainThread.h"
#include "game/backend/GSUtils.h"
#include "game/core/Errors.h"

namespace Slots {

using Services::GSData;

Task<GSData> BookAuthorized(std::shared_ptr<IAuthorizationManager> manager,
                            const Services::GSRequest& request) {
    const Engine::CompletionSource<GSData> reply;
    const auto take = [reply, last = std::make_shared<GSData>()](const GSData* answer) {
        if (answer) {
            *last = *answer;
            const GSData booked = answer->GetGSData("scriptData");
            if (booked.ContainsKey("coinsAwarded") && !booked.GetLong("coinsAwarded"))
                throw GSUtils::UnreadableReply();
        }
        // An answer whose coins nobody can read is still one: the purchase is booked, and must not be called
        // failed. The account tells the coins.
        if (*last)
            reply.Succeed(GSData(*last));
        else
            reply.Fail(TimeoutError("the backend does not say what it has booked"));
    };
    Engine::MainThread::Post([manager = std::move(manager), request, take] {
        GSUtils::SendRaw(std::make_shared<Services::GSRequest>(request), take, UntilAnswered(), manager);
    });
    return reply.Task();
}

}  // namespace Slots
