#pragma once

#include <cstdint>
#include <functional>

#include "game/slot/dialogs/BaseDialog.h"

namespace Engine {
class Button;
class Label;
}  // namespace Engine

namespace Slots {

class UIAudioData;
namespace SpinModel {
struct MultipliedBetResult;
}

// Shows how a prize of the genie is made: the bet, times a multiplier. The genie leaves when the dialog
// hides.
class GenieAwardDialog : public BaseDialog {
public:
    void Initialize(SlotGame* slotGame) override;
    using BaseDialog::Show;
    void Show(std::int64_t bet, std::int64_t multiplier, std::int64_t win, std::function<void()> onFinished);
    void Hide() override;

private:
    void OnCloseButtonPressed();
    void HidingFinished() override;

    Engine::Ref<Engine::Label> BetText, MultiplierText, WinText;
    Engine::Ref<Engine::Button> closeButton;
    Engine::OptionalRef<UIAudioData> _buttonUIAudioData, _onShowUIAudioData, _onHideUIAudioData;
    AUTHORED(GenieAwardDialog, BetText, MultiplierText, WinText, closeButton, _buttonUIAudioData,
             _onShowUIAudioData, _onHideUIAudioData)

    std::function<void()> finished;
};

// The first one shows a multiple of the bet that was in the lamp, the second one the step of the ladder that
// the player has reached.
class GenieBetMultiplierDialog : public GenieAwardDialog {};
class GeniePickemOutroDialog : public GenieAwardDialog {};

}  // namespace Slots
