#pragma once

#include <functional>

#include "game/slot/dialogs/BaseDialog.h"

namespace Engine {
class Button;
}

namespace Slots {

// Announces a pick'em, and shows one of its picks as a picture.
class PickemIntroDialog : public BaseDialog {
public:
    void Initialize(SlotGame* slotGame) override;
    using BaseDialog::Show;
    void Show(std::function<void()> _finished);

private:
    void HidingFinished() override;

    std::function<void()> finished;

    Engine::Ref<Engine::Button> closeButton;
    Engine::Ref<Engine::SceneObject> PickemContainer;
    AUTHORED(PickemIntroDialog, closeButton, PickemContainer)
};

}  // namespace Slots
