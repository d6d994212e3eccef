#pragma once

namespace Slots {

// When the daily challenges open, and how they are announced in a new session.
struct DailyChallengesConfig {
    bool enabled = false;
    bool displayOnSessionStart = false;   // opens their list on the first visit to the lobby
    bool displayAsToastsOnStart = false;  // or shows each of them as a toast
    int unlockLevel = 0;                  // also the level at which the leagues open
    float cascadingToastsDelay = 0;       // seconds from one toast to the next
};

}  // namespace Slots
