#pragma once

#include "game/startup/loading/LoadingStep.h"

namespace Slots {

// Sends the player's consent to the data-protection service. The login waits for it.
class GDPRObserver : public LoadingStep {
public:
    GDPRObserver() : LoadingStep({States::GDPR_STATE, "gdprStartupTime"}) {}

private:
    Engine::Routine Work() override;
};

}  // namespace Slots
