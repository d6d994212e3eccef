#pragma once

#include "engine/animation/Curve.h"
#include "engine/scene/Component.h"

namespace Engine {
class Label;
}

namespace Slots {

class ParticleEarnAnimation;

// The player's ruror, which pay for real-world rewards, in the top bar.
class RUrorBarController : public Engine::Component {
public:
    static Engine::Ref<RUrorBarController> OfTheMachine();  // none outside of one, and while rewards are off

    void SetRUrorText();                     // from the wallet; a count that runs only gets a new end
    void AnimateRdubCount(float duration);   // up to the wallet; less than 0: in the usual time
    void AnimateRurorIn(int numberOfRUror);  // they fly here, and the first one starts the count

    Engine::Ref<Engine::SceneObject> Target() const;  // of what flies here

    void OnDisabled() override { Silence(); }

private:
    Engine::Routine Count(float duration);
    void ShowCount(double count);
    void Silence();

    Engine::Event<> _startCountingEvent, _endCountingEvent;
    Engine::Ref<Engine::Label> RUrorText;
    float animationDelay = 0, DefaultCountUpTime = 1;  // seconds
    Engine::Ref<ParticleEarnAnimation> ParticleAnimateRUror;
    Engine::Curve CountingCurve = Engine::Curve::Linear();
    AUTHORED(RUrorBarController, _startCountingEvent, _endCountingEvent, RUrorText, animationDelay,
             DefaultCountUpTime, ParticleAnimateRUror, CountingCurve)

    Engine::RoutineHandle _counting;
    double currentRdubCount = 0, targetCount = 0;
    bool animationStarted = false, firstParticleEntered = false;
};

}  // namespace Slots
