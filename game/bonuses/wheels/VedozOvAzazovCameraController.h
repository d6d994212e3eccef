#pragma once

#include "engine/object/Event.h"
#include "engine/scene/Component.h"

namespace Engine {
class Animator;
}

namespace Slots {

// Takes the player's eyes from the reels up to the wheel and back, by its animator. A visit begins at the
// wheel.
class VedozOvAzazovCameraController : public Engine::Component {
public:
    // The bars have to stay, so it is the machine that slides, together with the wheel.
    void TakeAlong(Engine::SceneObject& machine) {
        machine.SetParent(&Host(), Engine::Reparent::KeepLocalPlace);
    }

    Engine::Routine AnimateLookAtWheel();
    Engine::Routine AnimateLookAtReels();
    Engine::Event<> BeginTransitionToWheel, FinishedTransitionToWheel;

    void OnBeginIntroTransitionToReels() { BeginIntroTransitionToReels(); }  // its animator tells these
    void OnFinishIntroTransitionToReels() { FinishedIntroTransitionToReels(); }
    Engine::Event<> BeginIntroTransitionToReels, FinishedIntroTransitionToReels;

    void CheckContent() override;

private:
    Engine::Ref<Engine::Animator> _animator;
    AUTHORED(VedozOvAzazovCameraController, _animator, OnBeginIntroTransitionToReels,
             OnFinishIntroTransitionToReels)
};

// A sign that points up to the wheel while its bonus plays.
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
