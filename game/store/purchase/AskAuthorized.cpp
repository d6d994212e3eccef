#include "game/store/purchase/AskAuthorized.h"

#include "engine/tasks/MainThread.h"
#include "game/backend/GSRequestRetry.h"
#include "game/backend/GSRetryManager.h"
#include "services/backend/client/GSRequest.h"

namespace Slots {
namespace {

using Services::GSData;

// A purchase, until the backend has answered. The retries are counted on the main thread.
struct Booking : std::enable_shared_from_this<Booking> {
    Booking(std::shared_ptr<IAuthorizationManager> manager, const Services::GSRequest& request)
        : manager(std::move(manager)), request(request), text(request.Json()) {}

    void Send() {
        AskAuthorized(*manager, request).ContinueWith([self = shared_from_this()](const Task<GSData>& sent) {
            Engine::MainThread::Post([self, sent] { self->Take(sent); });
        });
    }

    void Take(const Task<GSData>& sent) {
        if (sent.Status() != Engine::TaskStatus::kSucceeded) {
            if (!IsSentAgain(sent.Error())) reply.Fail(sent.Error().Causes());
            return;
        }
        const GSData errors = sent.Result().GetGSData("error");
        if (errors && IsSentAgain(errors.GetString("error").value_or(""))) return;
        if (!IsReadable(sent.Result()) && !std::exchange(isRepeated, true)) return Send();
        GSRetryManager::Instance().RequestEnded(text);
        reply.Succeed(sent.Result());
    }

    static bool IsReadable(const GSData& answer) {
        const GSData booked = answer.GetGSData("scriptData");
        return !booked.ContainsKey("coinsAwarded") || booked.GetLong("coinsAwarded");
    }

    template <class Failure>
    bool IsSentAgain(const Failure& failure) {
        bool isSent = false;
        if (UntilAnswered()->IsRetryTriggered(failure))
            GSRetryManager::Instance().RetryGSRequest(text, *UntilAnswered(), [&] {
                isSent = true;
                Send();
            });
        return isSent;
    }

    const std::shared_ptr<IAuthorizationManager> manager;
    const Services::GSRequest request;
    const std::string text;  // by which the retries know it
    const Engine::CompletionSource<GSData> reply;
    bool isRepeated = false;  // since its answer could not be read
};

}  // namespace

Task<GSData> BookAuthorized(std::shared_ptr<IAuthorizationManager> manager,
                            const Services::GSRequest& request) {
    const auto booking = std::make_shared<Booking>(std::move(manager), request);
    booking->Send();
    return booking->reply.Task();
}

}  // namespace Slots
