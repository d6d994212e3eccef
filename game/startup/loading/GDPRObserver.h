#pragma once

#include "game/startup/loading/LoadingStep.h"

namespace Slots {

// Tells the data-protection service what the player has agreed to. He is not logged in before.
class GDPRObserver : public LoadingStep {
public:
    GDPRObserver() : LoadingStep({States::GDPR_STATE, "gdprStartupTime"}) {}

private:
    Engine::Routine Work() override;
};

}  // namespace Slots
