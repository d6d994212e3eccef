#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace Slots {

// Animation keys that are played one after another, and have a common completion callback.
class AnimationBundle {
public:
    static AnimationBundle Make(const std::vector<std::string>& animations, std::function<void()> completion);

    const std::string& GetCurrent() const { return _current; }
    std::optional<std::string> GetNextAnimationName();  // also makes it the current one
    void ClearNext();
    void RunCompletion();

    std::deque<std::string> BundleQueue;
    std::function<void()> Completion;
    bool IsLoopingAnimation = false;
    std::string LoopingAnimationName;
    // The bundle does not end until a bundle that begins with this key is queued.
    std::optional<std::string> PauseUntilAnimation;

private:
    std::string _current;
};

class IQueuedAnimationController {
public:
    virtual ~IQueuedAnimationController() = default;

    virtual void AddNeverInterruptedAnimation(std::string anim) = 0;
    virtual void AddUnableToInterruptAnimations(std::string anim) = 0;
    virtual void AddUnableToBeQueuedAnimations(
        std::string anim) = 0;  // such animations are dropped if they would have to wait
    virtual void EndAnimation() = 0;
    virtual const std::string& GetLoopingAnimation() const = 0;
    virtual void ChangeLoopingAnimationTo(std::string newConstant) = 0;
    virtual void QueueAnimations(const std::vector<std::string>& anim, std::function<void()> completion = {},
                                 std::optional<std::string> pauseUntilAnimation = std::nullopt) = 0;
    virtual void PrepareForAnimationAttempt() = 0;
    virtual void PlayNextAnimation() = 0;
};

// Decides what a character plays next: the queued bundles, and a looping animation in between. A new bundle
// interrupts the current one, unless a rule forbids it. This class does not depend on rigs.
class QueuedAnimationController final : public IQueuedAnimationController {
public:
    using StartNextAnimationAction = std::function<void(AnimationBundle&)>;
    explicit QueuedAnimationController(StartNextAnimationAction start)
        : StartNextAnimation(std::move(start)) {}
    std::function<void()> ClearActiveAnimation;

    void AddNeverInterruptedAnimation(std::string anim) override;
    void AddUnableToInterruptAnimations(std::string anim) override;
    void AddUnableToBeQueuedAnimations(std::string anim) override;
    void EndAnimation() override;
    const std::string& GetLoopingAnimation() const override { return _loopingAnimation; }
    void ChangeLoopingAnimationTo(std::string newConstant) override;
    void QueueAnimations(const std::vector<std::string>& anim, std::function<void()> completion,
                         std::optional<std::string> pauseUntilAnimation) override;
    void PrepareForAnimationAttempt() override;
    void PlayNextAnimation() override;

    void ClearEntireQueue();  // only the current bundle gets its completion callback

private:
    bool CanBeInterupptedByAnimation(const std::string& anim) const;
    void Clear();

    StartNextAnimationAction StartNextAnimation;
    std::vector<std::string> NeverInteruptedAnimations, UnableToInteruptAnythingAnimations,
        UnableToBeQueuedAnimations;
    std::deque<AnimationBundle> _animationBundleQueue;
    std::optional<AnimationBundle> _currentAnimationBundle;
    std::string _loopingAnimation;
    bool _isLooping = false, _needsClearing = false;
};

}  // namespace Slots
