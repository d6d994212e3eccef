#pragma once

#include "engine/animation/Curve.h"
#include "engine/scene/Component.h"

namespace Engine {
class Label;
}

namespace Slots {

class ParticleEarnAnimation;

// The player's balance of ruror in the top bar. Ruror are a currency that pays for real-world rewards.
class RUrorBarController : public Engine::Component {
public:
    // Null outside of a machine, or if the rewards are switched off.
    static Engine::Ref<RUrorBarController> OfTheMachine();

    void SetRUrorText();  // shows the wallet's balance; a running count continues to the new value
    // Counts up to the wallet's balance; a negative duration means the usual time.
    void AnimateRdubCount(float duration);
    // Lets ruror fly to the bar; the first one to arrive starts the count.
    void AnimateRurorIn(int numberOfRUror);

    Engine::Ref<Engine::SceneObject> Target() const;  // the point where flying ruror arrive

    void OnDisabled() override { Silence(); }

private:
    Engine::Routine Count(float duration);
    void ShowCount(double count);
    void Silence();

    Engine::Event<> _startCountingEvent, _endCountingEvent;
    Engine::Ref<Engine::Label> RUrorText;
    float animationDelay = 0, DefaultCountUpTime = 1;  // in seconds
    Engine::Ref<ParticleEarnAnimation> ParticleAnimateRUror;
    Engine::Curve CountingCurve = Engine::Curve::Linear();
    AUTHORED(RUrorBarController, _startCountingEvent, _endCountingEvent, RUrorText, animationDelay,
             DefaultCountUpTime, ParticleAnimateRUror, CountingCurve)

    Engine::RoutineHandle _counting;
    double currentRdubCount = 0, targetCount = 0;
    bool animationStarted = false, firstParticleEntered = false;
};

}  // namespace Slots
