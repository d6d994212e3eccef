#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace Slots {

// The life of something to press, in states of the animator beside it: intro, idle, and once for each
// enabling activate, with what follows that. Any of them may be left out.
//
// Each state flips its effect object, on or off. An object's first activation plays the intro twice over, and
// so flips the idle effect twice.
class TechArtClickAnimation : public Engine::Component {
public:
    enum class ActiveBehaviors { None, Idle, Exit, Disable };  // what follows the activation
    BOOST_DESCRIBE_NESTED_ENUM(ActiveBehaviors, None, Idle, Exit, Disable)

    void init();  // hides all effects and begins anew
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
