#pragma once

#include <functional>
#include <map>
#include <string>

#include "engine/object/Event.h"

namespace Slots {

class GSRequestRetry;

// Counts how often each request has been sent again, and tells the player of the first one that is in
// trouble.
class GSRetryManager {
public:
    static GSRetryManager& Instance();

    // Sends it again, if its policy allows another time. Otherwise a player who has seen the attempts learns
    // that nobody answers; what became of an unseen request, its sender tells. `requestString` is all of the
    // request, by which it is known.
    void RetryGSRequest(const std::string& requestString, const GSRequestRetry& policy,
                        const std::function<void()>& send);
    void RetrySuccessful(const std::string& requestString) { RequestEnded(requestString); }
    void RequestEnded(const std::string& requestString);  // in whatever way: its count and its prompt go

    void Forget();  // the game ends or loads anew

    // What the player is to see of that one.
    static inline Engine::Event<int, int> Retrying;  // which attempt it is, and how many there are at most
    static inline Engine::Event<> RetriesEnded, TimedOut;

private:
    void ReleasePrompt(const std::string& requestString);

    std::map<std::string, int> _attempts;
    std::string _promptOwner;  // the request whose attempts the prompt counts
};

}  // namespace Slots
