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

// What the dialogs have in common that announce free spins, more of them, and what they have won: a number
// and a button. What a machine's dialog leaves out is not shown, or is silent.
class FreeSpinsDialog : public BaseDialog {
public:
    using Callback = std::function<void()>;

    using BaseDialog::Initialize;
    virtual void Initialize(SlotGame* slotGame, FreeSpinBonus* freeSpinBonus);  // or none, of another kind

    Engine::Button* CloseButton() const { return _closeButton; }

    // ---- Sounds ----
    UIAudioData* ButtonUIAudioData() const { return _buttonUIAudioData; }  // played by the bonus
    UIAudioData* OnShowUIAudioData() const { return _onShowUIAudioData; }
    bool SkipOnShowAudio() const { return _skipOnShowAudio; }
    // Its own one, or else the machine is told, whose view plays the usual one.
    static void PlaySound(const UIAudioData* sound, SlotGame& slotGame, SlotGameEventType otherwise);
    void PlayAnimationEventAudio(std::shared_ptr<AudioEvent> audioEvent);  // for its animations

protected:
    virtual void ButtonPressed() {}  // it hides next
    void ShowingFinished() override;
    void HidingFinished() override;

    // How the wins are multiplied. A feature may do it; otherwise `text` has the number as {0}.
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
