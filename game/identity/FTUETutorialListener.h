#pragma once

#include "engine/scene/Component.h"

namespace Slots {

// Introduces the player's profile and the rewards league at the levels that open them. It is bound to the
// level-up dialog's event.
class FTUETutorialListener : public Engine::Component {
public:
    void OnPlayerLevelUp(Engine::Ref<Engine::SceneObject> levelUpPrompt);

    void OnStarted() override;

private:
    AUTHORED(FTUETutorialListener, OnPlayerLevelUp)
};

}  // namespace Slots
