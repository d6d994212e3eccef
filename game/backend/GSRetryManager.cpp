/*
 * Repeats failed requests and drives the prompt through events. A request's count starts with its
 * first failure and is dropped when it ends or its attempts run out.
 */
#include "game/backend/GSRetryManager.h"

#include "engine/object/OfThisRun.h"
#include "game/backend/GSRequestRetry.h"
#include "game/core/logging/Logger.h"

namespace Slots {
namespace {

const Logger retryLogger("GSRetryManager");

}  // namespace

GSRetryManager& GSRetryManager::Instance() {
    static auto& manager = Engine::OfThisRun<GSRetryManager>();
    return manager;
}

void GSRetryManager::RetryGSRequest(const std::string& requestString, const GSRequestRetry& policy,
                                    const std::function<void()>& send) {
    const int most = policy.MaxRetryAllowed();
    const int attempt = ++_attempts[requestString];
    if (policy.CanShowRetryPopup() && _promptOwner.empty()) _promptOwner = requestString;

    // With a maximum of 3, the first three failures each send again, and the fourth ends up here.
    if (attempt > most) {
        _attempts.erase(requestString);
        ReleasePrompt(requestString);
        if (policy.CanShowRetryPopup()) TimedOut();
        return;
    }
    retryLogger.Error("Firing: " + policy.ToString());
    send();
    // Checked after sending, so a request that has already ended within send() opens no prompt.
    if (requestString == _promptOwner) Retrying(attempt, most);
}

void GSRetryManager::RequestEnded(const std::string& requestString) {
    // A request that never failed has no count, so nothing happens.
    if (_attempts.erase(requestString)) ReleasePrompt(requestString);
}

// Afterwards another request may use the prompt.
void GSRetryManager::ReleasePrompt(const std::string& requestString) {
    if (requestString != _promptOwner) return;
    _promptOwner.clear();
    RetriesEnded();
}

}  // namespace Slots
