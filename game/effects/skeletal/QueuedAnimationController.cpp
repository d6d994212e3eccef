/*
 * Holds the waiting bundles and one current bundle, whose keys the start callback takes one by
 * one. `PlayNextAnimation` goes on with the current bundle, then takes a waiting one, and falls
 * back to the looping key. `EndAnimation` only marks the rig for clearing, and the next
 * `PrepareForAnimationAttempt` clears it. So a caller has to prepare first, and ask for the next
 * animation when nothing is playing.
 */
#include "game/effects/skeletal/QueuedAnimationController.h"

#include <algorithm>
#include <utility>

namespace Slots {

// ---- Bundles ----

AnimationBundle AnimationBundle::Make(const std::vector<std::string>& animations,
                                      std::function<void()> completion) {
    AnimationBundle bundle;
    bundle.BundleQueue.assign(animations.begin(), animations.end());
    bundle.Completion = std::move(completion);
    return bundle;
}

std::optional<std::string> AnimationBundle::GetNextAnimationName() {
    if (BundleQueue.empty()) return std::nullopt;
    _current = std::move(BundleQueue.front());
    BundleQueue.pop_front();
    return _current;
}

void AnimationBundle::ClearNext() {
    BundleQueue.clear();
    _current.clear();
}

void AnimationBundle::RunCompletion() {
    _current.clear();
    if (Completion) Completion();
}

// ---- Queueing ----

void QueuedAnimationController::AddNeverInterruptedAnimation(std::string anim) {
    NeverInteruptedAnimations.push_back(std::move(anim));
}

void QueuedAnimationController::AddUnableToInterruptAnimations(std::string anim) {
    UnableToInteruptAnythingAnimations.push_back(std::move(anim));
}

void QueuedAnimationController::AddUnableToBeQueuedAnimations(std::string anim) {
    UnableToBeQueuedAnimations.push_back(std::move(anim));
}

// Only the first key is checked against the rules. If the current bundle is paused until "b", then
// "b", "c" replaces it, even if a rule protects its current key. A dropped bundle does not get its
// completion callback.
void QueuedAnimationController::QueueAnimations(const std::vector<std::string>& anim,
                                                std::function<void()> completion,
                                                std::optional<std::string> pauseUntilAnimation) {
    if (anim.empty()) return;
    const bool isAwaited = _currentAnimationBundle && _currentAnimationBundle->PauseUntilAnimation == anim[0];
    if (isAwaited || CanBeInterupptedByAnimation(anim[0]))
        ClearEntireQueue();
    else if (std::ranges::count(UnableToBeQueuedAnimations, anim[0]))
        return;
    _animationBundleQueue.push_back(AnimationBundle::Make(anim, std::move(completion)));
    _animationBundleQueue.back().PauseUntilAnimation = std::move(pauseUntilAnimation);
}

bool QueuedAnimationController::CanBeInterupptedByAnimation(const std::string& anim) const {
    // Without a current bundle there is nothing to protect, but the waiting ones are still
    // cleared. Of two bundles queued before the first has started, only the second is played.
    if (!_currentAnimationBundle) return true;
    return !std::ranges::count(NeverInteruptedAnimations, _currentAnimationBundle->GetCurrent()) &&
           !std::ranges::count(UnableToInteruptAnythingAnimations, anim);
}

void QueuedAnimationController::ClearEntireQueue() {
    // The queue is emptied before the current bundle ends, so that bundles queued by its
    // completion callback survive.
    _animationBundleQueue.clear();
    if (!_currentAnimationBundle) return;
    // `EndAnimation` ends a bundle only if it has no keys left and no pause, so both are removed
    // first.
    _currentAnimationBundle->ClearNext();
    _currentAnimationBundle->PauseUntilAnimation.reset();
    EndAnimation();
}

void QueuedAnimationController::ChangeLoopingAnimationTo(std::string newConstant) {
    _loopingAnimation = std::move(newConstant);
    // A queued bundle plays on, and the new loop begins after it.
    if (_isLooping) Clear();
}

// ---- Playing ----

void QueuedAnimationController::PrepareForAnimationAttempt() {
    if (_needsClearing) Clear();
}

// Clearing ends the current animation, which sets `_needsClearing` again. So the flag has to be reset last.
void QueuedAnimationController::Clear() {
    if (!ClearActiveAnimation) return;
    ClearActiveAnimation();
    _needsClearing = false;
}

void QueuedAnimationController::PlayNextAnimation() {
    if (_currentAnimationBundle) {
        if (!_currentAnimationBundle->BundleQueue.empty())
            return StartNextAnimation(*_currentAnimationBundle);
        EndAnimation();
        // A bundle that is still here is paused, and keeps the waiting ones back.
        if (_currentAnimationBundle) return;
        // The rig plays nothing now. If it were cleared in the next frame, it would lose the animation that
        // begins in this one.
        _needsClearing = false;
    }
    _isLooping = _animationBundleQueue.empty();
    if (_isLooping) {
        _currentAnimationBundle = AnimationBundle::Make({_loopingAnimation}, {});
        _currentAnimationBundle->IsLoopingAnimation = true;
        _currentAnimationBundle->LoopingAnimationName = _loopingAnimation;
    } else {
        _currentAnimationBundle = std::move(_animationBundleQueue.front());
        _animationBundleQueue.pop_front();
    }
    StartNextAnimation(*_currentAnimationBundle);
}

void QueuedAnimationController::EndAnimation() {
    if (!_currentAnimationBundle) return;
    const bool isThrough = _currentAnimationBundle->BundleQueue.empty();
    // Returns before the rig is marked for clearing, so a paused bundle does not cause its tracks
    // to be cleared.
    if (isThrough && _currentAnimationBundle->PauseUntilAnimation) return;
    _needsClearing = true;
    // The bundle is taken out of the member before its callback runs. If the callback queues
    // another bundle, that one meets no current bundle, and no rule can drop it.
    if (isThrough) std::exchange(_currentAnimationBundle, std::nullopt)->RunCompletion();
}

}  // namespace Slots
