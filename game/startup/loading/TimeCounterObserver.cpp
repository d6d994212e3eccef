/*
 * Collects how long each startup step took while payloads arrive, and sends the result as one
 * analytics event once it is notified with null. That call adds the total before logging and
 * sending, so it has to come last.
 */
#include "game/startup/loading/TimeCounterObserver.h"

#include "engine/object/Described.h"
#include "game/analytics/AnalyticsDispatcher.h"
#include "game/core/logging/Logger.h"
#include "game/core/text/Format.h"

namespace Slots {

DESCRIBED(TimeCounterObserver, AbstractObserver);

static const Logger timingLogger("TimeCounterObserver");

void TimeCounterObserver::OnNotify(const ObserverPayloads* payloads) {
    if (payloads) {
        // `try_emplace` keeps the first duration of a step: payloads passed again later, when
        // `timer` has moved on, do not change it.
        for (const auto& [state, payload] : *payloads)
            startupTimeDictionary.try_emplace(payload->AnalyticsId, timer - payload->StartTime);
        return;
    }
    startupTimeDictionary["totalStartupTime"] = timer;
    for (const auto& [step, seconds] : startupTimeDictionary)
        timingLogger.Info(Format("Send Startup Delta key:{0}, val:{1}", step, seconds));
    SendDeltaEvent();
}

void TimeCounterObserver::SendDeltaEvent() const {
    AnalyticsEvent event("startupTiming");
    for (const auto& [step, seconds] : startupTimeDictionary) event.AddParameter(step, seconds);
    AnalyticsDispatcher::Dispatch(event);
    AnalyticsDispatcher::Dispatch(AnalyticsDispatcher::CreateUserInfoEvent("Initial Loading"));
}

}  // namespace Slots
