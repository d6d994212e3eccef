#include "game/platform_services/KochavaController.h"

namespace Slots {

KochavaController& KochavaController::Instance() {
    static KochavaController controller;
    return controller;
}

void KochavaController::SendPurchaseEvent(const AnalyticsEvent::Values&) {}

}  // namespace Slots
