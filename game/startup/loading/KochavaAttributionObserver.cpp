/*
 * Applies the Kochava settings from the kill-switch configuration, sends the day event and, unless
 * it was sent before, tries to send the attribution. The step succeeds whatever comes of these
 * attempts.
 */
#include "game/startup/loading/KochavaAttributionObserver.h"

#include "engine/object/Described.h"
#include "game/platform_services/KochavaController.h"
#include "game/startup/loading/KillSwitchConfig.h"
#include "game/state/GlobalData.h"

namespace Slots {

DESCRIBED(KochavaAttributionObserver, LoadingStep);

constexpr int NUM_OF_SEND_ATTRIBUTE_ATTEMPTS = 6;  // further attempts after the first one
constexpr double kPause = 0.5;

Engine::Routine KochavaAttributionObserver::Work() {
    KochavaController& attribution = KochavaController::Instance();
    const auto config = GlobalData::Instance()->GetData<KillSwitchConfig>(GlobalData::s_KillSwitchConfig);
    // Without a configuration Kochava is switched off.
    attribution.KochavaEnabled = config && config->useKochava;
    if (config) attribution.ConfigureKochavaEvents = config->configureKochavaEvents;
    attribution.SendDayEvent();

    if (!attribution.AttributionAlreadySent()) {
        // Makes at most seven attempts with six pauses, which is 3 seconds of waiting. `left` is
        // tested after the attempt, so the last one still counts.
        for (int left = NUM_OF_SEND_ATTRIBUTE_ATTEMPTS;
             !attribution.AttemptToSendAttributionResults() && left > 0; --left)
            co_await Engine::Seconds(kPause);
        attribution.SetIdentityLinksForDeltaDNAAndIDFV();
    }
    Report(1);
    Succeed();
}

}  // namespace Slots
