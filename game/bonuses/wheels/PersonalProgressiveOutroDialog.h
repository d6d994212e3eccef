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
    std::string name;  // of the jackpot's tier
    std::uint64_t winnings = 0;
};

namespace PersonalProgressiveJackpotStubUtilities {
PersonalProgressiveJackpotMessage BuildPersonalProgressiveWin();  // a random win, to try a dialog with
}

// Tells the player which jackpot a bonus has won, in the machine's own look. The dialog is made for one win,
// destroys itself afterwards, and books nothing.
class PersonalProgressiveOutroDialog : public BaseDialog {
public:
    using BaseDialog::Initialize;
    // `introAnimation` may be null. Otherwise it is destroyed with the dialog.
    void Initialize(SlotGame* slotGame, Engine::SceneObject* introAnimation);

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
