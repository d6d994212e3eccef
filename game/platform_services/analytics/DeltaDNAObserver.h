#pragma once

#include "game/platform_services/deep_links/IDeepLinkDelegate.h"
#include "game/startup/loading/LoadingStep.h"

namespace Slots {

// Starts the analytics, and asks for the link that has opened the game: the lobby will follow it.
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
