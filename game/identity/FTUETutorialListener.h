#pragma once

#include "engine/scene/Component.h"

namespace Slots {

// Starts the tutorials of the profile and of the rewards league when the player reaches their levels. Bound
// to the event of the level-up dialog.
class FTUETutorialListener : public Engine::Component {
public:
    void OnPlayerLevelUp(Engine::Ref<Engine::SceneObject> levelUpPrompt);

    void OnStarted() override;

private:
    AUTHORED(FTUETutorialListener, OnPlayerLevelUp)
};

}  // namespace Slots
