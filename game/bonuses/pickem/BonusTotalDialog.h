#pragma once

#include <cstdint>
#include <functional>

#include "game/slot/dialogs/BaseDialog.h"

namespace Engine {
class Button;
class Label;
}  // namespace Engine

namespace Slots {

// The base of the dialogs that show what a board has won, until the player collects it.
class BonusTotalDialog : public BaseDialog {
public:
    void Initialize(SlotGame* slotGame) override;
    using BaseDialog::Show;
    void Show(std::uint64_t value, std::function<void()> _finished);

protected:
    virtual void BeginHiding() = 0;  // called once, when the button is pressed
    void HidingFinished() override;
    void ReportFinished();

private:
    std::function<void()> finished;

    Engine::Ref<Engine::Label> ValueText;
    Engine::Ref<Engine::Button> CloseButton;
    AUTHORED(BonusTotalDialog, ValueText, CloseButton)
};

}  // namespace Slots
