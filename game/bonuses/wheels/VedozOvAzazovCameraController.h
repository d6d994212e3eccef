#pragma once

#include "engine/object/Event.h"
#include "engine/scene/Component.h"

namespace Engine {
class Animator;
}

namespace Slots {

// Moves the view from the reels up to the wheel and back, with its animator. When the player enters the
// machine, the view starts at the wheel.
class VedozOvAzazovCameraController : public Engine::Component {
public:
    // Moves the machine together with the wheel instead of a camera, because the bars have to stay in place.
    void TakeAlong(Engine::SceneObject& machine) {
        machine.SetParent(&Host(), Engine::Reparent::KeepLocalPlace);
    }

    Engine::Routine AnimateLookAtWheel();
    Engine::Routine AnimateLookAtReels();
    Engine::Event<> BeginTransitionToWheel, FinishedTransitionToWheel;

    void OnBeginIntroTransitionToReels() { BeginIntroTransitionToReels(); }  // called by the animator
    void OnFinishIntroTransitionToReels() { FinishedIntroTransitionToReels(); }
    Engine::Event<> BeginIntroTransitionToReels, FinishedIntroTransitionToReels;

    void CheckContent() override;

private:
    Engine::Ref<Engine::Animator> _animator;
    AUTHORED(VedozOvAzazovCameraController, _animator, OnBeginIntroTransitionToReels,
             OnFinishIntroTransitionToReels)
};

// A sign that points up to the wheel while the bonus plays.
class VedozOvAzazovLookUpIndicator : public Engine::Component {
public:
    Engine::Routine RotateIn();
    Engine::Routine RotateOut();

    void CheckContent() override;

private:
    Engine::Ref<Engine::Animator> _animator;
    AUTHORED(VedozOvAzazovLookUpIndicator, _animator)
};

}  // namespace Slots
