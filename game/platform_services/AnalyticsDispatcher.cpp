/*
 * Builds named events and raises them on two channels, one for events and one for purchases. The
 * Create functions return an event by value, so that a caller can add parameters before Dispatch.
 * Dispatch itself just raises `DispatchAction`; what becomes of the event is up to its listeners.
 */
#include "game/platform_services/AnalyticsDispatcher.h"

#include <boost/describe/enum_to_string.hpp>

#include "game/platform_services/UIAction.h"
#include "game/startup/state/GameLocation.h"

namespace Slots {

AnalyticsEvent AnalyticsDispatcher::CreateBasicEvent(const std::string& eventName) {
    return AnalyticsEvent(eventName);
}

AnalyticsEvent AnalyticsDispatcher::CreateFTUEEvent(const std::string& ftueAction,
                                                    const std::string& ftueType, const std::string& hintType,
                                                    const std::string& ftueID) {
    AnalyticsEvent event = CreateBasicEvent("ftue");
    // The pairs refer to the arguments without copying them, which is enough as they outlive this
    // call.
    const std::pair<const char*, const std::string&> values[] = {
        {"ftueAction", ftueAction}, {"ftueType", ftueType}, {"hintType", hintType}, {"ftueId", ftueID}};
    for (const auto& [name, value] : values)
        if (!value.empty()) event.AddParameter(name, value);
    return event;
}

AnalyticsEvent AnalyticsDispatcher::CreateNavigationEvent(GameLocation destination, UIAction uiAction) {
    // A value without a described name is reported as an empty string.
    return CreateBasicEvent("navigationEvent")
        .AddParameter("destination", boost::describe::enum_to_string(destination, ""))
        .AddParameter("uiAction", boost::describe::enum_to_string(uiAction, ""));
}

AnalyticsEvent AnalyticsDispatcher::CreateUserInfoEvent(const std::string& fireType) {
    return CreateBasicEvent("userInfo").AddParameter("fireType", fireType);
}

void AnalyticsDispatcher::Dispatch(const AnalyticsEvent& analyticsEvent) { DispatchAction(analyticsEvent); }

// Takes the event by value, because the coroutine resumes when the caller's own event may be gone.
Engine::Routine AnalyticsDispatcher::DispatchAfterDelay(AnalyticsEvent analyticsEvent, float delaySeconds) {
    co_await Engine::Seconds(delaySeconds);
    Dispatch(analyticsEvent);
}

void AnalyticsDispatcher::DispatchTransactionEvent(const PurchaseReceipt& purchaseReceipt) {
    TransactionDispatchAction(purchaseReceipt);
}

}  // namespace Slots
