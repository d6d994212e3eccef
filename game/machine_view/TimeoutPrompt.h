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

    // The back key does what the button does: behind the prompt the balance may be wrong.
    bool blockSoftBackButton() const override { return true; }
    void OverlayAwake() override;
    void OverlayUpdate() override;

private:
    Engine::Ref<Engine::Button> OkayButton;
    Engine::Ref<Engine::SceneObject> DarkBackdrop;
    AUTHORED(TimeoutPrompt, OkayButton, DarkBackdrop, Show, OkayButtonPressed)
};

}  // namespace Slots
