#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace Slots {

// Animates an object that the player can press, with states of the animator beside it: an intro, then idle,
// then once after each enabling the activation and the state that follows it. Any of these states can be left
// out.
//
// Each state toggles the activity of its effect object. The first activation of an object plays the intro
// twice, and so toggles the idle effect twice.
class TechArtClickAnimation : public Engine::Component {
public:
    enum class ActiveBehaviors { None, Idle, Exit, Disable };  // the state that follows the activation
    BOOST_DESCRIBE_NESTED_ENUM(ActiveBehaviors, None, Idle, Exit, Disable)

    void init();  // hides all effects and starts again with the intro
    void PlayIntro() { Play(_introAnimation, _introFx); }
    void PlayIdle() { Play(_idleAnimation, _idleFx); }
    void PlayActivate();
    void PlayDisable();
    void PlayExit() { Play(_exitAnimation, _exitFx); }

    void OnCreated() override { init(); }
    void OnEnabled() override { init(); }
    void CheckContent() override;

private:
    using Effect = Engine::OptionalRef<Engine::SceneObject>;

    void Play(const std::string& animation, const Effect& effect);
    Engine::Routine FollowUp(std::string animation, ActiveBehaviors next);

    ActiveBehaviors activeBehavior = ActiveBehaviors::None;
    float _animationSpeed = 1;
    std::string _introAnimation, _activateAnimation, _idleAnimation, _disableAnimation, _exitAnimation;
    Effect _introFx, _activateFx, _idleFx, _disableFx, _exitFx;
    bool _activeState = false;

    AUTHORED(TechArtClickAnimation, activeBehavior, _animationSpeed, _introAnimation, _activateAnimation,
             _idleAnimation, _disableAnimation, _exitAnimation, _introFx, _activateFx, _idleFx, _disableFx,
             _exitFx, init, PlayIntro, PlayIdle, PlayActivate, PlayDisable, PlayExit)
};

}  // namespace Slots
