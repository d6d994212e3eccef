/*
 * Acts as an HTTP server within the process. Send serves pictures from a folder and hands other
 * requests to Answer, which runs the RewardShop functions as an errand of the backend. A fault
 * left by SetFault is used up by the next request that is not for a picture, and refuses, spoils,
 * delays or loses its reply.
 */
#include "services/rewards/RewardsService.h"

#include "engine/object/Clock.h"
#include "engine/object/Log.h"
#include "engine/storage/Files.h"
#include "engine/tasks/MainThread.h"
#include "engine/tasks/Task.h"
#include "services/backend/book/Player.h"
#include "services/backend/client/GSData.h"
#include "services/rewards/RewardShop.h"

namespace Services {

using Engine::HttpReply;

// Waits by the game's clock, which only the main thread moves.
static HttpReply Delayed(HttpReply reply, const Fault& fault, const Engine::HttpRequest& request) {
    const double patience = std::chrono::duration<double>(request.timeOut).count();
    // With a time limit of 10 seconds, a delay of 12 waits 10 and times out, while a delay of 3
    // waits 3 and delivers the reply. A limit of 0 never cuts a delay short.
    const bool isLost = fault.kind == Fault::kSilent || (patience > 0 && fault.seconds > patience);
    const Engine::CompletionSource<> over;
    Engine::MainThread::Post([over, seconds = isLost ? patience : fault.seconds] {
        RunAt(Engine::Time().real + seconds, [over] { over.Succeed(); });
    });
    // Blocks until the main thread has run the timer, so Send has to be called from another
    // thread.
    over.Task().Wait();
    return isLost ? HttpReply{.outcome = HttpReply::kTimedOut, .error = "timed out"} : reply;
}

RewardsService::RewardsService(const std::string& address, std::filesystem::path pictures,
                               ErrandRunner backend)
    : _picturesAddress(address + "pictures/"), _pictures(std::move(pictures)), _backend(std::move(backend)) {}

HttpReply RewardsService::Send(const Engine::HttpRequest& request) {
    if (request.url.starts_with(_picturesAddress))
        return Picture(std::string_view(request.url).substr(_picturesAddress.size()));

    const auto fault = TakeFault();
    if (fault && fault->kind == Fault::kRefuse) return {.status = 503, .statusText = "Service Unavailable"};
    // The request is carried out before its reply is spoiled or lost, so a purchase may be booked
    // though the caller sees a failure. Asking again with the same "RequestId" finds that sale.
    HttpReply reply = Answer(request.body.value_or(""));
    if (!fault) return reply;
    if (fault->kind == Fault::kBroken) return {.status = 200, .body = "broken"};
    return Delayed(std::move(reply), *fault, request);
}

HttpReply RewardsService::Picture(std::string_view name) const {
    // Without separators the name can't lead out of the folder.
    const bool isPlainName = name.ends_with(".png") && name.find_first_of("/\\") == std::string_view::npos;
    auto picture = isPlainName ? Engine::ReadFile(_pictures / name) : std::nullopt;
    if (!picture) return {.status = 404, .statusText = "Not Found"};
    return {.status = 200, .headers = {{"Content-Type", "image/png"}}, .body = std::move(*picture)};
}

HttpReply RewardsService::Answer(const std::string& body) const try {
    using boost::json::object;
    const GSData envelope = GSData::Parse(body);
    const GSData store = envelope.GetGSData("StoreRequest"), purchase = envelope.GetGSData("PurchaseRequest"),
                 history = envelope.GetGSData("PurchaseHistoryRequest");
    if (!store && !purchase && !history) return {.status = 400, .statusText = "Bad Request"};

    const std::string token = (purchase ? purchase : history).GetString("PersonToken").value_or("");
    const auto booked = _backend(token, [=, pictures = _picturesAddress](Errand& errand) -> object {
        // One envelope gets one answer: a purchase goes before offers, and offers before history.
        if (purchase) return {{"PurchaseResponse", RewardShop::Sell(errand, purchase)}};
        if (store) return {{"StoreResponse", RewardShop::ShowOffers(errand, store, pictures)}};
        // The empty object becomes status 401 below.
        if (!errand.player || history.GetString("PlayerId") != errand.player->Id()) return {};
        return {{"PurchaseHistoryResponse", RewardShop::TellHistory(*errand.player)}};
    });
    const object& answer = booked.Result();
    if (answer.empty()) return {.status = 401, .statusText = "Unauthorized"};
    return {.status = 200, .body = boost::json::serialize(answer)};
} catch (...) {
    Engine::LogCurrentException("the rewards service");
    return {.status = 500, .statusText = "Internal Server Error"};
}

void RewardsService::SetFault(Fault fault) {
    const std::scoped_lock lock(_faultMutex);
    _fault = fault;
}

std::optional<Fault> RewardsService::TakeFault() {
    const std::scoped_lock lock(_faultMutex);
    // Taking the fault also clears it, so it strikes once. A second SetFault before that replaces
    // the first.
    return std::exchange(_fault, std::nullopt);
}

}  // namespace Services
