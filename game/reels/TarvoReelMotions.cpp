/*
 * Plays a reel's hitch and bounce through its animator and raises an event when the motion is
 * over. Both motions follow the same path: they collect the behaviours attached to the animator's
 * states, listen to them, set a trigger, and stop listening once the state has been left. The
 * collected behaviours are kept for later plays until `ResetMotion` gathers them anew.
 */
#include "game/reels/TarvoReelMotions.h"

#include "engine/animation/Animator.h"
#include "engine/animation/SimpleStateMachineBehavior.h"
#include "engine/object/Described.h"
#include "game/reels/IReel.h"

namespace Slots {

using Engine::HashOf, Engine::StateBehaviour;
DESCRIBED(ReelBounceStateMachineBehaviour, StateBehaviour);

namespace {

// Gives an empty list if the reel has no animator. The callers rely on this: after finding the
// list filled, they use `Animator()` without another check.
template <class Behaviour>
std::vector<Engine::Ref<Behaviour>> BehavioursOf(const IReel& reel) {
    std::vector<Engine::Ref<Behaviour>> found;
    if (Engine::Animator* animator = reel.Animator())
        for (Behaviour* behaviour : animator->GetBehaviours<Behaviour>()) found.emplace_back(behaviour);
    return found;
}

}  // namespace

// ---- Hitch ----

void TarvoReelHitchMotion::ResetMotion(IReel& reel) {
    _behaviors = BehavioursOf<Engine::SimpleStateMachineBehavior>(reel);
}

void TarvoReelHitchMotion::ApplyHitch(IReel& reel) {
    if (_behaviors.empty()) ResetMotion(reel);
    if (_behaviors.empty() || !reel.Animator()->HasState(HashOf("Base Layer.Hitch")))
        return HitchMotionFinished();
    for (const auto& behaviour : _behaviors)
        behaviour->StateExit.Add(this, &TarvoReelHitchMotion::OnStateExit);
    reel.Animator()->SetTrigger("canHitch");
}

void TarvoReelHitchMotion::OnStateExit(const Engine::StateInfo& state) {
    // The exit of any other state is reported here as well, and must not end the hitch.
    if (state.fullPathHash != HashOf("Base Layer.Hitch")) return;
    for (const auto& behaviour : _behaviors) behaviour->StateExit.RemoveListenersOf(this);
    HitchMotionFinished();
}

// ---- Bounce ----

void ReelBounceStateMachineBehaviour::OnStateExit(Engine::Animator&, const Engine::StateInfo& state) {
    if (state.nameHash == HashOf("Bounce") || state.nameHash == HashOf("BounceReverse")) BounceFinished();
}

void TarvoReelBounceMotion::ResetMotion(IReel& reel) {
    _stateMachineBehaviors = BehavioursOf<ReelBounceStateMachineBehaviour>(reel);
}

void TarvoReelBounceMotion::ApplyBounce(IReel& reel) {
    const char* trigger = reel.SpinDirection() == SpinDirection::Up ? "canBounceReverse" : "canBounce";
    if (_stateMachineBehaviors.empty()) ResetMotion(reel);
    // The parameter is checked for the direction at hand, so an animator that has only "canBounce"
    // skips the bounce of a reel that scrolls upwards.
    if (_stateMachineBehaviors.empty() || !reel.Animator()->HasParameter(trigger))
        return BounceMotionFinished();
    for (const auto& behaviour : _stateMachineBehaviors)
        behaviour->BounceFinished.Add(this, &TarvoReelBounceMotion::OnBounceFinished);
    reel.Animator()->SetTrigger(trigger);
}

void TarvoReelBounceMotion::OnBounceFinished() {
    // The first behaviour to report ends the motion. Leaving all of them before the event keeps a
    // second report from ending it twice, and the next bounce from adding to old listeners.
    for (const auto& behaviour : _stateMachineBehaviors) behaviour->BounceFinished.RemoveListenersOf(this);
    BounceMotionFinished();
}

}  // namespace Slots
