#pragma once

#include "game/startup/loading/LoadingStep.h"
#include "game/ui/deep_links/IDeepLinkDelegate.h"

namespace Slots {

// Starts the analytics, and fetches the link with which the game was opened. The lobby follows this link
// later.
class DeltaDNAObserver : public LoadingStep, public IDeepLinkDelegate {
public:
    DeltaDNAObserver() : LoadingStep({States::DELTADNA_STATE, "deltaStartupTime"}) {}

    void OnDeepLinkDefaultAction() override;
    void OnDeepLinkNavigationAction(const DeepLinkData& deepLinkData) override;

private:
    Engine::Routine Work() override;
    void SendUpdataAndCompleteMessages();

    bool _isComplete = false;
};

}  // namespace Slots
