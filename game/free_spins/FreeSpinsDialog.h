#pragma once

#include <functional>
#include <memory>
#include <string_view>

#include "game/slot/dialogs/BaseDialog.h"

namespace Engine {
class Button;
class Label;
}  // namespace Engine

namespace Slots {

class AudioEvent;
class FreeSpinBonus;
class UIAudioData;
enum class SlotGameEventType;

// The base of the dialogs that announce free spins, announce more of them, or show what they have won. All of
// them have a number and a button. Parts that a machine's dialog does not have are left out.
class FreeSpinsDialog : public BaseDialog {
public:
    using Callback = std::function<void()>;

    using BaseDialog::Initialize;
    // `freeSpinBonus` is null for bonuses of another kind.
    virtual void Initialize(SlotGame* slotGame, FreeSpinBonus* freeSpinBonus);

    Engine::Button* CloseButton() const { return _closeButton; }

    // ---- Sounds ----
    UIAudioData* ButtonUIAudioData() const { return _buttonUIAudioData; }  // played by the bonus
    UIAudioData* OnShowUIAudioData() const { return _onShowUIAudioData; }
    bool SkipOnShowAudio() const { return _skipOnShowAudio; }
    // Plays the given sound. If it is null, the machine sends the event instead, and the view plays the usual
    // sound.
    static void PlaySound(const UIAudioData* sound, SlotGame& slotGame, SlotGameEventType otherwise);
    void PlayAnimationEventAudio(std::shared_ptr<AudioEvent> audioEvent);  // called by animation clips

protected:
    virtual void ButtonPressed() {}  // called before the dialog hides
    void ShowingFinished() override;
    void HidingFinished() override;

    // Shows how wins are multiplied. An active feature may have a description of its own; otherwise `text` is
    // used, with the multiplier as {0}.
    void DescribeMultiplier(float baseMultiplier, std::string_view text) const;

    Engine::Ref<FreeSpinBonus> _freeSpinBonus;
    Callback _onShowFinished, _finished;
    Engine::OptionalRef<Engine::Label> _valueText;
    Engine::OptionalRef<UIAudioData> _onHideUIAudioData;

private:
    void OnClose();

    Engine::OptionalRef<Engine::Label> _freeSpinText;
    Engine::OptionalRef<Engine::Button> _closeButton;
    Engine::OptionalRef<UIAudioData> _buttonUIAudioData, _onShowUIAudioData;
    bool _skipOnShowAudio = false;

    AUTHORED(FreeSpinsDialog, _valueText, _freeSpinText, _closeButton, _buttonUIAudioData, _onShowUIAudioData,
             _onHideUIAudioData, _skipOnShowAudio, PlayAnimationEventAudio)
};

}  // namespace Slots
