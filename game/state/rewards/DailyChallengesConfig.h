#pragma once

namespace Slots {

// When the daily challenges open, and how a session greets the player with them.
struct DailyChallengesConfig {
    bool enabled = false;
    bool displayOnSessionStart = false;   // their list opens with the first visit to the lobby
    bool displayAsToastsOnStart = false;  // or each is shown as a toast
    int unlockLevel = 0;                  // the leagues open with them
    float cascadingToastsDelay = 0;       // seconds from one toast to the next
};

}  // namespace Slots
