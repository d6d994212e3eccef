#include "game/backend/GSRetryManager.h"

#include "game/backend/GSRequestRetry.h"
#include "game/core/logging/Logger.h"
#include "game/ui/dialogs/Overlays.h"
#include "game/ui/dialogs/RetryPrompt.h"

namespace Slots {
namespace {

const Logger retryLogger("GSRetryManager");

}  // namespace

GSRetryManager& GSRetryManager::Instance() {
    static GSRetryManager manager;
    return manager;
}

void GSRetryManager::RetryGSRequest(const std::string& requestString, const GSRequestRetry& policy,
                                    const std::function<void()>& send) {
    const int most = policy.MaxRetryAllowed();
    const int attempt = ++_attempts[requestString];
    if (policy.CanShowRetryPopup() && _promptOwner.empty()) _promptOwner = requestString;

    if (attempt > most) {
        _attempts.erase(requestString);
        ReleasePrompt(requestString);
        if (policy.CanShowRetryPopup()) Overlays::ShowTimeoutPrompt();
        return;
    }
    retryLogger.Error("Firing: " + policy.ToString());
    send();
    if (requestString == _promptOwner) ShowAttempt(attempt, most);
}

void GSRetryManager::ShowAttempt(int attempt, int most) {
    if (!_retryPrompt) _retryPrompt = Overlays::ShowRetryPrompt(most);
    if (_retryPrompt) _retryPrompt->UpdateRetryAttempts(attempt);
}

void GSRetryManager::RequestEnded(const std::string& requestString) {
    if (_attempts.erase(requestString)) ReleasePrompt(requestString);
}

// The next request in trouble may then have it.
void GSRetryManager::ReleasePrompt(const std::string& requestString) {
    if (requestString != _promptOwner) return;
    _promptOwner.clear();
    if (_retryPrompt) _retryPrompt->Hide();
    _retryPrompt = {};
}

void GSRetryManager::Forget() { *this = {}; }

}  // namespace Slots
