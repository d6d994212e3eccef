#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "game/backend/ServerErrors.h"

namespace Slots {

// Names a step of the loading sequence, and tells whether it has succeeded.
struct ObserverState {
    enum class States {
        CDS_STATE,         // loads the content that is needed immediately
        DELTADNA_STATE,    // starts the analytics, and fetches the link that has opened the game
        KOCHAVA_STATE,     // finds out which advertisement has brought the player
        GAMESPARKS_STATE,  // loads the configuration and the player's account
        SCENETRANSITION_STATE,
        LOGIN_STATE,
        HELPSHIFT_STATE,  // sets the support desk up
        GDPR_STATE        // sends the player's consent
    };

    States State{};
    bool Status = false;
};

// The report of a step.
struct ObserverPayload {
    float StartTime = 0;      // the time on the step's own clock when its work began
    std::string AnalyticsId;  // the name under which its duration is reported
    Slots::ObserverState ObserverState;
    std::string ObserverId;               // the name of the step's object
    std::vector<std::string> Messages{};  // used by the step that chooses the next scenes: their names
    ServerErrors errorCode{};             // the reason of a failure; 0 if the step has succeeded
};

using ObserverPayloads = std::map<ObserverState::States, std::shared_ptr<const ObserverPayload>>;

}  // namespace Slots
