#pragma once

#include <string>
#include <vector>

#include "game/platform_services/AnalyticsEvent.h"

namespace Slots {

// Whether the attribution service hears of one kind of event.
struct ConfigureKochavaEvent {
    std::string eventName;
    bool isOn = false;
};

// Tells the attribution service what players do whom an advertisement has brought.
class KochavaController {
public:
    static KochavaController& Instance();

    bool KochavaEnabled = false;
    std::vector<ConfigureKochavaEvent> ConfigureKochavaEvents;

    void SendDayEvent() {}  // on the first, seventh, fourteenth and thirtieth day
    void SendPurchaseEvent(const AnalyticsEvent::Values& parametersDictionary);

    // ---- What has brought the player to the game, for the analytics ----

    bool AttributionAlreadySent() const { return false; }
    bool AttemptToSendAttributionResults() { return true; }  // false: they are not there yet
    void SetIdentityLinksForDeltaDNAAndIDFV() {}
};

}  // namespace Slots
