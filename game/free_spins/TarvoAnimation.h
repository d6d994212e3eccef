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

// Something over the reels that stands there ("Show"), plays when it is asked to ("Bonus"), and goes
// ("Hide"). Each is a trigger of its animator, and the last two are states as well.
class TarvoAnimation : public FreeSpinStartAnimation {
public:
    void SetToIdle();
    void Animate() override;
    void Animate(std::function<void()> argFinishedCallback);
    void Hide();  // `AnimationFinished` when it has gone
    void Reset();

    Engine::Event<> OnPlayAnimationFinished;
    // Gets the callback of the animation that has been played, and decides when to call it.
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

// One that is played once, by the trigger "PlayTrigger", and is over with the state "Outro".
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
