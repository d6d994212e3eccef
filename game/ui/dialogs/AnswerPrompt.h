#pragma once

#include "game/ui/dialogs/Overlay.h"

namespace Engine {
class Button;
}

namespace Slots {

// A dialog that any of its buttons closes, each with a different answer.
class AnswerPrompt : public Overlay {
public:
    void Show();

protected:
    void CloseBy(const Engine::Ref<Engine::Button>& button, OverlayResultButtonType result);

private:
    Engine::Ref<Engine::SceneObject> DarkBackdrop;
    AUTHORED(AnswerPrompt, DarkBackdrop, Show)
};

}  // namespace Slots
