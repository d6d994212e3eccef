#pragma once

#include <optional>

#include "game/slot/paylines/PaylineManager.h"

namespace Engine {
class Animator;
}

namespace Slots {

class FreeSpinPickBonus;
class IBonus;
class ISpinsBonus;

// Animates something on a machine while a win is shown, and plays "EnterBonus" and "ExitBonus" around its
// free spins. Both have to end in a state with a `SimpleStateMachineBehavior`; until then wins play nothing.
class BonusFollowingAnimator : public Engine::Component {
public:
    void OnCreated() override;
    void OnStarted() override;
    void CheckContent() override;

protected:
    virtual Engine::Animator* OwnAnimator() const = 0;
    virtual void PlayActiveAnimation() = 0;  // called when a win is shown
    virtual void PlayIdleAnimation() = 0;
    virtual void PlayExitBonusAnimation() { Play("ExitBonus"); }
    virtual void PlayEnterBonusAnimation() { Play("EnterBonus"); }
    void Play(const char* state) const;

    // Listens to a bonus that starts, if it is of a kind that has free spins.
    virtual void Follow(IBonus& bonus);
    void FollowSpins(ISpinsBonus& spins);
    void EnterBonus();
    void ExitBonus();

    bool inBonus = false;

private:
    void Started();
    void StateChanged(PaylineManager::PaylineState state);
    void UpdatePaylineState();
    void AnimationFinished();
    void FreeSpinPickBonusStateChanged(FreeSpinPickBonus& pick);

    bool animatingBonus = false;
    std::optional<PaylineManager::PaylineState> cachedPaylineState;
};

// Dims what stands around the reels while a win is shown: "ReelInactive", then "ReelActive" again.
class ReelAnimator : public BonusFollowingAnimator {
protected:
    Engine::Animator* OwnAnimator() const override;
    void PlayActiveAnimation() override { Play("ReelInactive"); }
    void PlayIdleAnimation() override { Play("ReelActive"); }

private:
    Engine::Ref<Engine::Animator> ReelAnimationAnimator;
    AUTHORED(ReelAnimator, ReelAnimationAnimator)
};

// A character beside the reels, which plays "Win" and "Idle", and in free spins "BonusWin" and "BonusIdle".
// States that its animator lacks are left out.
class AuxiliarySpinAnimator : public BonusFollowingAnimator {
protected:
    Engine::Animator* OwnAnimator() const override;
    void PlayActiveAnimation() override { PlayIfThere(inBonus ? "BonusWin" : "Win"); }
    void PlayIdleAnimation() override { PlayIfThere(inBonus ? "BonusIdle" : "Idle"); }

private:
    void PlayIfThere(const char* state) const;

    Engine::Ref<Engine::Animator> Animator;
    AUTHORED(AuxiliarySpinAnimator, Animator)
};

}  // namespace Slots
