#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/object/Object.h"
#include "game/analytics/AnalyticsEvent.h"
#include "game/platform_services/KochavaAttribution.h"

namespace Slots {

// Whether the attribution service hears of one kind of event.
struct ConfigureKochavaEvent {
    std::string eventName;
    bool isOn = false;
};

// Tells the attribution service what players do whom an advertisement has brought, and the analytics which
// one it was.
class KochavaController : public Engine::Object {
public:
    static KochavaController& Instance();

    bool KochavaEnabled = false;
    std::vector<ConfigureKochavaEvent> ConfigureKochavaEvents;

    void SendEvent(const std::string& eventName, const AnalyticsEvent::Values& parametersDictionary = {});
    void SendPurchaseEvent(const AnalyticsEvent::Values& parametersDictionary);
    void SendDayEvent();  // on the first, seventh, fourteenth and thirtieth day after the player has come
    bool ShouldSendDayEvent(int day);  // true once, on that day

    // ---- What has brought the player to the game, for the analytics ----

    bool AttributionAlreadySent() const;
    bool AttemptToSendAttributionResults();  // false: they are not there yet
    bool AttributionIsReady();
    void SendAttributionToDeltaDna(const std::string& attributionResponse);  // keeps what the service tells
    void SendAttributionToDeltaDna(const std::optional<KochavaAttribution>& ka);
    void SetIdentityLinksForDeltaDNAAndIDFV();

private:
    KochavaController();

    std::optional<KochavaAttribution> cachedKochavaAttributionResults;
};

}  // namespace Slots
