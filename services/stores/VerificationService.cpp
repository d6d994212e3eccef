/*
 * Plays the servers that confirm receipts, answering requests from the local store's ledger
 * instead of the network. Send first takes a planned fault, which may refuse, garble, delay or
 * lose the reply, and then chooses by the end of the URL between a receipt in a JSON body and a
 * token in the path. Both ways check the shared secret before they look for the order.
 */
#include "services/stores/VerificationService.h"

#include <boost/algorithm/string/classification.hpp>
#include <boost/algorithm/string/split.hpp>
#include <boost/json.hpp>

#include "engine/tasks/Task.h"
#include "services/backend/client/GSData.h"
#include "services/stores/LocalAppStore.h"

namespace Services {

using Engine::HttpReply;

static HttpReply JsonReply(const boost::json::object& body) {
    return {.status = 200, .body = boost::json::serialize(body)};
}

HttpReply VerificationService::Send(const Engine::HttpRequest& request) {
    const bool isReceipt = request.url.ends_with("/verifyReceipt");
    if (const auto fault = _store->TakeFault(LocalAppStore::Step::kVerification)) {
        if (fault->kind == Fault::kRefuse)
            return isReceipt ? JsonReply({{"status", 21005}}) : HttpReply{.status = 500};
        if (fault->kind == Fault::kBroken) return {.status = 200, .body = "broken"};
        const double patience = std::chrono::duration<double>(request.timeOut).count();
        // A time-out of 0 sets no limit for a late reply. With a time-out of 10 seconds, a delay
        // of 30 waits 10 and reports kTimedOut, while a delay of 5 waits 5 and then goes on to the
        // normal answer.
        const bool isLost = fault->kind == Fault::kSilent || (patience > 0 && fault->seconds > patience);
        Wait(isLost ? patience : fault->seconds);
        if (isLost) return {.outcome = HttpReply::kTimedOut, .error = "timed out"};
    }
    return isReceipt ? VerifyReceipt(request.body.value_or("")) : VerifyToken(request.url);
}

// Waits by the game's clock, which only the main thread moves.
void VerificationService::Wait(double seconds) const {
    const Engine::CompletionSource<> over;
    _store->After(seconds, [over] { over.Succeed(); });
    // This blocks the calling thread, so it must not be the main thread: the clock would stand
    // still and the wait would not end.
    over.Task().Wait();
}

HttpReply VerificationService::VerifyReceipt(const std::string& body) const {
    const GSData asked = GSData::Parse(body);
    if (!asked) return JsonReply({{"status", 21000}});
    if (asked.GetString("password") != _sharedSecret) return JsonReply({{"status", 21004}});
    const auto order = _store->FindByReceipt(asked.GetString("receipt-data").value_or(""));
    if (!order) return JsonReply({{"status", 21003}});

    boost::json::array items;
    items.push_back(boost::json::object{
        {"transaction_id", order->id}, {"product_id", order->product}, {"quantity", "1"}});
    return JsonReply(
        {{"status", 0}, {"environment", "Production"}, {"receipt", boost::json::object{{"in_app", items}}}});
}

HttpReply VerificationService::VerifyToken(const std::string& url) const {
    std::vector<std::string> steps;
    boost::algorithm::split(steps, url, boost::algorithm::is_any_of("/"));
    const auto after = [&](std::string_view name) {
        const auto found = std::ranges::find(steps, name);
        // The distance to the end is 0 if the name is missing and 1 if it is the last part; both
        // give an empty string. From 2 on, a part follows it.
        return steps.end() - found > 1 ? Engine::UnescapeUrl(found[1]) : std::string();
    };
    if (after("developer") != _sharedSecret) return {.status = 496};
    const auto order = _store->FindByToken(after("purchaseToken"));
    if (!order) return {.status = 498};
    if (order->payer != after("user")) return {.status = 497};
    return JsonReply({{"receiptId", order->id},
                      {"sku", order->product},
                      {"itemType", "CONSUMABLE"},
                      {"purchaseToken", order->token},
                      {"testTransaction", false}});
}

}  // namespace Services
