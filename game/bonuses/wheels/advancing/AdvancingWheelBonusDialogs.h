#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <vector>

#include "game/slot/dialogs/BaseDialog.h"

namespace Engine {
class Button;
class Label;
}  // namespace Engine

namespace Slots {

class AdvancingWheelBonusConfig;
class AnimateLabelCounting;
class AudioEvent;

// Announces the wheels. The dialog is active from the start of the bonus, but invisible until the scene shows
// it. While it is invisible, its animator's "EntryIdle" is set.
class AdvancingWheelBonusDialogBegin : public BaseDialog {
public:
    void Initialize(SlotGame* slotGame) override;
    void Show() override;
    void Hide() override;
    void Close();

private:
    const AdvancingWheelBonusConfig* GetConfig() const;  // null unless the wheels are being played

    Engine::Ref<Engine::Button> CloseButton;
    AUTHORED(AdvancingWheelBonusDialogBegin, CloseButton, Show)
};

// Counts up what the wheels have paid, and then on to the total after the multiplier.
class AdvancingWheelBonusEndDialog : public BaseDialog {
public:
    void Initialize(SlotGame* argSlotGame) override;
    using BaseDialog::Show;
    void Show(std::int64_t argPrizeValue, std::optional<std::int64_t> argMutliplierValue);
    void Hide() override;

private:
    Engine::Routine MultiplySoon();
    void ShowMultiplied();

    std::int64_t _prize = 0, _multiplier = 0;  // 0 if the wheels have multiplied nothing
    Engine::RoutineHandle _multiplying;
    std::vector<std::shared_ptr<AudioEvent>> _onDialogShowAudioEvent;
    std::shared_ptr<AudioEvent> _onCollectButtonPressedAudioEvent;
    Engine::Ref<AnimateLabelCounting> _countBonusWins;
    Engine::Ref<Engine::Label> _multiplierText;
    Engine::Ref<Engine::Button> _collectButton;
    AUTHORED(AdvancingWheelBonusEndDialog, _onDialogShowAudioEvent, _onCollectButtonPressedAudioEvent,
             _countBonusWins, _multiplierText, _collectButton)
};

}  // namespace Slots
