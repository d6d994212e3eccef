#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/object/Object.h"
#include "game/analytics/AnalyticsEvent.h"
#include "game/platform_services/KochavaAttribution.h"

namespace Slots {

// Determines whether events with this name are sent to the attribution service.
struct ConfigureKochavaEvent {
    std::string eventName;
    bool isOn = false;
};

// Reports to the attribution service what players do who came through an advertisement, and reports to the
// analytics which advertisement it was.
class KochavaController : public Engine::Object {
public:
    static KochavaController& Instance();
    KochavaController();

    bool KochavaEnabled = false;
    std::vector<ConfigureKochavaEvent> ConfigureKochavaEvents;

    void SendEvent(const std::string& eventName, const AnalyticsEvent::Values& parametersDictionary = {});
    void SendPurchaseEvent(const AnalyticsEvent::Values& parametersDictionary);
    // Sends an event on the first, seventh, fourteenth and thirtieth day after the player's first visit.
    void SendDayEvent();
    bool ShouldSendDayEvent(int day);  // returns true only once, on that day

    // ---- The attribution: which advertisement has brought the player, for the analytics ----

    bool AttributionAlreadySent() const;
    bool AttemptToSendAttributionResults();  // returns false if the results have not arrived yet
    bool AttributionIsReady();
    void SendAttributionToDeltaDna(const std::string& attributionResponse);  // also stores the response
    void SendAttributionToDeltaDna(const std::optional<KochavaAttribution>& ka);
    void SetIdentityLinksForDeltaDNAAndIDFV();

private:
    std::optional<KochavaAttribution> cachedKochavaAttributionResults;
};

}  // namespace Slots
