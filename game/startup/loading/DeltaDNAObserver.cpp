/*
 * Starts the analytics controller, waits for its session, and then lets the deep link listener
 * decide when the step ends. The listener answers with a default action or a navigation, and both
 * lead to the same completion.
 */
#include "game/startup/loading/DeltaDNAObserver.h"

#include "engine/object/Described.h"
#include "game/platform_services/DeltaDNAController.h"
#include "game/state/DeepLinkData.h"
#include "game/state/GameState.h"
#include "game/ui/deep_links/DeepLinkListener.h"

namespace Slots {

DESCRIBED(DeltaDNAObserver, LoadingStep);

Engine::Routine DeltaDNAObserver::Work() {
    DeltaDNAController::Instance()->Initialize(DeepLinkListener::Instance());
    co_await Engine::Until([] { return DeltaDNAController::Instance()->SessionConfigured; });
    // Set before the listener is told to begin, so that its answer finds this step.
    DeepLinkListener::DeepLinkDelegate = this;
    DeepLinkListener::DeepLinkListenerReady();
}

void DeltaDNAObserver::OnDeepLinkDefaultAction() { SendUpdataAndCompleteMessages(); }

void DeltaDNAObserver::OnDeepLinkNavigationAction(const DeepLinkData& deepLinkData) {
    // Stored even after the step has ended, so the latest link replaces an earlier one.
    TheGameState().LaunchDeepLinkData = std::make_shared<DeepLinkData>(deepLinkData);
    SendUpdataAndCompleteMessages();
}

// Further links may arrive while the other steps are still running.
void DeltaDNAObserver::SendUpdataAndCompleteMessages() {
    // Only the first call gets false back and goes on, so the step succeeds once.
    if (std::exchange(_isComplete, true)) return;
    Report(1);
    Succeed();
}

}  // namespace Slots
