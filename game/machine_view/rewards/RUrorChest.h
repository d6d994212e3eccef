#pragma once

#include "engine/scene/Component.h"

namespace Slots {

class ParticleEarnAnimation;
struct ParticleAnimationResult;

// The chest of the reward meter. When the meter is full, its ruror fly from here to the top bar.
class RUrorChest : public Engine::Component {
public:
    void SendToTopbar(bool) { OnSendToTopbar(); }
    void AnimateMoveToTopBar(bool);  // ignored while ruror are flying; they are then paid with the next call
    void SetOverlayMode(bool isAbove);  // lets the ruror fly in front of dialogs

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
