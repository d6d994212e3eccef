#pragma once

#include "game/ui/dialogs/Overlay.h"

namespace Engine {
class Button;
}

namespace Slots {

// The backend has not answered, however often it was asked. The game begins anew from where that is safe.
class TimeoutPrompt : public Overlay {
public:
    void Show();
    void OkayButtonPressed();

    void OverlayAwake() override;

private:
    Engine::Ref<Engine::Button> OkayButton;
    Engine::Ref<Engine::SceneObject> DarkBackdrop;
    AUTHORED(TimeoutPrompt, OkayButton, DarkBackdrop, Show, OkayButtonPressed)
};

}  // namespace Slots
