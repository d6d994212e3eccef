#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "game/backend/ServerErrors.h"

namespace Slots {

// Which step of the loading sequence it is, and whether it has succeeded.
struct ObserverState {
    enum class States {
        CDS_STATE,         // the content that is needed at once
        DELTADNA_STATE,    // analytics, and the link that has opened the game
        KOCHAVA_STATE,     // where this player comes from
        GAMESPARKS_STATE,  // configuration and the player's account
        SCENETRANSITION_STATE,
        LOGIN_STATE,
        HELPSHIFT_STATE,  // the support
        GDPR_STATE        // what the player agrees to
    };

    States State{};
    bool Status = false;
};

// What a step has to report.
struct ObserverPayload {
    float StartTime = 0;      // on the step's own clock, when its work began
    std::string AnalyticsId;  // under which its duration is reported
    Slots::ObserverState ObserverState;
    std::string ObserverId;               // its object's name
    std::vector<std::string> Messages{};  // from the choice of scenes: their names
    ServerErrors errorCode{};             // why it has failed; 0: it has not
};

using ObserverPayloads = std::map<ObserverState::States, std::shared_ptr<const ObserverPayload>>;

}  // namespace Slots
