#pragma once

#include <functional>

#include "game/slot/dialogs/BaseDialog.h"

namespace Engine {
class Button;
}

namespace Slots {

class UIAudioData;

// Tells the rules of a board of picks, until the player begins.
class MysteryDoorPickemIntroDialog : public BaseDialog {
public:
    void Initialize(SlotGame* slotGame) override;
    using BaseDialog::Show;
    void Show(std::function<void()> onFinished);

private:
    void HidingFinished() override;

    Engine::Ref<Engine::Button> closeButton;
    Engine::OptionalRef<UIAudioData> _buttonUIAudioData, _onShowUIAudioData, _onHideUIAudioData;
    AUTHORED(MysteryDoorPickemIntroDialog, closeButton, _buttonUIAudioData, _onShowUIAudioData,
             _onHideUIAudioData)

    std::function<void()> finished;
};

}  // namespace Slots
