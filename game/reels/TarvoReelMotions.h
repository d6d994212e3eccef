#pragma once

#include <vector>

#include "engine/animation/StateBehaviour.h"
#include "game/reels/ReelMotions.h"

namespace Engine {
class SimpleStateMachineBehavior;
}

// A reel's hitch and bounce as artists draw them: in the machine's animator "ReelBounceController". Where
// that lacks them, the reel goes on at once.
namespace Slots {

// Plays "Hitch", by the trigger "canHitch".
class TarvoReelHitchMotion : public IReelHitchMotion {
public:
    void ApplyHitch(IReel& reel) override;
    void ResetMotion(IReel& reel) override;

private:
    void OnStateExit(const Engine::StateInfo& state);

    std::vector<Engine::Ref<Engine::SimpleStateMachineBehavior>> _behaviors;  // on the reel's animator
};

// On the states "Bounce" and "BounceReverse", of whatever layer.
class ReelBounceStateMachineBehaviour : public Engine::StateBehaviour {
public:
    Engine::Event<> BounceFinished;

    void OnStateExit(Engine::Animator&, const Engine::StateInfo& state) override;
};

// Plays "Bounce", by the trigger "canBounce"; "BounceReverse" for a reel that turns upwards.
class TarvoReelBounceMotion : public IReelBounceMotion {
public:
    void ApplyBounce(IReel& reel) override;
    void ResetMotion(IReel& reel) override;

private:
    void OnBounceFinished();

    std::vector<Engine::Ref<ReelBounceStateMachineBehaviour>> _stateMachineBehaviors;
};

}  // namespace Slots
