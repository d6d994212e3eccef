#pragma once

#include <vector>

#include "engine/animation/StateBehaviour.h"
#include "game/reels/ReelMotions.h"

namespace Engine {
class SimpleStateMachineBehavior;
}

// Hitch and bounce as animations, by the machine's animator "ReelBounceController". If that lacks them, the
// reel continues at once.
namespace Slots {

// Plays "Hitch", by the trigger "canHitch".
class TarvoReelHitchMotion : public IReelHitchMotion {
public:
    void ApplyHitch(IReel& reel) override;
    void ResetMotion(IReel& reel) override;

private:
    void OnStateExit(const Engine::StateInfo& state);

    std::vector<Engine::Ref<Engine::SimpleStateMachineBehavior>> _behaviors;  // of the reel's animator
};

// Carried by the states "Bounce" and "BounceReverse", in any layer.
class ReelBounceStateMachineBehaviour : public Engine::StateBehaviour {
public:
    Engine::Event<> BounceFinished;

    void OnStateExit(Engine::Animator&, const Engine::StateInfo& state) override;
};

// Plays "Bounce", by the trigger "canBounce". For a reel that scrolls upwards it plays "BounceReverse", by
// "canBounceReverse".
class TarvoReelBounceMotion : public IReelBounceMotion {
public:
    void ApplyBounce(IReel& reel) override;
    void ResetMotion(IReel& reel) override;

private:
    void OnBounceFinished();

    std::vector<Engine::Ref<ReelBounceStateMachineBehaviour>> _stateMachineBehaviors;
};

}  // namespace Slots
