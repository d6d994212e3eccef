#pragma once

#include "game/startup/loading/LoadingStep.h"

namespace Slots {

// Decides where the player begins: in the lobby, at the daily wheel, or in the tutorial's machine, which this
// step also prepares.
class SceneTransitionObserver : public LoadingStep {
public:
    SceneTransitionObserver()
        : LoadingStep({States::SCENETRANSITION_STATE,
                       "sceneTransitionStartupTime",
                       {States::CDS_STATE, States::GAMESPARKS_STATE}}) {}

    void OnStarted() override;

private:
    Engine::Routine Work() override;
    Engine::Routine EnterTutorialMachine();
    Engine::Routine LoadTransientAudioForMachine();
};

}  // namespace Slots
