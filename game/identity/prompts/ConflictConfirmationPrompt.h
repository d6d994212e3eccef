#pragma once

#include "game/ui/dialogs/Overlay.h"

namespace Engine {
class Button;
class Label;
}  // namespace Engine

namespace Slots {

// Explains which progress the player loses by the choice between the guest and the Facebook account, and asks
// for a confirmation.
class ConflictConfirmationPrompt : public Overlay {
public:
    void Show(bool guest);  // true if the guest's progress is kept

    void OverlayAwake() override;

private:
    Engine::Ref<Engine::Button> OkayButton, CloseButton;
    Engine::Ref<Engine::SceneObject> DarkBackdrop;
    Engine::Ref<Engine::Label> DescriptionText;

    AUTHORED(ConflictConfirmationPrompt, OkayButton, CloseButton, DarkBackdrop, DescriptionText, Show)
};

}  // namespace Slots
