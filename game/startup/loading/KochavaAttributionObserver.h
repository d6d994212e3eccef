#pragma once

#include "game/startup/loading/LoadingStep.h"

namespace Slots {

// Tells the analytics what has brought the player to the game. It is worth a few seconds, and no failure.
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
