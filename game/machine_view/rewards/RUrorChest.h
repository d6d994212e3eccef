#pragma once

#include "engine/scene/Component.h"

namespace Slots {

class ParticleEarnAnimation;
struct ParticleAnimationResult;

// The meter's chest. What a full meter has paid bursts from it to the top bar.
class RUrorChest : public Engine::Component {
public:
    void SendToTopbar(bool) { OnSendToTopbar(); }
    void AnimateMoveToTopBar(bool);     // during a burst, the payment waits for the next one
    void SetOverlayMode(bool isAbove);  // the flights, above the dialogs

    void OnStarted() override;

private:
    void Emitted(const ParticleAnimationResult& ruror);
    void Arrived(const ParticleAnimationResult& ruror);

    Engine::Event<> OnSendToTopbar, ParticlesStarted, MoveCompleteEvent, FirstRDubToTop, LastParticleEmitted;
    Engine::Ref<ParticleEarnAnimation> ParticleAnimateRUror;
    AUTHORED(RUrorChest, OnSendToTopbar, ParticlesStarted, MoveCompleteEvent, FirstRDubToTop,
             LastParticleEmitted, ParticleAnimateRUror, SendToTopbar, AnimateMoveToTopBar, SetOverlayMode)

    int numberArrived = 0;
    bool animating = false;
    Engine::Ref<Engine::SceneObject> _startingParent;
    int _startingLayer = 0;
    std::string _startingSortingLayer;
};

}  // namespace Slots
