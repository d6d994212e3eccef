#pragma once

#include "game/ui/dialogs/Overlay.h"

namespace Engine {
class Button;
class Label;
}  // namespace Engine

namespace Slots {

// Says what is lost by the choice between guest and Facebook account, and asks once more.
class ConflictConfirmationPrompt : public Overlay {
public:
    void Show(bool guest);  // true: the guest's progress is kept

    void OverlayAwake() override;

private:
    Engine::Ref<Engine::Button> OkayButton, CloseButton;
    Engine::Ref<Engine::SceneObject> DarkBackdrop;
    Engine::Ref<Engine::Label> DescriptionText;

    AUTHORED(ConflictConfirmationPrompt, OkayButton, CloseButton, DarkBackdrop, DescriptionText, Show)
};

}  // namespace Slots
