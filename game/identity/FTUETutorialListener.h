#pragma once

#include "engine/scene/Component.h"

namespace Slots {

// Leads players who reach the level of the profile, or of the leagues, through what is new. The tour begins
// when they close the level-up dialog, to whose event this is bound. If the game has ended before, it begins
// in the lobby.
class FTUETutorialListener : public Engine::Component {
public:
    void OnPlayerLevelUp(Engine::Ref<Engine::SceneObject> levelUpPrompt);
    static void BeginHere();       // for each start; players who are new to this device keep what they know
    static bool ShowMissedTour();  // false if there is none

    void OnStarted() override;

private:
    AUTHORED(FTUETutorialListener, OnPlayerLevelUp)
};

}  // namespace Slots
