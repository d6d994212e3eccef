/*
 * Plays animator states in sequence. Play starts a state and flips its effect object, while
 * FollowUp waits for that state to end and then starts the next one. init leads from the intro to
 * idle, and PlayActivate leads from the activation to the state chosen by activeBehavior.
 */
#include "game/effects/tech_art/TechArtClickAnimation.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "game/effects/EffectTools.h"
#include "game/effects/object_config/ItemSteps.h"

namespace Slots {

using Engine::Animator, Engine::Component;
DESCRIBED(TechArtClickAnimation, Component);

void TechArtClickAnimation::init() {
    _activeState = false;
    if (auto* animator = Get<Animator>()) animator->SetSpeed(_animationSpeed);
    ItemSteps::SetActive({_introFx, _activateFx, _idleFx, _disableFx, _exitFx}, false);
    // Without an intro no routine starts, so idle is not played from here either.
    if (_introAnimation.empty()) return;
    PlayIntro();
    Effects::Start(*this, FollowUp(_introAnimation, ActiveBehaviors::Idle));
}

void TechArtClickAnimation::PlayActivate() {
    // The flag is set only if there is an activation state; further calls then do nothing until
    // init clears it.
    if (_activateAnimation.empty() || std::exchange(_activeState, true)) return;
    StopRoutines();  // otherwise a running intro would return to the idle animation
    Play(_activateAnimation, _activateFx);
    Effects::Start(*this, FollowUp(_activateAnimation, activeBehavior));
}

void TechArtClickAnimation::PlayDisable() {
    if (!_disableAnimation.empty()) Effects::Tell("PlayDisableAnimation");
    Play(_disableAnimation, _disableFx);
}

void TechArtClickAnimation::Play(const std::string& animation, const Effect& effect) {
    if (animation.empty()) return;
    if (auto* animator = Get<Animator>()) animator->Play(animation);
    // This toggles: after init has hidden the effects, a first play shows the effect and a second
    // hides it.
    if (effect) effect->SetActive(!effect->IsActive());
}

// The name is taken by value because the routine outlives the call that starts it.
Engine::Routine TechArtClickAnimation::FollowUp(std::string animation, ActiveBehaviors next) {
    const auto isPlaying = [&] {
        const Engine::StateInfo state =
            Get<Animator>() ? Get<Animator>()->CurrentState() : Engine::StateInfo();
        // A looping state counts as playing until the animator leaves it; another ends once
        // normalizedTime reaches 1.
        return state.IsName(animation) && (state.loop || state.normalizedTime < 1);
    };
    while (isPlaying()) co_await Engine::EndOfFrame();
    if (next == ActiveBehaviors::Idle) PlayIdle();
    if (next == ActiveBehaviors::Exit) PlayExit();
    if (next == ActiveBehaviors::Disable) PlayDisable();
}

// Empty names are skipped, so an animator is required only if some state is named.
void TechArtClickAnimation::CheckContent() {
    const auto* animator = Get<Animator>();
    for (const std::string& state :
         {_introAnimation, _activateAnimation, _idleAnimation, _disableAnimation, _exitAnimation})
        if (!state.empty() && (!animator || !animator->HasState(state)))
            throw std::runtime_error("no animator beside it has a state '" + state + "'");
}

}  // namespace Slots
