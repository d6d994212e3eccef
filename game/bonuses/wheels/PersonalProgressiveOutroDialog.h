#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "game/slot/dialogs/BaseDialog.h"

namespace Engine {
class Button;
class Label;
}  // namespace Engine

namespace Slots {

class UIAudioData;

struct PersonalProgressiveJackpotMessage {
    std::string name;  // of the tier
    std::uint64_t winnings = 0;
};

namespace PersonalProgressiveJackpotStubUtilities {
PersonalProgressiveJackpotMessage BuildPersonalProgressiveWin();  // of any size, to try a dialog with
}

// Tells which jackpot a bonus has won, in the machine's own look. It is made for one win, and books nothing.
class PersonalProgressiveOutroDialog : public BaseDialog {
public:
    using BaseDialog::Initialize;
    void Initialize(SlotGame* slotGame, Engine::SceneObject* introAnimation);  // that goes with it; or none

    using BaseDialog::Show;
    void Show(const std::string& tierName, std::int64_t value, std::function<void()> onFinished);

protected:
    void ShowingFinished() override;
    void HidingFinished() override;

private:
    Engine::OptionalRef<UIAudioData> _uiButtonAudioData;
    Engine::Ref<Engine::Label> ValueText;
    Engine::Ref<Engine::Button> closeButton;
    AUTHORED(PersonalProgressiveOutroDialog, _uiButtonAudioData, ValueText, closeButton)

    std::function<void()> finished;
};

}  // namespace Slots
