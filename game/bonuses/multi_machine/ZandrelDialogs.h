#pragma once

#include "game/slot/dialogs/BaseDialog.h"

namespace Engine {
class Button;
class Label;
}  // namespace Engine

namespace Slots {

// The base of the first and the last dialog of the bonus, with the button that closes them.
class ZandrelBonusDialog : public BaseDialog {
public:
    void Initialize(SlotGame* slotGame) override;
    Engine::Ref<Engine::Button> CloseButton() const { return _closeButton; }
    Engine::Event<> Hidden;

protected:
    void ShowWith(Engine::Label& label, std::string text);
    void HidingFinished() override;

private:
    Engine::Ref<Engine::Button> _closeButton;
    AUTHORED(ZandrelBonusDialog, _closeButton)
};

class ZandrelBonusBeginDialog : public ZandrelBonusDialog {
public:
    using BaseDialog::Show;
    void Show(std::int32_t freeSpinsAwarded);

private:
    Engine::Ref<Engine::Label> _freeSpinsAwardedText;
    AUTHORED(ZandrelBonusBeginDialog, _freeSpinsAwardedText)
};

class ZandrelBonusEndDialog : public ZandrelBonusDialog {
public:
    using BaseDialog::Show;
    void Show(std::uint64_t totalPayout);

private:
    Engine::Ref<Engine::Label> _totalPayout;
    AUTHORED(ZandrelBonusEndDialog, _totalPayout)
};

}  // namespace Slots
