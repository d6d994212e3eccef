#pragma once

#include <functional>
#include <vector>

#include "game/free_spins/FreeSpinStartAnimation.h"

namespace Engine {
class Animator;
class SimpleStateMachineBehavior;
struct StateInfo;
}  // namespace Engine

namespace Slots {

// An animation over the reels that stays visible ("Show"), can be played on demand ("Bonus"), and disappears
// ("Hide"). These are triggers of its animator; "Bonus" and "Hide" are also states.
class TarvoAnimation : public FreeSpinStartAnimation {
public:
    void SetToIdle();
    void Animate() override;
    void Animate(std::function<void()> argFinishedCallback);
    void Hide();  // `AnimationFinished` follows when it has disappeared
    void Reset();

    Engine::Event<> OnPlayAnimationFinished;
    // If set, this function gets the callback of the animation that was played, and decides when to call it.
    std::function<void(std::function<void()>)> OnAnimationFinishedCallback;

    void OnEnabled() override;
    void OnDisabled() override { Reset(); }

private:
    void Trigger(const char* trigger);
    void OnStateExit(const Engine::StateInfo& state);

    Engine::Ref<Engine::Animator> _animator;
    std::vector<Engine::Ref<Engine::SimpleStateMachineBehavior>> _simpleBehaviour;
    std::function<void()> _playAnimationFinishedCallback;

    AUTHORED(TarvoAnimation, _animator, SetToIdle, Hide)
};

// An animation that is played once, by the trigger "PlayTrigger", and ends with the state "Outro".
class TarvoStartAnimation : public FreeSpinStartAnimation {
public:
    void Initialize(SlotGame& slotGame) override;
    void Animate() override;

    void OnEnabled() override;
    void OnDisabled() override;

private:
    void OnStateExit(const Engine::StateInfo& state);

    Engine::Ref<Engine::Animator> _animator;
    Engine::Ref<Engine::SimpleStateMachineBehavior> _simpleBehaviour;

    AUTHORED(TarvoStartAnimation, _animator)
};

}  // namespace Slots
