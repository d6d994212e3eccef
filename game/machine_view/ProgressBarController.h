#pragma once

#include <functional>
#include <memory>

#include "engine/animation/Curve.h"
#include "engine/object/Event.h"
#include "engine/scene/Component.h"

namespace Engine {
class Button;
class Label;
class Slider;
}  // namespace Engine

namespace Slots {

// Hears when a bar has filled as far as it was told to.
struct XPControllerProtocol {
    std::function<void()> FinishedAnimatingXPBar;  // may be missing

    void FinishedAnimatingXPBarSafe() const {
        if (FinishedAnimatingXPBar) FinishedAnimatingXPBar();
    }
};

// A bar that fills towards a goal: the experience for the next level, the spins of a week. Fractions go from
// 0 to 1.
class ProgressBarController : public Engine::Component {
public:
    // Fills up to a fraction. A lower one than the last is ignored until `StopAnimating`.
    virtual void AnimateXPBarFromSpin(float targetPercent, float XPMultiplier);
    void UpdateXPBar(float percent, bool forced = false);  // at once
    void StopAnimating();
    float PercentComplete() const;  // of the way, not of the bar

    std::shared_ptr<XPControllerProtocol> XPBarControllerProtocol;

    void OnCreated() override;
    void OnFrame() override;

protected:
    void AnimateXPBar(float targetPercent, float duration);

    virtual void Initialize() = 0;
    virtual void ButtonEvent() = 0;
    virtual void OnProgressBarFull() = 0;

private:
    Engine::Ref<Engine::Slider> slider;
    Engine::OptionalRef<Engine::Label> XPPercentText;
    Engine::OptionalRef<Engine::Button> Button;
    Engine::Curve Curve = Engine::Curve::Linear();
    float DefaultDuration = 0;  // seconds that a spin's experience takes
    Engine::Event<> onSliderUpdate;
    AUTHORED(ProgressBarController, slider, XPPercentText, Button, Curve, DefaultDuration, onSliderUpdate)

    bool animating = false;
    float currentPercent = -1;  // until something is shown
    float startPercent = 0, targetPercent = 0;
    float duration = 0, elapsedTime = 0;  // seconds
};

}  // namespace Slots
