/*
 * Passes the callbacks of the support desk on to listeners as events, and closes the loading
 * indicator if that was requested beforehand.
 */
#include "game/platform_services/support/HelpshiftDelegates.h"

#include "engine/object/Described.h"
#include "game/core/text/Parse.h"
#include "game/ui/dialogs/Overlays.h"

namespace Slots {

using Engine::Component;
DESCRIBED(HelpshiftDelegates, Component);

void HelpshiftDelegates::HideIndicatorWithSession() { _hidesIndicator = true; }

void HelpshiftDelegates::helpshiftSessionBegan(const std::string&) {
    // The exchange clears the request, so one request covers one session. The indicator goes
    // before the listeners are told.
    if (std::exchange(_hidesIndicator, false)) Overlays::HideLoadingIndicatorOverlay();
    HelpshiftSessionBeganEvent();
}
void HelpshiftDelegates::helpshiftSessionEnded(const std::string&) { HelpshiftSessionEndedEvent(); }

void HelpshiftDelegates::didReceiveUnreadMessagesCount(const std::string& text) {
    // "3" reports 3, and text that is not a number reports 0.
    HelpshiftUnreadMessageCountEvent(ParseNumber<int>(text).value_or(0));
}

}  // namespace Slots
