/*
 * Sends each request to the service registered for the beginning of its address, else to the
 * network. Start runs Send on a worker, and a mutex guards the table that Serve changes.
 */
#include "engine/http/Http.h"

#include <map>
#include <mutex>

#include "engine/http/CurlExchange.h"
#include "engine/tasks/MainThread.h"
#include "engine/tasks/WorkerPool.h"

namespace Engine::Http {
namespace {

const auto network = std::make_shared<CurlExchange>();
std::mutex mutex;
std::map<std::string, std::shared_ptr<HttpExchange>> services;

// The returned pointer keeps the service alive without the lock, so Serve may replace it during an
// exchange.
std::shared_ptr<HttpExchange> WhoAnswers(const std::string& url) {
    const std::lock_guard lock(mutex);
    // A longer address sorts after its own beginning, so going backwards tries "a/b" before "a".
    for (auto service = services.rbegin(); service != services.rend(); ++service)  // longest first
        if (url.starts_with(service->first)) return service->second;
    return network;
}

}  // namespace

HttpReply Send(const HttpRequest& request) {
    MainThread::Forbid("an HTTP exchange");
    return WhoAnswers(request.url)->Send(request);
}

Task<HttpReply> Start(HttpRequest request) {
    return WorkerPool::Run([request = std::move(request)] { return Send(request); });
}

void Serve(std::string address, std::shared_ptr<HttpExchange> service) {
    const std::lock_guard lock(mutex);
    if (service)
        services.insert_or_assign(std::move(address), std::move(service));
    else
        services.erase(address);
}

}  // namespace Engine::Http
