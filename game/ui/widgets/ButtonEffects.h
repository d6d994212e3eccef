#pragma once

#include <vector>

#include "engine/animation/Curve.h"
#include "engine/object/Routine.h"
#include "engine/ui/Image.h"

namespace Slots {

// Makes a button shine: a glow slides across it, and sparkles appear one after another.
class ButtonEffects : public Engine::Component {
public:
    void Animate();
    void ResetAnimation() { ResetAnimation(false); }

    void OnCreated() override;
    void OnDisabled() override { ResetAnimation(); }

private:
    void ResetAnimation(bool isOn);
    Engine::Routine Glow();
    Engine::Routine Sparkle(std::size_t index);
    float SlidingGlowStartingX() const;

    Engine::Ref<Engine::SceneObject> SlidingPanel;  // the panel that the glow crosses
    Engine::OptionalRef<Engine::Image> SlidingGlow;
    float SlidingDuration = 0, SlidingDelay = 0;  // seconds
    Engine::Curve SlidingCurve = Engine::Curve::Linear();
    std::vector<Engine::Ref<Engine::Image>> Sparkles;
    float SparkleDuration = 0, SparkleDelay = 0;  // seconds; the delay is between two sparkles
    Engine::Curve SparkleCurve = Engine::Curve::Linear();
    float SparkleRotation = 0;  // degrees
    AUTHORED(ButtonEffects, SlidingPanel, SlidingGlow, SlidingDuration, SlidingDelay, SlidingCurve, Sparkles,
             SparkleDuration, SparkleDelay, SparkleCurve, SparkleRotation, Animate,
             (void(void))ResetAnimation)

    float _maximumAlpha = 1;  // the glow's opacity, as it was authored
};

}  // namespace Slots
