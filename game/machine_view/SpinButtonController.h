#pragma once

#include <functional>

#include "engine/scene/Component.h"
#include "game/machine_view/SpinButtonState.h"

namespace Engine {
class Animator;
}

namespace Slots {

class AdvancedButton;

// The spin button. Its face says what a press does: spin, stop the reels, skip what is shown, or end
// auto-spin. Held for longer, it starts auto-spin.
class SpinButtonController : public Engine::Component {
public:
    SpinButtonState CurrentState() const { return _currentState; }
    void SetButtonState(SpinButtonState spinButtonState);
    void SetSpinButtonEnabled(bool enabled);
    bool WillSpin() const;  // if it is pressed now

    // From now on each click does this, whatever the button says; none gives it back.
    void OverrideButtonAction(std::function<void()> overrideAction);
    bool IsAwaitedByBonus() const {  // that has taken it, and does not go on without a press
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
    std::function<void()> _overrideAction;
};

}  // namespace Slots
