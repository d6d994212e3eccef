#pragma once

#include "game/platform_services/AnalyticsEvent.h"

namespace Slots {

// Tells the attribution service what players do whom an advertisement has brought.
class KochavaController {
public:
    static KochavaController& Instance();

    void SendPurchaseEvent(const AnalyticsEvent::Values& parametersDictionary);
};

}  // namespace Slots
