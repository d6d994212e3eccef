#pragma once

#include "game/startup/loading/LoadingStep.h"

namespace Slots {

// Reports to the analytics which advertisement has brought the player. The step waits a few seconds for this,
// and never fails.
class KochavaAttributionObserver : public LoadingStep {
public:
    KochavaAttributionObserver()
        : LoadingStep({States::KOCHAVA_STATE,
                       "kochavaStartupTime",
                       {States::GAMESPARKS_STATE, States::DELTADNA_STATE}}) {}

private:
    Engine::Routine Work() override;
};

}  // namespace Slots
