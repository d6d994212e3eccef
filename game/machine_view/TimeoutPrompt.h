#pragma once

#include "game/ui/dialogs/Overlay.h"

namespace Engine {
class Button;
}

namespace Slots {

// Tells the player that the backend does not answer in spite of several attempts. Afterwards the game
// restarts from a safe point.
class TimeoutPrompt : public Overlay {
public:
    void Show();
    void OkayButtonPressed();

    // The back key acts like the button, because the balance behind the prompt may be wrong.
    void OnBackKey() override { OkayButtonPressed(); }
    void OverlayAwake() override;

private:
    Engine::Ref<Engine::Button> OkayButton;
    Engine::Ref<Engine::SceneObject> DarkBackdrop;
    AUTHORED(TimeoutPrompt, OkayButton, DarkBackdrop, Show, OkayButtonPressed)
};

}  // namespace Slots
