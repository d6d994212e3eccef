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

// A callback for the moment when the bar has reached its target.
struct XPControllerProtocol {
    std::function<void()> FinishedAnimatingXPBar;  // may be empty

    void FinishedAnimatingXPBarSafe() const {
        if (FinishedAnimatingXPBar) FinishedAnimatingXPBar();
    }
};

// A bar that shows progress towards a goal, for example the experience for the next level. Fractions go from
// 0 to 1.
class ProgressBarController : public Engine::Component {
public:
    // Fills the bar up to this fraction. A lower value than the last one is ignored until `StopAnimating`.
    virtual void AnimateXPBarFromSpin(float targetPercent, float XPMultiplier);
    void UpdateXPBar(float percent, bool forced = false);  // changes the bar at once
    void StopAnimating();
    float PercentComplete() const;  // how much of the animation is done, not how full the bar is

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
    float DefaultDuration = 0;  // seconds in which the experience of a spin is added
    Engine::Event<> onSliderUpdate;
    AUTHORED(ProgressBarController, slider, XPPercentText, Button, Curve, DefaultDuration, onSliderUpdate)

    bool animating = false;
    float currentPercent = -1;  // -1 until something is shown
    float startPercent = 0, targetPercent = 0;
    float duration = 0, elapsedTime = 0;  // in seconds
};

}  // namespace Slots
