#pragma once

#include <functional>
#include <map>
#include <string>

#include "engine/object/Event.h"

namespace Slots {

class GSRequestRetry;

// Counts how often each request has been repeated. Only one request at a time has a prompt for the player.
class GSRetryManager {
public:
    static GSRetryManager& Instance();

    // Calls `send` if the policy allows another attempt. Otherwise, a player who has seen the prompt is told
    // that the backend doesn't answer; for other requests, the sender has to report the failure.
    // `requestString` is the request's whole text, which identifies it.
    void RetryGSRequest(const std::string& requestString, const GSRequestRetry& policy,
                        const std::function<void()>& send);
    void RetrySuccessful(const std::string& requestString) { RequestEnded(requestString); }
    // Forgets the request's count, and closes its prompt.
    void RequestEnded(const std::string& requestString);

    // ---- Events for the prompt ----

    // The number of this attempt, and the most that there can be.
    static inline Engine::Event<int, int> Retrying;
    static inline Engine::Event<> RetriesEnded, TimedOut;

private:
    void ReleasePrompt(const std::string& requestString);

    std::map<std::string, int> _attempts;
    std::string _promptOwner;  // the request that the prompt is about
};

}  // namespace Slots
