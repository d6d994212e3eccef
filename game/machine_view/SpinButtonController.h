#pragma once

#include <functional>

#include "engine/scene/Component.h"
#include "game/machine_view/SpinButtonState.h"

namespace Engine {
class Animator;
}

namespace Slots {

class AdvancedButton;

// The spin button. Its look shows what a press does: spin, stop the reels, skip a presentation, or end
// auto-spin. A long press on SPIN starts auto-spin.
class SpinButtonController : public Engine::Component {
public:
    SpinButtonState CurrentState() const { return _currentState; }
    void SetButtonState(SpinButtonState spinButtonState);
    void SetSpinButtonEnabled(bool enabled);
    bool WillSpin() const;  // true if a press would start a spin now

    // Replaces the action of all clicks, whatever the button shows. An empty function restores the usual
    // action.
    void OverrideButtonAction(std::function<void()> overrideAction);
    bool IsAwaitedByBonus() const {  // true if a bonus has replaced the action, and waits for a press
        return _overrideAction && _isEnabled && _currentState == SpinButtonState::Normal;
    }

    void OnStarted() override;

private:
    void UpdateHearing();
    void Clicked();
    void LongPressed();
    void EndAutoSpin();
    void RequestStop();
    void StopReels();

    Engine::Ref<AdvancedButton> _spinButton;
    Engine::Ref<Engine::Animator> _spinButtonAnimator;
    AUTHORED(SpinButtonController, _spinButton, _spinButtonAnimator)

    SpinButtonState _currentState = SpinButtonState::Normal;
    bool _isEnabled = true;
    double _autoSpinEnded = -10;  // when
    std::function<void()> _overrideAction;
};

}  // namespace Slots
