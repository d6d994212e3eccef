#include "game/startup/loading/GDPRObserver.h"

#include "engine/object/Described.h"
#include "game/platform_services/gdpr/GDPRUtil.h"
#include "game/state/SlotsGlobals.h"
#include "game/ui/dialogs/Overlays.h"

namespace Slots {

DESCRIBED(GDPRObserver, LoadingStep);

// The first scene has already asked for the player's consent. Whoever has withdrawn it since then is asked
// again here.
Engine::Routine GDPRObserver::Work() {
    if (!GDPRUtil::GDPREnabled() || GDPRUtil::ConsentGiven()) {
        Report(1);
        co_return Succeed();
    }
    co_await Engine::Until([] { return SlotsGlobals::GDPRUtil != nullptr; });
    const auto consent = SlotsGlobals::GDPRUtil;
    if (!consent->HasAccepted()) {
        Overlays::ShowGDPRConsentPrompt();
        co_await Engine::Until([consent] { return consent->HasAccepted(); });
    }

    _payload->StartTime = timer;
    bool isSent = false;
    co_await consent->SendConsent([&isSent](bool success) { isSent = success; });
    Report(1);
    if (isSent)
        Succeed();
    else
        Fail(ServerErrors::GDPRConsent);
}

}  // namespace Slots
