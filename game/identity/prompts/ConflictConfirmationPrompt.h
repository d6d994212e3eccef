#pragma once

#include "game/ui/dialogs/Overlay.h"

namespace Engine {
class Button;
class Label;
}  // namespace Engine

namespace Slots {

// Explains which progress the player loses by his choice between the guest and the Facebook account, and asks
// him to confirm it.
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
